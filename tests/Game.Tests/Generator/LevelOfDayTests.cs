namespace Plinder.Tests;

public class LevelOfDayTests : IDisposable
{
    public void Dispose() => Statics.Reset();

    /// <summary>
    /// A hundred chunks, ten elements and three days, one of each generator and one with end chunks by theme. Any draw more
    /// or less, any list in another order, shows in these figures.
    /// </summary>
    [Theory]
    [InlineData("2016-05-11", "E4 E2 E3 E0", "T2 T1 T0", 64, 1359537087, 48828,
        "05 01 03 c 12 t 15 c 76 77 c 30 75 c 40 28 c 43 37 c 85 73 c 58 53 c "
        + "65 31 c 70 88 c 82 38 c 46 55 c 99 91 c 98 68 c 20 92 c 97 96 finish")]
    [InlineData("2017-02-14", "E0 E3 E2", "T2 T3 T1", 73, 751212511, 26240, null)]
    [InlineData("2020-10-21", "E0 E1 E4", "T1 T2 T3", 78, 969631895, 42127,
        "05 08 01 c 13 t 11 c 69 78 c 39 19 c 27 66 c 45 18 c 31 65 c 34 35 c "
        + "61 38 c 81 75 c 42 72 c 73 68 c 41 71 c 58 84 c 95 91 c end4 finish2")]
    public void A_small_catalogue_gives_the_same_days_for_ever(
        string date, string enemies, string traps, int steps, int state, uint checksum, string? slots)
    {
        var day = DateTime.Parse(date);
        var level = Days.Choose(day, SmallCatalogue);

        Assert.Equal(enemies.Split(' '), EnemyInstancer.instance!.preselectedEnemies);
        Assert.Equal(traps.Split(' '), EnemyInstancer.instance.preselectedTrapGroups);
        if (slots != null)
            Assert.Equal(slots, string.Join(' ', level.levelChunks.Select(
                c => c.isCheckpoint ? "c" : c.name == "Levels/lobby_tv" ? "t" : c.name.Split('/')[^1])));
        Assert.Equal(checksum, level.calculateLevelChunksChecksum());
        Assert.Equal(state, Globals.levelRNG.last);
        var counted = new CustomRNG { last = Globals.getSeed(day) };
        for (var i = 0; i < steps; i++) counted.getRandomInt();
        Assert.Equal(state, counted.last);
    }

    private static void SmallCatalogue(Level level, EnemyInstancer instancer)
    {
        level.masterChunks.Clear();
        level.masterChunks.Add(new(
            "*", Level.UPDATE_INDICATOR.NONE, [.. Enumerable.Range(0, 100).Select(k => $"Levels/f/{k:00}")]));
        level.headers = new(path =>
        {
            var k = int.Parse(path.Split('/')[^1]);
            var difficulty = k < 10 ? "0" : k < 16 ? "0.5" : k < 90 ? "1" : "2";
            var element = (k % 3) switch
            {
                1 => $"<enemy properties=\"E{k / 3 % 5}\"/>",
                2 => $"<traps properties=\"T{k / 3 % 5}\"/>",
                _ => "",
            };
            return $"<level><difficulty>{difficulty}</difficulty>{element}</level>";
        });

        var wishes = new Level.ELEMENT_NEEDED_SET
        {
            mustHaveElements = [Wish(Level.ELEMENT_TYPE.ELEMENT_ENEMY, "E0")],
            enemyElements = [.. Enumerable.Range(1, 4).Select(k => Wish(Level.ELEMENT_TYPE.ELEMENT_ENEMY, $"E{k}"))],
            trapElements = [.. Enumerable.Range(0, 5).Select(k => Wish(Level.ELEMENT_TYPE.ELEMENT_TRAP, $"T{k}"))],
        };
        level.newThemeFilters = level.v18ThemeFilters =
        [
            .. Enumerable.Range(0, 20).Select(_ => new NewThemeFilter { whatWeWantSet = wishes }),
        ];
        level.themeFilters = [];

        instancer.enemyFullList = ["E0", "E1", "E2", "E3", "E4"];
        instancer.masterEnemies = [new("*", instancer.enemyFullList)];
        instancer.masterTraps = [new("*", ["T0", "T1", "T2", "T3", "T4"])];

        List<string> ends = [.. Enumerable.Range(0, 7).Select(k => $"Levels/f/end{k}")];
        level.endChunksList8 = ends;
        level.endChunkSystem = new(level.v18ThemeFilters, Level.NEW_THEMES_ORDER);
        foreach (var theme in level.endChunkSystem.GetThemeData())
        {
            theme.finalEndChunks.Clear();
            theme.finalEndChunks.AddRange(ends);
        }
    }

    private static Level.ELEMENT_NEEDED Wish(Level.ELEMENT_TYPE type, string name)
        => new() { elementType = type, elementName = name, difficulty = 1, howMany = 2 };

    [Theory]
    [InlineData("2017-05-10", "lobby_tv")]
    [InlineData("2017-05-17", "cake_tv")]
    [InlineData("2017-05-18", "lobby_tv")]
    [InlineData("2019-05-20", "cake_tv3")]
    [InlineData("2020-05-20", "cake_tv4")]
    public void The_television_has_a_cake_on_birthdays(string date, string name) =>
        Assert.Equal("Levels/" + name, Days.Choose(DateTime.Parse(date)).levelChunks[5].name);

    [Theory]
    [InlineData("2019-05-13", 0, "7 25 40", "19 34")]
    [InlineData("2019-05-14", 0, "", "19 34")]
    [InlineData("2019-05-14", 1, "7 25 40", "19 34")]
    public void Bonus_rooms_stand_beside_their_checkpoints(string date, int switchedOn, string fruitMachines, string gifts)
    {
        Outside.Prefs.SetInt("DBRO", switchedOn);
        var chunks = Days.Choose(DateTime.Parse(date)).levelChunks;
        string With(Level.BONUS_ROOM room)
            => string.Join(' ', chunks.Where(c => c.bonusRoom == room).Select(c => c.levelIndexNumber));
        Assert.Equal((fruitMachines, gifts), (With(Level.BONUS_ROOM.FRUIT_MACHINE_ROOM), With(Level.BONUS_ROOM.VIP_ROOM)));
        Assert.Equal(Enumerable.Range(1, 15).Reverse(), chunks.Where(c => c.isCheckpoint).Select(c => c.checkpointNumber));
    }
}
