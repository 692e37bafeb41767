/*
 * Runs the die as a state machine that goes from SLEEP through DETECT, CHOSEN, MOVE, COLLIDE and
 * DIZZY, and then back to DETECT or SLEEP. FrameStep watches the player and searches for a way,
 * PhysicsStep carries out the slide, and timed pauses bring about the other changes. Changes pass
 * through ChangeState, which drops the pending pause before the new state may start its own. The
 * search leaves its result in targetDirection, which the eye and the slide then read.
 */
using static Plinder.Directions;

namespace Plinder;

/// <summary>
/// A one-eyed die that wakes when the player comes level with it, picks the way that leads most towards him and slides
/// to the next wall, cloud or other die. It can be stood on, and kills only by crushing.
/// </summary>
public sealed partial class HomingBlock : Component
{
    public enum State { NONE, SLEEP, DETECT, CHOSEN, MOVE, COLLIDE, DIZZY }

    public const State initialState = State.SLEEP;
    public const float TILE_HALF_SIZE = 8;
    private const float arrived = 0.001f;
    private const string Spin = "Spin", Flick = "Flick", SpinSound = "casino_block_spin";

    public required SceneObject parentTransform;
    public required HomingBlockArrow arrow;
    public int sizeNumberTiles = 1;
    /// <summary>The block is awake while the player is less than this above or below.</summary>
    public float detectPlayerArea = 112;
    public uint moveWallLayer = Layers.Ground;
    /// <summary>Chased where there is no player.</summary>
    public SceneObject? debugTarget;

    // The block's pauses, in real seconds.
    public float minDetectTime = 0.5f;
    public float chosenTime = 0.5f;
    public float collideTime = 0.2f;
    public float dizzyTime = 1;

    public float initialSpeed = 30;
    public float maxSpeed = 220;
    public float totalAccTime = 0.7f;
    public Func<float, float> moveCurve = Ease.InQuad;

    public State currentState;
    public DirectionData targetDirection;
    private float currentAccTimer;
    private Vector2 originPosition;
    private Body rb2d = null!;
    private Animator anim = null!;
    private Tween? pause;
    /// <summary>
    /// Looked up by the number of a Direction. GetValues returns the values in ascending order, so
    /// this fits only while they run from 0 without gaps.
    /// </summary>
    private readonly DirectionData[] directions =
        [.. Enum.GetValues<Direction>().Select(way => new DirectionData(way, GetVectorValue(way)))];

    /// <summary>The chunk's cell is the top left one of those that it covers.</summary>
    public static readonly Template[] Templates = [Make("homing_block", 1), Make("homing_block_2", 2), Make("homing_block_3", 3)];

    /// <summary>
    /// The component moves block, not its holder o. With 3 cells half is 24, so the die's middle
    /// lies 24 to the right of and 24 below the holder's corner, and its box is 48 by 48.
    /// </summary>
    private static Template Make(string name, int cells) => new(name, o =>
    {
        float half = cells * TILE_HALF_SIZE;
        var sprite = "die" + cells;
        var arrow = new HomingBlockArrow();
        var looks = new Animator { KeepsState = true }
            .Clip("rest", sprite + ".rest")
            .Clip("spin", sprite + ".spin")
            .Clip("slide", sprite + ".slide")
            .Go("*", "spin", Spin)
            .Go("*", "slide", Flick)
            .Go("*", "rest", $"!{Spin}, !{Flick}")
            .Declare("xPos", "yPos");
        var block = new SceneObject("homing block").At(half, -half).Tagged("Default").In(Layers.scenery);
        o.Add(block
            .Add(new Body { Type = BodyType.Kinematic })
            .Add(new BoxCollider(2 * half, 2 * half))
            .Add(new SpriteRenderer(sprite + ".rest", TilePath.Order))
            .Add(looks)
            .Add(new SceneObject("arrow") { Depth = TilePath.RiderDepth }
                .Add(new SpriteRenderer(sprite + ".eye", TilePath.Order))
                .Add(arrow))
            .Add(new HomingBlock { parentTransform = block, arrow = arrow, sizeNumberTiles = cells }));
    });

    protected override void Created()
    {
        rb2d = Object.GetInChildren<Body>(alsoInactive: true)!;
        anim = Object.GetInChildren<Animator>(alsoInactive: true)!;
        // The event belongs to the Player type and can outlive the block, so Destroyed has to take
        // the handler off again, or a destroyed block would still be called.
        Player.onRespawnEvent += ResetPosition;
    }

    protected override void Destroyed() => Player.onRespawnEvent -= ResetPosition;

    protected override void Started()
    {
        // Recorded before the first change of state, as ResetPosition takes any state but NONE to
        // mean that the home is known.
        originPosition = GetBlockPos();
        ChangeState(initialState);
    }

