/*
 * Runs a block through the cycle MOVING, OPEN, WIND_UP, CLOSE and back. The ticks of ClockworkTime
 * end the two rests, MOVING and WIND_UP, while the block's own timer ends OPEN and CLOSE after a
 * second each. ChangeState is the way from one state to the next, and its exit and entry steps
 * keep animation, key, collider and shared sounds in line with currentState. The inverted block
 * runs the same cycle but starts in WIND_UP and swaps the meaning of the two ticks.
 */
using static Plinder.Directions;

namespace Plinder;

/// <summary>
/// A block that folds away and comes back with the clockwork's clock. The brass one stands while the clock is off,
/// the inverted green one while it is on.
/// </summary>
public sealed class ClockworkBlock : Component
{
    /// <summary>
    /// NONE is only the value before Started, so that the first ChangeState counts as a change and
    /// runs the entry step.
    /// </summary>
    public enum State { NONE, MOVING, OPEN, WIND_UP, CLOSE }

    public const float OPEN_BLOCK_ANIM_TIME = 1, CLOSE_BLOCK_ANIM_TIME = 1;
    /// <summary>
    /// Both are counted from the start of their animation and lie within its one second. A brass
    /// block thus lets the player through from 0.7 s after the tick on until 0.3 s after the tick
    /// off, 3.6 s in a cycle of 8.
    /// </summary>
    public const float OPEN_ANIM_DISABLE_COLLIDER_TIME = 0.7f, CLOSE_ANIM_ENABLE_COLLIDER_TIME = 0.3f;
    private const string Open = "Open", WindUp = "WindUp", Close = "Close";
    private const float Cell = TileMap.tileWidth;
    private const float faint = 0.5f;
    /// <summary>The drawings of its dial, which runs for as long as the block rests between two changes.</summary>
    private const int dialSteps = 8;
    /// <summary>
    /// 4 - 1 = 3 seconds. It serves both rests, because opening takes as long as closing.
    /// </summary>
    private const float dialTime = ClockworkTime.PERIOD - CLOSE_BLOCK_ANIM_TIME;

    public ClockworkKey? key;
    public bool isInvertedVersion;
    public State currentState;
    public Direction orientation = Direction.DOWN;
    /// <summary>
    /// The timer runs only in OPEN and CLOSE and is back at 0 when either begins.
    /// </summary>
    private float timer, currentRotationZ;
    private BoxCollider boxCollider2D = null!;
    private Animator anim = null!;
    private SpriteRenderer picture = null!;

    public static readonly Template[] Templates =
    [
        Make("clockwork_block", inverted: false, withKey: false),
        Make("clockwork_block_key", inverted: false, withKey: true),
        Make("clockwork_block_inverted", inverted: true, withKey: false),
        Make("clockwork_block_inverted_key", inverted: true, withKey: true),
    ];

    private static Template Make(string name, bool inverted, bool withKey) => new(name, o =>
    {
        var metal = inverted ? "green" : "brass";
        var block = new ClockworkBlock { isInvertedVersion = inverted };
        o.Tagged("Default").In(Layers.scenery)
            .Add(TileMap.CellBox())
            .Add(new SpriteRenderer($"clockblock.{metal}.run", order: 3))
            .Add(Works("clockblock." + metal, ShowTimeLeft))
            .Add(block);
        if (!withKey) return;
        block.key = new ClockworkKey();
        var key = new SceneObject("key").At(0, -8)
            .Add(new SpriteRenderer($"clockkey.{metal}.run", order: 1))
            .Add(Works("clockkey." + metal, delegate { }))
            .Add(block.key);
        // The holder sits in the middle of the cell and the key hangs off it, so turning the
        // holder swings the key round the block.
        o.Add(new SceneObject("key holder").At(TileMap.CellMiddle).Add(key));
    });

