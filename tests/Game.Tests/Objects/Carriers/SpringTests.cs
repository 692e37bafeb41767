/*
 * Checks how springs throw the player who runs or falls onto them. Hall puts one spring on a floor
 * in his path, and the tests wait for or look for the "spring" sound to know that it has thrown
 * him.
 */
namespace Plinder.Tests;

public class SpringTests
{
    private static Stage Hall(string template) => new("""
        #............#
        #............#
        #.P.....s....#
        ##############
        """, ('s', () => Template.Named(template)!.Build()));

    [Theory]
    [InlineData("spring_up", 120, 495)]
    [InlineData("spring_right", 160, 300)]
    [InlineData("spring_left", -160, 300)]
    [InlineData("spring_down", 0, -100)]
    public void It_throws_the_way_it_points_and_gives_the_jumps_back(string template, float x, float y)
    {
        var stage = Hall(template);
        stage.Player.JumpAllowance = 0;
        stage.StepsUntil(() => stage.Sounds.Contains("spring"));
        // Compared exactly, in the step in which the sound is first heard, before gravity or
        // running can change the speed.
        Assert.Equal(new Vector2(x, y), stage.Player.rb.Velocity);
        Assert.Equal(2, stage.Player.JumpAllowance);
    }

    [Fact]
    public void It_also_throws_who_lands_right_beside_it()
    {
        // Ten landing places, one unit apart, all short of the spring's cell at x 144.
        for (float x = 100; x < 110; x++)
        {
            var stage = Hall("spring_up");
            stage.Steps(5);
            stage.Player.Position = new Vector2(x, 50);
            stage.Player.rb.Velocity = new Vector2(115, -100);
            stage.Steps(20);
            Assert.Contains("spring", stage.Sounds);
        }
    }

    [Fact]
    public void It_rests_after_a_throw_and_turns_with_the_block_that_carries_it()
    {
        var stage = Hall("spring_down");
        stage.StepsUntil(() => stage.Sounds.Contains("spring"));
        stage.Steps(10);
        // Fails if the spring fires again within ten steps of the first throw.
        Assert.Single(stage.Sounds, "spring");
        var spring = stage.Scene.Find<Spring>()!;
        spring.Object.Broadcast("SetDirection", 90f);
        spring.Object.Broadcast("SetDirection", 90f);
        // The spring began pointing down, and after two messages of 90 it must point straight up.
        Assert.Equal(new Vector2(0, 1), spring.direction);
    }
}
