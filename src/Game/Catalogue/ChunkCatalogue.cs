using System.Globalization;

namespace Plinder;

/// <summary>
/// Every chunk file of the game, by name. The tables beside this file hold one line for each family of files:
/// <code>v104/logs/s4_{easy_,,,}mo_logs_##   1-5   1-4   5-27   28-32   trap logs</code>
/// name, then the numbers that are easy, easy-medium, medium and hard, then the element. "##" is the number with two
/// digits, "#" the bare number, braces hold a word for each of the four difficulties.
/// Days that were played stay what they were only as long as these tables do: even one more plain chunk in an old release
/// changes every day since. New daily chunks need a release of their own, dated in the future. One more end chunk changes the
/// end of days since October 2020. Only named and test chunks may be added freely.
/// </summary>
public static partial class ChunkCatalogue
{
    private static readonly string[] difficulties = ["0", "0.5", "1", "2"];
    private static readonly Lazy<ChunkPlan[]> all = new(() =>
    [
        .. Families(ChunkRole.Daily, daily), .. Families(ChunkRole.Named, named), .. Families(ChunkRole.End, end),
        .. FixedPieces, .. Families(ChunkRole.Test, tests),
    ]);

    public static IReadOnlyList<ChunkPlan> All => all.Value;

    /// <summary>The daily chunks of one release folder, in the order in which the generator knows them.</summary>
    public static List<string> Daily(string folder)
    {
        var start = $"Levels/{folder}/";
        var paths = All.Where(c => c.Role == ChunkRole.Daily && c.Path.StartsWith(start, StringComparison.Ordinal))
            .Select(c => c.Path).ToList();
        paths.Sort(StringComparer.Ordinal);
        // Two lists went out with a slip in their order. The days played since then hang on it.
        if (folder == "v108/day4_snow") paths = [.. paths[2..], .. paths[..2]];
        var slip = paths.FindIndex(p => p.Contains("_wallflowert_", StringComparison.Ordinal));
        if (slip > 0) (paths[slip - 1], paths[slip]) = (paths[slip], paths[slip - 1]);
        return paths;
    }

    /// <summary>Parts of families, each written as name and numbers: "v101/s2_saw_## 9-20  v106/s6_easy_ghost_# 1,3".</summary>
    internal static IEnumerable<IEnumerable<string>> Parts(string families) =>
        families.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Chunk(2)
            .Select(f => Numbers(f[1]).Select(n => "Levels/" + Name(f[0], 0, n)));

    /// <summary>The first of each family, then the second of each, until all are dealt.</summary>
    internal static List<string> InTurn(IEnumerable<IEnumerable<string>> families)
    {
        var left = families.Select(f => new Queue<string>(f)).ToList();
        var dealt = new List<string>();
        for (; left.Count > 0; left.RemoveAll(f => f.Count == 0))
            dealt.AddRange(left.Where(f => f.Count > 0).Select(f => f.Dequeue()));
        return dealt;
    }

    private static IEnumerable<ChunkPlan> Families(ChunkRole role, string table)
    {
        foreach (var line in table.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            var cells = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            string[] Elements(string kind)
                => [.. cells.Skip(5).SkipWhile(c => c != kind).Skip(1).TakeWhile(c => c is not ("trap" or "enemy"))];
            var enemies = Elements("enemy");
            var traps = Elements("trap");
            for (var d = 0; d < 4; d++)
                foreach (var number in Numbers(cells[1 + d]))
                    yield return new("Levels/" + Name(cells[0], d, number), role, difficulties[d], enemies, traps);
        }
    }

    /// <summary>"1-5,7" gives 1 2 3 4 5 7; "-" gives none.</summary>
    private static IEnumerable<int> Numbers(string ranges)
    {
        if (ranges == "-") yield break;
        foreach (var range in ranges.Split(','))
        {
            var ends = Array.ConvertAll(range.Split('-'), end => int.Parse(end, CultureInfo.InvariantCulture));
            for (var n = ends[0]; n <= ends[^1]; n++) yield return n;
        }
    }

    private static string Name(string pattern, int difficulty, int number)
    {
        var open = pattern.IndexOf('{', StringComparison.Ordinal);
        if (open >= 0)
        {
            var close = pattern.IndexOf('}', StringComparison.Ordinal);
            pattern = pattern[..open] + pattern[(open + 1)..close].Split(',')[difficulty] + pattern[(close + 1)..];
        }
        return pattern.Replace("##", number.ToString("00", CultureInfo.InvariantCulture), StringComparison.Ordinal)
            .Replace("#", number.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal);
    }
}
