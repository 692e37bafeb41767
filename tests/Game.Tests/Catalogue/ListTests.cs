/*
 * Holds the lists that name chunks to the catalogue, and pins their lengths, their order and what
 * a day takes from them. EndLists, Christmas and Tests gather the lists in a fixed order, and the
 * tests address them by that index. Tests about a day go through Days.Choose and read levelChunks
 * from the level it returns, where slot 47 holds the end chunk of a generated day. Choosing a day
 * and setting a test flag both touch static state, which is reset after each case.
 */
namespace Plinder.Tests;

/// <summary>The lists that name chunks: releases, end chunks, Christmas, days made by hand, test lists.</summary>
public class ListTests : IDisposable
{
    /// <summary>
    /// xUnit calls this after each case; a flag such as Globals.test3Bday would otherwise still be
    /// set for the next one.
    /// </summary>
    public void Dispose() => Statics.Reset();

    private static readonly HashSet<string> known = [.. ChunkCatalogue.All.Select(c => c.Path)];

    [Fact]
    public void Every_list_names_chunks_that_exist_and_each_chunk_is_named_somewhere()
    {
        var level = new Level();
        HashSet<string> named =
        [
            .. level.masterChunks.SelectMany(r => r.chunks ?? []), .. EndLists(level).SelectMany(l => l),
            .. level.oldLevelDefs.SelectMany(d => d.chunks), .. Tests().SelectMany(l => l).Select(t => t.name),
            .. Christmas().SelectMany(p => p.Chunks), .. level.endChunkSystem.GetThemeData().SelectMany(t => t.finalEndChunks),
        ];
        Assert.Empty(named.Except(known));
        // Chunks with these roles are exempt from the second check, since no list has to name
        // them. The first check, that a named chunk exists, has no exceptions.
        ChunkRole[] askedByCode =
        [
            ChunkRole.Start,
            ChunkRole.Checkpoint,
            ChunkRole.Tv,
            ChunkRole.Finish,
            ChunkRole.RewardBox,
            ChunkRole.Poster,
            ChunkRole.Notifications,
        ];
        Assert.Empty(ChunkCatalogue.All.Where(c => !askedByCode.Contains(c.Role)).Select(c => c.Path).Except(named));
    }

    [Fact]
    public void The_releases_stand_in_the_order_that_the_draws_know()
    {
        var releases = new Level().masterChunks;
        Assert.Equal(33, releases.Count);
        // The lengths below also add up to 2999, so no chunk belongs to two releases or stands
        // twice in one.
        Assert.Equal(2999, releases.SelectMany(r => r.chunks ?? []).Distinct().Count());
        // Here -1 stands for a release whose list is null, which differs from an empty list.
        Assert.Equal([734, 242, -1, 37, 23, 27, 31, 25, 17, 10, 9, 12, 23, 231, 29, -1,
            65, 25, 18, 56, 25, 23, 27, 117, 162, 143, 98, 116, 128, 183, 273, -1, 90],
            releases.Select(r => r.chunks?.Count ?? -1));
        // The calendar has one badge for each number.
        Assert.Equal(Enumerable.Range(0, 17), releases.Select(r => (int)r.version).Where(v => v >= 0));
    }

    /// <summary>
    /// The index is not the number in the name: 2 is endChunksList8, 5 is endChunksList14 and 8 is
    /// endChunksList17. A list put in between would shift the cases below.
    /// </summary>
    private static List<string>[] EndLists(Level l) =>
        [l.endChunksList, l.endChunksList6, l.endChunksList8, l.endChunksList10, l.endChunksList13, l.endChunksList14,
            l.endChunksList15, l.endChunksList16, l.endChunksList17, l.endChunksList18];

