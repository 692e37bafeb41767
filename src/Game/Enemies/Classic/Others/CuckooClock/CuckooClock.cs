/*
 * Runs the clock as a state machine: INIT waits until it can walk, then WALK, OPEN_DOOR, STAY_OPEN
 * and CLOSE_DOOR follow each other in a ring until DEATH ends it. The ticks start the opening and
 * the closing, and a timer ends the two door states. ChangeState runs Leave for the old state and
 * Enter for the new one, and these set the body type, the animator flags, the sound and the arm's
 * routines. From the end of INIT the arm hangs free, so the clock has to place, hide and destroy
 * it by itself.
 */
namespace Plinder;

/// <summary>
/// A walking clock that keeps the time of <see cref="ClockworkTime"/>. At each tick on it stops and shoots its bird out on an
/// arm, which is a bridge until the tick off. Its sides are walls; the spikes of its roof and the bird in flight kill.
/// </summary>
/// <remarks>This file has the states. Beside it: <c>.Template</c>, <c>.Probes</c> (how it walks) and <c>.Bird</c>.</remarks>
public sealed partial class CuckooClock : EnemyWalking, ISparesHelmet
{
    public enum State { NONE, INIT, WALK, OPEN_DOOR, STAY_OPEN, CLOSE_DOOR, DEATH }

    public const State initialState = State.INIT;
    public const float OPEN_DOOR_ANIM_TIME = 0.6f, CLOSE_DOOR_ANIM_TIME = 0.6f;

    /// <summary>The side of its door. It never turns round, and so walks backwards half of the time.</summary>
    public Directions.Direction facingDirection;
    public bool isStatic;
    /// <summary>
    /// NONE at first, so that the change to INIT in Started is not taken for a repeat and dropped.
    /// </summary>
    public State currentState;
    private StateTimer timer;
    private Vector2 customOriginalPos;
    private List<Collider> allColliders = [];

    private float Side => Directions.GetOrientationValue(facingDirection);

    public bool CanMove() => !isStatic;
    /// <summary>
    /// Positive when it walks towards its door: Facing -1 and Side -1 give 1, which is forwards
    /// though it goes left.
    /// </summary>
    public float GetWalkDirection() => Facing * Side;
    public bool SparesHelmet(Player player, SceneObject part) => player.IsVelocityAscending();

    /// <summary>
    /// Taken while the arm still hangs under the clock; ToggleColliders uses this list and does not
    /// search again once the arm is free.
    /// </summary>
    protected override void Created() => allColliders = Object.GetAll<Collider>(alsoInactive: true);

    protected override void Started()
    {
        Position += new Vector2(TileMap.tileWidth / 2f, 0);       // to the middle of its cell
        base.Started();
        ChangeState(initialState);
    }

    protected override void Enabled()
    {
        ClockworkTime.onClockTickOnEvent += TickOn;
        ClockworkTime.onClockTickOffEvent += TickOff;
        Player.onDeathEvent += OnPlayerDeath;
        // The free arm does not go on and off with the clock, and that of a dead clock has to stay
        // hidden.
        if (IsBirdFree) birdParent.Active = !dead;
    }

    protected override void Disabled()
    {
        ClockworkTime.onClockTickOnEvent -= TickOn;
        ClockworkTime.onClockTickOffEvent -= TickOff;
        Player.onDeathEvent -= OnPlayerDeath;
        EndCuckooClockSound();
        if (IsBirdFree) birdParent.Active = false;
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        if (IsBirdFree) birdParent.Destroy();
    }

    public void TickOn()
    {
        // A tick on that comes in another state is dropped, not kept for later.
        if (currentState == State.WALK) ChangeState(State.OPEN_DOOR);
    }

    public void TickOff()
    {
        if (currentState == State.STAY_OPEN) ChangeState(State.CLOSE_DOOR);
    }

    public void OnPlayerDeath() => ToggleColliders(false);

    public void ToggleColliders(bool on)
    {
        foreach (var collider in allColliders) collider.On = on;
    }

    public override void EnemyDeath() => ChangeState(State.DEATH);

    // ---- states

