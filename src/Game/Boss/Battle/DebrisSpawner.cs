namespace Plinder;

/// <summary>Calls again and again while it is on, each time after a wait between two lengths.</summary>
public sealed class DebrisSpawner(float minTime, float maxTime, Action spawn)
{
    private bool on;
    private float timer, targetTime;

    /// <param name="atOnce">The first call comes in the next step.</param>
    public void Start(bool atOnce = false) => (on, timer, targetTime) = (true, 0, atOnce ? 0 : Chance.Range(minTime, maxTime));

    public void Stop() => on = false;

    public void Step(float passed)
    {
        if (!on) return;
        timer += passed;
        if (timer <= targetTime) return;
        spawn();
        Start();
    }
}
