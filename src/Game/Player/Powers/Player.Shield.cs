namespace Plinder;

/// <summary>A shield takes the blows that would kill him, and after each he is out of harm's way for a moment.</summary>
public sealed partial class Player
{
    public bool isShieldActive;
    /// <summary>The moment after a blow.</summary>
    public bool isPlayerInvulnerable;
    private float invulnerableTimer, invulnerableTotalTime;
    private PowerUpShield? _powerUpShield;

    public bool IsShieldActive() => isShieldActive || isPlayerInvulnerable;
    public bool IsShieldInvulnerable() => isPlayerInvulnerable;
    public bool IsInvulnerableTimerActive() => isPlayerInvulnerable && invulnerableTotalTime > 0;

    /// <summary>Enemies take the bubble for him, but what strikes it does not reach the shield inside.</summary>
    public bool CanHitShield()
        => _powerUpShield.Exists() && !_powerUpShield.IsInvulnerable() && !isPlayerInvulnerable && !inBubble;

    private bool ShieldHasLives => _powerUpShield.Exists() && !_powerUpShield.HaveNoMoreLives();

    private static int ShieldLives(Power kind) => kind switch
    {
        Power.shield => 1,
        Power.super_shield => 3,
        Power.shield_x5 => 5,
        _ => 0,
    };

    /// <summary>True when this is a shield, and has gone into the one that is up.</summary>
    private bool AddToShield(Power kind)
    {
        if (ShieldLives(kind) == 0 || !IsPowerupActive(Power.shield)) return false;
        if (!ShieldHasLives)
        {
            // The old shield is breaking up and would take the new lives along: it makes way for a new one.
            LowerShield();
            return false;
        }
        _powerUpShield!.IncreaseLives(ShieldLives(kind));
        return true;
    }

    private void RaiseShield(int lives)
    {
        _powerUpShield = PowerUpShield.Template.Copy(null, Position).Get<PowerUpShield>()!;
        _powerUpShield.init(lives);
        isShieldActive = true;
    }

    private void LowerShield()
    {
        currentActivePowerups.Remove(Power.shield);
        if (_powerUpShield.Exists()) _powerUpShield.Object.Destroy();
        isShieldActive = false;
    }

    public void EndShieldPowerup()
    {
        LowerShield();
        EndShieldInvulnerable();
    }

    public void HitShield()
    {
        if (!CanHitShield()) return;
        currentHorizontalVelocity = -rb.Velocity.X;
        SetSpeedX(currentHorizontalVelocity);
        StartShieldInvulnerable();
        playerEffects.StartBlinking();
        _powerUpShield!.Hit();
    }

    public void StartShieldInvulnerable()
    {
        isPlayerInvulnerable = true;
        invulnerableTotalTime = PowerUpShield.invulnerabilityTime;
    }

    public void EndShieldInvulnerable()
    {
        isPlayerInvulnerable = false;
        invulnerableTimer = invulnerableTotalTime = 0;
        EndBlinkingUnlessNeeded();
        EndProtection();
    }

    private void ShieldInvulnerableTimer()
    {
        if (!IsInvulnerableTimerActive()) return;
        invulnerableTimer += Clock.Step;
        if (invulnerableTimer < invulnerableTotalTime) return;
        if (!ShieldHasLives) LowerShield();
        EndShieldInvulnerable();
    }
}
