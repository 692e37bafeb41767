/*
 * Checks the static clock of the clockwork blocks and the two kinds of block that follow it in
 * opposite phases. The clock changes phase every 4 seconds and tells its listeners through events;
 * the blocks answer with colliders, pictures and sound. Blocks draws one of each kind, the plain
 * one to the left, and GetAll gives them in that order. Several tests put the piece to sleep in
 * between, since the clock can move on while the blocks do not.
 */
namespace Plinder.Tests;

public class ClockworkTests
{
    private static DrawnPiece Blocks() => new("""
        #............#
        #.B...G......#
        #............#
        """, "B clockwork_block_key", "G clockwork_block_inverted");

    [Fact]
    public void A_long_frame_is_one_tick_and_listeners_see_the_phase_that_ends()
    {
        // The clock and its events are static, so they are reset first to keep other tests out of
        // this one.
        Statics.Reset();
        var heard = new List<string>();
        ClockworkTime.onClockTickOnEvent += () => heard.Add($"on {ClockworkTime.on}");
        ClockworkTime.onClockTickOffEvent += () => heard.Add($"off {ClockworkTime.on}");
        // The 10 seconds give one tick without catching up, 3.5 + 0.5 fill the next phase of 4,
        // and 3.9 falls short. That makes two events from four calls.
        foreach (float seconds in new[] { 10, 3.5f, 0.5f, 3.9f }) ClockworkTime.UpdateTime(seconds);
        Assert.Equal(["on False", "off True"], heard);
    }

    [Fact]
    public void The_two_kinds_take_turns_and_overlap_long_enough_to_change_over()
    {
        var piece = Blocks();
        var solids = piece.Chunk.Object.GetAll<ClockworkBlock>().Select(block => block.Get<BoxCollider>()!).ToArray();
        var (plain, inverted) = (solids[0], solids[1]);
        // Each wait starts where the last one ended: the inverted block is solid from 4.3, the
        // plain one goes at 4.7 and is back at 8.3, and the inverted one goes at 8.7. For 0.4
        // seconds at each change both carry him.
        Assert.Equal(4.3, piece.SecondsUntil(() => inverted.On), 0.06);
        Assert.Equal(0.4, piece.SecondsUntil(() => !plain.On), 0.04);
        Assert.Equal(3.6, piece.SecondsUntil(() => plain.On), 0.06);
        Assert.Equal(0.4, piece.SecondsUntil(() => !inverted.On), 0.04);
    }

    [Fact]
    public void Only_a_block_that_carries_is_drawn_in_full()
    {
        var piece = Blocks();
        var blocks = piece.Chunk.Object.GetAll<ClockworkBlock>();
        // 90 looks, 0.1 seconds apart, make 9 seconds and so cover a full round of 8.
        for (int i = 0; i < 90; i++)
        {
            piece.Run(0.1f);
            Assert.All(blocks, block => Assert.Equal(block.Get<BoxCollider>()!.On, block.Get<SpriteRenderer>()!.Alpha == 1));
        }
    }

    [Theory]
    [InlineData(0, ClockworkBlock.State.MOVING, ClockworkBlock.State.OPEN)]
    [InlineData(1, ClockworkBlock.State.WIND_UP, ClockworkBlock.State.CLOSE)]
    public void A_dial_runs_out_as_its_block_changes_though_it_has_slept(
        int which, ClockworkBlock.State rest, ClockworkBlock.State then)
    {
        var piece = Blocks();
        var block = piece.Chunk.Object.GetAll<ClockworkBlock>()[which];
        // The clock moves on by 2 seconds while the blocks sleep, so the dial has to catch up when
        // they wake.
        piece.Sleep(0.1f, () => ClockworkTime.UpdateTime(2));
        var shown = new List<int>();
        // The condition also records the frame each time it is asked, for as long as the block is
        // in its resting state.
        piece.SecondsUntil(() =>
        {
            if (block.currentState == rest) shown.Add(block.Get<SpriteRenderer>()!.Frame);
            return block.currentState == then;
        });
        // The dial goes on from frame 2 and not from 0, then passes each frame up to 7 before the
        // block changes.
        Assert.Equal([2, 3, 4, 5, 6, 7], shown.Distinct());
    }

    [Fact]
    public void Sleep_silences_the_blocks_and_one_that_was_closing_still_closes()
    {
        var piece = Blocks();
        var inverted = piece.Chunk.Object.GetAll<ClockworkBlock>()[1];
        Assert.True(ClockworkAudio.isPlayingTickSFX && ClockworkAudio.isPlayingWindingSFX);
        // The callback runs during the sleep, so the silence is checked there and not after it.
        piece.Sleep(0.1f, () => Assert.False(ClockworkAudio.isPlayingTickSFX || ClockworkAudio.isPlayingWindingSFX));
        Assert.True(ClockworkAudio.isPlayingTickSFX);

        // The sleep falls right into the closing, which must still end with a solid block in its
        // running state.
        piece.SecondsUntil(() => inverted.currentState == ClockworkBlock.State.CLOSE);
        piece.Sleep(1);
        piece.Run(1.1f);
        Assert.True(inverted.Get<BoxCollider>()!.On);
        Assert.Equal("run", inverted.Get<Animator>()!.State);
    }

    /// <summary>
    /// The key sits half a cell from the middle, below it at 0 degrees, and goes round clockwise
    /// with the turn: left, up, right.
    /// </summary>
    [Theory]
    [InlineData(0, 0, -8)]
    [InlineData(90, -8, 0)]
    [InlineData(180, 0, 8)]
    [InlineData(270, 8, 0)]
    public void A_turned_block_stays_in_its_cell_and_only_its_key_moves(int turn, float keyX, float keyY)
    {
        var piece = new DrawnPiece("#....B.......#", $"B clockwork_block_key@{turn}");
        var block = piece.One<ClockworkBlock>();
        // The collider's lower corner is 8 to the left of and 8 below the cell's middle, whatever
        // the turn is.
        Assert.Equal(piece.Cell(5, 0) - new Vector2(8), block.Get<BoxCollider>()!.Min);
        Assert.Equal(piece.Cell(5, 0) + new Vector2(keyX, keyY), block.key!.Position);
    }
}
