namespace Plinder;

/// <summary>An electric cable that the player rides.</summary>
public sealed partial class CableLine : Component;
