namespace Plinder.Chunks;

/// <summary>Where he comes from and where he must arrive: a floor over the whole width, a ledge on one side, or other pieces.</summary>
enum Seam { Open, Left, Middle, Right }

/// <summary>How a piece is set up for a test. Freeze: everything that moves stands still at this share of its way.</summary>
sealed record Setting(Seam Below = Seam.Open, Seam Above = Seam.Open, double? Freeze = null, Course? Under = null, Course? Over = null);

/// <summary>A piece between its neighbours, ready to be played.</summary>
sealed class Trial
{
    public World World { get; }
    public double Goal { get; }
    public bool MustStand { get; }
    public Runner[] Starts { get; }                         // one to each side, and for each turn of the blocks
    public double Foot { get; }                             // height of the piece's lowest row
    public List<(double X, double Y)> Fruit { get; }

    public Trial(Course piece, Setting setting)
    {
        List<Cell[]> rows = [];
        if (piece.StartFloor == null) AddBelow(rows, setting);
        int foot = rows.Count, head = foot + piece.Rows;
        rows.AddRange(piece.Cells.Chunk(World.Columns));
        AddAbove(rows, setting);
        World = new World([.. rows.SelectMany(row => row)]);
        Foot = foot * 16;

        foreach (var spring in piece.Springs) World.AddSpring(spring with { Y = spring.Y + Foot });
        foreach (var passage in piece.Passages) World.AddPassage(passage.Up(Foot));
        foreach (var box in piece.Deadly) World.AddDeadly(box.Up(Foot));
        int n = 0;
        foreach (var rider in piece.Riders)
        {
            if (setting.Freeze is not { } share) World.AddRider(rider.Up(Foot));
            else World.AddDeadly(rider.Frozen(n++ % 2 == 0 ? share : 1 - share).Up(Foot));
        }
        Fruit = [.. piece.Fruit.Select(f => (f.X, f.Y + Foot))];

        bool ledge = setting.Above != Seam.Open || setting.Over != null;
        MustStand = ledge || piece.GoalFloor != null;
        Goal = piece.GoalFloor + Foot ?? head * 16 + (ledge ? 48 : 0);

        var (middle, floor) = piece.StartFloor is { } own ? (112, own) : StartBelow(foot);
        Starts = [Settled(middle, floor, 1), Settled(middle, floor, -1)];
        if (World.HasBlocks) Starts = [.. Starts, .. Starts.Select(start => start with { BlueTurn = true })];
    }

    static Cell[] Row(int from = 0, int to = -1, Cell walls = Cell.Solid) =>
        [.. Enumerable.Range(0, World.Columns).Select(c => c is 0 or 13 ? walls : c >= from && c <= to ? Cell.Solid : Cell.Air)];

    static Cell[] Ledge(Seam side) => side switch
    {
        Seam.Left => Row(1, 4),
        Seam.Middle => Row(5, 8),
        Seam.Right => Row(9, 12),
        _ => Row(1, 12),
    };

    static void AddBelow(List<Cell[]> rows, Setting setting)
    {
        rows.Add(Ledge(Seam.Open));
        if (setting.Under != null) rows.AddRange(setting.Under.Cells.Chunk(World.Columns).TakeLast(10));
        else if (setting.Below == Seam.Open) rows.AddRange([Row(), Row()]);
        else rows.AddRange([Row(), Row(), Row(), Ledge(setting.Below), Row(), Row()]);
    }

    static void AddAbove(List<Cell[]> rows, Setting setting)
    {
        if (setting.Over != null) rows.AddRange(setting.Over.Cells.Chunk(World.Columns).Take(12));
        else if (setting.Above == Seam.Open) rows.AddRange([Row(), Row(), Row()]);
        else rows.AddRange([Row(), Row(), Ledge(setting.Above), Row(), Row(), Row(), Row()]);
    }

    /// <summary>The middle of the highest floor below the piece.</summary>
    (double Middle, double Floor) StartBelow(int foot)
    {
        for (int row = foot - 1; ; row--)
        {
            int[] floor = [.. Enumerable.Range(1, 12).Where(c => World.Drawn(c, row) != Cell.Air)];
            if (floor.Length > 0) return (floor.Length == 12 ? 112 : floor[floor.Length / 2] * 16 + 8, row * 16 + 16);
        }
    }

    Runner Settled(double x, double floor, int way)
    {
        var runner = Runner.At(x, floor + 8, way);
        for (int i = 0; i < 3; i++) World.Step(ref runner, false);
        return runner;
    }

    /// <summary>Without fruit it is much quicker.</summary>
    public JumpGraph Explore(bool withFruit = false) => new(World, Goal, MustStand, withFruit ? [.. Fruit] : [], Starts);

    /// <summary>A way up while everything that moves does move: the start, and the steps in which he taps.</summary>
    public (Runner Start, List<int> Taps)? WayUp()
    {
        foreach (var start in Starts)
            if (TimedSearch.WayUp(World, start, Goal, MustStand) is { } taps) return (start, taps);
        return null;
    }
}
