namespace Plinder.Tests;

/// <summary>The real level scene of a real day.</summary>
public class TowerTests
{
    private static readonly DateTime day = new(2021, 3, 7);
    private const string key = "210307";

    private static Scene Start(DateTime day)
    {
        var scene = new Scene();
        scene.Log.Strict = true;
        Outside.Prefs.SetInt("sfx enabled", 0);
        Outside.Prefs.SetInt("music enabled", 0);
        Game.Start(scene, LevelScene.Name, day);
        scene.RunFrame();
        return scene;
    }

    private static string Describe()
    {
        var level = Level.instance!;
        return string.Join('\n', level.chunks.Select(c => $"{c.Object.Name} {c.Object.Position.Y} "
            + string.Join(',', c.originalPositions.Select(e => $"{e.template.Name}@{e.p}"))));
    }

    private static void Frames(Scene scene, int count)
    {
        for (int i = 0; i < count; i++) scene.RunFrame();
    }

    [Fact]
    public void A_day_is_the_same_tower_at_every_start_and_after_a_fall_below_it()
    {
        Start(day);
        var first = Describe();
        Assert.Equal(50, Level.instance!.chunks.Count);
        int fruit = Player.instance!.fruitsTotalCount;
        Start(day.AddDays(1));
        Assert.NotEqual(first, Describe());
        var scene = Start(day);
        Assert.Equal(first, Describe());

        Player.instance!.Position = new Vector2(100, Level.LEVEL_OFFSET - 500);
        Player.instance.StartDeath(true);
        var before = Level.instance;
        for (int i = 0; i < 300 && Level.instance == before; i++) scene.RunFrame();
        Assert.NotSame(before, Level.instance);
        Assert.Equal(first, Describe());
        Assert.Equal(fruit, Player.instance.fruitsTotalCount);
    }

    [Fact]
    public void Only_chunks_near_the_player_are_awake()
    {
        var scene = Start(day);
        Frames(scene, 2);
        var chunks = Level.instance!.chunks;
        Assert.InRange(chunks.Count(c => c.Object.Active), 2, 10);
        Player.instance!.Position = new Vector2(100, chunks[30].Object.Position.Y + 100);
        Frames(scene, 2);
        Assert.True(chunks[30].Object.Active);
        Assert.False(chunks[15].Object.Active);

        // The window reaches 1250 to each side of player and camera, and not a unit further.
        float middle = chunks[40].Object.Position.Y + chunks[40].getHeight(false) / 2;
        scene.Clock.Hold(this);
        foreach (var (away, awake) in new[] { (1250, true), (1251, false) })
        {
            GameCamera.instance!.Position = Player.instance.Position = new Vector2(100, middle - away);
            Frames(scene, 1);
            Assert.Equal(awake, chunks[40].Object.Active);
        }
    }

    [Theory]
    [InlineData(500, 30)]
    [InlineData(1000, 44)]
    public void He_comes_back_once_the_camera_is_near(float fall, int steps)
    {
        PremiumCheckpoint.Activate();
        var scene = Start(day);
        var player = Player.instance!;
        Level.checkpoints[2].unlocked = true;
        player.Position = new Vector2(100, Level.checkpoints[2].height + Level.LEVEL_OFFSET + fall);
        GameCamera.instance!.Position = player.Position + new Vector2(12, GameCamera.instance.offset);
        player.StartDeath(true);
        for (int i = 0; i < 100 && !player.respawning; i++) scene.RunFrame();
        int start = scene.Clock.Steps, end = 0;
        Player.onRespawnEvent += () => end = scene.Clock.Steps;
        Frames(scene, 100);
        Assert.InRange(end - start, steps - 2, steps + 2);
    }

