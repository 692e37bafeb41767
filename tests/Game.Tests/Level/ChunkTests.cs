namespace Plinder.Tests;

/// <summary>A chunk made from a file of a few lines.</summary>
public class ChunkTests
{
    private readonly Stage stage = new("""
        #P...#
        ######
        """);

    private TileMap Build(string children, float baseHeight = 0, int rows = 20, Grade grade = Grade.Mild, int number = 0)
    {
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
        var chunk = Build("<active>-:14,tile11</active><fg>-:15,trap04@90:3</fg>");
        Assert.Equal([14, 10015, 10016, 10017], chunk.objects.Keys.Order());
        Assert.Equal(new Vector2(0, 304), chunk.objects[14].LocalPosition);
        Assert.Equal((new Vector2(32, 304), -90f), (chunk.objects[10015].LocalPosition, chunk.objects[10015].LocalAngle));
    }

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
        int Face(int day, int number, int year = 2021)
        {
            Globals.lastPlayedDay = new(year, 3, day);
            return Build("""
                <active face="0">tile11</active><active face="1">-,tile11</active><active face="2">-:2,tile11</active>
                """, number: number).objects.Keys.Single();
        }
        Assert.Equal([2, 1, 0, 1], [Face(7, 15), Face(7, 14), Face(7, 13), Face(8, 15)]);
        Assert.InRange(Face(7, 15, year: 1960), 0, 2);
    }

    /// <summary>How many flag rooms take turns, and how many stalls over their chests.</summary>
    public static TheoryData<int> Rounds =>
    [
        ChunkFile.Read(ChunkLibrary.Text("Levels/checkpoint")!, "checkpoint").Faces,
        SpriteSheets.Shared.All.Count(sprite => sprite.Name.StartsWith("stall.") && sprite.Name.EndsWith(".off")),
    ];

    [Theory, MemberData(nameof(Rounds))]
    public void No_two_flags_follow_each_other_as_they_did_last_week_and_few_of_the_first_nine_are_yesterdays(int looks)
    {
        var days = Enumerable.Range(0, 365).Select(i => Looks(new DateTime(2028, 5, 20).AddDays(i))).ToList();
        Assert.All(days, today => Assert.Distinct(today.Take(looks)));
        for (int i = 7; i < days.Count; i++)
        {
            Assert.Empty(days[i].Take(3).Intersect(days[i - 1].Take(3)));
            Assert.Empty(Neighbours(days[i]).Intersect(days[(i - 7)..i].SelectMany(Neighbours)));
        }
        Assert.InRange(days.Zip(days.Skip(1), (one, next) => one.Take(9).Intersect(next.Take(9)).Count()).Average(), 0, 3);

        int[] Looks(DateTime day)
        {
            Globals.lastPlayedDay = day;
            return [.. Enumerable.Range(1, 15).Reverse().Select(n => new TileMap { level = null!, chunkNumber = n }.Turn(looks))];
        }

        static IEnumerable<(int, int)> Neighbours(int[] flags) => flags.Zip(flags.Skip(1));
    }

    /// <summary>It stands in every tower, above the same flag.</summary>
    [Fact]
    public void The_box_for_tomorrows_news_stands_in_another_room_than_yesterday()
    {
        const int flag = 10;
        int looks = ChunkFile.Read(ChunkLibrary.Text("Levels/SpecialChunks/enable_notifications")!, "news").Faces;
        var rooms = Enumerable.Range(0, 365).Select(i =>
        {
            Globals.lastPlayedDay = new DateTime(2027, 1, 1).AddDays(i);
            return new TileMap { level = null!, chunkNumber = flag }.Turn(looks);
        }).ToList();
        Assert.All(rooms.Zip(rooms.Skip(1)), days => Assert.NotEqual(days.First, days.Second));
    }

    [Theory]
    [InlineData("spiky#zombie#runner")]
    [InlineData("tiny")]
    public void An_enemy_who_is_absent_costs_the_day_as_many_draws_whatever_stands_in_its_place(string candidates)
    {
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
        var chunk = Build("<bg>backing_wall:15,tile11,backing_post:999</bg>");
        Assert.Equal([20015], chunk.objects.Keys);
        Assert.Null(chunk.Object.GetInChildren<Backing>()!.Get<Collider>());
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
            Level.currentTheme = theme;
            var prefix = Level.GetThemePrefix(theme);
            var sky = Backgrounds.Haze(prefix);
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
        const string row = "tile12,trap04,-:11,trap04,";
        var chunk = Build($"<active>{string.Concat(Enumerable.Repeat(row, 20))}</active>", baseHeight: 5 * 16);
        string Column(int column)
            => string.Join(' ', Enumerable.Range(0, 20).Reverse().Select(r => chunk.objects[column + 14 * r].Name.Split('(')[0]));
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
        for (int death = 0; death < 2; death++)
        {
            foreach (var place in chunk.originalPositions) place.path!.UpdateTimer();
            chunk.resetEnemies();
            Assert.All(chunk.enemiesInThisChunk, e => Assert.Equal(0, e.Get<OnPath>()!.path!.getCurrentTime()));
            Assert.Equal([500f, 520f], chunk.enemiesInThisChunk.Select(e => e.Position.Y));
            Assert.All(chunk.enemiesInThisChunk,
                e => Assert.Same(chunk.originalPositions.Find(o => o.p == e.Position)!.path, e.Get<OnPath>()!.path));
        }
    }

    [Fact]
    public void A_room_opens_the_wall_and_a_checkpoint_without_one_keeps_it()
    {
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
        var said = new List<string>();
        stage.Scene.Log.WriteLack = said.Add;
        EnemyInstancer.instance = new EnemyInstancer();
        EnemyInstancer.instance.preselectedEnemies.Add("misspelt");
        Build("""<active>ennemy0:2</active><enemy sx="0" sy="0" properties="misspelt"/>"""
            + """<enemy sx="1" sy="0" properties="misspelt"/>""");
        Assert.Contains("'misspelt'", Assert.Single(said));
    }
}
