namespace Plinder;

/// <summary>A tile that falls when stood on.</summary>
public sealed class FallTile : Component;
