namespace Plinder;

/// <summary>Enemies or trap groups that join a list on a day: "yyMMdd", or "*" for those that were always there.</summary>
public sealed record DatedNames(string minDate, List<string> names)
{
    /// <summary>
    /// What any day may choose from. One trap group can fill most of a day, so it waits until it has the chunks for that.
    /// </summary>
    public static readonly DatedNames[] Enemies = ByRelease(Level.ELEMENT_TYPE.ELEMENT_ENEMY, chunks: 8);
    public static readonly DatedNames[] Traps = ByRelease(Level.ELEMENT_TYPE.ELEMENT_TRAP, chunks: 12);

    /// <summary>All names that a day has.</summary>
    public static void Join(IEnumerable<DatedNames> master, string day, List<string> result)
    {
        result.Clear();
        foreach (var entry in master)
            if (entry.minDate == "*" || string.CompareOrdinal(entry.minDate, day) <= 0) result.AddRange(entry.names);
    }

    /// <summary>Each name from the day on which the daily draw held so many medium chunks that show it.</summary>
    internal static DatedNames[] ByRelease(Level.ELEMENT_TYPE type, int chunks)
    {
        var plans = ChunkCatalogue.All.ToDictionary(c => c.Path);
        var counts = new Dictionary<string, int>();
        var master = new List<DatedNames>();
        foreach (var release in ChunkCatalogue.Releases.OrderBy(r => r.From))
        {
            var ready = new List<string>();
            foreach (var path in release.Chunks ?? [])
                if (plans[path] is { Difficulty: "1" } plan)
                    foreach (var name in type == Level.ELEMENT_TYPE.ELEMENT_ENEMY ? plan.Enemies : plan.Traps)
                        if ((counts[name] = counts.GetValueOrDefault(name) + 1) == chunks) ready.Add(name);
            if (ready.Count > 0) master.Add(new(release.From, ready));
        }
        return [.. master];
    }
}
