/*
 * Draws a gauge that eases towards the player's fruit fill amount. Each frame the smoothed fill
 * becomes one height, shared by the liquid, its shadow strip and the foam on top, so the three
 * move as one. The bar starts switched off, and a component on the object around it ties it to the
 * muscle yolk.
 */
using static Plinder.SpecialCharactersController;

namespace Plinder;

/// <summary>The shaker below the power-up's slot, which fills with what the muscle yolk needs to grow.</summary>
public sealed class MuscleYolkFruitBar : Component
{
    /// <summary>The inside of the shaker, whose lower left corner is the pivot of its picture.</summary>
    private const float width = 8, shadowWidth = 2, height = 40;
    private const float fillSmoothing = 0.2f;

    public required Plate fillImage, shadowFillImage;
    public required SceneObject topTransform;
    private float fill, fruitFillVelocity;

    public static readonly Template Template = new("muscle yolk fruit bar", o =>
    {
        var palette = SpriteSheets.Shared.Palette;
        // The zero pivot is the lower left corner, so a change of height moves only the upper
        // edge.
        var fill = new Plate(width, 0, palette['d'], Ui.HUD + 1) { Pivot = default };
        var shadow = new Plate(shadowWidth, 0, palette['b'], Ui.HUD + 2) { Pivot = default };
        var top = new SceneObject("top").Add(new SpriteRenderer("hud.shaker.foam", Ui.HUD + 3));
        var bar = new SceneObject("bar").At(Ui.FromTop(18, 127)).Off()
            .Add(new SpriteRenderer("hud.shaker", Ui.HUD))
            .Add(new SceneObject("fill").Add(fill))
            .Add(new SceneObject("shadow").At(width - shadowWidth, 0).Add(shadow))
            .Add(top)
            .Add(new SceneObject("marks").Add(new SpriteRenderer("hud.shaker.marks", Ui.HUD + 4)))
            .Add(new RestSign())
            .Add(new MuscleYolkFruitBar { fillImage = fill, shadowFillImage = shadow, topTransform = top });
        o.Add(bar)
            .Add(new VisibleBasedOnSpecialCharacter
            {
                targetSpecialCharacter = SpecialCharacter.MUSCLE_YOLK,
                visibleElements = [bar],
            });
    });

    /// <summary>
    /// The velocity is cleared too, or the rise from empty would start with the speed left from
    /// last time.
    /// </summary>
    protected override void Enabled() => fill = fruitFillVelocity = 0;

    protected override void FrameStep()
    {
        if (Player.instance is not { } player) return;
        // While the clock rests the fill holds its value, and the lines below still draw it.
        if (Clock.Runs) fill = Ease.Follow(fill, player.GetFruitFillAmount(), ref fruitFillVelocity, fillSmoothing, Clock.Delta);
        // Clamps and rounds only what is drawn: a fill of 0.33 gives 13.2 and so 13, and one above
        // 1 stays at 40.
        float level = MathF.Round(height * Math.Clamp(fill, 0, 1));
        fillImage.Size = new Vector2(width, level);
        shadowFillImage.Size = new Vector2(shadowWidth, level);
        topTransform.LocalPosition = new Vector2(0, level);
    }
}
