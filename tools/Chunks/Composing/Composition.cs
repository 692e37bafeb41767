using System.Diagnostics;
using System.Text.RegularExpressions;

namespace Plinder.Chunks;

/// <summary>
/// One run of "compose". In each round every file that is not done offers its next try, and the workers play them all.
/// Nothing is written that was not climbed, and no two files get the same main layer.
/// </summary>
sealed partial class Composition
{
    public const string Worker = "prove-choices";
    public const string Drawings = "tools/Chunks/pieces";

    readonly Options options;
    readonly Composer composer;
    readonly Ledger ledger;
    readonly SortedDictionary<string, Fitting> open = new(StringComparer.Ordinal);
    readonly HashSet<string> layouts = [];
    int written, faults;

    Composition(Options options)
    {
        var meetings = new Meetings(Meetings.RealDays());
        this.options = options;
        composer = new Composer(new Styles(Drawings), SoundCores(), meetings);
        ledger = new Ledger(meetings);
    }

    /// <summary>
    /// Makes the files whose path contains one of the words, or whose element is called so; without words, all.
    /// </summary>
    public static int Run(Options options) => new Composition(options).Make(options.Words);

    int Make(string[] words)
    {
        var watch = Stopwatch.StartNew();
        bool Wanted(ChunkPlan plan) => words is []
            || words.Any(word => plan.Path.Contains(word) || Element.Of(plan).Any(element => element.Name == word));
        WriteFixedPieces([.. ChunkCatalogue.All.Where(Wanted).Select(plan => plan.Path)]);

        foreach (var plan in ChunkCatalogue.All.Where(Composer.Makes))
            if (Wanted(plan)) open[plan.Path] = new Fitting(plan, composer.Deals(plan), ledger);
            else Leave(plan.Path);

        var wanted = open.Values.ToList();
        if (!options.Fresh) KeepUnchanged();
        while (open.Count > 0) PlayRound();
        Misfits.Tell(wanted);
        Console.WriteLine(
            $"{wanted.Count} pieces in {watch.Elapsed.TotalSeconds:F0} s, {written} files changed, {faults} faults");
        return Math.Min(faults, 1);
    }

    List<Core> SoundCores()
    {
        var cores = CoreFile.ReadAll(CoreFile.Folder);
        foreach (var core in cores.ToList())
            if (core.Faults().FirstOrDefault() is { } fault && cores.Remove(core)) Fail($"{core.Name} is left out: {fault}");
        return cores;
    }

    void WriteFixedPieces(HashSet<string> wanted)
    {
        foreach (var piece in Piece.Read(Path.Combine(Drawings, "fixed.txt")))
            foreach (var file in piece.Files.Where(file => wanted.Contains("Levels/" + file)))
                if (piece.Faults().FirstOrDefault() is { } fault) Fail($"Levels/{file}: {fault}");
                else Write("Levels/" + file, ProofMark.Put(Fixtures.Draft(piece, file).ToText(), piece.Name));
    }

    /// <summary>The file stays as it is, and the others have to reckon with it.</summary>
    void Leave(string path)
    {
        var text = Read(path);
        open.Remove(path);
        layouts.Add(Layout(text));
        ledger.Hold(path, CoresIn(text));
    }

    /// <summary>
    /// A file stays while it is dealt the same, its drawings are the same, and its taps arrive. It is not weighed again.
    /// Another backing changes nothing of that, and is only written in.
    /// </summary>
    void KeepUnchanged()
    {
        var replays = open.Values.Select(Replay).OfType<Trial>().ToList();
        foreach (var (trial, outcome) in replays.Zip(Play(replays)))
        {
            var (path, text) = (trial.Choice.Path, trial.Choice.Text);
            if (outcome.Taps == null || layouts.Contains(Layout(text))) continue;
            Write(path, ProofMark.Put(text, ProofMark.Told(Read(path)), Witness.Parse(outcome.Taps)));
            Leave(path);
        }
    }

    Trial? Replay(Fitting file)
    {
        var old = Read(file.Plan.Path);
        if (file.Deals is [] || Receipt.Of(old) is not { } receipt || ProofMark.WitnessOf(old) is not { } witness
            || (receipt.Dealt, receipt.Aim) != (file.Dealt, file.Aim.Name)) return null;
        var same = file.Deals.Where(deal => CoresIn(old).SequenceEqual(deal.Select(hand => hand.Core.Name)))
            .Select(deal => composer.Build(file.Plan, deal, receipt.Try))
            .FirstOrDefault(choice => Draft.WithoutBacking(choice.Text) == Draft.WithoutBacking(ProofMark.Remove(old)));
        return same == null ? null : new Trial(same, Band.Any, witness.ToString());
    }

