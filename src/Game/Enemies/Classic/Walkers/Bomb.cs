namespace Plinder;

/// <summary>
/// A walking bomb. A stomp lights it, and a second later it kills whoever is near. A ring shows how near: it and the blast are
/// drawn for <see cref="EnemyBase.explodeRange"/> as it is by default.
/// </summary>
public sealed class Bomb : EnemyWalking
{
    private static readonly Template blast = Spawning.OneShot("BombBlast", "bomb.blast");
    private static readonly Template pop = Spawning.OneShot("BombPop", "fx.burst");

    public required SpriteRenderer ring;

    public static readonly Template Template = new("bomb", o =>
    {
        var ring = new SpriteRenderer("bomb.ring", EnemyParts.ShotOrder) { Visible = false };
        o.WithStandingBody(width: 13, height: 15)
            .Add(new Bomb
            {
                ring = ring,
                stompable = true,
                exploding = true,
                velocity = 30,
                halfWidth = 7,
                shouldJumpOffCliffs = false,
            })
            .Add(new EnemyAnimWalking("bomb"))
            .Add(new SceneObject("ring").Add(ring).Add(new AnimatedElement("bomb.ring")));
    });

    protected override void PhysicsStep()
    {
        base.PhysicsStep();
        ring.Visible = explodingCnt > 0;
        if (!ring.Visible) return;
        ring.Object.LocalScale = Vector2.One / Object.LocalScale;      // the body wobbles, the reach does not
        // Nothing else brakes it, and it would slide off its ledge.
        if (!dead) RigidBody.Velocity = RigidBody.Velocity with { X = 0 };
    }

    protected override void Explode()
    {
        blast.CopyInWorld(null, Position);
        base.Explode();
    }

    public override void EnemyDeath() => pop.CopyInWorld(null, Position);
}
