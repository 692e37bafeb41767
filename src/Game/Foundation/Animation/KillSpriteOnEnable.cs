namespace Plinder;

/// <summary>Shows nothing after each switching on.</summary>
public sealed class KillSpriteOnEnable : Component
{
    protected override void Enabled()
    {
        if (Get<SpriteRenderer>() is { } picture) picture.Name = null;
    }
}
