/*
 * Takes powers away from the player and tidies up what they have left. UpdatePowerupTimers and
 * UpdateDraining, both called by FrameStep, watch the clock; EndAllPowerups serves a death, and
 * RemoveAllPowerups builds on it to clear the rest. They lead to one ending method per kind, which
 * mostly goes through End to strike the kind from currentActivePowerups and empty the slot if it
 * shows that kind. EndProtection comes after End, because it asks which protections are still
 * active before it undoes the effects they share.
 */
using static Plinder.FruitMachineWheelItem;

namespace Plinder;

/// <summary>How his power-ups end: by their time, by his death, or all at once.</summary>
public sealed partial class Player
{
    public const float MAGNET_TIME = 30, INVINCIBLE_TIME = 20, GRAPPLING_HOOK_TIME = 30, GRAPPLING_HOOK_DD_TIME = 30;
    /// <summary>The invincibility that drains lasts so long without a fruit or an enemy.</summary>
    public const float _maxTimeNoFruit = 8;
    /// <summary>So many seconds before its end a power-up flickers in the slot.</summary>
    public const float warnsAt = 3;
    private const float magnetRadius = 80;

    /// <summary>Seconds that are left; 0 when it does not run.</summary>
    public float invincibleTimer, magnetTimer, grapplingHookTimer;
    /// <summary>
    /// Counts up from 0, unlike the timers above, which count down.
    /// </summary>
    public float timeNoFruit;
    /// <summary>One of them has been started, at some time.</summary>
    private bool _powerTimed;
    /// <summary>
    /// While it exists the draining has begun; UpdateDraining takes a missing meter as the sign to
    /// start a new count.
    /// </summary>
    private DrainingMeter? _drainingMeter;

    // ---- time

    /// <summary>The slot goes on showing these while they run.</summary>
    public static bool isPowerUpTimed(Power kind) => kind is Power.invincible or Power.magnet;
    public bool ShouldPowerBeTimed() => _powerTimed && !Globals.IsTestPowerUpActive();
    /// <summary>
    /// Time stands still while the camera is on another screen or he flies in the suit, so neither
    /// costs him any of a timed power.
    /// </summary>
    public bool ShouldPowerUpTimersBePaused() => gameCamera is { isOnOtherScreen: true } || IsPowerupActive(Power.ironsuit);

    private void UpdatePowerupTimers()
    {
        if (!Clock.Runs) return;
        // Stands before the questions about time, so the magnet goes on pulling and sparkling
        // while the timers are paused.
        if (IsPowerupActive(Power.magnet))
        {
            magnatiseFruit(magnetRadius);
            addMagnetParticle();
        }
        if (!ShouldPowerBeTimed()) return;
        if (ShouldPowerUpTimersBePaused())
        {
            Scene.Log.Line("TIMERS PAUSED!!!!");
            return;
        }
        if (RunsOut(ref invincibleTimer, SelectionType.invicible)) EndInvinciblePowerup();
        if (RunsOut(ref magnetTimer, SelectionType.magnet)) EndMagnetPowerup();
        if (RunsOut(ref grapplingHookTimer, SelectionType.grappling_hook)) EndGrapplingHookPowerup();
        // A hook renewed during its warning has more than 3 seconds again, so the flicker must
        // stop.
        if (grapplingHookTimer > warnsAt) SlotShowing(SelectionType.grappling_hook)?.StopFlicker();
    }

    /// <summary>
    /// True only in the frame in which the timer runs out, since one that is already at 0 or below
    /// is turned away first. The flicker likewise starts once, on crossing the mark: from 3.01 to
    /// 2.99 it starts, from 2.99 to 2.97 it does not.
    /// </summary>
    private bool RunsOut(ref float timer, SelectionType shownAs)
    {
        if (timer <= 0) return false;
        float before = timer;
        timer -= Clock.Delta;
        if (timer <= warnsAt && before > warnsAt) SlotShowing(shownAs)?.startFlicker();
        return timer <= 0;
    }

    /// <summary>
    /// Null without a slot, or when the slot shows another kind. Callers can thus use ?. and leave
    /// alone what he has put by.
    /// </summary>
    private static EmptySlot? SlotShowing(SelectionType kind)
        => EmptySlot.instance is { } slot && slot.IsPowerUpDisplayedOfType(kind) ? slot : null;

