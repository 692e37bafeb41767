using System.Text.RegularExpressions;

namespace Plinder.Chunks;

/// <summary>The command "survey": how varied and how hard the tower is, over all files and all days, each figure beside its aim.</summary>
sealed partial class Survey
{
    public const string Worker = "climb-blindly";
    /// <summary>Blind climbs take their time: one file in so many is tried.</summary>
    const int Sample = 8;
    const int MostFilesOfACore = 8, Week = 7;
    static readonly DateTime lastDay = new(2026, 12, 31);

    sealed record Made(ChunkPlan Plan, string Text, string Idea, string? Grade);

    readonly Dictionary<string, Made> files = ChunkCatalogue.All.Where(Composer.Makes).ToDictionary(plan => plan.Path, Read);

    public static int Run(Options options)
    {
        var survey = new Survey();
        survey.TellFiles();
        survey.TellNames();
        survey.TellDays();
        if (!options.RulesOnly) survey.TellDifficulty(options.Jobs);
        return 0;
    }

    /// <summary>A worker's part.</summary>
    public static float ClimbBlindly(string path) => new Prover(path, File.ReadAllText(Composition.FileOf(path))).BlindShare();

    [GeneratedRegex(@"^core (?<core>\S+)( \(mirrored\))? (?<grade>\w+)")]
    private static partial Regex CoreMark { get; }

    static Made Read(ChunkPlan plan)
    {
        var text = File.ReadAllText(Composition.FileOf(plan.Path));
        var told = ProofMark.Told(text);
        return CoreMark.Match(told) is { Success: true } mark
            ? new Made(plan, text, mark.Groups["core"].Value, mark.Groups["grade"].Value)
            : new Made(plan, text, told.Split(' ')[0], null);
    }

    static void Tell(string what, string figure, string aim = "") => Console.WriteLine($"{what,-50}{figure,12}   {aim}");

    static void Tell(string what, IEnumerable<string> names)
    {
        string[] all = [.. names];
        Tell(what, $"{all.Length}", all.Length == 0 ? "" : "aim 0: " + string.Join(' ', all.Take(30)));
    }

    void TellFiles()
    {
        var cored = files.Values.Where(file => file.Grade != null).ToList();
        var uses = cored.CountBy(file => file.Idea).ToList();
        Tell("composed files", $"{files.Count}");
        Tell("cores in them", $"{uses.Count}");
        Tell("files without a core", $"{files.Count - cored.Count}", "aim 0");
        Tell("files that are like another", $"{files.Count - files.Values.DistinctBy(file => Composition.Layout(file.Text)).Count()}", "aim 0");
        Tell($"cores in more than {MostFilesOfACore} files", uses.Where(use => use.Value > MostFilesOfACore).Select(use => $"{use.Key}:{use.Value}"));

        var roles = CoreFile.ReadAll(CoreFile.Folder).ToDictionary(core => core.Name, core => core.Role?.Is);
        foreach (var kind in Enum.GetValues<Role.Kind>())
            Tell($"files whose core is: {kind}", $"{cored.Count(file => roles.GetValueOrDefault(file.Idea) == kind)}");
    }

    void TellNames()
    {
        var named = files.Values
            .Where(file => file.Plan.Role is ChunkRole.Daily or ChunkRole.End)
            .SelectMany(file => ChunkFile.ReadHeader(file.Text, file.Plan.Path).Enemies)
            .SelectMany(names => names);
        Tell("enemies in no piece of an ordinary day", EnemyCell.Keys.Except(named));
    }

    void TellDays()
    {
        var days = new List<string[]>();
        for (var day = Globals.FIRST_DAY; day <= lastDay; day = day.AddDays(1))
            days.Add([.. DayView.Choose(day).Where(slot => files.ContainsKey(slot.name)).Select(slot => files[slot.name].Idea)]);

        double SeenWithin(int before) => Enumerable.Range(before, days.Count - before)
            .Average(day => days[day].Count(days.GetRange(day - before, before).SelectMany(ideas => ideas).ToHashSet().Contains));
        double inARow = days.Count(ideas => ideas.Zip(ideas.Skip(1)).Any(pair => pair.First == pair.Second)) / (double)days.Count;
        Tell("days", $"{days.Count}");
        Tell("a core comes again in its day", $"{days.Average(ideas => ideas.Length - ideas.Distinct().Count()):0.0} times", "aim under 2.5");
        Tell("days on which one comes twice in a row", $"{inARow:0%}", "aim under 15%");
        Tell("a day's cores that came yesterday", $"{SeenWithin(1):0.0}", "aim under 3");
        Tell("a day's cores that came within a week", $"{SeenWithin(Week):0.0}", "aim under 12");
    }

    void TellDifficulty(int jobs)
    {
        var daily = files.Values.Where(file => file.Plan.Role == ChunkRole.Daily).ToList();
        var shares = new Dictionary<string, float>();
        var sample = daily.Where(file => Composer.Hash(file.Plan.Path) % Sample == 0).Select(file => file.Plan.Path);
        Workers.Map<string, float>([Worker], sample, jobs, shares.Add);

        Console.WriteLine($"\nblind climbs that arrive, in {shares.Count} files");
        Console.WriteLine($"{"difficulty",-20}{"all files",10}{"mean",8}{"under 10%",11}{"over 50%",10}");
        foreach (var group in daily.GroupBy(file => file.Plan.Difficulty + (file.Plan.Difficulty == "1" ? " " + file.Grade : "")).OrderBy(group => group.Key))
        {
            float[] tried = [.. group.Where(file => shares.ContainsKey(file.Plan.Path)).Select(file => shares[file.Plan.Path])];
            if (tried.Length == 0) continue;
            double Part(Func<float, bool> test) => tried.Count(test) / (double)tried.Length;
            Console.WriteLine($"{group.Key,-20}{group.Count(),10}{tried.Average(),8:0%}{Part(share => share < 0.1),11:0%}{Part(share => share > 0.5),10:0%}");
        }
    }
}
