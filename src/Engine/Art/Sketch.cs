namespace Plinder.Engine;

/// <summary>
/// A drawing in the making, a palette letter a pixel, y down. Outside it all is clear, and what is put there is lost.
/// </summary>
internal sealed class Sketch(int width, int height, byte[] pixels)
{
    public const byte Ink = (byte)'0';

    public Sketch(int width, int height) : this(width, height, new byte[width * height]) { }

    public int Width => width;
    public int Height => height;
    public byte[] Pixels => pixels;

    public bool IsClear => !pixels.AsSpan().ContainsAnyExcept((byte)0);
    public int FirstRow => pixels.AsSpan().IndexOfAnyExcept((byte)0) / width;

    public byte this[int x, int y]
    {
        get => (uint)x < width && (uint)y < height ? pixels[y * width + x] : (byte)0;
        set
        {
            if ((uint)x < width && (uint)y < height) pixels[y * width + x] = value;
        }
    }

    /// <summary>A sprite's drawing itself, not a copy. One that has too few shows its first.</summary>
    public static Sketch Of(Sprite sprite, int drawing = 0)
        => new(sprite.Width, sprite.Height, sprite.Drawings[drawing < sprite.Drawings.Count ? drawing : 0]);

    public Sketch Copy() => new(width, height, [.. pixels]);

    public void Put(Sketch other, int left, int top)
    {
        int from = Math.Max(0, -left), count = Math.Min(other.Width, width - left) - from;
        for (int y = Math.Max(0, -top), end = Math.Min(other.Height, height - top); y < end && count > 0; y++)
        {
            var row = other.Pixels.AsSpan(y * other.Width + from, count);
            var to = pixels.AsSpan((top + y) * width + left + from, count);
            // Row by row in runs: most of a drawing is either clear or covered.
            for (int start; (start = row.IndexOfAnyExcept((byte)0)) >= 0;)
            {
                int length = row[start..].IndexOf((byte)0) is >= 0 and var gap ? gap : row.Length - start;
                row.Slice(start, length).CopyTo(to[start..]);
                row = row[(start + length)..];
                to = to[(start + length)..];
            }
        }
    }

    /// <summary>Puts a drawing of a sprite with its pivot at a place.</summary>
    public void Pin(Sprite sprite, int x, int y, int drawing = 0)
        => Put(Of(sprite, drawing), x - (int)sprite.Pivot.X, y - (int)sprite.Pivot.Y);

    /// <summary>A new sketch whose every pixel is told by its place.</summary>
    public static Sketch From(int width, int height, Func<int, int, byte> pixel)
    {
        var pixels = new byte[width * height];
        for (int y = 0, i = 0; y < height; y++)
            for (var x = 0; x < width; x++) pixels[i++] = pixel(x, y);
        return new(width, height, pixels);
    }

    public Sketch Recoloured(Converter<byte, byte> colour) => new(width, height, Array.ConvertAll(pixels, colour));

    /// <summary>A quarter turn, clockwise.</summary>
    public Sketch Turned() => From(height, width, (x, y) => this[y, height - 1 - x]);

    /// <summary>Twice the size, with its corners kept round (Scale2x).</summary>
    public byte Doubled(int x, int y)
    {
        int sx = x >> 1, sy = y >> 1, dx = (x & 1) * 2 - 1, dy = (y & 1) * 2 - 1;
        byte beside = this[sx + dx, sy], level = this[sx, sy + dy];
        return beside == level && beside != this[sx - dx, sy] && level != this[sx, sy - dy] ? beside : this[sx, sy];
    }
}
