namespace Plinder;

/// <summary>Switches its object off on its first frame.</summary>
public sealed class DisableObject : Component
{
    protected override void FrameStep() => Object.Active = false;
}
