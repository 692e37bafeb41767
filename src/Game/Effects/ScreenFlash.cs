namespace Plinder;

/// <summary>A white sheet that lights up and is gone within ten frames, also while the game stands still.</summary>
public abstract class FlashBase : Component
{
    private const float BRIGHTEST = 0.7f, STEP = 0.1f, IDLE = -1;
    private Renderer? sr;
    private float progress = IDLE;

    private Renderer Sheet => sr ??= Get<Renderer>()!;

    protected override void Started() => Sheet.Visible = progress >= 0;

    /// <summary>A second call within the ten frames starts again.</summary>
    public void flashScreen()
    {
        progress = 0;
        Sheet.Visible = true;
    }

    protected override void FrameStep()
    {
        if (progress < 0)
        {
            Sheet.Visible = false;
            return;
        }
        float alpha = BRIGHTEST * (progress < 0.5f ? 2 * progress : 1 - 2 * (progress - 0.5f));
        progress += STEP;
        if (progress > 1) (progress, alpha) = (IDLE, 0);
        Sheet.Alpha = alpha;
    }
}

/// <summary>Over the whole view of the level: hits, chests, the trophy.</summary>
public sealed class ScreenFlash : FlashBase
{
    public static ScreenFlash? instance;

    public static readonly Template Template = new("full-screen flash", o => o.Add(White(order: 900)).Add(new ScreenFlash()));

    /// <summary>White over all that a camera sees, whatever the window's height.</summary>
    internal static Plate White(int order) => new(Camera.Width + 16, 640, Rgba.White, order);

    protected override void Created() => instance = this;
    protected override void Destroyed() { if (instance == this) instance = null; }
}

/// <summary>Behind the level: fireworks light up the sky.</summary>
public sealed class BackgroundFlash : FlashBase
{
    public static BackgroundFlash? instance;

    public static readonly Template Template = new("background flash", o => o.Add(ScreenFlash.White(Backgrounds.FRONT + 1)).Add(new BackgroundFlash()));

    public void flashBackground() => flashScreen();

    protected override void Created() => instance = this;
    protected override void Destroyed() { if (instance == this) instance = null; }
}

/// <summary>Over the calendar.</summary>
public sealed class CalendarScreenFlash : FlashBase
{
    public static CalendarScreenFlash? instance;

    protected override void Created() => instance = this;
    protected override void Destroyed() { if (instance == this) instance = null; }
}

/// <summary>Over one thing, which its owner holds.</summary>
public sealed class LocalScreenFlash : FlashBase;
