namespace Plinder;

/// <summary>A stone that glints now and then.</summary>
public sealed class Brick : Component
{
    /// <summary>Seconds from one glint to the next.</summary>
    public float minVal = 2, maxVal = 6;

    // Calls, not a routine: the wall it sits in sleeps most of the time, and it must go on glinting afterwards.
    protected override void Started() => After(Chance.Range(minVal, maxVal), Glint);

    private void Glint()
    {
        Get<AnimatedElement>()?.start();
        After(Chance.Range(minVal, maxVal), Glint);
    }
}
