namespace Plinder;

/// <summary>Marks a button or a message that stands in the tower: it is left out of shared pictures.</summary>
public sealed class ShareTag : Component;
