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
    const float PriceOfAChange = 0.1f, PriceOfARepeat = 1.8f;
    /// <summary>So many fewer arrive at the next grade, as long as nobody has weighed it.</summary>
    const float GradeStep = 0.12f;

    readonly Holders holders = new(meetings);
    readonly Dictionary<(string Core, Grade), List<float>> shares = [];

    /// <summary>A file holds all the cores that it may still end with, so that no core is promised to too many.</summary>
    public void Hold(string path, IEnumerable<string> cores) => holders.Hold(path, cores);

    /// <summary>What the days lose when a file takes another core than the one that it was dealt.</summary>
    public float Price(string path, string dealt, string core)
    {
        if (core == dealt) return 0;
        bool full = holders.Others(path, core).Count() >= Dealer.MostFilesOfACore;
        bool orphaned = !holders.Others(path, dealt).Any(holders.HoldsOne);
        float repeats = Math.Max(0, holders.Seen(path, core) - holders.Seen(path, dealt));
        return PriceOfAChange + PriceOfARepeat * repeats + (full ? 2 * LastResort : orphaned ? LastResort : 0);
    }

    /// <summary>One share for each band of a file with this core.</summary>
    public void Note(string core, Band[] bands, float[] found)
    {
        foreach (var (band, share) in bands.Zip(found))
        {
            shares.TryAdd((core, band.Grade), []);
            shares[(core, band.Grade)].Add(share);
        }
    }

    /// <summary>The share that a file with this core will have at a grade; null while the core was weighed at none.</summary>
    public float? Expect(string core, Grade wanted)
    {
        foreach (var grade in Enum.GetValues<Grade>().OrderBy(grade => Math.Abs(grade - wanted)))
            if (shares.TryGetValue((core, grade), out var known))
                return Math.Clamp(known.Average() + GradeStep * (grade - wanted), 0, 1);
        return null;
    }
}
