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
