/*
 * Plays short scenes step by step and compares his places, speeds and step counts with fixed
 * figures, for running, jumping, walls, ledges, clouds, fruits and death. Every scene is a Stage
 * drawn as text: a cell is 16 units wide and high, the lowest row begins at height 0, and he
 * stands with his middle 8 above the ground. A step is a fiftieth of a second, so his run of 115
 * units a second makes 2.3 a step. Conditions given to StepsUntil often do a second job, keeping
 * the highest place so far or asserting something on the way.
 */
namespace Plinder.Tests;

/// <summary>The feel of the game, in figures: whoever changes one of these changes every level.</summary>
public class RunnerTests
{
    /// <summary>
    /// The walls reach up to 13 * 16 = 208 and two jumps take him to about 24 + 132 = 156, so he
    /// stays between them and meets no ceiling that would cut a jump short.
    /// </summary>
    private const string corridor = """
        #..................#
        #..................#
        #..................#
        #..................#
        #..................#
        #..................#
        #..................#
        #..................#
        #..................#
        #..................#
        #..................#
        #...P..............#
        ####################
        """;

    [Fact]
    public void A_jump_rises_66_units_and_lands_after_36_steps()
    {
        var stage = new Stage(corridor);
        stage.Steps(10);
        float floor = stage.Player.Position.Y, x = stage.Player.Position.X, top = floor;
        stage.Tap();
        int start = stage.Scene.Clock.Steps;
        // He may still touch the ground just after the press. Only a touch after he has been more
        // than 10 up counts as the landing.
        stage.StepsUntil(
            () => { top = Math.Max(top, stage.Player.Position.Y); return top > floor + 10 && stage.Player.bottomColliding; });
        Assert.InRange(top - floor, 65.5f, 66.8f);
        Assert.InRange(stage.Scene.Clock.Steps - start, 34, 37);
        // Follows from the steps: 34 * 2.3 is 78.2 and 37 * 2.3 is 85.1.
        Assert.InRange(stage.Player.Position.X - x, 78, 90);
    }

    [Fact]
    public void A_second_jump_at_the_top_doubles_the_height_and_a_third_does_not_come()
    {
        var stage = new Stage(corridor);
        stage.Steps(10);
        float floor = stage.Player.Position.Y, top = floor;
        stage.Tap();
        // Here the first rise is nearly used up, so the second adds almost its whole height: 66 +
        // 66 = 132. The third press, at the next top, has to add nothing to that.
        stage.StepsUntil(() => stage.Player.rb.Velocity.Y <= 10);
        stage.Tap();
        stage.StepsUntil(() => stage.Player.rb.Velocity.Y <= 10);
        stage.Tap();
        stage.StepsUntil(
            () => { top = Math.Max(top, stage.Player.Position.Y); return top > floor + 10 && stage.Player.bottomColliding; });
        Assert.InRange(top - floor, 128, 133);
        Assert.Equal(["crowd_start_cheer", "start_gong", "jump1"], stage.Sounds);
    }

    [Fact]
    public void Who_lands_ends_his_roll_and_falls_off_the_next_edge_without_it()
    {
        var stage = new Stage("""
            #..................#
            #..................#
            #..................#
            #..................#
            #........====......#
            #..................#
            #..................#
            #..................#
            #..................#
            #...P..............#
            ####################
            """);
        var player = stage.Player;
        stage.Steps(10);
        stage.Tap();
        // He presses again while he is still rising, which starts the roll and takes him on to the
        // platform, whose top is at 112. The change to hero.run then marks the landing, and the
        // loss of the ground marks the platform's end.
        stage.StepsUntil(() => player.rb.Velocity.Y <= 150);
        stage.Tap();
        Assert.Equal("hero.roll", player.playerRenderer.Name);
        stage.StepsUntil(() => player.playerRenderer.Name == "hero.run");
        stage.StepsUntil(() => !player.bottomColliding);
        // Looks before each step, so the first look is at the moment he leaves the edge.
        for (int step = 0; step < 10; step++, stage.Steps(1)) Assert.NotEqual("hero.roll", player.playerRenderer.Name);
    }

