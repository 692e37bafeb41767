/*
 * Works out which chunks could serve each theme's wishes and how often the hand-made days use
 * them. OfGame supplies the chunk texts and the newest wishes, and Analyse then fills the public
 * lists: first themes and their wishes, then days, then chunks, and last the counts that join
 * them. The steps pass their results on through these lists, and SaveTables reads them at the end.
 * Loading the wishes also widens the themes' allowed and forbidden names, which the chunk checks
 * rely on.
 */
using System.Xml;

namespace Plinder;

/// <summary>Sets all chunks against the wishes of the themes and against the hand-made days, for those who draw pieces.</summary>
public sealed partial class LevelOutput
{
    public sealed record DayData(Level.Theme theme, Level.LEVEL_DEF level, DateTime levelDate);

    /// <summary>
    /// possibleDays are the hand-made days after initialDate, chosenDays those that really had the
    /// theme; LoadAllDays fills both.
    /// </summary>
    public sealed record ThemeChooseData(Level.Theme theme, DateTime initialDate)
    {
        public readonly List<string> possibleDays = [], chosenDays = [];
    }

    /// <summary>One wish of one theme, and the chunks that could serve it.</summary>
    public sealed class ElementByThemeData(ThemeData theme, Level.ELEMENT_NEEDED wish, ElementByThemeData.HaveType haveType)
    {
        public enum HaveType { NONE, MUST_HAVE, CAN_HAVE }

        public readonly string name = $"{theme.theme}-{wish.elementName}";
        /// <summary>
        /// Trimmed because it is compared with the element names found in chunks.
        /// </summary>
        public readonly string elementName = wish.elementName.Trim();
        public readonly ThemeData themeData = theme;
        public readonly HaveType type = haveType;
        public readonly int requestedAmount = wish.howMany;
        /// <summary>
        /// Variants count as the element itself when chunks are matched, so a wish for "gas" is
        /// also served by a chunk with "gastile". The groups work one way: "gastile" brings no
        /// "gas".
        /// </summary>
        public readonly List<string> additionalGroupElementNames = [.. GetAdditionalGroupElementNames(wish.elementName)];
        public readonly List<string> validChunks = [];
    }

    public readonly record struct ChunkAmount(string chunkName, int occurrences);

    public (string Path, string Text)[] chunkFiles = [];
    public readonly List<ThemeFiltersWithDate> themeFilterWithDates = [];
    public readonly List<ChunkData> chunks = [];
    public readonly List<ThemeFiltersData> themeFilters = [];
    public readonly List<DayData> days = [];
    public readonly List<ThemeChooseData> themeChooseData = [];
    public readonly List<ElementByThemeData> elementsByTheme = [];
    public readonly Level.Theme[] themesFilterOrder = Level.OLD_THEMES_ORDER;
    /// <summary>Easy and hard chunks with enemies and no trap, which the older rule for those slots never takes.</summary>
    public readonly List<ChunkData> invalidChunks = [];
    public readonly Dictionary<string, int> chunkAmountDict = [];
    public readonly List<ChunkAmount> chunkAmounts = [];

    /// <summary>
    /// The order matters: OfGame takes the last entry as the newest release, so a new one belongs
    /// at the end. The slashes on both sides keep one folder name from matching inside a longer
    /// one.
    /// </summary>
    public readonly OrderedDictionary<string, DateTime> UPDATE_DATES = new()
    {
        ["/v100/"] = Globals.FIRST_DAY,
        ["/v101/"] = Globals.UPDATE2_DATE,
        ["/v104/"] = Globals.UPDATE4_DATE,
        ["/v105/"] = Globals.UPDATE5_DATE,
        ["/v106/"] = Globals.UPDATE6_DATE,
        ["/v108/"] = Globals.UPDATE8_CHRISTMAS_DATE,
        ["/v109/"] = Globals.UPDATE_VALENTINES_DAY_DATE,
        ["/v110/"] = Globals.UPDATE10_DATE,
        ["/v111/"] = Globals.UPDATE11_DATE,
        ["/v112/"] = Globals.UPDATE13_DATE,
        ["/v113/"] = Globals.UPDATE13_DATE,
        ["/v114/"] = Globals.UPDATE14_DATE,
        ["/v115/"] = Globals.UPDATE15_DATE,
        ["/v116/"] = Globals.UPDATE16_DATE,
        ["/v117/"] = Globals.UPDATE17_DATE,
        ["/v118/"] = Globals.UPDATE18_DATE,
        ["/v119/"] = Globals.UPDATE19_DATE,
    };

    /// <summary>Ready for every chunk of the catalogue and the wishes of the newest release.</summary>
    public static LevelOutput OfGame()
    {
        var output = new LevelOutput();
        // Each chunk of the catalogue is expected to have a text in the library.
        output.chunkFiles = [.. ChunkCatalogue.All.Select(plan => (plan.Path, ChunkLibrary.Text(plan.Path)!))];
        var newest = output.UPDATE_DATES.Values.Last();
        var wishes = WishSets.Until(newest);
        // The wish sets are indexed by theme number but listed here in themesFilterOrder, the same
        // order that LoadThemeElements hands to ThemeFiltersData.Of along with them.
        output.themeFilterWithDates.Add(
            new(Globals.DayKey(newest), [.. output.themesFilterOrder.Select(theme => wishes[(int)theme])]));
        return output;
    }

