using System.Diagnostics;
using System.Text.RegularExpressions;

namespace Plinder.Chunks;

/// <summary>
/// One run of "compose". In each round every file that is not done offers its next choice, and the workers play them all.
/// Nothing is written that was not climbed, and no two files get the same main layer.
/// </summary>
sealed partial class Composition(int jobs, bool fresh)
{
    public const string Worker = "prove-choices";
    public const string Drawings = "tools/Chunks/pieces";
    /// <summary>Frames of one search. A piece that needs more is no pleasure, and another choice costs less.</summary>
    const long Budget = 400_000;
    /// <summary>The core alone has stood a longer search; this one only looks for what its foot and head give away.</summary>
    const long BypassBudget = 50_000;

    /// <param name="Taps">Those that climbed this very text the last time.</param>
    public sealed record Question(Composer.Choice Choice, string? Taps = null);
    public sealed record Answer(string? Taps, string Trouble = "");

    sealed class Making(ChunkPlan plan, IEnumerable<Composer.Choice> choices)
    {
        public readonly ChunkPlan Plan = plan;
        public IEnumerator<Composer.Choice> Choices = choices.GetEnumerator();
        public readonly List<string> Troubles = [];
    }

    readonly Dictionary<string, Making> open = [];
    readonly HashSet<string> layouts = [];
    int written, faults;

    /// <summary>Makes the files whose path contains one of the words, or whose element is called so; without words, all.</summary>
    public static int Run(Options options) => new Composition(options.Jobs, options.Fresh).Make(options.Words);

    int Make(string[] words)
    {
        var watch = Stopwatch.StartNew();
        bool Wanted(ChunkPlan plan) => words is []
            || words.Any(word => plan.Path.Contains(word) || Element.Of(plan).Any(element => element.Name == word));
        WriteFixedPieces([.. ChunkCatalogue.All.Where(Wanted).Select(plan => plan.Path)]);

        var composer = new Composer(new Skeletons(Drawings), SoundCores(), new Meetings(Meetings.RealDays()));
        var unchanged = new List<Question>();
        foreach (var plan in ChunkCatalogue.All.Where(Composer.Makes))
        {
            var old = Read(plan.Path);
            if (!Wanted(plan)) layouts.Add(Layout(old));
            else
            {
                open[plan.Path] = new Making(plan, composer.Choices(plan));
                if (!fresh && Unchanged(old, composer.Choices(plan)) is { } question) unchanged.Add(question);
            }
        }

        int wanted = open.Count;
        Play(unchanged.FindAll(question => layouts.Add(Layout(question.Choice.Text))));
        foreach (var (path, core) in Kindness.Prefer(open.Values.Select(making => making.Plan), composer, jobs))
            open[path].Choices = composer.Choices(open[path].Plan).OrderBy(choice => choice.Core != core).GetEnumerator();
        while (open.Count > 0)
            Play([.. open.Values.OrderBy(making => making.Plan.Path, StringComparer.Ordinal).ToList().Select(Next).OfType<Question>()]);
        Console.WriteLine($"{wanted} pieces in {watch.Elapsed.TotalSeconds:F0} s, {written} files changed, {faults} faults");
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

    /// <summary>A file that is still one of its choices stays: the choices before it have failed once, and are not tried again.</summary>
    static Question? Unchanged(string old, IEnumerable<Composer.Choice> choices)
    {
        if (!ProofMark.Holds(old) || ProofMark.WitnessOf(old) is not { } witness) return null;
        var text = ProofMark.Remove(old);
        return choices.FirstOrDefault(choice => choice.Text == text) is { } same ? new Question(same, witness.ToString()) : null;
    }

    Question? Next(Making making)
    {
        while (making.Choices.MoveNext())
            if (layouts.Add(Layout(making.Choices.Current.Text))) return new Question(making.Choices.Current);
        open.Remove(making.Plan.Path);
        Fail($"{making.Plan.Path} cannot be made, and stays as it was"
            + (making.Troubles is [] ? ": no core serves it" : "")
            + string.Concat(making.Troubles.Select(trouble => "\n    " + trouble)));
        return null;
    }

    void Play(List<Question> round)
    {
        if (round.Count > 0) Console.WriteLine($"playing {round.Count} pieces");
        Workers.Map<Question, Answer>([Worker], round, jobs, (question, answer) =>
        {
            var (path, text, told, _, _) = question.Choice;
            if (answer.Taps == null)
            {
                open[path].Troubles.Add($"{told}: {answer.Trouble}");
                return;
            }
            // Worth a look: a core that often gives way to another is dealt in vain.
            if (open[path].Troubles is [var first, _, _, ..])
                Console.WriteLine($"{path} took {open[path].Troubles.Count + 1} tries, the first was {first}");
            Write(path, ProofMark.Put(text, told, Witness.Parse(answer.Taps)));
            open.Remove(path);
        });
    }

    /// <summary>A worker's part.</summary>
    public static Answer Prove(Question question)
    {
        var (path, text, _, _, withoutWay) = question.Choice;
        var prover = new Prover(path, text) { Budget = Budget };
        if (question.Taps != null && prover.Replay(Witness.Parse(question.Taps)!)) return new Answer(question.Taps);
        if (Inspection.Faults(ChunkFile.Read(text, path)).FirstOrDefault() is { } fault) return new Answer(null, fault);
        var proof = prover.Prove();
        if (!proof.Holds) return new Answer(null, proof.Faults[0]);
        if (withoutWay != null && CoreCheck.Bypass(path, withoutWay, BypassBudget) != null)
            return new Answer(null, "it can be climbed without its way up");
        return new Answer(proof.Witness!.ToString());
    }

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