    [Fact]
    public void He_turns_at_the_fourth_step_of_a_right_wall_and_the_sixth_of_a_left_one_and_never_sticks()
    {
        var stage = new Stage(corridor);
        var player = stage.Player;
        int Touching(Func<bool> wall)
        {
            stage.StepsUntil(wall);
            float way = MathF.Sign(player.currentHorizontalVelocity);
            // The step in which the wall was first felt counts as the first one, so three more
            // steps until the turn give 4.
            return 1 + stage.StepsUntil(() => MathF.Sign(player.currentHorizontalVelocity) != way);
        }
        Assert.Equal(4, Touching(() => player.rightColliding));
        Assert.Equal(6, Touching(() => player.leftColliding));
        // From wall to wall are 18 * 16 = 288 units, at most 126 steps at 2.3 each. A limit of 200
        // leaves time for the turn, but fails if he sticks.
        for (int lap = 0; lap < 4; lap++)
        {
            stage.StepsUntil(() => player.currentHorizontalVelocity > 0, 200);
            stage.StepsUntil(() => player.currentHorizontalVelocity < 0, 200);
        }
    }

    [Fact]
    public void He_slides_down_a_wall_gets_his_jumps_back_and_springs_off()
    {
        // The shaft has no floor, and 41 rows lie below him. That is 656 units, so the slide of
        // about two seconds does not come to its end while it is measured.
        var stage = new Stage(string.Join('\n', Enumerable.Repeat("#...........#", 60)) + "\n#........P..#\n#...........#\n"
            + string.Join('\n', Enumerable.Repeat("#...........#", 40)));
        var player = stage.Player;
        stage.StepsUntil(() => player.rightColliding);
        // Gives his fall time to settle to the even pace of the slide. The next 50 steps are one
        // second, so the way he makes in them is his speed.
        stage.Steps(60);
        float x = player.Position.X;
        float y = player.Position.Y;
        stage.Steps(50);
        Assert.Equal(97.6f, y - player.Position.Y, 0.2f);       // units a second, however fast he came
        stage.Steps(10);
        Assert.InRange(player.Position.X - x, -0.1f, 0.1f);
        Assert.False(player.bottomColliding);
        Assert.Equal(2, player.jumpAllowance);
        // The wall is on his right and he already faces away from it, which is also where the jump
        // takes him.
        Assert.Equal(Player.Direction.LEFT, player.GetPlayerDirection());
        Vector2 kick = default;
        // Reads the velocity in the very moment of the jump, before later steps can change it. The
        // event belongs to the class and not to this player, so the handler is taken off again, or
        // it would outlive the test.
        void Kicked() => kick = player.rb.Velocity;
        Player.onJumpEvent += Kicked;
        stage.Tap();
        Player.onJumpEvent -= Kicked;
        Assert.Equal(new Vector2(-115, 370), kick);
        Assert.Equal(1, player.jumpAllowance);
    }

    [Fact]
    public void Past_the_foot_of_a_wall_he_drops_straight_and_runs_away_from_it()
    {
        // The wall on his right ends 8 rows, or 128 units, above the ground. He comes to it in the
        // air, slides to its foot and has that height left to fall, in which he must neither run
        // on under the wall nor back.
        var stage = new Stage(string.Concat(Enumerable.Repeat("#........#....#\n", 20)) + "#....P...#....#\n"
            + string.Concat(Enumerable.Repeat("#........#....#\n", 8))
            + string.Concat(Enumerable.Repeat("#.............#\n", 8)) + "###############");
        var player = stage.Player;
        stage.StepsUntil(() => player.rightColliding);
        stage.StepsUntil(() => !player.rightColliding);
        float x = player.Position.X;
        stage.StepsUntil(() => player.bottomColliding);
        Assert.InRange(player.Position.X, x - 2.4f, x);       // the first step of his run back
        stage.Steps(10);
        // Ten steps at 2.3 make 23 units, so he has to run at full pace from the start.
        Assert.True(player.Position.X < x - 20);
    }

