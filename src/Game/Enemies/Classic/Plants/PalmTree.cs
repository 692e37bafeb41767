namespace Plinder;

/// <summary>
/// A walking palm. It drops coconuts on whoever is below its crown, grows when he lands on it, and shrinks again after a while.
/// This file has its states; <c>.Growth</c> and <c>.Coconuts</c> what it does in them, <c>.Templates</c> what it is made of.
/// </summary>
public sealed partial class PalmTree : EnemyWalking
{
    public enum State { NONE, INIT, WALK, COCONUT_FALL, COCONUT_STOP, GROW_UP, GROW_DOWN }

    private const State initialState = State.INIT;

    public Animator baseAnim = null!, topAnim = null!, flowerAnim = null!;
    public uint floorLayerMask = Layers.Ground;
    /// <summary>It keeps this point just above the floor while it walks.</summary>
    public SceneObject initialFloorPoint = null!;

    public State currentState { get; private set; }
    private Vector2 customOriginalPos;

    protected override void Created()
    {
        currentHeight = initialHeight;
        topInitialPos = palmTop.LocalPosition;
        foreach (var segment in palmSegments) segment.Init(palmTop);
    }

    protected override void Started()
    {
        base.Started();
        ChangeState(initialState);
    }

    public override bool CanStartWalking()
        => Object.Active && animBase.IsAppearingHalfway() && IsCrawlingGrounded() && IsVerticallyStatic();

    protected override void FrameStep()
    {
        if (dead) return;
        switch (currentState)
        {
            case State.INIT when CanStartWalking():
                ChangeState(State.WALK);
                break;
            case State.WALK:
                if (IsPlayerUnderneath()) CoconutFall();
                CountTowardsShrinking();
                KeepToFloor(initialFloorPoint.Position, floorLayerMask);
                break;
            case State.COCONUT_FALL when reachMinimumCoconutTime && !IsPlayerUnderneath():
                ChangeState(State.COCONUT_STOP);
                break;
        }
    }

    protected override void PhysicsStep()
    {
        if (dead) BaseStep();
        else if (currentState == State.WALK) ExecuteMovement();
    }

    /// <summary>A felled palm does nothing more, and its crown carries nobody.</summary>
    public override void EnemyDeath()
    {
        StopRoutines();
        RigidBody.Type = BodyType.Dynamic;
        foreach (var collider in palmTop.GetAll<Collider>()) collider.On = false;
    }

    private void ChangeState(State newState)
    {
        if (newState == currentState || dead) return;
        Leave(currentState);
        currentState = newState;
        Enter(newState);
    }

    private void Enter(State next)
    {
        switch (next)
        {
            case State.INIT: customOriginalPos = Position; break;
            case State.WALK: SetWalking(true); break;
            case State.COCONUT_FALL: Run(_AnimateCoconutFall()); break;
            case State.COCONUT_STOP: Run(_AnimateCoconutStop()); break;
            case State.GROW_UP: BeginGrowth(); break;
            case State.GROW_DOWN: Run(_AnimateGrowDown()); break;
        }
    }

    private void Leave(State last)
    {
        switch (last)
        {
            case State.INIT:
                baseAnim.Set("InitDone", true);
                topAnim.Set("InitDone", true);
                Position = Position with { X = customOriginalPos.X };
                if (IsHeightMax()) Run(_ReachMaxHeight());
                break;
            case State.WALK: SetWalking(false); break;
            case State.COCONUT_FALL: reachMinimumCoconutTime = false; break;
            case State.COCONUT_STOP: topAnim.Set("CoconutGrow", false); break;
            case State.GROW_UP or State.GROW_DOWN:
                timerGrowDown = 0;
                squashCollider.On = false;
                break;
        }
    }

    private void SetWalking(bool walks)
    {
        RigidBody.Type = walks ? BodyType.Kinematic : BodyType.Still;
        baseAnim.Set("Stop", !walks);
        topAnim.Set("Move", walks);
        if (!isFlowerActive) return;
        flowerAnim.Set("Move", walks);
        flowerAnim.Set("Stop", !walks);
    }

    /// <summary>Only its routines lead out of most states, so they must outlast its sleep.</summary>
    private void Run(IEnumerator<Wait> routine) => StartRoutine(routine, restsWhileOff: true);
}
