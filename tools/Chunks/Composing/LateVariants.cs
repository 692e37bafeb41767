namespace Plinder.Chunks;

/// <summary>
/// The two shapes of the candle soldier that the older generator never learned: it refuses a piece that names one. So which
/// daily pieces name them decides days of the calendar, and is never left to chance.
/// </summary>
static class LateVariants
{
    static readonly string[] keys = ["candleSoldierOff", "balloonWithSoldier"];

    static readonly string[] pieces =
    [
        "Levels/v105/s5_kip_candlesoldier_6",
        "Levels/v105/s5_kip_candlesoldier_9",
        "Levels/v105/s5_kip_candlesoldier_11",
    ];

    public static bool Includes(string key) => keys.Contains(key);

    public static bool BelongIn(ChunkPlan plan) => pieces.Contains(plan.Path);

    /// <summary>Where one belongs and none stands, the candle of one soldier goes out, the same one at each grade.</summary>
    public static void Add(ChunkPlan plan, Draft[] grades)
    {
        var mildest = grades[0].Enemies;
        if (!BelongIn(plan) || mildest.Exists(enemy => Includes(enemy.Candidates))) return;
        foreach (var enemies in grades.Select(draft => draft.Enemies).Reverse())
        {
            int last = enemies.IndexOf(mildest[^1]);
            enemies[last] = enemies[last] with { Candidates = keys[0] };
        }
    }

    /// <summary>Whether a piece with these enemies leaves every day as it is.</summary>
    public static bool Fit(ChunkPlan plan, IEnumerable<string> enemies) =>
        plan.Role != ChunkRole.Daily || enemies.Any(Includes) == BelongIn(plan);
}