    /// <summary>His third jump catches the ledge's corner: so briefly that no probe sees it, or for a step.</summary>
    [Theory]
    [InlineData(29, 28, 7)]
    [InlineData(53, 25, 10)]
    [InlineData(29, 32, 4)]     // he rises just over it
    public void Who_brushes_a_ledge_and_rises_past_it_lands_on_it_and_jumps_on(int first, int second, int third)
    {
        var stage = JumpAtLedge(first, second, third);
        var player = stage.Player;
        stage.Steps(10);
        stage.StepsUntil(() => player.bottomColliding);
        stage.Steps(10);
        // The ledge's top is at 6 * 16 = 96, and he stands 8 above it.
        Assert.Equal(104, player.Position.Y, 1f);
        stage.Tap();
        stage.Steps(5);
        Assert.Equal(Player.Direction.RIGHT, player.GetPlayerDirection());
    }

    [Theory]
    [InlineData(29, 28, 7)]
    [InlineData(53, 25, 10)]
    [InlineData(29, 32, 4)]
    public void Who_has_risen_past_a_ledge_jumps_on_over_it_whenever_he_presses(int first, int second, int third)
    {
        for (int wait = 0; wait < 12; wait++)
        {
            var stage = JumpAtLedge(first, second, third);
            var player = stage.Player;
            // Above 104 he is higher than he would stand on the ledge, and his speed shows that he
            // is on his way over it, so its side must no longer count as a wall to spring off
            // from.
            stage.StepsUntil(() => player is { Position.Y: > 104, rb.Velocity.X: > 50 });
            // The three jumps may have left him none, and without one the press would prove
            // nothing.
            player.jumpAllowance = 1;
            stage.Steps(wait);
            stage.Tap();
            stage.Steps(2);
            Assert.True(player.rb.Velocity.X > 0, $"thrown back {wait} steps later");
        }
    }

    /// <summary>Three jumps, each so many steps after the one before, at a ledge four rows above him.</summary>
    private static Stage JumpAtLedge(int first, int second, int third)
    {
        // The ledge lies between 80 and 96 and reaches two cells, or 32 units, out over either
        // side of the pillar that carries it.
        var stage = new Stage("#............#\n#............#\n#............#\n#............#\n#............#\n#...######...#\n"
            + string.Concat(Enumerable.Repeat("#.....##.....#\n", 3)) + "#P....##.....#\n#===######===#");
        foreach (int steps in new[] { first, second, third })
        {
            // Counted from the jump before: with 29, 28 and 7 the second press comes 28 steps
            // after the first, and the third only 7 after that.
            stage.Steps(steps);
            stage.Tap();
        }
        return stage;
    }

    [Fact]
    public void Three_steps_on_the_ground_give_the_jumps_back_and_a_press_before_that_is_lost()
    {
        // In which step on the ground he jumps when the button goes down so many frames before or after he lands.
        var jumps = Enumerable.Range(14, 16).Select(JumpsAt).ToList();
        Assert.Equal([3, 4, 5], jumps.SkipWhile(step => step == 0).Distinct().Take(3));
        // The first jump that comes at all is in the third step, so whatever stands before it in
        // the list is 0. At least the four earliest presses must have been lost.
        Assert.True(jumps.IndexOf(3) > 3);

        static int JumpsAt(int frame)
        {
            var stage = new Stage(corridor);
            var player = stage.Player;
            player.Position += new Vector2(0, 60);
            player.jumpAllowance = 0;
            int grounded = 0, jumpedAt = 0;
            // The event comes while a step is running, before that step is added to grounded,
            // hence the 1.
            void Jumped() => jumpedAt = grounded + 1;
            Player.onJumpEvent += Jumped;
            for (int i = 0; i < 40 && jumpedAt == 0; i++)
            {
                if (i == frame) stage.Scene.Pointer.Press(new Vector2(0.5f, 0.3f));
                int steps = stage.Scene.Clock.Steps;
                stage.Scene.RunFrame();
                // A frame can pass without a step, so the clock is asked whether one has run.
                // Counting frames would make the time on the ground look longer.
                if (stage.Scene.Clock.Steps > steps && player.bottomColliding) grounded++;
            }
            Player.onJumpEvent -= Jumped;
            return jumpedAt;
        }
    }

