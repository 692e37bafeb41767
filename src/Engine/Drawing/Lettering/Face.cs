namespace Plinder.Engine;

/// <summary>Running text, capitals as high as a tile's half, and the same doubled.</summary>
public enum Face : byte { Text, Sign, Title }
