/*
 * Builds small stages from text maps, puts the player by hand into a place that running would
 * hardly bring him to, and steps the physics until the outcome can be asserted. A cell of a map is
 * 16 units wide and high, and rows count from the top, also in the [column,row] pairs of the paths
 * given to Send. The usual order is to build the stage, send the moving thing on its path, Drop
 * the player, step and assert. RunsToAndFro is the long run shared by the tests of what does or
 * does not turn a runner round.
 */
namespace Plinder.Tests;

/// <summary>Where he meets what moves, or comes to rest where he never would by running.</summary>
public class TightSpotTests
{
    /// <summary>
    /// Hands the stage a recipe and not an object: the template is looked up and built only when
    /// the function is called, and each call builds anew.
    /// </summary>
    private static (char, Func<SceneObject>) Sign(char sign, string name) => (sign, () => Template.Named(name)!.Build());

    /// <summary>
    /// Each row brings its own line break, so the next row of a map is written straight after the
    /// call.
    /// </summary>
    private static string Shaft(int rows) => string.Concat(Enumerable.Repeat("#............#\n", rows));

    /// <summary>
    /// Clears the speed together with the place, or what he had gained in the last fall would be
    /// carried into the next.
    /// </summary>
    private static void Drop(Player player, Vector2 place) => (player.Position, player.rb.Velocity) = (place, default);

    [Fact]
    public void A_rising_cloud_holds_him_from_whatever_height_he_falls()
    {
        var stage = new Stage(
            Shaft(16) + "#......c.....#\n" + Shaft(4) + "#P...........#\n##############", Sign('c', "moving_cloud"));
        var cloud = stage.Send(stage.Scene.Find<MovingCloud>()!.Object, "[7,16]>[7,10]");
        // That makes 116 heights, from 2 to about 129.7. As the stride is no whole number, he
        // meets the cloud at many different fractions of a step.
        for (float height = 2; height < 130; height += 1.11f)
        {
            // One cloud serves for every height, so its path begins again each time, and ten steps
            // set it moving before he is dropped.
            cloud.path!.resetStartTime();
            stage.Steps(10);
            Drop(stage.Player, cloud.Position + new Vector2(0, 8 + height));
            // This step lets his contacts be worked out in the air, so that bottomColliding left
            // over from the height before does not end the wait at once.
            stage.Steps(1);
            stage.StepsUntil(() => stage.Player.bottomColliding);
            stage.Steps(4);
            // His soles are 8 below his centre. He may sink one unit into the cloud, but no more.
            Assert.True(stage.Player.Position.Y - 8 > cloud.Position.Y - 1, $"fell through from {height}");
        }
    }

    [Fact]
    public void A_block_that_catches_him_in_the_air_crushes_him_at_the_wall_and_he_dies_in_place()
    {
        int crushed = 0;
        // Five places along the way and five heights beside the block make 25 stages, each built
        // anew because a crushed player is of no use to the next.
        for (float x = 32; x <= 64; x += 8)
            for (float below = 2; below <= 22; below += 5)
            {
                var stage = new Stage(
                    Shaft(2) + "#.........b..#\n" + Shaft(4) + "#P...........#\n##############", Sign('b', "squash_block"));
                var (player, block) = (stage.Player, stage.Scene.Find<SquashBlock>()!);
                block.delay = 0;
                stage.Send(block.Object, "[10,2]>[1,2]");
                // Counts from the block's place and not from a number of steps, so he is caught at
                // the same distance from the wall whatever the block's speed.
                stage.StepsUntil(() => block.Position.X < x + 16);
                // With half his width being 8, he hangs one unit ahead of the block, which is
                // moving to the left towards him.
                Drop(player, new Vector2(block.Position.X - 9, block.Position.Y - below));
                for (int step = 0; step < 30 && !player.dying; step++)
                {
                    stage.Steps(1);
                    // The wall's face is at 16 and his centre belongs 8 to the right of it, so a
                    // living player at 17 or less would be deep inside the wall.
                    Assert.True(player.dying || player.Position.X > 17, $"alive in the wall, from {x}, {below}");
                }
                // From some places he slips past the block. That is allowed here, and the count at
                // the end limits how often.
                if (!player.dying) continue;
                crushed++;
                var place = player.Position;
                Assert.True(place.X > 8, $"died at {place}");
                // Eight more steps show that neither the block nor the wall pushes him about once
                // he is dying.
                stage.Steps(8);
                Assert.Equal(place, player.Position);
            }
        // Without this the test would also pass if the block never crushed him; at least 15 of the
        // 25 drops have to end in death.
        Assert.True(crushed >= 15);
    }

