namespace Plinder;

/// <summary>In a cable he is a spark: unseen and untouched, and moved by the <see cref="CableLine"/>.</summary>
public sealed partial class Player
{
    public const float RE_ENTER_CABLE_TIME = 0.1f;
    private const float cableVolume = 0.33f;

    /// <summary>The cable that he rides, or has just left.</summary>
    public CableLine? cableIn;

    public bool IsInCable() => cableIn.Exists();
    public bool CanEnterCable() => !IsInCable() && CanBeHeld;
    private bool IsRidingCable => cableIn != null && IsHeldBy(cableIn);
    private bool CanJumpOutOfCable() => !IsRidingCable || !cableIn!.IsPlayerOnSolid();

    public void EnterCable(CableLine cable)
    {
        SoundManager.instance.playSound("enter_electricity", cableVolume);
        SoundManager.instance.playSound("electricity_loop", cableVolume, loop: true);
        cableIn = cable;
        allowInput = leftColliding = rightColliding = false;
        if (flowerJumpNoGravity) DisableFlowerNoGravity();
        periodicFootDust.Play(false);
        ReplenishJumpCount();
        EnableInvulnerable();
        ShowSprites(false);
    }

    public void ExitCableFlags(bool immediate)
    {
        SoundManager.instance.stopSound("electricity_loop");
        SoundManager.instance.playSound("exit_electricity", 0.8f);
        ShowSprites(true);
        DisableInvulnerable();
        allowInput = true;
        currentHorizontalVelocity = HorizontalVelocity * SignOf(Object.LocalScale.X);
        if (IsInCable()) cableIn!.End();
        // In game time: after a pause he must still get clear of the cable.
        if (immediate) cableIn = null;
        else After(RE_ENTER_CABLE_TIME, ExitCableAfterDelay);
    }

    public void ExitCableAfterDelay() => cableIn = null;

    /// <summary>He jumps out.</summary>
    public void ExitCable() => ExitCableFlags(immediate: false);

    /// <summary>The cable's end throws him out.</summary>
    public void ExitCable(Vector2 finalPos, Vector2 impulseForce)
    {
        Position = finalPos;
        ExitCableFlags(immediate: false);
        rb.Velocity = impulseForce;
    }

    public void ShieldOnCable() => StartDeath(forceDeath: false);

    public void KillOnCable()
    {
        if (IsInCable()) ExitCableFlags(immediate: true);
        StartDeath(forceDeath: true);
    }
}
