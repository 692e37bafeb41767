/*
 * Moves the cloud between FLY_DOWN, WALK and RISE_UP until DEATH, which nothing leaves. FrameStep
 * looks for ground once a frame and picks the next state by it, PhysicsStep acts by state, and
 * gravity and frozen axes are set as a state is entered. The wind comes from a mill, which calls
 * StartPush and EndPush. Whether it walks hangs on isPlayerChunkCloseEnough, and it listens to
 * Player.onEnterChunk for that only while it is enabled.
 */
namespace Plinder;

/// <summary>
/// A little cloud that scuds along its floor while the player is near, rises as long as a windmill blows, and floats down
/// again. A stomp ends it and throws the player higher than most.
/// </summary>
public sealed class SmallCloud : EnemyWalking
{
    public enum State { NONE, INIT, WALK, RISE_UP, FLY_DOWN, DEATH }

    private const State initialState = State.INIT;
    private const float INITIAL_GROUNDED_RAY_DISTANCE = 16, GROUNDED_RAY_DISTANCE = 1.5f, CIRCLE_COLLIDER_RADIUS = 1;
    /// <summary>The share of its speed that it loses when the wind begins or ends.</summary>
    private const float Braking = 0.9f;

    public uint groundMask = Layers.Ground;
    /// <summary>This lifts it 5 rows in one blow.</summary>
    public float pushForce = 26;
    public required SceneObject bottomPoint;
    public required ParticleSystem particleSys, initialParticleSys;

    public State currentState { get; private set; }
    private bool isGrounded;
    private Directions.Direction currentDirection = Directions.Direction.NONE;
    private BoxCollider boxCollider2D = null!;

    // Its origin is its lower edge: it sets itself down by a whole cell.
    public static readonly Template Template = new("SmallCloud", o =>
    {
        var bottom = new SceneObject("bottom").At(0, -0.25f);
        // Both start together when it begins to sink: one gives a steady trickle, the other a
        // single puff.
        var drizzle = Wisps(burst: 0, rate: 4);
        var sigh = Wisps(burst: 4, rate: 0);
        o.WithStandingBody(width: 16, height: 13, feet: 0)
            .Add(new SmallCloud
            {
                bottomPoint = bottom,
                particleSys = drizzle,
                initialParticleSys = sigh,
                checkPlayerChunkDistance = true,
                goingRight = true,      // as it is drawn: else it would not feel a wall that it starts at
                stompable = true,
                bounceForce = 400,
                velocity = 26,
                halfWidth = 8,
                shouldJumpOffCliffs = false,
            })
            .Add(new EnemyAnimClips { puffOffset = new(0, 8) })
            .Add(new Animator { KeepsState = true }
                .Clip("rest", "smallcloud.rest")
                .Clip("walk", "smallcloud.walk")
                .Clip("rise", "smallcloud.rise")
                .Clip("sink", "smallcloud.sink")
                .Clip("dead", "smallcloud.dead")
                .Go("*", "rest", "Walk, !Move")
                .Go("*", "walk", "Walk, Move")
                .Go("*", "rise", "RiseUp")
                .Go("*", "sink", "FlyDown")
                .Go("*", "dead", "Death"))
            .Add(bottom)
            .Add(new SceneObject("wisps").At(0, 12).Add(drizzle).Add(sigh));
        // Nothing pulls at it until ChangeState first sets a gravity, on the way out of INIT.
        o.Get<Body>()!.GravityScale = 0;
    });

    private static ParticleSystem Wisps(int burst, float rate) => new("smallcloud.wisp", EnemyParts.BodyOrder - 1)
    {
        Burst = burst,
        Rate = rate,
        Capacity = 6,
        Box = new(18, 4),
        Life = (0.4f, 0.6f),
        SpeedX = (-14, 14),
        SpeedY = (6, 18),
    };

    protected override void Created() => boxCollider2D = Get<BoxCollider>()!;

    protected override void Enabled()
    {
        Player.onEnterChunk += CheckPlayerChunkDistance;
        // The first time round Started asks instead, once INIT has stopped the body. Later it has
        // to ask here, since it heard of no change of chunk while it was disabled.
        if (currentState != State.NONE) AskPlayerChunk();
    }

    protected override void Disabled() => Player.onEnterChunk -= CheckPlayerChunkDistance;

    protected override void Started()
    {
        base.Started();
        ChangeState(initialState);
        AskPlayerChunk();
    }

    public override void CheckPlayerChunkDistance(int playerChunkIndex)
    {
        base.CheckPlayerChunkDistance(playerChunkIndex);
        // This only wakes the body. When the player goes away it stays Dynamic, and PhysicsStep
        // takes its sideways speed instead.
        if (isPlayerChunkCloseEnough) ResumeRigidbody();
    }

    protected override void FrameStep()
    {
        isGrounded = IsGrounded();
        switch (currentState)
        {
            case State.INIT when animBase.IsAppearingHalfway():
                ChangeState(State.FLY_DOWN);
                break;
            case State.WALK:
                anim!.Set("Move", CanMove());
                FaceItsWay();
                if (IsFalling()) ChangeState(State.FLY_DOWN);
                break;
            case State.FLY_DOWN when isGrounded:
                ChangeState(State.WALK);
                break;
        }
    }

