namespace Plinder;

/// <summary>Marks what no picture of the tower shows: buttons and messages that stand in it, and a flash.</summary>
public sealed class ShareTag : Component;