    /// <summary>
    /// Only "close" falls back to "run" when its flag drops; "open" and "wind" are left when the
    /// next flag is raised.
    /// </summary>
    private static Animator Works(string sprite, Action<SceneObject, float> whileItRests) => new Animator { KeepsState = true }
        .Clip("run", sprite + ".run").Track(whileItRests)
        .Clip("open", sprite + ".open")
        .Clip("wind", sprite + ".wind").Track(whileItRests)
        .Clip("close", sprite + ".close")
        .Go("*", "open", Open)
        .Go("*", "wind", WindUp)
        .Go("*", "close", Close)
        .Go("close", "run", "!" + Close);

    /// <summary>By the clock, for a block may wake in the middle of its rest.</summary>
    private static void ShowTimeLeft(SceneObject o, float _)
    {
        var block = o.Get<ClockworkBlock>()!;
        // Picks the tick that ends this rest. A brass block in MOVING gives false == false, so it
        // waits for the tick on; in WIND_UP it gives false == true and waits for the tick off. For
        // an inverted block both answers are swapped.
        float left = ClockworkTime.TimeUntil(on: block.isInvertedVersion == (block.currentState == State.WIND_UP));
        // With 3 s left this is drawing 0, with 1.5 s drawing 4, and at 0 s the result 8 is
        // clamped to 7. An inverted block may start with up to 4 s left, which would be negative
        // and is held at 0.
        block.picture.Frame = Math.Clamp((int)((1 - left / dialTime) * dialSteps), 0, dialSteps - 1);
    }

    protected override void Created()
    {
        boxCollider2D = Object.GetInChildren<BoxCollider>(alsoInactive: true)!;
        anim = Object.GetInChildren<Animator>(alsoInactive: true)!;
        picture = Get<SpriteRenderer>()!;
    }

    protected override void Enabled()
    {
        ClockworkTime.onClockTickOnEvent += TickOn;
        ClockworkTime.onClockTickOffEvent += TickOff;
        // Join reads currentState, so a block that wakes in a rest starts its loop again without a
        // state change.
        ClockworkAudio.Join(this);
    }

    protected override void Disabled()
    {
        ClockworkTime.onClockTickOnEvent -= TickOn;
        ClockworkTime.onClockTickOffEvent -= TickOff;
        ClockworkAudio.Leave(this);
    }

    protected override void Started()
    {
        StandUpright();
        ChangeState(GetInitialState());
    }

    /// <summary>The chunk has turned the whole block; only its key keeps that turn.</summary>
    private void StandUpright()
    {
        // Brings the angle into 0 to 360, so -90 becomes 270. The cases match exactly; any other
        // angle gives NONE and no shift.
        currentRotationZ = (Object.Angle % 360 + 360) % 360;
        (orientation, var shift, float keyAngle) = currentRotationZ switch
        {
            0 => (Direction.DOWN, Vector2.Zero, 0f),
            90 => (Direction.RIGHT, new Vector2(0, Cell), 90f),
            180 => (Direction.UP, new Vector2(-Cell, Cell), 180f),
            270 => (Direction.LEFT, new Vector2(-Cell, 0), -90f),
            _ => (Direction.NONE, Vector2.Zero, 0f),
        };
        Object.Angle = 0;
        // The cell reaches right and down from its origin. Turned by 90 it covers the cell above,
        // so once the angle is 0 again the block must go up by one Cell to cover the same place.
        Position += shift;
        Object.SkipBlending();
        if (HaveKey()) key!.Object.Parent!.LocalAngle += keyAngle;
    }

    protected override void FrameStep()
    {
        // The two rests have no time limit of their own; they wait for a tick.
        if (currentState is not (State.OPEN or State.CLOSE)) return;
        timer += Clock.Delta;
        if (currentState == State.OPEN && timer > OPEN_BLOCK_ANIM_TIME) ReachTimeForNextState(State.WIND_UP);
        else if (currentState == State.CLOSE && timer > CLOSE_BLOCK_ANIM_TIME) ReachTimeForNextState(State.MOVING);
    }

