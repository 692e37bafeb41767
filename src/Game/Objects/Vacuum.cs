namespace Plinder;

/// <summary>Draws the player sideways while he slides down it.</summary>
public sealed class Vacuum : Component;
