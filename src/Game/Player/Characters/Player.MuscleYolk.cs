/*
 * Runs the change between the small and the big size, and the fruit bar that pays for growing.
 * AddFruitTransformation fills the bar and, when it is full and he is free to change, starts the
 * growth through CheckMuscleYolkTransform. A change is under way while muscleYolkTargetState names
 * a size other than muscleYolkCurrentState; its phases follow each other through NextPhaseIn,
 * which keeps one pending delay in nextPhase. EndMuscleYolkTransformation closes both directions:
 * it ends the halt, takes over the target size and clears the phases. Becoming small empties the
 * bar and may start a blink during which he is invulnerable.
 */
using static Plinder.MuscleYolk;

namespace Plinder;

/// <summary>Protein, the muscle yolk: ten fruit make him big, and a hit that would kill him makes him small again.</summary>
public sealed partial class Player
{
    /// <summary>Raised whenever fruit reach his bar.</summary>
    public static event Action? onAddFruitsMuscleEvent;

    /// <summary>
    /// Stands for "no velocity kept". A kept velocity of exactly zero reads the same, and EndHalt
    /// then gets null.
    /// </summary>
    private static readonly Vector2 NO_CACHE_VELOCITY = Vector2.Zero;
    private static readonly Template muscleYolkParts = new("muscleYolkGO", o => o.Add(FruitCountdown.Make(above: 24)));

    public TransformationState muscleYolkInitialState = TransformationState.SMALL;
    /// <summary>The longest that he falls while he shrinks.</summary>
    public float fallingTimeout = 1;
    public float smallBlinkingTime = 2;
    public int transformationFruitsNeeded = 10;

    public SceneObject? muscleYolkGO;
    /// <summary>
    /// The target is NONE outside a change. While he grows, current is SMALL and target is BIG;
    /// current moves only at the end.
    /// </summary>
    public TransformationState muscleYolkCurrentState, muscleYolkTargetState;
    public SmallState muscleYolkSmallState;
    public BigState muscleYolkBigState;
    public bool isSmallStateInvulnerable;
    public int transformationCurrentFruits;
    private Vector2 muscleYolkCachedVelocity;
    private Tween? nextPhase, blinkEnd;

    public void ActivateMuscleYolk()
    {
        // The parts go on before the size is set, and setting SMALL already empties the bar and
        // refills his jumps.
        muscleYolkGO = PutOn(muscleYolkParts, SpecialCharactersController.SpecialCharacter.MUSCLE_YOLK);
        ChangeMuscleYolkState(muscleYolkInitialState);
    }

    public void DeactivateMuscleYolk()
    {
        // Comes first, while the parts that own the attack's delays are still on. It also calls
        // EndHalt, which frees him if he is taken off in the middle of growing or shrinking, since
        // MuscleYolkResetAll only clears the phases.
        AbortMuscleYolkAttack();
        EndSmallStateBlink();
        MuscleYolkResetAll();
        TakeOff(ref muscleYolkGO);
    }

    public TransformationState GetCurrentMuscleTransformationState() => muscleYolkCurrentState;

    /// <summary>
    /// Both tests are needed: NONE differs from either size, so the second alone would report a
    /// change whenever he is at rest.
    /// </summary>
    public bool IsMuscleYolkTransforming()
        => muscleYolkTargetState != TransformationState.NONE && muscleYolkTargetState != muscleYolkCurrentState;

    public bool IsMuscleYolkBigState() => muscleYolkCurrentState == TransformationState.BIG && IsCurrentCharacterMuscleYolk();
    public bool IsMuscleYolkSmallState() => muscleYolkCurrentState == TransformationState.SMALL && IsCurrentCharacterMuscleYolk();
    public bool IsMuscleYolkSmallInvulnerable() => isSmallStateInvulnerable;

    public bool IsMuscleYolkInvulnerable()
        => IsCurrentCharacterMuscleYolk() && (isMuscleYolkAttacking || IsMuscleYolkTransforming() || isSmallStateInvulnerable);

    public bool CanMuscleYolkTransform()
        => IsCurrentCharacterMuscleYolk() && !IsMuscleYolkTransforming() && !isMuscleYolkAttacking && !isMuscleYolkPreparing
            && IsAlive() && !beaming;

