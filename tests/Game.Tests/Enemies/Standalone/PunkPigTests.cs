/*
 * Puts the player at measured offsets from the punk pig and watches whether it lunges, how it
 * flies and how it paces afterwards. Set gives it a floor that runs from a ledge at column 2 to a
 * wall at column 12; the last test draws a shelf of its own. Where the test goes on after the
 * lunge he is invulnerable, so that a hit does not kill him.
 */
namespace Plinder.Tests;

public class PunkPigTests
{
    private static (Stage, PunkPig) Set() => EnemyStage.With<PunkPig>(PunkPig.Template, """
        .......E....#.......P#
        ..####################
        """);

    /// <summary>
    /// The cases bracket its reach: 70 units sideways is near enough and 80 is not, and he may be
    /// 30 above at a distance of 45 but not 40 above at 20.
    /// </summary>
    [Theory]
    [InlineData(-70, -8, true)]
    [InlineData(80, -8, false)]
    [InlineData(45, 30, true)]
    [InlineData(20, 40, false)]
    [InlineData(40, -40, false)]
    public void It_lunges_at_who_is_near_and_beside_it(float x, float y, bool lunges)
    {
        var (stage, pig) = Set();
        stage.PinPlayer(pig.Position + new Vector2(x, y));
        stage.Steps(1);
        Assert.Equal(lunges, pig.state == PunkPig.STATE.JUMPING);
        if (lunges) stage.StepsUntil(() => stage.Player.dying, 25);
    }

    [Fact]
    public void It_keeps_its_way_in_the_air_and_afterwards_only_paces_between_wall_and_ledge()
    {
        var (stage, pig) = Set();
        stage.Player.invulnerable = true;
        stage.PinPlayer(pig.Position + new Vector2(50, 40));
        for (int step = 0; step < 40; step++)
        {
            stage.Steps(1);
            Assert.True(pig.goingRight);
        }
        stage.StepsUntil(() => !pig.goingRight);
        // The wall stands at 192 and the floor ends at 32, so the pig turns 10 to 16 units short
        // of either.
        Assert.InRange(pig.Position.X, 176, 181);
        stage.StepsUntil(() => pig.goingRight);
        Assert.InRange(pig.Position.X, 42, 47);
        // He is still pinned where he was, yet the pig stays in RECOVERING and does not lunge
        // again.
        Assert.Equal(PunkPig.STATE.RECOVERING, pig.state);
    }

    [Fact]
    public void After_a_lunge_off_its_floor_it_trots_on_where_it_lands()
    {
        var (stage, pig) = EnemyStage.With<PunkPig>(PunkPig.Template, """
            #...........P
            #.....E......
            #...########.
            #...########.
            #==..........
            """);
        stage.Player.invulnerable = true;
        // This is just past the left edge of the shelf at 64, so the lunge carries the pig over it
        // and down to the '=' in columns 1 and 2.
        stage.PinPlayer(new Vector2(49, 52));
        stage.StepsUntil(() => pig.state == PunkPig.STATE.RECOVERING);
        stage.PinPlayer(new Vector2(200, 200));
        stage.StepsUntil(() => pig.Position.X < 40, 40);
        // The surface here is at 16 against 48 on the shelf, so this height means that it walks on
        // the lower floor.
        Assert.InRange(pig.Position.Y, 32, 33);
    }
}