    /// <summary>Each step needs what those before it have filled in. Once for each of these objects.</summary>
    public void Analyse(Level level)
    {
        LoadThemeElements();
        // Has to run before any chunk is loaded, since it adds the variants to the themes that
        // LoadChunk checks against.
        elementsByTheme.AddRange(LoadAllElementsByTheme(GetCurrentThemeFilterData()));
        LoadThemeChoose();
        // Needs the entries of LoadThemeChoose, to which it adds each day.
        LoadAllDays(level);
        foreach (var (path, text) in chunkFiles) LoadChunk(path, text);
        // Needs both lists complete: every day is held against all chunks.
        foreach (var day in days) CheckChunkDays(chunks, day);
        CheckChunksAmount();
    }

    // ---- themes

    public void LoadThemeElements()
    {
        // Only this list starts afresh. The others that Analyse fills are added to, so a second
        // run would count everything twice.
        themeFilters.Clear();
        foreach (var release in themeFilterWithDates)
            themeFilters.Add(ThemeFiltersData.Of(release.GetDateTime(), release.themeFilters, themesFilterOrder));
    }

    /// <summary>
    /// The analysis looks at the first release alone; OfGame supplies just one, the newest.
    /// </summary>
    private ThemeFiltersData GetCurrentThemeFilterData() => themeFilters[0];

    /// <summary>
    /// Relies on themeFilters being in order of date. With releases on days 10 and 20, day 15 gets
    /// the first and day 25 the second; day 5, before both, falls back to the first. Without any
    /// release loaded the fallback throws.
    /// </summary>
    public List<ThemeData> GetThemeDataByDate(DateTime date)
        => (themeFilters.FindLast(release => release.date <= date) ?? themeFilters[0]).themeData;

    /// <summary>From here on each theme also allows and forbids the variants of what it names.</summary>
    public static List<ElementByThemeData> LoadAllElementsByTheme(ThemeFiltersData release)
    {
        var all = new List<ElementByThemeData>();
        foreach (var theme in release.themeData)
        {
            Add(theme, theme.elements.mustHaveElements, ElementByThemeData.HaveType.MUST_HAVE);
            Add(theme, theme.elements.enemyElements, ElementByThemeData.HaveType.CAN_HAVE);
            Add(theme, theme.elements.trapElements, ElementByThemeData.HaveType.CAN_HAVE);
            // Forbidden wishes give no entry in the result, as no chunk has to serve them; they
            // only widen what the theme refuses.
            foreach (var wish in theme.elements.forbiddenElements)
                theme.AddForbiddenElements(GetAdditionalGroupElementNames(wish.elementName));
        }
        return all;

        void Add(ThemeData theme, List<Level.ELEMENT_NEEDED> wishes, ElementByThemeData.HaveType type)
        {
            foreach (var wish in wishes)
            {
                all.Add(new(theme, wish, type));
                theme.AddAllowedElements(GetAdditionalGroupElementNames(wish.elementName));
            }
        }
    }

    /// <summary>The analysis has groups of its own; those of <see cref="EnemyVariants"/> decide days and differ.</summary>
    public static string[] GetAdditionalGroupElementNames(string name) => name switch
    {
        "tonguePlantL" => ["tonguePlantR"],
        "GhostPotLeft" => ["GhostPotRight", "GhostPotUp", "GhostPotLeftBig", "GhostPotRightBig", "GhostPotUpBig"],
        "eelVertFirst" => ["eelHoriFirst", "eelTopLeftFirst", "eelBtmRightFirst", "eelTopRightFirst", "eelBtmLeftFirst"],
        "ABBlueBot" => ["ABRedBot"],
        "candleSoldier" => ["candleSoldierOff", "balloonWithSoldier"],
        "gas" => ["gastile"],
        "wallplantL" => ["wallplantR"],
        "PalmTreeSmall" => ["PalmTreeBig", "PalmTreeBiggest"],
        "CuckooClockRight" => ["CuckooClockLeft", "CuckooClockStaticRight", "CuckooClockStaticLeft"],
        "cactusmed" => ["cactussmall", "cactusbig"],
        "woolyTrunky" => ["woolyTrunkySr"],
        "homingcannonDown" => ["homingcannonLeft", "homingcannonRight", "homingcannonUp"],
        "CactusTornado" => ["CactusTornadoStatic"],
        "AsteroidMedium" => ["AsteroidSmall", "AsteroidBig"],
        "fruitMimic" => ["fruitMimicNoStop"],
        "ghostL" => ["ghostR"],
        "Windmill" => ["SmallCloud"],
        _ => [],
    };

    // ---- days

