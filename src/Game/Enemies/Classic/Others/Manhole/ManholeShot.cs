/*
 * Flies a pooled ball along diagonals, reflecting it off walls until it shrinks and goes back to
 * its pool. Init places it and Shot launches it; after that PhysicsStep turns currentDirection and
 * currentForce into the body's velocity, so the other methods steer by setting those two fields.
 * CollisionBegan starts the Bounce routine for the first three walls and calls Disappear at the
 * next, and FrameStep calls Disappear once the flight has lasted over ten seconds. Disappear ends
 * in DestroyShot, which resets the state for the next flight.
 */
namespace Plinder;

/// <summary>A ball of slime that flies askew, bounces three times and shrinks away at its fourth wall.</summary>
public sealed class ManholeShot : Component
{
    public const int MAX_BOUNCES_NUM = 3;
    public const float DISAPPEAR_LIFETIME = 10;
    /// <summary>Seconds of the burst at its launch, and of the stop at each wall.</summary>
    public const float SQUASH_TIME = 0.05f;
    public const float BOUNCE_COOLDOWN_TIME = 0.03f;
    public const float BOUNCE_ANIM_TIME = 0.2f;
    public const float RAY_CHECK_DISTANCE = 1;
    public static readonly string[] BOUNCES_SFX = ["manhole_bounce1", "manhole_bounce2", "manhole_bounce3"];
    private const float LaunchSpeed = 500, DriftSpeed = 20;
    private const float ShrinkTime = 0.2f;
    private const float Radius = 4;

    // All probes but the top one look to the left, so the right and the bottom one begin where a wall would be.
    private static readonly Vector2 topPoint = new(0, Radius), leftPoint = new(-Radius, 0);
    /// <summary>
    /// With a radius of 4 it begins at x = 5 and, cast left for 1, ends at the ball's own edge.
    /// </summary>
    private static readonly Vector2 rightPoint = new(Radius + RAY_CHECK_DISTANCE, 0);
    private static readonly Vector2 bottomPoint = new(0, -Radius - RAY_CHECK_DISTANCE);

    public readonly SceneObject spriteTransform = new("ball");
    /// <summary>Units a second.</summary>
    public float moveForce = 90;
    public uint collisionLayer = Layers.Ground;

    /// <summary>It flies, and does not shrink yet.</summary>
    public bool isActive;
    public ManholeData.Direction currentDirection;
    /// <summary>
    /// While bounced is set, new contacts are ignored. bounceStop marks the standstill at a wall
    /// and holds back the cooldown that clears bounced; disappear blocks both until DestroyShot.
    /// </summary>
    private bool bounced, bounceStop, disappear;
    private float currentForce, bounceTimer, lifeTimeTimer;
    private int currentBounces;
    private ObjectPool? parentPool;
    private readonly Body rb2d = new() { GravityScale = 0, Freeze = Freeze.Angle };
    private readonly CircleCollider circleCollider2D = new(Radius);
    private readonly Animator animator = new Animator()
        .Clip("fly", "manhole.slime")
        .Clip("bounce", "manhole.slime.bounce")
        .Go("fly", "bounce", "Bounce")
        .Go("bounce", "fly", "!Bounce");

    public static readonly Template Template = new("ManholeShot", o =>
    {
        var shot = new ManholeShot();
        o.In(Layers.debris)
            .Add(shot.spriteTransform.Add(new SpriteRenderer { Order = EnemyParts.ShotOrder }))
            .Add(shot.rb2d)
            .Add(shot.circleCollider2D)
            .Add(shot.animator)
            .Add(shot)
            .Add(new SceneObject("deadly")
                .In(Layers.deadly)
                .Add(new CircleCollider(Radius) { IsTrigger = true })
                .Add(new ManholeShotDeadly()));
    });

    public void Init(ObjectPool pool, Vector2 initPos)
    {
        Position = initPos;
        Object.SkipBlending();
        parentPool ??= pool;
    }

    public void Shot(Directions.Direction direction)
    {
        var diagonal = ManholeData.GetManholeDirection(direction);
        isActive = true;
        ChangeDirection(diagonal, LaunchSpeed);
        // The burst covers some 25 units (500 for 0.05 s) if nothing is in the way, then the ball
        // drops to its usual speed.
        After(SQUASH_TIME, () => ChangeDirection(diagonal, moveForce));
    }

