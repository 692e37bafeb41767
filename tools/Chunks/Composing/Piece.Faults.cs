namespace Plinder.Chunks;

sealed partial class Piece
{
    /// <param name="height">Of all faces of its file.</param>
    public IEnumerable<string> Faults(int height)
    {
        if (Height != height) yield return $"it has {Height} rows, the first face of its file {height}";
        foreach (var fault in FaultsOfItsKind().Concat(Behind?.Faults(Height) ?? [])) yield return fault;
    }

    /// <summary>
    /// What the game counts on in the pieces that it asks for by name. Heights in units above the piece's foot.
    /// </summary>
    IEnumerable<string> FaultsOfItsKind() => Kind switch
    {
        "start" =>
        [
            .. Need('P', 144, 144),
            .. Need('D', 144, 400),
            .. Rows[Height - 8].All(IsSolid) ? Fine : ["the ground must be whole, its top 128 high"],
            .. HasRoomForRibbon() ? Fine : ["the ribbon of the egg is seven cells wide, in the two rows above the ground"],
        ],
        "tv" =>
        [
            .. Need('T', 0, 999),
            .. Cells('T').All(IsHeld) ? Fine : ["the set hovers: stand it on posts or a floor, or hang it from chains or braces"],
        ],
        "finish" =>
        [
            .. Need('Y', 200, 238),
            .. Need('F', 180, 260),
            .. SkyOverTrophy() ? Fine : ["15 rows of open air belong above the trophy"],
        ],
        "checkpoint" =>
        [
            .. Need('R', 112, 112),
            .. Need('C', 0, 999),
            .. Need('N', 100, 300),
            .. Need('G', 66, 181),
            .. CheckpointFaults(),
        ],
        _ => Fine,
    };

    static readonly string[] Fine = [];

    IEnumerable<string> Need(char sign, int low, int high)
    {
        var heights = Cells(sign).Select(cell => 16 * (Height - cell.Row)).ToList();
        if (heights.Count == 0) yield return $"{sign} is missing";
        else if (heights.Any(y => y < low || y > high)) yield return $"{sign} must lie {low} to {high} high";
    }

    /// <summary>Blocks would hide the ribbon's ends, and the ribbon a fruit.</summary>
    bool HasRoomForRibbon() => Cells('D').All(egg => Rows[(Height - 10)..(Height - 8)].All(
        row => row[Math.Max(egg.Column - 2, 1)..(egg.Column + 5)].All(sign => sign is '.' or 'P')));

    /// <summary>Its feet stand two rows below its sign, in that column and two further. It hangs by its upper corners.</summary>
    bool IsHeld((int Column, int Row) set)
    {
        return Stands(set.Column) && Stands(set.Column + 2) || Hangs(set.Column - 1) && Hangs(set.Column + 2);

        bool Stands(int column) => IsFloor(this[column, set.Row + 2]) || Behind?[column, set.Row + 2] is '|' or '+';
        bool Hangs(int column) => Behind?[column, set.Row - 1] is 'c' or '/' or '\\';
    }

    bool SkyOverTrophy()
    {
        int trophy = Cells('Y').Select(cell => cell.Row).DefaultIfEmpty(0).Min();
        return Rows.Take(trophy).Count(row => row[1..13].All(sign => sign is '.' or 'F' or 'o')) >= 15;
    }

    IEnumerable<string> CheckpointFaults()
    {
        if (Rows.Take(5).Any(row => row.Any(sign => sign != '.'))) yield return "the five top rows belong to the next piece";
        if (this[6, Height - 6] != '.' || this[6, Height - 7] != '.') yield return "he comes back at x 100, y 96: free air there";
        // When he comes back, no enemy below him does, and some pieces have no other way up.
        if (!Enumerable.Range(1, 12).All(column => IsFloor(this[column, Height - 5])))
            yield return "the floor at 80 must be whole, so that nobody falls back below a flag";
        for (int row = Height - 9; row <= Height - 6; row++)
        {
            if (this[13, row] is not ('x' or 'R')) yield return $"the door needs an empty cell at 13,{row}";
            if (this[0, row] != 'E') yield return $"an entrance piece is missing at 0,{row}";
        }
        for (int row = Height - 16; row < Height - 9; row++)
            if (!HasGap(row)) yield return $"row {row} lets nobody back down who has jumped past the door";
    }

    /// <summary>Two free cells side by side, wide enough to fall through.</summary>
    bool HasGap(int row) => Enumerable.Range(1, 11).Any(column => !IsFloor(this[column, row]) && !IsFloor(this[column + 1, row]));
}
