namespace Plinder.Chunks;

/// <summary>
/// What the files of one "compose" know of each other: who holds which core, and how hard each core has proven.
/// </summary>
sealed class Ledger(Meetings meetings)
{
    /// <summary>A price that no miss of a band is worth: only a file that cannot be made otherwise pays it.</summary>
    public const float LastResort = 10;
    /// <summary>
    /// Prices are in shares of blind climbs: of any other core, and of one that comes again on all days of the file.
    /// </summary>
    const float PriceOfAChange = 0.07f, PriceOfARepeat = 0.8f;
    /// <summary>So many fewer arrive at the next grade, as long as nobody has weighed it.</summary>
    const float GradeStep = 0.12f;

    readonly Dictionary<string, HashSet<string>> filesOf = [];
    readonly Dictionary<string, string[]> coresOf = [];
    readonly Dictionary<(Core, Grade), List<float>> shares = [];

    /// <summary>A file holds all the cores that it may still end with, so that no core is promised to too many.</summary>
    public void Hold(string path, IEnumerable<string> cores)
    {
        foreach (var core in coresOf.GetValueOrDefault(path, [])) filesOf[core].Remove(path);
        foreach (var core in coresOf[path] = [.. cores.Distinct()]) Files(core).Add(path);
    }

    /// <summary>What the days lose when a file takes another core than the one that it was dealt.</summary>
    public float Price(string path, string dealt, string core)
    {
        if (core == dealt) return 0;
        bool full = Files(core).Count(other => other != path) >= Dealer.MostFilesOfACore;
        bool orphaned = !Files(dealt).Any(other => other != path && coresOf[other].Length == 1);
        int Clash(string with) => Files(with).Sum(other => other == path ? 0 : meetings.Between(path, other));
        float repeats = Math.Max(0, Clash(core) - Clash(dealt)) / (float)Math.Max(1, meetings.Days(path));
        return PriceOfAChange + PriceOfARepeat * repeats + (full ? 2 * LastResort : orphaned ? LastResort : 0);
    }

    public void Note(Dealer.Hand hand, float share)
    {
        shares.TryAdd((hand.Core, hand.Grade), []);
        shares[(hand.Core, hand.Grade)].Add(share);
    }

    /// <summary>The share that a file with this core and grade will have; null while the core was weighed at no grade.</summary>
    public float? Expect(Dealer.Hand hand)
    {
        foreach (var grade in Enum.GetValues<Grade>().OrderBy(grade => Math.Abs(grade - hand.Grade)))
            if (shares.TryGetValue((hand.Core, grade), out var known))
                return Math.Clamp(known.Average() + GradeStep * (grade - hand.Grade), 0, 1);
        return null;
    }

    HashSet<string> Files(string core) => filesOf.TryGetValue(core, out var files) ? files : filesOf[core] = [];
}
