namespace Plinder;

/// <summary>Marks the trigger by which a <see cref="Ghost"/> hurts.</summary>
public sealed class GhostCollider : Component;
