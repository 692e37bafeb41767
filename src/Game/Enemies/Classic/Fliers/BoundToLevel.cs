namespace Plinder;

/// <summary>Bounces a flier down from the top of the highest chunk that is awake: above it there is nothing to turn it.</summary>
public sealed class BoundToLevel : Component
{
    private BoxCollider? coll;
    private Body rb = null!;
    private EnemyFlying enemyFlying = null!;

    protected override void Started()
    {
        coll = Get<BoxCollider>();
        rb = Get<Body>()!;
        enemyFlying = Get<EnemyFlying>()!;
    }

    protected override void FrameStep()
    {
        if (Level.instance is not { } level || coll == null || rb.Velocity.Y <= 0) return;
        var highest = level.chunks.FindLast(static chunk => chunk.Object.Active);
        float top = highest == null ? 0 : highest.Position.Y + highest.getHeight(ignoreExtra: false);
        if (top < Position.Y + coll.Size.Y / 2) enemyFlying.Bounce(rb.Velocity.Normalized(), -Vector2.UnitY);
    }
}
