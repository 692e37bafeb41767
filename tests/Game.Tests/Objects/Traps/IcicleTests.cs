/*
 * Checks when an icicle falls, how long it takes to grow again and that it kills. The player is
 * held at cells of a cave with a ledge at column 5, row 6, right under the icicle: in row 7 the
 * ledge hides him, in row 5 he is seen.
 */
namespace Plinder.Tests;

public class IcicleTests
{
    private static DrawnPiece Cave() => new("""
        #============#
        #....i.......#
        #............#
        #............#
        #............#
        #............#
        #....=.......#
        #............#
        #============#
        """, "i icicle");

    [Fact]
    public void It_falls_only_for_whom_it_sees_and_grows_again_where_it_hung()
    {
        var piece = Cave();
        var icicle = piece.One<Icicle>();
        var home = icicle.Position;
        piece.Hold(5, 7);
        piece.Run(0.5f);
        Assert.Equal(Icicle.STATE.IDLE, icicle.state);

        for (int round = 0; round < 2; round++)
        {
            piece.Hold(5, 5);
            piece.Run(0.1f);
            // A tenth of a second below it is enough to set it off, and he is gone before it
            // lands. The second round shows that the regrown one falls too.
            piece.Hold(9, 5);
            Assert.InRange(piece.SecondsUntil(() => icicle.state == Icicle.STATE.RESPAWNING), 0.5f, 0.7f);
            Assert.Equal(4, piece.SecondsUntil(() => icicle.state == Icicle.STATE.IDLE), 0.06);
            Assert.Equal(home, icicle.Position);
        }
        Assert.True(piece.Player.IsAlive());
        Assert.DoesNotContain(piece.Scene.RootObjects, item => item.Name.StartsWith("icicle"));
    }

    [Fact]
    public void It_kills_who_stays_below()
    {
        var piece = Cave();
        piece.Hold(5, 5);
        Assert.InRange(piece.SecondsUntil(() => piece.Player.dying), 0.4f, 0.8f);
    }
}
