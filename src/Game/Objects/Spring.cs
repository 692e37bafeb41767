namespace Plinder;

/// <summary>A coil that throws the player the way it points.</summary>
public sealed class Spring : Component;
