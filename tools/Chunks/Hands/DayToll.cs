namespace Plinder.Chunks;

/// <summary>How often players die on their way up a whole day, where a death takes them back to the last flag.</summary>
static class DayToll
{
    /// <summary>Parts of a day, from place to place.</summary>
    static readonly (int First, int Last)[] course = [(0, 6), (8, 18), (20, 30), (32, 42), (44, 47)];

    public static void Tell(List<Toll> tolls)
    {
        Console.WriteLine($"\n{"deaths on the way to the cup",-30}{string.Concat(Skill.All.Select(skill => $"{skill.Name,9}"))}");
        var deaths = Skill.All.Select(skill => Deaths([.. tolls.Select(toll => (toll.Place, toll.ShareOf(skill)))])).ToList();
        foreach (var (first, last) in course)
        {
            var sums = deaths.Select(all => all.Where(one => one.Place >= first && one.Place <= last).Sum(one => one.Deaths));
            Console.WriteLine($"{$"places {first} to {last}",-30}{string.Concat(sums.Select(sum => $"{sum,9:0.0}"))}");
        }
    }

    /// <summary>What to expect of each piece.</summary>
    /// <param name="pieces">From the bottom up, with the share of lives that get up.</param>
    public static List<(int Place, double Deaths)> Deaths(List<(int Place, double Share)> pieces)
    {
        var deaths = new List<(int, double)>();
        double livesAbove = 1;      // begin the next piece, until one reaches the next flag
        int above = int.MaxValue;
        foreach (var (place, share) in pieces.AsEnumerable().Reverse())
        {
            if (above == int.MaxValue || Enumerable.Range(place, above - place).Any(Level.IsCheckpointSlot)) livesAbove = 1;
            double lives = livesAbove / share;
            deaths.Add((place, lives - livesAbove));
            (livesAbove, above) = (lives, place);
        }
        return deaths;
    }
}
