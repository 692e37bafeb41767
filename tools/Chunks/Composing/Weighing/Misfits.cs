namespace Plinder.Chunks;

/// <summary>
/// The cores that fitted the bands of no file that they were dealt to, on any foot: these want redrawing.
/// </summary>
static class Misfits
{
    const int MostTold = 40;

    /// <param name="files">Those that were weighed.</param>
    public static void Tell(IEnumerable<Fitting> files)
    {
        var nearest =
            from file in files
            let own = file.Tries.Where(one => one.Shares != null && one.Deal[0].Core.Name == file.Dealt).ToList()
            where own.Count > 0
            let shares = own.ConvertAll(one => one.Shares!).MinBy(file.Cost)!
            group (file.Bands[0].Name, Shares: shares, Miss: file.Cost(shares)) by file.Dealt;
        var misfits = nearest.Where(core => core.All(file => file.Miss > 0))
            .OrderByDescending(core => core.Sum(file => file.Miss))
            .ToList();
        if (misfits is []) return;

        Console.WriteLine(
            $"{misfits.Count} cores fit no band that they were dealt to; the worst, with their nearest blind shares:");
        foreach (var core in misfits.Take(MostTold))
        {
            var bands = core.GroupBy(file => file.Name)
                .Select(band => $"{band.Key} {Receipt.Tell(band.MinBy(file => file.Miss).Shares)}");
            Console.WriteLine($"    {core.Key,-36}{string.Join(", ", bands)}");
        }
    }
}
