namespace Plinder.Chunks;

/// <summary>What fills a cell of 16 x 16 units. From Solid on nothing passes; of pink and blue blocks only the one colour is solid at a time.</summary>
enum Cell : byte { Air, Cloud, Solid, BeltRight, BeltLeft, Rubber, Pink, Blue }

/// <summary>A stack of rows, the lowest first, with everything that the runner can touch, and the rules he runs by.</summary>
sealed class World
{
    public const int Columns = 14;
    const double Skin = 0.02;
    const double Gap = 0.1;                                 // what the physics keeps between him and what he touches
    const double Head = 8.3;                                // his body is a little higher than his probes
    const double Within = 7.5;                              // so far from his middle he feels that he stands in a block
    const int DeadlyColumns = Columns * 8;                  // places of the runner's middle, 2 units apart

    public readonly int Rows;
    readonly Cell[] drawn, pinkSolid, blueSolid, bothHollow;
    Cell[] cells;                                           // one of the three, as the blocks stand in this step
    readonly bool[] deadly;
    readonly List<Coil> springs = [];
    readonly List<Rider> riders = [];
    readonly List<Passage> passages = [];

    public World(Cell[] cells)
    {
        drawn = this.cells = pinkSolid = blueSolid = bothHollow = cells;
        Rows = cells.Length / Columns;
        deadly = new bool[DeadlyColumns * Rows * 8];
        HasBlocks = cells.AsSpan().ContainsAny(Cell.Pink, Cell.Blue);
        if (!HasBlocks) return;
        Cell[] With(Cell solid) => [.. cells.Select(cell => cell < Cell.Pink ? cell : cell == solid ? Cell.Solid : Cell.Air)];
        (pinkSolid, blueSolid, bothHollow) = (With(Cell.Pink), With(Cell.Blue), With(Cell.Air));
    }

    public bool HasBlocks { get; }

    public Cell Drawn(int column, int row) => In(drawn, column, row);
    Cell At(int column, int row) => In(cells, column, row);

    static Cell In(Cell[] cells, int column, int row)
    {
        int cell = row * Columns + column;
        if ((uint)column < Columns && (uint)cell < (uint)cells.Length) return cells[cell];
        return row < 0 || column <= 0 || column >= Columns - 1 ? Cell.Solid : Cell.Air;
    }

    /// <summary>Each jump makes the one colour solid and the other hollow, but no block closes around him. By a hair's breadth it pushes him out.</summary>
    void SetBlocks(ref Runner r)
    {
        bool waited = r.Inside;
        if (waited) r.Inside = IsIn(r, r.BlueTurn ? Cell.Blue : Cell.Pink);
        cells = r.Inside ? bothHollow : r.BlueTurn ? blueSolid : pinkSolid;
        if (!waited || r.Inside) return;
        int left = Grid(r.X - 8), right = Grid(r.X + 8), low = Grid(r.Y - Within), high = Grid(r.Y + Within);
        if (Solid(right, low) || Solid(right, high)) r.X = Math.Min(r.X, right * 16 - 8 - Gap);
        if (Solid(left, low) || Solid(left, high)) r.X = Math.Max(r.X, left * 16 + 24 + Gap);
    }

    bool IsIn(in Runner r, Cell colour)
    {
        int left = Grid(r.X - Within), right = Grid(r.X + Within), low = Grid(r.Y - Within), high = Grid(r.Y + Within);
        return Drawn(left, low) == colour || Drawn(right, low) == colour || Drawn(left, high) == colour || Drawn(right, high) == colour;
    }

    /// <summary>The cell in which a coordinate lies. He never gets below 0, so cutting off the fraction will do.</summary>
    static int Grid(double at) => (int)(at * (1 / 16.0));

    bool Solid(int column, int row) => At(column, row) >= Cell.Solid;

    public void AddSpring(Coil spring) => springs.Add(spring);
    public void AddRider(Rider rider) => riders.Add(rider);
    public void AddPassage(Passage passage) => passages.Add(passage);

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

    Cell FloorUnder(double x, double feet)                  // a ray of 6 units down from one corner of the feet
    {
        int row = Grid(feet + 0.01);
        return feet - row * 16 <= 6 ? At(Grid(x), row - 1) : Cell.Air;
    }

