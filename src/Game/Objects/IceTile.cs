namespace Plinder;

/// <summary>Ice: he slides on it and up along it.</summary>
public sealed class IceTile : Component;
