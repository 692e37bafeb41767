/*
 * Checks when Cupid shoots, what stops him, and that he then flies on along his path. Set pins the
 * player first, because being in sight or hidden decides whether an aim begins.
 */
namespace Plinder.Tests;

public class CupidTests
{
    /// <summary>
    /// The floor lies between heights 16 and 32, so the first place is below it and out of his
    /// sight, and the second just above it.
    /// </summary>
    private static readonly Vector2 hidden = new(100, -40), inSight = new(30, 40);

    private static (Stage, Cupid) Set(Vector2 player)
    {
        var (stage, cupid) = EnemyStage.With<Cupid>(Cupid.Template, """
            #......E.....#
            #............#
            #............#
            #............#
            ##############
            .......P......
            """);
        stage.PinPlayer(player);
        return (stage, cupid);
    }

    [Theory]
    [InlineData(30, 40)]
    [InlineData(190, 40)]
    [InlineData(60, 170)]
    [InlineData(125, 170)]
    public void His_arrow_finds_who_stays_in_sight(float x, float y)
    {
        var (stage, _) = Set(new Vector2(x, y));
        Assert.InRange(stage.StepsUntil(() => stage.Sounds.Contains("arrow_fire")), 74, 79);
        stage.StepsUntil(() => stage.Player.dying, 30);
    }

    /// <summary>
    /// The shot comes at 74 to 79 steps. Hiding at 60 still prevents it, at 70 no longer, while a
    /// death at 70 does.
    /// </summary>
    [Theory]
    [InlineData(60, false, false)]
    [InlineData(70, false, true)]
    [InlineData(70, true, false)]
    public void Hiding_stops_the_shot_until_his_aim_is_fixed_and_his_death_always(int steps, bool killed, bool shoots)
    {
        var (stage, cupid) = Set(inSight);
        stage.Steps(steps);
        if (killed) cupid.Object.Strike(Attack.Pet);
        else stage.PinPlayer(hidden);
        stage.Steps(60);
        Assert.Equal(shoots, stage.Sounds.Contains("arrow_fire"));
    }

    [Fact]
    public void He_flies_on_from_where_he_stopped_to_shoot()
    {
        var (stage, cupid) = Set(hidden);
        var path = cupid.Get<OnPath>()!.path = new HalvernPath();
        path.addPoint(new Vector2(30, 100));
        path.addPoint(new Vector2(190, 100));
        stage.Player.invulnerable = true;
        stage.Steps(50);
        var stop = cupid.Position;
        stage.PinPlayer(inSight);
        stage.StepsUntil(() => cupid.state == Cupid.STATE.FIRING);
        stage.StepsUntil(() => cupid.state == Cupid.STATE.IDLE);
        stage.Steps(10);
        // Ten steps carry him 6 to 10. Had his path run on while he aimed, he would be far beyond
        // that.
        Assert.InRange(cupid.Position.X - stop.X, 6, 10);
    }
}
