namespace Plinder.Engine;

/// <summary>
/// A part of the world as it looked at one moment: its quads, around the middle of an area of this size and cut to it.
/// </summary>
public sealed record Exposure(Vector2 Size, Quad[] Quads);
