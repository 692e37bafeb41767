namespace Plinder;

/// <summary>
/// Gives each theme its end chunks: those that show what the theme is about, and a fair share of the others.
/// Another end chunk, or another wish of the nineteenth release, changes the end of days since October 2020.
/// </summary>
public sealed class NewEndChunkSystem
{
    private const int MIN_THEMES_GENERIC_ENDCHUNK = 2;
    public const Level.UPDATE_INDICATOR CURRENT_UPDATE = Level.UPDATE_INDICATOR.UPDATE_19;

    public static NewEndChunkSystem Built { get; } =
        new(WishSets.Release19, Level.GetThemeFiltersOrder(CURRENT_UPDATE));

    private readonly LevelOutput.ThemeFiltersData themes;
    private readonly List<LevelOutput.ChunkData> endChunks = [];
    private readonly List<string> genericEndChunks = [], noThemeDefinitiveEndChunks = [];

    /// <param name="wishes">Of one release, in the order of the themes.</param>
    public NewEndChunkSystem(NewThemeFilter[] wishes, Level.Theme[] order)
    {
        themes = LevelOutput.ThemeFiltersData.Of(Globals.UPDATE18_DATE, wishes, order);
        foreach (var plan in ChunkCatalogue.All.Where(c => c.Role == ChunkRole.End))
        {
            var chunk = new LevelOutput.ChunkData(
                plan.Path.Split('/')[2], plan.Path, Globals.UPDATE18_DATE, plan.Enemies, plan.Traps, plan.Difficulty);
            foreach (var theme in themes.themeData) chunk.CheckPossibleTheme(theme);
            endChunks.Add(chunk);
        }
        endChunks.ForEach(AddEndChunksToThemes);
        SortGeneric();
        SortNoDefinitive();
    }

    public List<LevelOutput.ThemeData> GetThemeData() => themes.themeData;

    /// <summary>Fresh records of a release, without end chunks.</summary>
    public static LevelOutput.ThemeFiltersData LoadThemes(Level.UPDATE_INDICATOR release)
    {
        var wishes = (Level.instance ?? new Level()).GetThemeFiltersByUpdate(release);
        return LevelOutput.ThemeFiltersData.Of(Outside.Clock.GetLocalNow().DateTime, wishes, Level.GetThemeFiltersOrder(release));
    }

    /// <summary>The first whose name holds this text.</summary>
    public LevelOutput.ChunkData? GetChunk(string name) => endChunks.Find(c => c.name.Contains(name, StringComparison.Ordinal));

    /// <summary>-1 for a theme without a record.</summary>
    public int CountEndChunksForTheme(Level.Theme theme) => themes.GetThemeData(theme)?.finalEndChunks.Count ?? -1;

    public Dictionary<Level.Theme, int> CountEndChunkThemes()
        => themes.themeData.ToDictionary(t => t.theme, t => t.finalEndChunks.Count);

    /// <summary>
    /// By hand: gives a chunk to the theme with the fewest among those that do not forbid it. False when all do.
    /// </summary>
    public bool AssignChunkToTheme(string name)
    {
        if (GetChunk(name) is not { notForbiddenThemes: [_, ..] allowed } chunk) return false;
        AddChunkToTheme(allowed.MinBy(CountEndChunksForTheme), chunk, $"({string.Join(',', allowed)})");
        return true;
    }

    private void AddChunkToTheme(Level.Theme theme, LevelOutput.ChunkData chunk, string info)
    {
        Outside.Log.Line($"Assigned: {chunk.path} => {theme} {info}");
        EndChunksOf(theme).Add(chunk.path);
    }

    /// <summary>
    /// A chunk made for one or two themes goes to both; one that suits many goes to the theme that has the fewest.
    /// </summary>
    private void AddEndChunksToThemes(LevelOutput.ChunkData chunk)
    {
        if (chunk.IsThemeGeneric()) genericEndChunks.Add(chunk.path);
        foreach (var suited in new[] { chunk.elementsMustHaveThemes, chunk.elementsAllowedThemes, chunk.notForbiddenThemes })
            if (suited.Count is > 0 and <= MIN_THEMES_GENERIC_ENDCHUNK)
            {
                foreach (var theme in suited) EndChunksOf(theme).Add(chunk.path);
                return;
            }
        SelectBestThemeForMultiple(chunk);
    }

    private void SelectBestThemeForMultiple(LevelOutput.ChunkData chunk)
    {
        var candidates = chunk.elementsMustHaveThemes.Count > 0 ? chunk.elementsMustHaveThemes : chunk.elementsAllowedThemes;
        if (candidates.Count > 0) candidates.Select(EndChunksOf).MinBy(c => c.Count)!.Add(chunk.path);
        else noThemeDefinitiveEndChunks.Add(chunk.path);
    }

    private void SortGeneric() => AssignLeftOvers(genericEndChunks);
    private void SortNoDefinitive() => AssignLeftOvers(noThemeDefinitiveEndChunks);

    /// <summary>From the last to the first, each to the theme with the fewest among those that do not forbid it.</summary>
    private void AssignLeftOvers(List<string> paths)
    {
        for (var i = paths.Count - 1; i >= 0; i--)
            if (endChunks.Find(c => c.path == paths[i])!.notForbiddenThemes.Select(EndChunksOf).MinBy(c => c.Count) is { } fewest)
            {
                fewest.Add(paths[i]);
                paths.RemoveAt(i);
            }
    }

    private List<string> EndChunksOf(Level.Theme theme) => themes.GetThemeData(theme)!.finalEndChunks;
}
