/*
 * Tests a chunk by exploring the jumps possible in it, and gathers numbers and faults in one
 * Report. Of inspects the file, builds a Course from it and measures climbs among the dangers;
 * further checks depend on the faults so far and on what the course holds. A measurement sets up a
 * Trial, explores it into a JumpGraph and asks that graph for ways, tolerances and played climbs.
 * Problems are added to Faults as text rather than thrown, so one run can tell of several.
 */
namespace Plinder.Chunks;

/// <summary>What a piece is like, in numbers, and what is wrong with it.</summary>
sealed class Report
{
    /// <summary>
    /// In steps, fifty to the second: 3000 steps are one minute.
    /// </summary>
    public const int LongestClimb = 50 * 60;

    public required string Name { get; init; }
    public List<string> Faults { get; } = [];

    /// <summary>
    /// UpFilled and Grace, like the two 99s below, start at their best value; Grace and the 99s are
    /// only ever lowered, so an untouched one means that nothing was measured.
    /// </summary>
    public double Time, Clumsy, Lost, UpFilled = 1, Grace = 50;
    public int Taps, Tight, Floor, TightFilled = 99, SeamTight = 99, Rests, Worth;

    public override string ToString() =>
        $"time {Time:F1} taps {Taps} tight {Tight} floor {Floor} full {TightFilled} seam {SeamTight} grace {Grace:F0} "
        + $"up {UpFilled * 100:F0} clumsy {Clumsy:F1} lost {Lost:F1} rests {Rests} fruit {Worth}";

    /// <summary>The proof of a finished file, with all that it holds in place.</summary>
    public static Report Of(ChunkFile file)
    {
        var report = new Report { Name = file.Name };
        report.Faults.AddRange(Inspection.Faults(file));
        var course = Course.Of(file);
        // The fixed seed makes the random climbs draw the same numbers on every run.
        report.MeasureFilled(course, new Random(7), [0.2, 0.6], climbs: 100);
        // Has to come after MeasureFilled, whose faults count here too: a piece that already
        // failed gets no search for traps and fruit.
        if (report.Faults.Count == 0) report.LookForTrapsAndFruit(course);
        if (course.HasFickle && !HasWayUp(Course.Of(file, fickleGone: true))) report.Faults.Add("no way up when the blocks that break are gone");
        if (course.MissesSomebody && !HasWayUp(Course.Of(file, everybody: true), freeze: 0.4)) report.Faults.Add("no way up once all its enemies are there");
        return report;
    }

    static bool HasWayUp(Course course, double? freeze = null)
    {
        var stage = new Trial(course, new Setting(Freeze: freeze));
        using var lab = stage.Explore();
        // A negative result means that there is no way; zero or more is the length of one.
        return lab.Least(lab.Find(stage.Starts[0]), taps: false) >= 0;
    }

    /// <summary>A fruit that nobody can pick costs everybody the fruit cup of the day.</summary>
    void LookForTrapsAndFruit(Course course)
    {
        var stage = new Trial(course, new Setting(Freeze: 0.4));
        using var lab = stage.Explore(withFruit: true);
        TellTrapsAndFruit(lab, stage);
    }

    void TellTrapsAndFruit(JumpGraph lab, Trial stage)
    {
        // The pattern does not match null, so no trap adds no fault. Positions become cells of 16:
        // 40 above the foot is told as row 2.
        if (lab.Trap() is var (x, y)) Faults.Add($"a trap without a way out at column {(int)(x / 16)}, {(int)((y - stage.Foot) / 16)} rows above the foot");
        ulong picked = lab.Collectable();
        // Bit i of the mask belongs to fruit i of the stage, so the order of both must agree, and
        // 64 fruit are the most it can tell apart.
        for (int i = 0; i < stage.Fruit.Count; i++)
            if ((picked >> i & 1) == 0)
                Faults.Add($"fruit out of reach at column {(int)(stage.Fruit[i].X / 16)}, {(int)((stage.Fruit[i].Y - stage.Foot) / 16)} rows above the foot");
    }

