namespace Plinder.Chunks;

/// <summary>Places of one kind that belong together: a patch of thorns, a row of blocks, or a single stand.</summary>
sealed record SlotGroup(char Sign, (int Column, int Row)[] Cells)
{
    /// <summary>All groups of a piece, from the foot upwards.</summary>
    public static List<SlotGroup> Of(Piece piece)
    {
        var groups = new List<SlotGroup>();
        var taken = new HashSet<(int, int)>();
        for (int row = piece.Height - 1; row >= 0; row--)
            for (int column = 1; column < 13; column++)
            {
                char sign = piece[column, row];
                if (!"gf^|vmSBd".Contains(sign) || !taken.Add((column, row))) continue;
                var cells = new List<(int, int)> { (column, row) };
                var (right, up) = sign switch { '^' or 'v' or 'B' => (1, 0), '|' => (0, -1), _ => (0, 0) };
                for (int c = column + right, r = row + up; (right, up) != (0, 0) && piece[c, r] == sign && taken.Add((c, r)); c += right, r += up)
                    cells.Add((c, r));
                groups.Add(new SlotGroup(sign, [.. cells]));
            }
        return groups;
    }
}
