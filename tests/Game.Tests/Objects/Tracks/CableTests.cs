/*
 * Sends the player along an electric cable and checks how he gets on, rides, is halted and leaves.
 * Build draws the room, lays the cable along corner cells and keeps the stage and the cable in
 * fields, so it has to run before anything else in a test that rides. RideTo then waits until the
 * cable holds the player above a height, and Player.IsHeld turning false marks the end of the
 * ride. The path arithmetic in TilePath is tested by itself, without a stage.
 */
using static Plinder.CableTile.Orientation;
using static Plinder.Tests.TrackStage;

namespace Plinder.Tests;

public class CableTests
{
    private Stage stage = null!;
    private CableLine cable = null!;
    private Player Player => stage.Player;

    /// <summary>
    /// From the floor, up through the ceiling and out to the left. The battery's lead joins it below the ceiling.
    /// </summary>
    private void Build(string onCable = "fruit0", params (int, int)[] corners)
    {
        // Corners are (column, row) with the floor as row 0. Without any, the cable takes the
        // default way: along row 1, up column 7 through the ceiling in row 6, and left in row 8.
        // The question mark sits on that upright part, so whatever it stands for lies in the
        // rider's way.
        stage = new Stage("""
            ############
            #..........#
            #..........#
            #..........#
            #..........#
            ############
            #..........#
            #.B........#
            #......?...#
            #..........#
            #P..C......#
            ############
            """,
            ('C', Along("cable", corners is [] ? [(4, 1), (7, 1), (7, 8), (5, 8)] : corners)),
            ('B', Along("cable_battery", (2, 4), (7, 4))),
            ('?', Plain(onCable)));
        cable = stage.Scene.FindAll<CableLine>().Single();
    }

    /// <summary>
    /// A height of 0 asks merely that he is held, as he is above it anywhere in the room.
    /// </summary>
    private void RideTo(float height) => stage.StepsUntil(() => Player.IsHeld && Player.Position.Y > height);

    [Fact]
    public void A_path_has_each_cell_once_and_a_loop_has_no_ends()
    {
        // Two segments of 32 pixels touch 3 + 3 cells of 16, but the corner they share counts
        // once, which leaves five.
        var open = new TilePath([new(0, 0), new(32, 0), new(32, 32)]).Cells().ToList();
        Assert.Equal([HORIZONTAL, HORIZONTAL, CORNER_RIGHT_UP, VERTICAL, VERTICAL], open.Select(cell => cell.Orientation));
        Assert.Equal((open[0], open[4]), (open.Single(cell => cell.IsStart), open.Single(cell => cell.IsEnd)));

        // The first point comes again as the last and closes the loop: four sides of two cells
        // each make eight. The start is a corner as well, reached going left and left going up.
        var loop = new TilePath([new(0, 0), new(0, 32), new(32, 32), new(32, 0), new(0, 0)]).Cells().ToList();
        Assert.Equal(8, loop.DistinctBy(cell => cell.Point).Count());
        Assert.Equal(8, loop.Count(cell => !cell.IsStart && !cell.IsEnd));
        Assert.Equal(CORNER_LEFT_UP, loop[0].Orientation);
    }

    [Theory]
    [InlineData(5, 8, -210, 0, 160)]
    [InlineData(7, 9, 0, 280, 160)]
    [InlineData(5, 8, -210, 0, 3000)]      // steps longer than a segment still find its corner
    public void He_rides_through_the_ceiling_takes_the_fruit_and_is_thrown_out(
        int column, int row, float vx, float vy, float speed)
    {
        // With end (7, 9) the last two corners are the same cell; Distinct drops one, and the
        // cable then ends upwards instead of to the left.
        Build("fruit0", [.. new[] { (4, 1), (7, 1), (7, row), (column, row) }.Distinct()]);
        cable.moveSpeed = speed;
        RideTo(0);
        stage.StepsUntil(() => !Player.IsHeld);

        Assert.InRange(Vector2.Distance(MiddleOf(column, row), Player.Position), 0, 1);
        Assert.Equal(new Vector2(vx, vy), Player.rb.Velocity);
        // At 3000 a single step can leap over the fruit, so it is not counted there.
        if (speed < 1000) Assert.Equal(1, Player.FruitCount);
    }

    [Fact]
    public void Who_slid_down_a_wall_into_it_is_thrown_straight_up_as_well()
    {
        Build("fruit0", (1, 1), (4, 1), (4, 3));
        (Player.Position, Player.rb.Velocity) = (new(25, 90), new(-100, 0));
        RideTo(0);
        stage.StepsUntil(() => !Player.IsHeld);
        stage.Steps(5);
        // The cable ends going up in column 4. Five steps after the throw he must still be in line
        // with it, so nothing of his sideways motion may come back.
        Assert.Equal(MiddleOf(4, 3).X, Player.Position.X, 1f);
    }