    [Fact]
    public void A_start_in_the_level_keeps_to_the_saved_mode_and_the_neon_of_a_grey_chest_rests()
    {
        Outside.Prefs.SetInt(PremiumCheckpoint.CHECKPOINT_MODE_KEY, (int)PremiumCheckpoint.MODE.FRUIT);
        var scene = Start(day);
        var room = Level.checkpoints[1].tilemap!.Object.GetInChildren<TwoChests>(alsoInactive: true)!;
        Assert.True(room.fruitChest.premiumFruitChest);
        (Player.instance!.Position, Player.instance.pipeStuck) = (new Vector2(100, room.Position.Y), true);
        Player.instance.EnableInvulnerable();
        Assert.Equal(("neon.off", 1), Watch(fruit: 0));
        Assert.Equal(("neon", 6), Watch(fruit: Globals.CHECKPOINT_FRUIT_COST));

        (string?, int Pictures) Watch(int fruit)
        {
            Player.instance!.FruitCount = fruit;
            room.RefreshPrice(Player.instance);
            var shown = new HashSet<int>();
            for (int i = 0; i < 60; i++)
            {
                scene.RunFrame();
                shown.Add(room.fruitLight.Frame);
            }
            return (room.fruitLight.Name, shown.Count);
        }
    }

    [Fact]
    public void The_tune_of_the_event_day_rises_like_any_other()
    {
        var scene = new Scene();
        Outside.Prefs.SetInt("sfx enabled", 0);
        Game.Start(scene, LevelScene.Name, new DateTime(2020, 2, 29));
        Frames(scene, 60);
        Assert.InRange(scene.Mixer.Music.Volume, 0.05f, 0.5f);
    }

    [Fact]
    public void Confetti_on_the_calendar_falls_however_high_he_has_climbed()
    {
        var scene = Start(day);
        Player.instance!.EnableInvulnerable();
        Player.instance.Position = new Vector2(100, 5000);
        Frames(scene, 60);
        scene.Pointer.PressBack();
        Frames(scene, 30);
        ConfettiManager.instance!.explodeConfetti(true);
        Frames(scene, 3);
        Assert.Equal(50, scene.FindAll<ConfettiParticle>().Count);
    }

    [Fact]
    public void A_door_opens_in_a_quarter_of_a_second_and_the_flags_roll_down_when_he_is_back()
    {
        PremiumCheckpoint.Activate();
        var scene = Start(day);
        TutorialSystem.SetAllTutorialsCompleted(true);
        var sounds = new List<string>();
        SoundManager.instance.Asked += sounds.Add;
        var player = Player.instance!;
        var chunk = Level.checkpoints[3].tilemap!;
        float height = Level.checkpoints[3].height + Level.LEVEL_OFFSET;
        player.invulnerable = true;
        player.rb.Type = BodyType.Kinematic;
        Hold(new Vector2(100, height - 40));
        Frames(scene, 2);
        var door = chunk.Object.GetInChildren<Door>()!;
        Assert.InRange(Count(() => door.doorState == Door.EDoorState.OPENING), 14, 18);
        Assert.Equal(Door.EDoorState.OPEN, door.doorState);

        Hold(chunk.Object.GetInChildren<Chest>()!.Position);
        Frames(scene, 40);
        Assert.Equal(["chest_open", "checkpoint_unlock"], sounds.Where(s => s is "chest_open" or "checkpoint_unlock"));
        Assert.Equal(Door.EDoorState.OPEN, door.doorState);
        Hold(new Vector2(100, height));
        var flag = chunk.Object.GetInChildren<Flag>()!.Object.GetInChildren<SpriteRenderer>()!;
        Count(() => GameCamera.instance!.isOnOtherScreen);
        Assert.InRange(Count(() => flag.Frame == 0), 60, 70);
        Assert.Single(sounds, "crowd_cup_cheer");
        Assert.True(chunk.Object.GetInChildren<CheckpointCounter>()!.celebration.getCurrentFrame() > 0);
        Assert.Equal(Door.EDoorState.CLOSED, door.doorState);

        void Hold(Vector2 place) => (player.Position, player.pipeStuck) = (place, true);

        int Count(Func<bool> test)
        {
            int frames = 0;
            for (; test() && frames < 300; frames++) scene.RunFrame();
            return frames;
        }
    }