    private void LoadThemeChoose()
    {
        foreach (var theme in Level.NEW_THEMES_ORDER) themeChooseData.Add(new(theme, Level.GetThemeInitialDate(theme)));
    }

    private void LoadAllDays(Level level)
    {
        foreach (var made in level.oldLevelDefs)
        {
            var date = DayOf(made.date);
            var day = new DayData(level.CalculateTheme(date), made, date);
            days.Add(day);
            foreach (var choice in themeChooseData)
            {
                if (choice.theme == day.theme) choice.chosenDays.Add(made.date);
                // Strictly later, so a theme's initial day itself is not counted as possible. The
                // line above has no such limit and counts the theme wherever it was used.
                if (date > choice.initialDate) choice.possibleDays.Add(made.date);
            }
        }
    }

    private static void CheckChunkDays(List<ChunkData> chunks, DayData day)
    {
        // A chunk counts from its own release day on, that day included; earlier days could not
        // have used it.
        foreach (var chunk in chunks.Where(chunk => chunk.date <= day.levelDate))
        {
            // The three tests are independent, so one day can count in several lists, and a chosen
            // day counts even where the theme neither demands nor allows the chunk. The last test
            // goes by path, not by name.
            if (chunk.IsThemeMustHave(day.theme)) chunk.mustHaveDays.Add(day.level.date);
            if (chunk.IsThemeCanHave(day.theme)) chunk.canHaveDays.Add(day.level.date);
            if (day.level.chunks.Contains(chunk.path)) chunk.selectedDays.Add(day.level.date);
        }
    }

    private void CheckChunksAmount()
    {
        // Counts every use, also repeats within one day, and paths that are not among chunks.
        foreach (var path in days.SelectMany(day => day.level.chunks))
            chunkAmountDict[path] = chunkAmountDict.GetValueOrDefault(path) + 1;
        // Most used first; chunks with equal counts keep the order in which the days first named
        // them.
        chunkAmounts.AddRange(
            chunkAmountDict.OrderByDescending(use => use.Value).Select(use => new ChunkAmount(use.Key, use.Value)));
    }

    // ---- chunks

    private void LoadChunk(string path, string text)
    {
        var (enemies, traps) = (GetChunkEnemies(text), GetChunkTraps(text));
        var chunk = new ChunkData(Path.GetFileName(path), path, GetInitialDate(path), enemies, traps, GetChunkDifficulty(text));
        chunks.Add(chunk);
        // The themes are checked before the chunk is matched with single wishes below.
        foreach (var theme in GetCurrentThemeFilterData().themeData)
        {
            chunk.CheckPossibleTheme(theme);
            chunk.CheckElements(theme);
        }
        CheckElementsByTheme(chunk);
        CheckInvalidChunks(chunk);
    }

    private void CheckElementsByTheme(ChunkData chunk)
    {
        foreach (var element in elementsByTheme)
        {
            bool shows = AnyIn([element.elementName, .. element.additionalGroupElementNames], chunk.allElements);
            // A fitting element is not enough: a chunk that also holds something the theme forbids
            // cannot serve the wish.
            if (shows && !element.themeData.IncludeForbiddenElements(chunk)) element.validChunks.Add(chunk.name);
        }
    }

    private void CheckInvalidChunks(ChunkData chunk)
    {
        // A chunk with neither enemies nor traps is not listed.
        bool onlyEnemies = chunk.enemies.Count > 0 && chunk.traps.Count == 0;
        if (onlyEnemies && chunk.GetDifficulty() != ChunkData.Difficulty.MEDIUM) invalidChunks.Add(chunk);
    }

    private DateTime GetInitialDate(string path)
    {
        // The first folder found in the path decides, so a path with "/v104/" gets UPDATE4_DATE. A
        // path with none of them counts as there from the first day.
        foreach (var (folder, date) in UPDATE_DATES)
            if (path.Contains(folder, StringComparison.Ordinal)) return date;
        return Globals.FIRST_DAY;
    }

    /// <summary>
    /// Reads names such as "bird#bomb" into two entries. A missing element or attribute gives an
    /// empty array, so callers need no null check.
    /// </summary>
    public static string[] GetChunkEnemies(string text) => ReadFirst(text, "enemy", Properties) ?? [];
    public static string[] GetChunkTraps(string text) => ReadFirst(text, "traps", Properties) ?? [];
    public static string GetChunkDifficulty(string text)
        => ReadFirst(text, "difficulty", xml => xml.ReadElementContentAsString()) ?? "";

    private static string[]? Properties(XmlReader xml) => xml.GetAttribute("properties")?.Split('#');

    private static T? ReadFirst<T>(string text, string element, Func<XmlReader, T?> read) where T : class
    {
        using var xml = XmlReader.Create(new StringReader(text));
        // Looks only inside the first level element and takes the first match there; null when
        // either is missing. Text that is not well-formed XML throws.
        return xml.ReadToFollowing("level") && xml.ReadToDescendant(element) ? read(xml) : null;
    }
}
