/*
 * Checks the two things that hold the player until he taps: sticky blocks and yolk cannons. Sign
 * hands the stage a builder that also records what it makes, and Caught drops the player on the
 * first of these and steps until he is held. From there the tests tap, pause or kill him, and
 * check when he is let go, with what speed and with how many jumps.
 */
namespace Plinder.Tests;

public class StickyAndYolkCannonTests
{
    /// <summary>
    /// Filled while a Stage is constructed, since that is when the builders run; made[0] is
    /// therefore valid only after that.
    /// </summary>
    private readonly List<SceneObject> made = [];

    private (char, Func<SceneObject>) Sign(char sign, string template) => (sign, () => Make(template));

    private SceneObject Make(string template)
    {
        made.Add(Template.Named(template)!.Build());
        return made[^1];
    }

    /// <summary>The player is dropped on the thing, and held.</summary>
    private Stage Caught(string template, float x = 0, float y = 16, float speedX = 0)
    {
        var stage = new Stage("""
            #..........#
            #..........#
            #....C.....#
            #..........#
            #..........#
            #P.........#
            ############
            """, Sign('C', template));
        stage.Player.Position = made[0].Position + new Vector2(x, y);
        // Starting more than 20 below the thing he gets 300 upwards to reach it; from anywhere
        // else he simply falls or moves sideways.
        stage.Player.rb.Velocity = new Vector2(speedX, y < -20 ? 300 : 0);
        stage.StepsUntil(() => stage.Player.IsHeld, 20);
        return stage;
    }

    private bool LooksOut(string who) => made[0].GetAll<SpriteRenderer>().Exists(picture => picture.Name == who);

    /// <summary>
    /// The kind picks the barrel's direction: 3 is straight up, 6 straight down, 4 and 5 mostly to
    /// the right and left.
    /// </summary>
    [Theory]
    [InlineData(3, 0, 700)]
    [InlineData(4, 400, 150)]
    [InlineData(5, -400, 150)]
    [InlineData(6, 0, -500)]
    [InlineData(7, -282.8, 458.2)]
    [InlineData(8, 327.7, 517.1)]
    public void A_fixed_cannon_fires_him_along_its_barrel_with_both_jumps(int kind, float x, float y)
    {
        var stage = Caught("trap_yolk_cannon_" + kind);
        stage.Steps(20);
        stage.Scene.Pointer.Press(0.5f, 0.3f);
        // Ends on the shot for every kind, as the slowest, (400, 150), is about 427 long.
        stage.StepsUntil(() => stage.Player.rb.Velocity.Length() > 300, 5);

        Assert.Equal(x, stage.Player.rb.Velocity.X, 0.1f);
        Assert.Equal(y, stage.Player.rb.Velocity.Y, 0.1f);
        stage.Steps(4);
        Assert.Equal(2, stage.Player.jumpAllowance);
    }

    [Fact]
    public void A_cannon_right_above_a_floor_fires_him_as_straight_up_as_any_and_he_rolls()
    {
        // Twenty empty rows give 320 units of free height, so he can pass 200 without meeting a
        // ceiling.
        var stage = new Stage(string.Concat(Enumerable.Repeat("#..........#\n", 20)) + "#P.........#\n############");
        var cannon = stage.Put("trap_yolk_cannon_3", 96, 32);
        stage.StepsUntil(() => stage.Player.IsHeld, 100);
        stage.Steps(10);
        stage.Tap();
        stage.StepsUntil(() => stage.Player.Position.Y > 200, 60);

        Assert.Equal(cannon.Position.X, stage.Player.Position.X, 1f);
        Assert.Equal("hero.roll", stage.Player.playerRenderer.Name);
    }

    [Fact]
    public void Whoever_is_in_the_cannon_looks_out_of_it()
    {
        var stage = Caught("trap_yolk_cannon_3");
        // Changed after he was caught, so the cannon must show his present picture and not one
        // remembered from the catch.
        stage.Player.jumpSprites[0] = new("nori.jump");
        stage.Steps(30);
        Assert.True(LooksOut("nori.jump"));
        stage.Pause(true);
        stage.Player.jumpSprites[0] = new("hero.jump");
        stage.Scene.RunFrame();
        Assert.True(LooksOut("hero.jump"));         // he was chosen while the climb rested
        stage.Pause(false);
        stage.Tap();
        stage.Steps(4);
        Assert.False(LooksOut("hero.jump"));
    }

