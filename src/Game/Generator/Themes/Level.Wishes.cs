namespace Plinder;

/// <summary>What a day of a theme wishes for: elements that it always has, and pools to draw the others from.</summary>
public sealed partial class Level
{
    public const int HOW_MANY_ENEMIES = 3, HOW_MANY_TRAPS = 3;

    public enum ELEMENT_TYPE { ELEMENT_ENEMY, ELEMENT_TRAP, ELEMENT_NONE }
    public enum ELEMENT_PRIORITY { TRAPS_OVER_ENEMIES, ENEMIES_OVER_TRAPS }

    public sealed class ELEMENT_NEEDED
    {
        public ELEMENT_TYPE elementType;
        /// <summary>An enemy's key, or a trap group as the chunk files write it.</summary>
        public string elementName = "";
        /// <summary>Of the chunks that the medium slots take for it, and how many of them.</summary>
        public float difficulty;
        public int howMany;
        public bool mustHave;
    }

    public sealed class ELEMENT_NEEDED_SET
    {
        public List<ELEMENT_NEEDED> mustHaveElements = [], trapElements = [], enemyElements = [], forbiddenElements = [];
        public ELEMENT_PRIORITY priority = ELEMENT_PRIORITY.TRAPS_OVER_ENEMIES;
    }

    public ELEMENT_NEEDED_SET whatWeWantSet = new();
    public List<ELEMENT_NEEDED> chosenEnemies = [], chosenTraps = [];

    /// <summary>The wish sets of each release; the place of a set is the number of its theme.</summary>
    public NewThemeFilter[]
        newThemeFilters = WishSets.EarlyDay(Globals.lastPlayedDay),
        v15ThemeFilters = WishSets.Release15, v16ThemeFilters = WishSets.Release16,
        v17ThemeFilters = WishSets.Release17, v18ThemeFilters = WishSets.Release18, v19ThemeFilters = WishSets.Release19;

    public NewThemeFilter[] GetThemeFilters() =>
        Globals.lastPlayedDay >= Globals.UPDATE19_DATE ? v19ThemeFilters
        : Globals.lastPlayedDay >= Globals.UPDATE18_DATE ? v18ThemeFilters
        : Globals.lastPlayedDay >= Globals.UPDATE17_DATE ? v17ThemeFilters
        : Globals.lastPlayedDay >= Globals.UPDATE16_DATE ? v16ThemeFilters
        : Globals.lastPlayedDay >= Globals.UPDATE15_DATE ? v15ThemeFilters
        : newThemeFilters;

    public NewThemeFilter[] GetThemeFiltersByUpdate(UPDATE_INDICATOR updateIndicator) => updateIndicator switch
    {
        UPDATE_INDICATOR.UPDATE_15 => v15ThemeFilters,
        UPDATE_INDICATOR.UPDATE_16 => v16ThemeFilters,
        UPDATE_INDICATOR.UPDATE_17 => v17ThemeFilters,
        UPDATE_INDICATOR.UPDATE_18 => v18ThemeFilters,
        UPDATE_INDICATOR.UPDATE_19 => v19ThemeFilters,
        _ => newThemeFilters,
    };

    public static readonly Theme[] NEW_THEMES_ORDER = AllThemes;

    /// <summary>The order in which the developer tables of the older releases name the themes.</summary>
    public static readonly Theme[] OLD_THEMES_ORDER =
    [
        Theme.Electricity, Theme.Desert, Theme.City, Theme.Castle, Theme.Waterfall, Theme.Totem, Theme.Tropical,
        Theme.Windy, Theme.Space, Theme.Spooky, Theme.Forest, Theme.Magma, Theme.Clockwork, Theme.Beach,
        Theme.Icetemple, Theme.Snow, Theme.Newyear, Theme.Casino, Theme.Swamp, Theme.Toxic,
    ];

    public static Theme[] GetThemeFiltersOrder(UPDATE_INDICATOR updateIndicator) =>
        updateIndicator is UPDATE_INDICATOR.UPDATE_16 or UPDATE_INDICATOR.UPDATE_17
            or UPDATE_INDICATOR.UPDATE_18 or UPDATE_INDICATOR.UPDATE_19
            ? NEW_THEMES_ORDER : OLD_THEMES_ORDER;

    /// <summary>Chooses the day's elements, which from here on are also the enemies and traps that may appear.</summary>
    public void prepare()
    {
        chosenEnemies.Clear();
        chosenTraps.Clear();
        var instancer = EnemyInstancer.instance!;
        instancer.preselectedEnemies.Clear();
        instancer.preselectedTrapGroups.Clear();

        int enemies = 0, traps = 0;
        foreach (var wish in whatWeWantSet.mustHaveElements)
            if (wish.elementType == ELEMENT_TYPE.ELEMENT_ENEMY)
            {
                enemies++;
                AddEnemy(wish);
            }
            else if (wish.elementType == ELEMENT_TYPE.ELEMENT_TRAP)
            {
                traps++;
                AddTrap(wish);
            }
        LogFilling($"########## Traps:{traps} / enemies:{enemies}");

        Pick(whatWeWantSet.enemyElements, HOW_MANY_ENEMIES - enemies, chosenEnemies, AddEnemy);
        Pick(whatWeWantSet.trapElements, HOW_MANY_TRAPS - traps, chosenTraps, AddTrap);

        void AddEnemy(ELEMENT_NEEDED wish)
        {
            if (instancer.findEnemyObject(wish.elementName) is { } enemy) instancer.preselectedEnemies.Add(enemy);
        }
        void AddTrap(ELEMENT_NEEDED wish) => instancer.preselectedTrapGroups.Add(wish.elementName);

        static void Pick(List<ELEMENT_NEEDED> pool, int howMany, List<ELEMENT_NEEDED> chosen, Action<ELEMENT_NEEDED> add)
        {
            var left = new List<ELEMENT_NEEDED>(pool);
            for (; howMany > 0 && left.Count > 0; howMany--)
            {
                var wish = Take(left);
                chosen.Add(wish);
                add(wish);
            }
        }
    }

    /// <summary>Draws one entry and takes it out of the list. One draw; never call it with an empty list.</summary>
    private static T Take<T>(List<T> list)
    {
        var i = Globals.levelRNG.Range(0, list.Count);
        var taken = list[i];
        list.RemoveAt(i);
        return taken;
    }

    /// <summary>In the week of the new enemies even the easy chunks showed them. The fourth day was for an old trap.</summary>
    public static ELEMENT_TYPE getEasyPartTypeForDay() =>
        DayNumber(Globals.lastPlayedDay) is >= 171206 and <= 171212 and not 171209
            ? ELEMENT_TYPE.ELEMENT_ENEMY
            : ELEMENT_TYPE.ELEMENT_TRAP;

    /// <summary>Since then the easy and the hard slots take chunks with enemies as well as with traps.</summary>
    public static bool ShouldUseNewElementRule() => Globals.lastPlayedDay >= Globals.ENEMY_CHUNKS_FIX_DATE;

    private static void LogFilling(string line)
    {
        if (GlobalDebug.Says(d => d.LOG_FILL_CHUNKS)) Outside.Log.Line(line);
    }
}
