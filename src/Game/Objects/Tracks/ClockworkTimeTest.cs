namespace Plinder;

/// <summary>Drives the clockwork's clock in a scene that has no level to do it.</summary>
public sealed class ClockworkTimeTest : Component
{
    protected override void FrameStep() => ClockworkTime.UpdateTime(Clock.Delta);
}
