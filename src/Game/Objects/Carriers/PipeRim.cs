namespace Plinder;

/// <summary>
/// Pushes the player on when he has come to rest on a pipe's wall. It is so thin that it fits between his feet, and there
/// he would neither run nor get his jumps back.
/// </summary>
public sealed class PipeRim : Component
{
    private const float restingSpeed = 1;

    protected override void CollisionStays(Collision collision)
    {
        if (collision.Object.Get<Player>() is not { bottomColliding: false, CanBeHeld: true, IsHalted: false } player) return;
        if (player.rb.Velocity.Length() < restingSpeed) player.rb.Velocity = new Vector2(player.currentHorizontalVelocity, 0);
    }
}
