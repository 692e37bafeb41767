using STATE = Plinder.EnemyBase.STATE;

namespace Plinder;

/// <summary>
/// Makes a flier crawl along a floor or a ceiling, and leap across to the other. Its states are the flier's: turning is the
/// take-off and the landing, idle the leap.
/// </summary>
public sealed class Squid : Component
{
    private const float FloorReach = 500, LeapReach = 1000, EdgeReach = 14;
    /// <summary>Shares of its box: how far its origin moves in the half turn, and how far out it feels for an edge.</summary>
    private const float TurnShift = 0.75f, EdgeShare = 0.75f;
    private const float HalfTurn = 180;
    private const uint Sight = Layers.Ground | 1u << Layers.death;

    /// <summary>The velocity of a leap from the floor.</summary>
    public Vector2 jumpForce;
    public required Look[] recoverSprites;
    /// <summary>What it clings to.</summary>
    public uint mask = Layers.Ground;
    /// <summary>It leaps when the player is in line with it; else whenever he has jumped.</summary>
    public bool bluesquid;
    public bool startOnCeiling;
    /// <summary>A cloud does not stop it from below, so it steps back by this much.</summary>
    public float cloudPlatformFudge = 6;

    /// <summary>1 on a floor, -1 on a ceiling.</summary>
    public float facingUpright = 1;
    private EnemyFlying ew = null!;
    private EnemyAnimWalking anim = null!;
    private BoxCollider box = null!;
    private STATE deltaState;
    private Look[] originalTurn = [];
    private bool initialised;

    public static readonly Template Red = Kind("redsquid", crawl: 18, leap: 150, blue: false);
    public static readonly Template Blue = Kind("bluesquid", crawl: 34, leap: 240, blue: true);

    /// <summary>Its origin is at the foot of its box; its arms reach from there to the surface.</summary>
    private static Template Kind(string name, float crawl, float leap, bool blue) => new(name, o =>
    {
        var bumper = new BoxCollider(2, 4, 7, 6) { IsTrigger = true, On = false };
        o.WithFlyingBody(width: 12, height: 12, y: 6)
            .Add(bumper)
            .Add(new EnemyFlying
            {
                stompable = true,
                startingDir = Vector2.UnitX,
                velocity = crawl,
                cappedVelocity = leap,
                shouldBounce = true,
                staticWhileTurning = true,
                shouldAutoRotate = false,
                shouldPlayTurnAnimOnBounce = false,     // the end of any turn stands it on its head
                leftBumper = bumper,
            })
            .Add(new EnemyAnimWalking(name) { puffOffset = new(0, 6) })
            .Add(new Squid { jumpForce = new(0, leap), recoverSprites = Look.All(name + ".recover"), bluesquid = blue });
    });

    protected override void Created()
    {
        ew = Get<EnemyFlying>()!;
        anim = Get<EnemyAnimWalking>()!;
        box = Get<BoxCollider>()!;
        deltaState = ew.state;
        originalTurn = anim.turningSprites;
    }

    protected override void PhysicsStep()
    {
        if (!initialised) Settle();
        facingUpright = ew.PositiveAngle == 0 ? 1 : -1;
        if (ew.state == STATE.IDLE) ew.RigidBody.Velocity = facingUpright * jumpForce;
        else if (ew.state == STATE.WALKING && deltaState == STATE.TURNING)
        {
            ew.leftBumper!.On = true;
            StartRoutine(TurnOver(), restsWhileOff: true);
        }
        else if (ew.state == STATE.WALKING)
        {
            ew.leftBumper!.On = false;
            if (WantsToLeap()) DoJump();
            // Also when it found no ceiling to leap to.
            if (ew.state == STATE.WALKING) TurnAtEdge();
        }
        deltaState = ew.state;
    }

    private void Settle()
    {
        initialised = true;
        if (startOnCeiling) DoJump();
        else if (Scene.Physics.Ray(Position, -Vector2.UnitY, FloorReach, mask) is { Any: true } floor)
            Position = Position with { Y = floor.Point.Y + (1 - TurnShift) * box.Size.Y };      // as high as after each leap
    }

    private bool WantsToLeap()
    {
        if (!bluesquid) return Player.instance is { jumpAllowance: < Player.maxJumpAllowance } && !ew.bounced;
        return Scene.Physics.Ray(Position, new Vector2(0, facingUpright), LeapReach, Sight).Object?.Tag.Contains("Player")
            ?? false;
    }

    private void TurnAtEdge()
    {
        var ahead = -ew.WallAhead * EdgeShare * box.Size.X;
        if (!Scene.Physics.Ray(Position + ahead, new Vector2(0, -facingUpright), EdgeReach, mask))
            ew.Bounce(ew.currentDirection, ew.WallAhead);
    }

    /// <summary>The take-off. Under the open sky it stays where it is.</summary>
    public void DoJump()
    {
        if (!Scene.Physics.Ray(Position, Vector2.UnitY, LeapReach, Layers.Ground)) return;
        SoundManager.instance.playSoundInRange(facingUpright > 0 ? "squid_up" : "squid_down", Position);
        Play(originalTurn, then: STATE.IDLE);
    }

    protected override void CollisionBegan(Collision collision)
    {
        if (ew.state == STATE.IDLE && facingUpright > 0 && collision.Other.Object.Layer == Layers.CloudPlatform)
        {
            Position -= new Vector2(0, cloudPlatformFudge);
            Play(recoverSprites, then: STATE.WALKING);
        }
        else CollisionStays(collision);
    }

    /// <summary>One that was shoved against its goal before it leapt has had its only contact.</summary>
    protected override void CollisionStays(Collision collision)
    {
        if (ew.state != STATE.IDLE || !collision.Other.Object.IsIn(mask)) return;
        // A wall that it brushes on its way is nothing to cling to.
        if (collision.Held && collision.Normal.Y * facingUpright < 0) Play(recoverSprites, then: STATE.WALKING);
    }

    private void Play(Look[] frames, STATE then)
    {
        ew.RigidBody.Velocity = default;
        anim.PlayAsTurn(frames, anim.turningFPS, then);
    }

    private IEnumerator<Wait> TurnOver()
    {
        yield return Wait.Frame;
        Object.Angle = facingUpright > 0 ? HalfTurn : 0;
        Position += new Vector2(0, facingUpright * TurnShift * box.Size.Y);
        Object.LocalScale = Object.LocalScale with { X = -Object.LocalScale.X };
        Object.SkipBlending();
    }
}
