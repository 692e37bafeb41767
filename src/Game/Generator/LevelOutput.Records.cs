using System.Globalization;

namespace Plinder;

/// <summary>What developers and tools want to know of chunks and themes.</summary>
public sealed partial class LevelOutput
{
    /// <summary>A theme's wishes by name, and the end chunks that it closes its days with.</summary>
    public sealed class ThemeData(Level.Theme _theme, Level.ELEMENT_NEEDED_SET _elements)
    {
        public Level.Theme theme = _theme;
        public Level.ELEMENT_NEEDED_SET elements = _elements;
        public List<string> mustHaveElements = Names(_elements.mustHaveElements);
        public List<string> allowedElements =
            Names([.. _elements.mustHaveElements, .. _elements.trapElements, .. _elements.enemyElements]);
        public List<string> forbiddenElements = Names(_elements.forbiddenElements);
        public List<string> finalEndChunks = [];

        private static List<string> Names(List<Level.ELEMENT_NEEDED> wishes) => [.. wishes.Select(w => w.elementName)];

        public void AddAllowedElements(string[] names) => allowedElements.AddRange(names);
        public void AddForbiddenElements(string[] names) => forbiddenElements.AddRange(names);

        // These two read the wishes themselves and ignore case; the three below read the lists of names and do not.
        public bool IncludeMustHaveElements(ChunkData chunk) => AnyIn(Names(elements.mustHaveElements), chunk.allElements);

        public bool IncludeCanHaveElements(ChunkData chunk)
            => AnyIn(Names(elements.trapElements), chunk.traps) || AnyIn(Names(elements.enemyElements), chunk.enemies);

        internal bool IncludeForbiddenElements(ChunkData chunk) => AnyIn(Names(elements.forbiddenElements), chunk.allElements);

        public bool AreAllElementsMustHave(ChunkData chunk) => chunk.allElements.TrueForAll(mustHaveElements.Contains);
        public bool AreAllElementsAllowed(ChunkData chunk) => chunk.allElements.TrueForAll(allowedElements.Contains);
        public bool AreAllElementsNotForbidden(ChunkData chunk) => !chunk.allElements.Exists(forbiddenElements.Contains);
    }

    private static bool AnyIn(List<string> names, List<string> found)
        => names.Exists(name => found.Contains(name, StringComparer.OrdinalIgnoreCase));

    /// <summary>The records of all themes of one release.</summary>
    public sealed record ThemeFiltersData(DateTime date, List<ThemeData> themeData)
    {
        /// <param name="order">The theme of each place among the filters.</param>
        public static ThemeFiltersData Of(DateTime date, NewThemeFilter[] filters, Level.Theme[] order)
            => new(date, [.. filters.Select((filter, i) => new ThemeData(order[i], filter.whatWeWantSet))]);

        public ThemeData? GetThemeData(Level.Theme theme) => themeData.Find(record => record.theme == theme);
    }

    /// <summary>
    /// The wishes of a release in the order of <see cref="themesFilterOrder"/>, and the day from which they hold.
    /// </summary>
    public sealed record ThemeFiltersWithDate(string dateStr, NewThemeFilter[] themeFilters)
    {
        public DateTime GetDateTime() => DayOf(dateStr);
    }

    private static DateTime DayOf(string key) => DateTime.ParseExact(key, "yyMMdd", CultureInfo.InvariantCulture);

    /// <summary>A chunk by its elements, and the themes that it suits.</summary>
    public sealed class ChunkData(
        string _name, string _path, DateTime _date, string[] _enemies, string[] _traps, string _difficulty)
    {
        public enum Difficulty { EASY, EASYMED, MEDIUM, HARD, ENDCHUNK }

        public string name = _name, path = _path;
        public DateTime date = _date;
        public string dateStr = Globals.DayKey(_date);
        public List<string> enemies = [.. _enemies], traps = [.. _traps], allElements = [.. _enemies, .. _traps];
        public string difficulty = _difficulty;
        /// <summary>Themes that always want one of its elements, and those that may draw one.</summary>
        public List<Level.Theme> mustHaveThemes = [], canHaveThemes = [];
        /// <summary>
        /// Themes that forbid nothing in it; of these, those that allow everything, and those that always want it.
        /// </summary>
        public List<Level.Theme> notForbiddenThemes = [], elementsAllowedThemes = [], elementsMustHaveThemes = [];
        public List<string> selectedDays = [], mustHaveDays = [], canHaveDays = [];

        public void CheckPossibleTheme(ThemeData theme)
        {
            if (!theme.AreAllElementsNotForbidden(this)) return;
            notForbiddenThemes.Add(theme.theme);
            if (theme.AreAllElementsAllowed(this)) elementsAllowedThemes.Add(theme.theme);
            if (theme.AreAllElementsMustHave(this)) elementsMustHaveThemes.Add(theme.theme);
        }

        public void CheckElements(ThemeData theme)
        {
            if (theme.IncludeMustHaveElements(this)) mustHaveThemes.Add(theme.theme);
            if (theme.IncludeCanHaveElements(this)) canHaveThemes.Add(theme.theme);
        }

        public Difficulty GetDifficulty() => difficulty switch
        {
            "0" => Difficulty.EASY,
            "0.5" => Difficulty.EASYMED,
            "2" => Difficulty.HARD,
            "3" or "endchunk" => Difficulty.ENDCHUNK,
            _ => Difficulty.MEDIUM,
        };

        public int GetNumberOfElements() => enemies.Count + traps.Count;
        public bool IsThemeGeneric() => GetNumberOfElements() == 0;
        public bool HaveNoAllowTheme() => elementsAllowedThemes.Count == 0;

        internal bool IsThemeMustHave(Level.Theme theme) => IsThemeGeneric() || mustHaveThemes.Contains(theme);
        internal bool IsThemeCanHave(Level.Theme theme) => IsThemeGeneric() || canHaveThemes.Contains(theme);
    }
}
