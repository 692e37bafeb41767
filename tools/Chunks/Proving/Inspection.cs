namespace Plinder.Chunks;

/// <summary>
/// What must be right in a file before anybody plays it. The game forgives most of this in silence, and the piece is the worse
/// for it.
/// </summary>
static class Inspection
{
    const int Columns = 14;
    const int MostRows = 120;                               // a taller piece goes off while he still stands on it
    const int FreeRows = 2;

    public static IEnumerable<string> Faults(ChunkFile file)
    {
        if (file.Width != Columns) yield return $"{file.Width} columns, should be {Columns}";
        if (file.Height > MostRows) yield return $"{file.Height} rows, at most {MostRows}";
        if (file.Header.Difficulty == null) yield return "no difficulty";

        var objects = new Dictionary<(int X, int Y), string>(); // of the main layer, as far as it was read
        var placeholders = new HashSet<(int, int)>();
        foreach (var entry in file.Entries)
            switch (entry)
            {
                case ChunkLayer layer:
                    int cell = 0;
                    foreach (var tile in layer.Tiles)
                    {
                        if (!IsKnown(tile.Name)) yield return $"nobody knows the object \"{tile.Name}\"";
                        if (tile.Rotation is not (0 or 90 or 180 or 270))
                            yield return $"{tile.Name} is turned by {tile.Rotation}";
                        for (int i = 0; i < tile.Count; i++, cell++)
                        {
                            if (tile.Name == ChunkTile.Empty || layer.Number != 0) continue;
                            var at = (cell % file.Width, cell / file.Width);
                            objects[at] = tile.Name;
                            if (tile.Name.Contains("ennemy0")) placeholders.Add(at);
                        }
                    }
                    if (cell != file.Width * file.Height)
                        yield return $"layer {layer.Number} has {cell} cells, should be {file.Width * file.Height}";
                    break;
                case ChunkEnemy enemy:
                    if (!placeholders.Remove((enemy.X, enemy.Y)))
                        yield return $"no placeholder for the enemy at {enemy.X},{enemy.Y}";
                    break;
                case ChunkPath path:
                    var way = ChunkPath.Cells(path.Points);
                    if (!objects.ContainsKey((path.X, path.Y))) yield return $"nothing rides the path at {path.X},{path.Y}";
                    if (way.Distinct().Count() < 2 || way[0] != (path.X, path.Y))
                        yield return $"the path at {path.X},{path.Y} must lead away from there";
                    break;
            }
        foreach (var (x, y) in placeholders) yield return $"nobody may stand on the placeholder at {x},{y}";
    }

    static bool IsKnown(string name) => name == ChunkTile.Empty || name.Contains("ennemy0")
        || Template.Named(name) != null || Backing.Named(name) != Backing.Kind.None;

    /// <summary>Any piece may lie on any other: the side walls go on, and the two outer rows at both ends are free.</summary>
    public static IEnumerable<string> SeamFaults(ChunkFile file)
    {
        var cells = file.Entries.OfType<ChunkLayer>()
            .SelectMany(layer => layer.Tiles.SelectMany(tile => Enumerable.Repeat(tile.Name, tile.Count)).Index())
            .Where(cell => cell.Item != ChunkTile.Empty)
            .ToLookup(cell => (Column: cell.Index % Columns, Row: cell.Index / Columns), cell => cell.Item);
        for (int row = 0; row < file.Height; row++)
        {
            if (!cells.Contains((0, row)) || !cells.Contains((Columns - 1, row)))
                yield return $"the side wall is open in row {row}";
            if (row >= FreeRows && row < file.Height - FreeRows) continue;
            var inside = Enumerable.Range(1, Columns - 2).SelectMany(column => cells[(column, row)]);
            if (inside.Any(IsSolid)) yield return $"solid at the seam, in row {row}";
        }
    }

    /// <summary>
    /// The template of this name stops him, at least from above. A saw that runs in a wall brings its piece of wall.
    /// </summary>
    public static bool IsSolid(string name) => Template.Named(name)?.Sample is { } sample
        && (sample.GetAll<Collider>().Exists(collider => !collider.IsTrigger) || sample.Get<SawBlade>() is { edgeTile: true });
}