    void PlayRound()
    {
        var round = new List<(Fitting File, Fitting.Try Try, Trial Trial)>();
        foreach (var file in open.Values.ToList())
            if (Next(file) is var (attempt, trial)) round.Add((file, attempt, trial));

        foreach (var ((file, attempt, trial), outcome) in round.Zip(Play(round.ConvertAll(one => one.Trial))))
        {
            if (attempt.Share == null && outcome.Share is { } share) ledger.Note(attempt.Deal[0], share);
            attempt.Share = outcome.Share;
            if (outcome.Fault != null) attempt.Fault = $"{trial.Choice.Told}: {outcome.Fault}";
            if (outcome.Taps != null) Finish(file, attempt, trial.Choice, outcome);
        }
    }

    (Fitting.Try, Trial)? Next(Fitting file)
    {
        while (file.Next() is { } attempt)
        {
            var choice = composer.Build(file.Plan, attempt.Deal, attempt.Number);
            if (attempt.Share != null) return (attempt, new Trial(choice, Band.Any));
            if (layouts.Add(Layout(choice.Text))) return (attempt, new Trial(choice, file.Aim));
            attempt.Fault = $"{choice.Told}: it is like another";
        }
        Leave(file.Plan.Path);
        Fail($"{file.Plan.Path} cannot be made, and stays as it was"
            + (file.Tries is [] ? ": no core serves it" : "")
            + string.Concat(file.Tries.Select(attempt => "\n    " + attempt.Fault)));
        return null;
    }

    void Finish(Fitting file, Fitting.Try attempt, Composer.Choice choice, Trial.Outcome outcome)
    {
        // Worth a look: a core that often gives way to another is dealt in vain.
        if (file.Tries.Select(one => one.Fault).OfType<string>().ToList() is [var first, _, _, ..] failed)
            Console.WriteLine($"{choice.Path} failed {failed.Count} times, first as {first}");
        var receipt = new Receipt(attempt.Number, file.Dealt, file.Aim.Name, outcome.Share!.Value, outcome.RoleShown);
        Write(choice.Path, ProofMark.Put(choice.Text, choice.Told + receipt, Witness.Parse(outcome.Taps!)));
        file.Settle(attempt.Deal);
        open.Remove(choice.Path);
    }

    /// <summary>The outcomes in the order of the trials, so that nothing hangs on which worker was quicker.</summary>
    List<Trial.Outcome> Play(List<Trial> trials)
    {
        if (trials.Count > 0) Console.WriteLine($"playing {trials.Count} pieces");
        var outcomes = new Dictionary<string, Trial.Outcome>();
        Workers.Map<Trial, Trial.Outcome>(
            [Worker], trials, options.Jobs, (trial, outcome) => outcomes[trial.Choice.Path] = outcome);
        return trials.ConvertAll(trial => outcomes[trial.Choice.Path]);
    }

    /// <summary>The names of the cores that a file's mark tells of.</summary>
    public static string[] CoresIn(string text)
        => [.. CoreName.Matches(ProofMark.Told(text).Split(',')[0]).Select(name => name.Value)];

    [GeneratedRegex(@"(?<=^core | and )\S+")]
    private static partial Regex CoreName { get; }

    /// <summary>What makes two files alike: the main layer, whichever look its terrain has.</summary>
    public static string Layout(string text) => MainLayer.Match(text).Value.Replace("Autotile_B", "Autotile_A");

    [GeneratedRegex("<active>.*</active>")]
    private static partial Regex MainLayer { get; }

    void Fail(string why)
    {
        Console.WriteLine(why);
        faults++;
    }

    public static string FileOf(string path) => Path.Combine("content", path + ".xml");

    static string Read(string path) => File.Exists(FileOf(path)) ? File.ReadAllText(FileOf(path)) : "";

    void Write(string path, string text)
    {
        if (Read(path) == text) return;
        Directory.CreateDirectory(Path.GetDirectoryName(FileOf(path))!);
        File.WriteAllText(FileOf(path), text);
        written++;
    }
}
