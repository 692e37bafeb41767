namespace Plinder;

/// <summary>One button: press, and he jumps; press again in the air, and he jumps once more.</summary>
public sealed partial class Player
{
    /// <summary>The strip above belongs to the HUD, and with the robot the left half fires.</summary>
    public const float VERTICAL_TOUCHABLE_SCREEN_PERC = 0.735f, HORIZONTAL_TOUCHABLE_SCREEN_PERC = 0.5f;

    /// <summary>Raised by every jump that can be heard.</summary>
    public static event Action? onJumpEvent;
    /// <summary>The run begins; the clock listens.</summary>
    public static event Action? onFirstJumpEvent;
    /// <summary>Every jump turns the blue blocks into pink ones and back.</summary>
    public event Action<bool>? playerJumpSolidEvent;

    /// <summary>How long the screen has been held: frames, and seconds of level time.</summary>
    public static int mouseButtonPressedFor;
    public static float mouseButtonPressStarted, mouseButtonPressDuration;

    private bool allowInput;
    private bool mouseButton, lastMouseButton, oldMouseButton;
    private bool forceJump, limitJumpVelocity;
    private bool playingMusic;
    public bool firstJump;
    private int pitchCount;
    public bool isABSolid;
    private bool playRollingAnimation;

    public bool PlayRollingAnimation { get => playRollingAnimation; set => playRollingAnimation = value; }

    private void TrackTouch()
    {
        // A press that came and went between two frames counts as held for one of them.
        mouseButton = (Scene.Pointer.Down || Scene.Pointer.Pressed) && !Scene.Pointer.Swallowed;
        if (mouseButton)
        {
            if (!lastMouseButton) mouseButtonPressStarted = Clock.Game;
            mouseButtonPressedFor++;
            mouseButtonPressDuration = Clock.Game - mouseButtonPressStarted;
        }
        else
        {
            mouseButtonPressDuration = 0;
            mouseButtonPressedFor = 0;
        }
        if (mouseButton && !lastMouseButton)
        {
            tapStep = Clock.Steps + 1;
            oldMouseButton = false;     // there was a release, even if no step saw it
        }
        if (!allowInput || !CanUpdateControls()) tapStep = null;
        lastMouseButton = mouseButton;
    }

    // Five steps come in six frames: a press of a single frame may fall between two of them, and must not be lost.
    // A tap counts as held in the next step, and in no later one.
    private int? tapStep;

    private void UpdateControls()
    {
        bool held = mouseButton || tapStep == Clock.Steps;
        UpdateGrapplingHook();
        if (!CanUpdateControls()) return;
        if (forceJump)
        {
            limitJumpVelocity = true;
            doJump(decreaseJumpAllowance: true);
            forceJump = limitJumpVelocity = false;
        }
        if (held && !oldMouseButton && (CanJump() || inBubble) && allowInput && HolderLetsHimJump && !IsHalted)
        {
            if (inBubble)
            {
                TemporaryPopInvincibleBubble();
                forceJump = true;       // the jump comes in the next step
            }
            else
            {
                if (IsInfiniteJump() && infiniteJumpObject.Exists()) infiniteJumpObject.ShowFasterAnim();
                doJump(decreaseJumpAllowance: true);
            }
        }
        oldMouseButton = held;
    }

    /// <summary>He is on his way, and no talk or scene has the player's attention.</summary>
    public bool TakesOrders => IsAlive() && !beaming && !HasToLookOn;
    public bool CanUpdateControls() => TakesOrders && IsScreenTouched(Scene.Pointer.Place);

    /// <summary>A place in the window, from its bottom left, 0 to 1 each way.</summary>
    public bool IsScreenTouched(Vector2 place) => IsVerticalScreenTouched(place.Y) && IsHorizontalScreenTouched(place.X);
    public bool IsVerticalScreenTouched(float y) => y < VERTICAL_TOUCHABLE_SCREEN_PERC;
    /// <summary>The very middle counts as the right half: that is where the key presses.</summary>
    public bool IsHorizontalScreenTouched(float x) => !IsCurrentCharacterRobotYolk() || x >= HORIZONTAL_TOUCHABLE_SCREEN_PERC;

    public bool CanJump() => CanJumpOutOfCable() && (HaveInfiniteJumps() || jumpAllowance > 0);
    public bool HaveInfiniteJumps() => CanSuperYolkJump() || IsInfiniteJump();
    public bool CanSuperYolkJump() => m_FruitCount > 0 && IsCurrentCharacterSuperYolk();
    public bool IsJumpAllowanceAtMax() => jumpAllowance == maxJumpAllowance;

