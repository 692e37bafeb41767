namespace Plinder;

/// <summary>The King's belly and pan throw the player off, and then let him fall past, down to where the engine hangs.</summary>
/// <remarks>They are not solid: he flies too near to the walls, and would crush him.</remarks>
public sealed class KingBumper : Component, ITouchedByPlayer
{
    private const float ThrownUp = 300, ThrownDown = -120, Rest = 1;

    private float rest;

    protected override void PhysicsStep() => rest -= Clock.Step;

    public void Touched(Player player)
    {
        if (rest > 0) return;
        rest = Rest;
        SoundManager.instance.playSound("rubber", 1);
        bool above = player.Position.Y > Position.Y;
        player.rb.Velocity = player.rb.Velocity with { Y = above ? ThrownUp : ThrownDown };
        if (above) player.ReplenishJumpCount();
    }
}
