/*
 * Checks wall flowers, which act when the player jumps off them: the blue ones shoot him away from
 * their wall without weight, the evil ones hold him and then kill him. Garden builds a stage from
 * a picture in which each sign is a flower facing one way, and JumpAt sets him beside a flower and
 * taps. The tests then follow his speed, his height and flowerEat through the flight or the bite.
 */
namespace Plinder.Tests;

public class WallFlowerTests
{
    private static Stage Garden(string picture)
    {
        var stage = new Stage(picture,
            Flower('^', "up"), Flower('>', "right"), Flower('<', "left"), Flower('v', "down"),
            Flower('M', "evil_up"), Flower(')', "evil_right"), Flower('(', "evil_left"), Flower('W', "evil_down"));
        stage.Listen();
        return stage;
    }

    private static (char, Func<SceneObject>) Flower(char sign, string name)
        => (sign, () => Template.Named("wall_flower_" + name)!.Build());

    private static void JumpAt(Stage stage, float x, float y)
    {
        (stage.Player.Position, stage.Player.rb.Velocity) = (new(x, y), default);
        // He needs these steps at the flower before the tap, so that the jump counts as one off
        // it.
        stage.Steps(2);
        stage.Tap();
        stage.Steps(1);
    }

    private const string Walls = """
        ##############
        #..v.....W...#
        #............#
        #>..........<#
        #............#
        #............#
        #)..........(#
        #............#
        #P..^M...M...#
        ##############
        """;

    /// <summary>
    /// Each start is close to the wall that carries the flower: the left wall's face is at 16, so
    /// 24.1 has his middle 8.1 from it, and 199.9 is as far from the right one at 208. The way out
    /// points from that wall into the room.
    /// </summary>
    [Theory]
    [InlineData(72, 24.1f, 0, 1)]
    [InlineData(80, 24.1f, 0, 1)]       // nearer to the evil one beside it
    [InlineData(24.1f, 104, 1, 0)]
    [InlineData(199.9f, 104, -1, 0)]
    [InlineData(56, 135, 0, -1)]
    public void A_jump_off_the_blue_one_is_a_shot_out_of_its_face(float x, float y, float wayX, float wayY)
    {
        var stage = Garden(Walls);
        JumpAt(stage, x, y);
        Assert.Single(stage.Sounds, "wallflower_launch");
        Assert.DoesNotContain("wallflower_eat", stage.Sounds);
        // Only the direction is compared, and any sideways part, such as his running speed, would
        // make it differ.
        Assert.Equal(new Vector2(wayX, wayY), stage.Player.rb.Velocity.Normalized());
        Assert.Equal(2, stage.Player.JumpAllowance);
    }

    [Fact]
    public void It_shoots_him_straight_up_beside_a_ledge_too()
    {
        var stage = Garden(string.Concat(Enumerable.Repeat("#.......#\n", 12)) + "#P.^^##.#\n#########");
        stage.StepsUntil(() => stage.Player.Position.X > 70);
        stage.Tap();
        stage.StepsUntil(() => stage.Player.rb.Velocity.Y > 600, 5);
        // His x is taken once the shot is under way, and must hold for eight steps although he was
        // running towards the ledge.
        float x = stage.Player.Position.X;
        stage.Steps(8);
        Assert.Equal(x, stage.Player.Position.X, 0.1f);
    }

    [Fact]
    public void What_throws_him_out_of_that_flight_gives_him_his_weight_back()
    {
        var stage = Garden(Walls);
        stage.Put("spring_up", 112, 112);
        JumpAt(stage, 24.1f, 104);
        stage.StepsUntil(() => stage.Player.rb.Velocity.Y > 400, 30);
        stage.Steps(2);
        // The spring gives 495 upwards. Without gravity that would still be 495 two steps later,
        // so 440 to 480 shows that he weighs again.
        Assert.InRange(stage.Player.rb.Velocity.Y, 440, 480);
    }

