namespace Plinder;

/// <summary>Marks an offer to share that stands in the tower. It is left out of the shared picture.</summary>
public sealed class ShareTag : Component;
