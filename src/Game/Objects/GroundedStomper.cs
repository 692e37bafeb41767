namespace Plinder;

/// <summary>Tells whoever wants to know each time its trigger meets ground.</summary>
public sealed class GroundedStomper : Component
{
    public required Action m_Event;

    protected override void TriggerEntered(Collider other)
    {
        if (HalvernUtils.IsLayerInMask((int)Layers.Ground, other.Object.Layer)) m_Event();
    }
}
