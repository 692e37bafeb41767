namespace Plinder;

/// <summary>Spins by so many degrees a frame, or a second.</summary>
public sealed class RotateElement(float anglePerFrame, bool timeBased = false) : Component
{
    protected override void FrameStep() => Object.LocalAngle += anglePerFrame * (timeBased ? Clock.Delta : 1);
}
