namespace Plinder;

/// <summary>Holds whoever touches it until he jumps off.</summary>
public sealed class StickyBlock : Component
{
    public void StickPlayer() { }
}
