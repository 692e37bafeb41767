namespace Plinder;

/// <summary>Marks what is left out of pictures of the tower: buttons and messages that stand in it, and the flash of the camera.</summary>
public sealed class ShareTag : Component;
