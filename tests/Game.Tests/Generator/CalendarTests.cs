/*
 * Generates the towers of the whole calendar and pins what must not change by accident: the chunks
 * of each day, its themes, its grades and its reward boxes. Most tests go through Days.Choose,
 * which builds a full level for a date; others call single steps of Level. These work with static
 * state such as Globals.lastPlayedDay, so the tests depend on setting it before a call and on the
 * reset after each test.
 */
namespace Plinder.Tests;

/// <summary>Every day of the calendar, from the first to the end of 2036.</summary>
public class CalendarTests : IDisposable
{
    /// <summary>
    /// A sum of all towers of each year. A release changes the rows from its date on. An earlier one must stay: its days have
    /// been played.
    /// </summary>
    private const string Years = """
        2016 6582701779251408695
        2017 8142544376830627758
        2018 5162976319294407361
        2019 106428970692373247
        2020 12179193008639993466
        2021 17826698547189779387
        2022 494041137905767326
        2023 10781201182611268993
        2024 6361408023937520057
        2025 8445600411862422206
        2026 1345119396067863076
        2027 3242305749569422408
        2028 4066775213423482756
        2029 7798923039910795212
        2030 16160371280082515155
        2031 13624665288704793520
        2032 7722979602401799552
        2033 4823306200056458363
        2034 7308874137004675308
        2035 1702082016312096276
        2036 14496830723161378996
        """;

    /// <summary>
    /// xUnit calls this after each test, so the day one test has set does not reach the next.
    /// </summary>
    public void Dispose() => Statics.Reset();