    [Fact]
    public void He_never_stumbles_from_a_cloud_on_to_firm_ground()
    {
        for (float x = 80; x < 82.4f; x += 0.02f)       // each place that a step can end at
        {
            // The order of the two replacements matters: the first makes firm ground of =, and
            // only then may ~ become the = of a cloud. The other way round, all would be firm. The
            // cloud reaches from 64 to 128, and 11 steps take him from about 81 to 56, across its
            // left end.
            var stage = new Stage("""
                #........#
                #.....P..#
                #===~~~~=#
                """.Replace('=', '#').Replace('~', '='));
            stage.Steps(3);
            stage.Player.Position = stage.Player.Position with { X = x };
            stage.Player.ChangeDirectionVelocity(Player.Direction.LEFT);
            stage.Steps(11);
            Assert.Equal(x - 11 * 2.3f, stage.Player.Position.X, 0.1f);
        }
    }

    /// <summary>He misses it by two units, and nothing moves him there.</summary>
    /// <param name="floor">What lies in the air between x 80 and 112, with its top at 80.</param>
    [Theory]
    [InlineData('#', 118, 36, 0, 340)]      // a part of his head is under its end
    [InlineData('#', 71.9f, 86, 115, 0)]    // his feet are below its top
    [InlineData('~', 96, 86, 0, 0)]         // his feet are in the cloud
    public void Who_all_but_reaches_a_floor_falls_back(char floor, float x, float y, float speedX, float speedY)
    {
        var stage = new Stage($"""
            #..........#
            #..........#
            #..........#
            #....{floor}{floor}....#
            #..........#
            #..........#
            #.P........#
            ############
            """, ('~', () => Template.Named("Autotile_cloud")!.Build()));
        stage.Player.Position = new Vector2(x, y);
        stage.Player.rb.Velocity = new Vector2(speedX, speedY);
        // On top of the floor he would stand at 80 + 8 = 88, on the ground at 24. So he may not
        // come to 87 in any step, and below 25 he is down.
        stage.StepsUntil(() =>
        {
            Assert.True(stage.Player.Position.Y < 87);
            return stage.Player.Position.Y < 25;
        }, atMost: 100);
    }

    [Theory]
    [InlineData('#')]
    [InlineData('.')]       // it is the end of a floor
    public void A_wall_takes_a_fifth_of_his_rise_in_each_step(char below)
    {
        var stage = new Stage($"""
            #..........#
            #..........#
            #......##..#
            #......{below}{below}..#
            #......{below}{below}..#
            #.P........#
            ############
            """);
        var player = stage.Player;
        // A tenth of a unit before the wall, whose upper cell begins at 64. His head is at about
        // 68, so he touches that cell even where nothing is below it.
        player.Position = new Vector2(7 * 16 - 8.1f, 60);
        player.rb.Velocity = new Vector2(115, 300);
        const float gravityOfAStep = 19.62f;
        for (int step = 0; step < 3; step++)
        {
            float rise = player.rb.Velocity.Y;
            stage.Steps(1);
            // From 300 he comes to 220.4, then 156.7, then 105.7. Each step is measured against
            // the real speed before it, so small errors do not add up.
            Assert.Equal(rise * 0.8f - gravityOfAStep, player.rb.Velocity.Y, 0.2f);
        }
    }

