namespace Plinder.Engine;

/// <summary>How a renderer treats the masks that lie over it.</summary>
public enum Masking : byte { None, Inside, Outside }
