namespace Plinder;

/// <summary>
/// A classic enemy that flies in a straight line and turns back at walls and clouds. Add-ons steer it through
/// <see cref="currentDirection"/> and <see cref="Bounce"/>.
/// </summary>
public class EnemyFlying : EnemyBase
{
    /// <summary>The share of its speed that is left while it winds up.</summary>
    private const float SlowedShare = 0.01f;
    /// <summary>It faces its way only while more than this share of its speed goes sideways.</summary>
    private const float FacingShare = 0.5f;
    private const float LevelWithin = 5;
    /// <summary>What is less of a normal is rounding, and must not turn it.</summary>
    private const float LeastNormal = 1e-4f;
    private const int FramesUntilNoted = 5, FramesUntilNudged = 30;
    private const float Nudge = 0.05f, SamePlace = 1e-10f;

    // ---- settings

    /// <summary>Its length scales the speed.</summary>
    public Vector2 startingDir = Vector2.One;
    /// <summary>Units a second.</summary>
    public float velocity = 20;
    /// <summary>Its fastest fall.</summary>
    public float cappedVelocity = 200;
    /// <summary>It bounces off what its body meets. What its triggers meet always turns it.</summary>
    public bool shouldBounce;
    /// <summary>Whatever it meets turns it sideways, and never up or down.</summary>
    public bool boundHorizontally;
    public bool shouldPlayTurnAnimOnBounce = true;
    public bool shouldAutoRotate = true;
    /// <summary>It does not drive itself on while the turning frames play.</summary>
    public bool staticWhileTurning;
    /// <summary>Only its triggers turn it.</summary>
    public bool useBumpers;
    /// <summary>A trigger for an add-on to switch.</summary>
    public Collider? leftBumper;
    /// <summary>A trigger goes on turning it while it stays in a wall.</summary>
    public bool checkSideStay;
    /// <summary>Its picture is never mirrored.</summary>
    public bool preserveScale;
    public bool nudgeIfStuck;
    /// <summary>Seconds after a bounce in which it takes no other.</summary>
    public float bounceCooldownTime = 0.05f;

    // ---- its state

    public Vector2 currentDirection;
    public bool bounced;
    private StateTimer bounceTimer;
    private Pacing pacing;
    private int inSamePositionFrameCount;
    private Vector2 lastPos;
    /// <summary>The last step in which it was still in or on a cloud that it had met before.</summary>
    private int inCloudAt = int.MinValue;

    public Vector2 CurrentDirection { get => currentDirection; set => currentDirection = value; }
    public bool IsBouncing => bounced;
    private bool IsLevel => currentDirection.Y == 0;

    /// <summary>The normal of a wall that stands in its way; none while it flies straight up or down.</summary>
    public Vector2 WallAhead => new Vector2(-currentDirection.X, 0).Normalized();

    protected override void Started()
    {
        base.Started();
        currentDirection = startingDir;
    }

    protected override void PhysicsStep()
    {
        BaseStep();
        if (canUpdatePosition() && state is not (STATE.TURNING or STATE.IDLE)) state = STATE.WALKING;
        var body = RigidBody;
        if (state == STATE.WALKING && !preserveScale) Face(body.Velocity.X);
        if (bounced && bounceTimer.Passes(bounceCooldownTime)) bounced = false;

        bool drives = state == STATE.WALKING || state == STATE.TURNING && !staticWhileTurning;
        if (drives && !dead && animBase.playingAppear != EnemyAnimBase.EFFECT_STATE.APPEARING_NOT_VISIBLE)
            body.Velocity = currentDirection * velocity * (IsLevel && pacing.Stands ? 0 : slowed ? SlowedShare : 1);
        if (body.Velocity.Y < -cappedVelocity) body.Velocity = body.Velocity with { Y = -cappedVelocity };

        PauseForWindup();
        if (shouldAutoRotate) updateRotation();
        if (dead) state = STATE.DYING;
    }