    [Theory]
    [InlineData(1, Player.Direction.LEFT)]
    [InlineData(1, Player.Direction.RIGHT)]
    [InlineData(11, Player.Direction.LEFT)]
    [InlineData(11, Player.Direction.RIGHT)]
    public void He_runs_out_from_under_a_block_that_rests_one_row_above_the_floor(int column, Player.Direction facing)
    {
        var stage = new Stage("#.....b......#\n" + Shaft(4) + "#.....P......#\n##############", Sign('b', "squash_block"));
        var (player, block) = (stage.Player, stage.Scene.Find<SquashBlock>()!);
        stage.Send(block.Object, $"[{column},0]>[{column},3]");
        stage.StepsUntil(() => block.Position.Y < 72);
        // He starts against the side wall in the gap of one row under the block. When he faces
        // that wall he has to turn first, and still gets out within the 35 steps.
        Drop(player, new Vector2(column == 1 ? 24.1f : 199.9f, 24.1f));
        player.ChangeDirectionVelocity(facing);
        stage.Steps(35);
        Assert.Equal(64, block.Position.Y, 0.01f);
        Assert.True(player.IsAlive());
        // The bounds leave half his width, 8, beside a block two cells wide: at column 1 it ends
        // at 48, at column 11 it begins at 176.
        Assert.InRange(player.Position.X, 56, 168);
    }

    [Fact]
    public void Dropped_between_thorns_and_the_end_of_a_ledge_he_runs_on()
    {
        var stage = new Stage("""
            #............#
            #..^.........#
            ####.........#
            #............#
            #.........P..#
            ##############
            """, Sign('^', "generic"));
        // The ledge ends at x 64, so he overlaps its end by 3 units, with the thorns close on his
        // left.
        Drop(stage.Player, new Vector2(69, 74));
        stage.Steps(20);
        Assert.True(stage.Player.IsAlive());
        Assert.True(stage.Player.Position.X > 80);
    }

    [Fact]
    public void The_shells_of_an_egg_neither_stop_nor_carry_him()
    {
        var stage = new Stage("#....e.......#\n#P...........#\n##############", Sign('e', "egg"));
        // The shells count only after the egg has broken, which shows in its collider being off.
        stage.StepsUntil(() => stage.Scene.Find<ShellFragments>()!.Get<BoxCollider>()!.On == false);
        var shells = stage.Scene.Find<ShellFragments>()!.fragments;
        for (int i = 0; i < shells.Length; i++)
            (shells[i].Position, shells[i].Get<Body>()!.Velocity) =
                (new Vector2(stage.Player.Position.X + 14 + 5 * i, 18), default);
        float x = stage.Player.Position.X;
        stage.Steps(30);
        // The shells lie from 14 units ahead of him, and 30 steps of 2.3 take him 69 units,
        // through them. Any hold-up would leave him short.
        Assert.Equal(x + 30 * 2.3f, stage.Player.Position.X, 0.01f);
        Assert.Equal(17.6f, shells[0].Position.Y, 0.2f);
        // The shell is lifted 40 units clear of the floor and he is put over it, so that it alone
        // could count as ground. The assignment in brackets yields the shell's new place.
        stage.Player.Position = (shells[0].Position += new Vector2(0, 40)) + new Vector2(8, 11);
        Assert.False(stage.Player.IsGrounded(Player.GroundedCollisionCheck.NORMAL));
    }

    [Fact]
    public void A_blade_above_a_bottomless_drop_falls_each_time_he_comes()
    {
        var stage = new Stage("#.....b......#\n" + Shaft(3) + "#P#..........#\n###..........#", Sign('b', "blade"));
        var blade = stage.Send(stage.Scene.Find<SquashBlock>()!.Object, "[6,0]>[6,2]");
        var pen = stage.Player.Position;
        for (int visit = 0; visit < 2; visit++)
        {
            // He is under the blade for just two steps and then waits in the walled cell, because
            // there is no floor below the blade to hold him.
            Drop(stage.Player, new Vector2(112, 0));
            stage.Steps(2);
            Drop(stage.Player, pen);
            stage.StepsUntil(() => blade.Position.Y < 70, 100);
            // The second visit proves something only if the blade is fully home again, at 96, the
            // top of the six rows.
            stage.StepsUntil(() => blade.Position.Y == 96, 200);
            stage.Steps(5);
        }
    }

    [Fact]
    public void A_lift_that_he_leaves_on_its_way_down_rises_and_stays_up()
    {
        var stage = new Stage(Shaft(6) + "#......e.....#\n#P#..........#\n##############", Sign('e', "elevator"));
        var lift = stage.Send(stage.Scene.Find<Elevator>()!.Object, "[7,6]>[7,2]");
        var (pen, bottom) = (stage.Player.Position, lift.Position.Y);
        stage.Steps(2);
        stage.Player.StartDeath(true);
        stage.StepsUntil(stage.Player.IsAlive);
        Drop(stage.Player, lift.Position + new Vector2(8, 8.1f));
        stage.Steps(4);
        Drop(stage.Player, pen);
        stage.Steps(200);
        // The path runs from row 6 up to row 2, and four rows of 16 are 64. 200 steps give it time
        // to sink again if it were going to.
        Assert.Equal(bottom + 64, lift.Position.Y, 0.01f);
    }

