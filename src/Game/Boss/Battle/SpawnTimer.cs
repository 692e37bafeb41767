namespace Plinder;

/// <summary>The wait for the next piece of debris. One that has no length is over in the next step.</summary>
public sealed class SpawnTimer
{
    private float timer, targetTime;

    public void Reset(float minTime, float maxTime) => (timer, targetTime) = (0, Chance.Range(minTime, maxTime));

    public void Stop() => timer = targetTime = 0;

    public bool IsOverAfter(float passed) => (timer += passed) > targetTime;
}