    /// <summary>
    /// Moves a sleeping block too, because one that dozed off after a slide may lie far from home.
    /// ChangeState then has nothing left to do.
    /// </summary>
    public void ResetPosition()
    {
        if (currentState == State.NONE) return;     // it has not yet learnt where its home is
        parentTransform.Position = originPosition;
        parentTransform.SkipBlending();
        rb2d.MoveTo(originPosition);                // in place of a move that this step may have asked for
        ChangeState(State.SLEEP);
    }

    protected override void FrameStep()
    {
        // From CHOSEN to DIZZY the player's place is ignored, so a block that has made its choice
        // slides even if he has moved away.
        if (currentState is not (State.SLEEP or State.DETECT)) return;
        // Tested first so that it also breaks off a running search: the change back to SLEEP kills
        // the pause that would have led to CHOSEN.
        if (!IsPlayerCloseEnough()) ChangeState(State.SLEEP);
        else if (currentState == State.SLEEP) ChangeState(State.DETECT);
        else CheckNextMove();
    }

    protected override void PhysicsStep()
    {
        if (currentState is State.DETECT or State.DIZZY) WheelSpin();
        else if (currentState == State.MOVE) ExecuteMove();
    }

    // ---- states

    public void ChangeState(State newState)
    {
        if (newState == currentState) return;
        pause?.Kill();      // left to run, the pause of one search would end the next before that has found a way
        ExitState(currentState);
        // Set before EnterState, which may start a pause of its own. The old pause is already gone
        // by then, so the new one is kept.
        currentState = newState;
        EnterState(newState);
    }

    private void ExitState(State state)
    {
        if (state == State.SLEEP) arrow.ToggleActive(true);
    }

    private void EnterState(State state)
    {
        switch (state)
        {
            case State.SLEEP:
                Show(spins: false, slides: false);
                arrow.ToggleActive(false);
                break;
            case State.DETECT:
                // Drops the way of the last search, since one still marked free would make
                // CheckNextMove return before it looked.
                targetDirection = GetDataFromDirection(Direction.NONE);
                arrow.Choosing();
                break;
            case State.CHOSEN:
                arrow.Chosen(targetDirection.direction);
                // With the default times the eye turns for 0.2 seconds and the slide starts after
                // 0.5, so the player sees it settled before the block moves.
                ChangeAfter(chosenTime, State.MOVE);
                break;
            case State.MOVE:
                Show(spins: false, slides: true);
                SoundManager.instance.playSound("casino_block_slide");
                break;
            case State.COLLIDE:
                // The next slide speeds up from the start again, and the ways have to be measured
                // afresh from the new place.
                currentAccTimer = 0;
                ResetDirectionsAvailability();
                SoundManager.instance.playSound("impact_small", 0.8f);
                ChangeAfter(collideTime, State.DIZZY);
                break;
            case State.DIZZY:
                Show(spins: false, slides: false);
                GoOnAfter(dizzyTime, Recover);
                break;
        }
    }

    private void ChangeAfter(float seconds, State next) => GoOnAfter(seconds, () => ChangeState(next));

    /// <summary>It waits while the game rests: nobody comes back to a slide whose warning he has missed.</summary>
    private void GoOnAfter(float seconds, Action step) => pause = Scene.Tweens.After(this, seconds, step).RestingInPause();

    /// <summary>
    /// If the player is still level the block skips SLEEP. With the default times the next slide
    /// then starts 0.2 + 1 + 0.5 + 0.5 = 2.2 seconds after the impact at the earliest.
    /// </summary>
    private void Recover() => ChangeState(IsPlayerCloseEnough() ? State.DETECT : State.SLEEP);

    private void Show(bool spins, bool slides)
    {
        anim.Set(Spin, spins);
        anim.Set(Flick, slides);
    }

    private static void WheelSpin()
    {
        // Asked on each physics step, so the sound starts again only when it has ended, and blocks
        // that spin together share one.
        if (!SoundManager.instance.isSFXPlaying(SpinSound)) SoundManager.instance.playSound(SpinSound, 0.2f);
    }

    // ---- choosing

    public bool IsPlayerCloseEnough()
        => (Player.instance is { } player ? !player.dying : debugTarget != null)
            && GetPlayerVerticalDistance() < detectPlayerArea;

    /// <summary>
    /// A free way means that this search is settled. CheckNextMove then returns at once, so the
    /// pause towards CHOSEN is not started anew on each frame.
    /// </summary>
    public bool ShouldCheckNextMove() => !targetDirection.isFree;

