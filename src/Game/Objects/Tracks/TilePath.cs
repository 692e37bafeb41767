namespace Plinder;

/// <summary>
/// A chunk's path as a chain of cells: what cables, their batteries' leads and the snake's track are laid along.
/// </summary>
public sealed class TilePath
{
    /// <summary>Tracks lie behind terrain and fruit.</summary>
    public const int Order = -3;
    /// <summary>
    /// The depth of platforms and blocks that move. They share the order of the tracks and lie before them: fruit that they pass
    /// stays in sight.
    /// </summary>
    public const float RiderDepth = -1;

    public readonly List<PathSegment> pathSegments = [];
    public readonly bool isLoop;

    public TilePath(IReadOnlyList<Vector2> points, bool mayLoop = true)
    {
        for (int i = 1; i < points.Count; i++) pathSegments.Add(new PathSegment(points[i - 1], points[i]));
        isLoop = mayLoop && points.Count > 1 && points[0] == points[^1];
    }

    /// <summary>The path that its chunk gave the owner. Outside a level the owner may run on a path for tests.</summary>
    public static TilePath? Of(SceneObject owner, Vector2[] testPath, bool mayLoop = true)
    {
        if (owner.Get<OnPath>()?.path is { points.Count: > 1 } path) return new TilePath(path.points, mayLoop);
        if (Level.instance == null) return new TilePath(testPath, mayLoop);
        owner.Scene.Log.Warn($"{owner.Name} in {owner.Parent?.Name} has no path");
        return null;
    }

    /// <summary>The segment before or after this one; -1 beyond the ends of an open path.</summary>
    public int GetNeighbourIndex(int index, PathSegment.NeighbourType neighbour)
    {
        int other = index + (neighbour == PathSegment.NeighbourType.NEXT ? 1 : -1), count = pathSegments.Count;
        if (index < 0) return -1;
        if (isLoop) return (other + count) % count;
        return other < count ? other : -1;
    }

    /// <summary>Each cell once, in the order of the path. A corner belongs to the segment that leaves it.</summary>
    public IEnumerable<PathCell> Cells()
    {
        foreach (var (i, segment) in pathSegments.Index())
        {
            int previous = GetNeighbourIndex(i, PathSegment.NeighbourType.PREVIOUS);
            bool endsHere = GetNeighbourIndex(i, PathSegment.NeighbourType.NEXT) < 0;
            int last = segment.pathPoints.Count - 1;
            for (int j = 0; j < last || j == last && endsHere; j++)
            {
                var wayIn = (j == 0 && previous >= 0 ? pathSegments[previous] : segment).pathDirection;
                yield return new PathCell(
                    i, j, segment.pathPoints[j], wayIn, segment.pathDirection, j == 0 && previous < 0, j == last);
            }
        }
    }

    /// <summary>
    /// Copies a piece onto the middle of each cell, under a holder for each segment. The parent stands at its owner.
    /// </summary>
    public IEnumerable<(SceneObject Piece, PathCell Cell)> Lay(
        Template piece, SceneObject owner, SceneObject parent, int skip = 0)
    {
        var holders = pathSegments.Select((_, i) => new SceneObject($"Segment {i + 1}")).ToArray();
        foreach (var holder in holders) parent.Add(holder);
        foreach (var cell in Cells().Skip(skip))
            yield return (piece.Copy(holders[cell.SegmentIndex], cell.Point - owner.LocalPosition + TileMap.CellMiddle), cell);
    }
}
