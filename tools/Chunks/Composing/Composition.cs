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
        var meetings = Meetings.OfRealDays();
        this.options = options;
        composer = new Composer(new Styles(Drawings), SoundCores(), meetings, Read);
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
        var paths = ChunkCatalogue.All.Where(Wanted).Select(plan => plan.Path).ToHashSet();
        if (paths.Count == 0) throw new UsageException("no file and no element is called so");
        WriteFixedPieces(paths);

        foreach (var plan in ChunkCatalogue.All.Where(Composer.Makes))
            if (Wanted(plan)) open[plan.Path] = new Fitting(plan, composer.Deals(plan), ledger);
            else Leave(plan);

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
        // Drawings for the same file are its faces.
        var drawings =
            from piece in Piece.Read(Path.Combine(Drawings, "fixed.txt"))
            from file in piece.Files
            where wanted.Contains("Levels/" + file)
            group piece by file;
        foreach (var faces in drawings)
        {
            var path = "Levels/" + faces.Key;
            var faults =
                from face in faces
                from fault in face.Faults(faces.First().Height)
                select $"{path}, {face.Name}: {fault}";
            if (faults.FirstOrDefault() is { } first) Fail(first);
            else Write(path, ProofMark.Put(Fixtures.Text(faces, faces.Key), string.Join(", ", faces.Select(face => face.Name))));
        }
    }

    /// <summary>The file stays as it is, and the others have to reckon with it.</summary>
    void Leave(ChunkPlan plan)
    {
        var (path, text) = (plan.Path, Read(plan.Path));
        var cores = CoresIn(text);
        open.Remove(path);
        layouts.Add(Layout(text));
        ledger.Hold(path, cores);
        // A file that is still to come has neither core nor foot.
        composer.Feet.Hold(path, cores.LastOrDefault(""), FootIn(text).Split(' ')[0]);
        if (Receipt.Of(text) is { } receipt) ledger.Note(cores[0], Band.Of(plan), receipt.Shares);
    }

    /// <summary>
    /// A file stays while it is dealt what it holds, its drawings are the same, and its taps arrive. It is not weighed again.
    /// Another backing changes nothing of that, and is only written in.
    /// </summary>
    void KeepUnchanged()
    {
        var replays = open.Values.Select(Replay).OfType<Trial>().ToList();
        foreach (var (trial, outcome) in replays.Zip(Play(replays)))
        {
            var (path, text) = (trial.Choice.Path, trial.Choice.Text);
            if (outcome.Taps == null || layouts.Contains(Layout(text))) continue;
            Write(path, ProofMark.Put(text, ProofMark.Told(Read(path)), outcome.Taps));
            Leave(open[path].Plan);
        }
    }

    Trial? Replay(Fitting file)
    {
        var old = Read(file.Plan.Path);
        if (file.Deals is not [var deal, ..] || Receipt.Of(old) == null
            || !HandsIn(old).SequenceEqual(deal.Select(hand => hand.ToString()))
            || composer.Feet.Named(FootIn(old), deal[^1].Element) is not { } foot) return null;
        var same = Composer.Build(file.Plan, deal, foot);
        return Draft.WithoutBacking(same.Text) == Draft.WithoutBacking(ProofMark.Remove(old))
            ? new Trial(same, file.Bands, Taps: ProofMark.TapsOf(old))
            : null;
    }

    void PlayRound()
    {
        var round = new Dictionary<string, (Fitting File, Fitting.Try Try)>();
        var trials = new List<Trial>();
        foreach (var file in open.Values.ToList())
            if (Next(file) is { } attempt)
            {
                round[file.Plan.Path] = (file, attempt);
                trials.Add(new(attempt.Choice!, file.Bands, attempt.Shares));
            }

        var outcomes = Play(trials, (trial, outcome) =>
        {
            // At once: who breaks a long run off goes on from here.
            if (outcome.Taps != null) Finish(round[trial.Choice.Path].File, trial.Choice, outcome);
        });
        foreach (var (trial, outcome) in trials.Zip(outcomes))
        {
            var (file, attempt) = round[trial.Choice.Path];
            if (outcome.Fault != null) attempt.Fault = $"{trial.Choice.Told}: {outcome.Fault}";
            if (outcome.Taps != null) Leave(file.Plan);
            else if (outcome.Shares != null) ledger.Note(attempt.Deal[0].Core.Name, file.Bands, outcome.Shares);
            attempt.Shares = outcome.Shares;
        }
    }

    Fitting.Try? Next(Fitting file)
    {
        while (file.Next() is { } attempt)
        {
            if (attempt.Choice != null) return attempt;
            attempt.Choice = composer.Build(file.Plan, attempt.Deal, file.FeetTried(attempt.Deal));
            if (layouts.Add(Layout(attempt.Choice.Text))) return attempt;
            attempt.Fault = $"{attempt.Choice.Told}: it is like another";
        }
        Leave(file.Plan);
        Fail($"{file.Plan.Path} cannot be made, and stays as it was"
            + (file.Tries is [] ? ": no core serves it" : "")
            + string.Concat(file.Tries.Select(attempt => "\n    " + attempt.Fault)));
        return null;
    }

    void Finish(Fitting file, Composer.Choice choice, Trial.Outcome outcome)
    {
        // Worth a look: a core that often gives way to another is dealt in vain.
        if (file.Tries.Select(one => one.Fault).OfType<string>().ToList() is [var first, _, _, ..] failed)
            Console.WriteLine($"{choice.Path} failed {failed.Count} times, first as {first}");
        var receipt = new Receipt(file.Dealt, outcome.Shares!, outcome.RoleShown);
        Write(choice.Path, ProofMark.Put(choice.Text, choice.Told + receipt, outcome.Taps));
    }

    /// <summary>The outcomes in the order of the trials, so that nothing hangs on which worker was quicker.</summary>
    List<Trial.Outcome> Play(List<Trial> trials, Action<Trial, Trial.Outcome>? played = null)
    {
        if (trials.Count > 0) Console.WriteLine($"playing {trials.Count} pieces");
        var outcomes = new Dictionary<string, Trial.Outcome>();
        Workers.Map<Trial, Trial.Outcome>([Worker], trials, options.Jobs, (trial, outcome) =>
        {
            outcomes[trial.Choice.Path] = outcome;
            played?.Invoke(trial, outcome);
        });
        return trials.ConvertAll(trial => outcomes[trial.Choice.Path]);
    }

    /// <summary>The names of the cores that a file's mark tells of.</summary>
    public static string[] CoresIn(string text) => Array.ConvertAll(HandsIn(text), hand => hand.Split(' ')[0]);

    /// <summary>The cores as they stand there: "gas/attic (mirrored)".</summary>
    public static string[] HandsIn(string text)
        => [.. CoreHand.Matches(ProofMark.Told(text).Split(',')[0]).Select(hand => hand.Value)];

    [GeneratedRegex(@"(?<=^core | and )\S+( \(mirrored\))?")]
    private static partial Regex CoreHand { get; }

    /// <summary>The foot that the mark tells of: "bowls/mug (mirrored)".</summary>
    public static string FootIn(string text) => FootName.Match(ProofMark.Told(text)).Value;

    [GeneratedRegex(@"(?<=, foot )[^,;]+")]
    private static partial Regex FootName { get; }

    /// <summary>What makes two files alike: the main layer, whichever look its terrain has.</summary>
    public static string Layout(string text)
        => string.Concat(MainLayer.Matches(text).Select(layer => layer.Value)).Replace("Autotile_B", "Autotile_A");

    [GeneratedRegex("<active.*</active>")]
    private static partial Regex MainLayer { get; }

    void Fail(string why)
    {
        Console.WriteLine(why);
        faults++;
    }

    public static string FileOf(string path) => Path.Combine("content", path + ".xml");

    /// <summary>Empty for a file that is still to come.</summary>
    public static string Read(string path) => File.Exists(FileOf(path)) ? File.ReadAllText(FileOf(path)) : "";

    void Write(string path, string text)
    {
        if (Read(path) == text) return;
        Directory.CreateDirectory(Path.GetDirectoryName(FileOf(path))!);
        File.WriteAllText(FileOf(path), text);
        written++;
    }
}
