namespace Plinder;

/// <summary>Words that pass by for ever, also while the game stands still.</summary>
public sealed class ScrollCredits : Component
{
    public float scrollSpeed = 12;
    /// <summary>Gone out above, it comes in again below.</summary>
    public float scrollMinLimitY, scrollMaxLimitY;

    protected override void FrameStep()
    {
        Object.LocalPosition += new Vector2(0, scrollSpeed * Clock.Frame);
        if (Object.LocalPosition.Y > scrollMaxLimitY) Object.LocalPosition = Object.LocalPosition with { Y = scrollMinLimitY };
    }
}