    // ---- the fruit bar

    public bool CanMuscleYolkFillFruitBar() => IsMuscleYolkSmallState() && !IsMuscleYolkTransforming();
    /// <summary>
    /// The cast keeps the fraction: 3 of 10 gives 0.3, where whole numbers would give 0 until the
    /// bar is full.
    /// </summary>
    public float GetFruitFillAmount() => Math.Clamp((float)transformationCurrentFruits / transformationFruitsNeeded, 0, 1);
    public bool HaveEnoughFruitsForTransformationBig() => transformationCurrentFruits >= transformationFruitsNeeded;
    public bool ShouldShowMuscleYolkFruitBar() => IsCurrentCharacterMuscleYolk();
    public bool IsFruitCoundownNumberValid(int number)
        => FruitCountdown.IsFruitCoundownNumberValid(number, transformationFruitsNeeded);
    public int GetFruitCountNumber() => transformationFruitsNeeded - transformationCurrentFruits;
    public void ResetFruitsTransformation() => transformationCurrentFruits = 0;

    private void AddFruitTransformation(int numberFruits)
    {
        // Capped at the price: 8 and 5 more make 10, not 13, so GetFruitCountNumber doesn't fall
        // below 0.
        transformationCurrentFruits = Math.Min(transformationCurrentFruits + numberFruits, transformationFruitsNeeded);
        // He pays when he grows. A bar that fills while he can't stays full until the next fruit.
        if (HaveEnoughFruitsForTransformationBig() && CanMuscleYolkTransform())
        {
            // The count is not emptied here. It stays at 10 while he is big, and
            // StartMuscleYolkSmallState clears it when he shrinks.
            PayFruit(transformationFruitsNeeded);
            StartMuscleYolkSmallToBigTransformation();
        }
        onAddFruitsMuscleEvent?.Invoke();
        UpdateFruitCountdown();
    }

    private void UpdateFruitCountdown()
        => muscleYolkGO?.GetInChildren<FruitCountdown>()!.Show(GetFruitCountNumber(), transformationFruitsNeeded);

    // ---- growing and shrinking

    public void StartMuscleYolkSmallToBigTransformation() => CheckMuscleYolkTransform(TransformationState.BIG, immediate: false);
    public void StartMuscleYolkBigToSmallTransformation()
        => CheckMuscleYolkTransform(TransformationState.SMALL, immediate: false);

    /// <summary>For testers: to the other size.</summary>
    public void TestMuscleYolkTransform()
        => CheckMuscleYolkTransform(
            IsMuscleYolkBigState() ? TransformationState.SMALL : TransformationState.BIG, immediate: false);

    public void CheckMuscleYolkTransform(TransformationState state, bool immediate)
    {
        // Refuses a second change while one runs, during an attack or its wind-up, when he is dead
        // or beaming, and when he has that size already.
        if (!CanMuscleYolkTransform() || state == muscleYolkCurrentState) return;
        // Wipes the velocity of an earlier change. Only growing stores a new one, so shrinking and
        // an immediate change end with none to restore.
        muscleYolkCachedVelocity = NO_CACHE_VELOCITY;
        if (state == TransformationState.SMALL) ExecuteMuscleYolkTransformSmall(immediate);
        else if (state == TransformationState.BIG) ExecuteMuscleYolkTransformBig(immediate);
    }

    private void ExecuteMuscleYolkTransformBig(bool immediate)
    {
        if (!BeginTransformation(TransformationState.BIG, immediate)) return;
        // Has to be read before the halt; it is what he gets back when he is big.
        muscleYolkCachedVelocity = rb.Velocity;
        Halt(Freeze.All);
        muscleYolkBigState = BigState.START;
        SoundManager.instance.playSound("muscle_power_up", specialVolume);
        NextPhaseIn(GetBigStateTime(BigState.START), MuscleYolkTransformBigGrounded);
    }

    private void MuscleYolkTransformBigGrounded()
    {
        ReplenishJumpCount();
        EndMuscleYolkTransformation();
    }

