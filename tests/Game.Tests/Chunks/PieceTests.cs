using Plinder.Chunks;

namespace Plinder.Tests;

public class PieceTests
{
    static List<Piece> Drawn => Piece.Read(Path.Combine(CoreTests.Drawings(Composition.Drawings), "fixed.txt"));

    [Fact]
    public void Every_fixed_piece_keeps_what_the_game_counts_on() =>
        Assert.Empty(Drawn.SelectMany(piece => piece.Faults(piece.Height).Select(fault => $"{piece.Name}: {fault}")));

    [Theory]
    [InlineData('.')]
    [InlineData('-')]
    public void Nobody_falls_back_below_a_flag(char hole)
    {
        var room = Drawn.First(piece => piece.Kind == "checkpoint");
        int ground = room.Height - 5;
        room.Rows[ground] = room.Rows[ground][..12] + hole + room.Rows[ground][13..];

        Assert.Contains("nobody falls back below a flag", Assert.Single(room.Faults(room.Height)));
    }
}
