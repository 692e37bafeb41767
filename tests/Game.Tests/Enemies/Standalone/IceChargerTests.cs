/*
 * Drives the ice charger through its charge, its daze and its meetings with the player. Set draws
 * a corridor whose left end is a wall or a drop, with the player shut in behind a wall on the
 * right until a test pins him elsewhere. The states imported here are waited for in turn, and the
 * step counts that StepsUntil returns fix how long they last. KillEnemy only dazes the charger,
 * which neb.isDizzy shows.
 */
using static Plinder.IceCharger.STATE;

namespace Plinder.Tests;

public class IceChargerTests
{
    private static (Stage, IceCharger) Set(char leftEnd) => EnemyStage.With<IceCharger>(IceCharger.Template, $"""
        {leftEnd}.........E.#.P.#
        #################
        """);

    [Fact]
    public void It_charges_into_a_wall_pulls_itself_out_and_turns_at_that_wall()
    {
        var (stage, charger) = Set('#');
        stage.Steps(1);
        // The charge is started by hand because the player is behind the wall. It then takes about
        // 40 steps of waiting, 13 to full speed, about 75 stuck and 7 to pull out.
        charger.ChargeWait();
        Assert.InRange(stage.StepsUntil(() => charger.state == CHARGING), 39, 41);
        Assert.Equal(13, stage.StepsUntil(() => charger.rb.Velocity.X == -300));
        stage.StepsUntil(() => charger.state == STUCK, 30);
        Assert.InRange(stage.StepsUntil(() => charger.state == UNSTUCK), 74, 77);
        Assert.Equal(7, stage.StepsUntil(() => charger.state == LEFT));
        Assert.False(charger.canCharge);
        stage.StepsUntil(() => charger.state == RIGHT, 60);
        Assert.Equal(["stomp", "charger_retract1", "charger_retract2"], stage.Sounds);
    }

    [Fact]
    public void It_runs_down_who_stands_ahead_and_stops_at_the_ledge()
    {
        var (stage, charger) = Set('.');
        // Column 3 lies between the charger and the open left end, so it reaches him before it
        // comes to the ledge.
        stage.PinPlayer(new Vector2(60, 24));
        stage.StepsUntil(() => stage.Player.dying, 75);
        stage.StepsUntil(() => charger.state == WOBBLING, 30);
        stage.StepsUntil(() => charger.state == RIGHT, 50);
        // The floor begins at 0, so the charger turns just short of the edge, and its height shows
        // that it has not gone over.
        Assert.InRange(charger.Position.X, 1, 8);
        Assert.Equal(32, charger.Position.Y, 0.5f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]      // as heavy as before
    public void It_kills_whoever_jumps_into_it_from_below_and_walks_on(bool afterDaze)
    {
        var (stage, charger) = EnemyStage.With<IceCharger>(IceCharger.Template, """
            #.....E......#
            #============#
            #............#
            #............#
            #.....P......#
            ##############
            """);
        stage.Steps(20);
        if (afterDaze)
        {
            // The daze is left to run out first, to show that the charger is afterwards no easier
            // to lift or turn.
            stage.Player.KillEnemy(charger.Object);
            stage.StepsUntil(() => !charger.neb.isDizzy);
        }
        stage.Player.Position = charger.Position - new Vector2(0, 30);
        stage.Player.rb.Velocity = new Vector2(0, 330);
        float height = charger.Position.Y;
        int way = charger.Facing;
        stage.StepsUntil(() => stage.Player.dying, 20);
        // For 50 steps after the touch it must keep its facing and rise by less than 2 units.
        for (int step = 0; step < 50; step++, stage.Steps(1))
            Assert.True(charger.Facing == way && charger.Position.Y - height < 2);
    }

    [Fact]
    public void Blows_in_every_step_give_one_daze_in_which_it_is_harmless_and_then_it_hurts_again()
    {
        var (stage, charger) = Set('#');
        string tag = charger.Tag;
        for (int step = 0; step < 50; step++)
        {
            stage.Player.KillEnemy(charger.Object);
            stage.Steps(1);
        }
        Assert.Single(stage.Scene.FindAll<DizzyStars>());
        // He is pinned right into the dazed charger, where contact for ten steps must not kill
        // him.
        stage.PinPlayer(charger.Position + new Vector2(0, -8));
        stage.Steps(10);
        Assert.True(stage.Player.IsAlive());

        stage.PinPlayer(new Vector2(60, 24));
        // The count starts after the blows and the ten steps of contact, so it measures the rest
        // of the daze and not its whole length.
        Assert.InRange(stage.StepsUntil(() => !charger.neb.isDizzy), 215, 235);
        Assert.Equal(tag, charger.Tag);
        stage.StepsUntil(() => stage.Player.dying, 75);
    }

    [Fact]
    public void The_end_of_his_protection_does_not_arm_a_dazed_one()
    {
        var (stage, charger) = Set('#');
        stage.PinPlayer(charger.Position + new Vector2(0, -8));
        stage.Player.StartShieldInvulnerable();
        stage.StepsUntil(() => charger.Object.Layer == Layers.passableEnemy, 5);
        // The shield has already made the charger passable when the blow falls, so it runs out
        // during the daze. Its end must not make the charger deadly to the player pinned inside
        // it.
        stage.Player.KillEnemy(charger.Object);
        stage.StepsUntil(() => !stage.Player.IsShieldActive());
        stage.Steps(5);
        Assert.True(charger.neb.isDizzy && stage.Player.IsAlive());
    }
}
