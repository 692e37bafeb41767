namespace Plinder.Tests;

/// <summary>Chooses the level of a day as the level scene does, without a scene.</summary>
internal static class Days
{
    public static Level Choose(DateTime day, Action<Level, EnemyInstancer>? arrange = null)
    {
        Globals.lastPlayedDay = Globals.lastClickedDay = day;
        Globals.RefreshSeed(day);
        var level = Level.instance = new Level { headers = headers };
        var instancer = EnemyInstancer.instance = new EnemyInstancer();
        arrange?.Invoke(level, instancer);
        Level.currentTheme = level.CalculateTheme(day);
        instancer.ChooseDay();
        level.ChooseDay();
        return level;
    }

    /// <summary>The headers of the real files, read once for all tests.</summary>
    private static readonly ChunkHeaders headers = new(ChunkLibrary.Text);
}
