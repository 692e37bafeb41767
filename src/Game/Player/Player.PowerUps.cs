namespace Plinder;

/// <summary>
/// Where power-ups, special characters, cables and flippers take hold of the player. The calls stand where the game makes
/// them; an unfinished one has no body yet and does nothing.
/// </summary>
public sealed partial class Player
{
    public readonly List<Power> currentActivePowerups = [];
    public bool isShieldActive, isPlayerInvulnerable, isFiringFruit, isMuscleYolkPreparing;
    public bool isTouchingFlipper, impulseFlipperActive, flowerJumpNoGravity, flowerEat;
    public Component? cableIn;

    public bool IsPowerupActive(Power kind) => currentActivePowerups.Contains(kind);
    public bool IsAnyPowerupActive() => currentActivePowerups.Count > 0;
    public bool IsShieldActive() => isShieldActive || isPlayerInvulnerable;
    public bool IsInCable() => cableIn.Exists();
    public bool IsInvincible()
        => IsPowerupActive(Power.invincible) || IsPowerupActive(Power.invincible_draining)
            || IsPowerupActive(Power.invincible_bubble) && inBubble;

    /// <summary>No death, no solver, no colliders: carried by something else.</summary>
    public void EnableInvulnerable()
    {
        invulnerable = true;
        rb.Velocity = default;
        rb.Spin = 0;
        rb.Type = BodyType.Kinematic;
        disableColliders();
    }

    public void DisableInvulnerable()
    {
        invulnerable = false;
        rb.Type = BodyType.Dynamic;
        enableColliders();
    }

    public void DisableFlowerNoGravity()
    {
        flowerJumpNoGravity = false;
        rb.GravityScale = DEFAULT_GRAVITY_SCALE;
    }

    private bool CanJumpOutOfCable() => true;
    private bool CanMuscleYolkAttack() => false;
    private bool IsMuscleYolkTransforming() => false;
    private bool ShrinkInsteadOfDying() => false;
    private static bool IsSpikeNewEnemy(SceneObject spike) => spike.Get<SpikeIsEnemy>() != null;
    private static bool ShouldNewEnemyKillPlayer(SceneObject enemy) => true;

    /// <summary>What his grappling hook holds on to.</summary>
    public SceneObject? GetGrapplingHookAttachedObject() => null;
    public void TemporaryEndGrapplingHook(bool shouldDropDown) { }

    /// <summary>All of them, whether or not they outlive a death.</summary>
    public void RemoveAllPowerups(bool playerDied) => currentActivePowerups.Clear();

    partial void HitShield();
    partial void EndAllPowerups();
    partial void FireBouncingShot();
    partial void ShowLastJumpPowers();
    partial void FillFruitBars(int numberFruits);
    partial void TakeAwayDoubleJumpInvincibility();
    partial void TemporaryPopInvincibleBubble();
    partial void UpdateGrapplingHook(bool held);
    partial void LeaveCable();
    partial void ClearFlipperState();
    partial void SuperYolkJumping();
    partial void EndMuscleYolkTransformation();
    partial void CheckMuscleYolkAttack(SceneObject thing);
    partial void StompFreeze();
    partial void TouchWhileInvincible(SceneObject thing);
    partial void HitBreakable(SceneObject thing);
}
