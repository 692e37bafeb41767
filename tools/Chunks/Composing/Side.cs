namespace Plinder.Chunks;

/// <summary>Where the floor, wall or ceiling lies that carries a thing.</summary>
enum Side { None, Below, Left, Above, Right }
