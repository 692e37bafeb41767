namespace Plinder.Chunks;

/// <summary>Where an object may go: its cells, the first one in front, and the side that carries it.</summary>
sealed record Place((int Column, int Row)[] Cells, Side Carrier = Side.None, (int Column, int Row)[]? Path = null)
{
    public (int Column, int Row) Cell => Cells[0];
}

enum Side { None, Below, Left, Above, Right }

/// <summary>Finds room for objects in a drawing. Nothing comes near the seams, where a stranger arrives or leaves.</summary>
static class Places
{
    const int Seam = 5;
    const int LongestPatch = 5;

    static bool IsAir(Piece piece, int column, int row) => column is > 0 and < 13 && piece[column, row] is var sign && !Piece.IsFloor(sign);

    static bool IsFree(Piece piece, int column, int row, int width, int height)
    {
        for (int r = row; r < row + height; r++)
            for (int c = column; c < column + width; c++)
                if (!IsAir(piece, c, r)) return false;
        return true;
    }

    static IEnumerable<(int Column, int Row)> Inner(Piece piece)
    {
        for (int row = Seam; row < piece.Height - Seam; row++)
            for (int column = 1; column < 13; column++) yield return (column, row);
    }

    /// <summary>The slots of the drawing, by their signs.</summary>
    public static Func<Piece, IEnumerable<Place>> Slots(string signs) => piece =>
        SlotGroup.Of(piece).Where(group => signs.Contains(group.Sign)).Select(group => new Place(group.Cells, group.Sign switch
        {
            '^' or 'g' or 'S' => Side.Below,
            'v' => Side.Above,
            '|' => Piece.IsSolid(piece[group.Cells[0].Column - 1, group.Cells[0].Row]) ? Side.Left : Side.Right,
            _ => Side.None,
        }));

    /// <summary>The patches of thorns that the drawing has room for. More than four in a row read as a wall.</summary>
    public static IEnumerable<Place> Thorns(Piece piece) => Slots("^v|")(piece).Select(place => place with { Cells = [.. place.Cells.Take(4)] });

    /// <summary>The ways that the drawing has for whoever rides.</summary>
    public static IEnumerable<Place> Drawn(Piece piece) => piece.Paths.Select(path => new Place([path[0]], Path: path));

    /// <summary>Three to five cells of a floor with room above.</summary>
    public static IEnumerable<Place> Floor(Piece piece)
    {
        bool Top(int column, int row) => column < 13 && piece[column, row] is '=' or '%' or 'B' && IsFree(piece, column, row - 2, 1, 2);
        for (int row = Seam; row < piece.Height - 2; row++)
            for (int column = 1; column < 13; column++)
            {
                int from = column;
                while (Top(column, row) && column - from < LongestPatch) column++;
                if (column - from >= 3) yield return new Place([.. Enumerable.Range(from, column - from).Select(c => (c, row))], Side.Below);
            }
    }

    /// <summary>A cell to stand on, with room to run past above it.</summary>
    public static IEnumerable<Place> Stand(Piece piece) => Inner(piece)
        .Where(cell => Piece.IsFloor(piece[cell.Column, cell.Row + 1]) && IsFree(piece, cell.Column, cell.Row - 3, 1, 4))
        .Select(cell => new Place([cell], Side.Below));

    /// <summary>A cell beside a wall, and its neighbours above and below too.</summary>
    public static IEnumerable<Place> Wall(Piece piece)
    {
        foreach (var (column, row) in Inner(piece))
        {
            bool Face(int side) => Enumerable.Range(row - 1, 3).All(r => Piece.IsSolid(piece[column + side, r])) && IsFree(piece, side < 0 ? column : column - 2, row - 1, 3, 3);
            if (Face(-1)) yield return new Place([(column, row)], Side.Left);
            else if (Face(1)) yield return new Place([(column, row)], Side.Right);
        }
    }

    /// <summary>Three rows in which both side walls can be run into.</summary>
    public static IEnumerable<Place> BothWalls(Piece piece) => Enumerable.Range(Seam, piece.Height - 2 * Seam - 2)
        .Where(row => IsFree(piece, 1, row, 3, 3) && IsFree(piece, 10, row, 3, 3))
        .Select(row => new Place([(0, row), (0, row + 1), (0, row + 2)]));

    /// <summary>Under a ceiling, with a long way down.</summary>
    public static IEnumerable<Place> Ceiling(Piece piece) => Inner(piece)
        .Where(cell => Piece.IsSolid(piece[cell.Column, cell.Row - 1]) && IsFree(piece, cell.Column, cell.Row, 1, 4))
        .Select(cell => new Place([cell], Side.Above));

    /// <summary>The upper left cell of free air, so many cells wide and high.</summary>
    public static Func<Piece, IEnumerable<Place>> Air(int width, int height) => piece => Inner(piece)
        .Where(cell => cell.Row + height <= piece.Height - Seam + 1 && IsFree(piece, cell.Column, cell.Row, width, height))
        .Select(cell => new Place([cell]));

    /// <summary>The middle of free air: so many cells to each side and down.</summary>
    public static Func<Piece, IEnumerable<Place>> Swing(int reach, int up) => piece => Inner(piece)
        .Where(cell => cell.Row - up >= Seam - 1 && cell.Row + reach < piece.Height - Seam + 1 && IsFree(piece, cell.Column - reach, cell.Row - up, 2 * reach + 1, reach + up + 1))
        .Select(cell => new Place([cell]));

    /// <summary>Things that hang on their middle cell instead of their upper left one.</summary>
    public static Func<Piece, IEnumerable<Place>> Centred(int width, Func<Piece, IEnumerable<Place>> where)
    {
        (int, int) Shift((int Column, int Row) cell) => (cell.Column + width / 2, cell.Row);
        return piece => where(piece).Select(place => place with { Cells = [.. place.Cells.Select(Shift)], Path = place.Path == null ? null : [.. place.Path.Select(Shift)] });
    }

    /// <summary>Three cells wide, from the lower end up to where its rider still has room above his head.</summary>
    public static IEnumerable<Place> Shaft(Piece piece)
    {
        const int head = 2;
        foreach (var (_, _, path) in Runs(piece, 3, 1, sideways: false, upright: true, least: 4 + head, most: 7 + head))
        {
            var ((column, top), (_, foot)) = (path![0], path[1]);
            yield return new Place([(column, foot)], Path: [(column, foot), (column, top + head)]);
        }
    }

    /// <summary>A straight way for something of this size, as far as there is air, at most so many cells.</summary>
    public static Func<Piece, IEnumerable<Place>> Run(int width, int height, bool sideways = true, bool upright = true, int least = 3, int most = 7) =>
        piece => Runs(piece, width, height, sideways, upright, least, most);

    static IEnumerable<Place> Runs(Piece piece, int width, int height, bool sideways, bool upright, int least, int most)
    {
        bool Fits(int column, int row) => row >= Seam - 1 && row + height <= piece.Height - Seam + 1 && IsFree(piece, column, row, width, height);
        foreach (var (column, row) in Inner(piece))
        {
            if (!Fits(column, row)) continue;
            int right = column, down = row;
            while (sideways && right - column < most && Fits(right + 1, row)) right++;
            while (upright && down - row < most && Fits(column, down + 1)) down++;
            // Only ways that begin at a wall or a ceiling: there it belongs, and there it strikes.
            if (right - column >= least && !Fits(column - 1, row)) yield return new Place([(column, row)], Path: [(column, row), (right, row)]);
            if (down - row >= least && !Fits(column, row - 1)) yield return new Place([(column, row)], Path: [(column, row), (column, down)]);
        }
    }
}
