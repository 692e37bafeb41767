namespace Plinder.Chunks;

/// <summary>Neighbouring cells of a foot or a head on which thorns may grow.</summary>
sealed record ThornPatch((int Column, int Row)[] Cells, Side Carrier)
{
    /// <summary>More in a row read as a wall.</summary>
    const int Longest = 4;

    /// <summary>All that the drawing has room for.</summary>
    public static IEnumerable<ThornPatch> Of(Piece piece) =>
    [
        .. Runs(piece, '^', right: 1, down: 0).Select(cells => new ThornPatch(cells, Side.Below)),
        .. Runs(piece, 'v', right: 1, down: 0).Select(cells => new ThornPatch(cells, Side.Above)),
        .. Runs(piece, '|', right: 0, down: -1).Select(cells =>
            new ThornPatch(cells, Piece.IsSolid(piece[cells[0].Column - 1, cells[0].Row]) ? Side.Left : Side.Right)),
    ];

    static IEnumerable<(int Column, int Row)[]> Runs(Piece piece, char sign, int right, int down) =>
        from first in piece.Cells(sign)
        where piece[first.Column - right, first.Row - down] != sign
        select Enumerable.Range(0, Longest)
            .Select(step => (Column: first.Column + step * right, Row: first.Row + step * down))
            .TakeWhile(cell => piece[cell.Column, cell.Row] == sign)
            .ToArray();
}
