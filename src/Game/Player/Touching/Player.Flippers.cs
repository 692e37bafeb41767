/*
 * Tells the rest of the player whether he touches a flipper, which one, and whether one is
 * throwing him. Wall hits set or clear a flag for each heel; a touch names the flipper at once,
 * but when both heels have left, a timer runs and its end forgets the flipper. A throw is a second
 * state with a timer of its own. FlipperChecks moves both timers on by Clock.Delta and has to be
 * called regularly, or neither state ends by itself. ResetFlipperParams drops everything at once.
 */
namespace Plinder;

/// <summary>
/// Which flipper he touches, and whether one has just thrown him. In both cases a tap is the flipper's, not a jump.
/// </summary>
public sealed partial class Player
{
    /// <summary>Seconds for which a touch is remembered, and for which a throw keeps his jumps from coming back.</summary>
    private const float touchFlipperTotalTime = 0.1f, impulseFlipperTotalTime = 0.05f;

    /// <summary>Set by the first flipper of a level.</summary>
    public bool debugFlippers;
    public bool isTouchingFlipper, impulseFlipperActive;
    private Flipper? touchedFlipper;
    private bool leftHeelTouchFlipper, rightHeelTouchFlipper, touchFlipperTimerActive;
    private float touchFlipperTimer, impulseFlipperTimer;

    public bool AreFlipperOnThisLevel() => debugFlippers || Level.currentTheme == Level.Theme.Casino;
    public bool IsTouchingThisFlipper(Flipper possibleFlipper) => isTouchingFlipper && touchedFlipper == possibleFlipper;
    public bool AreHeelsTouchingFlipper() => leftHeelTouchFlipper || rightHeelTouchFlipper;
    public bool IsGettingImpulsedByFlipper() => impulseFlipperActive;

    private void FlipperChecks()
    {
        CheckTouchFlipperTimer();
        CheckImpulsedByFlipper();
    }

    public void ResetFlipperParams()
    {
        ResetTouchFlipper();
        EndImpulseFlipper();
    }

    // ---- touching

    private void CheckLeftSideVerticalFlippers(Hit lower, Hit upper) => CheckVerticalFlippers(Heels.Side.LEFT, lower, upper);
    private void CheckRightSideVerticalFlippers(Hit lower, Hit upper) => CheckVerticalFlippers(Heels.Side.RIGHT, lower, upper);

    private void CheckVerticalFlippers(Heels.Side side, Hit lower, Hit upper)
    {
        // A lower hit on something that is no vertical flipper does not settle it: the upper hit
        // is then asked too. If both find one, the lower wins.
        if ((lower.Object?.Get<VerticalFlipper>() ?? upper.Object?.Get<VerticalFlipper>()) is { } flipper)
            EnterTouchFlipper(side, flipper);
        else ExitTouchFlipper(side);
    }

    public void EnterTouchFlipper(Heels.Side heelSide, Flipper flipper)
    {
        // Either heel replaces the remembered flipper, so with the heels on two of them the latest
        // touch counts. This also stops the timer that an earlier exit left running.
        StartTouchFlipper(flipper);
        HeelTouchesFlipper(heelSide) = true;
    }

    public void ExitTouchFlipper(Heels.Side heelSide)
    {
        HeelTouchesFlipper(heelSide) = false;
        // Repeated exits leave the time already counted alone, so calling this on each check does
        // not prolong the memory.
        if (!AreHeelsTouchingFlipper()) touchFlipperTimerActive = true;
    }

    private ref bool HeelTouchesFlipper(Heels.Side side)
        => ref side == Heels.Side.LEFT ? ref leftHeelTouchFlipper : ref rightHeelTouchFlipper;

    public void StartTouchFlipper(Flipper flipper)
    {
        (touchedFlipper, isTouchingFlipper) = (flipper, true);
        EndFlipperTimer();
    }

    public void EndTouchFlipper()
    {
        (touchedFlipper, isTouchingFlipper) = (null, false);
        EndFlipperTimer();
    }

    public void ResetTouchFlipper()
    {
        leftHeelTouchFlipper = rightHeelTouchFlipper = false;
        EndTouchFlipper();
    }

    public void EndFlipperTimer() => (touchFlipperTimerActive, touchFlipperTimer) = (false, 0);

    private void CheckTouchFlipperTimer()
    {
        if (!touchFlipperTimerActive) return;
        touchFlipperTimer += Clock.Delta;
        // With frames of 0.03 seconds the time goes 0.03, 0.06, 0.09, 0.12, and the fourth frame
        // forgets the flipper.
        if (touchFlipperTimer > touchFlipperTotalTime) EndTouchFlipper();
    }

    // ---- being thrown

    public void StartImpulseFlipper() => impulseFlipperActive = true;
    public void EndImpulseFlipper() => (impulseFlipperActive, impulseFlipperTimer) = (false, 0);

    private void CheckImpulsedByFlipper()
    {
        if (!impulseFlipperActive) return;
        impulseFlipperTimer += Clock.Delta;
        if (impulseFlipperTimer > impulseFlipperTotalTime) EndImpulseFlipper();
    }
}