    [Fact]
    public void A_chest_unlocks_the_checkpoint_and_the_next_start_begins_there()
    {
        PremiumCheckpoint.Activate();
        var scene = Start(day);
        TutorialSystem.SetAllTutorialsCompleted(true);
        var player = Player.instance!;
        (player.m_FruitCount, player.fruitsPickedUp) = (12, 40);
        int total = player.fruitsTotalCount;
        var room = Level.checkpoints[5].tilemap!.Object.GetInChildren<TwoChests>(alsoInactive: true)!;
        var told = new List<string>();
        Level.onSaveCheckpointEvent += () => told.Add($"saved, {Outside.Prefs.GetInt(key + "c")} until now");
        Level.onSaveCheckpointWithYPosEvent += h => told.Add($"at {h == Level.checkpoints[5].height + Level.LEVEL_OFFSET}");
        Level.onSaveCheckpointIndexEvent += i => told.Add($"number {i}");
        player.Position = new Vector2(180, Level.checkpoints[5].height + Level.LEVEL_OFFSET);
        for (int i = 0; i < 600 && !room.checkpointUnlocked; i++) scene.RunFrame();
        Assert.True(room.checkpointUnlocked);
        Assert.Equal(["saved, 0 until now", "at True", "number 5"], told);
        Assert.Equal(
            (5, 12, 40), (Outside.Prefs.GetInt(key + "c"), Outside.Prefs.GetInt(key + "f"), Outside.Prefs.GetInt(key + "g")));

        Start(day);
        player = Player.instance!;
        Assert.Equal(new Vector2(100, Level.checkpoints[5].height + Level.LEVEL_OFFSET), player.Position);
        Assert.Equal(player.Position.Y - 20, GameCamera.instance!.Position.Y);
        Assert.All(Level.instance!.chunks
            .SelectMany(c => c.Object.GetAll<FruitBase>(alsoInactive: true).Select(f => (c.chunkNumber, f.Object.Active))),
            f => Assert.Equal(f.chunkNumber <= 11, f.Active));
        Assert.Equal((12, 40, total), (player.m_FruitCount, player.fruitsPickedUp, player.fruitsTotalCount));
        Assert.Equal(11, Globals.unlockedCheckpointNumber);
    }

    [Theory]
    [InlineData(19, 19, "cannot_open_chest")]
    [InlineData(20, 0, "chest_open")]
    public void A_chest_that_costs_fruit_takes_twenty_or_nothing(int fruit, int left, string sound)
    {
        PremiumCheckpoint.ChangeCheckpointMode(PremiumCheckpoint.MODE.FRUIT);
        var scene = Start(day);
        TutorialSystem.SetAllTutorialsCompleted(true);
        var sounds = new List<string>();
        SoundManager.instance.Asked += sounds.Add;
        var player = Player.instance!;
        var chunk = Level.checkpoints[2].tilemap!;
        player.m_FruitCount = fruit;
        player.Position = new Vector2(100, Level.checkpoints[2].height + Level.LEVEL_OFFSET);
        Frames(scene, 3);
        var chest = chunk.Object.GetInChildren<Chest>()!;
        Assert.Equal(fruit < 20, chest.IsDisabled);
        player.Position = chest.Position;
        Frames(scene, 3);
        Assert.Contains(sound, sounds);
        Assert.Equal((left, left == 0), (player.FruitCount, Level.checkpoints[2].unlocked));
    }

    [Theory]
    [InlineData(-1, 10, 0, true, "1 1000")]         // the first bronze
    [InlineData(-1, 5, 0, true, "2 1100")]          // silver brings bronze
    [InlineData(1, 5, 2, true, "2 2100")]           // bronze was counted today
    [InlineData(1, 5, 2, false, "2 1100")]          // what was counted yesterday is over
    [InlineData(2, 10, 0, true, "2 0000")]          // won before: no cheer, nothing written
    public void A_cup_at_a_checkpoint_is_won_once(int result, int number, int bronze, bool bankedToday, string expected)
    {
        PremiumCheckpoint.Activate();
        TutorialSystem.CHECK_CHECKPOINT_NOCHECK = false;
        Outside.Prefs.SetInt(key, result);
        Outside.Prefs.SetInt("bb", bronze);
        Outside.Prefs.SetString("bankedday", bankedToday ? Globals.GetCurrentDayStr() : "210101");
        var scene = Start(day);
        TutorialSystem.SetAllTutorialsCompleted(true);
        var sounds = new List<string>();
        SoundManager.instance.Asked += sounds.Add;
        var counter = scene.FindAll<CheckpointCounter>(alsoInactive: true).Single(c => c.CheckpointNumber == number);
        var player = Player.instance!;
        player.pipeStuck = true;        // held where he is put
        player.Position = counter.Position - new Vector2(0, 11);
        Frames(scene, 2);
        Assert.DoesNotContain("crowd_start_cheer", sounds);
        player.Position = counter.Position - new Vector2(0, 9);
        Frames(scene, 2);
        Assert.Equal(result < 2, sounds.Contains("crowd_start_cheer"));
        var banked = string.Concat(new[] { "bb", "sb", "gb", "fb" }.Select(flag => Outside.Prefs.GetInt(flag)));
        Assert.Equal(expected, $"{Outside.Prefs.GetInt(key)} {banked}");
    }

