namespace Plinder;

/// <summary>Marks a thing against which the player is never crushed.</summary>
public sealed class IgnoreSquashedDeath : Component;
