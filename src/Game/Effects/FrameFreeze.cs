namespace Plinder;

/// <summary>A hit stop: the game stands still for a moment, so that a blow is felt.</summary>
public static class FrameFreeze
{
    /// <summary>
    /// For so much real time. A pause that began meanwhile goes on, and a new scene ends it without its callback.
    /// </summary>
    public static void Apply(float freezeTime, Action? EndCallback = null)
    {
        var (clock, hold) = (Scene.Current.Clock, new object());
        clock.HitStop(hold);
        Scene.Current.Tweens.After(null, freezeTime, () =>
        {
            if (!clock.IsHeldBy(hold)) return;
            clock.LetGo(hold);
            EndCallback?.Invoke();
        });
    }
}