    [Fact]
    public void Shot_sideways_he_flies_level_through_a_cloud_to_the_other_wall_and_weighs_again_there()
    {
        var stage = Garden(Walls);
        // The cloud lies in the line of flight, and reaching x 195 within 15 steps shows that it
        // does not stop him.
        stage.Put("Autotile_cloud", 112, 112);
        JumpAt(stage, 24.1f, 108);
        float height = stage.Player.Position.Y;
        stage.StepsUntil(() => stage.Player.Position.X > 195, 15);
        Assert.Equal(height, stage.Player.Position.Y, 0.01f);
        // At the far wall the flight is over: he must drop more than 10 below its height.
        stage.StepsUntil(() => stage.Player.Position.Y < height - 10, 30);
    }

    [Fact]
    public void Who_dies_in_that_flight_does_not_sink()
    {
        var stage = Garden(Walls);
        JumpAt(stage, 24.1f, 104);
        stage.Steps(5);
        stage.Player.StartDeath(forceDeath: true);
        float height = stage.Player.Position.Y;
        // Runs for as long as he is dying and compares the height exactly before each step.
        for (; stage.Player.dying; stage.Steps(1)) Assert.Equal(height, stage.Player.Position.Y);
    }

    [Theory]
    [InlineData(148, 24.1f)]
    [InlineData(24.1f, 56)]
    [InlineData(199.9f, 56)]
    [InlineData(152, 135)]
    public void The_evil_one_holds_who_jumps_off_it_and_then_kills_him(float x, float y)
    {
        var stage = Garden(Walls);
        JumpAt(stage, x, y);
        Assert.True(stage.Player.flowerEat);
        // The bite takes 8 to 12 steps; dying sooner or later fails.
        Assert.InRange(stage.StepsUntil(() => stage.Player.dying), 8, 12);
        Assert.False(stage.Player.IsHeld || stage.Player.flowerEat);
    }

    [Fact]
    public void He_may_run_over_it_and_with_a_shield_he_runs_on_after_the_bite()
    {
        var stage = Garden(Walls);
        // Long enough for him to run over the evil flowers in the floor, which must sound but not
        // hurt him as long as he does not jump.
        stage.Steps(200);
        Assert.True(stage.Sounds.Contains("wallflower_trample") && stage.Player.IsAlive());

        stage.Player.isShieldActive = true;
        JumpAt(stage, 148, 24.1f);
        // With the shield the flower lets go in about the time in which it would have killed him,
        // and he must then run on by himself.
        stage.StepsUntil(() => !stage.Player.flowerEat, 15);
        stage.StepsUntil(() => stage.Player.Position.X > 190, 30);
        Assert.True(stage.Player.IsAlive() && stage.Player.AllowInput);
    }

    [Fact]
    public void One_that_loses_sight_of_its_catch_still_lets_go_and_one_that_sleeps_is_not_trampled()
    {
        var stage = Garden("#P.......M...#\n##############");
        var flower = stage.Scene.Find<WallFlowerEvil>()!;
        stage.StepsUntil(() => stage.Player.Position.X > 145);
        flower.Object.Active = false;
        // He still stands where the flower is, so only its being switched off can make it invalid.
        Assert.Null(stage.Player.GetCurrentValidWallFlower());

        flower.Object.Active = true;
        stage.Steps(1);
        stage.Player.doJump(true);
        // Without ray origins the flower can no longer detect him, yet the bite that has begun
        // must still end in his death.
        flower.checkPlayerRaysOrigin = [];
        stage.StepsUntil(() => stage.Player.dying, 15);
    }

    [Fact]
    public void Random_taps_never_leave_him_in_a_flower()
    {
        var stage = Garden(Walls);
        var flowers = stage.Scene.RootObjects.Where(root => root.Name.StartsWith("wall_flower")).ToArray();
        // More than 3 must come back, so a run that hardly meets a flower fails too.
        Assert.True(stage.TapAtRandom(seed: 1, frames: 6000, flowers) > 3);
    }
}