    /// <summary>
    /// Does not ask ShouldPowerUpTimersBePaused: only the meter's own pause holds this count. The
    /// first frame makes the meter and sets the count to 0; the power ends once the count is above
    /// 8.
    /// </summary>
    private void UpdateDraining()
    {
        if (!IsInvincibleDraining()) return;
        if (!_drainingMeter.Exists())
        {
            _drainingMeter = DrainingMeter.Template.Copy(null, Position).Get<DrainingMeter>()!;
            _drainingMeter.init(_maxTimeNoFruit);
            timeNoFruit = 0;
        }
        if (!_drainingMeter.paused) timeNoFruit += Clock.Delta;
        if (timeNoFruit > _maxTimeNoFruit) EndInvincibleDrainingPowerup();
    }

    /// <summary>Whatever has fed it, the count begins anew.</summary>
    public void AddInvincibleDrainingTime(float extraTime)
    {
        timeNoFruit = 0;
        EmptySlot.instance?.HighlightEffect();
    }

    // ---- all together

    /// <summary>Unless he has died: also those that outlive a death. Only his pets stay with him.</summary>
    public void RemoveAllPowerups(bool playerDied)
    {
        if (!playerDied)
        {
            // Must come before EndAllPowerups, which would turn a lasting hook into a plain one.
            // EndGrapplingHookPowerup strikes out both kinds, so nothing is left to turn.
            if (HasHookPower) EndGrapplingHookPowerup();
            foreach (var worn in (WornPowerUp?[])[bouncingShotGunObject, infiniteJumpObject, _petEnemyCloud])
                if (worn.Exists()) worn.TakeOff();
        }
        EndAllPowerups();
        // Last, because EndAllPowerups may just have added a plain kind in exchange for a lasting
        // one.
        if (!playerDied) currentActivePowerups.Clear();
    }

    /// <summary>What a death does. Pets, the skirt and whatever has hearts see to themselves.</summary>
    public void EndAllPowerups()
    {
        if (IsPowerupActive(Power.shield)) EndShieldPowerup();
        if (IsPowerupActive(Power.magnet)) EndMagnetPowerup();
        EndIronsuitPowerup();
        if (IsInvinciblePowerUp()) EndInvinciblePowerup();
        if (IsInvincibleDoubleJump()) EndInvincibleDoubleJumpPowerup();
        if (IsCloudPetActive()) EndCloudPetPowerup();
        if (IsBouncingShotActive()) EndBouncingShotPowerup();
        if (IsFruitPetActive()) EndFruitPetPowerup();
        if (IsInvincibleBubbleActive()) EndInvincibleBubblePowerup();
        if (IsPowerupActive(Power.grappling_hook)) EndGrapplingHookPowerup();
        EndMultiplePetsPowerup();
        if (IsPowerupActive(Power.infinite_jump)) EndInvincibleInfiniteJumpPowerup();
        // A lasting kind becomes the plain one and so survives this death but not as a lasting
        // one. This has to follow the checks for the plain kinds above, or the new one would be
        // ended in the same call.
        if (currentActivePowerups.Remove(Power.cloud_pet_dd)) AddActivePowerup(Power.cloud_pet);
        // Reached with success only if the plain hook was not active as well, for
        // EndGrapplingHookPowerup above removes both.
        if (currentActivePowerups.Remove(Power.grappling_hook_dd))
        {
            AddActivePowerup(Power.grappling_hook);
            // What he has put by meanwhile is not pushed out.
            if (EmptySlot.instance is { HasPowerUp: false } slot) slot.UpdatePowerup(SelectionType.grappling_hook);
        }
        if (IsInvincibleDraining()) EndInvincibleDrainingPowerup();
    }

    // ---- one by one

    private void End(Power kind, SelectionType shownAs, string? line = null)
    {
        if (line != null) Scene.Log.Line(line);
        currentActivePowerups.Remove(kind);
        SlotShowing(shownAs)?.reset();
    }

    /// <summary>One protection is over. What another one still needs stays.</summary>
    private void EndProtection()
    {
        // If the draining kind ends while plain invincibility still runs, the rainbow stays, and
        // so do the passable enemies. For this to work the ended kind must already be out of the
        // active ones.
        if (!IsInvinciblePowerUp() && !IsInvincibleDraining()) playerEffects.EndRainbow();
        if (!IsInvincible() && !isPlayerInvulnerable) EndInvincibility();
    }

    public void EndInvincibility() => ClearPassableEnemies();

    public void EndInvinciblePowerup()
    {
        // Matters when something other than time ends it: at 0 RunsOut turns it away, and it is
        // not ended a second time.
        invincibleTimer = 0;
        End(Power.invincible, SelectionType.invicible, "END INVINCIBLE");
        EndProtection();
    }

