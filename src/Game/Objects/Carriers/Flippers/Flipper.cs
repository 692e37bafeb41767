namespace Plinder;

/// <summary>
/// A pinball paddle. All that are near the player swing while the button is down, and the one he touches throws him in place
/// of his jump. Only the picture swings: what he stands on stays where it is.
/// </summary>
public abstract class Flipper : Component
{
    public enum State { NONE, IDLE, FLIP, RESET }

    /// <summary>A turn of the paddle: to so many degrees in so many seconds.</summary>
    public readonly record struct FlipData(float rotation, float time);

    public SceneObject targetTransform = null!, pivotPoint = null!;
    public Vector2 flipForce = new(200, 200);
    /// <summary>Writes each throw into the log.</summary>
    public bool controlcheck;
    public FlipData flipAction, flipReset;
    public FlipperTrigger? flipperTrigger;
    private State _state;
    private bool _canImpulsePlayer = true;

    protected override void Started()
    {
        if (Player.instance is { debugFlippers: false } player)
        {
            Scene.Log.Line("Flipper detected on the level while the flipper physics functionality on the player is off");
            Scene.Log.Line("Turning flipper physics on...");
            player.debugFlippers = true;
        }
        flipperTrigger?.Init(this);
        ChangeState(State.IDLE);
    }

    protected override void FrameStep()
    {
        if (CanFlip()) ChangeState(State.FLIP);
    }

    public virtual bool CanFlip()
        => _state == State.IDLE && IsButtonDown() && Player.instance is { } player && player.CanJump()
            && Vector2.Distance(Position, player.Position) < Scene.Drawing.HalfHeight;

    /// <summary>A press on the cog, or in the calendar, must not throw him.</summary>
    private bool IsButtonDown() => Clock.Runs && (Scene.Pointer.Down || Scene.Pointer.Pressed) && !Scene.Pointer.Swallowed;

    public void ChangeState(State newState)
    {
        if (_state == newState) return;
        _state = newState;
        switch (newState)
        {
            case State.IDLE: StartIdleState(); break;
            case State.FLIP: StartFlipState(); break;
            case State.RESET: StartResetState(); break;
        }
    }

    private void StartIdleState() => _canImpulsePlayer = true;

    private void StartFlipState()
    {
        Swing(flipAction).Then(() => ChangeState(State.RESET));
        flipperTrigger?.Activate();
        AttemptImpulse(forceTouch: false);
    }

    private void StartResetState()
    {
        Swing(flipReset).Ease(Ease.OutBack).Then(() => ChangeState(State.IDLE));
        flipperTrigger?.Deactivate();
    }

    private Tween Swing(FlipData swing) => Scene.Tweens.TurnLocal(targetTransform, swing.rotation, swing.time);

    public void AttemptImpulse(bool forceTouch)
    {
        if (ShouldImpulsePlayer(forceTouch)) ImpulsePlayer();
    }

    public virtual bool ShouldImpulsePlayer(bool forceTouch)
        => (forceTouch || IsTouchingPlayer()) && _canImpulsePlayer && IsPlayerOnFlipper();
    public virtual bool IsTouchingPlayer() => Player.instance?.IsTouchingThisFlipper(this) == true;

    public void ImpulsePlayer()
    {
        var player = Player.instance!;
        if (controlcheck) Scene.Log.Warn("ImpulsePlayer");
        _canImpulsePlayer = false;
        player.StartImpulseFlipper();
        if (controlcheck) Scene.Log.Line($"!!!! BEFORE PLAYER VELOCITY {player.rb.Velocity}");
        player.rb.Velocity = GetPlayerVelocityAfterFlip();
        if (controlcheck) Scene.Log.Line($"!!!! AFTER PLAYER VELOCITY {player.rb.Velocity}");
    }

    public Vector2 GetPlayerVelocityAfterFlip() => new(GetHorizontalFlipForce(), GetVerticalFlipForce());

    public abstract bool IsPlayerOnFlipper();
    public abstract float GetHorizontalFlipForce();
    public virtual float GetVerticalFlipForce() => flipForce.Y;
    public abstract float GetTopPosition();
}
