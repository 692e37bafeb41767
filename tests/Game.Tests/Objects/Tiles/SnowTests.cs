/*
 * Melts a single snow tile under the player and checks what comes out of it and what grows back.
 * Drift draws the tile in column 5 of the middle row; a test holds the player just above it to
 * start the melting, then moves him or lets him die. Most checks run for two lives on the same
 * piece, because the tile has to go through its whole round again after a death.
 */
namespace Plinder.Tests;

public class SnowTests
{
    private static DrawnPiece Drift(string kind) => new("""
        #............#
        #....s.......#
        #............#
        """, "s snow_tile_" + kind);

    [Theory]
    [InlineData("1", false, 0)]
    [InlineData("2", true, 0)]
    [InlineData("8", true, 0)]
    [InlineData("fruit", false, 1)]
    public void It_melts_to_what_it_hid_and_is_snow_again_after_a_death(string kind, bool kills, int fruit)
    {
        var piece = Drift(kind);
        var box = piece.One<SnowTile>().Get<BoxCollider>()!;
        for (int life = 0; life < 2; life++)
        {
            // Rows count from the top, so row 0 lies right above the snow; the -0.02 keeps him
            // about a third of a pixel clear of it.
            piece.Hold(5, -0.02f);
            // A melted tile shows either by a collider that is off or by one that has become a
            // trigger, depending on the kind.
            Assert.Equal(0.37, piece.SecondsUntil(() => !box.On || box.IsTrigger), 0.05);
            piece.Hold(5, 1);
            piece.Run(0.1f);
            Assert.Equal(kills, piece.Player.dying);
            piece.Die();
            piece.Run(0.5f);
            Assert.True(box is { On: true, IsTrigger: false, Size.X: 16, Tag: "Default" });
            // The same numbers hold after both lives: the fruit stays picked up, and the regrown
            // tile must not add to the total.
            Assert.Equal((fruit, fruit), (piece.Player.fruitsPickedUp, piece.Player.fruitsTotalCount));
        }
    }

    [Fact]
    public void Fruit_below_the_flag_that_he_starts_from_stays_away_but_counts()
    {
        var piece = Drift("1");
        piece.Chunk.chunkNumber = Globals.unlockedCheckpointNumber + 1;
        // The chunk has its number before this tile joins it. The first tile hides no fruit, so
        // the total of 1 comes from this one.
        Template.Named("snow_tile_fruit")!.Copy(piece.Chunk.Object, new Vector2(32, 32));
        piece.Run(0.1f);
        Assert.Empty(piece.Scene.FindAll<Fruit>(alsoInactive: true));
        Assert.Equal(1, piece.Player.fruitsTotalCount);
    }

    [Fact]
    public void Sleep_in_the_middle_of_growing_back_does_not_spoil_the_next_time()
    {
        var piece = Drift("1");
        var tile = piece.One<SnowTile>();
        for (int life = 0; life < 2; life++)
        {
            piece.Hold(5, -0.02f);
            piece.Run(0.5f);
            piece.Player.StartDeath(true);
            piece.Run(0.1f);
            // The sleep comes in the first life only; the second is an ordinary round that would
            // show any damage left by it.
            if (life == 0) piece.Sleep(0.1f);
            piece.Die();
            piece.Run(1);
            Assert.Equal(SnowTile.state.snow, tile._curState);
        }
    }

    [Fact]
    public void Snow_over_thorns_gives_them_back_and_goes_for_good()
    {
        var piece = Drift("1");
        var tile = piece.One<SnowTile>();
        // Any object that is switched off will do as thorns; the tile must switch this very one on
        // again when it goes.
        var thorns = Template.Named("generic")!.Copy(piece.Chunk.Object, new Vector2(160, 32)).Off();
        tile.AddCoveredSpike(thorns);
        piece.Hold(5, -0.02f);
        piece.Run(1.4f);
        Assert.False(tile.Exists());
        Assert.True(thorns is { Active: true, Name: "generic" });
    }
}
