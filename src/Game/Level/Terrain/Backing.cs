namespace Plinder;

/// <summary>
/// The walls, posts and beams that stand behind the play of a chunk, in the day's theme. Nothing touches them, so one
/// renderer draws them all, and a cell needs no object of its own.
/// </summary>
public sealed class Backing(int columns, int rows) : Renderer
{
    /// <summary>Before the backdrop, behind decorations and tracks.</summary>
    public const int DrawingOrder = -20;
    private const int cell = AutotileData.TILE_SIZE, half = cell / 2;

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
    }

    /// <summary>By column, and row from the top.</summary>
    private readonly Kind[,] cells = new Kind[columns, rows];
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
    public override Area LocalBounds => new(0, 0, cell * columns, cell * (rows + 1));

    /// <summary>Fills cells in reading order. What a file names beyond its last row is dropped.</summary>
    public void Fill(int first, int count, Kind kind)
    {
        for (int n = first; n < Math.Min(first + count, cells.Length); n++) cells[n % columns, n / columns] = kind;
    }

    protected override void Draw(Pen pen)
    {
        drawings ??= new Drawings(Level.GetThemePrefix(Level.currentTheme));
        var seen = pen.InSight;
        // Down and to the left, so that windows and emblems cover their walls; one just below the view still reaches in.
        int first = Math.Max(0, rows - (int)MathF.Ceiling(seen.Top / cell));
        int last = Math.Min(rows - 1, rows - (int)MathF.Floor(seen.Bottom / cell));
        for (int row = first; row <= last; row++)
            for (int column = columns - 1; column >= 0; column--)
                if (cells[column, row] != Kind.None) DrawCell(pen, drawings, column, row);
    }

    private void DrawCell(Pen pen, Drawings of, int column, int row)
    {
        var corner = new Vector2(cell * column, cell * (rows - row - 1));
        if (Is(Kind.Wall)) DrawWall(pen, of.Wall, column, row, corner);
        if (Is(Kind.Window)) Put(of.Window);
        if (Is(Kind.Emblem)) Put(of.Emblem);
        if (Is(Kind.Beam)) Put(of.Beam[Stretch(Joins(Kind.Beam, column - 1, row), Joins(Kind.Beam, column + 1, row))]);
        if (Is(Kind.Post)) Put(of.Post[Stretch(Has(Kind.Post, column, row - 1), Has(Kind.Post, column, row + 1))]);
        if (Is(Kind.RisingBrace)) Put(of.Brace);
        if (Is(Kind.FallingBrace)) Put(of.Brace, mirrored: true);
        if (Is(Kind.Chain)) Put(of.Chain);
        if (Is(Kind.Lamp)) Put(of.Lamp);

        bool Is(Kind kind) => (cells[column, row] & kind) != 0;
        void Put(in Frame picture, bool mirrored = false)
            => pen.Put(picture, new Area(corner.X, corner.Y, corner.X + picture.Width, corner.Y + picture.Height), mirrored);
    }

    /// <summary>Which drawing a cell of a post or a beam takes: its start, its middle or its end.</summary>
    private static int Stretch(bool joinsBefore, bool joinsAfter) => !joinsBefore ? 0 : joinsAfter ? 1 : 2;

    private void DrawWall(Pen pen, in Frame drawing, int column, int row, Vector2 corner)
    {
        for (int right = 0; right <= 1; right++)
            for (int lower = 0; lower <= 1; lower++)
            {
                var quarter = Terrain.Part(drawing, right == 1, lower == 1,
                    joinsAside: Joins(Kind.Wall, column + 2 * right - 1, row),
                    joinsUpDown: Has(Kind.Wall, column, row + 2 * lower - 1));
                float left = corner.X + half * right, bottom = corner.Y + half * (1 - lower);
                pen.Put(quarter, new Area(left, bottom, left + half, bottom + half));
            }
    }

    /// <summary>Walls and beams run on behind the side walls.</summary>
    private bool Joins(Kind kind, int column, int row) => column <= 0 || column >= columns - 1 || Has(kind, column, row);

    private bool Has(Kind kind, int column, int row) => row >= 0 && row < rows && (cells[column, row] & kind) != 0;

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

        private static Frame[] Find(string prefix, string part)
            => (SpriteSheets.Shared.Find($"{prefix}.back.{part}") ?? SpriteSheets.Shared[$"castle.back.{part}"]).Frames;
    }
}
