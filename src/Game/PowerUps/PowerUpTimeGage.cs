/*
 * Shows a time left as a thin bar that shrinks towards its left end. The template builds frame,
 * bar and component together. On creation the component registers itself as the shared instance
 * and hides its renderers; showGage then refills and reveals the bar, and showTime scales it.
 */
namespace Plinder;

/// <summary>A bar below the slot for the time that a power-up has left. It is hidden until somebody shows it.</summary>
public sealed class PowerUpTimeGage : Component
{
    private const int width = 24, height = 2, belowSlot = 25;

    public static PowerUpTimeGage? instance;

    public required SceneObject timeVisual;

    public static readonly Template Template = new("PowerUpTimeGage", o =>
    {
        var palette = SpriteSheets.Shared.Palette;
        // The pivot on the left edge keeps that end at -12 while the scale shrinks: at half time
        // the bar spans -12 to 0.
        var bar = new SceneObject("time").At(-width / 2, 0)
            .Add(new Plate(width, height, palette['s'], Ui.HUD + 1) { Pivot = new(0, 0.5f) });
        o.At(Ui.FromTop(EmptySlot.Place.X, EmptySlot.Place.Y + belowSlot))
            .Add(new Plate(width + 2, height + 2, palette['0'], Ui.HUD))
            .Add(bar)
            .Add(new PowerUpTimeGage { timeVisual = bar });
    });

    protected override void Created()
    {
        instance = this;
        hideGage();
    }

    protected override void Destroyed()
    {
        // A newer gage may have registered meanwhile, and its entry must survive this one's end.
        if (instance == this) instance = null;
    }

    public void hideGage() => Show(false);

    public void showGage()
    {
        timeVisual.LocalScale = Vector2.One;
        Show(true);
    }

    /// <summary>
    /// Needs a total above zero, as the quotient goes unclamped into the scale: 3 of 12 seconds
    /// gives 0.25.
    /// </summary>
    public void showTime(float curTime, float totalTime) => timeVisual.LocalScale = new Vector2(curTime / totalTime, 1);

    private void Show(bool shown)
    {
        foreach (var renderer in Object.GetAll<Renderer>()) renderer.Visible = shown;
    }
}
