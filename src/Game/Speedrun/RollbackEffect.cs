namespace Plinder;

/// <summary>The time that is shown while the stopwatch runs backwards after a death.</summary>
public sealed class RollbackEffect(float totalDuration, Func<float, float> animationCurve)
{
    private bool isActive;
    private float elapsed, initialTime, targetTime;

    public void Start(float initial, float target) => (isActive, elapsed, initialTime, targetTime) = (true, 0, initial, target);
    public void End() => isActive = false;
    public bool IsActive() => isActive;
    public bool ShouldUpdate() => elapsed < totalDuration;

    /// <summary>Goes on by so many seconds.</summary>
    public float GetCurrentTime(float passed)
    {
        elapsed = MathF.Min(totalDuration, elapsed + passed);
        return float.Lerp(initialTime, targetTime, Math.Clamp(animationCurve(elapsed / totalDuration), 0, 1));
    }
}