    public void ReplenishJumpCount()
    {
        if (!impulseFlipperActive) jumpAllowance = maxJumpAllowance;
    }

    /// <summary>Thrown by somebody else, the way he runs, and with all jumps back.</summary>
    public void GrantJump(Vector2 jumpForce)
    {
        rb.Velocity = new Vector2(jumpForce.X * SignOf(currentHorizontalVelocity), jumpForce.Y);
        ReplenishJumpCount();
    }

    public void doJump(bool decreaseJumpAllowance)
    {
        HapticFeedback.Trigger(HapticFeedback.iOSFeedbackType.ImpactLight);
        if (IsInCable()) cableIn!.PlayerExit(jumpOut: true);
        // Growing is a pose on the spot: who jumps out of what carries him has grown.
        if (muscleYolkTargetState == MuscleYolk.TransformationState.BIG) EndMuscleYolkTransformation();
        currentPlayerAnimator.ExtraResetRollingAnimation();
        if (IsBouncingShotActive() || IsBouncingShotDDActive()) FireBouncingShot();
        if (jumpAllowance == 1) ShowLastJumpPowers();
        if (!isTouchingFlipper && !impulseFlipperActive)
        {
            TakeOff(HorizontalVelocity * 0.5f);
            if (limitJumpVelocity)
            {
                float speed = rb.Velocity.Length();
                rb.Velocity = speed < 0.00001f ? default : rb.Velocity * (_jumpVelocity / speed);
            }
        }
        periodicFootDust.Play(false);
        if (decreaseJumpAllowance) jumpAllowance--;
        if (flowerJumpNoGravity) DisableFlowerNoGravity();
        if (CanSuperYolkJump()) SuperYolkJumping();
        ToggleSolidBlocks();
        onJumpEvent?.Invoke();
        jumped = true;
        bounced = false;
        ShowJump(silent: false);
        FirstJump();
    }

    /// <summary>A jump that nobody hears and no power answers.</summary>
    public void doSilentJump(bool decreaseJumpAllowance)
    {
        TakeOff(mudStuck ? 25 : horizontalVelocity * 0.5f);
        periodicFootDust.Play(false);
        if (decreaseJumpAllowance) jumpAllowance--;
        ToggleSolidBlocks();
        jumped = true;
        bounced = false;
        ShowJump(silent: true);
        FirstJump();
    }

    private void TakeOff(float slow)
    {
        rb.Velocity = new Vector2(currentHorizontalVelocity * (quickened ? 1.5f : 1), jumpVelocity);
        if (rightColliding) Kick(-HorizontalVelocity);
        else if (leftColliding) Kick(HorizontalVelocity);
        else if (MathF.Abs(rb.Velocity.X) < slow) SetSpeedX(currentHorizontalVelocity);

        void Kick(float away)
        {
            currentHorizontalVelocity = away;
            SetSpeedX(away);
        }
    }

    private void ToggleSolidBlocks()
    {
        isABSolid = !isABSolid;
        playerJumpSolidEvent?.Invoke(isABSolid);
    }

    private void ShowJump(bool silent)
    {
        float side = SignOf(currentHorizontalVelocity);
        if (jumpAllowance != 0)
        {
            if (playingMusic)
            {
                if (pitchCount >= 5) pitchCount = 5;
                if (!silent) SoundManager.instance.playSound("jump", pitchCount * 0.15f - 0.2f, 0.8f);
                pitchCount++;
            }
            EmitParticle(jumpEffect, count: 1, x: (8 * side, 8 * side), y: (-8, -8), scale: side);
            if (bottomColliding) EmitDust(count: 5, x: (-1, 1), y: (-7, -3), xSpeed: (-100, 100), ySpeed: (0, 0));
            else EmitDust(count: 5, x: (-1, 1), y: (-7, -3), xSpeed: (0, 0), ySpeed: (-80, 80));
            EmitParticle(dust, count: 2, x: (-4, 4), y: (-7, -3));
        }
        else
        {
            pitchCount = 0;
            if (!silent) SoundManager.instance.playSound("jump1", 0.8f);
            EmitParticle(doubleJumpEffect, count: 1, x: (8 * side, 8 * side), y: (-8, -8));
            EmitParticle(dust, count: 12, x: (8 * side, 16 * side), y: (-12, -4));
            playRollingAnimation = true;
            currentPlayerAnimator.ResetRollingAnimation();
        }
    }

    private void FirstJump()
    {
        if (playingMusic) return;
        playingMusic = firstJump = true;
        onFirstJumpEvent?.Invoke();
        SoundManager.instance.playSound("crowd_start_cheer", 0.5f);
        SoundManager.instance.playSound("start_gong", 0.4f);
    }
}
