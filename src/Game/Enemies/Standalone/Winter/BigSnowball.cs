namespace Plinder;

/// <summary>
/// A thorny snowball that rolls on and drops from ledges. It breaks at a wall, on thorns, or when its time is over.
/// </summary>
public sealed class BigSnowball : Component
{
    private const float radius = 10, lifeTime = 3.2f;
    /// <summary>A body at rest hovers a hair above the floor.</summary>
    private const float hair = 0.2f;

    public bool goingRight;
    public float speed = 40;
    public float terminalVelocity = 400;
    public bool dead;
    /// <summary>
    /// Holds the wall feeler, and is mirrored to the way it rolls. The picture is not: its light stays top left.
    /// </summary>
    public required SceneObject front;

    private readonly FrameAnimation rollingAnimation = FrameAnimation.Of("snowball.big");
    private readonly FrameAnimation backRollingAnimation = FrameAnimation.Of("snowball.big", backwards: true);
    private readonly FrameAnimation hitAnimation = FrameAnimation.Of("snowball.big.burst");
    private SpriteRenderer sr = null!;
    private Body rb = null!;

    public static readonly Template Template = new("BigSnowball", o =>
    {
        var ball = new BigSnowball { front = new SceneObject("front") };
        o.In(Layers.missile)
            .Add(new Body { Freeze = Freeze.Angle })
            .Add(new CircleCollider(radius))
            // A protected player breaks it by this, just before he would bump into it.
            .Add(new CircleCollider(radius + 2) { IsTrigger = true })
            .Add(new SpriteRenderer("snowball.big", EnemyParts.BodyOrder))
            .Add(ball.front.Add(EnemyParts.WallFeeler(radius, 0, ball.Hit)))
            .Add(ball);
    });

    protected override void Created()
    {
        sr = Get<SpriteRenderer>()!;
        rb = Get<Body>()!;
    }

    protected override void Started() => After(lifeTime, Hit);

    protected override void PhysicsStep()
    {
        if (dead)
        {
            hitAnimation.UpdateAnimation(sr);
            if (hitAnimation.IsFinished()) Object.Destroy();
            return;
        }
        int way = goingRight ? 1 : -1;
        bool onGround = Scene.Physics.Ray(Position, -Vector2.UnitY, radius + hair, Layers.Ground);
        rb.Velocity = new Vector2(way * speed, onGround ? 0 : Math.Clamp(rb.Velocity.Y, -terminalVelocity, terminalVelocity));
        front.LocalScale = new Vector2(way, 1);
        (goingRight ? rollingAnimation : backRollingAnimation).UpdateAnimation(sr);
    }

    protected override void CollisionBegan(Collision collision)
    {
        if (!dead && collision.Object.Tag.Contains("Player")) Player.instance?.StartDeath(forceDeath: false);
        if (collision.Object.Tag.Contains("Spike")) Hit();
    }

    protected override void TriggerEntered(Collider other)
    {
        if (other.Tag.Contains("Spike")) Hit();
    }

    /// <summary>Breaks it.</summary>
    public void Hit()
    {
        if (dead) return;
        dead = true;
        SoundManager.instance.playSoundInRange("snowball_big", Position);
        EnemyEffects.Thud();
        foreach (var part in Object.Components)
            if (part is CircleCollider) part.On = false;
        rb.Freeze = Freeze.All;
        hitAnimation.Restart(sr);
    }
}