    [Fact]
    public void Every_day_has_a_whole_level_in_which_no_chunk_comes_twice()
    {
        var plans = ChunkCatalogue.All.ToDictionary(c => c.Path);
        var faults = new List<string>();
        // Starts with each enemy that a chunk names and loses those that appear after 2026. What
        // is left at the end would be an enemy no later day shows.
        var unmet = plans.Values.SelectMany(c => c.Enemies).ToHashSet();
        var years = new SortedDictionary<int, ulong>();
        for (var day = Globals.FIRST_DAY; day < new DateTime(2037, 1, 1); day = day.AddDays(1))
        {
            var level = Days.Choose(day);
            // Checkpoints may come again and are left out. As a set the names lose their doubles,
            // so a chunk that comes twice shows as a count too small.
            var regular = level.levelChunks.Where(c => !c.isCheckpoint).Select(c => c.name).ToHashSet();
            // 35 regular chunks are due before UPDATE3_DATE and on PLINDER_DATE, 34 on the other
            // days. Faults are gathered and not thrown, so that one run names them all.
            if (regular.Count != (day < Globals.UPDATE3_DATE || day == Globals.PLINDER_DATE ? 35 : 34))
                faults.Add($"{day:d} has {regular.Count} different chunks");
            if (!regular.All(plans.ContainsKey)) faults.Add($"{day:d} has a chunk that does not exist");
            if (day >= Globals.UPDATE_VALENTINES_DAY_DATE && !EnemyInstancer.levelDataOverriden)
            {
                // Everything the day's chunks can show, to be held against what the day has
                // chosen. Days with overridden level data are not asked.
                var shown = regular.SelectMany(c => plans[c].Enemies.Concat(plans[c].Traps)).ToHashSet();
                var wished = level.whatWeWantSet.mustHaveElements.Concat(level.chosenEnemies)
                    .Concat(level.chosenTraps)
                    .Select(e => e.elementName)
                    .ToList();
                // The && binds first: six wishes are demanded only from UPDATE15_DATE on, but on
                // each day checked here all wishes must be shown.
                if (day >= Globals.UPDATE15_DATE && wished.Count != 6 || !shown.IsSupersetOf(wished))
                    faults.Add($"{day:d} lacks one of {string.Join(", ", wished)}");
            }
            if (day.Year > 2026) unmet.ExceptWith(regular.SelectMany(c => plans[c].Enemies));
            // Multiplying by 31 before adding makes the order of the days count, so two days that
            // change places change the year. Over a year this goes far beyond a ulong and relies
            // on overflow wrapping round.
            years[day.Year] = years.GetValueOrDefault(day.Year) * 31 + level.calculateLevelChunksChecksum();
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        Assert.Empty(unmet);
        // Whole lines of year and sum are compared, so what remains are the years whose sum is not
        // the one listed.
        var changed = years.Select(year => $"{year.Key} {year.Value}").Except(Years.Split('\n')).ToList();
        Assert.True(changed.Count == 0, "These years have other towers now. Was that meant?\n" + string.Join('\n', changed));
    }

    /// <summary>
    /// The 49 grades must rise in three blocks of 20, 12 and 17. Index 27 lies in the second block,
    /// 20 to 31, but is mild because something new is shown there first. It is checked, then set to
    /// Middle, so that the rest can be tested as simply rising.
    /// </summary>
    [Fact]
    public void A_day_gets_steeper_and_shows_each_thing_mildly_first()
    {
        var grades = Days.Choose(new(2027, 1, 1)).GradesOfDay();
        const int FirstWithPigbats = 27;
        Assert.Equal(Grade.Mild, grades[FirstWithPigbats]);
        grades[FirstWithPigbats] = Grade.Middle;
        // CountBy gives the grades in the order in which they first appear, so the numbers stand
        // for the blocks from the bottom up.
        Assert.Equal([20, 12, 17], grades.CountBy(grade => grade).Select(grade => grade.Value));
        Assert.Equal(grades.Order(), grades);
    }

    [Theory]
    [InlineData("2027-06-01", "2028-06-01")]        // a release to come
    [InlineData("2022-02-11", "2027-12-26")]
    public void Who_asks_where_a_thing_is_met_hears_of_days_to_come_too(string release, string last)
    {
        var today = new DateTime(2026, 12, 26);
        var days = Chunks.DayView.NearestFirst(today, DateTime.Parse(release)).ToList();
        // Today comes first, then the two days beside it, in either order.
        Assert.Equal(today, days[0]);
        // The range ends a year after the release if that is still to come, and a year after today
        // if it is past: from 26 December 2026 to 26 December 2027.
        Assert.Equal((Globals.FIRST_DAY, DateTime.Parse(last)), (days.Min(), days.Max()));
        Assert.All(days[1..3], day => Assert.Equal(1, (day - today).Duration().Days));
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
        // 23.9 hours later it is still the same day, 23:54, so the time of day may not change the
        // theme.
        Assert.Equal(theme, level.CalculateTheme(DateTime.Parse(date).AddHours(23.9)));
    }

    [Fact]
    public void No_rotation_shows_a_theme_before_it_came_out()
    {
        var level = new Level();
        for (var day = Globals.FIRST_DAY; day < new DateTime(2023, 1, 1); day = day.AddDays(1))
            Assert.True(Level.GetThemeInitialDate(level.CalculateTheme(day)) <= day, $"{day:d}");
    }

    /// <summary>
    /// Pairs of neighbouring days show the step on the day of a release: from 24 to 25 December
    /// 2016 the list grows by 56 chunks, from 10 to 11 February 2022 by 90.
    /// </summary>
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
        // createChunkListFromMaster takes no date and goes by this one, so it has to be set first.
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
        // Choosing the day also fills the static RewardPowerupData.validChunkNumbers, so it must
        // come before the check of that list. The chunks themselves must then carry the boxes at
        // the same numbers, in rising order.
        var chunks = Days.Choose(DateTime.Parse(date)).levelChunks;
        Assert.Equal(slots, RewardPowerupData.validChunkNumbers);
        Assert.Equal(
            slots, chunks.Where(c => c.appendChunk == Level.APPEND_CHUNK.REWARD_POWERUP).Select(c => c.levelIndexNumber));
        Assert.Equal(Level.APPEND_CHUNK.ENABLE_NOTIFICATIONS, chunks[19].appendChunk);
        // From 1 June 2020 the poster hangs at 20 and 34, before that at neither. The notification
        // chunk stands at 19 on all these days.
        var poster = DateTime.Parse(date) >= new DateTime(2020, 6, 1)
            ? Level.APPEND_CHUNK.MISSING_KING_POSTER
            : Level.APPEND_CHUNK.NONE;
        Assert.Equal((poster, poster), (chunks[20].appendChunk, chunks[34].appendChunk));
    }
}
