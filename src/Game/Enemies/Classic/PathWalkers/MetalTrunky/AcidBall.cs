namespace Plinder;

/// <summary>A drop of acid. It falls until it meets a tile or a cloud, and leaves a puddle there.</summary>
public sealed class AcidBall : Component
{
    /// <summary>Seconds. Where the tower sleeps there is no floor to end it.</summary>
    private const float LongestFall = 3;

    public Template acidTile = AcidTile.Template;
    private ObjectPool? parentPool;
    private float fallTime;

    public static readonly Template Template = new("AcidBall", o => o
        .Harmful()
        .In(Layers.deadly)
        .Add(new Body { GravityScale = 45, Freeze = Freeze.Angle })
        .Add(new CircleCollider(3) { IsTrigger = true })
        .Add(new SpriteRenderer("acid.ball", EnemyParts.ShotOrder))
        .Add(new AnimatedElement("acid.ball"))
        .Add(new AcidBall()));

    public void Init(ObjectPool pool, Vector2 initPos)
    {
        parentPool = pool;
        Position = initPos;
        Object.SkipBlending();
        Get<Body>()!.Velocity = default;
        fallTime = 0;
    }

    protected override void PhysicsStep()
    {
        fallTime += Clock.Step;
        if (fallTime > LongestFall) parentPool?.AddObject(Object);
    }

    protected override void TriggerEntered(Collider other)
    {
        if (!Object.Active || !IsColliderWall(other)) return;       // on a seam it meets two tiles in one step
        acidTile.CopyInWorld(null, other.Position);
        parentPool?.AddObject(Object);
        SoundManager.instance.playSound("splat", 0.8f);
    }

    private static bool IsColliderWall(Collider other) => other.Tag is "Cloud" or "Default";
}
