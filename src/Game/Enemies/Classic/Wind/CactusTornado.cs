/*
 * Drives the cactus from INIT to WALK, and after a stomp through STOMP, ANGRY and CALM_DOWN back
 * to WALK. ReceiveStomp opens that round and FrameStep moves it on by time: 0.65 + 5 + 0.8 = 6.45
 * seconds. Each change goes through ChangeState, which undoes the old state in Leave before Enter
 * sets up the new one. The whirl is a trigger and thorns, switched at once, and a column of pieces
 * that two routines grow and shrink one by one.
 */
namespace Plinder;

/// <summary>
/// A bald cactus that a stomp only makes angry: it spins up a whirlwind for five seconds, which is a lift. Its sides always
/// kill, and so does all of it while it spins. <c>.Templates</c> has what it is made of.
/// </summary>
public sealed partial class CactusTornado : EnemyWalking
{
    public enum State { NONE, INIT, IDLE, WALK, STOMP, ANGRY, CALM_DOWN, DIZZY }

    public const float STOMP_ANIM_TIME = 0.65f, ANGRY_ANIM_TIME = 5, CALMDOWN_ANIM_TIME = 0.8f;
    private const State initialState = State.INIT;
    private const float HalfCell = 8;
    /// <summary>Seconds for each piece of the whirl to come or go, and between the starts of their swaying.</summary>
    private const float PieceTime = 0.1f, SwayDelay = 0.3f;
    private const float PiecePunch = 0.1f;

    public bool isStaticVariant;
    /// <summary>From the bottom up.</summary>
    public SceneObject[] cactusTornadoPieces = [];
    public MoveBreathe[] cactusTornadoBreathe = [];
    public Collider tornadoColl = null!;
    public SceneObject deadlyGO = null!;

    public State currentState { get; private set; }
    private StateTimer timer;
    private BoxCollider bc2d = null!;

    protected override void Created() => bc2d = Get<BoxCollider>()!;

    protected override void Started()
    {
        base.Started();
        Position += new Vector2(HalfCell, 0);
        ChangeState(initialState);
    }

    protected override void FrameStep()
    {
        switch (currentState)
        {
            case State.INIT when CanStartWalking(): ChangeState(State.WALK); break;
            case State.STOMP: ChangeStateAfter(STOMP_ANIM_TIME, State.ANGRY); break;
            case State.ANGRY: ChangeStateAfter(ANGRY_ANIM_TIME, State.CALM_DOWN); break;
            case State.CALM_DOWN: ChangeStateAfter(CALMDOWN_ANIM_TIME, State.WALK); break;
        }
    }

    protected override void PhysicsStep()
    {
        if (currentState == State.WALK) ExecuteMovement();
    }

    /// <summary>It lies under the stomp until it has calmed down, but meanwhile its thorns are out.</summary>
    public override bool IsBeaten => currentState != State.ANGRY && base.IsBeaten;

    /// <summary>
    /// From the stomp until it walks again it takes no second one, so a round under way is not
    /// started afresh.
    /// </summary>
    public override bool IsStompable() => currentState is State.IDLE or State.WALK;
    public override bool CanStartWalking() => Object.Active && animBase.IsAppearingHalfway() && IsVerticallyStatic();

    /// <summary>
    /// Passes on true whatever it is given: a stomp that gets here sets off the whirl.
    /// </summary>
    public override void ReceiveStomp(bool shouldStomp)
    {
        EnemyEffects.HitSound();
        PlayerStomp(shouldStomp: true);
        ChangeState(State.STOMP);
    }

    public void TestStomp() => ChangeState(State.STOMP);

    private void ChangeStateAfter(float seconds, State next)
    {
        if (timer.Passes(seconds)) ChangeState(next);
    }

    /// <summary>
    /// Asking for the current state does nothing, so Enter runs once per visit. currentState starts
    /// as NONE, which lets the first call through to INIT.
    /// </summary>
    private void ChangeState(State newState)
    {
        if (newState == currentState) return;
        Leave(currentState);
        currentState = newState;
        Enter(newState);
    }

    private void Enter(State next)
    {
        switch (next)
        {
            case State.WALK:
                // Also ends the Still that ANGRY has set; without this the walking one would stay
                // rooted after its first whirl.
                RigidBody.Type = isStaticVariant ? BodyType.Still : BodyType.Kinematic;
                break;
            case State.STOMP:
                // The body's box stays off for the whole round and comes back only as CALM_DOWN is
                // left, together with endStomped.
                bc2d.On = false;
                RigidbodyUtil.StopVelocity(RigidBody);
                anim!.Set("Stomp", true);
                break;
            case State.ANGRY:
                RigidBody.Type = BodyType.Still;
                anim!.Set("Angry", true);
                SoundManager.instance.playSoundInRange("cactus_tornado_wind", Position);
                SwitchTornado(true, ShowPieces());
                break;
            case State.CALM_DOWN:
                SwitchTornado(false, HidePieces());
                anim!.Set("CalmDown", true);
                break;
        }
    }

    private void Leave(State last)
    {
        switch (last)
        {
            case State.INIT: anim!.Set("Init", true); break;
            case State.STOMP: anim!.Set("Stomp", false); break;
            case State.ANGRY: anim!.Set("Angry", false); break;
            case State.CALM_DOWN:
                bc2d.On = true;
                endStomped();
                anim!.Set("CalmDown", false);
                break;
        }
    }

    private void SwitchTornado(bool on, IEnumerator<Wait> pieces)
    {
        // Lift and thorns switch at full size in this moment, while the pieces still take about
        // 0.8 seconds to come or go.
        tornadoColl.On = deadlyGO.Active = on;
        StartRoutine(pieces, restsWhileOff: true);
    }

    private IEnumerator<Wait> ShowPieces()
    {
        for (int i = 0; i < cactusTornadoPieces.Length; i++)
        {
            var piece = cactusTornadoPieces[i];
            // Each piece grows, gives a punch and then waits longer the higher it is. The top one,
            // index 7, starts after 0.7 seconds and sways from about 0.7 + 0.1 + 0.1 + 7 × 0.3 = 3
            // seconds, so the swaying climbs the funnel.
            ScalePiece(piece, 1)
                .Append(Scene.Tweens.PunchScale(piece, new Vector2(PiecePunch), PieceTime))
                .Wait(i * SwayDelay)
                .Append(cactusTornadoBreathe[i].PlayMove);
            yield return Wait.Seconds(PieceTime);
        }
    }

    private IEnumerator<Wait> HidePieces()
    {
        // From the top down: the last piece starts to shrink after 0.7 seconds and is gone at
        // about 0.8, which is as long as CALM_DOWN lasts.
        for (int i = cactusTornadoPieces.Length - 1; i >= 0; i--)
        {
            ScalePiece(cactusTornadoPieces[i], 0).Append(cactusTornadoBreathe[i].StopMove);
            yield return Wait.Seconds(PieceTime);
        }
    }

    private Sequence ScalePiece(SceneObject piece, float scale)
        => Scene.Tweens.Sequence(piece).InGameTime().Append(Scene.Tweens.Scale(piece, scale, PieceTime).Ease(Ease.InCirc));
}
