/*
 * Sets the pursuing enemies on a player who is held in a chosen cell of a tall hall. Hall draws
 * the enemy near the bottom, and its second argument fills the row between it and the places above
 * where he is held: empty, closed with '=' or full of logs. The tests wait in seconds and judge by
 * his death, the enemy's state and the sounds played. The last two use an EnemyRoom and a stage
 * instead.
 */
namespace Plinder.Tests;

/// <summary>The ghosts, the pots, the skull guns and the thundercloud.</summary>
public class PursuerTests
{
    private static DrawnPiece Hall(string key, string more = "............") => new($"""
        #============#
        #............#
        #............#
        #............#
        #............#
        #{more}#
        #............#
        #............#
        #............#
        #.....E......#
        #============#
        """, "E " + key, "l log");

    [Theory]
    [InlineData("ghostL", 224)]
    [InlineData("ghostR", 0)]
    public void A_ghost_goes_through_the_wall_comes_in_opposite_and_kills(string key, float entry)
    {
        var piece = Hall(key);
        var ghost = piece.Scene.Find<Ghost>()!;
        float height = ghost.Position.Y;
        // The hall is 224 units wide, so this is 48 units beyond either side.
        piece.SecondsUntil(() => ghost.Position.X is < -48 or > 272);
        // A second later it stands at the opposite edge, at its old height and almost invisible;
        // by the time it kills it must be fully visible.
        Assert.Equal(1, piece.SecondsUntil(() => MathF.Abs(ghost.Position.X - entry) < 1), 0.05f);
        Assert.Equal((height, true), (ghost.Position.Y, ghost.sr.Alpha < 0.1f));
        piece.Hold(6, 9);
        piece.SecondsUntil(() => piece.Player.dying);
        Assert.Equal(1, ghost.sr.Alpha);
    }

    [Fact]
    public void A_killed_ghost_falls_with_its_glow()
    {
        var piece = Hall("ghostL");
        var ghost = piece.Scene.Find<Ghost>()!;
        piece.Run(3);
        ghost.Object.Strike(Attack.FireFruit);
        piece.Run(0.2f);
        Assert.Equal((true, true, 1f), (ghost.Dead, ghost.overlay.Visible, ghost.overlay.Alpha));
    }

    [Theory]
    [InlineData("GhostPotUp", 4)]
    [InlineData("GhostPotUpBig", 10)]
    public void A_log_pops_the_serpent_bone_by_bone_and_only_then_the_pot_sends_another(string key, int bones)
    {
        var piece = Hall(key, "llllllllllll");
        // He is held above the logs in row 5, so the serpent that comes from row 9 has to pass
        // through them.
        piece.Hold(6, 2);
        piece.SecondsUntil(() => piece.Scene.Find<HomingGhost>() != null);
        var serpent = piece.Scene.Find<HomingGhost>()!;
        var pot = piece.Chunk.enemiesInThisChunk[0];
        pot.Active = false;
        pot.Active = true;      // waking must not arm it
        piece.SecondsUntil(() => !serpent.Exists());
        // A single fire_skull shows that waking the pot has sent no second serpent, and each bone
        // gives one fruit_collect: 4 for the small pot, 10 for the big one.
        Assert.Equal(
            (1, bones), (piece.Sounds.Count(name => name == "fire_skull"), piece.Sounds.Count(name => name == "fruit_collect")));
        Assert.False(piece.Player.dying);
        piece.SecondsUntil(() => piece.Scene.Find<HomingGhost>() != null);
    }

    /// <summary>
    /// A closed row stops what the cannon fires, while the pot's ghost and the cloud get through
    /// it.
    /// </summary>
    [Theory]
    [InlineData("GhostPotUp", "============", true)]
    [InlineData("homingcannonUp", "============", false)]
    [InlineData("homingcannonUp", "............", true)]
    [InlineData("HomingCloud", "============", true)]
    public void Who_stands_still_is_caught_unless_a_wall_stops_the_pursuer(string key, string between, bool dies)
    {
        var piece = Hall(key, between);
        piece.Hold(8, 3);
        // He is given up to six seconds, in tenths, and the loop ends early when he dies.
        for (int tenth = 0; tenth < 60 && !piece.Player.dying; tenth++) piece.Run(0.1f);
        Assert.Equal(dies, piece.Player.dying);
        // The sound proves that the pursuer was really at work, so the one who survives was saved
        // by the row and not by a silent enemy.
        Assert.Contains(key == "HomingCloud" ? "cloud_electric" : "fire_skull", piece.Sounds);
    }

