namespace Plinder;

/// <summary>The King's weak spot, a gas ball that hangs out of the pan. The player who hits it drops, without a jump.</summary>
public sealed class KingEngine(KingBattle king) : Component, ITouchedByPlayer
{
    public void Touched(Player player)
    {
        PlayerHit(player.rb.Velocity);
        player.rb.Velocity = player.rb.Velocity with { Y = 0 };
        player.jumpAllowance = 0;
    }

    public void PlayerHit(Vector2 playerVelocity) => king.AttemptHitEngine(playerVelocity);
}
