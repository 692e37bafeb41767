/*
 * Drives a path walker through a cycle of timed states: it walks, swells, shoots, lies bare, grows
 * its spikes and walks again. FrameStep only starts the cycle, from MOVE; after that each state
 * books the next through Later, 0.55 + 0.4 + 2.6 + 0.7 = 4.25 seconds in all. ChangeState keeps
 * animator, path and colliders in step with the state. Later drops its call if the walker can't
 * act by then, and that breaks the chain.
 */
namespace Plinder;

/// <summary>
/// A turtle with a spiked shell. When the player has been near its height for long enough it fires the spikes, and until they
/// have grown again its bare shell is a step.
/// </summary>
public sealed class TurtleSnailOnPath : WalkerOnPath
{
    public enum State { NONE, MOVE, PREPARE, SHOOT, RECOVER, RESUME, DIZZY, TURN }

    /// <param name="orientation">The spike's way, in the turtle's own axes.</param>
    public readonly record struct SpikeOrigin(SceneObject point, Vector2 orientation, Look sprite)
    {
        public void Shoot(TurtleSpike spike, ObjectPool pool, SceneObject turtle, bool shouldFlip)
            => spike.InitShot(point.Position, GetCurrentOrientation(turtle), turtle.Angle, sprite, shouldFlip, pool);

        /// <summary>
        /// Turns the way by the turtle's rotation and mirroring, without its position. On a wall to
        /// the right, at 90 degrees, the upward (0, 1) becomes (-1, 0), away from the wall.
        /// Normalizing gives the diagonals, which are 1.41 long, the same speed as the rest.
        /// </summary>
        public Vector2 GetCurrentOrientation(SceneObject turtle)
            => Vector2.TransformNormal(orientation, turtle.World).Normalized();
    }

    public const State initialState = State.MOVE;
    public const string deadlyTag = "Spike", walkableTag = "Default";
    /// <summary>Seconds by which the sound of the new spikes comes before they hurt.</summary>
    private const float ReloadWarning = 0.2f;

    public readonly BoxCollider extraDeadlyCollider = new(10, 4, 0, 5) { IsTrigger = true };
    /// <summary>Seconds that the player must have spent in range, all told, before a volley.</summary>
    public float shotTimeInterval = 2;
    /// <summary>How far above and below it that range reaches.</summary>
    public float detectPlayerArea = 80;
    /// <summary>Stands in for the player where there is none.</summary>
    public SceneObject? debugTarget;
    public float stopTime = 0.55f;
    public float shootTime = 0.4f;
    public float createSpikesTime = 0.1f;
    public float recoverTime = 2.6f;
    public float resumeTime = 0.7f;
    public readonly ObjectPool spikesPool = new(TurtleSpike.Template, 10) { customParentName = "turtle spikes" };

    /// <summary>All lie clear of the shell, which is a wall to them as soon as they have left.</summary>
    public readonly SpikeOrigin[] spikeOrigins =
    [
        Origin(at: new(-12, -1), way: new(-1, 0), frame: 0),
        Origin(at: new(-8, 7), way: new(-1, 1), frame: 1),
        Origin(at: new(0, 9), way: new(0, 1), frame: 2),
        Origin(at: new(8, 7), way: new(1, 1), frame: 3),
        Origin(at: new(12, -1), way: new(1, 0), frame: 4),
    ];

    /// <summary>
    /// Starts as NONE, so the first change to MOVE isn't taken for a repeat and does its work.
    /// </summary>
    public State currentState;
    private StateTimer shotTimer;
    private List<BoxCollider> collider2Ds = [];

    public static readonly Template Template = new("TurtleSnail", o =>
    {
        var animator = new Animator { KeepsState = true }
            .Clip("walk", "turtle.walk")
            .Clip("swell", "turtle.swell")
            .Clip("shoot", "turtle.shoot")
            .Clip("bare", "turtle.bare")
            .Clip("reload", "turtle.reload")
            .Clip("dead", "turtle.dead")
            .Go("walk", "swell", "Prepare")
            .Go("swell", "shoot", "Shoot")
            .Go("shoot", "bare", "Idle")
            .Go("bare", "reload", "!Shoot")
            .Go("reload", "walk", "!Idle")
            .Go("*", "dead", "Death");
        var turtle = new TurtleSnailOnPath { killOnTouch = false, forcePetKillable = true };
        turtle.Build(o, width: 16, height: 11, new OnPath { speed = 24 }, animator)
            .Add(turtle.extraDeadlyCollider)
            .Add(turtle.spikesPool);
        // As children of the turtle the points turn and flip with it, so the spikes start in the
        // right places on walls and ceilings too.
        foreach (var origin in turtle.spikeOrigins) o.Add(origin.point);
    });

