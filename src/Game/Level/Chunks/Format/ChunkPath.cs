namespace Plinder;

/// <summary>The way of the object on cell (X, Y) of the main layer, row 0 on top.</summary>
public sealed record ChunkPath(int X, int Y, string Points) : ChunkEntry
{
    /// <summary>Reads "[2,5]>[2,9]" into cells.</summary>
    public static List<(int X, int Y)> Cells(string points)
    {
        var cells = new List<(int, int)>(); int start = 0, x = 0;
        for (int i = 0; i < points.Length; i++)
            switch (points[i])
            {
                case '[' or '>': start = i + 1; break;
                case ',': x = ChunkFile.Number(points.AsSpan(start, i - start), "a path's column"); start = i + 1; break;
                case ']': cells.Add((x, ChunkFile.Number(points.AsSpan(start, i - start), "a path's row"))); start = i + 1; break;
            }
        return cells;
    }
}