    [Fact]
    public void Nobody_hangs_before_a_ledge_that_has_no_room_for_him()
    {
        for (int below = 0; below < 14; below++)
        {
            var stage = new Stage("""
                #..........#
                #..........#
                #.....#....#
                #..........#
                #.....#....#
                #.....#....#
                #.....#....#
                #.P...#....#
                ############
                """);
            // The gap in the wall reaches from 80 to 96, and to stand in it he would have to be at
            // 88. He begins between 87.5 and 74.5, pressed against the edge, and must end up on
            // the ground at 24 each time.
            stage.Player.Position = new Vector2(6 * 16 - 8.1f, 5 * 16 + 7.5f - below);
            stage.Player.rb.Velocity = new Vector2(115, 0);
            stage.Steps(150);
            Assert.Equal(24.1f, stage.Player.Position.Y, 0.1f);
        }
    }

    [Fact]
    public void Who_jumps_in_the_air_just_before_a_wall_clings_to_it()
    {
        string shaft = string.Concat(Enumerable.Repeat("#.....#\n", 12)) + "#.P...#\n#######";
        // The distance between his side and the wall. At 2.3 a step he is there after two to six
        // steps, so after 12 he must have held on to it for a while. The heights cover one whole
        // cell, and with it each place relative to the joints of the wall.
        for (float apart = 4.4f; apart < 12; apart += 0.7f)                 // any nearer, he would jump off the wall
            for (float above = 0; above < 16; above += 0.4f)
            {
                var stage = new Stage(shaft);
                stage.Player.Position = new Vector2(6 * 16 - 8 - apart, 60 + above);
                stage.Player.rb.Velocity = new Vector2(115, 0);
                stage.Tap();
                stage.Steps(12);
                Assert.True(stage.Player.rightColliding, $"{apart} before it, {above} up");
            }
    }

    [Fact]
    public void Who_died_in_a_jump_against_a_wall_runs_on_the_same_way_when_he_is_back()
    {
        var stage = new Stage("""
            #......#
            #......#
            #......#
            #.P....#
            ########
            """);
        var start = stage.Player.Position;
        // One unit before the wall, so that the single step takes him against it just before he
        // dies.
        stage.Player.Position = new Vector2(7 * 16 - 9, 50);
        stage.Player.rb.Velocity = new Vector2(115, 0);
        stage.Steps(1);
        stage.Player.StartDeath(forceDeath: true);
        // He is taken away from the wall while he is dead, so the way he runs afterwards can only
        // come from what he kept of the time before.
        stage.Player.Position = start;
        stage.StepsUntil(stage.Player.IsAlive);
        stage.Steps(5);
        Assert.True(stage.Player.Position.X > start.X);
    }

    [Fact]
    public void Who_rises_through_a_cloud_along_the_end_of_a_floor_runs_on_over_it()
    {
        for (int below = 0; below < 16; below += 2)
        {
            var stage = new Stage("""
                #..........#
                #..........#
                #..........#
                #..===#####
                #..........#
                #.P........#
                ############
                """);
            // He starts in the row of the cloud and the floor, a tenth of a unit before the
            // floor's end. To stand on it he needs 64 + 8 = 72, which is 16 to 30 units higher,
            // and the 12 steps leave no time for a fall and a second try.
            stage.Player.Position = new Vector2(6 * 16 - 8.1f, 56 - below);
            stage.Player.rb.Velocity = new Vector2(115, 350);
            stage.StepsUntil(() => stage.Player.Position.X > 6 * 16, atMost: 12);
        }
    }

    [Fact]
    public void Whose_head_meets_the_lower_end_of_a_ledge_flies_on_under_it()
    {
        for (int overlap = 1; overlap < 12; overlap++)
            foreach (int speed in (int[])[80, 0, -80, -160])
            {
                var stage = new Stage("""
                    #............#
                    #......#######
                    #............#
                    #............#
                    #.P..........#
                    #............#
                    #............#
                    #............#
                    #............#
                    ##############
                    """);
                var player = stage.Player;
                // The ledge's lower side is at 128 and its end at 112. His side is 2 units before
                // that end and his head reaches 1 to 11 units above the lower side, so he runs
                // into the end rather than under it.
                player.Position = new Vector2(7 * 16 - 10, 8 * 16 - 8 + overlap);
                player.rb.Velocity = new Vector2(115, speed);
                stage.StepsUntil(() => player.bottomColliding, 60);
                // Past 128 he is more than a cell in under the ledge, so he has kept his run and
                // was not left hanging at its end.
                Assert.True(player.Position.X > 8 * 16, $"{overlap} deep with {speed}: stopped at {player.Position}");
            }
    }