    bool MeasureEmpty(Course course, Random chance)
    {
        var stage = new Trial(course, new Setting());
        using var lab = stage.Explore(withFruit: true);
        int start = lab.Find(stage.Starts[0]), steps = lab.Least(start, taps: false);
        if (steps < 0)
        {
            var (x, y) = lab.Highest();
            Faults.Add($"no way up: stuck on the floor at column {(int)(x / 16)}, {(int)((y - stage.Foot) / 16)} rows above the foot");
            return false;
        }
        Time = steps / 50.0;
        Taps = lab.Least(start, taps: true);
        Tight = lab.Tolerance(start);
        Floor = lab.Tolerance(start, 20, kicks: false);
        Rests = lab.Rests().Count(y => y >= stage.Foot && y % 16 == 0);
        TellTrapsAndFruit(lab, stage);

        lab.Learn();
        const int climbs = 300;
        int up = 0, misses = 0;
        double seconds = 0, lost = 0;
        for (int i = 0; i < climbs; i++)
        {
            var climb = lab.Play(stage.Starts[i % stage.Starts.Length], chance, LongestClimb);
            if (climb.Up) up++;
            // Failed climbs count as well, so Clumsy is the mean over all 300 and not just over
            // the successful ones.
            seconds += climb.Steps / 50.0;
            misses += climb.Misses;
            lost += climb.Lost;
        }
        Clumsy = seconds / climbs;
        // Mean loss per miss, not per climb; without a miss there is nothing to divide by.
        Lost = misses == 0 ? 0 : lost / misses;
        if (up == 0) Faults.Add("nobody gets up");
        return true;
    }

    /// <summary>With every danger in place: whatever moves frozen at some points of its way, then in motion.</summary>
    void MeasureFilled(Course course, Random chance, double[] shares, int climbs = 150)
    {
        // With no riders, one pass is enough; the single share also skips the check in motion at
        // the end.
        if (course.Riders.Count == 0) shares = [0];
        double up = 0;
        foreach (double share in shares)
        {
            var stage = new Trial(course, new Setting(Freeze: share));
            using var lab = stage.Explore();
            int start = lab.Find(stage.Starts[0]);
            if (lab.Least(start, taps: false) < 0)
            {
                var (x, y) = lab.Highest();
                Faults.Add($"dangers close the way (movers at {share:F2}): stuck at column {(int)(x / 16)}, {(int)((y - stage.Foot) / 16)} rows above the foot");
                // Later shares can only lower this, so one closed way keeps the result at zero.
                TightFilled = 0;
                continue;
            }
            TightFilled = Math.Min(TightFilled, lab.Tolerance(start, 15));
            lab.Learn();
            int arrived = 0;
            var grace = new List<int>();
            for (int i = 0; i < climbs; i++)
            {
                var climb = lab.Play(stage.Starts[i % stage.Starts.Length], chance, LongestClimb);
                if (!climb.Up) continue;
                arrived++;
                grace.Add(climb.Grace);
            }
            // Must leave before the quartile below, which would index an empty list.
            if (arrived == 0) { Faults.Add($"nobody gets past the dangers (movers at {share:F2})"); continue; }
            grace.Sort();
            // The lower quartile of the arrivals: of 8 sorted values, the third. The worst share
            // decides.
            Grace = Math.Min(Grace, grace[grace.Count / 4]);
            up += arrived / (double)climbs;
        }
        // A share that was given up added nothing but still counts: 80 of 100 climbs at one share
        // and a closed way at the other give 0.4.
        UpFilled = up / shares.Length;
        if (shares.Length > 1 && new Trial(course, new Setting()).WayUp() == null) Faults.Add("no way up while things move");
    }

    static readonly (Seam Below, Seam Above)[] crossings = [(Seam.Left, Seam.Right), (Seam.Middle, Seam.Middle), (Seam.Right, Seam.Left)];

    void MeasureSeams(Course course, string how, string kind)
    {
        foreach (var (below, above) in crossings)
        {
            // A finish is entered from a ledge below but gets no seam above.
            var stage = new Trial(course, kind == "finish" ? new Setting(below) : new Setting(below, above));
            using var lab = stage.Explore();
            int tight = lab.Tolerance(lab.Find(stage.Starts[0]), 12);
            SeamTight = Math.Min(SeamTight, tight);
            // Zero tolerance is taken as no way at all; the lowering turns the seam names into
            // plain words, and applies to the prefix too.
            if (tight == 0) Faults.Add($"{how}no way from a ledge at the {below} to one at the {above}".ToLowerInvariant());
        }
    }
}
