namespace Plinder;

/// <summary>
/// A flower on a floor, wall or ceiling. He tramples it while he is in front of its face, and if he jumps just then, it acts.
/// Of several that he tramples only one does: see <see cref="Player.GetCurrentValidWallFlower"/>.
/// </summary>
public abstract class WallFlowerBase : Component
{
    public enum State { NONE, INIT, IDLE, STOMP, SPRING, EAT = SPRING, RETRACT }

    public const float CIRCLECAST_WIDTH = 0.8f, RETRACT_ANIM_TIME = 0.5f;
    public const State initialState = State.IDLE;

    public SceneObject parentTransform = null!;
    /// <summary>The way its face points.</summary>
    public Directions.Direction direction;
    public SceneObject[] checkPlayerRaysOrigin = [];
    /// <summary>Longer than the first step of a jump: it must still find him when it hears of that.</summary>
    public float checkPlayerRayLength = 11;
    public uint checkPlayerRayLayer = Layers.Mask(Layers.player);
    public Animator mainAnim = null!;
    protected SpriteRenderer spriteRenderer = null!;
    private float timer;
    /// <summary>The player has jumped, in a physics step; the flower acts in its next frame.</summary>
    private bool changeToSpring;

    public State currentState { get; private set; }

    /// <summary>The animator's value while it acts, and for how long that is.</summary>
    protected abstract (string Name, float Seconds) Action { get; }
    protected virtual bool HoldsPlayer => false;

    public Vector2 GetCurrentPosition() => parentTransform.Position;
    public bool IsCurrentValidForPlayer() => Player.instance?.GetCurrentValidWallFlower() == this;

    protected override void Created() => spriteRenderer = Object.GetInChildren<SpriteRenderer>()!;
    protected override void Started() => ChangeState(initialState);
    protected override void Enabled() => Player.onJumpEvent += CheckPlayerJump;

    protected override void Disabled()
    {
        Player.onJumpEvent -= CheckPlayerJump;
        // Left on his list, it would outrank the flowers that are awake.
        changeToSpring = false;
        ReachTimeForNextState(State.IDLE);
    }

    protected override void FrameStep()
    {
        switch (currentState)
        {
            case State.IDLE: CheckForStomp(); break;
            case State.STOMP: StompUpdateState(); break;
            case State.SPRING: CheckTimeForNextState(State.RETRACT, Action.Seconds); break;
            case State.RETRACT: CheckTimeForNextState(State.IDLE, RETRACT_ANIM_TIME); break;
        }
    }

    private void StompUpdateState()
    {
        if (changeToSpring) ChangeState(State.SPRING);
        changeToSpring = false;
        // One that has caught him must get to the end of its meal, or it would never let go.
        if (!HoldsPlayer) CheckForIdle();
    }

    public void CheckPlayerJump()
    {
        if (ShouldTryToAct()) changeToSpring = true;
    }

    protected bool ShouldTryToAct() => currentState == State.STOMP && IsPlayerAbove() && IsCurrentValidForPlayer();

    public void CheckForStomp()
    {
        if (IsPlayerAbove()) ChangeState(State.STOMP);
    }

    public void CheckForIdle()
    {
        if (!IsPlayerAbove()) ChangeState(State.IDLE);
    }

    public bool IsPlayerAbove() => FindsPlayer(checkPlayerRaysOrigin);

    protected bool FindsPlayer(SceneObject[] origins)
    {
        var way = Directions.GetVectorValue(direction);
        foreach (var origin in origins)
        {
            var hit = Scene.Physics.CircleCast(origin.Position, CIRCLECAST_WIDTH, way, checkPlayerRayLength, checkPlayerRayLayer);
            if (hit.Object?.Tag == "Player") return true;
        }
        return false;
    }

    public void CheckTimeForNextState(State next, float targetTime)
    {
        timer += Clock.Delta;
        if (timer > targetTime) ReachTimeForNextState(next);
    }

    public void ReachTimeForNextState(State next)
    {
        timer = 0;
        ChangeState(next);
    }

    public void ChangeState(State newState)
    {
        if (newState == currentState) return;
        ExitState(currentState);
        currentState = newState;
        mainAnim.Set("Stomp", newState == State.STOMP);
        mainAnim.Set(Action.Name, newState == State.SPRING);
        mainAnim.Set("Retract", newState == State.RETRACT);
        if (newState == State.STOMP) Play("wallflower_trample");
        EnterState(newState);
    }

    protected abstract void EnterState(State state);
    protected abstract void ExitState(State state);

    protected void Play(string sound) => SoundManager.instance.playSoundInRange(sound, Position);
}
