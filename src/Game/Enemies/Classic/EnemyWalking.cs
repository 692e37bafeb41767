namespace Plinder;

/// <summary>
/// A classic enemy that walks its floor and, where its template allows, crawls up walls and along ceilings. This file has the
/// settings and the step; <c>.Sensing</c> has the rays, <c>.Surfaces</c> and <c>.Corners</c> what it does at a wall or a ledge.
/// </summary>
public partial class EnemyWalking : EnemyBase
{
    /// <summary>The speed with which a crawler presses against its wall or ceiling.</summary>
    private const float Cling = 55;
    private const float ShaftLeft = 0, ShaftRight = 214;
    private const int StepsBetweenEdgeTurns = 30;

    // ---- settings

    /// <summary>Units a second.</summary>
    public float velocity = 20;
    /// <summary>How far from its middle it feels for walls and ledges.</summary>
    public float halfWidth = 10;
    /// <summary>How far below its middle the rays of <see cref="IsGrounded"/> begin.</summary>
    public float halfHeight;
    /// <summary>Its fastest fall.</summary>
    public float cappedVelocity = 200;
    /// <summary>It walks off ledges, where others turn or crawl down.</summary>
    public bool shouldJumpOffCliffs = true;
    public bool shouldCrawlWalls;
    public bool shouldCrawlCeilings;
    /// <summary>It may come back from a wall onto a floor.</summary>
    public bool shouldCrawlFloor = true;
    /// <summary>It goes up and down instead of sideways.</summary>
    public bool shouldPatrolVertical;
    /// <summary>
    /// With <see cref="shouldPlayTurnAnim"/>: it turns to a player within <see cref="EnemyBase.backDistance"/> behind it.
    /// </summary>
    public bool shouldFollow;
    public bool shouldPlayTurnAnim;
    /// <summary>It does not drive itself on while the turning frames play.</summary>
    public bool staticWhileTurning;
    public bool stickToWalls;
    public bool autoRotate = true;
    /// <summary>
    /// Its picture is mirrored to face its way; else <see cref="dummyScale"/> is, and its rays keep their sides.
    /// </summary>
    public bool updateScaleWithDirection = true;
    /// <summary>The species' own probes turn it, see <see cref="CheckNewCollisionSystem"/>.</summary>
    public bool useNewCollisionSystem;

    // ---- its state

    public bool goingUp;
    public bool crawlingWall, crawlingRightWall, crawlingCeiling;
    /// <summary>The state at the end of the last step.</summary>
    public STATE deltaState;
    public Vector2 dummyScale;
    /// <summary>Steps since it last changed its surface or turned at a ledge or an edge of the shaft.</summary>
    public int lastActivityCnt;
    private Pacing pacing;

    public override bool Stands => pacing.Stands;

    protected override void Started()
    {
        base.Started();
        deltaState = state;
        dummyScale = Object.LocalScale;
        // One that sleeps through its entrance misses those steps, and would not heed a ledge at its feet.
        if (animBase.shouldPlayAppear) lastActivityCnt = StepsUntilSettled;
    }

    protected override void PhysicsStep() => ExecuteMovement();

    public override void reset()
    {
        base.reset();
        crawlingWall = crawlingRightWall = crawlingCeiling = false;
        cornerStepsLeft = 0;
    }

    /// <summary>One whole step. Species with states of their own call it while they walk.</summary>
    public void ExecuteMovement()
    {
        if (rb is { Type: BodyType.Still }) return;
        BaseStep();
        if (heldStill) return;
        lastActivityCnt++;
        float speed = canUpdatePosition() && !Stands ? animBase.getMult() * velocity : 0;
        if (canUpdatePosition() && CanStateBeWalking()) state = STATE.WALKING;
        if (!shouldPatrolVertical) UpdateDirection(GetScale());
        var (front, back) = Probe();
        TurnOutsideShaft();

        if (!dead && animBase.playingAppear != EnemyAnimBase.EFFECT_STATE.APPEARING_NOT_VISIBLE) Walk(speed, front, back);
        else if (!cancelMovement) RigidBody.Velocity = RigidBody.Velocity with { X = 0 };

        if (dead) state = STATE.DYING;
        deltaState = state;
    }

    private void Walk(float speed, bool front, bool back)
    {
        var body = RigidBody;
        bool paces = grounded && state == STATE.WALKING && cornerStepsLeft == 0
            && !(slowed || crawlingWall || crawlingCeiling || shouldPatrolVertical);
        if (paces && pacing.IsHeld(body.Velocity.X * Facing, speed)) TurnBack();
        if (explodingCnt <= 0) body.Velocity = AlongSurface(body.Velocity, speed);
        if (cornerStepsLeft > 0) StepCorner();
        else ChooseSurface(front, back);
        if (shouldFollow && !IsDizzy()) Follow();
        if (body.Velocity.Y < -cappedVelocity) body.Velocity = body.Velocity with { Y = -cappedVelocity };
        PauseForWindup();
        if (autoRotate) updateRotation();
    }

    /// <summary>Its velocity for this step. Seen from its own feet, going right is the same way on every surface.</summary>
    private Vector2 AlongSurface(Vector2 now, float speed)
    {
        float forward = Facing * speed;
        if (crawlingWall)
        {
            int side = crawlingRightWall ? 1 : -1;
            return new(now.X * side <= Cling ? now.X + side * Cling : now.X, side * forward);
        }
        if (crawlingCeiling) return state is STATE.TURNING or STATE.IDLE ? default : new(-forward, now.Y > 0 ? now.Y : Cling);
        if (shouldPatrolVertical) return now with { Y = goingUp ? speed : -speed };
        if (state == STATE.IDLE || state == STATE.TURNING && staticWhileTurning) return now;
        return now with { X = slowed ? 0 : forward };
    }

    private void TurnOutsideShaft()
    {
        if (!canUpdatePosition() || lastActivityCnt <= StepsBetweenEdgeTurns || Position.X is >= ShaftLeft and <= ShaftRight)
            return;
        changeDirection();
        lastActivityCnt = 0;
    }

    /// <summary>
    /// It slows down when it notices the player behind it, and faces him only when the turning frames have ended.
    /// </summary>
    private void Follow()
    {
        if (directionChanged) return;      // its speed still points at the ledge that turned it, and it would skid over
        if (deltaState == STATE.TURNING && state != STATE.TURNING)
        {
            changeDirection();
            UpdateDirection(GetScale());
            state = STATE.WALKING;
        }
        else if (shouldPlayTurnAnim && state != STATE.TURNING && canUpdatePosition() && checkIfEnemySeesPlayerBehind())
        {
            BeginTurning();
            RigidBody.Velocity /= 2;
        }
    }

    // ---- facing

    public Vector2 GetScale() => updateScaleWithDirection ? Object.LocalScale : dummyScale;

    public void SetScale(Vector2 scale)
    {
        if (updateScaleWithDirection) Object.LocalScale = scale;
        else dummyScale = scale;
    }

    public virtual void UpdateDirection(Vector2 scale) => SetScale(scale with { X = Facing * MathF.Abs(scale.X) });

    public bool isRotationFinished() => targetRotation == PositiveAngle;
}
