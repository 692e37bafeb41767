/*
 * Keeps an enemy idle until the player's jump event, then takes it through ready, hop and land
 * back to idle. ChangeState is the way from state to state: it sets the animator flags and starts
 * what the new state needs. Ready and land end by a planned call, the hop ends in FrameStep once
 * IsVerticallyStatic holds, and FrameStep also enters death as soon as dead is set.
 */
namespace Plinder;

/// <summary>A button mushroom that sits still until the player near it jumps. Then it ducks, and hops forwards.</summary>
public sealed class SmallMushroom : EnemyBase
{
    public enum State { NONE, IDLE, READY, HOP, LAND, DEATH }

    public const State initialState = State.IDLE;
    public const Directions.Direction initialDirection = Directions.Direction.RIGHT;

    /// <summary>A jump counts when he is less than this above or below it.</summary>
    public required float detectPlayerArea;
    /// <summary>Seconds: the wind-up, and the rest after a hop.</summary>
    public required float readyJumpTime, landTime;
    /// <summary>The impulse of a hop to the right.</summary>
    public required Vector2 jumpForce;
    /// <summary>It turns when it lands this near to a wall.</summary>
    public required float checkDistance;
    public uint checkLayer = Layers.Ground;
    /// <summary>Stands in for the player in a scene without one.</summary>
    public SceneObject? debugTarget;

    /// <summary>
    /// Change it through ChangeState, or the animator flags and planned calls no longer match it.
    /// </summary>
    public State currentState;
    public Directions.Direction currentDirection;

    public static readonly Template Template = new("SmallMushroom", o => o
        .WithHoppingBody(width: 12, height: 12)
        .Add(new SmallMushroom
        {
            stompable = true,
            detectPlayerArea = 96,
            readyJumpTime = 0.3f,
            landTime = 0.15f,
            jumpForce = new(80, 240),
            checkDistance = 20,
        })
        .Add(new EnemyAnimClips())
        .Add(new Animator { KeepsState = true }
            .Clip("idle", "buttoncap.idle")
            .Clip("ready", "buttoncap.ready")
            .Clip("up", "buttoncap.up")
            .Clip("down", "buttoncap.down")
            .Clip("land", "buttoncap.land")
            .Clip("dead", "buttoncap.dead")
            .Go("*", "dead", "Death")
            .Go("*", "ready", "Ready")
            .Go("*", "up", "Jump, JumpDirection>0")
            .Go("*", "down", "Jump, JumpDirection<0")
            .Go("up", "land", "!Jump")
            .Go("down", "land", "!Jump")
            .Go("land", "idle")));

    /// <summary>
    /// The event belongs to the class Player and not to one player, so it would go on calling a
    /// mushroom that has not unsubscribed.
    /// </summary>
    protected override void Enabled() => Player.onJumpEvent += AttemptHop;
    protected override void Disabled() => Player.onJumpEvent -= AttemptHop;

    protected override void Started()
    {
        base.Started();
        ChangeDirection(initialDirection);
        ChangeState(initialState);
    }

    protected override void FrameStep()
    {
        // Repeats in each frame after death, and ChangeState drops the repeats.
        if (dead) ChangeState(State.DEATH);
        if (currentState != State.HOP) return;
        // A speed of exactly 0 counts as rising, because a JumpDirection of 0 would fit neither up
        // nor down.
        anim!.Set("JumpDirection", RigidBody.Velocity.Y >= 0 ? 1 : -1);
        if (IsVerticallyStatic()) ChangeState(State.LAND);
    }

    /// <summary>
    /// Heard only when idle. A jump during the wind-up, the hop or the rest is lost and not kept
    /// for later.
    /// </summary>
    public void AttemptHop()
    {
        if (currentState != State.IDLE || dead) return;
        // Only the height is compared, however far to the side he is. With 96, a player 95 higher
        // sets it off and one 96 higher does not.
        if ((Player.instance?.Object ?? debugTarget) is not { } target)
            Scene.Log.Line("ERROR! Missing Player instance & fallback debugTarget!");
        else if (MathF.Abs(target.Position.Y - Position.Y) < detectPlayerArea) ChangeState(State.READY);
    }

    public void ChangeDirection(Directions.Direction direction)
    {
        if (direction == currentDirection) return;
        currentDirection = direction;
        // Any direction but left counts as right.
        goingRight = direction != Directions.Direction.LEFT;
        Object.LocalScale = new Vector2(Facing, 1);
    }

    public void ChangeState(State newState)
    {
        // A call that was planned in life may come after death.
        if (newState == currentState || dead && newState != State.DEATH) return;
        currentState = newState;
        // Both flags follow from the new state, so leaving a state clears its flag without a step
        // of its own.
        anim!.Set("Ready", newState == State.READY);
        anim.Set("Jump", newState == State.HOP);
        switch (newState)
        {
            case State.READY: ChangeStateAfter(readyJumpTime, State.HOP); break;
            case State.HOP: Hop(); break;
            case State.LAND: Land(); break;
            case State.DEATH: anim.Set("Death", true); break;
        }
    }

    private void Hop()
    {
        SoundManager.instance.playSound("rubber", Volume);
        // Only the sideways part is mirrored: (80, 240) becomes (-80, 240) when it faces left.
        RigidBody.Kick(jumpForce with { X = Facing * jumpForce.X });
    }

    private void Land()
    {
        // The distance counts from its position, not from its edge. It turns at the landing, so
        // the next hop already leads away from the wall.
        if (Scene.Physics.Ray(Position, Turned(new(Facing, 0)), checkDistance, checkLayer).Any)
            ChangeDirection(Directions.GetOpposite(currentDirection));
        ChangeStateAfter(landTime, State.IDLE);
    }

    /// <summary>
    /// The call is not taken back when the state changes. Only death can come between, and
    /// ChangeState then ignores it.
    /// </summary>
    private void ChangeStateAfter(float seconds, State next)
        => Scene.Tweens.After(this, seconds, () => ChangeState(next)).RestingInPause();
}