    protected override void PhysicsStep()
    {
        if (dead) BaseStep();
        else FixedUpdateState();
    }

    private void FixedUpdateState()
    {
        if (currentState == State.WALK) WalkFixedUpdateState();
    }

    private void WalkFixedUpdateState()
    {
        if (CanMove()) ExecuteMovement();
    }

    protected override void FrameStep()
    {
        CheckNewGrounded();
        switch (currentState)
        {
            case State.INIT when CanStartWalking(): ChangeState(State.WALK); break;
            case State.WALK: UpdateWalk(); break;
            case State.OPEN_DOOR: CheckTimeForNextState(State.STAY_OPEN, OPEN_DOOR_ANIM_TIME); break;
            case State.CLOSE_DOOR: CheckTimeForNextState(State.WALK, CLOSE_DOOR_ANIM_TIME); break;
        }
    }

    public override bool CanStartWalking()
        => Object.Active && animBase.IsAppearingHalfway() && IsCrawlingGrounded() && IsVerticallyStatic();

    private void UpdateWalk()
    {
        clockAnim.Set("Move", CanMove());
        clockAnim.Set("WalkDirection", GetWalkDirection());
        // Cast only while in WALK; OpenCuckoo works from the last result. A ray that hits nothing
        // leaves the former values.
        MeasureWall();
        KeepToFloor(Position + initialFloorPoint, floorLayerMask);
        CheckNewWall();
    }

    private void CheckTimeForNextState(State next, float seconds)
    {
        if (timer.Passes(seconds)) ReachTimeForNextState(next);
    }

    public void ReachTimeForNextState(State next)
    {
        // Both door states share the timer, so it is cleared before the next state begins.
        timer = default;
        ChangeState(next);
    }

    public void ChangeState(State newState)
    {
        // DEATH is final: no later tick or timer leads out of it.
        if (!this.Exists() || newState == currentState || currentState == State.DEATH) return;
        Leave(currentState);
        currentState = newState;
        Enter(newState);
    }

    private void Enter(State next)
    {
        switch (next)
        {
            case State.INIT:
                customOriginalPos = Position;
                break;
            case State.WALK:
                RigidBody.Velocity = default;       // he may have run into it
                RigidBody.Type = BodyType.Kinematic;
                break;
            case State.OPEN_DOOR:
                clockAnim.Set("OpenDoor", true);
                break;
            case State.STAY_OPEN:
                StartCuckooClockSound();
                StartRoutine(OpenCuckoo(), restsWhileOff: true);
                break;
            case State.CLOSE_DOOR:
                // With six links a step takes 0.2 / 6 = 0.033 seconds, so the routine ends after
                // about 0.2 + 0.25 = 0.45 seconds, before the 0.6 of CLOSE_DOOR are over and the
                // clock walks off.
                StartRoutine(CloseCuckoo(), restsWhileOff: true);
                break;
            case State.DEATH:
                // Stopped first, so that a half-done opening or closing moves no more links once
                // the colliders are off.
                StopRoutines();
                EndCuckooClockSound();
                ToggleColliders(false);
                birdParent.Active = false;
                RigidBody.Type = BodyType.Dynamic;
                clockAnim.Play("dead");
                break;
        }
    }

    private void Leave(State last)
    {
        switch (last)
        {
            case State.INIT:
                clockAnim.Set("InitDone", true);
                keyAnim.Set("InitDone", true);
                birdParent.SetParent(null);     // else its links would be a part of the clock's body
                // Undoes a push sideways during INIT but keeps the height at which the clock has
                // settled.
                Position = Position with { X = customOriginalPos.X };
                break;
            case State.WALK:
                RigidBody.Velocity = default;
                RigidBody.Type = BodyType.Still;
                // The free arm does not follow the walk, so it is brought to where the clock has
                // stopped. The clock stays there until CLOSE_DOOR is over, so one move is enough.
                birdParent.Position = Position;
                break;
            case State.OPEN_DOOR:
                clockAnim.Set("OpenDoor", false);
                break;
            case State.CLOSE_DOOR:
                clockAnim.Set("CloseDoor", false);
                EndCuckooClockSound();
                break;
        }
    }
}
