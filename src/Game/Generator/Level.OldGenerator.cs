/*
 * Builds the level of an old day in three steps, started by discardResourceChunks. It sorts the
 * chunks that pass the filters into pools by difficulty and content, RemoveSharedChunks thins out
 * pools that overlap, and generateWholeLevel appends slot after slot to levelChunks. The steps
 * share the pools as fields, and drawing moves a name from a pool to its used list. Each draw
 * depends on those before it, so the order of calls, and even a draw without a use, decides the
 * day's level.
 */
namespace Plinder;

/// <summary>
/// The generator of the days before 14 February 2017. It sorts the chunks into pools and lays out the level from bottom
/// to top; its middle favours the smaller pools, so that rare enemies come up as often as common ones.
/// </summary>
public sealed partial class Level
{
    /// <summary>
    /// Each pool has a list of what was taken from it. When a pool runs dry, its oldest chunk comes back first.
    /// </summary>
    public List<string>
        easyChunks = [], easyChunksUsed = [], easyChunksTraps = [], easyChunksTrapsUsed = [],
        easyMediumChunks = [], easyMediumChunksUsed = [], easyMediumChunksTraps = [], easyMediumChunksTrapsUsed = [],
        mediumChunks = [], mediumChunksUsed = [], mediumChunksTraps = [], mediumChunksTrapsUsed = [],
        mediumChunksEnemies = [], mediumChunksEnemiesUsed = [], hardChunks = [], hardChunksUsed = [],
        enemies1 = [], enemies1used = [], enemies2 = [], enemies2used = [],
        enemies3 = [], enemies3used = [], enemies4 = [], enemies4used = [];

    /// <summary>The filter of each theme, or none.</summary>
    public ThemeFilter?[] themeFilters = ThemeFilters();

    /// <summary>Only themes with a filter can have days with enemies of their own: Halloween and Christmas.</summary>
    private static ThemeFilter?[] ThemeFilters()
    {
        var filters = new ThemeFilter?[(int)Theme.MAX];
        foreach (var theme in new[] { Theme.Spooky, Theme.Icetemple, Theme.Snow })
            filters[(int)theme] = new() { allowedEnemies = [.. DatedNames.Enemies], allowedTraps = [.. DatedNames.Traps] };
        return filters;
    }

    public void discardResourceChunks()
    {
        Outside.Log.Line("######################### DISCARD RESOURCE CHUNKS!!!");
        Outside.Log.Line($"### NUMBER OF CHUNKS BEFORE DISCARDING:{chunksList.Count}");
        var theme = CalculateTheme(Globals.lastPlayedDay);
        Outside.Log.Line($"index: {(int)theme}");
        var filter = DaysSince(Globals.UPDATE6_DATE) >= 0 ? themeFilters.ElementAtOrDefault((int)theme) : null;
        filter?.init();

        var kept = new List<string>();
        // The walk runs from the end, so the pools hold their names in reverse order of
        // chunksList, and only chunksList is turned back afterwards. The order within a pool
        // counts for the draws: walking the other way would change the level.
        for (var i = chunksList.Count - 1; i >= 0; i--)
        {
            if (headers.Of(chunksList[i]) is not { } header) continue;
            // OnlineLevel's check also leaves its findings in static members that SortIntoPools
            // reads, so the sorting must follow at once for the same chunk. A chunk that the theme
            // filter discards skips that check and reaches no pool.
            if (filter?.shouldDiscardThisChunk(header) == true || OnlineLevel.shouldDiscardThisChunk(header)) continue;
            kept.Add(chunksList[i]);
            SortIntoPools(chunksList[i]);
        }
        kept.Reverse();
        chunksList = kept;
        Outside.Log.Line($"### NUMBER OF CHUNKS LEFT:{chunksList.Count}");

        RemoveSharedChunks();
        Outside.Log.Line("#### AFTER REMOVAL:");
        generateWholeLevel();
    }

    /// <summary>By what the older scan has just found in the chunk.</summary>
    private void SortIntoPools(string name)
    {
        // At difficulty 1 a trap outweighs enemies: a chunk with both goes to mediumChunksTraps
        // alone, while one with enemies of two groups goes into both enemy pools. Difficulty 1
        // without either, and any difficulty not named here, ends in mediumChunks.
        switch (OnlineLevel.difficultyOfLastProcessedChunk)
        {
            case 0: SortEasy(easyChunks, easyChunksTraps); break;
            case 0.5f: SortEasy(easyMediumChunks, easyMediumChunksTraps); break;
            case 2: hardChunks.Add(name); break;
            case 1 when OnlineLevel.lastChunkHadTrap: mediumChunksTraps.Add(name); break;
            case 1 when OnlineLevel.lastChunkHadEnemy:
                mediumChunksEnemies.Add(name);
                if (OnlineLevel.lastChunkHadEnemy1) enemies1.Add(name);
                if (OnlineLevel.lastChunkHadEnemy2) enemies2.Add(name);
                if (OnlineLevel.lastChunkHadEnemy3) enemies3.Add(name);
                if (OnlineLevel.lastChunkHadEnemy4) enemies4.Add(name);
                break;
            default: mediumChunks.Add(name); break;
        }

        void SortEasy(List<string> plain, List<string> traps)
        {
            if (OnlineLevel.lastChunkHadTrap) traps.Add(name);
            // Before UPDATE5_DATE an easy chunk with a trap lands in both pools, from then on only
            // in the trap pool.
            if (!OnlineLevel.lastChunkHadTrap || DaysSince(Globals.UPDATE5_DATE) < 0) plain.Add(name);
        }
    }

