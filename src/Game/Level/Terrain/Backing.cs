namespace Plinder;

/// <summary>
/// The walls, posts and beams that stand behind the play of a chunk, in the day's theme. Haze keeps them from looking
/// like a floor or a wall. Nothing touches them, so one renderer draws them all, and a cell needs no object of its own.
/// </summary>
public sealed class Backing(int columns, int rows) : Renderer
{
    /// <summary>Before the backdrop, behind decorations and tracks.</summary>
    public const int DrawingOrder = -20;
    private const int cell = AutotileData.TILE_SIZE, half = cell / 2;
    private const float haziness = 0.4f;

    /// <summary>What a cell shows. Windows and emblems reach up from their cell, emblems also to the right.</summary>
    [Flags]
    public enum Kind
    {
        None = 0,
        Wall = 1,
        Window = 2,
        Emblem = 4,
        Post = 8,
        Beam = 16,
        RisingBrace = 32,
        FallingBrace = 64,
        Chain = 128,
        Lamp = 256,
        /// <summary>Hides what is behind it. Not shown itself.</summary>
        Terrain = 512,
    }

    private static ReadOnlySpan<Kind> BackToFront =>
        [Kind.Wall, Kind.Window, Kind.Emblem, Kind.RisingBrace, Kind.FallingBrace, Kind.Chain, Kind.Lamp, Kind.Beam, Kind.Post];

    /// <summary>By column, and row from the top.</summary>
    private readonly Kind[,] cells = new Kind[columns, rows];
    /// <summary>All kinds that each row holds; most hold none.</summary>
    private readonly Kind[] inRow = new Kind[rows];
    private Drawings? drawings;

    /// <summary>What a name in a chunk file stands for; none if it is no backing.</summary>
    public static Kind Named(string name) => name switch
    {
        "backing_wall" => Kind.Wall,
        "backing_window" => Kind.Wall | Kind.Window,
        "backing_emblem" => Kind.Wall | Kind.Emblem,
        "backing_post" => Kind.Post,
        "backing_beam" => Kind.Beam,
        "backing_joint" => Kind.Post | Kind.Beam,
        "backing_brace_rising" => Kind.RisingBrace,
        "backing_brace_falling" => Kind.FallingBrace,
        "backing_chain" => Kind.Chain,
        "backing_lamp" => Kind.Lamp,
        _ => Kind.None,
    };

    public override string What => "backing";
    public override Area LocalBounds => new(0, 0, cell * columns, cell * rows);

    /// <summary>Fills cells in reading order. What a file names beyond its last row is dropped.</summary>
    public void Fill(int first, int count, Kind kind)
    {
        for (int n = first; n < Math.Min(first + count, cells.Length); n++)
        {
            cells[n % columns, n / columns] = kind;
            inRow[n / columns] |= kind;
        }
    }

    /// <summary>
    /// What ends right below terrain runs on behind it: a cloud fills only the upper part of its cell, and many a rock has a
    /// notched foot.
    /// </summary>
    /// <param name="terrain">By column, and row from the bottom.</param>
    public void RunOnBehind(AutoTileBase?[,] terrain)
    {
        // From the top, so that nothing climbs on through several rows.
        for (int row = 0; row < rows - 1; row++)
            for (int column = 0; column < columns; column++)
            {
                if (terrain[column, rows - 1 - row] == null) continue;
                var below = cells[column, row + 1];
                var kind = (below & Kind.Lamp) != 0 ? Kind.Chain : below & (Kind.Wall | Kind.Post | Kind.Chain);
                cells[column, row] |= kind | Kind.Terrain;
                inRow[row] |= kind;
            }
    }

    protected override void Draw(Pen pen)
    {
        drawings ??= new Drawings(Level.GetThemePrefix(Level.currentTheme));
        pen.DrawInHaze(drawings.Haze);
        // A row more on both sides: some pictures reach beyond their cell.
        var seen = pen.InSight;
        int first = Math.Max(0, rows - 1 - (int)MathF.Ceiling(seen.Top / cell));
        int last = Math.Min(rows - 1, rows - (int)MathF.Floor(seen.Bottom / cell));
        foreach (var kind in BackToFront)
            for (int row = first; row <= last; row++)
            {
                if ((inRow[row] & kind) == 0) continue;
                for (int column = 0; column < columns; column++)
                    if (Has(kind, column, row)) DrawCell(pen, drawings, kind, column, row);
            }
    }

