namespace Plinder.Chunks;

sealed partial class Core
{
    /// <summary>The top floor lies in one of so many rows.</summary>
    const int RowsOfTheTopFloor = 5;
    const int NarrowestTopFloor = 4;

    /// <summary>
    /// Lets the top floor of a mild core reach from wall to wall, by clouds in its gaps. From there one jumps for the next piece:
    /// who misses the way in lands on it, and tries again.
    /// </summary>
    public void CloseTopFloor()
    {
        if (IsFoot || Nearest(Grade.Mild) != Grade.Mild) return;
        for (int row = 0; row < Math.Min(RowsOfTheTopFloor, Height); row++)
        {
            if (Enumerable.Range(1, Draft.Width - 2).Count(column => IsFloor(column, row)) < NarrowestTopFloor) continue;
            var gaps = Enumerable.Range(1, Draft.Width - 2).Where(column => IsGap(column, row)).ToList();
            Things.AddRange(gaps.Select(column => new Placed('-', column, row, Legend['-']![0])));
            return;
        }
    }

    bool IsFloor(int column, int row) => Holds(column, row, Grade.Mild, thing => thing.IsTerrain || thing.IsCloud);

    /// <summary>Nothing stands here at any grade, nothing comes by on its path, and no _ says that the gap is meant.</summary>
    bool IsGap(int column, int row) => Rows[row].Signs[column] != '_'
        && !Holds(column, row, thing => thing.In == Thing.Layer.Main)
        && !Things.Exists(placed => PassesBy(placed, column, row));

    static bool PassesBy(Placed placed, int column, int row)
    {
        var thing = placed.Thing;
        int rows = thing.IsHeavyBlock ? 2 : 1, columns = Math.Max(rows, thing.Width);
        var corners = thing.Path.Prepend((Right: 0, Down: 0)).Select(corner => (X: placed.Column + corner.Right, Y: placed.Row + corner.Down));
        return corners.Zip(corners.Skip(1)).Any(way =>
            column >= Math.Min(way.First.X, way.Second.X) && column < Math.Max(way.First.X, way.Second.X) + columns
            && row >= Math.Min(way.First.Y, way.Second.Y) && row < Math.Max(way.First.Y, way.Second.Y) + rows);
    }
}
