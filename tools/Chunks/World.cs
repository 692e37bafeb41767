namespace Plinder.Chunks;

/// <summary>What fills a cell of 16 x 16 units.</summary>
enum Cell : byte { Air, Solid, Cloud }

/// <summary>A stack of rows, the lowest first, with everything that the runner can touch, and the rules he runs by.</summary>
sealed class World
{
    public const int Columns = 14;
    const double Skin = 0.02;
    const int DeadlyColumns = Columns * 8;                  // places of the runner's middle, 2 units apart

    public readonly int Rows;
    readonly Cell[] cells;
    readonly bool[] deadly;
    readonly List<(double X, double Y)> springs = [];
    readonly List<Rider> riders = [];

    public World(Cell[] cells)
    {
        this.cells = cells;
        Rows = cells.Length / Columns;
        deadly = new bool[DeadlyColumns * Rows * 8];
    }

    public Cell At(int column, int row)
    {
        int cell = row * Columns + column;
        if ((uint)column < Columns && (uint)cell < (uint)cells.Length) return cells[cell];
        return row < 0 || column <= 0 || column >= Columns - 1 ? Cell.Solid : Cell.Air;
    }

    /// <summary>The cell in which a coordinate lies. He never gets below 0, so cutting off the fraction will do.</summary>
    static int Grid(double at) => (int)(at * (1 / 16.0));

    bool Solid(int column, int row) => At(column, row) == Cell.Solid;

    public void AddSpring(double x, double y) => springs.Add((x, y));
    public void AddRider(Rider rider) => riders.Add(rider);

    /// <summary>Marks every place of the runner's middle at which his deadly box, 12 x 14, meets this one.</summary>
    public void AddDeadly(Box box)
    {
        int left = Math.Max(0, (int)Math.Ceiling((box.Left - 6) / 2)), right = Math.Min(DeadlyColumns - 1, (int)Math.Floor((box.Right + 6) / 2));
        int low = Math.Max(0, (int)Math.Ceiling((box.Bottom - 7) / 2)), high = Math.Min(Rows * 8 - 1, (int)Math.Floor((box.Top + 7) / 2));
        for (int y = low; y <= high; y++)
            for (int x = left; x <= right; x++)
                deadly[y * DeadlyColumns + x] = true;
    }

    bool Dead(double x, double y)
    {
        int place = (int)(y / 2) * DeadlyColumns + (int)(x / 2);
        return (uint)place < (uint)deadly.Length && deadly[place];
    }

    /// <summary>Does one of those who move touch him, so many steps after the start?</summary>
    public bool Hit(in Runner runner, int step)
    {
        foreach (var rider in riders)
        {
            var (x, y) = rider.After(step * Runner.StepTime);
            if (Math.Abs(runner.X - x) < rider.HalfWidth + 6 && Math.Abs(runner.Y - y) < rider.HalfHeight + 7) return true;
        }
        return false;
    }

    bool FloorUnder(double x, double feet)                  // a ray of 6 units down from one corner of the feet
    {
        int row = Grid(feet + 0.01);
        return feet - row * 16 <= 6 && At(Grid(x), row - 1) != Cell.Air;
    }

    bool WallAt(double edge, double y, int way)             // rays of 2 units sideways, one low, one high
    {
        int column;
        double gap;
        if (way < 0)
        {
            int face = Grid(edge + 0.01);
            (column, gap) = (face - 1, edge - face * 16);
        }
        else
        {
            int face = Grid(edge + 15.99);
            (column, gap) = (face, face * 16 - edge);
        }
        return gap <= 2 && (Solid(column, Grid(y - 7.8)) || Solid(column, Grid(y + 8.2)));
    }

