namespace Plinder;

/// <summary>Who may stand on the enemy placeholder of cell (X, Y): names joined by "#".</summary>
public sealed record ChunkEnemy(int X, int Y, string Candidates) : ChunkEntry;
