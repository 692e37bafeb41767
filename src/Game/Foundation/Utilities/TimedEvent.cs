namespace Plinder;

/// <summary>A call after so much real time, or at once when asked.</summary>
public sealed class TimedEvent(float duration, Action targetEvent, bool playOnEnable = false) : Component
{
    protected override void Started()
    {
        if (playOnEnable) Scene.Tweens.After(this, duration, targetEvent);
    }

    public void CallTarget() => targetEvent();
}
