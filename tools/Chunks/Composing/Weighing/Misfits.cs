namespace Plinder.Chunks;

/// <summary>
/// The cores that fitted no band that they were dealt to, at any grade and with any ends: these want redrawing.
/// </summary>
static class Misfits
{
    const int MostTold = 40;

    /// <param name="files">Those that were weighed.</param>
    public static void Tell(IEnumerable<Fitting> files)
    {
        var nearest =
            from file in files
            where file.Band != Band.Any
            let shares = file.Tries.Where(one => one.Deal[0].Core.Name == file.Dealt)
                .Select(one => one.Share)
                .OfType<float>()
                .ToList()
            where shares.Count > 0
            let share = shares.MinBy(file.Band.Misses)
            group (file.Band, Share: share, Miss: file.Band.Misses(share)) by file.Dealt;
        var misfits = nearest.Where(core => core.All(file => file.Miss > 0))
            .OrderByDescending(core => core.Sum(file => file.Miss))
            .ToList();
        if (misfits is []) return;

        Console.WriteLine(
            $"{misfits.Count} cores fit no band that they were dealt to; the worst, with their nearest blind share:");
        foreach (var core in misfits.Take(MostTold))
        {
            var bands = core.GroupBy(file => file.Band)
                .Select(band => $"{band.Key.Name} {band.MinBy(file => file.Miss).Share:0%}");
            Console.WriteLine($"    {core.Key,-36}{string.Join(", ", bands)}");
        }
    }
}