    [Theory]
    [InlineData("GhostPotUp", true)]
    [InlineData("GhostPotUp", false)]
    [InlineData("homingcannonUp", true)]
    [InlineData("homingcannonUp", false)]
    public void Nobody_is_pursued_who_has_to_look_on_or_has_won(string key, bool won)
    {
        var piece = Hall(key);
        piece.Hold(8, 3);
        // One pursuer is already under way before he wins or has to look on, so both that one and
        // the next shot are put to the test.
        piece.SecondsUntil(() => Pursuers() > 0);
        if (won) piece.Player.startBeaming();
        else Globals.EnableCutsceneMode();
        piece.Run(8);
        // In eight seconds the pursuer has vanished, and the one fire_skull shows that none
        // followed it.
        Assert.Equal((false, 0, 1), (piece.Player.dying, Pursuers(), piece.Sounds.Count(name => name == "fire_skull")));
        if (won) return;
        // Cutscene mode is held in Globals and not in the piece, so it is switched off here, after
        // which the hunt must start again.
        Globals.DisableCutsceneMode();
        piece.SecondsUntil(() => piece.Player.dying);

        // The pot sends a HomingGhost and the cannon a HomingMissile, so both kinds are counted.
        int Pursuers() => piece.Scene.FindAll<HomingGhost>().Count + piece.Scene.FindAll<HomingMissile>().Count;
    }

    [Theory]
    [InlineData(9, HomingCloud.HomingCloudState.rage)]
    [InlineData(11, HomingCloud.HomingCloudState.idle)]
    public void A_cloud_lets_its_lightning_out_only_near_him(int cellsAway, HomingCloud.HomingCloudState then)
    {
        var piece = Hall("HomingCloud");
        var cloud = piece.Scene.Find<HomingCloud>()!;
        piece.Hold(8, 5);
        piece.SecondsUntil(() => cloud._state == HomingCloud.HomingCloudState.chase);
        // From row 5 he is moved straight up to row -4 or -6, outside the picture. The limit of
        // the cloud's reach lies between these two places.
        piece.Hold(8, 5 - cellsAway);
        piece.SecondsUntil(() => cloud._state != HomingCloud.HomingCloudState.chase);
        Assert.Equal(then, cloud._state);
    }

    [Fact]
    public void A_cloud_s_lightning_glows_for_half_a_second_before_it_kills_and_is_seen_while_he_dies()
    {
        var piece = Hall("HomingCloud");
        var cloud = piece.Scene.Find<HomingCloud>()!;
        piece.Hold(8, 3);
        piece.SecondsUntil(() => cloud._state == HomingCloud.HomingCloudState.rage);
        // The checks at 0.4 and 0.55 seconds enclose the moment at which the glow turns deadly.
        piece.Run(0.4f);
        Assert.False(piece.Player.dying);
        piece.Run(0.15f);
        Assert.True(piece.Player.dying);
        piece.Run(0.3f);
        Assert.NotNull(piece.Scene.Find("HomingCloudAfterglow(Clone)"));
    }

    [Fact]
    public void A_cloud_keeps_to_the_heights_of_its_path()
    {
        var room = new EnemyRoom("HomingCloud");
        var path = new HalvernPath();
        path.processPoints("[6,5]>[6,4]", 7);
        // A copy of the cloud starts 32 units above the room's own and gets its path before the
        // first frame runs.
        var cloud = HomingCloud.Template.Copy(null, room.Enemy.Position + new Vector2(0, 32));
        cloud.Get<OnPath>()!.path = path;
        float lowest = cloud.Position.Y;
        // The start counts as the low end of the path, so the cloud may rise 24 units above it but
        // sink only 8 below.
        for (int tenth = 0; tenth < 60; tenth++, room.Run(0.1f)) Assert.InRange(cloud.Position.Y, lowest - 8, lowest + 24);
    }

    [Theory]
    [InlineData("ghostL")]
    [InlineData("HomingCloud")]
    public void A_pea_kills_what_it_cannot_bounce_off(string key)
    {
        var (stage, enemy) = EnemyStage.With<StandaloneEnemy>(Template.Named(key)!, """
            #.......E....#
            #............#
            #............#
            #.P..........#
            ##############
            """);
        stage.PinPlayer(new Vector2(24, 24));
        // The shot starts 40 units to the left and flies level into the enemy, while the player is
        // pinned out of the way in the corner.
        BouncingShot.Template.Launch(enemy.Position + new Vector2(-40, -4), new Vector2(180, 0));
        stage.StepsUntil(() => enemy.Dead, 20);
    }
}
