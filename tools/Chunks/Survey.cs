using System.Text.RegularExpressions;

namespace Plinder.Chunks;

/// <summary>The command "survey": how varied and how hard the tower is, over all files and all days, each figure beside its aim.</summary>
sealed partial class Survey
{
    public const string Worker = "climb-blindly";
    /// <summary>Blind climbs take their time: one file in so many is tried.</summary>
    const int Sample = 8;
    const int Week = 7, FewestEnemies = 2, MostEnemies = 4;

    public sealed record Question(string Path, string Text);

    sealed record Made(ChunkPlan Plan, string Text, string Idea, string? Grade);

    readonly List<Core> cores = CoreFile.ReadAll(CoreFile.Folder);
    readonly List<string[]> calendar = Meetings.RealDays();
    readonly Dictionary<string, Made> files;

    Survey(bool dry)
    {
        var composer = dry ? new Composer(new Skeletons(Composition.Drawings), cores, new Meetings(calendar)) : null;
        string Text(ChunkPlan plan) => composer?.Choices(plan).FirstOrDefault() is { } first
            ? ProofMark.Put(first.Text, first.Told)
            : File.ReadAllText(Composition.FileOf(plan.Path));
        files = ChunkCatalogue.All.Where(Composer.Makes).ToDictionary(plan => plan.Path, plan => Read(plan, Text(plan)));
    }

    public static int Run(Options options)
    {
        var survey = new Survey(options.Dry);
        survey.TellFiles();
        survey.TellNames();
        survey.TellDays();
        if (!options.RulesOnly) survey.TellDifficulty(options.Jobs);
        return 0;
    }

    /// <summary>A worker's part.</summary>
    public static float ClimbBlindly(Question file) => new Prover(file.Path, file.Text).BlindShare();

    [GeneratedRegex(@"^core (?<core>\S+)( \(mirrored\))? (?<grade>\w+)")]
    private static partial Regex CoreMark { get; }

    static Made Read(ChunkPlan plan, string text)
    {
        var told = ProofMark.Told(text);
        return CoreMark.Match(told) is { Success: true } mark
            ? new Made(plan, text, mark.Groups["core"].Value, mark.Groups["grade"].Value)
            : new Made(plan, text, told.Split(' ')[0], null);
    }

    static void Tell(string what, string figure, string aim = "") => Console.WriteLine($"{what,-50}{figure,12}   {aim}");

    static void Tell(string what, IEnumerable<string> names)
    {
        string[] all = [.. names];
        Tell(what, $"{all.Length}", all.Length == 0 ? "" : "aim 0: " + string.Join(' ', all.Take(60)));
    }

    void TellFiles()
    {
        var cored = files.Values.Where(file => file.Grade != null).ToList();
        var uses = cored.CountBy(file => file.Idea).ToList();
        Tell("composed files", $"{files.Count}");
        Tell("cores in them", $"{uses.Count}");
        Tell("files without a core", $"{files.Count - cored.Count}", "aim 0");
        Tell("files that are like another", $"{files.Count - files.Values.DistinctBy(file => Composition.Layout(file.Text)).Count()}", "aim 0");
        Tell($"cores in more than {Dealer.MostFilesOfACore} files",
            uses.Where(use => use.Value > Dealer.MostFilesOfACore).Select(use => $"{use.Key}:{use.Value}"));

        var roles = cores.ToDictionary(core => core.Name, core => core.Role?.Is);
        foreach (var kind in Enum.GetValues<Role.Kind>())
            Tell($"files whose core is: {kind}", $"{cored.Count(file => roles.GetValueOrDefault(file.Idea) == kind)}");
    }

    void TellNames()
    {
        var met = calendar.SelectMany(day => day).Distinct().Select(path => ChunkFile.Read(files[path].Text, path)).ToList();
        var tiles = met.SelectMany(file => file.Entries.OfType<ChunkLayer>()).SelectMany(layer => layer.Tiles).Select(tile => tile.Name);
        Tell("enemies in no piece of any day", EnemyCell.Keys.Except(met.SelectMany(file => file.Header.Enemies).SelectMany(names => names)));
        DayView.Start(Globals.FIRST_DAY);       // some templates can only be built in a running game
        Tell("objects in no piece of any day", Placeable.Names().Except(tiles));

        int[] crowds = [.. met.Select(file => file.Header.Enemies.Count).Where(enemies => enemies > 0)];
        Tell("pieces with enemies", $"{crowds.Length}");
        Tell($"those with fewer than {FewestEnemies}", $"{crowds.Count(enemies => enemies < FewestEnemies)}", "aim 0");
        Tell($"those with more than {MostEnemies}", $"{crowds.Count(enemies => enemies > MostEnemies)}", "aim 0");
    }

    void TellDays()
    {
        var days = calendar.ConvertAll(day => Array.ConvertAll(day, path => files[path].Idea));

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
        var sample = daily.Where(file => Composer.Hash(file.Plan.Path) % Sample == 0)
            .Select(file => new Question(file.Plan.Path, file.Text));
        Workers.Map<Question, float>([Worker], sample, jobs, (file, share) => shares.Add(file.Path, share));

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