    public void EndInvincibleDrainingPowerup()
    {
        if (_drainingMeter.Exists()) _drainingMeter.DestroyAndCleanup();
        // Forgotten so that the next draining starts with a fresh meter and a count of 0.
        _drainingMeter = null;
        End(Power.invincible_draining, SelectionType.invincible_draining, "end invincible draining");
        EndProtection();
    }

    public void EndMagnetPowerup()
    {
        magnetTimer = 0;
        if (_fruitMagnetAnim.Exists()) _fruitMagnetAnim.Object.Destroy();
        End(Power.magnet, SelectionType.magnet);
    }

    public void EndGrapplingHookPowerup()
    {
        grapplingHookTimer = 0;
        // The hook itself is let go while the power is still active; only then are the kinds
        // struck out. The blinking comes last because it asks whether he still has a hook.
        TemporaryEndGrapplingHook(shouldDropDown: true);
        currentActivePowerups.Remove(Power.grappling_hook_dd);
        End(Power.grappling_hook, SelectionType.grappling_hook, "END GRAPPLING");
        EndProtection();
        EndBlinkingUnlessNeeded();
    }

    public void EndInvincibleDoubleJumpPowerup()
    {
        End(Power.invincible_double_jump, SelectionType.invincible_double_jump, "END INV DOUBLE JUMP");
        EndProtection();
        if (_invincibleDoubleJump.Exists()) _invincibleDoubleJump.Disappear();
        _invincibleDoubleJump = null;
    }

    public void EndBouncingShotPowerup()
    {
        // Takes the lasting kind as well, so no bouncing shot remains once the gun has gone.
        EndBouncingShotDD();
        End(Power.bouncing_shot, SelectionType.bouncing_shot, "END BOUNCING SHOT");
        if (bouncingShotGunObject.Exists()) bouncingShotGunObject.PlayDestroyAnim();
        bouncingShotGunObject = null;
    }

    public void EndInvincibleBubblePowerup()
    {
        TemporaryPopInvincibleBubble();
        End(Power.invincible_bubble, SelectionType.invincible_bubble, "END INV BUBBLE");
        EndProtection();
        playerEffects.EndBubbles();
    }

    public void EndInvincibleInfiniteJumpPowerup()
    {
        End(Power.infinite_jump, SelectionType.infinite_jump, "end infinite jump powerup");
        EndProtection();
    }

    /// <summary>
    /// Empties the slot only. The kind stays active until EndPetCloud strikes it out.
    /// </summary>
    public void EndCloudPetPowerup() => SlotShowing(SelectionType.cloud_pet)?.reset();
    public void EndFruitPetPowerup() => End(Power.fruit_pet, SelectionType.fruit_pet);
    public void EndMultiplePetsPowerup() => currentActivePowerups.Remove(Power.multiple_pets);

    /// <summary>A shield's hit, the hook and the small muscle yolk share the one blink.</summary>
    private void EndBlinkingUnlessNeeded()
    {
        // The blink stops only when none of the three needs it, so a hook that ends during a
        // shield's hit leaves him blinking.
        if (!isPlayerInvulnerable && !HasHookPower && !IsMuscleYolkSmallInvulnerable()) playerEffects.EndBlinking();
    }

    // ---- said by a pet or a piece of gear when it goes

    public void EndInfiniteJump() => currentActivePowerups.Remove(Power.infinite_jump);
    /// <summary>
    /// This and its neighbours only strike out the kind. The slot and the shared effects are left
    /// to the longer endings above.
    /// </summary>
    public void EndInfiniteJumpDD() => currentActivePowerups.Remove(Power.infinite_jump_dd);
    public void EndBouncingShotDD() => currentActivePowerups.Remove(Power.bouncing_shot_dd);
    public void EndPetEnemy() => currentActivePowerups.Remove(Power.pet_enemy);
    public void EndPetEnemyDD() => currentActivePowerups.Remove(Power.pet_enemy_dd);
    public void EndPetCloud() => currentActivePowerups.Remove(Power.cloud_pet);
    public void EndPetCloudDD() => currentActivePowerups.Remove(Power.cloud_pet_dd);
    public void EndPetFruit() => currentActivePowerups.Remove(Power.fruit_pet);
    public void EndPetFruitDD() => currentActivePowerups.Remove(Power.fruit_pet_dd);
    public void EndPetIce() => currentActivePowerups.Remove(Power.pet_ice);
    public void EndPetIceDD() => currentActivePowerups.Remove(Power.pet_ice_dd);
}
