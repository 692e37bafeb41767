namespace Plinder.Chunks;

readonly record struct Box(double Left, double Bottom, double Right, double Top)
{
    public Box Up(double by) => this with { Bottom = Bottom + by, Top = Top + by };
}

/// <summary>Someone or something deadly that goes its way for ever: a saw on its path, a walker on his floor.</summary>
sealed class Rider
{
    readonly (double X, double Y)[] way;                    // middles, in units
    readonly double length, start, speed;
    readonly bool round;
    public readonly double HalfWidth, HalfHeight;

    public Rider((double X, double Y)[] way, double speed, double halfWidth, double halfHeight, double start = 0)
    {
        (this.way, this.speed, this.start, HalfWidth, HalfHeight) = (way, speed, start, halfWidth, halfHeight);
        for (int i = 1; i < way.Length; i++) length += Leg(i);
        round = way.Length > 2 && way[0] == way[^1];
    }

    double Leg(int i) => double.Hypot(way[i].X - way[i - 1].X, way[i].Y - way[i - 1].Y);

    public (double X, double Y) After(double seconds)
    {
        if (length == 0) return way[0];
        double gone = start + speed * seconds;
        if (round) return At(gone % length);
        gone %= 2 * length;
        return At(gone > length ? 2 * length - gone : gone);
    }

    /// <summary>Stands still at this share of the way, 0 to 1.</summary>
    public Box Frozen(double share)
    {
        var (x, y) = At(share * length);
        return new Box(x - HalfWidth, y - HalfHeight, x + HalfWidth, y + HalfHeight);
    }

    (double X, double Y) At(double gone)
    {
        for (int i = 1; i < way.Length; i++)
        {
            double leg = Leg(i);
            if (gone <= leg && leg > 0)
                return (way[i - 1].X + (way[i].X - way[i - 1].X) * gone / leg, way[i - 1].Y + (way[i].Y - way[i - 1].Y) * gone / leg);
            gone -= leg;
        }
        return way[^1];
    }

    public Rider Up(double by) => new([.. way.Select(p => (p.X, p.Y + by))], speed, HalfWidth, HalfHeight, start);
}

/// <summary>Throws him up the way he runs, or aside: -1 or +1.</summary>
readonly record struct Coil(double X, double Y, int Way);

/// <summary>Whoever enters the box comes out at the exit, running that way. Without a height he stays at his own, and without a way he keeps it.</summary>
readonly record struct Passage(Box Entry, double ExitX, double? ExitY, sbyte Way)
{
    public Passage Up(double by) => this with { Entry = Entry.Up(by), ExitY = ExitY + by };
}

/// <summary>A piece as the runner feels it. Heights count from its foot.</summary>
sealed partial class Course
{
    public required Cell[] Cells { get; init; }             // the lowest row first
    public int Rows => Cells.Length / World.Columns;
    public List<Box> Deadly { get; } = [];
    public List<Rider> Riders { get; } = [];
    public List<Coil> Springs { get; } = [];
    public List<(double X, double Y)> Fruit { get; } = [];
    public List<Passage> Passages { get; } = [];
    /// <summary>Where he starts when nothing lies below, and what he must stand on when nothing lies above.</summary>
    public double? StartFloor { get; init; }
    public double? GoalFloor { get; init; }

    /// <summary>The five top rows of a checkpoint lie under the piece above it.</summary>
    public Course Cut(string path) => path.Contains("checkpoint") ? new Course { Cells = Cells[..^(5 * World.Columns)] } : this;

    /// <summary>Somebody belongs here whom the game does not have yet.</summary>
    public bool MissesSomebody { get; private set; }
    /// <summary>Some of its blocks come and go.</summary>
    public bool HasFickle { get; private set; }

    public Cell At(int column, int row) =>
        (uint)row < (uint)Rows ? Cells[row * World.Columns + column] : column is 0 or World.Columns - 1 ? Cell.Solid : Cell.Air;

    /// <summary>Someone who goes to and fro as far as there is floor, or air. Whoever walks does it at 20 units a second, whoever flies at 30.</summary>
    public void AddPatrol(int column, int row, bool walks)
    {
        bool Free(int c) => At(c, row) < Cell.Solid && (!walks || At(c, row - 1) != Cell.Air);
        int left = column, right = column;
        while (Free(left - 1)) left--;
        while (Free(right + 1)) right++;
        double y = row * 16 + (walks ? 7 : 8);
        Riders.Add(new Rider([(left * 16 + 8, y), (right * 16 + 8, y)], walks ? 20 : 30, 7, 7, (column - left) * 16));
    }
}
