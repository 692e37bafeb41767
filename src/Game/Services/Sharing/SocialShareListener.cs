namespace Plinder;

/// <summary>Where a share sheet reports how it ended. The game acts on neither answer.</summary>
public sealed class SocialShareListener : Component
{
    public void Shared() { }
    public void NotShared() { }
}