    [Fact]
    public void Who_has_climbed_on_to_a_wall_falls_straight_down_from_its_lower_end()
    {
        var stage = new Stage("""
            #......#######
            #......#######
            #......#######
            #............#
            #............#
            #............#
            #.P..........#
            ##############
            """);
        var player = stage.Player;
        // The wall's lower end is at 80 and his middle just above it, so he gets hold of the wall
        // at its lowest cell and climbs from there.
        player.Position = new Vector2(7 * 16 - 10, 5 * 16 + 2);
        player.rb.Velocity = new Vector2(115, 300);
        // Waits for the way down, since he can touch the wall while he still rises.
        stage.StepsUntil(() => player.IsSliding() && player.rb.Velocity.Y < 0);
        stage.StepsUntil(() => player.bottomColliding, 200);
        // The column right before the wall. He slides with his middle at about 104, which leaves
        // him 8 units to either side.
        Assert.InRange(player.Position.X, 6 * 16, 7 * 16);
    }

    /// <summary>Ground would throw him back there, without a press.</summary>
    [Fact]
    public void A_cloud_that_he_rises_through_beside_a_wall_does_not_turn_him()
    {
        for (float rise = 200; rise <= 370; rise += 10)
            for (float y = 30; y < 56; y += 4)
            {
                var stage = new Stage("""
                    #........#
                    #........#
                    #........#
                    ###......#
                    ###~~~~~~#
                    ###......#
                    #........#
                    #.P......#
                    ##########
                    """, ('~', () => Template.Named("Autotile_cloud")!.Build()));
                stage.Player.Position = new Vector2(66, y);
                stage.Player.ChangeDirectionVelocity(Player.Direction.LEFT);
                stage.Player.rb.Velocity = new Vector2(-115, rise);
                // He is 10 units from the wall and there after about five steps, while the cloud
                // between 64 and 80 passes through him. The speed is checked before each step for
                // as long as he rises, as a turn could be over again by the end.
                for (; stage.Player.rb.Velocity.Y > 0; stage.Steps(1))
                    Assert.True(stage.Player.rb.Velocity.X <= 0, $"from {y} with {rise}: at {stage.Player.Position}");
            }
    }

    [Theory]
    [InlineData("fruit0", 1, "fruit_collect")]
    [InlineData("fruit0big", 5, "fruit_collect_big")]
    public void A_fruit_that_several_parts_of_him_touch_counts_once(string fruit, int worth, string sound)
    {
        var stage = new Stage("""
            #..........#
            #.P...o....#
            ############
            """, ('o', () => Template.Named(fruit)!.Build()));
        int filled = 0;
        Player.onHaveFruits += () => filled++;
        stage.StepsUntil(() => stage.Player.rightColliding);
        // The event comes once for a fruit, whatever it is worth, while both counters go up by its
        // worth.
        Assert.Equal((worth, worth, 1), (stage.Player.FruitCount, stage.Player.fruitsPickedUp, filled));
        Assert.Contains(sound, stage.Sounds);
        stage.Player.SubtractFruit(worth + 3);
        // The count is not stopped at zero: 1 - 4 and 5 - 8 both give -3.
        Assert.Equal(-3, stage.Player.FruitCount);
    }

    [Fact]
    public void A_stomp_throws_him_43_up_with_both_jumps()
    {
        var stage = new Stage(corridor);
        stage.Steps(10);
        float floor = stage.Player.Position.Y, top = floor;
        // Emptied first, so that the 2 at the end can only come from the stomp.
        stage.Player.jumpAllowance = 0;
        stage.Player.Stomp(300, false);
        stage.StepsUntil(() => { top = Math.Max(top, stage.Player.Position.Y); return stage.Player.rb.Velocity.Y < 0; });
        // He loses 19.62 of his speed in each step and so rises for 15 steps: (15 * 300 - 120 *
        // 19.62) / 50 = 42.9.
        Assert.Equal(42.9f, top - floor, 0.3f);
        Assert.Equal(2, stage.Player.jumpAllowance);
    }

