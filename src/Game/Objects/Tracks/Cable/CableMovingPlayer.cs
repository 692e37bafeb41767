namespace Plinder;

/// <summary>The spark that runs along a cable in the player's place, and meets its hazards for him.</summary>
public sealed class CableMovingPlayer : Component
{
    public const string CABLE_HAZARD_TAG = "CableHazard";

    public required CableLine cableLine;

    protected override void TriggerEntered(Collider other)
    {
        if (other.Tag != CABLE_HAZARD_TAG || !cableLine.IsPlayerActive() || Player.instance is not { } player) return;
        if (player.IsInvincible()) return;
        if (player.IsShieldActive()) player.ShieldOnCable();
        else player.KillOnCable();
    }
}
