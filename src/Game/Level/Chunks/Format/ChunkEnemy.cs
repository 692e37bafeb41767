namespace Plinder;

/// <summary>The enemies that may stand on the placeholder of cell (X, Y): names joined by "#".</summary>
public sealed record ChunkEnemy(int X, int Y, string Candidates) : ChunkEntry;
