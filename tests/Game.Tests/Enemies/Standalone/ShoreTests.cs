/*
 * Plays the crab, its fish and the eels in small drawn rooms and checks where they are, and what
 * they do to the player, at given moments. Beach and Tank draw the rooms; a test then moves time
 * on with Run or SecondsUntil and reads the scene. Hold keeps the player at a cell, so LetGo comes
 * before he is placed by position and left to physics. The two fish tests need no crab and launch
 * straight from the bullet template.
 */
namespace Plinder.Tests;

/// <summary>The giant crab and the eels.</summary>
public class ShoreTests
{
    /// <summary>
    /// The argument fills the twelve inner cells of row 4, right under the crab; dots in it are
    /// gaps in the floor.
    /// </summary>
    private static DrawnPiece Beach(string floor = "============") => new($"""
        #............#
        #............#
        #............#
        #...E........#
        #{floor}#
        #............#
        #============#
        """, "E GiantCrab");

    [Theory]
    [InlineData("============")]
    [InlineData("=======.....")]
    [InlineData(".======.....")]
    public void The_crab_throws_inwards_from_both_ends_and_stays_on_its_floor(string floor)
    {
        var piece = Beach(floor);
        var crab = piece.Scene.Find<GiantCrab>()!;
        var ways = new List<int>();
        for (int throws = 0; throws < 4; throws++)
        {
            piece.SecondsUntil(() => piece.Scene.Find<GiantCrabBullet>() != null);
            var fish = piece.Scene.Find<GiantCrabBullet>()!;
            ways.Add(MathF.Sign(fish.rb.Velocity.X));
            Assert.Equal(piece.Cell(0, 3).Y + 8, crab.Position.Y, 0.5f);
            // Waiting for the fish to go also keeps the next round from finding this one again and
            // counting it twice.
            Assert.InRange(piece.SecondsUntil(() => !fish.Exists()), 1, 4);
        }
        // The first direction is left open; what counts is that the next three throws alternate
        // from it.
        Assert.Equal([ways[0], -ways[0], ways[0], -ways[0]], ways);
    }

    [Fact]
    public void The_crab_bounces_him_and_a_spike_held_on_it_dazes_it_once()
    {
        var piece = Beach();
        var crab = piece.Scene.Find<GiantCrab>()!;
        piece.Run(2);
        piece.LetGo();
        piece.Player.Position = crab.Position + new Vector2(0, 16);
        piece.SecondsUntil(() => crab._state == GiantCrab.State.stunned);
        Assert.True(piece.Player is { dying: false, rb.Velocity.Y: > 250 });

        piece.Hold(6, 5);
        for (int hits = 0; hits < 10; hits++, piece.Run(0.1f)) piece.Player.KillEnemy(crab.Object);
        Assert.Single(piece.Scene.FindAll<DizzyStars>());
        // Ten hits, each followed by 0.1 s, have used up one second, so the daze lasts 5 to 5.6 s
        // from the first hit and the later ones add no second set of stars.
        Assert.InRange(piece.SecondsUntil(() => !crab.neb.isDizzy), 4, 4.6f);
        Assert.Equal("Untagged", crab.Tag);
        piece.SecondsUntil(() => crab.rb.Velocity.X != 0);
    }

    [Fact]
    public void A_crab_pushed_out_over_the_end_of_its_floor_walks_on()
    {
        var piece = Beach("=====.......");
        var crab = piece.Scene.Find<GiantCrab>()!;
        piece.Run(2);
        const float halfWidth = 15.9f;
        // The floor ends with column 5, and the crab's centre is put 15.9 beyond that edge, so it
        // barely overlaps the floor it has to return to.
        crab.Position = crab.Position with { X = piece.Cell(5.5f, 4).X + halfWidth };
        piece.SecondsUntil(() => crab.Position.X < piece.Cell(4, 4).X);
    }

    [Theory]
    [InlineData(20, false)]
    [InlineData(-20, true)]
    public void A_fish_is_stomped_from_above_and_kills_from_below(float playerAbove, bool dies)
    {
        var stage = new Stage("P");
        stage.Steps(10);
        // With 20 the fish starts 20 below him and rises at 500; with -20 it starts 20 above and
        // comes down at 500.
        var fish = GiantCrabBullet.Template.Launch(
            stage.Player.Position - new Vector2(0, playerAbove), new Vector2(0, playerAbove * 25));
        stage.StepsUntil(() => !fish.Exists(), 10);
        Assert.Equal(dies, stage.Player.dying);
    }