    public void TickOn()
    {
        // The inverted block rests open while the clock is off, so the tick on closes it, where it
        // opens a brass one.
        if (isInvertedVersion) CheckWindUpToClose();
        else CheckMovingToOpen();
    }

    public void TickOff()
    {
        if (isInvertedVersion) CheckMovingToOpen();
        else CheckWindUpToClose();
    }

    public void CheckMovingToOpen()
    {
        // A tick that finds the block in any other state is passed over, so an animation under way
        // is not cut short.
        if (currentState == State.MOVING) ChangeState(State.OPEN);
    }

    public void CheckWindUpToClose()
    {
        if (currentState == State.WIND_UP) ChangeState(State.CLOSE);
    }

    public State GetInitialState() => isInvertedVersion ? State.WIND_UP : State.MOVING;

    public void ReachTimeForNextState(State next)
    {
        // Cleared before the change, so the next timed state counts from 0.
        timer = 0;
        ChangeState(next);
    }

    public void ChangeState(State next)
    {
        // Entering the same state twice would start its routine and animation again.
        if (next == currentState) return;
        // The order matters: ExitState and EnterState both switch on currentState, so the old
        // value must stand for the first and the new one for the second.
        ExitState();
        currentState = next;
        EnterState();
    }

    private void EnterState()
    {
        switch (currentState)
        {
            case State.MOVING:
                ClockworkAudio.PlayTickSFX();
                break;
            case State.OPEN:
                // Hooks are let go as the opening starts, well before the collider goes at 0.7 s.
                Object.LetGoOfHook(HookRelease.Reach.MeAndChildren, "clockwork is opening");
                ChangeAnim(Open, true);
                StartRoutine(SwitchCollider(OPEN_ANIM_DISABLE_COLLIDER_TIME, solid: false), restsWhileOff: true);
                break;
            case State.WIND_UP:
                ChangeAnim(WindUp, true);
                // After OPEN the collider is off already, but an inverted block starts here and
                // has to be made passable at once.
                DisableColliders();
                ClockworkAudio.PlayWindingSFX();
                break;
            case State.CLOSE:
                ChangeAnim(Close, true);
                StartRoutine(SwitchCollider(CLOSE_ANIM_ENABLE_COLLIDER_TIME, solid: true), restsWhileOff: true);
                break;
        }
    }

    private void ExitState()
    {
        switch (currentState)
        {
            case State.MOVING:
                ClockworkAudio.StopTickSFX();
                break;
            case State.OPEN:
                // The old flag drops before EnterState raises the next, so two of the "*" arrows
                // are not called for together.
                ChangeAnim(Open, false);
                break;
            case State.WIND_UP:
                ChangeAnim(WindUp, false);
                ClockworkAudio.StopWindingSFX();
                break;
            case State.CLOSE:
                ChangeAnim(Close, false);
                break;
        }
    }

    /// <summary>This wait must outlast the chunk's sleep, else the block would look shut and let the player through.</summary>
    private IEnumerator<Wait> SwitchCollider(float delay, bool solid)
    {
        yield return Wait.Seconds(delay);
        if (solid) EnableColliders();
        else DisableColliders();
    }

    public bool HaveKey() => key != null;

    public void ChangeAnim(string name, bool value)
    {
        anim.Set(name, value);
        ChangeKeyAnim(name, value);
    }

    /// <summary>
    /// Does nothing on a block without a key.
    /// </summary>
    public void ChangeKeyAnim(string name, bool value) => key?.ChangeAnim(name, value);
    public void EnableColliders() => BeSolid(true);
    public void DisableColliders() => BeSolid(false);

    /// <summary>Whatever its works show, a block that lets him through is faint.</summary>
    private void BeSolid(bool solid)
    {
        boxCollider2D.On = solid;
        picture.Alpha = solid ? 1 : faint;
    }
}
