namespace Plinder;

/// <summary>
/// Number 0 is the main layer, 1 the foreground, 2 the background. Its tiles fill the cells row by row from the top left.
/// </summary>
/// <param name="Grades">It only stands in pieces of these: "middle sharp". Null for a layer that always does.</param>
/// <param name="Face">It only stands where the piece shows this one of its faces. Null for a layer that all have.</param>
public sealed record ChunkLayer(int Number, List<ChunkTile> Tiles, string? Grades = null, int? Face = null) : ChunkEntry
{
    public bool StandsAt(Grade grade, int face = 0)
        => (Face ?? face) == face && Grades?.Contains(grade.ToString(), StringComparison.OrdinalIgnoreCase) != false;
}