    [Fact]
    public void Testers_travel_from_piece_to_piece_and_fly_to_the_top()
    {
        var scene = Start(day);
        var player = Player.instance!;
        var level = Level.instance!;
        void Arrives(int chunk)
        {
            for (int i = 0; i < 3000 && player.invulnerable; i++) scene.RunFrame();
            Assert.InRange(player.GetFeetYPos() - level.chunks[chunk].Object.Position.Y, -1, 30);
        }
        player.Position = new Vector2(100, level.chunks[2].Object.Position.Y + 60);
        player.FastTravelToNextTrophyChunk();
        Assert.False(player.CanFastTravel(3), "one at a time");
        Arrives(19);
        player.Position += new Vector2(0, 20);              // he may have come to rest on the seam
        player.FastTravelToPreviousChunk();
        Arrives(18);
        player.Position = new Vector2(100, level.chunks[1].Object.Position.Y + 60);
        player.FastTravelToPreviousChunk();
        Assert.False(player.invulnerable);

        player.Position = new Vector2(100, level.chunks[47].Object.Position.Y + 60);
        Globals.debugFlyUp = player.jumped = true;
        for (int i = 0; i < 600 && (i < 5 || Player.FLY_UP); i++) scene.RunFrame();
        Assert.InRange(player.Position.Y - scene.Find<Trophy>()!.GetChunkLowerPos(), -10, 30);
        Assert.Equal(BodyType.Dynamic, player.rb.Type);
    }

    [Fact]
    public void Nobody_sticks_in_a_checkpoint_room_or_climbs_out_of_it()
    {
        PremiumCheckpoint.Activate();
        var scene = Start(day);
        TutorialSystem.SetAllTutorialsCompleted(true);
        Frames(scene, 30);
        var player = Player.instance!;
        float floor = Level.checkpoints[2].height + Level.LEVEL_OFFSET - 16;
        Level.checkpoints[2].tilemap!.Object.GetInChildren<Chest>(alsoInactive: true)!.bc.On = false;
        for (int seed = 0; seed < 6; seed++)
        {
            var chance = new Random(seed);
            player.Position = new Vector2(300, floor + 20);
            int rests = 0;
            for (int frame = 0; frame < 900 && player.Position.X > 224; frame++)
            {
                if (chance.Next(8 + 4 * seed) == 0) scene.Pointer.Press(new Vector2(0.5f, 0.3f));
                else scene.Pointer.Release();
                var before = player.Position;
                scene.RunFrame();
                Assert.InRange(player.Position.Y - floor, 8, 264.2f);
                Assert.InRange(player.Position.X, 0, 424.1f);
                rests = player.Position == before ? rests + 1 : 0;
                Assert.True(rests < 10, $"stuck at {before}");
            }
        }
    }

    [Fact]
    public void A_death_leads_back_to_the_highest_unlocked_checkpoint_below()
    {
        PremiumCheckpoint.Activate();
        var scene = Start(day);
        var player = Player.instance!;
        Level.checkpoints[2].unlocked = Level.checkpoints[4].unlocked = true;
        foreach (var (above, expected) in new[] { (-30f, 4), (-80f, 2) })
        {
            player.Position = new Vector2(60, Level.checkpoints[4].height + Level.LEVEL_OFFSET + above);
            player.StartDeath(true);
            for (int i = 0; i < 200 && !player.respawning; i++) scene.RunFrame();
            Assert.Equal(Level.checkpoints[expected].height + Level.LEVEL_OFFSET, player.Position.Y, 3f);
            for (int i = 0; i < 400 && !player.IsAlive(); i++) scene.RunFrame();
            Assert.True(player.IsAlive());
        }
    }