    /// <param name="customMoveForce">0 for its usual speed.</param>
    public void ChangeDirection(ManholeData.Direction direction, float customMoveForce)
    {
        currentForce = customMoveForce == 0 ? moveForce : customMoveForce;
        currentDirection = GetValidatedDirection(direction);
    }

    /// <summary>In a corner the only way is out of it.</summary>
    public ManholeData.Direction GetValidatedDirection(ManholeData.Direction direction)
    {
        var left = -Vector2.UnitX;
        // Two neighbouring hits make a corner: top and left, for instance, give RIGHT_DOWN. One
        // hit, none, opposite walls or three hits keep the direction asked for.
        return (Meets(topPoint, Vector2.UnitY), Meets(leftPoint, left), Meets(rightPoint, left), Meets(bottomPoint, left)) switch
        {
            (true, true, false, false) => ManholeData.Direction.RIGHT_DOWN,
            (true, false, true, false) => ManholeData.Direction.LEFT_DOWN,
            (false, true, false, true) => ManholeData.Direction.RIGHT_UP,
            (false, false, true, true) => ManholeData.Direction.LEFT_UP,
            _ => direction,
        };
    }

    private bool Meets(Vector2 point, Vector2 way)
        => Scene.Physics.Ray(Position + point, way, RAY_CHECK_DISTANCE, collisionLayer);

    protected override void PhysicsStep() => rb2d.Velocity = ManholeData.GetNormalizedMoveDir(currentDirection) * currentForce;

    protected override void FrameStep()
    {
        // The timer grows only after the standstill, so a new contact counts again roughly 0.05 +
        // 0.03 = 0.08 s after the last one.
        if (bounced && !bounceStop && !disappear && (bounceTimer += Clock.Delta) > BOUNCE_COOLDOWN_TIME)
            (bounceTimer, bounced) = (0, false);
        if (isActive && (lifeTimeTimer += Clock.Delta) > DISAPPEAR_LIFETIME) Disappear();
    }

    // ---- bouncing

    protected override void CollisionBegan(Collision collision)
    {
        // A cloud also reports what it lets through from below.
        if (disappear || bounced || !collision.Held || !collision.Other.Object.IsIn(collisionLayer)) return;
        // Checked before the count is used as an index, so the sounds are taken at 0, 1 and 2.
        // Raising MAX_BOUNCES_NUM needs as many entries in BOUNCES_SFX.
        if (currentBounces == MAX_BOUNCES_NUM)
        {
            Disappear();
            return;
        }
        SoundManager.instance.playSoundInRange(BOUNCES_SFX[currentBounces++], Position);
        StartRoutine(Bounce(ManholeData.GetReflectDirection(currentDirection, ManholeData.IsNormalVertical(collision.Normal))));
    }

    private IEnumerator<Wait> Bounce(ManholeData.Direction reflected)
    {
        bounced = bounceStop = true;
        animator.Set("Bounce", true);
        rb2d.Velocity = default;
        // Set directly, because ChangeDirection reads 0 as the usual speed. Without it the next
        // PhysicsStep would set the ball moving again.
        currentForce = 0;
        yield return Wait.Seconds(SQUASH_TIME);
        // If its lifetime ran out during the stop, Disappear has already set the drift, and going
        // on would overwrite it with full speed.
        if (!isActive) yield break;
        bounceStop = false;
        ChangeDirection(reflected, moveForce);
        yield return Wait.Seconds(BOUNCE_ANIM_TIME - SQUASH_TIME);
        // If another wall has been hit meanwhile, that bounce is in its own stop and still needs
        // the flag.
        if (!bounceStop) animator.Set("Bounce", false);
    }

    // ---- the end

    public void Disappear()
    {
        SoundManager.instance.playSoundInRange("manhole_spit_end", Position);
        isActive = false;
        disappear = true;
        circleCollider2D.On = false;
        Scene.Tweens.Scale(spriteTransform, 0, ShrinkTime).Ease(Ease.InBack).RestingInPause().Then(DestroyShot);
        ChangeDirection(currentDirection, DriftSpeed);
    }

    public void DestroyShot()
    {
        // The pool hands out this same component again, so whatever a flight changes must be
        // undone here, before AddObject. A leftover disappear, for one, would make the next flight
        // ignore walls.
        bounced = bounceStop = disappear = false;
        bounceTimer = lifeTimeTimer = 0;
        currentBounces = 0;
        circleCollider2D.On = true;
        spriteTransform.LocalScale = Vector2.One;
        parentPool?.AddObject(Object);
    }
}
