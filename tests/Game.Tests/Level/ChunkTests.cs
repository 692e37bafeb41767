/*
 * Builds chunks from a few lines of level markup and checks what comes of them: the cells that
 * hold an object, the layers that a grade or a day picks, how backings are drawn, and what happens
 * to enemies and bonus rooms. Tests that need cells go through Build, which hangs a TileMap in the
 * scene of the stage, loads the markup and makes the objects. Tests about the daily change ask
 * Looks instead, which needs no markup. Both depend on static state such as Globals.lastPlayedDay,
 * so the date has to be set before a chunk is built or asked.
 */
namespace Plinder.Tests;

/// <summary>A chunk made from a file of a few lines.</summary>
public class ChunkTests
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so the scene is fresh each time,
    /// while the static fields of Level, Globals and EnemyInstancer live on between cases.
    /// </summary>
    private readonly Stage stage = new("""
        #P...#
        ######
        """);

    /// <summary>
    /// The map is 14 cells wide and cells count from the top left, row by row, so cell 14 begins
    /// the second row. The chunk stands at height 1000, which has to be added to a local position
    /// before it is compared with one in the scene. Loading must come before instantiating, because
    /// the second step makes objects from what the first has read.
    /// </summary>
    private TileMap Build(string children, float baseHeight = 0, int rows = 20, Grade grade = Grade.Mild, int number = 0)
    {
        // The holder is static, so each build sets one from its own scene rather than inherit that
        // of an earlier test.
        Level.spawnedEnemies = stage.Scene.Take(new SceneObject("SpawnedEnemies"));
        var chunk = new TileMap { level = new Level(), grade = grade, chunkNumber = number };
        stage.Scene.Take(new SceneObject("Levels/test").At(0, 1000).Add(chunk));
        chunk.LoadLevelFromData($"<level w=\"14\" h=\"{rows}\">{children}</level>", baseHeight, "test");
        chunk.InstantiateWholeLevelFromTileMap();
        return chunk;
    }

    [Fact]
    public void Each_cell_has_a_key_and_turned_things_stay_in_theirs()
    {
        // "-:14" skips a whole row. In the fg layer "-:15" skips to cell 15 and ":3" fills 15, 16
        // and 17. Keys of fg start at 10000, so that both layers can use the same cell.
        var chunk = Build("<active>-:14,tile11</active><fg>-:15,trap04@90:3</fg>");
        Assert.Equal([14, 10015, 10016, 10017], chunk.objects.Keys.Order());
        Assert.Equal(new Vector2(0, 304), chunk.objects[14].LocalPosition);
        // A thing hangs from its top left corner. Turned by 90 degrees clockwise it reaches to the
        // left of that corner, so the corner moves from x 16 to 32 and the picture still covers 16
        // to 32.
        Assert.Equal((new Vector2(32, 304), -90f), (chunk.objects[10015].LocalPosition, chunk.objects[10015].LocalAngle));
    }

    /// <summary>
    /// The expected keys tell which layers were kept: 0 comes from the layer without grades, 1 to 3
    /// from the other active ones, 10004 from fg and 20000 from bg. Sharp lacks 20000, because that
    /// layer names mild and middle only.
    /// </summary>
    [Theory]
    [InlineData(Grade.Mild, 0, 1, 20000)]
    [InlineData(Grade.Middle, 0, 2, 20000)]
    [InlineData(Grade.Sharp, 0, 2, 3, 10004)]
    public void A_layer_may_stand_at_some_grades_only(Grade grade, params int[] cells)
    {
        var chunk = Build("""
            <active>tile11</active>
            <active grades="mild">-,tile11</active>
            <active grades="middle sharp">-:2,tile11</active>
            <active grades="sharp">-:3,tile11</active>
            <fg grades="sharp">-:4,tile11</fg>
            <bg grades="mild middle">tile11</bg>
            """, grade: grade);
        Assert.Equal(cells, chunk.objects.Keys.Order());
    }

    [Fact]
    public void A_room_shows_its_faces_in_turn_up_the_tower_and_from_day_to_day()
    {
        // The four faces put their tile into cells 0 to 3, so the key of the one object is the
        // number of the face. Single fails if no face or more than one was built.
        int Face(int day, int number, int year = 2021)
        {
            Globals.lastPlayedDay = new(year, 3, day);
            return Build("""
                <active face="0">tile11</active><active face="1">-,tile11</active><active face="2">-:2,tile11</active>
                <active face="3">-:3,tile11</active>
                """, number: number).objects.Keys.Single();
        }
        // Chunk numbers fall on the way up, so 15, 14 and 13 are three rooms from below, with
        // faces 2, 0 and 3. The same room 15 has face 1 a day later, which makes four different
        // ones.
        Assert.Equal([2, 0, 3, 1], [Face(7, 15), Face(7, 14), Face(7, 13), Face(8, 15)]);
        // A date long past must still lead to a face that exists, or the room would be empty.
        Assert.InRange(Face(7, 15, year: 1960), 0, 3);
    }

    /// <summary>As many looks as somebody may draw, for flag rooms or for the stalls in them.</summary>
    public static TheoryData<int> Rounds => [.. Enumerable.Range(8, 33)];

    /// <summary>A day has fifteen flags. Where there are fewer looks, all but one have come before the first is back.</summary>
    [Theory, MemberData(nameof(Rounds))]
    public void No_two_flags_follow_each_other_as_they_did_last_week_and_few_of_the_first_nine_are_yesterdays(int looks)
    {
        // With 8 looks the first seven flags must differ from each other; from 16 looks on this
        // covers all fifteen.
        int round = looks - 1;
        foreach (int below in new[] { 0, 1 })
        {
            var days = Enumerable.Range(0, 100).Select(i => Looks(i, looks, below)).ToList();
            Assert.All(days, today => Assert.Distinct(today.Take(round)));
            // A pair is two looks in their order from below. From day 7 on, no pair of the day may
            // occur in any of the seven days before it.
            for (int i = 7; i < days.Count; i++)
                Assert.Empty(Neighbours(days[i]).Intersect(days[(i - 7)..i].SelectMany(Neighbours)));
            // With fewer than 16 looks there are too few to keep two days apart, so the comparison
            // with yesterday is left out.
            if (looks < 16) continue;
            var pairs = days.Zip(days.Skip(1)).ToList();
            Assert.All(pairs, pair => Assert.Empty(pair.First.Take(3).Intersect(pair.Second.Take(3))));
            Assert.InRange(pairs.Average(pair => pair.First.Take(9).Intersect(pair.Second.Take(9)).Count()), 0, 4);
        }

        // Pairs beyond the first round are not compared: 8 looks give seven flags and so six
        // pairs.
        IEnumerable<(int, int)> Neighbours(int[] flags) => flags.Take(round).Zip(flags.Take(round).Skip(1));
    }

    /// <summary>The first room, the finish or the box for tomorrow's news: they stand in every tower, at the same flag.</summary>
    [Fact]
    public void What_a_tower_shows_once_looks_different_from_yesterday_and_in_time_has_every_look()
    {
        for (int looks = 2; looks <= 40; looks++)
            for (int flag = 0; flag < 15; flag++)
            {
                // One day more than there are looks: with 2 looks the three days must go a, b, a.
                // So no look may come back before the others have had their turn, apart from the
                // last day.
                var days = Enumerable.Range(0, looks + 1).Select(i => Looks(i, looks)[flag]).ToList();
                Assert.All(days.Zip(days.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));
                Assert.Equal(looks, days.Distinct().Count());
            }
    }

    [Fact]
    public void A_stall_comes_to_many_flag_rooms_also_when_there_are_as_many_of_both()
    {
        // 28 days of fifteen flags make 420 pairs of room and stall. Equal pairs are dropped
        // before counting, so 15 for a room means fifteen different stalls in it.
        var rooms = Enumerable.Range(0, 28).SelectMany(i => Looks(i, 28).Zip(Looks(i, 28, below: 1)));
        Assert.All(rooms.Distinct().CountBy(pair => pair.First), room => Assert.Equal(15, room.Value));
    }

    /// <summary>What stands at the fifteen flags of a day, from below.</summary>
    private static int[] Looks(int day, int looks, int below = 0)
    {
        // Turn takes the day from this static field. The array is filled before the method
        // returns, so a later call with another day cannot change an earlier result.
        Globals.lastPlayedDay = new DateTime(2028, 5, 20).AddDays(day);
        return [.. Enumerable.Range(1, 15).Reverse().Select(n => new TileMap { level = null!, chunkNumber = n }.Turn(looks, below))];
    }

    /// <summary>
    /// Grades share one course of random numbers for enemies. If a tile in the place of an enemy
    /// saved a draw, the enemies after it would differ from grade to grade.
    /// </summary>
    [Theory]
    [InlineData("spiky#zombie#runner")]
    [InlineData("tiny")]
    public void An_enemy_who_is_absent_costs_the_day_as_many_draws_whatever_stands_in_its_place(string candidates)
    {
        // Both runs start from the same seed and differ in the grade alone. The count of enemies
        // proves that one run had the enemy and the other did not, before the last state is
        // compared.
        int StateAfter(Grade grade)
        {
            EnemyInstancer.instance = new() { preselectedEnemies = ["basic", "tiny"] };
            Globals.RefreshSeed(1);
            var chunk = Build($"""
                <active grades="mild">tile11</active><active grades="sharp">ennemy0</active>
                <enemy sx="0" sy="0" properties="{candidates}"/>
                """, grade: grade);
            Assert.Equal(grade == Grade.Sharp ? 1 : 0, chunk.enemiesInThisChunk.Count);
            return Globals.enemyRNG.last;
        }
        Assert.Equal(StateAfter(Grade.Sharp), StateAfter(Grade.Mild));
    }

    [Fact]
    public void A_backing_takes_its_cells_without_an_object_to_touch_and_may_run_over_the_end()
    {
        // The wall takes cells 0 to 14, so the tile lands in 15 and has the key 20015. The post
        // asks for 999 cells where the map has 280, and must stop at its end without an error.
        var chunk = Build("<bg>backing_wall:15,tile11,backing_post:999</bg>");
        Assert.Equal([20015], chunk.objects.Keys);
        Assert.Null(chunk.Object.GetInChildren<Backing>()!.Get<Collider>());
    }

    [Theory]
    [InlineData("wall")]
    [InlineData("post")]
    [InlineData("chain")]
    [InlineData("lamp")]
    public void A_backing_reaches_up_to_the_cloud_above_it_which_fills_only_the_upper_part_of_its_cell(string part)
    {
        // Cell 5 holds the cloud and cell 19, just below it, the backing.
        var backing = Build($"<active>-:5,Autotile_cloud</active><bg>-:19,backing_{part}</bg>")
            .Object.GetInChildren<Backing>()!;
        // The cell of the cloud spans 1304 to 1320, and this is its lowest strip of five rows, 16
        // pixels wide. Only the backing is painted, so a row that stays white would show as a gap
        // under the cloud.
        var belowCloud = new Area(80, 1304, 96, 1309);
        var shown = stage.Scene.Drawing.Expose(belowCloud, Rgba.White, other => other == backing);
        var rows = Screen.Paint(stage.Scene, shown, 1).Pixels.Chunk(16);
        Assert.All(rows, row => Assert.Contains(row, pixel => pixel != Rgba.White));
    }

    [Theory]
    [InlineData("wall", 32, 32, 1)]
    [InlineData("window", 16, 32, 1)]
    [InlineData("emblem", 32, 32, 1)]
    [InlineData("post", 16, 16, 3)]
    [InlineData("beam", 16, 16, 3)]
    [InlineData("brace", 16, 16, 1)]
    [InlineData("chain", 16, 16, 1)]
    [InlineData("lamp", 16, 16, 1)]
    public void Each_theme_has_its_own_backing_in_the_sizes_of_the_cells(string part, int width, int height, int drawings)
        => Assert.All(Level.AllThemes, theme =>
        {
            var sprite = SpriteSheets.Shared[$"{Level.GetThemePrefix(theme)}.back.{part}"];
            Assert.Equal((width, height, drawings), (sprite.Width, sprite.Height, sprite.Frames.Length));
        });

    [Fact]
    public void Nobody_takes_a_backing_for_terrain_it_stands_out_far_less_from_the_sky()
        => Assert.All(Level.AllThemes, theme =>
        {
            // The theme is static and must be set before the build, so that backing and terrain
            // belong to the same one.
            Level.currentTheme = theme;
            var prefix = Level.GetThemePrefix(theme);
            var sky = Backgrounds.Haze(prefix);
            // Paints the renderer alone on the colour of the sky and averages how far its pixels
            // are from that colour, over red, green and blue. Pixels equal to the sky are left
            // out, so a sparse picture is not taken for a pale one. Average throws if nothing was
            // painted.
            double StandsOut(Renderer renderer)
            {
                var shown = stage.Scene.Drawing.Expose(renderer.Bounds, sky, other => other == renderer);
                return Screen.Paint(stage.Scene, shown, 1).Pixels.Where(pixel => pixel != sky)
                    .Average(pixel => Math.Abs(pixel.R - sky.R) + Math.Abs(pixel.G - sky.G) + Math.Abs(pixel.B - sky.B));
            }
            var backing = Build("<bg>backing_wall:280</bg>").Object.GetInChildren<Backing>()!;
            var terrain = new SpriteRenderer(prefix + ".A");
            stage.Scene.Take(new SceneObject("terrain").Add(terrain));
            Assert.InRange(StandsOut(backing) / StandsOut(terrain), 0, 0.7);
        });

    [Fact]
    public void Side_walls_are_what_their_column_asks_for_and_every_tenth_row_has_a_mark()
    {
        // One row fills exactly 14 cells: columns 0, 1 and 13 have a tile and the eleven between
        // are empty.
        const string row = "tile12,trap04,-:11,trap04,";
        var chunk = Build($"<active>{string.Concat(Enumerable.Repeat(row, 20))}</active>", baseHeight: 5 * 16);
        // Reads a column from the bottom row, 19, up to the top one. What follows a bracket in a
        // name is cut off.
        string Column(int column)
            => string.Join(' ', Enumerable.Range(0, 20).Reverse().Select(r => chunk.objects[column + 14 * r].Name.Split('(')[0]));
        // The chunk begins five rows up, so its fifth and fifteenth rows are the tenth and
        // twentieth of the tower, and these carry tile13. The other 18 become tile11, although the
        // markup says tile12 throughout.
        Assert.Equal([5, 15], Column(0).Split(' ').Select((name, i) => name == "tile13" ? i + 1 : 0).Where(i => i > 0));
        Assert.Equal(18, Column(0).Split(' ').Count(name => name == "tile11"));
        Assert.All(Column(1).Split(' '), name => Assert.Equal("trap04", name));
        Assert.All(Column(13).Split(' '), name => Assert.Equal("trap04_right_edge", name));
    }

    [Fact]
    public void After_a_death_those_at_his_height_and_above_stand_where_they_stood_at_first()
    {
        var chunk = Build("<active>-</active>");
        var enemy = new Template("enemy", o => o.Add(new OnPath()));
        foreach (int y in new[] { 480, 500, 520 })
            chunk.originalPositions.Add(new TileMap.ORIGINAL_POSITION(new Vector2(50, y), enemy, y) { path = new HalvernPath() });
        stage.Player.Position = new Vector2(50, 500);
        // The second round shows that a reset replaces the enemies of the first and does not add
        // to them. The timers run on before each reset, so a time of 0 must come from the reset
        // itself.
        for (int death = 0; death < 2; death++)
        {
            foreach (var place in chunk.originalPositions) place.path!.UpdateTimer();
            chunk.resetEnemies();
            Assert.All(chunk.enemiesInThisChunk, e => Assert.Equal(0, e.Get<OnPath>()!.path!.getCurrentTime()));
            // He died at 500: the enemy at 480 is below him and stays away, while the one at
            // exactly his height comes back.
            Assert.Equal([500f, 520f], chunk.enemiesInThisChunk.Select(e => e.Position.Y));
            Assert.All(chunk.enemiesInThisChunk,
                e => Assert.Same(chunk.originalPositions.Find(o => o.p == e.Position)!.path, e.Get<OnPath>()!.path));
        }
    }

    [Fact]
    public void A_room_opens_the_wall_and_a_checkpoint_without_one_keeps_it()
    {
        // The list of rooms is emptied in both rounds, so in the first there is none of the wanted
        // type. Type and list must be set before the frame runs, as the chunk opens its wall and
        // calls Init in that frame.
        foreach (bool built in new[] { false, true })
        {
            var chunk = Build("<active>bonus_entrance_tile,-:13,bonus_entrance_hide</active>");
            chunk.bonusRoomType = Level.BONUS_ROOM.VIP_ROOM;
            var room = new TestRoom();
            chunk.level.bonusRoomAssets.bonusRooms.Clear();
            if (built)
            {
                chunk.level.bonusRoomAssets.bonusRooms.Add(new BonusRoomData(
                    Level.BONUS_ROOM.VIP_ROOM, new Template("room", o => o.Add(room)), new Vector2(-100, 32)));
            }
            stage.Scene.RunFrame();
            Assert.Equal((built, !built), (chunk.HaveBonusRoom(), chunk.objects[14].Active));
            Assert.Same(built ? chunk : null, room.chunk);
        }
    }

    private sealed class TestRoom : BonusRoomBase
    {
        public TileMap? chunk;
        public override void Init(TileMap chunk) => this.chunk = chunk;
    }

    /// <summary>
    /// The expected numbers are written out, because a changed calculation would still agree with
    /// itself on one machine but not with another that has the old one.
    /// </summary>
    [Fact]
    public void Two_machines_compare_a_day_by_one_number()
    {
        var level = new Level();
        level.levelChunks = [new() { name = "Levels/finish2" }];
        Assert.Equal(28754u, level.calculateLevelChunksChecksum());
        level.levelChunks = [new() { name = "Levels/checkpoint_premium" }, new() { name = "Levels/finish2" }];
        Assert.Equal(20348u, level.calculateLevelChunksChecksum());
    }

    [Fact]
    public void An_enemy_without_a_template_is_named_in_the_log()
    {
        // The log is caught before the build, since the complaint comes during it. Two enemies
        // have the same wrong name, yet Single allows one line for both.
        var said = new List<string>();
        stage.Scene.Log.WriteLack = said.Add;
        EnemyInstancer.instance = new EnemyInstancer();
        EnemyInstancer.instance.preselectedEnemies.Add("misspelt");
        Build("""<active>ennemy0:2</active><enemy sx="0" sy="0" properties="misspelt"/>"""
            + """<enemy sx="1" sy="0" properties="misspelt"/>""");
        Assert.Contains("'misspelt'", Assert.Single(said));
    }
}
