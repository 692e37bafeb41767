namespace Plinder;

/// <summary>The time that is shown while the stopwatch runs backwards after a death.</summary>
public sealed class RollbackEffect(float totalDuration, Func<float, float> animationCurve)
{
    private bool isActive;
    /// <summary>Seconds since it began.</summary>
    private float initialDuration;
    private float initialTime, targetTime;

    public void Start(float initial, float target)
    {
        (initialTime, targetTime) = (initial, target);
        initialDuration = 0;
        isActive = true;
    }

    public void End() => isActive = false;
    public bool IsActive() => isActive;
    public bool ShouldUpdate() => initialDuration < totalDuration;

    /// <summary>Goes on by so many seconds.</summary>
    public float GetCurrentTime(float passed)
    {
        initialDuration = MathF.Min(totalDuration, initialDuration + passed);
        return float.Lerp(initialTime, targetTime, Math.Clamp(animationCurve(initialDuration / totalDuration), 0, 1));
    }
}
