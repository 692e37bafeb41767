namespace Plinder;

/// <summary>Counts the time of a state or a cooldown, and begins anew when that is over.</summary>
public struct StateTimer
{
    private float counted;

    /// <summary>Adds the game time of this step or frame. True once, when more than so many seconds have come together.</summary>
    public bool Passes(float seconds)
    {
        counted += Scene.Current.Clock.Delta;
        if (counted <= seconds) return false;
        counted = 0;
        return true;
    }

    /// <summary>A routine for one call after so much game time. Unlike a delayed call it never comes to one who is off.</summary>
    public static IEnumerator<Wait> _CheckTimeForCallback(Action callback, float targetTime)
    {
        yield return Wait.Seconds(targetTime);
        callback();
    }
}
