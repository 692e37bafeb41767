namespace Plinder;

/// <summary>Y counts rows from the bottom, unlike everything else in the file.</summary>
public readonly record struct StoredAutotile(int X, int Y, int Type);