    [Fact]
    public void A_stomp_spares_him_no_other_foe()
    {
        var stage = new Stage(corridor);
        stage.Player.Stomp(300, false);
        // Comes straight after the stomp with no step between, so any moment of protection that a
        // stomp gave him would show here.
        stage.Player.StartDeathBy(stage.Scene.Take(new SceneObject("neighbour")), bumped: true);
        stage.Steps(1);
        Assert.True(stage.Player.dying);
    }

    /// <summary>What carries from above is no wall to whoever comes from below.</summary>
    [Theory]
    [InlineData("Autotile_cloud")]
    [InlineData("moving_cloud")]
    [InlineData("falling_cloud")]
    [InlineData("elevator")]
    public void He_jumps_through_clouds_and_lifts_at_full_pace(string name)
    {
        var stage = new Stage("""
            #............#
            #............#
            #............#
            #......c.....#
            #............#
            #.P..........#
            ##############
            """, ('c', () => Template.Named(name)!.Build()));
        // The obstacle begins at 112 and its row reaches from 48 to 64, so a jump from here takes
        // him up through it.
        stage.StepsUntil(() => stage.Player.Position.X > 88);
        stage.Tap();
        stage.StepsUntil(() =>
        {
            // Asked in each step and without tolerance, so that even a single step of braking
            // fails.
            Assert.Equal(115, stage.Player.rb.Velocity.X);
            return stage.Player.Position.Y > 64 && stage.Player.rb.Velocity.Y <= 0;
        });
    }

    [Fact]
    public void Presses_of_one_frame_all_count_and_those_on_the_HUD_never()
    {
        var stage = new Stage(corridor);
        for (int i = 0; i < 12; i++)
        {
            // Both jumps must be back and the last one over, or the press would be measured
            // against a count that is still changing.
            stage.StepsUntil(() => stage.Player.bottomColliding && stage.Player.jumpAllowance == 2 && !stage.Player.jumped);
            for (int wait = 0; wait < i; wait++) stage.Scene.RunFrame();       // each place between two steps
            int before = stage.Player.jumpAllowance;
            stage.Tap();
            stage.Steps(1);
            Assert.Equal(before - 1, stage.Player.jumpAllowance);
            // A jump lasts about 36 steps, so he is down again before the next round.
            stage.Steps(45);
        }
        stage.Tap(0.5f, 0.8f);
        Assert.Equal(2, stage.Player.jumpAllowance);
    }

    [Fact]
    public void A_spike_kills_once_and_he_comes_back()
    {
        var stage = new Stage("""
            #............#
            #.P......^...#
            ##############
            """, ('^', () => new SceneObject("spike").Tagged("Spike").In(Layers.deadly)
                .Add(new BoxCollider(12, 10, 8, -11) { IsTrigger = true })));
        int deaths = 0;
        void Count() => deaths++;
        Player.onDeathEvent += Count;
        stage.StepsUntil(() => stage.Player.dying);
        // Dying a second time, here and again while he is coming back, must not raise the count.
        stage.Player.StartDeath(true);
        float x = stage.Player.Position.X;
        stage.Steps(5);
        Assert.Equal(x, stage.Player.Position.X);
        stage.StepsUntil(() => stage.Player.respawning);
        stage.Player.StartDeath(true);
        // Puts him back in his first cell, clear of the spike, before he is alive again.
        stage.Player.Position = new Vector2(40, 24);
        stage.StepsUntil(stage.Player.IsAlive);
        Assert.Equal(1, deaths);
        Assert.Contains("player_respawn", stage.Sounds);
        x = stage.Player.Position.X;
        stage.Steps(10);
        Assert.NotEqual(x, stage.Player.Position.X);
    }
}