    public void CheckNextMove()
    {
        if (!ShouldCheckNextMove()) return;
        // Has to come before the choice, which reads isFree from these entries.
        RefreshDirectionsAvailability();
        targetDirection = GetPlayerClosestDirection();
        // With the way shut the block stays in DETECT and measures again on the next frame, so it
        // reacts once the way opens or the player moves.
        if (!targetDirection.isFree) return;
        anim.Set(Spin, true);
        anim.Set("xPos", targetDirection.dirVector.X);
        anim.Set("yPos", targetDirection.dirVector.Y);
        ChangeAfter(minDetectTime, State.CHOSEN);
    }

    /// <summary>Where that way is shut it does not try the other axis.</summary>
    public DirectionData GetPlayerClosestDirection()
    {
        // The longer distance decides, and a tie goes to the vertical. A player 40 to the right
        // and 30 above gives the horizontal way; at 30 and 30 it is the vertical one.
        var way = GetPlayerHorizontalDistance() > GetPlayerVerticalDistance()
            ? GetPlayerHorizontalDirection()
            : GetPlayerVerticalDirection();
        return way.isFree ? way : GetDataFromDirection(Direction.NONE);
    }

    public DirectionData GetPlayerHorizontalDirection()
        => GetDataFromDirection(GetClosestHorizontalDirectionFromVector(ToPlayer));
    public DirectionData GetPlayerVerticalDirection() => GetDataFromDirection(GetClosestVerticalDirectionFromVector(ToPlayer));
    public DirectionData GetDataFromDirection(Direction direction) => directions[(int)direction];

    public void RefreshDirectionsAvailability()
    {
        // By ref, the call works on the array's own entries; a plain loop variable of a struct
        // type would be a copy and lose the result.
        foreach (ref var way in directions.AsSpan()) way.RefreshAvailability(GetBlockPos(), moveWallLayer, GetBlockHalfSize());
    }

    public void ResetDirectionsAvailability()
    {
        foreach (ref var way in directions.AsSpan()) way.ResetAvailability();
        targetDirection.ResetAvailability();
    }

    // ---- sliding

    private void ExecuteMove()
    {
        Object.LetGoOfHook(HookRelease.Reach.MeAndChildren, "block is on the move");
        // Measured against the target of the step before, so it has to come before RefreshTarget.
        bool isThere = HaveReachMovementTarget();
        targetDirection.RefreshTarget(parentTransform, moveWallLayer, GetBlockHalfSize());
        var way = targetDirection.nextPos - GetBlockPos();
        // Arrival counts only if the refreshed target has not fallen behind. Sliding right with
        // way at (0, 0), the dot is 0 and the slide ends; with way at (-8, 0) it is -8, so the
        // block goes on and backs up to the new target.
        if (isThere && Vector2.Dot(way, targetDirection.dirVector) > -arrived)
        {
            ChangeState(State.COLLIDE);
            return;
        }
        float stride = GetMovementSpeed() * Clock.Delta;
        // The last stride is cut to land exactly on the target. This also keeps a way of zero
        // length from being normalized.
        rb2d.MoveTo(way.Length() <= stride ? targetDirection.nextPos : GetBlockPos() + way.Normalized() * stride);
    }

    /// <summary>Each call is a step's worth of speeding up.</summary>
    public float GetMovementSpeed()
    {
        // The sum may pass totalAccTime by part of a step, which the clamp below absorbs. Halfway,
        // at 0.35 of 0.7 seconds, InQuad gives 0.25 and the speed is 30 + 190 * 0.25 = 77.5.
        currentAccTimer = currentAccTimer < totalAccTime ? currentAccTimer + Clock.Delta : totalAccTime;
        return float.Lerp(initialSpeed, maxSpeed, Math.Clamp(moveCurve(currentAccTimer / totalAccTime), 0, 1));
    }

    public bool HaveReachMovementTarget() => GetTargetDistance() <= arrived;

    // ---- measures

    public Vector2 GetBlockPos() => parentTransform.Position;
    public float GetBlockHalfSize() => TILE_HALF_SIZE * sizeNumberTiles;
    public float GetTargetDistance() => Vector2.Distance(GetBlockPos(), targetDirection.nextPos);
    public float GetTimeToTarget() => GetTargetDistance() / initialSpeed;
    public float GetMinimumDistanceToTarget() => GetMovementSpeed() * Clock.Delta + 1;
    public float GetPlayerHorizontalDistance() => MathF.Abs(ToPlayer.X);
    public float GetPlayerVerticalDistance() => MathF.Abs(ToPlayer.Y);
    private Vector2 ToPlayer => GetPlayerPos() - GetBlockPos();

    public Vector2 GetPlayerPos() => PlayerPlace.Or(debugTarget);
}
