using System.Diagnostics;

namespace Plinder.Chunks;

/// <summary>The command <c>prove</c>: a <see cref="Review"/> of the composed files in content/Levels, on all cores.</summary>
static class ProveCommand
{
    public const string Worker = "prove-worker";

    public sealed record Question(string Path, bool Fresh);

    /// <summary>Reviews the files whose path contains one of the words; without words, all.</summary>
    public static int Run(Options options)
    {
        var paths = ChunkCatalogue.All
            .Where(Composer.Makes)
            .Select(plan => plan.Path)
            .Where(path => options.Words is [] || options.Words.Any(path.Contains))
            .ToList();

        var watch = Stopwatch.StartNew();
        var warned = new HashSet<string>();
        int searched = 0, failed = 0;
        Workers.Map<Question, Review>([Worker], paths.Select(path => new Question(path, options.Fresh)), options.Jobs, (question, review) =>
        {
            var path = question.Path;
            foreach (var warning in review.Warnings.Where(warned.Add)) Console.WriteLine($"{path}: warning: {warning}");
            foreach (var fault in review.Faults) Console.WriteLine($"{path}: {fault}");
            if (review.Faults.Length > 0) failed++;
            if (review.NewText == null) return;
            searched++;
            if (options.Write) File.WriteAllText(Composition.FileOf(path), review.NewText);
        });
        Console.WriteLine($"{paths.Count} pieces in {watch.Elapsed.TotalSeconds:F0} s: "
            + $"{paths.Count - searched - failed} replayed, {searched} proven anew, {failed} not proven");
        return failed > 0 || paths.Count == 0 ? 1 : 0;
    }

    /// <summary>A worker's part.</summary>
    public static Review Answer(Question question)
    {
        try
        {
            return Review.Of(question.Path, File.ReadAllText(Composition.FileOf(question.Path)), question.Fresh);
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            return new Review([e.Message], [], null);
        }
    }
}
