namespace Plinder.Tests;

/// <summary>He jumps, and the end of something above reaches over a part of his head.</summary>
public class CornerTests
{
    /// <summary>The lower side of what hangs above him, and its left and right end.</summary>
    private const float below = 64, left = 96, right = 144;
    private const float crown = 8.3f, apart = 8, stepsToMeet = 1.3f;

    private static readonly (char, Func<SceneObject>) brittle = ('b', () => Template.Named("break_block")!.Build());

    private static Stage Room(char above, params (char, Func<SceneObject>)[] others) => new($"""
        #..............#
        #..............#
        #..............#
        #..............#
        #.....{above}{above}{above}......#
        #..............#
        #..............#
        #.P............#
        ################
        """, others);

    /// <summary>Sends him up so that the end reaches so far over him when he meets it.</summary>
    /// <param name="speed">Above 0 he runs on under it, below 0 out from under it.</param>
    private static void Jump(Player player, bool atLeftEnd, float overlap, float speed)
    {
        int way = atLeftEnd ? 1 : -1;
        float x = (atLeftEnd ? left : right) + way * (overlap - player.halfWidth - speed * Clock.Step * stepsToMeet);
        player.Position = new Vector2(x, below - crown - apart);
        player.rb.Velocity = new Vector2(way * speed, 340);
        player.jumpAllowance = 1;
    }

    /// <summary>How high his crown comes above the lower side. On his way he makes no leap aside and is not thrown back.</summary>
    private static float Rise(Stage stage, float speed)
    {
        var player = stage.Player;
        float top = 0, x = player.Position.X, way = MathF.Sign(player.rb.Velocity.X);
        while (player.rb.Velocity.Y > 0)
        {
            stage.Steps(1);
            Assert.InRange(MathF.Abs(player.Position.X - x), 0, 3.5f);
            if (speed > 0) Assert.True(player.rb.Velocity.X * way >= 0, $"thrown back at {player.Position}");
            (x, top) = (player.Position.X, MathF.Max(top, player.Position.Y + crown - below));
        }
        return top;
    }

    [Theory]
    [InlineData(0.5f, -115, true)]
    [InlineData(4.5f, -115, true)]
    [InlineData(5.5f, -115, false)]
    [InlineData(0.5f, 0, true)]
    [InlineData(4.5f, 0, true)]
    [InlineData(5.5f, 0, false)]
    [InlineData(0.5f, 115, true)]
    [InlineData(2.5f, 115, true)]       // he runs on under it for a step
    [InlineData(4.5f, 115, false)]
    public void A_corner_that_hardly_reaches_over_him_turns_him_aside_and_leaves_him_his_jump(float overlap, float speed, bool risesOn)
    {
        foreach (bool atLeftEnd in new[] { true, false })
        {
            var stage = Room('#');
            Jump(stage.Player, atLeftEnd, overlap, speed);
            Assert.InRange(Rise(stage, speed), risesOn ? 14 : -1, risesOn ? 40 : 0.5f);
        }
    }

    [Theory]
    [InlineData('#')]
    [InlineData('b')]       // the cells that he has met are gone when he comes to the next one
    public void Under_a_ceiling_of_several_cells_he_bumps_his_head_and_flies_on(char above)
    {
        for (float overlap = 6; overlap < right - left - 6; overlap += 0.3f)
            foreach (int speed in (int[])[-115, 115])
            {
                var stage = Room(above, brittle);
                Jump(stage.Player, atLeftEnd: true, overlap, speed);
                Assert.InRange(Rise(stage, speed), -1, 0.5f);
                stage.Steps(2);
                Assert.Equal(speed, stage.Player.rb.Velocity.X);
            }
    }

    [Theory]
    [InlineData(12)]
    [InlineData(15.5f)]
    [InlineData(16)]        // a single column: he fits in from below only where he stands right under it
    public void Between_two_corners_he_gets_into_no_gap_that_was_too_narrow(float gap)
    {
        for (float offset = -6; offset <= 6; offset += 0.7f)
            foreach (int speed in (int[])[-115, 0, 115])
            {
                var stage = Room('.');
                foreach (float x in new[] { left - 64, left + gap })
                    stage.Scene.Take(new SceneObject("stone").Tagged("Default").In(Layers.scenery).At(x, below)
                        .Add(new Body { Type = BodyType.Still })
                        .Add(new BoxCollider(64, 16, 32, 8)));
                Jump(stage.Player, atLeftEnd: false, 0, 0);
                stage.Player.Position = stage.Player.Position with { X = left + gap / 2 + offset };
                stage.Player.rb.Velocity = new Vector2(speed, 340);
                Assert.InRange(Rise(stage, 0), -1, 0.5f);
            }
    }

    [Fact]
    public void On_his_feet_he_runs_into_a_tunnel_that_he_just_fits_into()
    {
        const float height = 16.42f;
        var stage = Room('.');
        stage.Scene.Take(new SceneObject("stone").Tagged("Default").In(Layers.scenery).At(left, 16 + height)
            .Add(new BoxCollider(right - left, 16, (right - left) / 2, 8)));
        stage.StepsUntil(() => stage.Player.Position.X > right, atMost: 80);
    }

    [Fact]
    public void A_cushion_and_a_jelly_answer_with_their_corners_too()
    {
        var cushion = Room('r', ('r', () => Template.Named("rubber")!.Build()));
        Jump(cushion.Player, atLeftEnd: true, 2, -115);
        Assert.InRange(Rise(cushion, -115), -1, 0.5f);
        Assert.Equal(1, cushion.Player.jumpAllowance);

        var jelly = Room('j', ('j', () => Template.Named("sticky_block")!.Build()));
        Jump(jelly.Player, atLeftEnd: true, 2, -115);
        jelly.StepsUntil(() => jelly.Player.stuck, atMost: 5);
        Assert.InRange(jelly.Player.Position.Y + crown, below - 1, below + 0.5f);
    }

    [Fact]
    public void A_brittle_block_breaks_at_its_corner_and_he_rises_on()
    {
        var stage = Room('b', brittle);
        Jump(stage.Player, atLeftEnd: true, 2, -115);
        Assert.InRange(Rise(stage, -115), 14, 60);
        Assert.Contains("break_block", stage.Sounds);
    }
}
