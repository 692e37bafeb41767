namespace Plinder.Chunks;

sealed partial class Piece
{
    const string Signs = "#=%~.oOgf^|vmSBd";

    /// <summary>What is wrong with the drawing, before anybody plays it.</summary>
    public IEnumerable<string> Faults() => Kind == "" ? [.. ShapeFaults(), .. PathFaults()] : FixedFaults();

    IEnumerable<string> ShapeFaults()
    {
        if (Height is < 18 or > 32) yield return $"{Height} rows, should be 18 to 32";
        for (int row = 0; row < Height; row++)
        {
            if (Rows[row][0] != '#' || Rows[row][13] != '#') yield return $"row {row}: a side wall is broken";
            foreach (char sign in Rows[row])
                if (!Signs.Contains(sign)) yield return $"row {row}: unknown sign {sign}";
            for (int column = 1; column < 13; column++)
                foreach (var fault in CellFaults(column, row)) yield return fault;
        }
        bool Floor(int row) => Enumerable.Range(1, 12).Any(column => IsFloor(this[column, row]));
        if (!Floor(2) && !Floor(3)) yield return "no floor in rows 2 and 3 from the top";
        if (!Floor(Height - 3) && !Floor(Height - 4)) yield return "no floor in rows 3 and 4 from below";
    }

    IEnumerable<string> CellFaults(int column, int row)
    {
        char sign = this[column, row];
        char left = this[column - 1, row], right = this[column + 1, row], above = this[column, row - 1], below = this[column, row + 1];
        if ((row < 2 || row >= Height - 2) && IsFloor(sign)) yield return $"row {row}: solid at the seam";
        if ((row < 4 || row >= Height - 4) && "gf^|vm".Contains(sign)) yield return $"row {row}: danger at the seam";
        // He is exactly one cell wide and high: he would stick there, or drop through a hole that nobody saw.
        if (!IsSolid(sign) && IsSolid(left) && IsSolid(right)) yield return $"gap of one column at {column},{row}";
        if (!IsFloor(sign) && IsSolid(above) && IsFloor(below)) yield return $"gap of one row at {column},{row}";
        if (sign is 'g' or '^' or 'S' && !IsFloor(below)) yield return $"{sign} at {column},{row} has no floor";
        if (sign == 'v' && !IsSolid(above)) yield return $"v at {column},{row} has no ceiling";
        if (sign == '|' && IsSolid(left) == IsSolid(right)) yield return $"| at {column},{row} needs one wall";
    }

    IEnumerable<string> PathFaults()
    {
        var heads = Cells('m').ToList();
        if (heads.Count != Paths.Count) yield return $"{heads.Count} m, {Paths.Count} paths";
        for (int i = 0; i < Math.Min(heads.Count, Paths.Count); i++)
        {
            if (Paths[i][0] != heads[i]) yield return $"path {i} does not begin at its m";
            for (int k = 1; k < Paths[i].Length; k++)
                if (Paths[i][k].Column != Paths[i][k - 1].Column && Paths[i][k].Row != Paths[i][k - 1].Row) yield return $"path {i} runs askew";
        }
    }

    /// <summary>What the game counts on in the pieces that it asks for by name. Heights in units above the piece's foot.</summary>
    IEnumerable<string> FixedFaults() => Kind switch
    {
        "start" => [.. Need('P', 144, 144), .. Need('D', 144, 400), .. Rows[Height - 8].All(IsSolid) ? Fine : ["the ground must be whole, its top 128 high"]],
        "tv" => Need('T', 0, 999),
        "finish" => [.. Need('Y', 200, 238), .. Need('F', 180, 260), .. SkyOverTrophy() ? Fine : ["15 rows of open air belong above the trophy"]],
        "checkpoint" => [.. Need('R', 112, 112), .. Need('C', 0, 999), .. Need('N', 100, 300), .. Need('G', 66, 181), .. CheckpointFaults()],
        _ => Fine,
    };

    static readonly string[] Fine = [];

    IEnumerable<string> Need(char sign, int low, int high)
    {
        var heights = Cells(sign).Select(cell => 16 * (Height - cell.Row)).ToList();
        if (heights.Count == 0) yield return $"{sign} is missing";
        else if (heights.Any(y => y < low || y > high)) yield return $"{sign} must lie {low} to {high} high";
    }

    bool SkyOverTrophy()
    {
        int trophy = Cells('Y').Select(cell => cell.Row).DefaultIfEmpty(0).Min();
        return Rows.Take(trophy).Count(row => row[1..13].All(sign => sign is '.' or 'F' or 'o')) >= 15;
    }

    IEnumerable<string> CheckpointFaults()
    {
        if (Rows.Take(5).Any(row => row.Any(sign => sign != '.'))) yield return "the five top rows belong to the next piece";
        if (!IsFloor(this[6, Height - 5]) || this[6, Height - 6] != '.' || this[6, Height - 7] != '.')
            yield return "he comes back at x 100, y 96: free air there, and a floor at 80";
        for (int row = Height - 9; row <= Height - 6; row++)
        {
            if (this[13, row] is not ('x' or 'R')) yield return $"the door needs an empty cell at 13,{row}";
            if (this[0, row] != 'E') yield return $"an entrance piece is missing at 0,{row}";
        }
    }
}
