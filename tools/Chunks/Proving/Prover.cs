namespace Plinder.Chunks;

/// <summary>
/// Plays one piece in the game itself, with its own objects and enemies. The same text always gives the same answers.
/// One at a time: for several cores there are <see cref="Workers"/>.
/// </summary>
/// <param name="path">As the game knows it: "Levels/v100/abblock_1".</param>
/// <param name="text">The chunk file.</param>
public sealed class Prover(string path, string text)
{
    /// <summary>
    /// The first tap of a second climb: half a grid off, and late enough to find all that moves somewhere else.
    /// </summary>
    public const int ShiftedGrid = 25 * Tapper.Grid + Tapper.Grid / 2;
    /// <summary>That of a third one, for pieces that carry him.</summary>
    const int LateArrival = 55 * Tapper.Grid;
    const int BlindClimbs = 60, BlindFrames = 30 * 60;
    const string Diverged = "the same taps gave another game: something escapes the snapshots, or draws luck of its own";

    /// <summary>
    /// The clockwork's clock is off when the first two climbs begin: these begin early and late in its other half.
    /// </summary>
    static readonly int[] whileTheClockIsOn = [45 * Tapper.Grid, 65 * Tapper.Grid];

    /// <summary>
    /// A fresh start gets out of a bad beginning sooner than more of the same: each has such a part of the budget.
    /// </summary>
    static readonly float[] starts = [0.25f, 0.75f];

    readonly Dictionary<(bool AllFruit, int FirstTap), Witness> found = [];
    Timeline? timeline;

    /// <summary>The frames that one search may play. Some 100,000 take a second.</summary>
    public long Budget { get; init; } = 1_000_000;

    /// <summary>The day on which the piece stands; without one, the rig's own.</summary>
    public DateTime? Day { get; init; }

    public Grade Grade { get; init; } = Grade.Sharp;

    /// <summary>Of the same piece at another grade or on another day: before a search, what it found is tried.</summary>
    public Prover? Kin { get; init; }

    /// <summary>Taps that reach the top with every fruit, once they are found.</summary>
    public Witness? Witness => found.GetValueOrDefault((true, 0));

    /// <summary>What the game said in all climbs so far.</summary>
    public GameLog Log { get; init; } = new();

    /// <summary>All that a finished piece must pass. It stops at the first thing that fails.</summary>
    /// <param name="fairness">Without it, one climb with every fruit is enough.</param>
    public Proof Prove(bool fairness = true)
    {
        var climb = AllFruit();
        string[] faults = climb.Witness is not { } witness ? [climb.Trouble] : fairness ? [.. Unfairness(witness).Take(1)] : [];
        return new Proof(climb.Witness, [.. faults, .. Log.Faults]);
    }

    /// <summary>The top and every fruit, in one life.</summary>
    public Climb AllFruit() => Find(allFruit: true, firstTap: 0);

    /// <summary>The top alone.</summary>
    /// <param name="firstTap">The frame at which the grid of taps begins, such as <see cref="ShiftedGrid"/>.</param>
    public Climb Top(int firstTap = 0) => Find(allFruit: false, firstTap);

    /// <summary>Whether these taps reach the top with every fruit.</summary>
    public bool Replay(Witness witness) => witness.Replay(NewRig(), allFruit: true);

    /// <summary>One cell of each pocket from which he can neither reach the top nor die.</summary>
    /// <param name="climb">Of <see cref="AllFruit"/>.</param>
    public List<(int Column, int Row)> DeadEnds(Witness climb)
    {
        var line = AtStart();
        return new DeadEnds(line, seed: 1).Find(climb).ConvertAll(((PieceRig)line.Rig).CellAt);
    }

    /// <summary>How easy it is: the share, 0 to 1, of half-minute climbs that arrive when he taps without looking.</summary>
    /// <param name="enough">Asked after each climb, with those that arrived and all so far: it may end the count early.</param>
    public float BlindShare(Func<int, int, bool>? enough = null)
    {
        var (line, chance) = (AtStart(), new Random(1));
        int arrived = 0, climbs = 0;
        do
        {
            line.GoTo(line.Start);
            for (int frame = 0, next = chance.Next(60); frame < BlindFrames && !line.Rig.IsOver; frame++)
            {
                line.Rig.Frame(tap: frame == next);
                if (frame == next) next += chance.Next(12, 36);
            }
            if (line.Rig.IsUp) arrived++;
            if (line.Rig.IsLost) BlindDeaths++;
        }
        while (++climbs < BlindClimbs && enough?.Invoke(arrived, climbs) != true);
        return (float)arrived / climbs;
    }

