/*
 * Reads the cores of one file, has the chosen ones judged and prints the verdicts. Run sends a
 * question per core through Workers.Map, where Check answers it, or, when only the rules are
 * wanted, builds the verdict itself from Core.Faults. Both ways end in Print, which counts the bad
 * cores, so the total and the exit code of 0 or 1 must come after it. PrintCover then sets the
 * cores against the files of the catalogue.
 */
namespace Plinder.Chunks;

/// <summary>
/// The command "check": a line for each core of a file, its faults below it, and at the end how well the cores cover their files.
/// </summary>
static class CheckCommand
{
    public const string Worker = "check-cores";

    /// <summary>
    /// The core itself does not travel: Check reads the file again and finds it by its line, as
    /// Print does in its own list. The file must therefore keep its lines while the run lasts.
    /// </summary>
    public sealed record Question(string File, int Line, string? As, bool Fresh, Grade? Grade);

    public static int Run(string file, Options options)
    {
        var all = CoreFile.Read(file, File.ReadLines(file));
        var chosen = CoreFile.Named(all, options.Words);
        var questions = chosen.Select(core => new Question(file, core.Line, options.As, options.Fresh, options.Grade));
        int bad = 0;
        void Print(Question question, CoreCheck.Verdict verdict)
        {
            var core = all.Find(core => core.Line == question.Line)!;
            Console.WriteLine(
                $"{(verdict.Faults.Count == 0 ? "ok  " : "BAD ")}{core.Name,-32} {core.Height,2} rows  {verdict.Numbers}");
            foreach (var fault in verdict.Faults) Console.WriteLine($"      ! {fault}");
            foreach (var note in verdict.Notes) Console.WriteLine($"      ? {note}");
            if (verdict.Faults.Count > 0) bad++;
        }

        if (options.RulesOnly)
            foreach (var (core, question) in chosen.Zip(questions)) Print(question, new("", [.. core.Faults()], [], []));
        else Workers.Map<Question, CoreCheck.Verdict>([Worker], questions, options.Jobs, Print);
        Console.WriteLine($"{chosen.Count - bad} of {chosen.Count} cores are sound");
        if (options.Words is [] && !all.Exists(core => core.IsFoot)) PrintCover(file, all);
        return Math.Min(bad, 1);
    }

    /// <summary>A worker's part.</summary>
    public static CoreCheck.Verdict Check(Question question)
    {
        var core = CoreFile.Read(question.File, File.ReadLines(question.File)).Find(core => core.Line == question.Line)!;
        return new CoreCheck(core, core.TriedAs(question.As, turn: 0), core.TriedAs(question.As, turn: 1), question.Grade)
            .Run(question.Fresh);
    }

    static void PrintCover(string file, List<Core> own)
    {
        // Full paths are compared, so that the checked file's cores are not counted twice when it
        // lies in the folder but was named by another path.
        var others = CoreFile.ReadAll(CoreFile.Folder).Where(core => Path.GetFullPath(core.File) != Path.GetFullPath(file));
        var cores = own.Concat(others).Where(core => core.Misread.Count == 0).ToList();
        var dealer = new Dealer(cores, Meetings.None);
        foreach (var element in own.SelectMany(core => core.Serves).Distinct())
        {
            // Only a core that misses nothing at a difficulty counts for it: "3 for 12" means
            // three such cores for twelve files.
            var serving = cores.FindAll(core => core.Serves.Contains(element));
            var cover = ChunkCatalogue.All.Where(plan => Composer.Makes(plan) && Element.Of(plan).Contains(element))
                .CountBy(plan => plan.Difficulty)
                .OrderBy(files => files.Key, StringComparer.Ordinal)
                .Select(files => $"{files.Key}: {serving.Count(core => core.Misses(files.Key) == 0)} for {files.Value}");
            Console.WriteLine($"{element}, cores for files of difficulty  {string.Join("   ", cover)}");
        }
        // The Intersect passes over misread cores, which the dealer was not given.
        foreach (var core in own.Intersect(cores))
            if (dealer.Files(core) is var files and (0 or > Dealer.MostFilesOfACore))
                Console.WriteLine($"      ? {core.Name} comes in {files} files, should be 1 to {Dealer.MostFilesOfACore}");
    }
}