    [Fact]
    public void The_trophy_writes_gold_once_and_never_lowers_a_result()
    {
        PremiumCheckpoint.Activate();
        var scene = Start(day);
        Win();
        Assert.Equal((3, 1), (Outside.Prefs.GetInt(key), Outside.Prefs.GetInt("gb")));

        PlayerPrefsUtil.SetInt(key, 4);
        scene = Start(day);
        Win();
        Assert.Equal(4, Outside.Prefs.GetInt(key));

        void Win()
        {
            var trophy = scene.Find<Trophy>(alsoInactive: true)!;
            Player.instance!.Position = trophy.Position + new Vector2(16, 10);
            for (int i = 0; i < 60 && !Player.instance.beaming; i++) scene.RunFrame();
            Assert.True(Player.instance.beaming);
            Frames(scene, 300);
            Assert.True(FireworksManager.instance!.ready);
        }
    }

    [Fact]
    public void A_picture_that_could_not_be_saved_is_told_as_such()
    {
        var scene = Start(day);
        scene.Log.Write = _ => { };
        Outside.Folder = Path.Combine(Path.GetTempPath(), "plinder-no-such-folder");
        ShareScreen.instance!.ShareScreenshot("");
        Assert.Equal(Texts.Get("share.failed"), ShareScreen.instance.Object.GetInChildren<Label>()?.Text);
    }

    [Fact]
    public void A_picture_of_the_win_goes_to_the_players_folder_and_a_sign_says_where()
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            PremiumCheckpoint.Activate();
            var scene = Start(day);
            Outside.Folder = folder.FullName;
            var trophy = scene.Find<Trophy>(alsoInactive: true)!;
            Player.instance!.Position = trophy.Position + new Vector2(16, 10);
            Frames(scene, 330);
            var place = trophy.share.Position - GameCamera.instance!.Position;
            scene.Pointer.Press(place / new Vector2(Camera.Width, 2 * scene.Drawing.HalfHeight) + new Vector2(0.5f));
            Frames(scene, 3);
            scene.Pointer.Release();
            Frames(scene, 3);
            var file = Assert.Single(folder.GetFiles("Plinder_*.png"));
            Assert.Contains(file.Name, scene.Find<ShareScreen>()!.Object.GetInChildren<Label>()!.Text);
            Assert.True(FireworksManager.instance!.ready, "the press led nowhere else");
        }
        finally { folder.Delete(recursive: true); }
    }

    /// <summary>An enemy that notes what it sees when it starts, as fliers do.</summary>
    private sealed class Scout(List<(Vector2 Place, int Tiles)> reports) : Component
    {
        protected override void Started()
        {
            var around = new List<Collider>();
            Scene.Physics.Box(Position, new(300, 990), around, Layers.Ground);
            reports.Add((Position, around.Count(c => c.Object.Name.StartsWith("tile1"))));
        }
    }

    [Fact]
    public void An_enemy_made_anew_after_a_death_sees_at_its_start_the_walls_that_it_saw_the_first_time()
    {
        var scene = Start(day);
        var (level, player) = (Level.instance!, Player.instance!);
        var reports = new List<(Vector2 Place, int Tiles)>();
        var scout = new Template("scout", o => o.Add(new Scout(reports)));
        player.Object.Active = false;
        foreach (var chunk in level.chunks)
        {
            chunk.originalPositions.Clear();
            chunk.Object.Active = true;
        }
        foreach (var chunk in level.chunks[1..12])
            chunk.originalPositions.Add(new(chunk.Object.Position + new Vector2(100, 100), scout, 0));
        level.resetEnemies();
        Frames(scene, 2);
        var first = reports.ToArray();
        Assert.Equal(11, first.Count(report => report.Tiles > 0));

        reports.Clear();
        level.resetEnemies();
        while (player.Position.Y < first[^1].Place.Y - Camera.Width)
        {
            player.Position += new Vector2(0, 50);
            Frames(scene, 1);
        }
        Assert.Equal(first, reports);
    }
}
