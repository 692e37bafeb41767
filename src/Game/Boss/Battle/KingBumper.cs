namespace Plinder;

/// <summary>The King's belly and pan throw the player off.</summary>
/// <remarks>They are not solid: he flies too near to the walls, and would crush him.</remarks>
public sealed class KingBumper : Component, ITouchedByPlayer
{
    private const float ThrownUp = 300, ThrownDown = -120;

    public void Touched(Player player)
    {
        SoundManager.instance.playSound("rubber", 1);
        bool above = player.Position.Y > Position.Y;
        player.rb.Velocity = player.rb.Velocity with { Y = above ? ThrownUp : ThrownDown };
        if (above) player.ReplenishJumpCount();
    }
}
