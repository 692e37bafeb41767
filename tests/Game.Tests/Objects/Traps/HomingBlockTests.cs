/*
 * Checks how homing blocks warn, slide towards the player, stop and return, in a small drawn room.
 * Hold pins him to a cell, also outside the room, and so decides which way a block wants to go;
 * the tests then wait for its states DETECT, MOVE and COLLIDE. Columns and rows count from the
 * upper left corner, from 0, so a negative row is above the room. Times are in seconds.
 */
using static Plinder.HomingBlock;

namespace Plinder.Tests;

public class HomingBlockTests
{
    private static DrawnPiece Room(string name = "homing_block_2") => new("""
        #============#
        #.H..........#
        #.........=..#
        #............#
        #............#
        #............#
        #============#
        """, "H " + name);

    /// <summary>
    /// The stops are the middles of the blocks. The second is two cells wide and ends over columns
    /// 8 and 9 and rows 1 and 2, so its middle is (8.5, 1.5), with the ledge at column 10, row 2
    /// against its lower end. The third is three wide and rests on the floor with its middle in row
    /// 4.
    /// </summary>
    [Theory]
    [InlineData("homing_block", 12, 3, 12, 1)]              // the ledge is below its face
    [InlineData("homing_block_2", 12, 4, 8.5f, 1.5f)]       // the ledge meets one end of its face
    [InlineData("homing_block_3", 5, 8, 3, 4)]
    public void It_slides_his_way_to_the_first_wall_and_is_home_after_a_death(
        string name, float column, float row, float stopColumn, float stopRow)
    {
        var piece = Room(name);
        var block = piece.One<HomingBlock>();
        var home = block.GetBlockPos();
        piece.Hold(column, row);
        piece.SecondsUntil(() => block.currentState == State.COLLIDE);
        Assert.Equal(0, Vector2.Distance(piece.Cell(stopColumn, stopRow), block.GetBlockPos()), 0.01);

        // He now stands above the room, which sends the block off again. He dies while it is
        // moving, and it has to be home without a further wait.
        piece.Hold(2, -1);
        piece.SecondsUntil(() => block.currentState == State.MOVE);
        piece.Die();
        Assert.Equal(home, block.GetBlockPos());
    }

    [Fact]
    public void It_stays_when_he_leaves_and_comes_back_where_it_cannot_follow()
    {
        var piece = Room();
        var block = piece.One<HomingBlock>();
        var home = block.GetBlockPos();
        piece.Hold(12, 4);
        // A free direction means that it has chosen its way and is warning. If he leaves now it
        // must fall asleep without having moved.
        piece.SecondsUntil(() => block.targetDirection.isFree);
        piece.Hold(2, -7);
        piece.SecondsUntil(() => block.currentState == State.SLEEP);
        // Straight above it, where the ceiling is in the way: it notices him but has nowhere to
        // go.
        piece.Hold(2, -2);
        piece.Run(2);
        Assert.Equal((State.DETECT, home), (block.currentState, block.GetBlockPos()));
    }

    [Fact]
    public void Its_warning_waits_out_a_pause()
    {
        var piece = Room();
        var block = piece.One<HomingBlock>();
        piece.Hold(12, 4);
        piece.SecondsUntil(() => block.targetDirection.isFree);
        piece.Scene.Clock.Hold(this);
        // Three seconds are far more than the warning of about one. The full second must still be
        // left afterwards, so none of the held time may count.
        piece.Run(3);
        Assert.Equal(State.DETECT, block.currentState);
        piece.Scene.Clock.LetGo(this);
        Assert.InRange(piece.SecondsUntil(() => block.currentState == State.MOVE), 0.9f, 1.1f);
    }

    [Fact]
    public void It_arrives_high_up_in_the_tower_too_and_crushes_whom_it_pins()
    {
        var piece = Room("homing_block_3");
        // So high up a float has steps of about 0.002, so a stop that asks for the exact place
        // might never come.
        piece.Chunk.Position += new Vector2(0, 30000);
        piece.Hold(3, 5);
        var block = piece.One<HomingBlock>();
        piece.SecondsUntil(() => block.currentState == State.COLLIDE);
        Assert.False(piece.Player.IsAlive());
    }

    [Theory]
    [InlineData("a homing_block_3", "b -", 6.5f, 5)]        // it comes along the same way
    [InlineData("a -", "b homing_block", 10, -1)]           // it goes up into the way
    public void Two_stop_at_each_other(string upper, string lower, float column, float row)
    {
        var piece = new DrawnPiece("""
            #============#
            #H.........a.#
            #............#
            #............#
            #............#
            #.........b..#
            #............#
            #============#
            """, "H homing_block_3", upper, lower);
        var dice = piece.Chunk.Object.GetAll<HomingBlock>(alsoInactive: true);
        piece.Hold(column, row);
        // Both have to be on their way first, so that the next wait ends with their meeting and
        // not with some earlier state.
        piece.SecondsUntil(() => dice.All(die => die.currentState == State.MOVE));
        piece.SecondsUntil(() => dice.All(die => die.currentState is State.COLLIDE or State.DIZZY));
        var apart = Vector2.Abs(dice[0].GetBlockPos() - dice[1].GetBlockPos());
        float touch = dice[0].GetBlockHalfSize() + dice[1].GetBlockHalfSize();
        // Squares touch when the larger of their two distances equals the sum of their half sizes,
        // as 24 + 8 = 32 for three cells and one. Less would be an overlap; up to 5 more is
        // allowed as a gap.
        Assert.InRange(MathF.Max(apart.X, apart.Y), touch - 0.01f, touch + 5);
    }
}
