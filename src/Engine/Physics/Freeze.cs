namespace Plinder.Engine;

/// <summary>The ways in which a body may not move.</summary>
[Flags]
public enum Freeze : byte { None = 0, X = 1, Y = 2, Angle = 4, Place = X | Y, All = X | Y | Angle }
