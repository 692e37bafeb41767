/*
 * Checks the cells a laser emitter's beam fills, its rhythm, and what it does to a player with and
 * without protection. Some tests call fireLaser to have the beam at once, others wait for the
 * emitter's own round of resting, aiming and firing. Rows count from the top, so a step of 1 in
 * rows leads down.
 */
namespace Plinder.Tests;

public class LaserEmitterTests
{
    private static DrawnPiece Room(int number) => new("""
        #============#
        #............#
        #............#
        #............#
        #.=...L...=..#
        #............#
        #............#
        #............#
        #============#
        """, $"L laser_emitter_{number}");

    [Theory]
    [InlineData(1, 1, 0)]
    [InlineData(4, 0, 1)]
    [InlineData(7, -1, 0)]
    [InlineData(10, 0, -1)]
    public void Each_three_fill_the_cells_up_to_the_wall_and_kill_there_alone(int first, int columns, int rows)
    {
        for (int number = first; number < first + 3; number++)
        {
            var piece = Room(number);
            var emitter = piece.One<LaserEmitter>();
            emitter.fireLaser();
            var filled = emitter._laserTiles.Select(tile => tile.Get<BoxCollider>()!).Select(box => (box.Min + box.Max) / 2);
            // The middles of the beam's boxes must be the three free cells between the emitter and
            // the wall, nearest first: for number 1 columns 7, 8 and 9 of row 4.
            Assert.Equal(Enumerable.Range(1, 3).Select(i => piece.Cell(6 + i * columns, 4 + i * rows)), filled);

            // Beside the second cell and 1.2 cells off the beam's line, which is (8, 5.2) for
            // number 1. He must live there and die in the last cell.
            piece.Hold(6 + 2 * columns + 1.2f * rows, 4 + 2 * rows + 1.2f * columns);
            piece.Run(0.1f);
            Assert.True(piece.Player.IsAlive());
            piece.Hold(6 + 3 * columns, 4 + 3 * rows);
            piece.Run(0.1f);
            Assert.True(piece.Player.dying);
        }
    }

    [Fact]
    public void It_charges_fires_and_begins_again()
    {
        var piece = Room(2);
        var emitter = piece.One<LaserEmitter>();
        bool Aims() => emitter.Object.GetAll<AnimatedElement>(alsoInactive: true)[0].Live;
        Assert.Equal(2.35, piece.SecondsUntil(Aims), 0.08);
        Assert.Equal(1.05, piece.SecondsUntil(() => emitter.isFiring), 0.08);
        Assert.False(Aims());
        Assert.InRange(piece.SecondsUntil(() => !emitter.isFiring), 2.5f, 2.8f);
        piece.Hold(8, 4);
        piece.Run(3);
        Assert.DoesNotContain(emitter._laserTiles, tile => tile.Active);
        // The next beam is due 2.35 + 1.05 = 3.4 seconds after the last one ended. Three have
        // passed, so about 0.4 are left, which the tolerance around 0.47 takes in.
        Assert.Equal(0.47, piece.SecondsUntil(() => piece.Player.dying), 0.08);
    }

    /// <summary>
    /// He is let go above the floor, so that he drops into the beam and runs along in it. The power
    /// is given before the beam is fired, or he would have none when it reaches him.
    /// </summary>
    private static DrawnPiece BeamOnTheFloor(Player.Power kind)
    {
        var piece = new DrawnPiece("""
            #============#
            #............#
            #............#
            #............#
            #L..........=#
            #============#
            """, "L laser_emitter_2");
        piece.Hold(5, 2);
        piece.Run(0.1f);
        piece.LetGo();
        piece.Player.triggerPowerUp(kind);
        piece.One<LaserEmitter>().fireLaser();
        return piece;
    }

    [Theory]
    [InlineData(Player.Power.invincible)]
    [InlineData(Player.Power.super_shield)]
    public void Who_lives_through_the_beam_runs_on_the_floor_in_it(Player.Power kind)
    {
        var piece = BeamOnTheFloor(kind);
        // With no jumps left, the 2 checked below can only come from landing, so the beam must not
        // keep him from feeling the floor.
        piece.Player.jumpAllowance = 0;
        piece.Run(0.45f);
        Assert.True(piece.Player is { dying: false, bottomColliding: true, jumpAllowance: 2 });
    }

    [Fact]
    public void The_beam_pops_his_bubble_and_then_has_him()
    {
        var piece = BeamOnTheFloor(Player.Power.invincible_bubble);
        piece.Player.CreateBubble();
        Assert.InRange(piece.SecondsUntil(() => !piece.Player.inBubble), 0.1f, 1);
        Assert.InRange(piece.SecondsUntil(() => piece.Player.dying), 0, 0.2f);
    }
}
