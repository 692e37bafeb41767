namespace Plinder;

/// <summary>The veil behind a window: comes and goes by a tenth of the way each frame.</summary>
public sealed class CalendarBackground : Component
{
    private const float part = 0.1f, gone = 0.01f;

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
    }

    protected override void FrameStep()
    {
        alpha += (target - alpha) * part;
        sr.Alpha = alpha;
        if (disappearing && alpha < gone) Object.Destroy();
    }

    /// <summary>What lies below can be pressed at once, not only when the last shade has gone.</summary>
    public void makeDisappear()
    {
        (disappearing, target) = (true, 0);
        Get<Shield>()!.On = false;
    }
}
