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
    private readonly List<(int X, int Y, int Width)> rim = [];

    internal Atlas(IEnumerable<Sprite> sprites)
    {
        var drawings = sprites.SelectMany(s => s.Drawings.Select((pixels, i) => (Sprite: s, Number: i, Pixels: pixels)))
            .OrderByDescending(d => d.Sprite.Height).ThenByDescending(d => d.Sprite.Width).ToArray();
        double area = drawings.Sum(d => (d.Sprite.Width + 1.0) * (d.Sprite.Height + 1));
        int widest = drawings.Select(d => d.Sprite.Width).Append(1).Max();
        Width = (Math.Max(widest + 1, (int)Math.Sqrt(area * Waste)) + 3) & ~3;
        rim.Add((0, 0, Width));
        var places = new Dictionary<(Sprite, int), Frame>();
        foreach (var d in drawings) places[(d.Sprite, d.Number)] = Place(d.Sprite.Width, d.Sprite.Height);
        Dot = Place(1, 1);

        Height = (rim.Max(step => step.Y) + 3) & ~3;
        Pixels = new byte[Width * Height];
        Pixels[Dot.Y * Width + Dot.X] = (byte)'8';
        foreach (var d in drawings)
        {
            var at = places[(d.Sprite, d.Number)];
            for (var y = 0; y < at.Height; y++)
                d.Pixels.AsSpan(y * at.Width, at.Width).CopyTo(Pixels.AsSpan((at.Y + y) * Width + at.X));
        }
        foreach (var sprite in places.Keys.Select(k => k.Item1).Distinct())
        {
            sprite.Frames = [.. sprite.Play.Select(number => places[(sprite, number)])];
            sprite.Drawings = [];
        }
    }

    /// <summary>Takes the highest free place. One clear pixel stays between neighbours, so that nothing bleeds when turned.</summary>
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
            rim[best] = (end, rim[best].Y, rim[best].X + rim[best].Width - end);
        rim.Insert(best, (x, bestY + height + 1, width + 1));
        return new(x, bestY, width, height);
    }
}
