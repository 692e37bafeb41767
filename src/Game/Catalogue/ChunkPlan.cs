namespace Plinder;

/// <summary>
/// One chunk file that the game asks for, and the header that it must have. Enemies are base keys: the file may name
/// their variants too. A file with neither enemies nor traps is plain: no enemy placeholder, but any other object.
/// </summary>
public sealed record ChunkPlan(string Path, ChunkRole Role, string Difficulty, string[] Enemies, string[] Traps);
