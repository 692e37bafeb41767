using System.Diagnostics;

namespace Plinder.Chunks;

/// <summary>The command <c>prove</c>: a <see cref="Review"/> of the files in content/Levels, on all cores.</summary>
static class ProveCommand
{
    public const string Worker = "prove-worker";

    public sealed record Question(string Path, bool Fresh, Grade? Grade);

    /// <summary>Reviews the files whose path contains one of the words; without words, all.</summary>
    public static int Run(Options options)
    {
        var plans = ChunkCatalogue.All.Where(plan => options.Words is [] || options.Words.Any(plan.Path.Contains))
            .ToLookup(FitsTheRig);
        var paths = plans[true].Select(plan => plan.Path).ToList();
        // A fixed piece keeps no taps, so it gets the whole proof each time.
        var drawn = plans[true].Where(plan => !Composer.Makes(plan)).Select(plan => plan.Path).ToHashSet();
        var questions = paths.Select(path => new Question(path, options.Fresh || drawn.Contains(path), options.Grade));

        var watch = Stopwatch.StartNew();
        var warned = new HashSet<string>();
        int searched = 0, failed = 0;
        Workers.Map<Question, Review>([Worker], questions, options.Jobs, (question, review) =>
        {
            var path = question.Path;
            foreach (var warning in review.Warnings.Where(warned.Add)) Console.WriteLine($"{path}: warning: {warning}");
            foreach (var fault in review.Faults) Console.WriteLine($"{path}: {fault}");
            if (review.Faults.Length > 0) failed++;
            if (review.NewText == null) return;
            searched++;
            if (options.Write && !drawn.Contains(path)) File.WriteAllText(Composition.FileOf(path), review.NewText);
        });
        Console.WriteLine($"{paths.Count} pieces in {watch.Elapsed.TotalSeconds:F0} s: "
            + $"{paths.Count - searched - failed} replayed, {searched} proven anew, {failed} not proven");
        if (plans[false].Any())
            Console.WriteLine("not tried, as only \"climb\" of a day that holds them can: "
                + string.Join(' ', plans[false].Select(plan => Path.GetFileName(plan.Path))));
        return failed > 0 || paths.Count == 0 ? 1 : 0;
    }

    /// <summary>Nobody enters a start from below, or leaves a finish or the King's arena at the top.</summary>
    public static bool FitsTheRig(ChunkPlan plan) =>
        plan.Role is not (ChunkRole.Start or ChunkRole.Finish) && plan.Path != "Levels/king_bossbattle";

    /// <summary>A worker's part.</summary>
    public static Review Answer(Question question)
    {
        try
        {
            return Review.Of(question.Path, File.ReadAllText(Composition.FileOf(question.Path)), question.Fresh, question.Grade);
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            return new Review([e.Message], [], null);
        }
    }
}