    [Fact]
    public void End_chunk_lists_grow_out_of_each_other()
    {
        var lists = EndLists(new Level());
        Assert.Equal([107, 164, 136, 195, 195, 216, 216, 216, 216, 216], lists.Select(l => l.Count));
        // Repeats are part of the lists: the second has 164 entries but 163 different chunks, and
        // those of 216 have 214.
        Assert.Equal([107, 163, 136, 194, 194, 214, 214, 214, 214, 214], lists.Select(l => l.Distinct().Count()));
        Assert.Equal(["Levels/endchunks/end_mace_04"], lists[0].Except(lists[1]));
        // Of the 107 chunks in the first list, all but one live on in the fourth.
        Assert.Equal(106, lists[0].Intersect(lists[3]).Count());
        Assert.Equal(lists[3].Order(), lists[4].Order());
        // Sorting both sides compares contents and repeats but not order. The order does differ,
        // as the first entries below show.
        Assert.All(lists[6..], l => Assert.Equal(lists[5].Order(), l.Order()));
        Assert.Equal(["end_mix_01", "s8_end_ice_02", "end_spooky_01", "end_mud_01", "end_laser_10"],
            new[] { 0, 2, 5, 6, 7 }.Select(i => lists[i][0]["Levels/endchunks/".Length..]));
    }

    /// <summary>
    /// Positions count from 1, and the list wraps round: 2018-12-10 takes the last of 216 and the
    /// next day the first again. A new list starts at its beginning, as on 2016-10-31.
    /// </summary>
    [Theory]
    [InlineData("2016-07-14", 0, 1)]
    [InlineData("2016-10-30", 0, 2)]
    [InlineData("2016-10-31", 1, 1)]
    [InlineData("2017-02-13", 2, 54)]
    [InlineData("2017-02-14", 2, 55)]
    [InlineData("2017-05-10", 2, 4)]
    [InlineData("2018-12-10", 5, 216)]
    [InlineData("2018-12-11", 5, 1)]
    [InlineData("2020-10-20", 8, 163)]
    public void A_day_takes_the_next_end_chunk_of_its_list(string date, int list, int position)
    {
        var level = Days.Choose(DateTime.Parse(date));
        Assert.Equal((EndLists(level)[list][position - 1], true), (level.levelChunks[47].name, level.levelChunks[47].isEndchunk));
    }

    [Fact]
    public void Today_counts_as_the_eve_of_a_release_from_its_first_minute()
    {
        // The hour matters: the same date without a time takes entry 163 of its list in the test
        // above. Days.Choose runs first in this chain, so Level.currentTheme is already that day's
        // when Find compares.
        var theme = Days.Choose(new DateTime(2020, 10, 20, 9, 0, 0)).endChunkSystem.GetThemeData()
            .Find(t => t.theme == Level.currentTheme);
        Assert.Contains(Level.instance!.levelChunks[47].name, theme!.finalEndChunks);
    }

    /// <summary>
    /// One day can have several pools, and they are strung together in the order of the days.
    /// </summary>
    private static IEnumerable<(string Pool, List<string> Chunks)> Christmas() =>
        new[] { "161222", "161223", "161224", "161226", "161227" }.SelectMany(FeatureDayListOverride.Of);

    [Fact]
    public void Christmas_pools_have_their_chunks()
    {
        Assert.Equal(
            [2, 20, 41, 2, 1, 14, 2, 2, 44, 2, 2, 4, 12, 15, 94, 70, 15, 28, 2, 2, 3], Christmas().Select(p => p.Chunks.Count));
        // The pools hold 377 entries in all, so many chunks occur more than once.
        Assert.Equal(247, Christmas().SelectMany(p => p.Chunks).Distinct().Count());
        // A day without pools gives an empty result, not an error.
        Assert.Empty(FeatureDayListOverride.Of("161225"));
    }

