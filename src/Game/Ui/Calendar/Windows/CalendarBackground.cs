namespace Plinder;

/// <summary>
/// The veil behind a window: comes and goes by a tenth of the way each frame. A press on it closes the window.
/// </summary>
public sealed class CalendarBackground : Component
{
    private const float part = 0.1f, gone = 0.01f, there = 0.9f;

    public static readonly Template Template = new("veil", o => o
        .Add(new Plate(2000, 2000, SpriteSheets.Shared.Palette['0'].WithAlpha(0.55f), Ui.DIM))
        .Add(new Shield())
        .Add(new CalendarBackground()));

    private Renderer sr = null!;
    private float alpha, target;
    private bool disappearing;

    protected override void Created()
    {
        sr = Get<Renderer>()!;
        target = sr.Alpha;
        sr.Alpha = 0;
        Get<Shield>()!.Clicked = CloseWindow;
    }

    protected override void FrameStep()
    {
        alpha += (target - alpha) * part;
        sr.Alpha = alpha;
        if (disappearing && alpha < gone) Object.Destroy();
    }

    /// <summary>The second press of a double click comes too early to be meant for it.</summary>
    private void CloseWindow()
    {
        if (alpha > there * target) AndroidBackButton.CloseWindow();
    }

    /// <summary>What lies below can be pressed at once, not only when the last shade has gone.</summary>
    public void makeDisappear()
    {
        (disappearing, target) = (true, 0);
        Get<Shield>()!.On = false;
    }
}
