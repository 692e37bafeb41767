namespace Plinder;

/// <summary>
/// Number 0 is the main layer, 1 the foreground, 2 the background. Its tiles fill the cells row by row from the top left.
/// </summary>
/// <param name="Grades">It only stands in pieces of these: "middle sharp". Null for a layer that always does.</param>
public sealed record ChunkLayer(int Number, List<ChunkTile> Tiles, string? Grades = null) : ChunkEntry
{
    public bool StandsAt(Grade grade) => Grades?.Contains(grade.ToString(), StringComparison.OrdinalIgnoreCase) != false;
}
