/*
 * Follows a clock that paces, shoots out an arm of links on the tick and draws it in on the tick
 * off. Clock puts one on a stage and waits until it walks, so the tests start after its
 * appearance; Bridge then measures the arm by its colliders. ClockworkTime is switched by static
 * calls, which is how the tests set the arm going without touching the clock.
 */
namespace Plinder.Tests;

public class CuckooClockTests
{
    private static EnemyOnStage<CuckooClock> Clock(string key, string row, string floor = "##############")
    {
        var on = new EnemyOnStage<CuckooClock>(Template.Named(key)!, $"#............#\n#............#\n{row}\n{floor}");
        on.Stage.StepsUntil(() => on.Enemy.currentState == CuckooClock.State.WALK);
        on.Stage.Steps(2);
        return on;
    }

    /// <summary>
    /// A link counts while its collider is on and solid, so a drawn-in arm gives an empty list.
    /// </summary>
    private static List<Collider> Bridge(CuckooClock clock)
        => clock.birdParent.GetAll<Collider>().FindAll(collider => collider.On && !collider.IsTrigger);

    /// <summary>
    /// The clock at 56 finds no wall near and stops at 6 links. The one at 152 ends after 4 at the
    /// wall's face, 208, and the left-handed one after 2 at the other wall's face, 16.
    /// </summary>
    [Theory]
    [InlineData("CuckooClockStaticRight", "#..E.........#", 6, 52, 146)]
    [InlineData("CuckooClockStaticRight", "#........E...#", 4, 148, 208)]
    [InlineData("CuckooClockStaticLeft", "#..E.........#", 2, 16, 60)]
    public void Its_arm_reaches_to_the_wall_or_as_far_as_it_can_until_the_tick_off(
        string key, string row, int links, float left, float right)
    {
        var on = Clock(key, row);
        ClockworkTime.TickOn();
        on.Stage.Steps(65);
        Assert.Equal(links, on.Enemy.activeTiles);
        Assert.Equal(left, Bridge(on.Enemy).Min(link => link.Min.X), 0.1f);
        Assert.Equal(right, Bridge(on.Enemy).Max(link => link.Max.X), 0.1f);
        Assert.Contains("cuckooclock_open", on.Stage.Sounds);

        ClockworkTime.TickOff();
        // The arm needs some steps to draw in, and the clock must then be back in its walk.
        on.Stage.Steps(35);
        Assert.Empty(Bridge(on.Enemy));
        Assert.Equal(CuckooClock.State.WALK, on.Enemy.currentState);
    }

    [Fact]
    public void It_paces_between_a_wall_and_a_ledge_without_turning_round()
    {
        var on = Clock("CuckooClockLeft", "#..E.........#", "#####........#");
        var places = on.Watch(450, clock => clock.Position);
        // The wall ends at 16 and the floor at 80, so it turns about 8 short of either.
        Assert.InRange(places.Min(place => place.X), 24, 27);
        Assert.InRange(places.Max(place => place.X), 72, 76);
        Assert.All(places, place => Assert.Equal(places[0].Y, place.Y, 0.2f));
        // It goes both ways with its face unchanged; a flipped scale would turn its arm to the
        // other side.
        Assert.Equal(1, on.Enemy.Object.LocalScale.X);
    }

    [Fact]
    public void Its_side_turns_him_back_and_its_roof_kills()
    {
        var on = Clock("CuckooClockStaticRight", "#......E.....#");
        on.Touch();
        on.Stage.Steps(6);
        // His speed must have changed sign: he is thrown back to the left and lives.
        Assert.True(on.Player is { dying: false, currentHorizontalVelocity: < 0 });
        on.Stomp();
        Assert.True(on.Player.dying);
    }

    [Fact]
    public void One_that_he_runs_into_as_it_appears_stays_where_it_stands()
    {
        // Built by hand because Clock would wait until the appearance is over, and he has to run
        // into it before that.
        var clock = Template.Named("CuckooClockStaticRight")!.Build().Get<CuckooClock>()!;
        var stage = new Stage("#P.....E.....#\n##############", ('E', () => clock.Object));
        stage.Steps(42);
        stage.Player.Position = new(20, stage.Player.Position.Y);
        stage.Player.currentHorizontalVelocity = 115;
        stage.Steps(70);
        // Column 7 has its middle at 120, so his run has not pushed it at all.
        Assert.Equal(120, clock.Position.X);
    }

    /// <summary>
    /// With 0 he stands in the arm's way from the start and the bird hits him; after 60 steps it
    /// has darted already, and he may stand in the same place.
    /// </summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(60, false)]
    public void The_bird_kills_only_while_it_darts_out(int stepsUntilHeComes, bool dies)
    {
        var on = Clock("CuckooClockStaticRight", "#........E...#");
        ClockworkTime.TickOn();
        on.Stage.Steps(stepsUntilHeComes);
        on.HoldPlayerAt(new(196, 24.2f));
        on.Stage.Steps(50);
        Assert.Equal(dies, on.Player.dying);
    }
}
