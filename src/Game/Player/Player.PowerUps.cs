/*
 * Keeps the list of running power-ups, which most of the Is...Active questions read.
 * triggerPowerUp is the way in: it ignores a kind that already runs, ends those that the rules
 * exclude, raises the event, starts the effect and only then lists the kind. The End methods take
 * kinds off the list again, together with their effects. Shield flags and the invulnerable state
 * stand beside the list and are not derived from it.
 */
namespace Plinder;

/// <summary>The power-ups that he has, and how each of them starts.</summary>
public sealed partial class Player
{
    /// <summary>Which of the running power-ups end when this one starts.</summary>
    public readonly record struct PowerupCompatibility(
        Power powerup, bool removeShield, bool removeMagnet, bool removeIronsuit, bool removeInvincibility);

    /// <summary>A power-up is about to start.</summary>
    public static event Action<Power>? onTriggerPowerUp;

    /// <summary>In the order in which they came. All shields stand here as <see cref="Power.shield"/>.</summary>
    public readonly List<Power> currentActivePowerups = [];
    /// <summary>Empty: all go together.</summary>
    public readonly List<PowerupCompatibility> powerupCompatibilities = [];
    public required PlayerEffects playerEffects;

    public bool IsPowerupActive(Power kind) => currentActivePowerups.Contains(kind);
    public bool IsAnyPowerupActive() => currentActivePowerups.Count > 0;
    public bool IsInvincibleBubbleActive() => IsPowerupActive(Power.invincible_bubble);
    public bool IsBouncingShotActive() => IsPowerupActive(Power.bouncing_shot);
    public bool IsBouncingShotDDActive() => IsPowerupActive(Power.bouncing_shot_dd);
    public bool IsCloudPetActive() => IsPowerupActive(Power.cloud_pet);
    public bool IsCloudPetDDActive() => IsPowerupActive(Power.cloud_pet_dd);
    public bool IsFruitPetActive() => IsPowerupActive(Power.fruit_pet);
    public bool IsFruitPetDDActive() => IsPowerupActive(Power.fruit_pet_dd);
    public bool IsInvincibleDoubleJump() => IsPowerupActive(Power.invincible_double_jump);
    public bool IsInvinciblePowerUp() => IsPowerupActive(Power.invincible);
    public bool IsInvincibleDraining() => IsPowerupActive(Power.invincible_draining);
    public bool IsInfiniteJump() => IsPowerupActive(Power.infinite_jump) || IsPowerupActive(Power.infinite_jump_dd);

    /// <summary>A tester's power-up comes two seconds after each start.</summary>
    private void TestPowerUp()
    {
        if (Globals.IsTestPowerUpActive()) After(2, () => triggerPowerUp(Globals.testPowerUp));
    }

    /// <summary>Starts one. <see cref="Power.none"/> ends them all.</summary>
    public void triggerPowerUp(Power powerType)
    {
        if (powerType == Power.none)
        {
            RemoveAllPowerups(playerDied: false);
            return;
        }
        // A second start of a listed kind does nothing: no event, no second entry.
        if (IsPowerupActive(powerType)) return;
        // The new kind is not in the list yet, so its rule can end only what ran before it. Those
        // who hear the event do not find it there either.
        CheckPowerupCompatibilities(powerType);
        onTriggerPowerUp?.Invoke(powerType);
        Activate(powerType);
        AddActivePowerup(powerType);
    }

    /// <summary>
    /// Ask for Power.shield to find any of the three; super_shield and shield_x5 are not entered
    /// under their own names.
    /// </summary>
    private void AddActivePowerup(Power kind) => currentActivePowerups.Add(kind is Power.super_shield or Power.shield_x5 ? Power.shield : kind);

    private void CheckPowerupCompatibilities(Power kind)
    {
        // PowerupCompatibility is a struct, so a kind without a rule yields the default with all
        // flags false, and nothing ends.
        var rule = powerupCompatibilities.Find(rule => rule.powerup == kind);
        if (rule.removeMagnet && IsPowerupActive(Power.magnet)) EndMagnetPowerup();
        if (rule.removeInvincibility && IsInvinciblePowerUp()) EndInvinciblePowerup();
    }

    private void Activate(Power kind)
    {
        switch (kind)
        {
            case Power.invincible or Power.invincible_draining: playerEffects.StartRainbow(); break;
        }
    }

    // ---- what follows soon

    public bool isShieldActive, isPlayerInvulnerable;
    public Vector2 ironSuitStart;

    /// <summary>
    /// Reads two flags and not the list. EnableInvulnerable sets another one, invulnerable, so a
    /// fast travel alone does not count as a shield.
    /// </summary>
    public bool IsShieldActive() => isShieldActive || isPlayerInvulnerable;
    /// <summary>
    /// The &amp;&amp; binds tighter than the ||: only the bubble needs inBubble as well, the other
    /// two protect him by being listed.
    /// </summary>
    public bool IsInvincible() => IsInvinciblePowerUp() || IsInvincibleDraining() || IsInvincibleBubbleActive() && inBubble;

    public void RemoveAllPowerups(bool playerDied)
    {
        // Must come before Clear: the End methods run only for kinds still listed, and with an
        // empty list the rainbow would go on. After a death the kinds other than magnet and
        // invincible stay listed.
        EndAllPowerups();
        if (!playerDied) currentActivePowerups.Clear();
    }

    public void EndAllPowerups()
    {
        if (IsPowerupActive(Power.magnet)) EndMagnetPowerup();
        if (IsInvinciblePowerUp()) EndInvinciblePowerup();
    }

    private void EndMagnetPowerup() => currentActivePowerups.Remove(Power.magnet);

    private void EndInvinciblePowerup()
    {
        currentActivePowerups.Remove(Power.invincible);
        playerEffects.EndRainbow();
    }

    /// <summary>No death, no solver, no colliders: carried by something else.</summary>
    public void EnableInvulnerable()
    {
        invulnerable = true;
        CancelMovement();
        rb.Type = BodyType.Kinematic;
        disableColliders();
    }

    public void DisableInvulnerable()
    {
        invulnerable = false;
        rb.Type = BodyType.Dynamic;
        enableColliders();
    }

    /// <summary>
    /// Depends on the character he plays and not on the list of power-ups.
    /// </summary>
    public bool IsGrapplingHookActive() => specialCharacter == SpecialCharactersController.SpecialCharacter.LICK;
    public SceneObject? GetGrapplingHookAttachedObject() => null;
    public void TemporaryEndGrapplingHook(bool shouldDropDown) { }
    public void TemporaryPopInvincibleBubble() { }
    public void EndIronsuitPowerup() { }
    public void CheckFruitPet(Vector2 checkpointPos, int chunkNr) { }
    public void CheckFruitPetDD(Vector2 checkpointPos, int chunkNr) { }
    public static bool isPowerUpTimed(Power kind) => kind is Power.invincible or Power.magnet;
    public void FireBouncingShot() { }

    /// <summary>
    /// C# lets such a partial method go without a body and then drops its calls, arguments
    /// included. So no argument may do work that is needed elsewhere.
    /// </summary>
    partial void UpdatePowerupTimers();
    partial void ShieldInvulnerableTimer();
    partial void HitShield();
    partial void ironSuitMovement();
    partial void AddInvincibleDrainingTime(float extraTime);
    partial void ShowLastJumpPowers();
    partial void TakeAwayDoubleJumpInvincibility();
    partial void UpdateGrapplingHook();
}
