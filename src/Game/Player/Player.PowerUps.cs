namespace Plinder;

/// <summary>
/// Where power-ups take hold of the player. The calls stand where the game makes them; one without a body waits for its
/// power-up and does nothing.
/// </summary>
public sealed partial class Player
{
    public readonly List<Power> currentActivePowerups = [];
    public bool isShieldActive, isPlayerInvulnerable;
    /// <summary>Where the flight in the rocket suit began.</summary>
    public Vector2 ironSuitStart;

    public bool IsPowerupActive(Power kind) => currentActivePowerups.Contains(kind);
    public bool IsAnyPowerupActive() => currentActivePowerups.Count > 0;
    public bool IsShieldActive() => isShieldActive || isPlayerInvulnerable;
    public bool IsInvincible()
        => IsPowerupActive(Power.invincible) || IsPowerupActive(Power.invincible_draining)
            || IsPowerupActive(Power.invincible_bubble) && inBubble;

    /// <summary>A tester's power-up comes two seconds after each start.</summary>
    private void TestPowerUp()
    {
        if (Globals.IsTestPowerUpActive()) After(2, () => triggerPowerUp(Globals.testPowerUp));
    }

    /// <summary>All of them, also those that outlive a death.</summary>
    public void RemoveAllPowerups(bool playerDied)
    {
        EndAllPowerups();
        if (!playerDied) currentActivePowerups.Clear();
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

    /// <summary>What his grappling hook holds on to.</summary>
    public SceneObject? GetGrapplingHookAttachedObject() => null;
    public void TemporaryEndGrapplingHook(bool shouldDropDown) { }
    public void TemporaryPopInvincibleBubble() { }
    public void EndIronsuitPowerup() { }

    /// <summary>Each checkpoint shows itself to the pet that brings fruit.</summary>
    public void CheckFruitPet(Vector2 checkpointPos, int chunkNr) { }
    public void CheckFruitPetDD(Vector2 checkpointPos, int chunkNr) { }

    partial void triggerPowerUp(Power powerType);
    partial void EndAllPowerups();
    partial void UpdatePowerupTimers();
    partial void ShieldInvulnerableTimer();
    partial void HitShield();
    partial void ironSuitMovement();
    partial void AddInvincibleDrainingTime(float extraTime);
    partial void FireBouncingShot();
    /// <summary>The star ring's rainbow, a cloud under his feet, a bubble around him.</summary>
    partial void ShowLastJumpPowers();
    partial void TakeAwayDoubleJumpInvincibility();
    /// <summary>Fires it when he hangs on the button with no jump left, and lets go with the button.</summary>
    partial void UpdateGrapplingHook();
}
