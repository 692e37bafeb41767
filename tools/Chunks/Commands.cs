using System.Diagnostics;

namespace Plinder.Chunks;

/// <summary>All paths count from the project's root, where the tool is started.</summary>
static class Commands
{
    const string Drawings = "tools/Chunks/pieces";

    const string Help = """
        check PIECES...          plays drawn pieces and lists faults and numbers
        measure FILE...          the same for whole files, and writes the numbers into them
        show PNG PIECES...       draws pieces or chunk files, and how clumsy players get up
        look PNG THEME FILE...   draws chunk files as the game does
        prove FILE...            inspects and plays chunk files
        tower YYYY-MM-DD...      climbs the pieces of whole days, each between its neighbours
        compose [NAME...]        makes all chunk files of the catalogue, or those whose path contains a name
        climb DAY...             plays whole days, as in 2021-03-07, in the real game, and lists what went wrong
        record DAY FILE          plays one, and writes his presses down: the program shows them with --day DAY --taps FILE

        PIECES are files with drawn pieces, or files and the names of some pieces in them.
        """;

    public static int Run(string[] args) => args switch
    {
        ["check", .. var what] => Check(what),
        ["measure", .. var files] => Measure(files),
        ["show", var picture, .. var what] => Show(picture, what),
        ["look", var picture, var theme, .. var files] => Look(picture, Enum.Parse<Level.Theme>(theme, ignoreCase: true), files),
        ["prove", .. var files] => Prove(files),
        ["tower", .. var days] => Tower(days),
        ["compose", .. var names] => Compose(names),
        ["climb", .. var days] => Climbs.Run(days),
        ["record", var day, var file] => Climbs.Record(day, file),
        _ => Tell(Help),
    };

    static int Tell(string text)
    {
        Console.WriteLine(text);
        return 1;
    }

    static List<Piece> Pieces(string[] what)
    {
        var names = what.Where(name => !File.Exists(name)).ToHashSet();
        var pieces = what.Where(File.Exists).SelectMany(Piece.Read).ToList();
        return names.Count == 0 ? pieces : pieces.FindAll(piece => names.Contains(piece.Name));
    }

    static int Check(string[] what) => Print(Pieces(what).AsParallel().AsOrdered().Select(Report.Of));

    static int Prove(string[] files) => Print(files.Select(ReadChunk).AsParallel().AsOrdered().Select(Report.Of));

    static int Print(IEnumerable<Report> reports)
    {
        int bad = 0;
        foreach (var report in reports)
        {
            Console.WriteLine($"{report.Name,-22} {report}");
            foreach (var fault in report.Faults) Console.WriteLine($"      ! {fault}");
            if (report.Faults.Count > 0) bad = 1;
        }
        return bad;
    }

    static int Show(string picture, string[] what)
    {
        var files = what.Where(name => name.EndsWith(".xml", StringComparison.Ordinal)).Select(ReadChunk).Select(file => (Course.Of(file), (Course?)null));
        var pieces = Pieces([.. what.Where(name => !name.EndsWith(".xml", StringComparison.Ordinal))]).Select(piece => (piece.Course(filled: true), (Course?)piece.Course(filled: false)));
        Sheet.Of([.. files, .. pieces]).Save(picture);
        return 0;
    }

    static int Look(string picture, Level.Theme theme, string[] files)
    {
        GameView.Of(files, theme).Save(picture);
        return 0;
    }

    static ChunkFile ReadChunk(string file) => ChunkFile.Read(File.ReadAllText(file), Path.ChangeExtension(file, null).Replace("content/", ""));

    static int Tower(string[] days)
    {
        int closed = 0;
        foreach (var day in days.Select(day => DateTime.ParseExact(day, "yyyy-MM-dd", null)))
        {
            var joints = Chunks.Tower.Climb(day);
            foreach (var (path, tight) in joints.Where(joint => joint.Tight < 4)) Console.WriteLine($"{day:yyyy-MM-dd} {path}: {(tight == 0 ? "closed" : $"only {tight} steps for a tap")}");
            closed += joints.Count(joint => joint.Tight == 0);
            Console.WriteLine($"{day:yyyy-MM-dd} {joints.Count} pieces, {joints.Average(joint => joint.Tight):F1} steps for the narrowest tap of each on average");
        }
        return Math.Min(closed, 1);
    }

    static int Measure(string[] files)
    {
        int bad = 0;
        foreach (var file in files)
        {
            var reports = Piece.Read(file).AsParallel().Select(piece => Report.Of(piece)).ToDictionary(report => report.Name);
            var lines = new List<string>();
            string name = "";
            foreach (var line in File.ReadLines(file))
            {
                if (line.StartsWith("measured ")) continue;
                if (line.StartsWith("@ ")) name = line[2..];
                lines.Add(line);
                if (line.StartsWith("idea ")) lines.Add("measured " + reports[name]);
            }
            File.WriteAllText(file, string.Join('\n', lines) + "\n");
            foreach (var report in reports.Values.Where(report => report.Faults.Count > 0))
            {
                bad = 1;
                Console.WriteLine($"{report.Name}: {string.Join("; ", report.Faults)}");
            }
        }
        return bad;
    }

    static int Compose(string[] names)
    {
        var watch = Stopwatch.StartNew();
        bool Wanted(string path) => names.Length == 0 || names.Any(path.Contains);
        int made = 0, written = 0, bad = 0;

        foreach (var piece in Piece.Read(Path.Combine(Drawings, "fixed.txt")))
            foreach (var file in piece.Files.Where(file => Wanted("Levels/" + file)))
                if (Write("Levels/" + file, ProofMark.Put(Fixtures.Draft(piece, file).ToText(), piece.Name))) written++;

        new Composer(new Skeletons(Drawings)).Compose(plan => Wanted(plan.Path), (plan, text) =>
        {
            Interlocked.Increment(ref made);
            if (text == null)
            {
                Console.WriteLine($"{plan.Path}: nothing that can be climbed");
                Interlocked.Increment(ref bad);
            }
            else if (Write(plan.Path, text)) Interlocked.Increment(ref written);
        });
        Console.WriteLine($"{made} pieces composed in {watch.Elapsed.TotalSeconds:F0} s, {written} files changed, {bad} missing");
        return Math.Min(bad, 1);
    }

    static bool Write(string path, string text)
    {
        var file = Path.Combine("content", path + ".xml");
        if (File.Exists(file) && File.ReadAllText(file) == text) return false;
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
        return true;
    }
}
