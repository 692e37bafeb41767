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
        public List<string> allowedElements = [.. Names(_elements.mustHaveElements), .. Names(_elements.trapElements), .. Names(_elements.enemyElements)];
        public List<string> forbiddenElements = Names(_elements.forbiddenElements);
        public List<string> finalEndChunks = [];

        private static List<string> Names(List<Level.ELEMENT_NEEDED> wishes) => [.. wishes.Select(w => w.elementName)];

        public bool AreAllElementsMustHave(ChunkData chunk) => chunk.allElements.TrueForAll(mustHaveElements.Contains);
        public bool AreAllElementsAllowed(ChunkData chunk) => chunk.allElements.TrueForAll(allowedElements.Contains);
        public bool AreAllElementsNotForbidden(ChunkData chunk) => !chunk.allElements.Exists(forbiddenElements.Contains);
    }

    /// <summary>A chunk by its elements, and the themes that it suits.</summary>
    public sealed class ChunkData(string _name, string _path, DateTime _date, string[] _enemies, string[] _traps, string _difficulty)
    {
        public string name = _name, path = _path;
        public DateTime date = _date;
        public string dateStr = Globals.DayKey(_date);
        public List<string> enemies = [.. _enemies], traps = [.. _traps], allElements = [.. _enemies, .. _traps];
        public string difficulty = _difficulty;
        /// <summary>Themes that forbid nothing in it; of these, those that allow everything, and those that always want it.</summary>
        public List<Level.Theme> notForbiddenThemes = [], elementsAllowedThemes = [], elementsMustHaveThemes = [];

        public void CheckPossibleTheme(ThemeData theme)
        {
            if (!theme.AreAllElementsNotForbidden(this)) return;
            notForbiddenThemes.Add(theme.theme);
            if (theme.AreAllElementsAllowed(this)) elementsAllowedThemes.Add(theme.theme);
            if (theme.AreAllElementsMustHave(this)) elementsMustHaveThemes.Add(theme.theme);
        }

        public bool IsThemeGeneric() => allElements.Count == 0;
    }
}
