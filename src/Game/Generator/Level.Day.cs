using System.Globalization;

namespace Plinder;

/// <summary>How a day comes about, from the date to the finished list of chunks.</summary>
public sealed partial class Level
{
    public static Level? instance;

    /// <summary>
    /// Fills <see cref="levelChunks"/> for the played day. Both generators must stand where choosing the day and
    /// <see cref="EnemyInstancer.ChooseDay"/> left them: one draw more or less gives another level.
    /// </summary>
    public void ChooseDay()
    {
        RewardPowerupData.InitValidChunkNumbers();
        MissingKingData.InitValidChunkNumbers();
        EnablePushNotificationChunkData.InitValidChunkNumbers();
        if (LOAD_FROM_SERVER)
        {
            StartRoutine(StackFromServer());
            return;
        }
        if (loadPredefinedChunk()) return;
        createChunkListFromMaster();
        if (DaysSince(Globals.UPDATE_VALENTINES_DAY_DATE) < 0)
        {
            Outside.Log.Line("OLD SYSTEM");
            discardResourceChunks();
        }
        else test();
    }

    /// <summary>The chunks released up to the played day.</summary>
    public void createChunkListFromMaster()
    {
        chunksList.Clear();
        var today = DayNumber(Globals.lastPlayedDay);
        foreach (var release in masterChunks)
            if (release.chunks != null
                && (release.minDate == "*" || today >= int.Parse(release.minDate, CultureInfo.InvariantCulture)))
                chunksList.AddRange(release.chunks);
    }

    /// <summary>The generator of all days since February 2017.</summary>
    public void test()
    {
        whatWeWantSet = GetThemeFilters().ElementAtOrDefault((int)currentTheme)?.whatWeWantSet ?? new();
        // These draws once had a use. The days since then depend on them.
        var thrownAway = Globals.IsCurrentDateEqual(Globals.UPDATE11_DATE4) || Globals.IsCurrentDateEqual(Globals.UPDATE11_DATE7)
            ? 20
            : 10;
        for (var i = 0; i < thrownAway; i++) Globals.levelRNG.Range(0, 100);

        prepare();
        filterChunks();
        fillBaseChunks();
        fillEasyChunks();
        fillEasyMediumChunks();
        fillMediumChunks2();
        fillHardChunks();
        checkAndOverrideChunks();
        checkForDuplicates();
        FillGaps();
        levelChunks = [.. newLevelChunks];
    }

    /// <summary>
    /// A slot that found no chunk repeats a plain one of the nearest difficulty. The catalogue is large enough that no day
    /// needs it; a level with a hole could not be built at all.
    /// </summary>
    private void FillGaps()
    {
        var named = Array.FindLastIndex(newLevelChunks, c => c.name != null) + 1;
        if (named < newLevelChunks.Length) Array.Resize(ref newLevelChunks, Math.Max(named, BASE_NUMBER_CHUNKS));
        var gaps = new List<int>();
        for (var i = 0; i < newLevelChunks.Length; i++)
        {
            if (newLevelChunks[i].name != null) continue;
            gaps.Add(i);
            var difficulty = i < 3 ? 0 : i < 7 ? 0.5f : i < 43 ? 1 : 2;
            var plain = chunksNotUsed.Concat(chunksUsed)
                .Where(g => g.elementType == ELEMENT_TYPE.ELEMENT_NONE && g.chunks.Count > 0)
                .MinBy(g => Math.Abs(g.difficulty - difficulty));
            newLevelChunks[i].name = plain?.chunks[gaps.Count % plain.chunks.Count] ?? "Levels/lobby_tv";
        }
        if (gaps.Count > 0)
            Outside.Log.Warn($"{Globals.getLastPlayedDayStr()}: too few chunks, slots {string.Join(' ', gaps)} repeat others");
    }

    /// <summary>Tells at a glance whether two machines have the same day.</summary>
    public uint calculateLevelChunksChecksum()
    {
        uint a = 0, b = 0;
        foreach (var chunk in levelChunks)
            foreach (var letter in chunk.name)
            {
                b = (b + letter) % 255;
                a = (a + b) % 255;
            }
        return a * 256 + b;
    }
}
