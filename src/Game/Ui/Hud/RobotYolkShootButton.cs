using static Plinder.SpecialCharactersController;

namespace Plinder;

/// <summary>
/// The robot's trigger: the whole left half of the view below the signs, with a button in its corner to say so.
/// </summary>
public sealed class RobotYolkShootButton(SpriteRenderer plate, SpriteRenderer fruit) : Component
{
    /// <summary>Below everything else that can be pressed.</summary>
    private const int areaOrder = -1000;
    /// <summary>Over the ruler that shows how high he is.</summary>
    private const float fromLeft = 34, fromBottom = 54, sinks = 2;

    private static readonly Look[] kinds = [.. FruitBase.Kinds.Select(kind => new Look("fruit." + kind))];

    public static readonly Template Template = new("fire button", o =>
    {
        float height = 2 * Scene.Current.Drawing.HalfHeight;
        var size = new Vector2(
            Camera.Width * Player.HORIZONTAL_TOUCHABLE_SCREEN_PERC, height * Player.VERTICAL_TOUCHABLE_SCREEN_PERC);
        var plate = new SpriteRenderer("ui.round.blue", Ui.HUD);
        var fruit = new SpriteRenderer(kinds[0].Sprite, Ui.HUD + 1);
        var area = new SceneObject("area").At(Ui.FromTop(0, MathF.Floor(height))).Off()
            .Add(new Plate(size.X, size.Y, Rgba.White.WithAlpha(0), areaOrder) { Pivot = default })
            .Add(new RobotYolkShootButton(plate, fruit))
            .Add(new SceneObject("button").At(fromLeft, fromBottom)
                .Add(new RestSign())
                .Add(plate)
                .Add(new SceneObject("fruit").Add(fruit)));
        o.Add(area)
            .Add(new VisibleBasedOnSpecialCharacter
            {
                targetSpecialCharacter = SpecialCharacter.ROBOT_YOLK,
                visibleElements = [area],
            });
    });

    /// <summary>Shows the fruit that he would fire. After the trophy a press leads on, and the button is gone.</summary>
    protected override void FrameStep()
    {
        if (Player.instance is not { } player) return;
        Get<Plate>()!.Visible = plate.Visible = fruit.Visible = !player.beaming;
        plate.Name = player.HaveFruits() || player.isFiringFruit ? "ui.round.blue" : "ui.round.grey";
        plate.Frame = player.isFiringFruit ? 1 : 0;
        fruit.Show(kinds[player.lastFruitID]);
        fruit.Object.LocalPosition = new Vector2(0, player.isFiringFruit ? 0 : sinks);
    }

    protected override void PointerPressed()
    {
        if (Clock.Runs) PressButtonShoot();
    }

    public static void PressButtonShoot()
    {
        if (Player.instance is not { } player || !player.IsCurrentCharacterRobotYolk()) return;
        if (!player.HaveFruits()) IngameUI.instance?.FlashFruitCounterRed();
        player.RobotFireFruit();
    }
}