    /// <summary>
    /// In RISE_UP gravity is zero, so the same push in each step speeds it up evenly: in a mill's
    /// blow of 2.5 seconds half of 26 × 2.5² is about 81, some five cells of 16. FLY_DOWN needs
    /// nothing here, as its light gravity does the work.
    /// </summary>
    protected override void PhysicsStep()
    {
        if (dead) BaseStep();
        else if (currentState == State.RISE_UP) RigidBody.Push(new Vector2(0, pushForce));
        else if (currentState == State.WALK && CanMove()) ExecuteMovement();
        // Unsteered it would drift off its floor.
        else if (currentState == State.WALK) RigidbodyUtil.StopHorizontalVelocity(RigidBody);
    }

    /// <summary>
    /// A mill may call StartPush or EndPush without harm to the order of states: once the cloud is
    /// in DEATH, ChangeState ignores both.
    /// </summary>
    public void StartPush() => ChangeState(State.RISE_UP);
    public void EndPush() => ChangeState(State.FLY_DOWN);
    public override void EnemyDeath() => ChangeState(State.DEATH);

    public bool IsFalling() => !isGrounded && RigidBody.Velocity.Y < 0;
    public bool IsGoingUp() => !isGrounded && RigidBody.Velocity.Y > 0;
    public bool CanBeWalking() => isGrounded;
    public bool CanMove() => isPlayerChunkCloseEnough;
    public bool IsRigidbodyMoving() => RigidBody.Type == BodyType.Dynamic;
    public void StopRigidbody() => RigidBody.Type = BodyType.Still;
    public void ResumeRigidbody() => RigidBody.Type = BodyType.Dynamic;

    public override bool IsGrounded()
    {
        // One ray stands 1 outside each lower corner, and one hit is enough. For a box 16 wide
        // they are 18 apart, so at a ledge it counts as grounded until its rear ray has left the
        // edge too.
        Vector2 min = boxCollider2D.Min, max = boxCollider2D.Max;
        return IsGroundAt(new(min.X - CIRCLE_COLLIDER_RADIUS, min.Y)) || IsGroundAt(new(max.X + CIRCLE_COLLIDER_RADIUS, min.Y));
    }

    /// <summary>A ray that begins inside a wall beside it has found no ground: the cloud would drop like a stone.</summary>
    private bool IsGroundAt(Vector2 foot)
        => Scene.Physics.Ray(foot, -Vector2.UnitY, GROUNDED_RAY_DISTANCE, groundMask).Any
            && Scene.Physics.At(foot + new Vector2(0, GROUNDED_RAY_DISTANCE), groundMask) == null;

    /// <summary>It faces by its speed instead.</summary>
    public override void UpdateDirection(Vector2 scale) { }

    private void FaceItsWay()
    {
        float speed = RigidBody.Velocity.X;
        // At a standstill it keeps the way it last faced. currentDirection starts as NONE, so the
        // first movement sets goingRight and the scale in either direction.
        var direction = speed > 0 ? Directions.Direction.RIGHT : speed < 0 ? Directions.Direction.LEFT : currentDirection;
        if (direction == currentDirection) return;
        currentDirection = direction;
        goingRight = direction == Directions.Direction.RIGHT;
        Object.LocalScale = new Vector2(Facing, 1);
    }

    private void ChangeState(State newState)
    {
        if (newState == currentState || currentState == State.DEATH) return;
        // The old flag goes out before the new one comes on: the animator's rules start from any
        // clip, and two flags at once would leave two of them open.
        Show(currentState, false);
        currentState = newState;
        Show(newState, true);
        switch (newState)
        {
            case State.INIT:
                StopRigidbody();
                SitDown();
                break;
            case State.WALK:
                SoundManager.instance.playSoundInRange("wind_small_land", Position);
                SetBody(Gravity.Type.NORMAL, Freeze.Angle);
                break;
            case State.RISE_UP: Float(Gravity.Type.ZERO); break;
            case State.FLY_DOWN: Float(Gravity.Type.LIGHTEST); break;
        }
    }

    private void Show(State phase, bool on)
    {
        switch (phase)
        {
            case State.WALK: anim!.Set("Walk", on); break;
            case State.RISE_UP: anim!.Set("RiseUp", on); break;
            case State.DEATH: anim!.Set("Death", on); break;
            case State.FLY_DOWN:
                anim!.Set("FlyDown", on);
                if (on) PlayParticles();
                else StopParticles();
                break;
        }
    }

    public void PlayParticles()
    {
        particleSys.Play();
        initialParticleSys.Play();
    }

    public void StopParticles()
    {
        particleSys.Stop();
        initialParticleSys.Stop();
    }

    private void SitDown()
    {
        // Meant for a cloud placed one cell up. With its origin 16 above the floor the ray starts
        // at 15.75, reaches 0.25 below the floor and hits, and the cloud goes down by exactly 16.
        // With no floor that near it stays where it is.
        if (Scene.Physics.Ray(bottomPoint.Position, -Vector2.UnitY, INITIAL_GROUNDED_RAY_DISTANCE, groundMask))
            Position -= new Vector2(0, INITIAL_GROUNDED_RAY_DISTANCE);
    }

    private void Float(Gravity.Type gravity)
    {
        // Leaves a tenth: a fall at 50 goes on at 5. Freezing X then keeps its way up or down
        // straight, until WALK sets the axes anew and lets X go.
        RigidBody.Kick(-Braking * RigidBody.Velocity);
        SetBody(gravity, Freeze.X | Freeze.Angle);
    }

    private void SetBody(Gravity.Type gravity, Freeze freeze)
    {
        RigidbodyUtil.ChangeGravityAmount(RigidBody, gravity);
        // The axes are set only on a Dynamic body; the gravity is set in either case.
        if (IsRigidbodyMoving()) RigidBody.Freeze = freeze;
    }
}
