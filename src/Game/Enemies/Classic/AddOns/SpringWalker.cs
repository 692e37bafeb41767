namespace Plinder;

/// <summary>Stops its body dead when the player lands on it from straight above.</summary>
public sealed class SpringWalker : Component
{
    private const float StraightDown = 0.95f;

    protected override void CollisionBegan(Collision collision)
    {
        if (collision.Other.Tag.Contains("Player") && -collision.Normal.Y > StraightDown) Get<Body>()!.Velocity = default;
    }
}