    /// <summary>In all blind climbs so far.</summary>
    public int BlindDeaths { get; private set; }

    /// <summary>
    /// The same piece without the objects and enemies whose names begin so. If its top is reached, they are no way up.
    /// </summary>
    public Prover Without(params string[] names) => new(path, ChunkText.Without(text, names)) { Budget = Budget, Grade = Grade };

    IEnumerable<string> Unfairness(Witness witness)
    {
        if (Top(ShiftedGrid) is { Arrives: false } shifted) yield return "with taps half a grid later: " + shifted.Trouble;
        foreach (int arrival in HasClockwork() ? whileTheClockIsOn : HasMovingGround() ? [LateArrival] : [])
            if (Top(arrival) is { Arrives: false } late) yield return "when he comes late: " + late.Trouble;
        foreach (var (column, row) in DeadEnds(witness)) yield return $"dead end at {column},{row}";
        foreach (var day in DaysOfOtherHeights())
            if (new Prover(path, text) { Budget = Budget, Day = day, Grade = Grade, Kin = this }
                .Prove(fairness: false).Faults is [var fault, ..])
                yield return $"with its fliers at the height of {day:yyyy-MM-dd}: {fault}";
    }

    /// <summary>Where fliers take their height from the date: a day for each height that they do not have in this rig.</summary>
    public List<DateTime> DaysOfOtherHeights()
    {
        var enemies = ((PieceRig)AtStart().Rig).Piece.enemiesInThisChunk;
        if (enemies.Find(enemy => enemy.Get<FlyerPlacement>() != null)?.Get<EnemyBase>() is not { } flier) return [];
        var year = Enumerable.Range(0, 365).Select(days => Globals.lastPlayedDay.AddDays(days));
        return [.. year.DistinctBy(day => FlyerPlacement.HeightOn(day, flier.randSeed)).Skip(1)];
    }

    bool HasClockwork()
    {
        var scene = AtStart().Rig.Scene;
        return scene.Find<ClockworkBlock>(alsoInactive: true) != null || scene.Find<CuckooClock>(alsoInactive: true) != null;
    }

    bool HasMovingGround()
        => ((PieceRig)AtStart().Rig).Piece.Object.GetAll<Collider>()
            .Exists(collider => collider is { IsTrigger: false, Body: not null });

    Climb Find(bool allFruit, int firstTap)
    {
        var climb = Kin?.found.GetValueOrDefault((allFruit, firstTap)) is { } known && known.Replay(NewRig(), allFruit)
            ? new Climb(known, "", 0)
            : Seek(allFruit, firstTap);
        if (climb.Witness != null) found[(allFruit, firstTap)] = climb.Witness;
        return climb;
    }

    Climb Seek(bool allFruit, int firstTap)
    {
        long frames = 0;
        var (trouble, furthest) = ("", -1);
        for (int start = 0; start < starts.Length; start++)
        {
            var line = AtStart();
            long before = line.Played;
            while (line.Now.Frame < firstTap && !line.Rig.IsLost) line.Step(tap: false);
            if (line.Rig.IsLost)
                return new Climb(null, "something kills him while he waits on the floor below the piece", line.Now.Frame);
            var search = new Search(line, allFruit ? Goal.AllFruit(line.Rig) : Goal.Top(line.Rig), seed: start, firstTap);
            var end = search.Run((long)(Budget * starts[start]));
            frames += line.Played - before;
            if (end is { } arrival)
            {
                // Only a fresh game is believed, so a faulty snapshot can prove nothing false.
                var witness = new Witness(arrival.TapsSince(0));
                if (witness.Replay(NewRig(), allFruit)) return new Climb(witness, "", frames);
                (trouble, furthest) = (Diverged, int.MaxValue);
            }
            else if (search.FurthestStage >= furthest) (trouble, furthest) = (search.Trouble, search.FurthestStage);
        }
        return new Climb(null, trouble, frames);
    }

    /// <summary>The rig of the last search serves again, unless another scene was made since.</summary>
    Timeline AtStart()
    {
        if (timeline?.Rig.Scene != Scene.Current || timeline == null) timeline = new Timeline(NewRig());
        timeline.GoTo(timeline.Start);
        return timeline;
    }

    PieceRig NewRig() => new(path, text, Log, Day, Grade);
}