    Cell WallAt(double edge, double y, int way)             // rays of 2 units sideways, one low, one high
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
        if (gap > 2.01) return Cell.Air;
        Cell low = At(column, Grid(y - 7.8)), high = At(column, Grid(y + 8.2));
        return high >= Cell.Solid ? high : low >= Cell.Solid ? low : Cell.Air;
    }

    /// <summary>One fiftieth of a second. False when he dies.</summary>
    public bool Step(ref Runner r, bool tap)
    {
        if (HasBlocks) SetBlocks(ref r);
        Cell under = FloorUnder(r.X - 7.95, r.Y - 8), ahead = FloorUnder(r.X + 7.95, r.Y - 8);
        bool ground = under != Cell.Air || ahead != Cell.Air;
        if (under < Cell.BeltRight) under = ahead;
        Cell atLeft = WallAt(r.X - 8, r.Y, -1), atRight = WallAt(r.X + 8, r.Y, 1);
        bool left = atLeft >= Cell.Solid, right = atRight >= Cell.Solid;

        if (!ground && !r.Jumped) r.Run = r.Face;
        if (!r.Jumped && (atLeft == Cell.Rubber || atRight == Cell.Rubber))
        {
            r.Jumps = 0;                                    // rubber throws him back, and he has to land before he jumps again
            if (!ground) r.VX = atRight == Cell.Rubber ? -Runner.Speed : Runner.Speed;
        }
        bool slides = !ground && (left && atLeft != Cell.Rubber || right && atRight != Cell.Rubber);
        if (!ground && !slides) r.Touch = 0;
        else if (++r.Touch >= 3) { r.Jumps = 2; r.Touch = 0; }

        TurnAtWalls(ref r, ground, left, right);
        // With the belt he is half as fast again, against it half as fast.
        double pace = under is not (Cell.BeltRight or Cell.BeltLeft) || !ground ? 1 : r.Run > 0 == (under == Cell.BeltRight) ? 1.5 : 0.5;
        if (ground && Math.Abs(r.VX) <= Runner.Speed) r.VX = Runner.Speed * pace * r.Run;

        (left, right) = (left && atLeft != Cell.Rubber, right && atRight != Cell.Rubber);
        if (slides && !r.Jumped)
        {
            if (left ? r.VX < 0 : r.VX > 0) { r.X = Math.Round((r.X - 8) / 16) * 16 + (left ? 8 + Gap : 8 - Gap); r.VX = 0; }
            r.VY += (0.5 - r.VY) * 0.2;
        }
        if (r.VY < -Runner.FallCap) r.VY = -Runner.FallCap;
        if (under == Cell.Rubber && ground && !r.WasGround && !r.Bounced && r.VY < 0) { r.VY = 200; r.Bounced = true; }
        (r.WasGround, r.Jumped, r.Ground, r.AtLeft, r.AtRight) = (ground, false, ground, left, right);

        if (tap && r.Jumps > 0)
        {
            if (right) r.Run = -1; else if (left) r.Run = 1;
            (r.VX, r.VY) = (Runner.Speed * Math.Max(1, pace) * r.Run, Runner.JumpSpeed);
            r.Jumps--;
            (r.Jumped, r.Bounced) = (true, false);
            if (HasBlocks)
            {
                (r.BlueTurn, r.Inside) = (!r.BlueTurn, true);
                SetBlocks(ref r);
            }
        }

        if (left && !ground) r.Face = 1;
        else if (right && !ground) r.Face = -1;
        else if (Math.Abs(r.VX) > 10) r.Face = (sbyte)(r.VX > 0 ? 1 : -1);

        r.VY -= Runner.Gravity * Runner.StepTime;
        Move(ref r);
        if (r.Thrown > 0) r.Thrown--;
        foreach (var (x, y, way) in springs)
            if (Math.Abs(r.X - x) < 15 && Math.Abs(r.Y - y) < 15)
            {
                if (r.Thrown == 0) (r.VX, r.VY, r.Jumps) = way == 0 ? (120 * r.Face, 495, (byte)2) : (160 * way, 300, (byte)2);
                r.Thrown = Math.Max(r.Thrown, (byte)(r.Thrown == 0 ? 25 : 1));   // who stays on it is not thrown again
            }
        foreach (var (entry, x, y, way) in passages)
            if (r.X + 8 > entry.Left && r.X - 8 < entry.Right && r.Y + 8 > entry.Bottom && r.Y - 8 < entry.Top)
            {
                (r.X, r.Y) = (x, y ?? r.Y);
                if (way != 0) (r.VX, r.Run, r.Face) = (Runner.Speed * way, way, way);
                break;
            }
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

    /// <summary>He never covers a whole cell in a step, so he enters one column and one row at most: the nearer one first.</summary>
    void Move(ref Runner r)
    {
        double dx = r.VX * Runner.StepTime, dy = r.VY * Runner.StepTime;
        double side = r.X + (dx > 0 ? 8 - Skin : Skin - 8), end = r.Y + (dy > 0 ? Head - Skin : Skin - 8);
        double sidewaysAt = Entry(side, dx), upAt = Entry(end, dy);
        if (sidewaysAt < upAt)
        {
            MeetWall(ref r, ref dx, side, r.Y + dy * sidewaysAt, sidewaysAt);
            MeetFloorOrCeiling(ref r, ref dy, end, r.X + dx * upAt, upAt);
        }
        else
        {
            MeetFloorOrCeiling(ref r, ref dy, end, r.X + dx * upAt, upAt);
            MeetWall(ref r, ref dx, side, r.Y + dy * sidewaysAt, sidewaysAt);
        }
        r.X += dx;
        r.Y += dy;
    }

    const double Never = 2;

    /// <summary>The share of the step after which an edge enters the next cell.</summary>
    static double Entry(double edge, double way)
    {
        int from = Grid(edge), to = Grid(edge + way);
        return from == to ? Never : ((way > 0 ? to : from) * 16 - edge) / way;
    }

    void MeetWall(ref Runner r, ref double dx, double side, double y, double at)
    {
        if (at == Never) return;
        int column = Grid(side + dx);
        if (!Solid(column, Grid(y - 8 + Skin)) && !Solid(column, Grid(y + Head - Skin))) return;
        double stop = dx > 0 ? column * 16 - 8 - Gap : column * 16 + 24 + Gap;
        dx = dx > 0 ? Math.Max(0, stop - r.X) : Math.Min(0, stop - r.X);
        r.VX = 0;
    }

    void MeetFloorOrCeiling(ref Runner r, ref double dy, double end, double x, double at)
    {
        if (at == Never) return;
        int row = Grid(end + dy);
        Cell left = At(Grid(x - 8 + Skin), row), right = At(Grid(x + 8 - Skin), row);
        bool solid = left >= Cell.Solid || right >= Cell.Solid;
        if (dy > 0)
        {
            if (!solid) return;
            dy = Math.Max(0, row * 16 - Head - Gap - r.Y);
        }
        else
        {
            if (!solid && left != Cell.Cloud && right != Cell.Cloud) return;
            dy = row * 16 + 24 + Gap - r.Y;
        }
        r.VY = 0;
    }
}
