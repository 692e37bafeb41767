namespace Plinder;

/// <summary>
/// A toad that hops every two seconds. It heeds no ledge, and turns at a wall or after a hop that got it nowhere.
/// </summary>
public class EnemyJumping : EnemyBase
{
    private const float HopEvery = 2;
    /// <summary>A hop that ends nearer than this to where it began has failed.</summary>
    private const float ShortHop = 20;
    private const float WallReach = 5, LeastDrift = 0.1f;
    private const int PatienceAtWall = 10;
    private static readonly Vector2 hopForce = new(5000, 15000);

    /// <summary>Its first hop may come a second late.</summary>
    public bool randomizeStartTime;
    /// <summary>How far from its middle the rays for walls begin.</summary>
    public float distanceForCollisionChecks = 8;

    /// <summary>When it hopped last.</summary>
    public float time;
    public Vector2 lastJumpPos;
    /// <summary>A wall has turned it, so the next failed hop must not turn it back.</summary>
    public bool dontChangeDirection;
    /// <summary>Steps in a row with a wall ahead.</summary>
    public int collidingCnt;

    public static readonly Template Template = new("jumper", o => o
        .WithHoppingBody(width: 14, height: 12)
        .Add(new EnemyJumping { stompable = true })
        .Add(new EnemyAnimJumper("jumper")));

    protected override void Started()
    {
        base.Started();
        BeginHopping();
    }

    public override void reset()
    {
        base.reset();
        BeginHopping();
    }

    private void BeginHopping()
    {
        time = Clock.Process + (randomizeStartTime ? Chance.Range(0, 2) : 0);
        lastJumpPos = Position;
        dontChangeDirection = false;
    }

    protected override void PhysicsStep()
    {
        BaseFixedUpdate();
        TurnAtWall();
        Object.LocalScale = Object.LocalScale with { X = Facing * MathF.Abs(Object.LocalScale.X) };
        if (canUpdatePosition())
        {
            var body = RigidBody;
            if (MathF.Abs(body.Velocity.X) < LeastDrift) body.Velocity = body.Velocity with { X = 0 };
            if (Clock.Process - time > HopEvery) Hop();
            state = STATE.JUMPING;
        }
        updateRotation();
    }

    public void BaseFixedUpdate() => BaseStep();

    public bool IsRightSideColliding()
    {
        var (upper, lower) = CastPair(distanceForCollisionChecks, new(Facing, 0), WallReach, Layers.Ground);
        return upper.Any || lower.Any;
    }

    private void TurnAtWall()
    {
        collidingCnt = IsRightSideColliding() ? collidingCnt + 1 : 0;
        if (collidingCnt <= PatienceAtWall) return;
        collidingCnt = 0;
        changeDirection();
        dontChangeDirection = true;
    }

    private void Hop()
    {
        if (Vector2.Distance(Position, lastJumpPos) < ShortHop)
        {
            if (!dontChangeDirection) changeDirection();
            dontChangeDirection = false;
        }
        lastJumpPos = Position;
        time = Clock.Process;
        RigidBody.PushAlong(hopForce with { X = Facing * hopForce.X });
        animBase.preJump();
    }
}
