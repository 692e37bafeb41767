/*
 * Checks the drawn pieces of fixed.txt: as they stand none may report a fault, and a checkpoint
 * room with one ground cell replaced must report a single one.
 */
using Plinder.Chunks;

namespace Plinder.Tests;

public class PieceTests
{
    static List<Piece> Drawn => Piece.Read(Path.Combine(CoreTests.Drawings(Composition.Drawings), "fixed.txt"));

    [Fact]
    public void Every_fixed_piece_keeps_what_the_game_counts_on() =>
        Assert.Empty(
            from piece in Drawn
            from file in piece.Files
            group piece by file into faces
            from face in faces
            from fault in face.Faults(faces.First().Height)
            select $"{face.Name}: {fault}");

    [Theory]
    [InlineData('.')]
    [InlineData('-')]
    public void Nobody_falls_back_below_a_flag(char hole)
    {
        var room = Drawn.First(piece => piece.Kind == "checkpoint");
        int ground = room.Height - 5;
        // Column 12 alone changes: columns 0 to 11 and those from 13 on are copied, so the row
        // keeps its length.
        room.Rows[ground] = room.Rows[ground][..12] + hole + room.Rows[ground][13..];

        Assert.Contains("nobody falls back below a flag", Assert.Single(room.Faults(room.Height)));
    }
}
