namespace Plinder;

/// <summary>Marks a button that stands in the tower: it is left out of shared pictures.</summary>
public sealed class ShareTag : Component;
