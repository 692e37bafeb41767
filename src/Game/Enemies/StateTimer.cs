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
}
