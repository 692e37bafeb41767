/*
 * Checks flippers, which throw the player when the screen is tapped while he is at them. Table
 * builds a stage with one flipper and lets it settle; At also places the player and runs two
 * steps, so he is in touch with it before the test taps. The tests then tell a throw from an
 * ordinary jump by his upward speed.
 */
namespace Plinder.Tests;

public class FlipperTests
{
    /// <summary>A lying flipper's top is at 80, from 80 to 144; a hanging one's faces are at 80 and 96.</summary>
    private static Stage Table(string template)
    {
        var stage = new Stage("""
            ##############
            #............#
            #............#
            #............#
            #............#
            #....f.......#
            #............#
            #............#
            #P...........#
            ##############
            """, ('f', () => Template.Named(template)!.Build()));
        stage.Steps(2);
        return stage;
    }

    private static Stage At(string template, float x, float y, float vx)
    {
        var stage = Table(template);
        (stage.Player.Position, stage.Player.rb.Velocity) = (new(x, y), new(vx, 0));
        stage.Steps(2);
        return stage;
    }

    /// <summary>
    /// The throw adds 200 sideways on a lying flipper, and the sign depends on where he stands, not
    /// on which flipper it is: at 76 he gets 115 - 200 = -85, at 138 he gets 115 + 200 = 315. The
    /// hanging ones throw him away from the face he touches.
    /// </summary>
    [Theory]
    [InlineData("flipper_right", 76, 88.1f, 115, -85, 600)]
    [InlineData("flipper_right", 138, 88.1f, 115, 315, 600)]
    [InlineData("flipper_left", 76, 88.1f, 115, -85, 600)]
    [InlineData("flipper_left", 138, 88.1f, 115, 315, 600)]
    [InlineData("flipper_vertical_right", 105, 60, -115, 260, 520)]
    [InlineData("flipper_vertical_left", 71, 60, 115, -260, 520)]
    public void A_tap_throws_him_in_place_of_a_jump(string template, float x, float y, float vx, float outX, float outY)
    {
        var stage = At(template, x, y, vx);
        stage.Tap();
        stage.Steps(2);
        Assert.Equal(outX, stage.Player.rb.Velocity.X, 1f);
        // Up to 70 less than the full throw is accepted, as two steps pass between the tap and
        // this reading.
        Assert.InRange(stage.Player.rb.Velocity.Y, outY - 70, outY);
        Assert.Equal(1, stage.Player.JumpAllowance);
    }

    [Theory]
    [InlineData(98, true)]
    [InlineData(115, false)]
    [InlineData(52, false)]
    public void The_swing_catches_only_who_is_just_above_it(float y, bool thrown)
    {
        var stage = At("flipper_right", 100, y, 0);
        stage.Tap();
        stage.Steps(2);
        // A limit of 400 lies between the two cases: a throw leaves at least 530 here, an ordinary
        // jump at most 370.
        Assert.Equal(thrown, stage.Player.rb.Velocity.Y > 400);
    }

    [Fact]
    public void A_press_in_a_pause_throws_nobody_and_off_the_paddle_he_jumps_again()
    {
        var stage = At("flipper_right", 110, 88.1f, 115);
        stage.Pause(true);
        stage.Tap();
        stage.Pause(false);
        Assert.Equal(0, stage.Player.rb.Velocity.Y);

        // He has run off the paddle's end and is down near the floor, so the next tap must give an
        // ordinary jump.
        stage.StepsUntil(() => stage.Player.Position.Y < 30);
        stage.Tap();
        stage.Steps(1);
        Assert.InRange(stage.Player.rb.Velocity.Y, 300, 370);
    }

    [Fact]
    public void Among_flippers_and_bumpers_random_taps_never_wedge_him()
    {
        var stage = new Stage("""
            ##############
            #............#
            #............#
            #v...o......w#
            #............#
            #............#
            #............#
            #c.......b...#
            #............#
            #............#
            #f.........P.#
            ##############
            """, Thing('f', "flipper_right"), Thing('v', "flipper_vertical_right"), Thing('w', "flipper_vertical_left"),
            Thing('o', "bumper_round"), Thing('c', "bumper_corner_sw"), Thing('b', "bumper_bar"));
        stage.TapAtRandom(seed: 1, frames: 6000);
        // Shows that the random taps brought him to a bumper at all; a run that never reached one
        // would prove little.
        Assert.Contains("bumper_hit_2", stage.Sounds);

        static (char, Func<SceneObject>) Thing(char sign, string name) => (sign, () => Template.Named(name)!.Build());
    }
}