    private static SpikeOrigin Origin(Vector2 at, Vector2 way, int frame)
        => new(new SceneObject("spike origin").At(at), way, new Look("turtle.spike", frame));

    protected override void Started()
    {
        base.Started();
        // Must be filled before the first ChangeState, whose TurnDeadly goes through this list.
        collider2Ds = Object.GetAll<BoxCollider>();
        ChangeState(initialState);
    }

    protected override void FrameStep()
    {
        // Time counts only while it walks with the player in range; otherwise the timer is not
        // run, but not cleared either.
        if (currentState != State.MOVE || !CanAct || GetPlayerVerticalDistance() >= detectPlayerArea) return;
        if (shotTimer.Passes(shotTimeInterval)) ChangeState(State.PREPARE);
    }

    public void ChangeState(State newState)
    {
        if (newState == currentState) return;
        currentState = newState;
        // Prepare holds for one state only, while Shoot stays up until RESUME and Idle until MOVE:
        // the reload clip begins when Shoot falls, the walk when Idle does.
        anim!.Set("Prepare", newState == State.PREPARE);
        switch (newState)
        {
            case State.MOVE:
                TurnDeadly();
                onPath!.Resume();
                anim.Set("Idle", false);
                break;
            case State.PREPARE:
                onPath!.Stop();
                Later(stopTime, () => ChangeState(State.SHOOT));
                break;
            case State.SHOOT:
                anim.Set("Shoot", true);
                Later(createSpikesTime, ShootSpikes);
                // The shell becomes a step 0.1 seconds into SHOOT and stays one until MOVE, 0.3 +
                // 2.6 + 0.7 = 3.6 seconds later.
                Later(createSpikesTime, TurnWalkable);
                Later(shootTime, () => ChangeState(State.RECOVER));
                break;
            case State.RECOVER:
                anim.Set("Idle", true);
                Later(recoverTime, () => ChangeState(State.RESUME));
                break;
            case State.RESUME:
                anim.Set("Shoot", false);
                // Comes 0.7 - 0.2 = 0.5 seconds into RESUME, so resumeTime has to stay above the
                // warning.
                Later(resumeTime - ReloadWarning, () => SoundManager.instance.playSound("turtle_reload", Volume));
                Later(resumeTime, () => ChangeState(State.MOVE));
                break;
        }
    }

    public void ShootSpikes()
    {
        SoundManager.instance.playSound("turtle_fire", Volume);
        foreach (var origin in spikeOrigins)
            origin.Shoot(spikesPool.GetObject().Get<TurtleSpike>()!, spikesPool, Object, ShouldFlipSpike());
    }

    /// <summary>
    /// StandOn mirrors the turtle by a negative X scale, which the angle handed to the spike
    /// doesn't carry.
    /// </summary>
    public bool ShouldFlipSpike() => Object.LocalScale.X < 0;

    public void TurnDeadly() => SetDeadly(true);
    public void TurnWalkable() => SetDeadly(false);

    private void SetDeadly(bool deadly)
    {
        Object.Tag = deadly ? deadlyTag : walkableTag;
        extraDeadlyCollider.On = deadly;
        // Only a solid box can be stood on, so the trigger flag has to change together with the
        // tag.
        foreach (var box in collider2Ds) box.IsTrigger = deadly;
    }

    /// <summary>
    /// World height only, even when it clings to a wall: how far off the player is sideways doesn't
    /// matter.
    /// </summary>
    public float GetPlayerVerticalDistance() => MathF.Abs(GetPlayerPos().Y - Position.Y);

    public Vector2 GetPlayerPos() => PlayerPlace.Or(debugTarget);
}