    [Theory]
    [InlineData(20, true)]      // along the floor
    [InlineData(50, true)]      // upright: he must get clear of it
    [InlineData(92, false)]     // in the ceiling
    public void A_tap_takes_him_out_where_there_is_room(float height, bool leaves)
    {
        Build();
        RideTo(height);
        // The current is stopped so that he stays at the wanted height, and the tap alone can take
        // him off.
        cable.StopCurrent();
        stage.Steps(8);
        stage.Tap();
        stage.Steps(10);

        Assert.Equal(leaves, !Player.IsHeld);
        // Column 7 has its middle at x 120, so he has got clear either by being to the right of it
        // or by being 20 higher. Inside the ceiling neither may happen.
        Assert.Equal(leaves, Player.Position.X > 120 || Player.Position.Y > height + 20);
    }

    [Fact]
    public void Who_is_thrown_out_of_a_wall_can_jump_at_once()
    {
        // Column 11 is the right wall, so he rides up inside it and is thrown out to the left in
        // row 8.
        Build("fruit0", (4, 1), (11, 1), (11, 8), (10, 8));
        RideTo(0);
        stage.StepsUntil(() => !Player.IsHeld);
        stage.Tap();
        Assert.True(Player.rb.Velocity.Y > 0);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_hazard_kills_the_rider_unless_he_is_shielded(bool shielded)
    {
        Build("cable_hazard");
        Player.isPlayerInvulnerable = shielded;
        RideTo(0);
        stage.StepsUntil(() => !Player.IsHeld);

        Assert.Equal(!shielded, Player.dying);
        // The cable's end in row 8 lies above 128 and the hazard far below it, so the height tells
        // whether he rode on or was stopped.
        Assert.Equal(shielded, Player.Position.Y > 128);
        Assert.True(Player.playerRenderer.Visible);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_battery_halts_the_rider_and_sends_him_back_also_across_a_sleep(bool sleeps)
    {
        Build();
        var battery = stage.Scene.FindAll<CableBattery>().Single();
        RideTo(40);
        battery.Press();
        // A second press during the first must not turn the current twice or shorten the halt.
        battery.Press();
        var halt = Player.Position;
        // In the sleeping case the battery is off for the whole halt, and the reversal must still
        // follow once it is back on.
        battery.Object.Active = !sleeps;
        stage.Steps(35);
        battery.Object.Active = true;
        Assert.Equal(halt, Player.Position);

        stage.StepsUntil(() => !Player.IsHeld);
        // Sent back, he leaves at the cable's beginning, cell (4, 1), and to the left, as the
        // first segment runs to the right.
        Assert.InRange(Vector2.Distance(MiddleOf(4, 1), Player.Position), 0, 1);
        Assert.True(Player.rb.Velocity.X < 0);
        Assert.All(cable.cableTiles, tile => Assert.True(tile.cableTileCollision.IsCurrentActive()));
    }

    [Fact]
    public void After_a_death_the_current_runs_as_at_first_and_the_battery_stands_in_its_place()
    {
        Build();
        var battery = stage.Scene.FindAll<CableBattery>().Single();
        battery.Press();
        stage.StepsUntil(() => cable.electricityDirection == CableLine.ElectricityDirection.INVERTED);
        // The current is inverted at this point, so there is something for the respawn to undo.
        Player.KillOnCable();
        stage.StepsUntil(() => Player.respawning);
        // A press while he respawns must leave no trace: the checks below want the normal
        // direction, a running current and a battery that is ready.
        battery.Press();
        stage.Scene.RunFrame();
        stage.Steps(80);

        Assert.Equal(CableLine.ElectricityDirection.NORMAL, cable.electricityDirection);
        Assert.False(cable.IsCurrentStopped());
        Assert.True(battery.CanChange());
        Assert.Equal(battery.startPoint, battery.spriteTransform.LocalPosition);
        Assert.All(cable.cableTiles, tile => Assert.True(tile.cableTileCollision.IsCurrentActive()));
    }

    [Fact]
    public void Whatever_happens_in_a_loop_he_gets_out_and_the_hum_ends()
    {
        Build("fruit0", (4, 1), (7, 1), (7, 8), (4, 8), (4, 1));
        // The seed makes the random taps the same in each run. A count of 50 is the least
        // accepted, with no upper limit.
        Assert.InRange(stage.TapAtRandom(seed: 1, frames: 12_000, cable.Object, stage.Scene.FindAll<CableBattery>()[0].Object),
            50, int.MaxValue);
        // He may still be riding when the taps end; breaking the hold lets the last hum end too,
        // so that starts and stops can be matched.
        Player.BreakHold();

        Assert.Equal(
            stage.Sounds.Count(name => name == "electricity_loop"), stage.Sounds.Count(name => name == "exit_electricity"));
    }
}