    [Theory]
    [InlineData("2020-02-29", 50, "king_entrance king_bossbattle finish2", 6)]
    [InlineData("2022-02-11", 49, "endchunks/s4_end_yolkcannon_kip_03 finish2", 8)]
    [InlineData("2022-02-16", 49, "endchunks/end_wheel_02 finish2", 9)]
    public void Days_made_by_hand_are_taken_as_they_are(string date, int slots, string top, int enemies)
    {
        var chunks = Days.Choose(DateTime.Parse(date)).levelChunks;
        Assert.Equal(slots, chunks.Count);
        // The top begins at slot 47, so a day of 50 slots shows three names and one of 49 shows
        // two.
        Assert.Equal(top, string.Join(' ', chunks.Skip(47).Select(c => c.name["Levels/".Length..])));
        // Slots run from the bottom up while checkpoint numbers fall, from 15 to 1.
        Assert.Equal(Enumerable.Range(1, 15).Reverse(), chunks.Where(c => c.isCheckpoint).Select(c => c.checkpointNumber));
        Assert.Equal("Levels/lobby_tv", chunks[5].name);
        // Even a chunk from the endchunks folder isn't marked as an end chunk here, since it was
        // placed by hand and not drawn.
        Assert.DoesNotContain(
            chunks, c => c.isEndchunk || c.appendChunk != Level.APPEND_CHUNK.NONE || c.bonusRoom == Level.BONUS_ROOM.VIP_ROOM);
        Assert.Equal(enemies, EnemyInstancer.instance!.preselectedEnemies.Count);
        Assert.True(EnemyInstancer.levelDataOverriden);
    }

    /// <summary>
    /// The expected numbers below follow this order, so a new list needs its number at the same
    /// place in both.
    /// </summary>
    private static List<TestLists.TESTALL_DEF>[] Tests() =>
    [
        TestLists.testAllTraps, TestLists.testAllEnemies, TestLists.testAllEnemies2,
        TestLists.testNewEnemiesEasy, TestLists.testNewEnemies1,
        TestLists.testNewEnemies2, TestLists.testNewEnemies3, TestLists.testNewEnemiesHard,
        TestLists.testAllCasino1, TestLists.testAllCasino2,
        TestLists.testAllCasino3, TestLists.testAllABBots, TestLists.test3Bday,
        TestLists.testAllCasinoFix, TestLists.testAllUpdate16, TestLists.testAllUpdate17,
    ];

    [Fact]
    public void Test_lists_have_their_lengths_and_sections()
    {
        Assert.Equal([60, 51, 2, 28, 34, 34, 35, 14, 36, 27, 26, 31, 10, 7, 184, 273], Tests().Select(t => t.Count));
        // The last entry's num can exceed the length of the list: test3Bday has 10 entries and
        // ends at 13.
        Assert.Equal([16, 16, 6, 7, 5, 5, 5, 12, 5, 8, 8, 6, 13, 14, 16, 16], Tests().Select(t => t[^1].num));
    }

    [Fact]
    public void A_test_list_replaces_chunks_from_the_bottom_up()
    {
        // Chosen before any flag is set, as the measure for what the test list leaves alone.
        var generated = Days.Choose(new(2024, 5, 5)).levelChunks;
        Globals.test3Bday = true;
        var tested = Days.Choose(new(2024, 5, 5)).levelChunks;
        // Ten chunks of the list and three checkpoints fill the first 13 slots; from there on the
        // day is as generated.
        Assert.Equal(TestLists.test3Bday.Select(t => t.name), tested.Take(13).Where(c => !c.isCheckpoint).Select(c => c.name));
        Assert.Equal(generated.Skip(13), tested.Skip(13));

        // The earlier flag is still set, so this also shows that testAllElements wins. The 75
        // slots are 60 trap chunks and 15 checkpoints.
        Globals.testAllElements = true;
        tested = Days.Choose(new(2024, 5, 5)).levelChunks;
        Assert.Equal(75, tested.Count);
        Assert.Equal(TestLists.testAllTraps.Select(t => t.name), tested.Where(c => !c.isCheckpoint).Select(c => c.name));
    }
}
