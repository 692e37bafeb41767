namespace Plinder;

/// <summary>One more touch area of a box, on an object of its own.</summary>
public sealed class PowerupBoxHelper : Component, ITouchedByPlayer
{
    public required PowerupBox powerupBox;

    public void Touched(Player player) => OpenWithForce(player.rb.Velocity);
    public void OpenWithForce(Vector2 hitForce) => powerupBox.OpenWithForce(hitForce);
    public void Open() => powerupBox.Open();
}
