/*
 * Runs blocks and clouds in small drawn stages, where a character is a cell of 16 pixels and the
 * lowest row starts at height 0. Sign ties a character to a template and Stage builds the scene
 * from the drawing. The tests then move time on in fixed steps, about 50 to the second, and read
 * positions, colliders and sounds. Where a plain run would not bring the player to the right spot,
 * the test sets his position itself.
 */
namespace Plinder.Tests;

public class BlockTests
{
    /// <summary>
    /// The template is looked up and built at each call, so a sign that is drawn several times can
    /// give separate objects.
    /// </summary>
    private static (char, Func<SceneObject>) Sign(char sign, string name) => (sign, () => Template.Named(name)!.Build());

    [Fact]
    public void A_head_breaks_a_block_and_feet_do_not()
    {
        var stage = new Stage("""
            #............#
            #.P..........#
            #bbbbbbbbbbbb#
            #............#
            #............#
            ##############
            """, Sign('b', "break_block"));
        stage.Steps(60);
        Assert.DoesNotContain("break_block", stage.Sounds);
        // The blocks span heights 48 to 64 and his middle is 8 above his feet, so about 72 means
        // that he still stands on them.
        Assert.InRange(stage.Player.Position.Y, 71, 73);

        // Height 24 is the floor's top at 16 plus his 8, which puts him beneath the blocks.
        stage.Player.Position = new Vector2(100, 24);
        stage.Steps(5);
        stage.Tap();
        stage.StepsUntil(() => stage.Sounds.Contains("break_block"));
        var broken = stage.Scene.FindAll<BreakBlock>().Where(b => !b.col.On).ToList();
        Assert.NotEmpty(broken);
        Assert.True(broken[0].leftPart.Get<Body>()!.Velocity.X < 0);
        stage.Steps(120);
        Assert.False(broken[0].leftPart.Active, "the halves are gone");
        broken[0].Reset();
        Assert.True(broken[0].col.On && broken[0].sRenderer.Visible);
    }

    [Fact]
    public void Colours_take_turns_with_each_jump_and_never_close_around_him()
    {
        var stage = new Stage("""
            #.......#
            #.......#
            #.......#
            #.bbb...#
            #.P.....#
            #########
            """, Sign('b', "block_blue"));
        var block = stage.Scene.Find<ABElement>()!;
        Assert.False(block.collisionBox.On);
        Assert.Equal(Layers.IgnoreRaycast, block.Object.Layer);
        stage.Player.Position = new Vector2(48, 40);        // half in the hollow row
        stage.Player.rb.Velocity = default;
        stage.Steps(1);
        stage.Tap();
        stage.Steps(1);
        Assert.True(stage.Player.isABSolid);
        // The colour has already switched, but the block stays hollow until his overlap with it is
        // over; the count of blue overlaps is back at 0 by the time the collider goes on.
        Assert.False(block.collisionBox.On, "he is inside");
        stage.StepsUntil(() => block.collisionBox.On);
        Assert.Equal(0, stage.Player.OverlappingBlue);
        Assert.Equal(Layers.CloudPlatform, block.Object.Layer);
    }

    [Fact]
    public void A_thin_cloud_drops_a_second_after_the_first_step_on_it_and_comes_back()
    {
        var stage = new Stage("""
            #....P..#
            #.......#
            #....c..#
            #.......#
            #.......#
            #.......#
            #########
            """, Sign('c', "falling_cloud"));
        var cloud = stage.Scene.Find<MovingCloud>()!;
        float rest = cloud.Position.Y;
        stage.StepsUntil(() => stage.Player.bottomColliding);
        Assert.InRange(stage.StepsUntil(() => cloud.Position.Y < rest), 48, 54);
        stage.Steps(100);
        Assert.True(cloud.Position.Y < rest - 200);
        // The comparison is exact, so the cloud has to be put back at its very starting height,
        // not just near it.
        Assert.InRange(stage.StepsUntil(() => cloud.Position.Y == rest), 140, 160);
    }

    [Fact]
    public void A_riding_cloud_takes_him_along()
    {
        var stage = new Stage("""
            #.............#
            #.............#
            #......c......#
            #.............#
            #.............#
            #P............#
            ###############
            """, Sign('c', "moving_cloud"));
        var rider = stage.Scene.Find<MovingCloud>()!.Get<OnPath>()!;
        // The drawing gives the cloud no path, so it gets one here, and init runs after the points
        // are in.
        rider.path = new HalvernPath();
        rider.path.processPoints("[7,2]>[7,0]", 7);
        rider.init();
        stage.Steps(20);        // it has puffed up
        stage.Player.Position = rider.Position + new Vector2(-8, 10);
        stage.Steps(3);
        float before = stage.Player.Position.Y;
        stage.Steps(5);
        // Five steps lift him by 3.5, or 0.7 a step; the last argument is a tolerance in pixels.
        Assert.Equal(before + 3.5f, stage.Player.Position.Y, 0.5f);
    }
}
