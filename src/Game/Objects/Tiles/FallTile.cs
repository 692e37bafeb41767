namespace Plinder;

/// <summary>Gives the player his jumps back at the first touch, once until he has touched something else.</summary>
public sealed class FallTile : Component;
