namespace Plinder.Tests;

/// <summary>Chooses the level of a day as the level scene does, without a scene.</summary>
internal static class Days
{
    public static Level Choose(DateTime day, Action<Level, EnemyInstancer>? arrange = null)
    {
        Globals.lastPlayedDay = Globals.lastClickedDay = day;
        Globals.RefreshSeed(day);
        var level = Level.instance = new Level { headers = Planned };
        var instancer = EnemyInstancer.instance = new EnemyInstancer();
        arrange?.Invoke(level, instancer);
        Level.currentTheme = level.CalculateTheme(day);
        instancer.ChooseDay();
        level.ChooseDay();
        return level;
    }

    private static readonly Dictionary<string, ChunkPlan> plans = ChunkCatalogue.All.ToDictionary(c => c.Path);
    /// <summary>The headers that the catalogue asks for, whether or not the files are there.</summary>
    public static ChunkHeaders Planned { get; } = new(Header);

    public static string? Header(string path) =>
        !plans.TryGetValue(path, out var c) ? null
        : $"<level><difficulty>{c.Difficulty}</difficulty>{string.Concat(c.Traps.Select(t => $"<traps properties=\"{t}\"/>"))}"
        + $"{string.Concat(c.Enemies.Select(e => $"<enemy properties=\"{e}\"/>"))}</level>";
}
