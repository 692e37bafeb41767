namespace Plinder;

/// <summary>A pale sheet that lights up and is gone within ten frames, also while the game stands still.</summary>
public abstract class FlashBase : Component
{
    private const float BRIGHTEST = 0.7f, STEP = 0.1f, IDLE = -1;

    /// <summary>More flashes in a second than these would harm sensitive eyes.</summary>
    private const int MOST_A_SECOND = 3, FRAMES_OF_A_SECOND = 60;

    private Renderer? sr;
    private float progress = IDLE;
    /// <summary>For how many more frames each of the last flashes counts.</summary>
    private readonly int[] recent = new int[MOST_A_SECOND];

    private Renderer Sheet => sr ??= Get<Renderer>()!;

    protected override void Started() => Sheet.Visible = progress >= 0;

    /// <summary>A second call within the ten frames starts again. One too many in a second does nothing.</summary>
    public void flashScreen()
    {
        if (progress == 0) return;      // several enemies in one frame are one flash
        int free = Array.IndexOf(recent, 0);
        if (free < 0) return;
        recent[free] = FRAMES_OF_A_SECOND;
        progress = 0;
        Sheet.Visible = true;
        Sheet.Alpha = 0;
    }

    protected override void FrameStep()
    {
        for (int i = 0; i < recent.Length; i++) recent[i] = Math.Max(0, recent[i] - 1);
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
