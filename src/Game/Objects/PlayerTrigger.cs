namespace Plinder;

/// <summary>Looks ahead with a box, and calls in each step in which the first thing that it meets is its target.</summary>
public class PlayerTrigger : Component
{
    /// <summary>What those see that drop on him: a cloud between them would catch them.</summary>
    public static readonly uint NotThroughClouds = Layers.Ground | Layers.Mask(Layers.player);

    public required Action m_Event;
    public uint m_CastMask = Layers.Mask(Layers.scenery, Layers.player);
    public byte m_TargetLayer = Layers.player;
    public Vector2 m_CastDirection = -Vector2.UnitY, m_CastOffset;
    public float m_CastDistance = 100, m_CastWidth = 16;

    /// <summary>Whether the target was met; nothing when nobody was.</summary>
    protected bool? Look()
    {
        var hit = Scene.Physics.BoxCast(
            Position + m_CastOffset, new Vector2(m_CastWidth), m_CastDirection, m_CastDistance, m_CastMask);
        return hit.Object is { } met ? met.Layer == m_TargetLayer : null;
    }

    protected override void PhysicsStep()
    {
        if (Look() == true) m_Event();
    }
}
