namespace Plinder;

/// <summary>The air of a whirlwind: it carries the player upwards and slows his run. He may jump in it.</summary>
public sealed class TornadoHitbox : Component, IHoldsPlayer
{
    public const float TORNADO_HORIZONTAL_SPEED = 50;

    /// <summary>The player's weight is 981. This much also stops his fastest fall before it ends on the cactus.</summary>
    public float upwardsForce = 1850;
    public bool playerInside { get; private set; }
    private bool carries;

    public bool LetsHimJump => true;

    public void HoldBroken()
    {
        playerInside = carries = false;
        Player.instance?.ExitTornado();
    }

    protected override void TriggerEntered(Collider other)
    {
        if (other.Tag == "Player" && Player.instance?.IsAlive() == true) playerInside = true;
    }

    protected override void TriggerLeft(Collider other)
    {
        if (other.Tag != "Player") return;
        playerInside = false;
        if (!carries || Player.instance is not { } player) return;
        carries = false;
        player.ExitTornado();
        player.ResetHorizontalSpeed();
        player.EndHold(this);
    }

    protected override void PhysicsStep()
    {
        if (!playerInside || Player.instance is not { } player || !player.IsAlive()) return;
        // Asked in each step: he may come out of a neighbouring whirl that still has him.
        if (!carries && !player.TryHold(this)) return;
        carries = true;
        player.EnterTornado();
        player.PushUpwards(upwardsForce);
        player.RestrictHorizontalSpeed(TORNADO_HORIZONTAL_SPEED);
    }
}
