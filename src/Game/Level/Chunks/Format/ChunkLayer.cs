namespace Plinder;

/// <summary>
/// Number 0 is the main layer, 1 the foreground, 2 the background. Its tiles fill the cells row by row from the top left.
/// </summary>
public sealed record ChunkLayer(int Number, List<ChunkTile> Tiles) : ChunkEntry;
