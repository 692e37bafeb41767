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

/// <summary>Calls by name.</summary>
public sealed class CustomCallbacks(params (string id, Action callbackEvent)[] callbacks) : Component
{
    public void CallCallback(string id)
    {
        foreach (var callback in callbacks)
            if (callback.id == id) callback.callbackEvent();
    }
}

/// <summary>Switches its object off on its first frame.</summary>
public sealed class DisableObject : Component
{
    protected override void FrameStep() => Object.Active = false;
}

/// <summary>Shows nothing after each switching on.</summary>
public sealed class KillSpriteOnEnable : Component
{
    protected override void Enabled()
    {
        if (Get<SpriteRenderer>() is { } picture) picture.Name = null;
    }
}
