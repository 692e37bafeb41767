namespace Plinder.Engine;

/// <summary>A rectangle in the atlas, in pixels from its top left.</summary>
public readonly record struct Frame(int X, int Y, int Width, int Height);
