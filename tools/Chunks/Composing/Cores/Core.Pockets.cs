namespace Plinder.Chunks;

using Cell = (int Column, int Row);
using Step = ((int Column, int Row) From, (int Column, int Row) To);

sealed partial class Core
{
    /// <summary>
    /// Pockets between blocks: a cloud lets him in and not out again, and the only gap above is as narrow as he is, perhaps
    /// between two corners. There players give up. Only along a side wall he slides through.
    /// </summary>
    IEnumerable<string> PocketFaults()
    {
        foreach (var grade in Grades)
        {
            var (wide, narrow) = (Steps(grade, columns: 2), Steps(grade, columns: 1));
            var leavesEasily = Reach((1, -1), wide.ToLookup(step => step.To, step => step.From));
            var leaves = Reach((1, -1), narrow.ToLookup(step => step.To, step => step.From));
            leaves.IntersectWith(Reach((1, Height), wide.ToLookup(step => step.From, step => step.To)));
            leaves.ExceptWith(leavesEasily);
            if (leaves.Count == 0) continue;
            var (row, column) = leaves.Min(cell => (cell.Row, cell.Column));
            yield return $"{Where(column, row)}: he gets in here, and out only through a gap of one column; widen it";
        }
    }

    static HashSet<Cell> Reach(Cell start, ILookup<Cell, Cell> steps)
    {
        var reached = new HashSet<Cell>();
        var waiting = new Stack<Cell>([start]);
        while (waiting.TryPop(out var cell))
            if (reached.Add(cell))
                foreach (var next in steps[cell]) waiting.Push(next);
        return reached;
    }

    /// <summary>Between cells without terrain, the rows above and below included. Gaps have at least so many columns.</summary>
    List<Step> Steps(Grade grade, int columns)
    {
        const int Last = Draft.Width - 2;
        bool Free(int column, int row) => column is >= 1 and <= Last && !Holds(column, row, grade, thing => thing.IsTerrain);
        bool Open(int column, int row) => Free(column, row) && Free(column, row - 1);

        var steps = new List<Step>();
        for (int row = -1; row <= Height; row++)
            for (int column = 1; column <= Last; column++)
            {
                Cell here = (column, row), right = (column + 1, row), above = (column, row - 1);
                if (Free(column, row) && Free(column + 1, row)) steps.AddRange([(here, right), (right, here)]);
                bool isWide = column is 1 or Last || Open(column - 1, row) || Open(column + 1, row);
                if (row < 0 || !Open(column, row) || columns > 1 && !isWide) continue;
                steps.Add((here, above));
                if (!Holds(column, row, grade, thing => thing.IsCloud)) steps.Add((above, here));
            }
        return steps;
    }
}
