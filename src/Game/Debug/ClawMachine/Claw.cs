/*
 * Plays one turn as a state machine: buttonClicked moves state on where a press counts, and
 * FrameStep runs the step of the current state, which picks the next one itself. The usual path is
 * sweep, snap onto a column, pause, dive, snap onto a ball, pause, lift, carry to finalPosition
 * and raise the camera. Both snaps go through Snap and share snapVelocity and snapIndex, so
 * TryGrab resets these before the second. A dive that takes no ball goes on to the lift with rb
 * still null, and Carry then moves the claw alone.
 */
using static Plinder.ClawSceneManager;

namespace Plinder;

/// <summary>
/// The claw, driven by one button: the first press starts its sweep, the second stops it over a column, and one more on the
/// way down takes the next ball. Its distances count in frames.
/// </summary>
public sealed class Claw : Component
{
    public enum STATE
    {
        WAITING_FOR_TOUCH, MOVING_HORIZONTALY, MOVING_VERTICALY, PREPARE_SNAP, PAUSE_BEFORE_GO_DOWN, SNAP_VERTICALY,
        PAUSE_BEFORE_PULL_OUT, PULLING_UP, PULLING_HORIZONTALY, NEXT_SCREEN, FINAL,
    }

    public enum DIRECTION { LEFT, RIGHT, DOWN, UP, NONE }

    public const int Order = 10;
    /// <summary>The height that the camera rises to.</summary>
    public const float EndOfTurn = 400;

    /// <summary>
    /// Stops lie half a ball apart, at steps of 17.25 from -69 to 69, so that they meet the columns
    /// of the full rows (-69, -34.5, 0) as well as those of the shifted rows (-51.75, -17.25).
    /// </summary>
    private const float StopSpacing = ballWidth / 2, rightmostX = ballWidth * (maxBallsInRow / 2), leftmostX = -rightmostX;
    private const float StartHeight = 50, SweepStep = 2, CameraStep = 5, PauseSeconds = 1, ClosingFps = 10;
    private const float SameColumn = 5, Reach = 3, Arrived = 10, LiftSpeed = 90, CarrySpeed = 30;
    private const float SnapStep = 2, SnapPull = 0.3f;
    private const int LastSnap = 5;

    public required SceneObject finalPosition;
    public STATE state;
    public DIRECTION horizontalDir = DIRECTION.RIGHT, verticalDir = DIRECTION.DOWN;
    public float currentTargetX, currentTargetY;
    /// <summary>Goes down at the next stop without a press.</summary>
    public bool goDown;
    /// <summary>Of the ball that it holds.</summary>
    public Body? rb;

    private readonly FrameAnimation clawClosingAnimation = new();
    private List<SceneObject> sameColumnBalls = [];
    private bool grabNextBall, closeClaw;
    private float pauseStart, snapVelocity = SnapStep;
    private int snapIndex = 1;

    private float Heading => horizontalDir == DIRECTION.RIGHT ? 1 : -1;
    private bool HasPaused => Clock.Game - pauseStart > PauseSeconds;

    protected override void Started()
    {
        clawClosingAnimation.Init(Look.All("claw"), ClosingFps, loop: false);
        Position = new(0, StartHeight);
        // This target lies behind the claw, which starts at 0. Sweep therefore moves it on by one
        // stop in each of the first four frames, until it stands at 17.25 with the claw at 8.
        currentTargetX = leftmostX + StopSpacing;
    }

    public void buttonClicked()
    {
        Scene.Log.Line("Clicked");
        switch (state)
        {
            case STATE.WAITING_FOR_TOUCH: state = STATE.MOVING_HORIZONTALY; break;
            case STATE.MOVING_HORIZONTALY:
                // Picks the nearer of the stop ahead and the one just passed. Going right at 20
                // with the target at 34.5, the gap of 14.5 exceeds 8.625 and the target falls back
                // to 17.25; at 30 it stays.
                if (MathF.Abs(currentTargetX - Position.X) > StopSpacing / 2) currentTargetX -= Heading * StopSpacing;
                state = STATE.PREPARE_SNAP;
                break;
            case STATE.MOVING_VERTICALY:
                // A press on the way up counts too, as the state is the same. The list is taken at
                // the press, and TryGrab then searches it in each frame until a ball comes within
                // reach.
                findClosestBall();
                grabNextBall = true;
                break;
        }
    }

    public void findClosestBall()
    {
        // Compares X alone, so this gathers the whole column at any height; TryGrab picks the
        // ball.
        sameColumnBalls = balls.FindAll(ball => MathF.Abs(ball.Position.X - Position.X) < SameColumn);
        Scene.Log.Line($"found {sameColumnBalls.Count} balls");
    }

    protected override void PhysicsStep()
    {
        if (closeClaw) clawClosingAnimation.UpdateAnimation(Get<SpriteRenderer>()!);
    }

