namespace Plinder.Engine;

/// <summary>
/// Dynamic: gravity and contacts move it. Kinematic: only its own velocity, its parents and the game move it, and it
/// gives way to nobody. Still: it does not move, but counts as a body.
/// </summary>
public enum BodyType : byte { Dynamic, Kinematic, Still }
