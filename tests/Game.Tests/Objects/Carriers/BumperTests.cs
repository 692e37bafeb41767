/*
 * Checks what a bumper does to the player who touches it. Table builds a fresh stage with one
 * bumper in it, and Throw puts the player near it with a chosen speed and steps until a hit is
 * heard, so that what is read next is the state right at the hit. Other tests skip Throw and let
 * him run into the bumper or place him inside it. They then read his speed, his jumps, the sounds
 * or the bumper's picture.
 */
namespace Plinder.Tests;

public class BumperTests
{
    /// <summary>The bumper's corner is at (80, 96).</summary>
    private static Stage Table(string template, string rows = """
        ##############
        #............#
        #............#
        #............#
        #....b.......#
        #............#
        #............#
        #............#
        #P...........#
        ##############
        """) => new(rows, ('b', () => Template.Named(template)!.Build()));

    private static void Throw(Stage stage, Vector2 from, Vector2 velocity)
    {
        // These steps run before he is placed; run afterwards, they would already change the
        // position and speed under test.
        stage.Steps(2);
        (stage.Player.Position, stage.Player.rb.Velocity, stage.Player.JumpAllowance) = (from, velocity, 0);
        // Any hit sound in the list ends this wait, also one from an earlier throw, so a test that
        // throws repeatedly has to clear the sounds in between.
        stage.StepsUntil(() => stage.Sounds.Exists(sound => sound.StartsWith("bumper_hit")), 20);
    }

    /// <summary>
    /// Each row gives a start, a speed and the speed expected after the hit. A bar keeps the speed
    /// along the side that was hit and replaces the other: (115, -100) onto its top becomes (115,
    /// 300), while 115 into its left side becomes (-200, 100). The old round one throws harder than
    /// the new, 740 up against 555 from the same start.
    /// </summary>
    [Theory]
    [InlineData("bumper_bar", 100, 110, 115, -100, 115, 300)]
    [InlineData("bumper_bar", 100, 66, 50, 300, 50, -100)]
    [InlineData("bumper_bar", 68, 88, 115, 0, -200, 100)]
    [InlineData("bumper_bar_upright", 108, 75, -115, 0, 200, 100)]
    [InlineData("bumper_bar_old", 100, 110, 115, -100, 115, 300)]
    [InlineData("bumper_bar_old", 140, 88, -115, 0, 200, 100)]
    [InlineData("bumper_corner_sw", 104, 100, 0, -100, 200, 200)]
    [InlineData("bumper_corner_sw", 68, 80, 115, 0, -200, 100)]
    [InlineData("bumper_corner_se", 88, 100, 0, -100, -200, 200)]
    [InlineData("bumper_corner_se", 96, 50, 0, 300, 0, -100)]
    [InlineData("bumper_corner_nw", 96, 110, 0, -100, 200, 200)]
    [InlineData("bumper_corner_ne", 96, 110, 0, -100, -200, 200)]
    [InlineData("bumper_corner_old_sw", 104, 100, 0, -100, 200, 200)]
    [InlineData("bumper_corner_old_se", 88, 100, 0, -100, -200, 200)]
    [InlineData("bumper_round", 96, 110, 115, -100, 103, 555)]
    [InlineData("bumper_round", 96, 50, 0, 300, 0, -349)]
    [InlineData("bumper_round_old", 96, 110, 115, -100, 138, 740)]
    public void Each_side_throws_its_own_way_and_leaves_one_jump(
        string template, float x, float y, float vx, float vy, float outX, float outY)
    {
        var stage = Table(template);
        Throw(stage, new(x, y), new(vx, vy));
        Assert.Equal(outX, stage.Player.rb.Velocity.X, 5f);
        Assert.Equal(outY, stage.Player.rb.Velocity.Y, 5f);
        // Throw set the allowance to 0, so this one jump can only have come after he was placed.
        Assert.Equal(1, stage.Player.JumpAllowance);
    }