    [Fact]
    public void Who_dies_while_the_cannon_gulps_does_not_look_out_of_it()
    {
        var stage = Caught("trap_yolk_cannon_3");
        stage.Player.jumpSprites[0] = new("nori.jump");
        stage.Player.StartDeath(true);
        // Death must free him at once, before another step runs.
        Assert.False(stage.Player.IsHeld);
        // Checked after each step, because a face that showed only for a moment would escape a
        // single check at the end.
        for (int step = 0; step < 40; step++)
        {
            stage.Steps(1);
            Assert.False(LooksOut("nori.jump"));
        }
    }

    [Theory]
    [InlineData("trap_yolk_cannon_1")]
    [InlineData("sticky_block")]
    public void Only_a_new_tap_that_is_meant_for_the_game_frees_him_and_it_costs_no_jump(string template)
    {
        var stage = Caught(template);
        // Three inputs must not free him: a press made right at the catch and kept down for 20
        // steps, a tap at height 0.8, and a tap during a pause. Only the plain tap after them
        // counts.
        stage.Scene.Pointer.Press(0.5f, 0.3f);
        stage.Steps(20);
        stage.Scene.Pointer.Release();
        stage.Steps(2);
        stage.Tap(y: 0.8f);
        stage.Pause(true);
        stage.Tap();
        stage.Pause(false);
        stage.Steps(5);
        Assert.True(stage.Player.IsHeld);

        stage.Tap();
        stage.Steps(4);
        Assert.False(stage.Player.IsHeld);
        // After the cannon he has both jumps, after the sticky block one.
        Assert.Equal(template == "sticky_block" ? 1 : 2, stage.Player.jumpAllowance);
    }

    [Fact]
    public void Whom_a_wall_keeps_in_the_cannon_can_jump_again_after_the_shot()
    {
        var stage = new Stage("""
            #P#.....#
            #.#.....#
            #.#.....#
            #########
            """);
        // Kind 6 fires straight down, and here the floor is right below it in a shaft one cell
        // wide, so the shot cannot carry him away. He must still get his input back within 40
        // steps.
        stage.Put("trap_yolk_cannon_6", 24, 34);
        stage.StepsUntil(() => stage.Player.IsHeld, atMost: 60);
        stage.Steps(10);
        stage.Tap();
        stage.StepsUntil(() => stage.Player.AllowInput, atMost: 40);
    }

    /// <summary>
    /// The starts at -12 and 28 are both 20 from the block's middle, which is 8 to the right of its
    /// position; the third is on top. From a side he must leave against the speed he came with.
    /// </summary>
    [Theory]
    [InlineData(-12, -6, 115, -115)]
    [InlineData(28, -6, -115, 115)]
    [InlineData(8, 12, 0, 115)]
    public void He_stays_where_he_stuck_and_jumps_away_from_there(float x, float y, float speed, float away)
    {
        var stage = Caught("sticky_block", x, y, speed);
        var place = stage.Player.Position;
        stage.Steps(100);
        // Exact equality: over 100 steps he may not sink or drift at all.
        Assert.Equal(place, stage.Player.Position);
        Assert.NotNull(StickyBlock.lastStickyBlockInstance);

        stage.Tap();
        stage.Steps(8);
        Assert.Equal(away, stage.Player.rb.Velocity.X);
        Assert.True(stage.Player is { AllowInput: true, stuck: false } && stage.Player.Position.Y > place.Y + 30);
        // The field is static and outlives the stage, so it must be empty again once he has left.
        Assert.Null(StickyBlock.lastStickyBlockInstance);
    }

    [Fact]
    public void Whatever_happens_jelly_and_cannons_let_him_go()
    {
        var stage = new Stage("""
            ############
            #..SSS.....#
            #......2...#
            #..........#
            #....1.....#
            #......78..#
            #..4.......#
            #P...S...S.#
            ############
            """, [Sign('S', "sticky_block"), .. "12478".Select(kind => Sign(kind, "trap_yolk_cannon_" + kind))]);
        // The list is copied after the stage is built, so it holds all the blocks and cannons of
        // the picture.
        Assert.InRange(stage.TapAtRandom(seed: 1, frames: 10_000, [.. made]), 50, int.MaxValue);
    }
}
