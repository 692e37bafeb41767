namespace Plinder;

/// <summary>A trigger that picks up fruit for the player while his own colliders are off.</summary>
public sealed class FruitGetter : Component
{
    protected override void TriggerEntered(Collider other) => Player.instance?.CollideWithFruit(other);
}