    private void ExecuteMuscleYolkTransformSmall(bool immediate)
    {
        if (!BeginTransformation(TransformationState.SMALL, immediate)) return;
        Halt(Freeze.All);
        muscleYolkSmallState = SmallState.HIT;
        SoundManager.instance.playSound("muscle_power_down", specialVolume);
        NextPhaseIn(GetSmallStateTime(SmallState.HIT), MuscleYolkTransformSmallFalling);
    }

    private void MuscleYolkTransformSmallFalling()
    {
        // Frees X and Y again but still holds the angle, so he can drop to the floor after the
        // hit.
        Halt(Freeze.Angle);
        muscleYolkSmallState = SmallState.FALLING;
        // The timeout is a limit, not the usual end: a landing that calls the next phase earlier
        // replaces this delay, because NextPhaseIn kills the one before.
        NextPhaseIn(fallingTimeout, MuscleYolkTransformSmallGrounded);
    }

    private bool IsMuscleYolkTransforSmallGrounded()
        => muscleYolkSmallState == SmallState.FALLING && IsGrounded(GroundedCollisionCheck.LENIENT);

    private void MuscleYolkTransformSmallGrounded()
    {
        Halt(Freeze.X | Freeze.Angle);
        currentPlayerAnimator.ResetTransformationAnimations();
        muscleYolkSmallState = SmallState.GROUNDED;
        NextPhaseIn(GetSmallStateTime(SmallState.GROUNDED), EndMuscleYolkTransformation);
    }

    /// <summary>False when it is over already.</summary>
    private bool BeginTransformation(TransformationState target, bool immediate)
    {
        currentPlayerAnimator.ResetTransformationAnimations();
        muscleYolkTargetState = target;
        // The target is set first, because EndMuscleYolkTransformation returns at once unless a
        // change is under way.
        if (immediate) EndMuscleYolkTransformation();
        return !immediate;
    }

    private void NextPhaseIn(float seconds, Action phase)
    {
        nextPhase?.Kill();
        // The delay hangs on the player and not on muscleYolkGO, so taking the parts off would not
        // stop it; ClearPhases has to kill it.
        nextPhase = LaterInPose(this, seconds, phase);
    }

    public void EndMuscleYolkTransformation()
    {
        // Makes a second call harmless: after the first one the target is NONE.
        if (!IsMuscleYolkTransforming()) return;
        EndHalt(muscleYolkCachedVelocity == NO_CACHE_VELOCITY ? null : muscleYolkCachedVelocity);
        ChangeMuscleYolkState(muscleYolkTargetState);
        // Last, because it resets the target that the line above still reads.
        ClearPhases();
    }

    public void ChangeMuscleYolkState(TransformationState state)
    {
        muscleYolkCurrentState = state;
        if (state == TransformationState.SMALL) StartMuscleYolkSmallState();
        ReplaceStillPicture();
    }

    public void MuscleYolkResetAll()
    {
        ClearPhases();
        ResetFruitsTransformation();
    }

    private void ClearPhases()
    {
        nextPhase?.Kill();
        muscleYolkTargetState = TransformationState.NONE;
        muscleYolkSmallState = SmallState.NONE;
        muscleYolkBigState = BigState.NONE;
    }

    /// <summary>Nothing threatens him on the first floor.</summary>
    private bool ShouldSmallStateBeInvulnerable() => firstJump;

    private void StartMuscleYolkSmallState()
    {
        // Runs on activation too, if he starts small, so he begins with an empty bar and full
        // jumps.
        ResetFruitsTransformation();
        ReplenishJumpCount();
        if (!ShouldSmallStateBeInvulnerable()) return;
        isSmallStateInvulnerable = true;
        playerEffects.StartBlinking();
        // Without this, an older delay could end the new blink before its smallBlinkingTime is
        // over.
        blinkEnd?.Kill();
        blinkEnd = LaterInPose(this, smallBlinkingTime, EndSmallStateBlink);
    }

    private void EndSmallStateBlink()
    {
        // Deactivation calls this whether he blinks or not; with no blink of his own running, the
        // effect is left alone.
        if (!isSmallStateInvulnerable) return;
        blinkEnd?.Kill();
        isSmallStateInvulnerable = false;
        EndBlinkingUnlessNeeded();
    }
}
