namespace Plinder.Tests;

/// <summary>Every day of the calendar, from the first to ten years ahead.</summary>
public class CalendarTests : IDisposable
{
    public void Dispose() => Statics.Reset();

    [Fact]
    public void Every_day_has_a_whole_level_in_which_no_chunk_comes_twice()
    {
        var plans = ChunkCatalogue.All.ToDictionary(c => c.Path);
        var faults = new List<string>();
        var unmet = plans.Values.SelectMany(c => c.Enemies).ToHashSet();
        ulong history = 0;
        for (var day = Globals.FIRST_DAY; day < new DateTime(2037, 1, 1); day = day.AddDays(1))
        {
            var level = Days.Choose(day);
            var regular = level.levelChunks.Where(c => !c.isCheckpoint).Select(c => c.name).ToHashSet();
            if (regular.Count != (day < Globals.UPDATE3_DATE || day == Globals.PLINDER_DATE ? 35 : 34))
                faults.Add($"{day:d} has {regular.Count} different chunks");
            if (!regular.All(plans.ContainsKey)) faults.Add($"{day:d} has a chunk that does not exist");
            if (day >= Globals.UPDATE15_DATE && !EnemyInstancer.levelDataOverriden)
            {
                var shown = regular.SelectMany(c => plans[c].Enemies.Concat(plans[c].Traps)).ToHashSet();
                var wished = level.whatWeWantSet.mustHaveElements.Concat(level.chosenEnemies)
                    .Concat(level.chosenTraps)
                    .Select(e => e.elementName)
                    .ToList();
                if (wished.Count != 6 || !shown.IsSupersetOf(wished))
                    faults.Add($"{day:d} lacks one of {string.Join(", ", wished)}");
            }
            if (day.Year > 2026) unmet.ExceptWith(regular.SelectMany(c => plans[c].Enemies));
            if (day < new DateTime(2027, 1, 1)) history = history * 31 + level.calculateLevelChunksChecksum();
        }
        Assert.Empty(faults);
        Assert.Empty(unmet);
        Assert.True(history == 638731083726853209,
            $"Days that people have played are other days now: {history}. Was that meant?");
    }

    [Theory]
    [InlineData("2016-05-10", Level.Theme.Tropical)]
    [InlineData("2016-05-11", Level.Theme.Castle)]
    [InlineData("2016-07-03", Level.Theme.Forest)]
    [InlineData("2017-12-09", Level.Theme.City)]
    [InlineData("2017-12-12", Level.Theme.Beach)]
    [InlineData("2018-03-28", Level.Theme.Casino)]
    [InlineData("2019-05-16", Level.Theme.Swamp)]
    [InlineData("2020-05-20", Level.Theme.Magma)]
    [InlineData("2021-01-01", Level.Theme.Newyear)]
    [InlineData("2022-02-14", Level.Theme.Castle)]
    [InlineData("2024-02-29", Level.Theme.Newyear)]
    [InlineData("2030-10-31", Level.Theme.Spooky)]
    public void The_date_alone_gives_the_theme(string date, Level.Theme theme)
    {
        var level = new Level();
        Assert.Equal(theme, level.CalculateTheme(DateTime.Parse(date)));
        Assert.Equal(theme, level.CalculateTheme(DateTime.Parse(date).AddHours(23.9)));
    }

    [Fact]
    public void No_rotation_shows_a_theme_before_it_came_out()
    {
        var level = new Level();
        for (var day = Globals.FIRST_DAY; day < new DateTime(2023, 1, 1); day = day.AddDays(1))
            Assert.True(Level.GetThemeInitialDate(level.CalculateTheme(day)) <= day, $"{day:d}");
    }

    [Theory]
    [InlineData("2016-07-03", 734)]
    [InlineData("2016-07-14", 976)]
    [InlineData("2016-09-09", 1367)]
    [InlineData("2016-12-24", 1558)]
    [InlineData("2016-12-25", 1614)]
    [InlineData("2022-02-10", 2909)]
    [InlineData("2022-02-11", 2999)]
    public void Chunks_join_the_draw_on_their_day(string date, int chunks)
    {
        Globals.lastPlayedDay = DateTime.Parse(date);
        var level = new Level();
        level.createChunkListFromMaster();
        Assert.Equal(chunks, level.chunksList.Count);
    }

    [Theory]
    [InlineData("2017-02-14", 11, 26, 39)]
    [InlineData("2020-10-20", 12, 32, 44)]
    [InlineData("2020-10-21", 3, 14, 25, 29, 39)]
    [InlineData("2020-10-27", 9, 29, 44)]
    [InlineData("2022-02-18", 10, 26, 43)]
    [InlineData("2025-12-26", 5, 26, 38)]
    public void Reward_boxes_stand_where_the_day_draws_them(string date, params int[] slots)
    {
        var chunks = Days.Choose(DateTime.Parse(date)).levelChunks;
        Assert.Equal(slots, RewardPowerupData.validChunkNumbers);
        Assert.Equal(
            slots, chunks.Where(c => c.appendChunk == Level.APPEND_CHUNK.REWARD_POWERUP).Select(c => c.levelIndexNumber));
        Assert.Equal(Level.APPEND_CHUNK.ENABLE_NOTIFICATIONS, chunks[19].appendChunk);
        var poster = DateTime.Parse(date) >= new DateTime(2020, 6, 1)
            ? Level.APPEND_CHUNK.MISSING_KING_POSTER
            : Level.APPEND_CHUNK.NONE;
        Assert.Equal((poster, poster), (chunks[20].appendChunk, chunks[34].appendChunk));
    }
}