    private void DrawCell(Pen pen, Drawings of, Kind kind, int column, int row)
    {
        var corner = new Vector2(cell * column, cell * (rows - row - 1));
        switch (kind)
        {
            case Kind.Wall: DrawWall(pen, of.Wall, column, row, corner); break;
            case Kind.Window: Put(of.Window); break;
            case Kind.Emblem: Put(of.Emblem); break;
            case Kind.RisingBrace: PutBrace(upperSide: 1); break;
            case Kind.FallingBrace: PutBrace(upperSide: -1); break;
            case Kind.Chain: Hang(of.Chain); break;
            case Kind.Lamp: Hang(of.Lamp); break;
            case Kind.Beam: Put(of.Beam[Stretch(Joins(kind, column - 1, row), Joins(kind, column + 1, row))]); break;
            case Kind.Post: Put(of.Post[Stretch(Has(kind, column, row - 1), Has(kind, column, row + 1))]); break;
        }

        void Put(in Frame picture, float right = 0, float up = 0, bool mirrored = false)
        {
            var (left, bottom) = (corner.X + right, corner.Y + up);
            pen.Put(picture, new Area(left, bottom, left + picture.Width, bottom + picture.Height), mirrored);
        }

        // Posts and beams run through the middle of their cells, so what meets them goes on for half a cell.
        void PutBrace(int upperSide)
        {
            for (int up = -1; up <= 1; up++)
                if (up == 0 || BraceMeets(kind, column, row, upperSide * up, up))
                    Put(of.Brace, half * upperSide * up, half * up, mirrored: upperSide < 0);
        }

        void Hang(in Frame picture)
        {
            if (Has(Kind.Beam, column, row - 1)) Put(of.Chain with { Y = of.Chain.Y + half, Height = half }, up: cell);
            Put(picture);
        }
    }

    /// <summary>Two that lean on each other end there, whatever is above.</summary>
    private bool BraceMeets(Kind brace, int column, int row, int right, int up)
        => Has(brace | Kind.Post | Kind.Beam, column + right, row - up)
            || Has(Kind.Post, column + right, row)
            || Has(Kind.Beam, column, row - up)
            || Has(Kind.Terrain, column + right, row - up) && !Has(Kind.RisingBrace | Kind.FallingBrace, column + right, row);

    /// <summary>Which drawing a cell of a post or a beam takes: its start, its middle or its end.</summary>
    private static int Stretch(bool joinsBefore, bool joinsAfter) => !joinsBefore ? 0 : joinsAfter ? 1 : 2;

    private void DrawWall(Pen pen, in Frame drawing, int column, int row, Vector2 corner)
        => TerrainRenderer.DrawCell(pen, drawing, new Area(corner.X, corner.Y, corner.X + cell, corner.Y + cell),
            up: Has(Kind.Wall, column, row - 1),
            right: Joins(Kind.Wall, column + 1, row),
            down: Has(Kind.Wall, column, row + 1),
            left: Joins(Kind.Wall, column - 1, row));

    /// <summary>Walls and beams run on behind the side walls.</summary>
    private bool Joins(Kind kind, int column, int row) => column <= 0 || column >= columns - 1 || Has(kind, column, row);

    private bool Has(Kind kind, int column, int row)
        => column >= 0 && column < columns && row >= 0 && row < rows && (cells[column, row] & kind) != 0;

    /// <summary>A theme's set: "castle.back.wall" and so on. What a theme lacks, the castle lends.</summary>
    private sealed class Drawings(string prefix)
    {
        public readonly Frame Wall = Find(prefix, "wall")[0];
        public readonly Frame Window = Find(prefix, "window")[0];
        public readonly Frame Emblem = Find(prefix, "emblem")[0];
        public readonly Frame[] Post = Find(prefix, "post");
        public readonly Frame[] Beam = Find(prefix, "beam");
        public readonly Frame Brace = Find(prefix, "brace")[0];
        public readonly Frame Chain = Find(prefix, "chain")[0];
        public readonly Frame Lamp = Find(prefix, "lamp")[0];
        public readonly Rgba Haze = Backgrounds.Haze(prefix).WithAlpha(haziness);

        private static Frame[] Find(string prefix, string part)
            => (SpriteSheets.Shared.Find($"{prefix}.back.{part}") ?? SpriteSheets.Shared[$"castle.back.{part}"]).Frames;
    }
}
