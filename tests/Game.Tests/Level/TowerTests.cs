/*
 * Starts the level scene for a chosen date and checks how its tower is built, which chunks are
 * awake, and how the player dies, returns and travels. Start, Describe and Frames carry the tests:
 * the first sets up a scene, the second turns the tower into comparable text, the third lets time
 * pass. Level.instance and Player.instance are static and are replaced when a level is built anew,
 * so a reference taken earlier may belong to an old tower.
 */
namespace Plinder.Tests;

/// <summary>The real level scene of a real day.</summary>
public partial class TowerTests
{
    private static readonly DateTime day = new(2021, 3, 7);
    /// <summary>
    /// The preference key of the day's result, written as yyMMdd; it has to change together with
    /// the date above.
    /// </summary>
    private const string key = "210307";

    /// <summary>
    /// Sound is switched off before the game starts. The one frame run at the end lets callers use
    /// the static instances at once.
    /// </summary>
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

    /// <summary>
    /// Writes one line per chunk with name, height and the recorded enemy places. It reads
    /// originalPositions, not the living enemies, so their movement cannot change the text.
    /// </summary>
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
        // Shows that the text does tell towers apart; without this, the equalities below would
        // prove little.
        Assert.NotEqual(first, Describe());
        var scene = Start(day);
        Assert.Equal(first, Describe());

        Player.instance!.Position = new Vector2(100, Level.LEVEL_OFFSET - 500);
        Player.instance.StartDeath(true);
        var before = Level.instance;
        // The death rebuilds the level, so a new instance marks its end. The assertion after the
        // loop catches 300 frames passing without one.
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
        // With the clock held, player and camera stay where they are put, which matters when a
        // single unit decides.
        scene.Clock.Hold(this);
        foreach (var (away, awake) in new[] { (1250, true), (1251, false) })
        {
            // Both are moved, as the window counts from either: with a middle of 10000, 8750 keeps
            // the chunk awake and 8749 does not.
            GameCamera.instance!.Position = Player.instance.Position = new Vector2(100, middle - away);
            Frames(scene, 1);
            Assert.Equal(awake, chunks[40].Object.Active);
        }
    }

    /// <summary>
    /// Twice the distance does not take twice the steps: 500 units allow 28 to 32, 1000 units 42 to
    /// 46.
    /// </summary>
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
        // The camera starts at the player, so that the measured way is exactly the given distance.
        GameCamera.instance!.Position = player.Position + new Vector2(12, GameCamera.instance.offset);
        player.StartDeath(true);
        for (int i = 0; i < 100 && !player.respawning; i++) scene.RunFrame();
        // If the event never fires, end stays 0 and the difference falls outside the range.
        int start = scene.Clock.Steps, end = 0;
        Player.onRespawnEvent += () => end = scene.Clock.Steps;
        Frames(scene, 100);
        Assert.InRange(end - start, steps - 2, steps + 2);
    }

    [Fact]
    public void The_tune_of_the_event_day_rises_like_any_other()
    {
        // Start is not used here because it turns the music off.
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
        // A piece removed because of the height would bring the count below 50.
        Assert.Equal(50, scene.FindAll<ConfettiParticle>().Count);
    }

    [Fact]
    public void Testers_travel_from_piece_to_piece_and_fly_to_the_top()
    {
        var scene = Start(day);
        var player = Player.instance!;
        var level = Level.instance!;
        // The journey is over when invulnerability ends; the chunk index and the floor contact are
        // then checked together.
        void Arrives(int chunk)
        {
            for (int i = 0; i < 3000 && player.invulnerable; i++) scene.RunFrame();
            Frames(scene, 15);                              // he has a floor there, however short it may be
            Assert.Equal((chunk, true), (player.GetCurrentChunkIndex(), player.bottomColliding));
        }
        player.Position = new Vector2(100, level.chunks[2].Object.Position.Y + 60);
        player.FastTravelToNextTrophyChunk();
        Assert.False(player.CanFastTravel(3), "one at a time");
        Arrives(19);
        player.FastTravelToPreviousChunk();
        Arrives(18);
        player.FastTravelToPreviousChunk();
        Arrives(17);
        float x = player.Position.X;
        player.doJump(decreaseJumpAllowance: true);
        Frames(scene, 5);
        Assert.NotEqual(x, player.Position.X);
        player.Position = new Vector2(100, level.chunks[1].Object.Position.Y + 60);
        player.FastTravelToPreviousChunk();
        // From chunk 1 no journey back begins, so he has not become invulnerable.
        Assert.False(player.invulnerable);

        player.Position = new Vector2(100, level.chunks[47].Object.Position.Y + 60);
        Globals.debugFlyUp = player.jumped = true;
        // The first five frames run regardless, giving FLY_UP time to come on before its going off
        // ends the loop.
        for (int i = 0; i < 600 && (i < 5 || Player.FLY_UP); i++) scene.RunFrame();
        Assert.InRange(player.Position.Y - scene.Find<Trophy>()!.GetChunkLowerPos(), -10, 30);
        Assert.Equal(BodyType.Dynamic, player.rb.Type);
    }

    [Fact]
    public void Nothing_takes_hold_of_who_flies_to_the_top()
    {
        var scene = Start(new DateTime(2020, 12, 30));      // a cable hangs in his way
        Globals.debugFlyUp = Player.instance!.jumped = true;
        Frames(scene, 600);
        Assert.True(Level.instance!.DistanceToEndOnValues01(Player.instance.Position.Y) > 0.17f);
    }

    /// <summary>An enemy that notes what it sees when it starts, as fliers do.</summary>
    private sealed class Scout(List<(Vector2 Place, int Tiles)> reports) : Component
    {
        /// <summary>
        /// Notes its place along with the count of ground tiles around it, so that comparing
        /// reports covers both.
        /// </summary>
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
        // Switched off, he neither falls nor dies and moves only when the loop below moves him.
        player.Object.Active = false;
        foreach (var chunk in level.chunks)
        {
            // Removes the recorded enemies, so that scouts alone are made by the resets.
            chunk.originalPositions.Clear();
            chunk.Object.Active = true;
        }
        // The range leaves out its end: chunks 1 to 11 get a scout each, hence the 11 reports
        // expected below.
        foreach (var chunk in level.chunks[1..12])
            chunk.originalPositions.Add(new(chunk.Object.Position + new Vector2(100, 100), scout, 0));
        level.resetEnemies();
        Frames(scene, 2);
        var first = reports.ToArray();
        Assert.Equal(11, first.Count(report => report.Tiles > 0));

        reports.Clear();
        level.resetEnemies();
        // Climbs 50 units a frame towards the last scout, so that chunks come into reach one after
        // another as in play.
        while (player.Position.Y < first[^1].Place.Y - Camera.Width)
        {
            player.Position += new Vector2(0, 50);
            Frames(scene, 1);
        }
        Assert.Equal(first, reports);
    }
}
