namespace Plinder.Engine;

/// <summary>All drawings on one texture: a byte a pixel, the palette's number of the colour, 0 where clear.</summary>
public sealed class Atlas
{
    /// <summary>How much more room the drawings take when packed than they cover.</summary>
    private const double Waste = 1.05;

    /// <summary>About as much as the height: graphics cards limit the longer side.</summary>
    public int Width { get; }
    public int Height { get; private set; }
    public byte[] Pixels { get; private set; } = [];

    /// <summary>One opaque pixel: for filled rectangles, with <see cref="Quad.Flat"/>.</summary>
    public Frame Dot { get; private set; }

    // The lower rim of what is packed, as steps from left to right.
    private readonly List<Step> rim = [];

    // Classes, not tuples: a published program brings the code for lists of classes along, and would compile the other at each
    // start.
    private sealed record Step(int X, int Y, int Width);

    internal Atlas(IEnumerable<Sprite> sprites)
    {
        var tallestFirst = sprites.Where(sprite => sprite.Drawings.Count > 0)
            .OrderByDescending(sprite => sprite.Height)
            .ThenByDescending(sprite => sprite.Width)
            .ToList();
        double area = tallestFirst.Sum(sprite => (sprite.Width + 1.0) * (sprite.Height + 1) * sprite.Drawings.Count);
        int widest = tallestFirst.Select(sprite => sprite.Width).Append(1).Max();
        Width = (Math.Max(widest + 1, (int)Math.Sqrt(area * Waste)) + 3) & ~3;
        rim.Add(new(0, 0, Width));
        var places = tallestFirst.ConvertAll(PlaceDrawings);
        Dot = Place(1, 1);

        Height = (rim.Max(step => step.Y) + 3) & ~3;
        Pixels = new byte[Width * Height];
        Pixels[Dot.Y * Width + Dot.X] = (byte)'8';
        Parallel.For(0, places.Count, i => MoveIn(tallestFirst[i], places[i]));
    }

    private Frame[] PlaceDrawings(Sprite sprite)
    {
        var places = new Frame[sprite.Drawings.Count];
        for (var i = 0; i < places.Length; i++) places[i] = Place(sprite.Width, sprite.Height);
        return places;
    }

    /// <summary>The sprite gives up its drawings, and keeps where they are.</summary>
    private void MoveIn(Sprite sprite, Frame[] places)
    {
        for (var i = 0; i < places.Length; i++)
            for (var y = 0; y < sprite.Height; y++)
            {
                var row = sprite.Drawings[i].AsSpan(y * sprite.Width, sprite.Width);
                row.CopyTo(Pixels.AsSpan((places[i].Y + y) * Width + places[i].X));
            }
        sprite.Frames = new Frame[sprite.Play.Length];
        for (var i = 0; i < sprite.Play.Length; i++) sprite.Frames[i] = places[sprite.Play[i]];
        sprite.Drawings = [];
    }

    /// <summary>
    /// Takes the highest free place. One clear pixel stays between neighbours, so that nothing bleeds when turned.
    /// </summary>
    private Frame Place(int width, int height)
    {
        var (best, bestY) = (-1, int.MaxValue);
        for (var i = 0; i < rim.Count && rim[i].X + width + 1 <= Width; i++)
        {
            var y = 0;
            for (var j = i; y < bestY && j < rim.Count && rim[j].X < rim[i].X + width + 1; j++) y = Math.Max(y, rim[j].Y);
            if (y < bestY) (best, bestY) = (i, y);
        }

        var x = rim[best].X;
        var end = x + width + 1;
        while (best < rim.Count && rim[best].X + rim[best].Width <= end) rim.RemoveAt(best);
        if (best < rim.Count && rim[best].X < end)
            rim[best] = new(end, rim[best].Y, rim[best].X + rim[best].Width - end);
        rim.Insert(best, new(x, bestY + height + 1, width + 1));
        return new(x, bestY, width, height);
    }
}
