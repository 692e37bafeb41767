/*
 * Rings timer switches and measures how long the blocks they wake stay solid. Bump is the usual
 * start: it lets the player run into the switch, waits for the blocks and then parks him out of
 * the way. From there the tests wait for the blocks to run out or for the switch to come up again,
 * and count the sounds to tell how often it was rung. xUnit makes a new instance for each test, so
 * each has its own piece.
 */
namespace Plinder.Tests;

public class TimerTests
{
    private readonly DrawnPiece piece = new("""
        #.TT.........#
        #............#
        #......S.....#
        #============#
        """, "T timer_block", "S timer_switch");

    private BoxCollider Block => piece.One<TimerBlock>().Get<BoxCollider>()!;

    private void Bump()
    {
        piece.Hold(5, 2);
        piece.LetGo();
        piece.SecondsUntil(() => Block.On);
        // Column 11 is clear of the switch in column 7, so he does not ring it again while the
        // time runs.
        piece.Hold(11, 2);
    }

    [Fact]
    public void Each_bump_gives_the_blocks_their_time()
    {
        for (int round = 1; round <= 2; round++)
        {
            Bump();
            Assert.Equal(7.65, piece.SecondsUntil(() => !Block.On), 0.1);
            // Gives the switch time to come up before the next round bumps it.
            piece.Run(1.5f);
            Assert.Equal(round, piece.Sounds.Count(name => name == "timerswitch"));
        }
    }

    [Fact]
    public void Two_switches_do_not_wake_each_other()
    {
        var two = new DrawnPiece("""
            #.T..........#
            #............#
            #...S..S.....#
            #============#
            """, "T timer_block", "S timer_switch");
        two.Hold(11, 2);
        two.One<TimerSwitch>().activateTiles();
        // 25 seconds hold three spans of 7.65, which is ample for a second ring if one switch set
        // off the other.
        two.Run(25);
        Assert.Equal(1, two.Sounds.Count(name => name == "timerswitch"));
    }

    [Fact]
    public void A_death_makes_them_run_out_fast()
    {
        Bump();
        piece.Run(1);
        piece.Die();
        // Two seconds at most, although over six of the 7.65 were left when he died.
        Assert.InRange(piece.SecondsUntil(() => piece.One<TimerSwitch>().Get<BoxCollider>()!.On), 0, 2);
        Assert.False(Block.On);
    }

    [Fact]
    public void The_switch_does_not_crush_him_when_it_comes_up()
    {
        Bump();
        piece.Hold(7, 2);
        piece.SecondsUntil(() => piece.Sounds.Contains("timerswitch_reset"));
        piece.LetGo();
        piece.Run(1);
        Assert.True(piece.Player.IsAlive());
        // Rows count downwards, so this says that he was not pushed down below the row he was held
        // in.
        Assert.True(piece.Player.Position.Y > piece.Cell(7, 2.1f).Y);
    }

    [Fact]
    public void Who_leans_on_the_switch_as_it_comes_up_rings_it_once_it_is_there()
    {
        Bump();
        piece.SecondsUntil(() => piece.Sounds.Contains("timerswitch_reset"));
        // Bump has already rung the switch, so the list is emptied to hear only what follows the
        // reset.
        piece.Sounds.Clear();
        piece.Hold(6.08f, 2);
        piece.Run(0.1f);
        Assert.DoesNotContain("timerswitch", piece.Sounds);
        piece.Run(1);
        Assert.Contains("timerswitch", piece.Sounds);
    }
}
