/*
 * Flies a pooled spike from InitShot until it meets an obstacle, outlives maxLifetime or the
 * player respawns. All three lead to Collision, which swaps flight for splinters through
 * SetFlying; FrameStep then counts collisionTime and hands the object to the pool that InitShot
 * was given.
 */
namespace Plinder;

/// <summary>One spike of the turtle's volley. It flies straight until it breaks, and then goes back to its pool.</summary>
public sealed class TurtleSpike : Component
{
    public float maxLifetime = 5;
    public float shootForce = 130;
    /// <summary>Seconds that its splinters show.</summary>
    public float collisionTime = 0.2f;
    /// <summary>It flies.</summary>
    public bool isActive;
    private ObjectPool? parentPool;
    private float lifetimeTimer, collisionTimer;

    public static readonly Template Template = new("TurtleSpike", o => o
        .Harmful()
        .In(Layers.deadly)
        .Add(new Body { GravityScale = 0, Freeze = Freeze.Angle })
        .Add(new CircleCollider(2) { IsTrigger = true })
        .Add(new SpriteRenderer { Order = EnemyParts.ShotOrder })
        .Add(new Animator()
            .Clip("fly", seconds: 1)
            .Clip("break", "turtle.splinters")
            .Go("fly", "break", "Collision"))
        .Add(new TurtleSpike()));

    /// <summary>
    /// The event belongs to the class and outlives the spike's flight, so a spike that is switched
    /// off has to leave it or it would still be called.
    /// </summary>
    protected override void Enabled() => Player.onRespawnEvent += Collision;
    protected override void Disabled() => Player.onRespawnEvent -= Collision;

    public void InitShot(Vector2 position, Vector2 orientation, float rotation, Look sprite, bool shouldFlip, ObjectPool pool)
    {
        // Comes before the kick, since it zeroes the velocity and would wipe out the shot.
        SetFlying(true);
        Position = position;
        Object.Angle = rotation;
        Object.SkipBlending();
        var picture = Get<SpriteRenderer>()!;
        picture.Show(sprite);
        picture.FlipX = shouldFlip;
        parentPool = pool;
        Get<Body>()!.Kick(orientation * shootForce);
    }

    protected override void FrameStep()
    {
        // When this ends the flight, the next line starts counting the splinters in the same
        // frame, from the zero that SetFlying left.
        if (isActive && (lifetimeTimer += Clock.Delta) > maxLifetime) Collision();
        if (!isActive && (collisionTimer += Clock.Delta) > collisionTime) parentPool?.AddObject(Object);
    }

    protected override void TriggerEntered(Collider other)
    {
        if (other.Tag is "Cloud" or "Default" or "Untagged") Collision();
    }

    public void Collision()
    {
        // A second hit while it breaks is ignored, as it would restart the splinters' time.
        if (isActive) SetFlying(false);
    }

    private void SetFlying(bool flying)
    {
        isActive = flying;
        lifetimeTimer = collisionTimer = 0;
        Get<Body>()!.Velocity = default;
        Get<Collider>()!.On = flying;       // splinters don't hurt
        Get<Animator>()!.Set("Collision", !flying);
    }
}