    [Fact]
    public void A_fish_ends_at_the_invincible_and_gives_him_his_jumps()
    {
        var stage = PowerUpStage.With(Player.Power.invincible);
        stage.JumpTwice();
        var fish = GiantCrabBullet.Template.Launch(stage.Player.Position + new Vector2(0, 20), new Vector2(0, -100));
        // His jumps must be used up first, or finding them at the maximum afterwards would prove
        // nothing.
        Assert.Equal(0, stage.Player.jumpAllowance);
        stage.StepsUntil(() => !fish.Exists(), 10);
        Assert.True(stage.Player.IsJumpAllowanceAtMax() && stage.Player.IsAlive());
    }

    private static DrawnPiece Tank(string key) => new("""
        #============#
        #............#
        #............#
        #............#
        #.....E......#
        #............#
        #============#
        """, "E " + key);

    [Theory]
    [InlineData("eelVertFirst", 1, 0)]
    [InlineData("eelHoriFirst", 0, 2)]
    [InlineData("eelTopLeftFirst", 1, 1)]
    [InlineData("eelBtmRightFirst", 0, 1)]
    public void Eels_keep_the_time_of_the_level_and_an_arm_without_room_is_left_out(string key, int upright, int level)
    {
        var piece = Tank(key);
        var eel = piece.Scene.Find<CrossExpander>()!;
        // The eel is switched off from 2.5 to 4.5 s while the clock runs on. Its arms must then be
        // where the level's time puts them, not two seconds late.
        piece.Run(2.5f);
        eel.Object.Active = false;
        piece.Run(2);
        eel.Object.Active = true;
        piece.SecondsUntil(() => piece.Scene.Clock.Game > 7.9f);
        var stuck = eel.arms.Where(arm => arm._state == CrossExpanderArm.EelState.stuck).ToList();
        Assert.Equal((upright, level), (stuck.Count(arm => arm.dir.X == 0), stuck.Count(arm => arm.dir.Y == 0)));
        // 16 and 208 are the inner faces of the side walls, and row 0.5 is the underside of the
        // ceiling. The floor is missing because one free row below the knot is too little for an
        // arm.
        Assert.All(stuck, arm => Assert.True(arm.Position.X is 16 or 208 || arm.Position.Y == piece.Cell(0, 0.5f).Y));
    }

    [Fact]
    public void An_eel_at_its_wall_carries_him_and_one_on_its_way_bites()
    {
        var piece = Tank("eelHoriFirst");
        piece.Run(2);
        piece.LetGo();
        piece.Player.Position = piece.Cell(11, 3);
        piece.Run(0.3f);
        Assert.True(piece.Player is { bottomColliding: true, dying: false });
        Assert.Equal(piece.Cell(0, 3).Y, piece.Player.Position.Y, 1f);

        // He waits two rows above the knot, clear of the arms, and is then put in their row before
        // the next one comes.
        piece.Hold(11, 2);
        piece.Run(3);
        piece.Hold(11, 4);
        piece.SecondsUntil(() => piece.Player.dying);
        Assert.InRange(piece.Scene.Clock.Game, 7.3f, 7.8f);
    }

    [Theory]
    [InlineData(6, 0)]      // in the knot, as it comes out of its puff
    [InlineData(10, 1)]     // on the way of an arm
    [InlineData(12, 1)]     // where the head holds on
    public void An_eel_does_not_close_round_one_who_outlives_its_bite(int column, float after)
    {
        var piece = Tank("eelHoriFirst");
        piece.Player.invulnerable = true;
        piece.Run(after);
        piece.Hold(column, 4);
        piece.SecondsUntil(() => piece.Scene.Clock.Game > 2.5f);
        var found = new List<Collider>();
        bool IsSolid(Vector2 place)
        {
            piece.Scene.Physics.Box(place, new Vector2(8), found, Layers.Mask(Layers.scenery, Layers.melee));
            return found.Any(collider => !collider.IsTrigger);
        }

        var place = piece.Player.Position;
        Assert.Equal(piece.Cell(column, 4).Y, place.Y, 1f);
        Assert.False(IsSolid(place));

        // Once he has left, the same place must turn solid; without this, the check above would
        // also pass if no arm had come at all.
        piece.Hold(column, 2);
        piece.Run(0.1f);
        Assert.True(IsSolid(place));
    }
}
