/*
 * Restarts the target's animation a little over 3 seconds after its own start, then at random gaps
 * of 1 to 4 seconds.
 */
namespace Plinder;

/// <summary>A sign whose light falters now and then.</summary>
public sealed class Neon : Component
{
    public required AnimatedElement target;
    private float nextReset;

    protected override void Started() => nextReset = Clock.Process + 3;

    protected override void FrameStep()
    {
        if (Clock.Process <= nextReset) return;
        target.start();
        nextReset = Clock.Process + Chance.Range(1f, 4f);
    }
}