    /// <summary>The tip is 14 beside the bumper's middle.</summary>
    [Theory]
    [InlineData("bumper_corner_ne", -1)]
    [InlineData("bumper_corner_nw", 1)]
    public void Nobody_hangs_on_the_tip_of_a_corner(string template, int way)
    {
        // Whether he catches on the tip depends on fractions of a unit, so about forty heights are
        // tried, 0.05 apart, each on a new stage.
        for (float below = 3; below < 5; below += 0.05f)
        {
            var stage = Table(template);
            stage.Steps(2);
            // His near edge starts 0.2 outside the tip, and the speed below drives him towards it
            // while he rises.
            stage.Player.Position = new Vector2(96 + way * (14 + stage.Player.halfWidth + 0.2f), 102 - below);
            stage.Player.rb.Velocity = new Vector2(-way * 150, 236);
            stage.Steps(100);
            Assert.True(stage.Player.Position.Y < 80, $"{below} below the tip: he hangs at {stage.Player.Position}");
        }
    }

    [Fact]
    public void Hits_in_the_middle_of_a_wobble_leave_it_its_own_size_and_look()
    {
        var stage = Table("bumper_bar");
        for (int i = 0; i < 3; i++)
        {
            // Without this the first hit would satisfy the second and third waits, and the bumper
            // would not be struck again in mid-wobble.
            stage.Sounds.Clear();
            Throw(stage, new(100, 110), new(0, -100));
        }
        var picture = stage.Scene.Find<BarBumper>()!.targetTweenTransform;
        Assert.Equal(1, picture.Get<SpriteRenderer>()!.Frame);
        // Takes him out of the bumper's reach, so that the wobble can run out undisturbed before
        // scale and frame are compared.
        stage.Player.Position = new Vector2(30, 25);
        stage.Steps(30);
        Assert.Equal((Vector2.One, 0), (picture.LocalScale, picture.Get<SpriteRenderer>()!.Frame));
    }

    [Theory]
    [InlineData("bumper_bar", 2)]
    [InlineData("bumper_bar_old", 1)]
    public void Who_stays_pressed_against_a_new_one_is_thrown_once_more(string template, int throws)
    {
        var stage = Table(template);
        Throw(stage, new(100, 110), new(0, -100));
        for (int step = 0; step < 70; step++)
        {
            // Wiping his speed and fixing X before each step undoes the throw, so he stays over
            // the bumper instead of flying off.
            stage.Player.rb.Velocity = default;
            stage.Player.Position = stage.Player.Position with { X = 100 };
            stage.Steps(1);
        }
        // The sounds were not cleared after Throw, so the first hit is part of the count: 2 means
        // one more throw during the 70 steps.
        Assert.Equal(throws, stage.Sounds.Count(sound => sound == "bumper_hit_1"));
    }

    [Theory]
    [InlineData("bumper_round")]
    [InlineData("bumper_bar")]
    [InlineData("flipper_right")]
    public void Pinball_things_never_crush(string template)
    {
        var stage = Table(template);
        stage.Player.Position = new Vector2(100, 86);
        stage.Steps(5);
        Assert.True(stage.Player.IsAlive());
    }

    /// <summary>
    /// The tap comes while he runs left after the hit, and the jump must keep that direction: X
    /// still negative, Y above 200.
    /// </summary>
    [Fact]
    public void Thrown_back_along_a_floor_he_jumps_the_way_he_now_runs()
    {
        var stage = Table("bumper_bar", "#P.......b...#\n##############");
        stage.StepsUntil(() => stage.Player.rb.Velocity.X < 0);
        stage.Steps(15);
        stage.Tap();
        stage.Steps(2);
        Assert.True(stage.Player.rb.Velocity is { X: < 0, Y: > 200 });
    }

    [Theory]
    [InlineData("bumper_bar")]
    [InlineData("bumper_bar_old")]
    public void One_row_above_his_floor_it_throws_him_back(string template)
    {
        var stage = Table(template, """
            #............#
            #............#
            #.......b....#
            #P...........#
            ##############
            """);
        // First he has to come near the bumper, whose cell begins at x 128. Then he must be left
        // of 60 within 40 steps, so merely stopping at it fails.
        stage.StepsUntil(() => stage.Player.Position.X > 115, atMost: 60);
        stage.StepsUntil(() => stage.Player.Position.X < 60, atMost: 40);
    }
}
