/*
 * Rides the balloon in a walled shaft: the player is dropped into the basket and carried up, and a
 * jump, a death or the balloon's sleep lets him out. Shaft builds the scene for each test, and
 * Board is the common way in, which waits until rising is set. Where the balloon has to fly
 * without him he is pinned in the left corner, parted by a wall from the hollow into which it
 * sinks.
 */
namespace Plinder.Tests;

public class HotAirBalloonTests
{
    /// <summary>
    /// The 18 repeated rows stand on three more drawn below them, each 16 units high, which puts
    /// the ceiling at 21 * 16 = 336.
    /// </summary>
    private const int ShaftRows = 18, Ceiling = (ShaftRows + 3) * 16;

    private static (Stage, HotAirBalloon) Shaft(Template template) => EnemyStage.With<HotAirBalloon>(template, $"""
        ##############
        {string.Concat(Enumerable.Repeat("#............#\n", ShaftRows))}
        #......E.....#
        #P.#......#..#
        ##############
        """);

    private static void Board(Stage stage, HotAirBalloon balloon)
    {
        stage.DropPlayer(balloon.Position + new Vector2(-5, 12));
        stage.StepsUntil(() => balloon.rising, 60);
    }

    [Fact]
    public void It_carries_him_to_the_ceiling_lets_him_jump_out_with_one_jump_left_and_sinks_back()
    {
        var (stage, balloon) = Shaft(HotAirBalloon.Template);
        Board(stage, balloon);
        float from = balloon.Position.Y;
        stage.Steps(50);
        Assert.InRange(balloon.Position.Y - from, 65, 70);
        stage.Steps(200);
        // The ride ends with the balloon 104 to 111 units below the ceiling, that is at a height
        // of 225 to 232, and with him still in the basket.
        Assert.InRange(Ceiling - balloon.Position.Y, 104, 111);
        Assert.InRange(Vector2.Distance(stage.Player.Position, balloon.Position), 0, 5);

        stage.Tap();
        stage.Steps(8);
        Assert.False(stage.Player.IsHeld || stage.Player.stuck || balloon.rising);
        Assert.Equal(1, stage.Player.jumpAllowance);
        Assert.True(stage.Player.Position.Y > balloon.Position.Y + 30);
        stage.PinPlayer(new Vector2(24, 24));
        stage.Steps(40);
        Assert.InRange(balloon.Get<Body>()!.Velocity.Y, -54, -50);
        stage.StepsUntil(() => balloon.Position.Y < 36);
    }

    [Theory]
    [InlineData(12)]
    [InlineData(15)]
    [InlineData(18)]
    public void Whose_rise_brushes_the_side_of_the_basket_still_lands_in_it(float startsBelow)
    {
        var (stage, balloon) = Shaft(HotAirBalloon.Template);
        balloon.Position += new Vector2(0, 100);
        // He starts 42 units to the left and a little below, then flies up and to the right, so he
        // meets the basket from its side. The balloon was lifted by 100 first to make room for
        // this.
        stage.DropPlayer(balloon.Position + new Vector2(-42, -startsBelow));
        stage.Player.ChangeDirectionVelocity(Player.Direction.RIGHT);
        stage.Player.rb.Velocity = new Vector2(stage.Player.HorizontalVelocity, 220);
        stage.StepsUntil(() => balloon.moving, 40);
    }

    [Fact]
    public void A_death_ends_the_ride_and_sends_it_home_and_one_that_sleeps_lets_go()
    {
        var (stage, balloon) = Shaft(HotAirBalloon.Template);
        var home = balloon.Position;
        Board(stage, balloon);
        stage.Steps(100);
        stage.Player.StartDeath(true);
        // No step runs between the death and this check, so StartDeath has to end the ride at
        // once.
        Assert.False(balloon.rising);
        stage.StepsUntil(() => stage.Player.respawning);
        // The way home is tied to the respawn: one step after it begins, the balloon must be
        // within a unit of its start.
        stage.Steps(1);
        Assert.InRange(Vector2.Distance(home, balloon.Position), 0, 1);

        stage.StepsUntil(stage.Player.IsAlive);
        Board(stage, balloon);
        // Switching the balloon off in mid-ride must free him too, or he would stay stuck to
        // something that no longer runs.
        balloon.Object.Active = false;
        stage.Steps(2);
        Assert.False(stage.Player.IsHeld || stage.Player.stuck || balloon.rising);
    }

    [Fact]
    public void The_soldier_flies_it_by_his_candle_and_once_he_is_dead_it_is_the_player_s()
    {
        var (stage, balloon) = Shaft(HotAirBalloon.WithSoldier);
        stage.PinPlayer(new Vector2(24, 24));
        stage.StepsUntil(() => balloon.soldier!.candleBurning);
        stage.Steps(100);
        Assert.InRange(balloon.Position.Y, 160, 175);
        Assert.Equal(balloon.Position.Y + 10, balloon.soldier!.Position.Y, 0.1f);

        balloon.soldier.Object.Strike(Attack.Pet);      // with his candle still alight
        stage.StepsUntil(() => balloon.Position.Y < 36, 250);
        // The soldier drops out of the stage, whose floor lies at 0, while the empty balloon comes
        // down and can be boarded.
        Assert.True(balloon.soldier.Position.Y < -100);
        Board(stage, balloon);
    }

    [Fact]
    public void Random_taps_never_crush_him_nor_leave_him_stuck_nor_lose_the_balloon()
    {
        var (stage, balloon) = Shaft(HotAirBalloon.Template);
        // The fixed seed repeats the same taps on each run, with waits of 2 to 59 steps between
        // them.
        var luck = new Random(3);
        int rides = 0;
        for (int tap = 0; tap < 200; tap++)
        {
            stage.Steps(luck.Next(2, 60));
            // Counts the taps that find the balloon rising. The check at the end rules out a run
            // in which he hardly ever got in.
            if (balloon.rising) rides++;
            stage.Tap();
            Assert.True(stage.Player.IsAlive());
            // He is stuck exactly while the balloon is rising or moving. A mismatch would mean
            // that he is caught outside a ride or loose within one.
            Assert.Equal(balloon.rising || balloon.moving, stage.Player.stuck);
            Assert.InRange(balloon.Position.Y, 34, Ceiling);
        }
        Assert.True(rides > 3);
    }
}
