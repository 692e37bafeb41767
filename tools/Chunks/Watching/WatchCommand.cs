using System.Diagnostics;

namespace Plinder.Chunks;

/// <summary>The command "watch": what no player should see in the files of content/Levels, on all cores.</summary>
static class WatchCommand
{
    public const string Worker = "watch-pieces";
    const int Climbs = 2;

    /// <summary>Watches the files whose path contains one of the words; without words, all.</summary>
    public static int Run(Options options)
    {
        var paths = ChunkCatalogue.All.Where(ProveCommand.FitsTheRig).Select(plan => plan.Path)
            .Where(path => options.Words is [] || options.Words.Any(path.Contains))
            .ToList();
        var time = Stopwatch.StartNew();
        int odd = 0;
        Workers.Map<string, List<string>>([Worker], paths, options.Jobs, (path, oddities) =>
        {
            if (oddities.Count > 0) odd++;
            foreach (var oddity in oddities) Console.WriteLine($"{path}: {oddity}");
        });
        Console.WriteLine($"{paths.Count} pieces in {time.Elapsed.TotalSeconds:F0} s, {odd} with something odd");
        return odd > 0 || paths.Count == 0 ? 1 : 0;
    }

    /// <summary>A worker's part. What happens more than once is told once.</summary>
    public static List<string> Answer(string path)
    {
        var oddities = ChunkText.Faces(File.ReadAllText(Composition.FileOf(path))).SelectMany(face => Odd(path, face));
        return [.. oddities.DistinctBy(oddity => oddity.What).Select(oddity => oddity.ToString())];
    }

    static IEnumerable<Oddity> Odd(string path, string text)
    {
        var climbed = Enumerable.Range(1, Climbs).SelectMany(seed => Watch.Climbed(path, text, seed))
            .Select(oddity => oddity with { Where = oddity.Where + ", in a climb" });
        return Watch.LeftAlone(path, text).Concat(climbed).Concat(Unpressed.Stands(path, text));
    }
}
