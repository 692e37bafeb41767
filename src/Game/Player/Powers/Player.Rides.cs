namespace Plinder;

/// <summary>The bubble and the hook carry him. Meanwhile he has no body of his own, and nobody else gets hold of him.</summary>
public sealed partial class Player
{
    /// <summary>Seconds of holding the button, with no jump left, until the hook flies.</summary>
    private const float hookHoldTime = 0.25f;
    /// <summary>He may be let go partly inside a wall: for so many frames nothing crushes him.</summary>
    private const int graceFrames = 30;
    private const int stepsOutOfBubble = 30;

    private InvincibleBubble? _invincibleBubble;
    private GrapplingHook? _grapplingHook, emptyHook;
    /// <summary>The button has been held long enough for the hook, and he has seen what came of it.</summary>
    private bool hookAnswered;

    private bool IsCarried => inBubble || usingGrapplingHook;

    /// <summary>No death, no solver, no colliders: carried by something else.</summary>
    public void EnableInvulnerable()
    {
        invulnerable = true;
        LeaveSolver();
    }

    public void DisableInvulnerable()
    {
        invulnerable = false;
        rb.Type = BodyType.Dynamic;
        enableColliders();
    }

    private void LeaveSolver()
    {
        CancelMovement();
        rb.Type = BodyType.Kinematic;
        disableColliders();
    }

    private void JoinSolver()
    {
        rb.Type = BodyType.Dynamic;
        enableColliders();
        SquasherTest.squasherFrameDelay = graceFrames;
    }

    /// <summary>He is never the child of what carries him, or he would be destroyed with it.</summary>
    public void CarryTo(Vector2 place)
    {
        Position = place;
        rb.Velocity = default;
    }

    /// <summary>Out of bubble, hook and every holder: something stronger takes him.</summary>
    private void LeaveRides()
    {
        TemporaryPopInvincibleBubble();
        TemporaryEndGrapplingHook(shouldDropDown: true);
        BreakHold();
    }

    /// <summary>On his own again, the way he looks, with all jumps.</summary>
    private void Dismount()
    {
        JoinSolver();
        leftColliding = rightColliding = false;
        currentHorizontalVelocity = GetDirection() == Directions.Direction.LEFT ? -HorizontalVelocity : HorizontalVelocity;
        rb.Velocity = default;
        ReplenishJumpCount();
    }

    /// <summary>Whatever has pushed or thrown him in this step, he stays with what carries him.</summary>
    private void RideAlong()
    {
        if (inBubble && _invincibleBubble.Exists()) CarryTo(_invincibleBubble.Position);
        else if (usingGrapplingHook) rb.Velocity = default;
    }

    // ---- the bubble

    public bool IsInInvincibleBubble() => inBubble && IsInvincibleBubbleActive();

    public void CreateBubble()
    {
        _invincibleBubble = InvincibleBubble.Template.Copy(null, Position).Get<InvincibleBubble>()!;
        _invincibleBubble.Fire();
        inBubble = true;
        bottomColliding = false;
        ReplenishJumpCount();
        EnableInvulnerable();
        playerEffects.EndBubbles();
        ShowFirst(jump);
    }

    /// <summary>The power stays: his next jump in the air blows another.</summary>
    public void TemporaryPopInvincibleBubble()
    {
        if (!inBubble) return;
        if (_invincibleBubble.Exists())
        {
            Position = _invincibleBubble.Position;
            _invincibleBubble.PopBubble();
        }
        _invincibleBubble = null;
        inBubble = invulnerable = false;
        ClearPassableEnemies();
        Dismount();
        jumpedOutOfBubble = stepsOutOfBubble;
        playerEffects.StartBubbles();
    }

    // ---- the hook

    /// <summary>Lick has a hook of his own: his tongue.</summary>
    public bool IsGrapplingHookActive() => specialCharacter == SpecialCharactersController.SpecialCharacter.LICK;
    public bool IsBlinkingEffectPowerupActive()
        => IsInvincibleBubbleActive() || IsGrapplingHookActive() || IsBouncingShotActive();

    private bool HasHookPower => IsPowerupActive(Power.grappling_hook) || IsPowerupActive(Power.grappling_hook_dd);

    /// <summary>What his grappling hook holds on to.</summary>
    public SceneObject? GetGrapplingHookAttachedObject()
        => usingGrapplingHook && _grapplingHook.Exists() ? _grapplingHook.attachedToObject : null;

    /// <summary>
    /// Fires it when he hangs on the button with no jump left, and lets go with the button. If nothing is above him, it comes
    /// back empty, once a press.
    /// </summary>
    private void UpdateGrapplingHook()
    {
        if (usingGrapplingHook)
        {
            bool shouldDropDown = !_grapplingHook.Exists() || _grapplingHook.ShouldDropDown();
            bool released = !mouseButton || tapStep == Clock.Steps;
            if (!shouldDropDown && !released) return;
            TemporaryEndGrapplingHook(shouldDropDown);
            ReplenishJumpCount();       // the jump off it was free
        }
        else if (mouseButtonPressDuration < hookHoldTime)
        {
            hookAnswered = false;
        }
        else if (jumpAllowance == 0 && (IsGrapplingHookActive() || HasHookPower)
            && allowInput && CanBeHeld && CanUpdateControls())
        {
            if (!CheckGrapplingHook() && !hookAnswered)
            {
                emptyHook = HookTemplate.Copy(Object, default).Get<GrapplingHook>()!;
                emptyHook.ComeBackEmpty();
            }
            hookAnswered = true;
        }
    }

    private Template HookTemplate => IsGrapplingHookActive() ? GrapplingHook.Tongue : GrapplingHook.Template;

    /// <summary>False when one is out already, or when it meets nothing.</summary>
    public bool CheckGrapplingHook()
    {
        if (_grapplingHook.Exists()) return false;
        _grapplingHook = HookTemplate.Copy(null, Position).Get<GrapplingHook>()!;
        return _grapplingHook.PreFire();
    }

    public void ActivateGrapplingHook()
    {
        if (emptyHook.Exists()) emptyHook.BreakLineAndDestroy();
        usingGrapplingHook = true;
        bottomColliding = leftColliding = rightColliding = false;
        Scene.Log.Line("grappling hook active");
        EnableGrapplingPlayerState();
    }

    public void EnableGrapplingPlayerState() => LeaveSolver();
    public void DisableGrapplingPlayerState() => JoinSolver();

    /// <summary>Unless he is to drop, he jumps off.</summary>
    public void TemporaryEndGrapplingHook(bool shouldDropDown)
    {
        if (!usingGrapplingHook) return;
        Scene.Log.Line("gh jump out!");
        if (_grapplingHook.Exists()) _grapplingHook.BreakLineAndDestroy();
        _grapplingHook = null;
        usingGrapplingHook = false;
        Dismount();
        if (!shouldDropDown) doJump(decreaseJumpAllowance: true);
    }
}