    [Theory]
    [InlineData("flipper_left", "flipper_right")]       // only their tips are in his way, above his soles and below his crown
    [InlineData("rubber", "rubber")]
    [InlineData("bounce_pin", "bounce_pin")]
    public void Whatever_stops_a_runner_turns_him_round(string atRight, string atLeft)
    {
        var stage = new Stage("""
            #.......................#
            #.......................#
            #...l........P......r...#
            #########################
            """, Sign('l', atLeft), Sign('r', atRight));
        // Names are given for where a thing stands: the first argument is at the right end, the
        // second at the left.
        RunsToAndFro(stage);
    }

    /// <summary>The balloon gives way, until a kerb lower than the middle of its basket holds it.</summary>
    [Fact]
    public void A_balloon_that_gives_way_no_longer_turns_him_round()
    {
        var stage = new Stage("""
            #.......................#
            #.......................#
            #...............b.......#
            #..........P.......k....#
            #########################
            """, Sign('b', "balloon"), ('k', () => new SceneObject("kerb").Tagged("Default").In(Layers.scenery)
                .Add(new BoxCollider(16, 4, 8, -14))));
        RunsToAndFro(stage);
    }

    /// <summary>For half a minute he never runs on the spot, and turns at both ends.</summary>
    private static void RunsToAndFro(Stage stage)
    {
        var player = stage.Player;
        float facing = 1, last = player.Position.X;
        int still = 0, turns = 0;
        // A step is a fiftieth of a second, so 1500 make 30 seconds.
        for (int step = 0; step < 1500; step++)
        {
            stage.Steps(1);
            // A normal step is 2.3 units. Turning may cost a few slow steps, but ten in a row
            // count as being stuck.
            still = MathF.Abs(player.Position.X - last) < 0.5f ? still + 1 : 0;
            Assert.True(still < 10, $"stands still at {player.Position}, step {step}");
            last = player.Position.X;
            if (MathF.Sign(player.currentHorizontalVelocity) == facing) continue;
            facing = -facing;
            turns++;
        }
        // 1500 steps of 2.3 are 3450 units, which is 13 crossings of 256. Fewer than 8 turns means
        // that he was held up, more than 40 that he trembles against something.
        Assert.InRange(turns, 8, 40);
    }

    [Fact]
    public void The_plug_of_an_ash_vent_is_ground_like_any_other()
    {
        var stage = new Stage("#............#\n#...........P#\n" + Shaft(3) + "#...........v#\n##############",
            Sign('v', "ash_spout_touch_up"));
        var player = stage.Player;
        Drop(player, new Vector2(199, 62));
        // Takes his jumps away, so that having two at the end proves that the plug counted as
        // ground.
        player.jumpAllowance = 0;
        stage.Steps(7);
        Assert.Equal(56.1f, player.Position.Y, 0.1f);
        stage.StepsUntil(() => player.currentHorizontalVelocity < 0, 10);
        Assert.Equal(2, player.jumpAllowance);
    }

    [Fact]
    public void He_is_never_seen_to_run_on_a_cloud_that_will_not_carry_him()
    {
        // The top of the solid block at column 4. The cloud's surface is one row lower, at 64.
        const float top = 80;
        int stood = 0;
        // Gives 32 depths of his soles below the cloud's surface, from 8 to 15.75, while he rises
        // beside the block.
        for (float sunk = 8; sunk < 16; sunk += 0.25f)
        {
            var stage = new Stage("""
                #...........#
                #...#.......#
                #...#~~~~~~~#
                #...........#
                #..........P#
                #############
                """, Sign('~', "Autotile_cloud"));
            var player = stage.Player;
            player.ChangeDirectionVelocity(Player.Direction.LEFT);
            (player.Position, player.rb.Velocity) = (new Vector2(88.1f, top - 16 - sunk + 8), new(-115, 200));
            bool runs = false;
            for (int step = 0; step < 25; step++)
            {
                stage.Steps(1);
                // Above 56 his soles are higher than the cloud's underside at 48, so running on
                // the floor below is not counted.
                runs |= player.Position.Y > 56 && player.playerRenderer.Name == "hero.run";
            }
            // At the end a centre above 64 means that the cloud carries him. The running picture
            // has to have been shown in just those cases.
            Assert.Equal(player.Position.Y > top - 16, runs);
            if (runs) stood++;
        }
        // Both outcomes must occur among the 32 depths, or the comparison above would have tested
        // one side only.
        Assert.InRange(stood, 3, 29);
    }
}