    /// <summary>A chunk stays only in the smallest pool that holds it, except that the two largest may share some.</summary>
    private void RemoveSharedChunks()
    {
        List<string>[] pools = [.. new[] { enemies1, enemies2, enemies3, enemies4, mediumChunksTraps }.Where(p => p.Count > 0)];
        SortBySize(pools);
        // Sizes are compared once, before anything is removed. With pools of 3, 5, 9 and 12
        // chunks, the names of the first leave the other three, those of the second leave the 9
        // and the 12, and these last two are not compared. With two pools or fewer nothing is
        // removed.
        for (var i = 0; i < pools.Length - 2; i++)
            for (var j = i + 1; j < pools.Length; j++)
                removeElementsFromList(pools[i], pools[j]);
    }

    private static void removeElementsFromList(List<string> names, List<string> from) => names.ForEach(name => from.Remove(name));

    private static bool isNotEmpty(List<string> pool, List<string> used) => pool.Count + used.Count > 0;

    /// <summary>Written out, because the order of equally large pools must never change with a library.</summary>
    internal static void SortBySize(List<string>[] pools)
    {
        // Three pools take a path of their own, which orders ties differently. A with 2, B with 2
        // and C with 1 end as C, B, A, since C changes places with A; the insertion sort below
        // would give C, A, B.
        if (pools.Length == 3)
        {
            Order(0, 1);
            Order(0, 2);
            Order(1, 2);
            return;
        }
        for (var i = 1; i < pools.Length; i++)
            for (var j = i; j > 0 && pools[j - 1].Count > pools[j].Count; j--)
                (pools[j - 1], pools[j]) = (pools[j], pools[j - 1]);

        void Order(int a, int b)
        {
            if (pools[a].Count > pools[b].Count) (pools[a], pools[b]) = (pools[b], pools[a]);
        }
    }

    public void generateWholeLevel()
    {
        levelChunks.Clear();
        FeatureDayListOverride.test(this);
        var trapsFirst = DaysSince(Globals.UPDATE5_DATE) >= 0;

        Add(trapsFirst
            ? getChunkName(easyChunksTraps, easyChunksTrapsUsed, fallbackToEasy: true)
            : EasyOrTrap(easyChunks, easyChunksUsed, easyChunksTraps, easyChunksTrapsUsed), 16);
        Add(getChunkName(easyChunks, easyChunksUsed), 16);
        Add(getChunkName(easyChunks, easyChunksUsed), 16);
        AddCheckpoint(15);
        Add(getChunkName(easyMediumChunks, easyMediumChunksUsed), 15);
        Add("Levels/lobby_tv", 15);
        Add(trapsFirst
            ? getChunkName(easyMediumChunksTraps, easyMediumChunksTrapsUsed, fallbackToMediumEasy: true)
            : EasyOrTrap(easyMediumChunks, easyMediumChunksUsed, easyMediumChunksTraps, easyMediumChunksTrapsUsed), 15);
        // Thirteen sections of one checkpoint and two chunks: 14 down to 5 use the weighted
        // choice, 4 down to 2 the hard one. With the 7 slots before and checkpoint 1 after them
        // that makes 47, and the end adds two or three more.
        for (var number = 14; number >= 2; number--)
        {
            AddCheckpoint(number);
            for (var k = 0; k < 2; k++) Add(number >= 5 ? getWeightedNextChunk() : getHardOrNormalChunk(), number);
        }
        AddCheckpoint(1);
        Outside.Log.Line("#######################");
        Outside.Log.Line($"# {Globals.getLastPlayedDayStr()}");
        Outside.Log.Line("#######################");

        // The first date reached wins, so the newest must be tested first. These ends follow from
        // counting days and take no draw; only the oldest days draw two hard chunks here.
        if (DaysSince(Globals.UPDATE8_CHRISTMAS_DATE) >= 0) AddEnd(endChunksList8, Globals.UPDATE8_CHRISTMAS_DATE);
        else if (DaysSince(Globals.UPDATE6_DATE) >= 0) AddEnd(endChunksList6, Globals.UPDATE6_DATE);
        else if (DaysSince(Globals.UPDATE3_DATE) >= 0) AddEnd(endChunksList, Globals.UPDATE3_DATE);
        else
        {
            Add(getHardChunk(), 1);
            Add(getHardChunk(), 1);
            Add("Levels/finish", 1);
        }

        string EasyOrTrap(List<string> easy, List<string> easyUsed, List<string> traps, List<string> trapsUsed) =>
            Globals.trapsOverriden ? getChunkName(traps, trapsUsed) : getChunkName(easy, easyUsed);
        void Add(string name, int number, bool isCheckpoint = false, bool endchunk = false) =>
            levelChunks.Add(new()
            {
                name = name,
                isCheckpoint = isCheckpoint,
                isEndchunk = endchunk,
                checkpointNumber = number,
                index = -1,
                levelIndexNumber = -1,
            });
        void AddCheckpoint(int number) => Add("Levels/checkpoint_premium", number, isCheckpoint: true);
        void AddEnd(List<string> chunks, DateTime release)
        {
            Add(chunks[DaysSince(release) % chunks.Count], 1, endchunk: true);
            Add("Levels/finish2", 1);
        }
    }

