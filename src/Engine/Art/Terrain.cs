namespace Plinder.Engine;

/// <summary>
/// One drawing of 32 x 32 shows a platform of 2 x 2 cells, so its 8 x 8 quarters already hold every corner, edge and
/// middle. A cell of 16 x 16 is put together from four of them, by which of its neighbours belong to the same piece.
/// </summary>
public static class Terrain
{
    public const int Quarter = 8;

    /// <summary>The part of the drawing for one quarter of a cell.</summary>
    /// <param name="joinsAside">the neighbour on this quarter's side, left or right, is the same piece</param>
    /// <param name="joinsUpDown">the neighbour above or below this quarter is the same piece</param>
    public static Frame Part(Frame drawing, bool rightHalf, bool lowerHalf, bool joinsAside, bool joinsUpDown)
    {
        // Ends lie in the outer quarters, 0 and 3; what joins shows the inner ones, which repeat.
        var column = rightHalf ? (joinsAside ? 1 : 3) : (joinsAside ? 2 : 0);
        var row = lowerHalf ? (joinsUpDown ? 1 : 3) : (joinsUpDown ? 2 : 0);
        return new(drawing.X + column * Quarter, drawing.Y + row * Quarter, Quarter, Quarter);
    }
}
