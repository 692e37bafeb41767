using System.Diagnostics;

namespace Plinder.Chunks;

/// <summary>The command <c>prove</c>: a <see cref="Review"/> of the composed files in content/Levels, on all cores.</summary>
static class ProveCommand
{
    public const string Worker = "prove-worker";
    const string Write = "--write", Anew = "--anew";

    /// <param name="args">Switches, and words of which a file's path must contain one.</param>
    public static int Run(string[] args)
    {
        int jobs = Workers.TakeJobs(ref args);
        var words = args.Except([Write, Anew]).ToList();
        var paths = ChunkCatalogue.All
            .Where(Composer.Makes)
            .Select(plan => plan.Path)
            .Where(path => words.Count == 0 || words.Exists(path.Contains))
            .ToList();

        var watch = Stopwatch.StartNew();
        var warned = new HashSet<string>();
        int searched = 0, failed = 0;
        Workers.Map<string, Review>([Worker, .. args.Intersect([Anew])], paths, jobs, (path, review) =>
        {
            foreach (var warning in review.Warnings.Where(warned.Add)) Console.WriteLine($"{path}: warning: {warning}");
            foreach (var fault in review.Faults) Console.WriteLine($"{path}: {fault}");
            if (review.Faults.Length > 0) failed++;
            if (review.NewText == null) return;
            searched++;
            if (args.Contains(Write)) File.WriteAllText(FileOf(path), review.NewText);
        });
        Console.WriteLine($"{paths.Count} pieces in {watch.Elapsed.TotalSeconds:F0} s: "
            + $"{paths.Count - searched - failed} replayed, {searched} proven anew, {failed} not proven");
        return failed > 0 || paths.Count == 0 ? 1 : 0;
    }

    public static int Serve(string[] args) => Workers.Serve<string, Review>(path =>
    {
        try
        {
            return Review.Of(path, File.ReadAllText(FileOf(path)), args.Contains(Anew));
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            return new Review([e.Message], [], null);
        }
    });

    static string FileOf(string path) => Path.Combine("content", path + ".xml");
}