    /// <summary>One fiftieth of a second. False when he dies.</summary>
    public bool Step(ref Runner r, bool tap)
    {
        bool ground = FloorUnder(r.X - 7.95, r.Y - 8) || FloorUnder(r.X + 7.95, r.Y - 8);
        bool left = WallAt(r.X - 8, r.Y, -1), right = WallAt(r.X + 8, r.Y, 1);

        if (!ground && !r.Jumped) r.Run = r.Face;
        if (!ground && !left && !right) r.Touch = 0;
        else if (++r.Touch >= 3) { r.Jumps = 2; r.Touch = 0; }

        TurnAtWalls(ref r, ground, left, right);
        if (ground && Math.Abs(r.VX) < Runner.Speed) r.VX = Runner.Speed * r.Run;

        if ((left || right) && !ground && !r.Jumped)        // the slide down a wall
        {
            if (left ? r.VX < 0 : r.VX > 0) { r.X = Math.Round((r.X - 8) / 16) * 16 + 8; r.VX = 0; }
            r.VY += (0.5 - r.VY) * 0.2;
        }
        if (r.VY < -Runner.FallCap) r.VY = -Runner.FallCap;
        (r.WasGround, r.Jumped, r.Ground, r.AtLeft, r.AtRight) = (ground, false, ground, left, right);

        if (tap && r.Jumps > 0)
        {
            if (right) r.Run = -1; else if (left) r.Run = 1;
            (r.VX, r.VY) = (Runner.Speed * r.Run, Runner.JumpSpeed);
            r.Jumps--;
            r.Jumped = true;
        }

        if (left && !ground) r.Face = 1;
        else if (right && !ground) r.Face = -1;
        else if (Math.Abs(r.VX) > 10) r.Face = (sbyte)(r.VX > 0 ? 1 : -1);

        r.VY -= Runner.Gravity * Runner.StepTime;
        MoveSideways(ref r);
        MoveUpOrDown(ref r);
        foreach (var (x, y) in springs)
            if (Math.Abs(r.X - x) < 14 && r.Y - 8 - y is > -8 and < 8 && r.VY <= 0)
                (r.VX, r.VY, r.Jumps, r.Jumped) = (120 * r.Face, 495, 2, true);
        return !Dead(r.X, r.Y);
    }

    /// <summary>On the ground he turns in the 4th step at a right wall, in the 6th at a left one, and at once when he lands against it.</summary>
    static void TurnAtWalls(ref Runner r, bool ground, bool left, bool right)
    {
        if (!ground || !(left || right)) { r.Side = 0; return; }
        if (r.Side <= (right ? 2 : 4) && r.WasGround) { r.Side++; return; }
        int way = right ? -1 : 1;
        (r.VX, r.Run, r.X, r.Side) = (Runner.Speed * way, (sbyte)way, r.X + way, 1);
    }

    void MoveSideways(ref Runner r)
    {
        double x = r.X + r.VX * Runner.StepTime;
        int low = Grid(r.Y - 8 + Skin), high = Grid(r.Y + 8 - Skin);
        if (r.VX > 0)
        {
            int column = Grid(x + 8 - Skin);
            if (Solid(column, low) || Solid(column, high)) { x = Math.Max(r.X, column * 16 - 8); r.VX = 0; }
        }
        else if (r.VX < 0)
        {
            int column = Grid(x - 8 + Skin);
            if (Solid(column, low) || Solid(column, high)) { x = Math.Min(r.X, column * 16 + 24); r.VX = 0; }
        }
        r.X = x;
    }

    void MoveUpOrDown(ref Runner r)
    {
        double y = r.Y + r.VY * Runner.StepTime;
        int left = Grid(r.X - 8 + Skin), right = Grid(r.X + 8 - Skin);
        if (r.VY > 0)
        {
            int row = Grid(y + 8 - Skin);
            if (Solid(left, row) || Solid(right, row)) { y = Math.Max(r.Y, row * 16 - 8); r.VY = 0; }
        }
        else
        {
            int row = Grid(y - 8 + Skin);
            Cell a = At(left, row), b = At(right, row);
            bool fromAbove = r.Y - 8 >= row * 16 + 16 - Skin;   // a cloud lets pass whoever comes from below
            if (a == Cell.Solid || b == Cell.Solid || (fromAbove && (a == Cell.Cloud || b == Cell.Cloud))) { y = row * 16 + 24; r.VY = 0; }
        }
        r.Y = y;
    }
}