    /// <summary>Upside down, the mirrored picture is the one that looks right. At any other angle it stays as it is.</summary>
    private void Face(float speedX)
    {
        float angle = PositiveAngle;
        int upright = angle <= LevelWithin ? 1 : MathF.Abs(angle - FullTurn / 2) <= LevelWithin ? -1 : 0;
        if (upright == 0 || MathF.Abs(speedX) <= velocity * FacingShare) return;
        Object.LocalScale = Object.LocalScale with { X = MathF.CopySign(Object.LocalScale.X, speedX * upright) };
    }

    protected override void FrameStep()
    {
        if (!nudgeIfStuck || !Clock.Runs) return;
        bool isStuck = Vector2.DistanceSquared(Position, lastPos) < SamePlace
            && animBase.playingAppear == EnemyAnimBase.EFFECT_STATE.FINISHED;
        inSamePositionFrameCount = isStuck ? inSamePositionFrameCount + 1 : 0;
        if (inSamePositionFrameCount > FramesUntilNoted && Scene.Log.Loud)
            Scene.Log.Line($"### in same pos for {inSamePositionFrameCount} frames");
        if (inSamePositionFrameCount > FramesUntilNudged)
        {
            Scene.Log.Line("### nudge");
            inSamePositionFrameCount = 0;
            Position += new Vector2(Chance.Range(-Nudge, Nudge), Chance.Range(-Nudge, Nudge));
        }
        lastPos = Position;
    }

    // ---- walls

    protected override void TriggerEntered(Collider other)
    {
        if (IsGround(other)) Bounce(currentDirection, WallAhead);
    }

    protected override void TriggerStays(Collider other)
    {
        if (checkSideStay) TriggerEntered(other);
    }

    protected override void CollisionBegan(Collision collision)
    {
        base.CollisionBegan(collision);
        if (useBumpers || !IsGround(collision.Other)) return;
        // Shoved into a row of clouds, it would turn at each seam and never get out.
        if (boundHorizontally && IsCloud(collision.Other) && inCloudAt >= Clock.Steps - 1) return;
        var normal = boundHorizontally ? WallAhead : collision.Held ? collision.Normal : -Vector2.UnitY;
        if (shouldBounce) Bounce(currentDirection, normal);
        if (IsCloud(collision.Other) && Get<FlyingFollow>() is { lowering: false } follower)
            StartRoutine(follower.ResetToLoweredPatrol(FlyingFollow.DipTime), restsWhileOff: true);
    }

    /// <summary>
    /// One that was put beside a wall, or met it just after another, has had its only contact: it would push there for good.
    /// </summary>
    protected override void CollisionStays(Collision collision)
    {
        if (IsCloud(collision.Other)) inCloudAt = Clock.Steps;
        if (useBumpers || !shouldBounce || !collision.Held || !IsGround(collision.Other)) return;
        var normal = boundHorizontally ? collision.Normal with { Y = 0 } : collision.Normal;
        if (Vector2.Dot(currentDirection, normal) < -LeastNormal) Bounce(currentDirection, normal);
    }

    private static bool IsCloud(Collider other) => other.Object.Layer == Layers.CloudPlatform;

    private static bool IsGround(Collider other) => other.Object.Layer is Layers.scenery or Layers.CloudPlatform;

    /// <summary>Reverses each axis on which the normal is not 0, whatever its sign.</summary>
    public virtual void Bounce(Vector2 current_dir, Vector2 normal)
    {
        if (bounced || IsLevel && MathF.Abs(normal.X) >= LeastNormal && !pacing.Turns()) return;
        if (Object.Name.Contains("fireskull")) SoundManager.instance.playSoundInRange("fire_skull", Position, Volume);
        if (shouldPlayTurnAnimOnBounce) BeginTurning();
        currentDirection.X = MathF.Abs(normal.X) < LeastNormal ? current_dir.X : -current_dir.X;
        currentDirection.Y = MathF.Abs(normal.Y) < LeastNormal ? current_dir.Y : -current_dir.Y;
        bounced = true;
    }

    public override void KillByInvincibility()
    {
        HaltBody(Freeze.Angle);
        base.KillByInvincibility();
    }
}