    /// <summary>Draws from a pool. An empty one gives back its oldest chunk, without a draw.</summary>
    public string getChunkName(
        List<string> chunksToSelectFrom, List<string> chunksUsed, bool fallbackToMediumEasy = false, bool fallbackToEasy = false)
    {
        var (pool, used) = (chunksToSelectFrom, chunksUsed);
        // A pool is given up only if nothing is left in it and nothing was used. Then the first
        // substitute with any chunk serves, and the draw is recorded in the substitute's own
        // lists.
        if (!isNotEmpty(pool, used))
        {
            Outside.Log.Line("PROBLEM - NO CHUNKS!");
            (List<string> Pool, List<string> Used)[] others =
            [
                fallbackToMediumEasy ? (easyMediumChunks, easyMediumChunksUsed)
                    : fallbackToEasy ? (easyChunks, easyChunksUsed)
                    : (mediumChunks, mediumChunksUsed),
                (mediumChunks, mediumChunksUsed),
                (mediumChunksTraps, mediumChunksTrapsUsed),
                (easyMediumChunks, easyMediumChunksUsed),
                (easyChunks, easyChunksUsed),
                (hardChunks, hardChunksUsed),
            ];
            (pool, used) = others.FirstOrDefault(o => isNotEmpty(o.Pool, o.Used), (["Levels/lobby_tv"], []));
        }
        if (pool.Count > 0)
        {
            var drawn = Take(pool);
            used.Add(drawn);
            return drawn;
        }
        // With A, B and C used up, this returns A, puts B and C back into the pool and keeps A as
        // the only used one, so the next call draws B or C. A pool of a single chunk returns it
        // each time.
        var oldest = used[0];
        pool.AddRange(used.Skip(1));
        used.Clear();
        used.Add(oldest);
        return oldest;
    }

    public string getWeightedNextChunk()
    {
        (List<string> Pool, List<string> Used, int Extra)[] pools =
        [
            (mediumChunksTraps, mediumChunksTrapsUsed, Globals.extraWeightMediumTraps),
            (enemies1, enemies1used, Globals.extraWeightEnemy1), (enemies2, enemies2used, Globals.extraWeightEnemy2),
            (enemies3, enemies3used, Globals.extraWeightEnemy3), (enemies4, enemies4used, Globals.extraWeightEnemy4),
            (mediumChunks, mediumChunksUsed, 0),
        ];
        var total = pools.Sum(p => p.Pool.Count);
        int getInvertedWeight((List<string> Pool, List<string> Used, int Extra) p) =>
            p.Pool.Count > 0 ? total - p.Pool.Count + p.Extra : p.Used.Count > 0 ? 1 : 0;

        // With 5 chunks left in the trap pool, 15 in enemies1, nothing elsewhere and no extras,
        // the total is 20 and the weights are 15 and 5. Results of 0 to 15 then pick the traps, 16
        // to 19 enemies1. A pool run dry still weighs 1, so its used chunks can come back.
        var r = Globals.levelRNG.Range(0, pools.Sum(getInvertedWeight));
        var k = 0;
        // "Greater", and not "or equal", gives the first pool one chance more than its weight. So it was from the first day on.
        for (; r > getInvertedWeight(pools[k]); k++) r -= getInvertedWeight(pools[k]);
        var (pool, used, _) = pools[k];
        // A result of 0 stops at the first pool even if that never held a chunk, hence the way out
        // to mediumChunks.
        return isNotEmpty(pool, used) ? getChunkName(pool, used) : getChunkName(mediumChunks, mediumChunksUsed);
    }

    public string getHardOrNormalChunk()
    {
        if (Globals.levelRNG.Range(0, 100) < 50) return getHardChunk();
        // The result is not used, but the draw moves levelRNG on; without it the later draws would
        // shift.
        Globals.levelRNG.Range(0, 100);
        return getChunkName(mediumChunksTraps, mediumChunksTrapsUsed);
    }

    public string getHardChunk() =>
        isNotEmpty(hardChunks, hardChunksUsed)
            ? getChunkName(hardChunks, hardChunksUsed)
            : getChunkName(mediumChunks, mediumChunksUsed);
}
