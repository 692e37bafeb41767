namespace Plinder;

/// <summary>Tells whoever wants to know each time its trigger meets ground.</summary>
public sealed class GroundedStomper : Component
{
    public required Action m_Event;
    /// <summary>Also in each step in which it stays there, for an owner who may be too busy to listen the first time.</summary>
    public bool keepsCalling;

    protected override void TriggerEntered(Collider other) => Meet(other);

    protected override void TriggerStays(Collider other)
    {
        if (keepsCalling) Meet(other);
    }

    private void Meet(Collider other)
    {
        if (HalvernUtils.IsLayerInMask((int)Layers.Ground, other.Object.Layer)) m_Event();
    }
}
