namespace Plinder.Chunks;

/// <summary>
/// Looks for floors that kill people who can't help it: many land there and die before they can press, or a foe ends most jumps
/// up from there. Somebody taps at random, equally often on each floor.
/// </summary>
sealed class Ambushes
{
    /// <summary>Frames after a landing in which a newcomer has not pressed yet: half a second.</summary>
    const int Reaction = 30;
    const int Tries = 700, LongestTry = 260;
    /// <summary>In frames. So he comes at any time of the foes' rounds.</summary>
    const int LongestWait = 400;
    /// <summary>In units: what counts as higher.</summary>
    const float Rise = 8;

    readonly PieceRig rig;
    readonly Threat threat;
    readonly Snapshot start;
    /// <summary>By the row on which he stands.</summary>
    readonly SortedDictionary<int, Floor> floors = [];
    readonly Random chance = new(1);
    string killer = "";
    float lastHeight;

    Ambushes(PieceRig rig)
    {
        this.rig = rig;
        threat = new Threat(rig);
        start = new Snapshot(rig.Scene);
    }

    float Height => rig.Player.Position.Y;
    bool Stands => rig.Player.bottomColliding && !rig.IsLost && Height == lastHeight;

    /// <summary>In words, with places as "column,row" of the piece; row 0 is the top row.</summary>
    public static List<string> Find(string path, string text, Grade grade = Grade.Sharp, DateTime? day = null)
    {
        var search = new Ambushes(new PieceRig(path, text, grade: grade, day: day));
        search.Run();
        return [.. search.floors.Values.SelectMany(floor => floor.Faults())];
    }

    void Run()
    {
        for (int i = 0; i < Floor.MostArrivals; i++)
        {
            GoTo(start);
            for (int wait = chance.Next(LongestWait); wait > 0 || !Stands; wait--)
            {
                if (rig.IsLost) GoTo(start);        // a beam may reach down to where he waits
                Frame(tap: false);
            }
            Arrive();
        }
        for (int i = 0; i < Tries; i++)
        {
            var floor = floors.Values.MinBy(floor => floor.Tries + chance.NextSingle())!;
            GoTo(floor.Begin(chance));
            Jump(floor);
        }
    }

    Floor Arrive()
    {
        var cell = rig.CellAt(rig.Player.Position);
        if (!floors.TryGetValue(cell.Row, out var floor)) floors[cell.Row] = floor = new Floor(cell);
        floor.Arrive(start);
        return floor;
    }

    void Jump(Floor floor)
    {
        float height = Height;
        int first = Reaction + chance.Next(60);
        for (int frame = 0, next = first; frame < LongestTry; frame++)
        {
            Frame(tap: frame == next);
            if (frame == next) next += chance.Next(12, 60);
            bool isHigher = Height > height + Rise;
            if (rig.IsLost)
            {
                if (isHigher && killer != Threat.Thorns) floor.Jumps.Add(rig.Player.IsAlive() ? null : killer);
                return;
            }
            if (frame < first + Reaction || !Stands) continue;
            if (isHigher)
            {
                floor.Jumps.Add(null);
                if (!rig.IsUp) Land(Arrive());
            }
            return;
        }
    }

    void Land(Floor floor)
    {
        for (int frame = 0; frame < Reaction && !rig.IsOver; frame++) Frame(tap: false);
        floor.Landings.Add(rig.Player.IsAlive() ? null : killer);
    }

    void GoTo(Snapshot moment)
    {
        moment.Restore();
        Chance.Source = new Random(chance.Next());
    }

    void Frame(bool tap)
    {
        (killer, lastHeight) = (threat.Nearest(), Height);
        rig.Frame(tap);
    }

    /// <summary>What became of those who landed on it, or jumped up from it.</summary>
    /// <param name="cell">Where the first one stood.</param>
    sealed class Floor((int Column, int Row) cell)
    {
        public const int MostArrivals = 16;
        /// <summary>Fewer cases say nothing. All jumps of a floor that few have reached would begin alike.</summary>
        const int FewestCases = 8;
        const float MostLandings = 0.4f, MostJumps = 0.6f;

        readonly List<Snapshot> arrivals = [];

        public int Tries { get; private set; }
        /// <summary>What killed each; null for who lived.</summary>
        public List<string?> Landings { get; } = [];
        public List<string?> Jumps { get; } = [];

        public void Arrive(Snapshot scene)
        {
            if (arrivals.Count < MostArrivals) arrivals.Add(scene.TakeAnother());
        }

        /// <summary>A moment at which somebody has just come there.</summary>
        public Snapshot Begin(Random chance)
        {
            Tries++;
            return arrivals[chance.Next(arrivals.Count)];
        }

        public IEnumerable<string> Faults()
        {
            if (Deaths(Landings, MostLandings) is { } landings)
                yield return $"{landings} die within half a second of landing at {cell.Column},{cell.Row}";
            if (arrivals.Count >= FewestCases && Deaths(Jumps, MostJumps) is { } jumps)
                yield return $"{jumps} end at a foe when they jump up from {cell.Column},{cell.Row}";
        }

        static string? Deaths(List<string?> cases, float most)
        {
            var killers = cases.OfType<string>().ToList();
            return cases.Count < FewestCases || killers.Count <= cases.Count * most ? null
                : $"{killers.Count} of {cases.Count} ({killers.CountBy(name => name).MaxBy(name => name.Value).Key})";
        }
    }
}