    protected override void FrameStep()
    {
        switch (state)
        {
            case STATE.MOVING_HORIZONTALY: Sweep(); break;
            case STATE.PREPARE_SNAP:
                Position = Position with { X = Snap(Position.X, currentTargetX, STATE.PAUSE_BEFORE_GO_DOWN) };
                break;
            case STATE.PAUSE_BEFORE_GO_DOWN when HasPaused: state = STATE.MOVING_VERTICALY; break;
            // The guard acts as well as asks: when TryGrab finds a ball it has already set
            // SNAP_VERTICALY, and the claw stays put for this frame.
            case STATE.MOVING_VERTICALY when !TryGrab(): Dive(); break;
            case STATE.SNAP_VERTICALY: SnapOntoBall(); break;
            case STATE.PAUSE_BEFORE_PULL_OUT:
                // Halves what is left of the gap in each frame. It matters after a goDown stop,
                // which skips the sideways snap and can leave the claw a little past its stop.
                Position = Vector2.Lerp(Position, new(currentTargetX, currentTargetY), 0.5f);
                if (HasPaused) state = STATE.PULLING_UP;
                break;
            case STATE.PULLING_UP: PullUp(); break;
            case STATE.PULLING_HORIZONTALY: Deliver(); break;
            case STATE.NEXT_SCREEN: RaiseCamera(); break;
        }
    }

    private void Sweep()
    {
        float x = Position.X + Heading * SweepStep;
        Position = Position with { X = x };
        // Multiplying by Heading lets one test serve both directions: the claw goes on while the
        // target is still ahead.
        if ((currentTargetX - x) * Heading > 0) return;

        if (goDown)
        {
            (state, verticalDir) = (STATE.MOVING_VERTICALY, DIRECTION.DOWN);
            return;
        }
        if (x * Heading >= rightmostX)
        {
            // Must come before the turn, while Heading still names the side reached. At x = 70 the
            // target becomes 69, the direction flips, and the step below makes it 51.75.
            currentTargetX = Heading * rightmostX;
            horizontalDir = horizontalDir == DIRECTION.RIGHT ? DIRECTION.LEFT : DIRECTION.RIGHT;
        }
        currentTargetX += Heading * StopSpacing;
    }

    /// <summary>Swings about the target, less after each turn. The fourth turn ends it, and the pause begins.</summary>
    private float Snap(float at, float target, STATE pause)
    {
        // The limit on the speed shrinks as snapIndex grows: 2, 1.6, 1.2, then 0.8.
        float before = snapVelocity, limit = (LastSnap + 1 - snapIndex) * SnapStep / LastSnap;
        at += before;
        if (at > target) snapVelocity = MathF.Max(before - SnapPull, -limit);
        if (at < target) snapVelocity = MathF.Min(before + SnapPull, limit);

        // A speed of exactly 0 counts as a turn, because its product with the next speed is 0 and
        // the sign test would miss it.
        bool turned = before == 0 || before * snapVelocity < 0;
        if (!turned || ++snapIndex < LastSnap) return at;
        (state, pauseStart) = (pause, Clock.Game);
        return target;
    }

    private bool TryGrab()
    {
        if (!grabNextBall) return false;
        foreach (var ball in sameColumnBalls)
        {
            // A straight distance, so a ball 4 to the side belongs to the column and is still out
            // of reach.
            if (Vector2.Distance(ball.Position, Position) >= Reach) continue;
            rb = ball.Get<Body>();
            currentTargetY = ball.Position.Y;
            snapVelocity = verticalDir == DIRECTION.DOWN ? -SnapStep : SnapStep;
            (state, snapIndex) = (STATE.SNAP_VERTICALY, 1);
            return true;
        }
        return false;
    }

    /// <summary>Down to the lowest row, and up again.</summary>
    private void Dive()
    {
        Position += verticalDir == DIRECTION.DOWN ? -Vector2.UnitY : Vector2.UnitY;
        // The direction is tested too because the claw starts at 50, already above this height of
        // 7, and would otherwise give up at its first step down.
        if (verticalDir == DIRECTION.UP && Position.Y >= initialYPosition + rowHeight * numberOfRows) state = STATE.PULLING_UP;
        if (Position.Y <= initialYPosition) verticalDir = DIRECTION.UP;
    }

    private void SnapOntoBall()
    {
        Position = Position with { Y = Snap(Position.Y, currentTargetY, STATE.PAUSE_BEFORE_PULL_OUT) };
        // Snap has just changed state if the swing is over, so this holds from the last turn on
        // and lets PhysicsStep play the closing.
        closeClaw = state == STATE.PAUSE_BEFORE_PULL_OUT;
        if (closeClaw) clawClosingAnimation.Reset();
    }

    private void PullUp()
    {
        Carry(Vector2.UnitY, LiftSpeed, emptyStep: 1);
        if (Position.Y <= finalPosition.Position.Y) return;
        state = STATE.PULLING_HORIZONTALY;
        // Without gravity the ball keeps its height while Deliver carries it sideways.
        if (rb != null) (rb.Velocity, rb.GravityScale) = (Vector2.Zero, 0);
    }

    private void Deliver()
    {
        // Measured anew in each frame, so a ball that is knocked off its line still heads for the
        // delivery point.
        var way = finalPosition.Position - Position;
        if (Scene.Log.Loud) Scene.Log.Line($"{way.Length()}");
        if (way.Length() <= Arrived) (state, way) = (STATE.NEXT_SCREEN, Vector2.Zero);
        Carry(way.Normalized(), CarrySpeed, SweepStep);
    }

    /// <summary>With a ball it is the ball that moves, so that it shoves the others aside; the claw follows.</summary>
    private void Carry(Vector2 direction, float speed, float emptyStep)
    {
        rb?.Velocity = direction * speed;
        // The sum binds tighter than ??, so the step applies only when there is no ball.
        Position = rb?.Position ?? Position + direction * emptyStep;
    }

    private void RaiseCamera()
    {
        var camera = Scene.Drawing.MainCamera!;
        if (camera.Position.Y >= EndOfTurn) state = STATE.FINAL;
        else camera.Position += new Vector2(0, CameraStep);
    }
}
