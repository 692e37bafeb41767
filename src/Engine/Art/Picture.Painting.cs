/*
 * Draws textured quads into the pixel array in software. Paint works out a table of final colours
 * for each quad, moves its corners to pixel places and hands two triangles to PaintTriangle. That
 * goes row by row: Cross finds where the edges meet the row, the atlas gives a letter for each
 * pixel between, and Blend lays the letter's colour over what is there. Later quads therefore
 * cover earlier ones.
 */
namespace Plinder.Engine;

/// <summary>Paints the quads of a draw list as the graphics card does: same corners, same colours.</summary>
public sealed partial class Picture
{
    /// <summary>The middle of the picture is (0, 0) of the view; a unit is <paramref name="scale"/> pixels.</summary>
    public void Paint(ReadOnlySpan<Quad> quads, Atlas atlas, Palette palette, float scale = 1)
    {
        Span<Rgba> colours = stackalloc Rgba[Palette.Size];
        foreach (ref readonly var quad in quads)
        {
            // Hue and tint are worked out once per letter here, so the pixel loop only looks them
            // up.
            for (var i = 0; i < colours.Length; i++) colours[i] = Coloured(palette[i], quad);
            Corner a = OnPicture(quad.A), b = OnPicture(quad.B), c = OnPicture(quad.C), d = OnPicture(quad.D);
            PaintTriangle(a, b, c, atlas, colours);
            PaintTriangle(a, c, d, atlas, colours);
        }

        // The view's y points up and the picture's down, hence the minus. In a picture 100 wide at
        // scale 2, x = 10 lands on 50 + 20 = 70.
        Corner OnPicture(Corner corner) => corner with { X = Width / 2f + corner.X * scale, Y = Height / 2f - corner.Y * scale };
    }

    private void PaintTriangle(Corner a, Corner b, Corner c, Atlas atlas, ReadOnlySpan<Rgba> colours)
    {
        var (bx, by, cx, cy) = (b.X - a.X, b.Y - a.Y, c.X - a.X, c.Y - a.Y);
        var area = bx * cy - cx * by;
        // A triangle without area covers nothing, and the slopes below would divide by zero.
        if (area == 0) return;
        // How far the place in the atlas moves with each pixel to the right and down.
        float ux = ((b.U - a.U) * cy - (c.U - a.U) * by) / area, uy = ((c.U - a.U) * bx - (b.U - a.U) * cx) / area;
        float vx = ((b.V - a.V) * cy - (c.V - a.V) * by) / area, vy = ((c.V - a.V) * bx - (b.V - a.V) * cx) / area;
        // Rounding must not show the neighbour in the atlas.
        int minU = (int)Min(a.U, b.U, c.U), maxU = Math.Max(minU, (int)MathF.Ceiling(-Min(-a.U, -b.U, -c.U)) - 1);
        // V from 8 to 16 allows rows 8 to 15. If all three are 8, the ceiling gives 7, and
        // Math.Max lifts it to 8, since Math.Clamp throws when its bounds are crossed.
        int minV = (int)Min(a.V, b.V, c.V), maxV = Math.Max(minV, (int)MathF.Ceiling(-Min(-a.V, -b.V, -c.V)) - 1);

        // A row counts when its middle, y + 0.5, lies from the top edge up to but not on the
        // bottom edge. A bottom of 10.5 leaves row 10 to the triangle below.
        var bottom = Math.Min(Height, (int)MathF.Ceiling(-Min(-a.Y, -b.Y, -c.Y) - 0.5f));
        for (var y = Math.Max(0, (int)MathF.Ceiling(Min(a.Y, b.Y, c.Y) - 0.5f)); y < bottom; y++)
        {
            // The bounds start crossed, so the first edge that meets the row sets both.
            var (from, to) = (float.MaxValue, float.MinValue);
            Cross(a, b, y + 0.5f, ref from, ref to);
            Cross(b, c, y + 0.5f, ref from, ref to);
            Cross(c, a, y + 0.5f, ref from, ref to);
            var right = Math.Min(Width, (int)MathF.Ceiling(to - 0.5f));
            for (var x = Math.Max(0, (int)MathF.Ceiling(from - 0.5f)); x < right; x++)
            {
                float dx = x + 0.5f - a.X, dy = y + 0.5f - a.Y;
                var u = Math.Clamp((int)MathF.Floor(a.U + ux * dx + uy * dy), minU, maxU);
                var v = Math.Clamp((int)MathF.Floor(a.V + vx * dx + vy * dy), minV, maxV);
                var colour = colours[atlas.Pixels[v * atlas.Width + u]];
                if (colour.A != 0) Blend(ref this[x, y], colour);
            }
        }
    }

    /// <summary>
    /// Where an edge meets a row of pixels. Both triangles at an edge get the same answer: no gap, no pixel twice.
    /// </summary>
    private static void Cross(Corner a, Corner b, float y, ref float from, ref float to)
    {
        // Ordering the ends by height makes both triangles calculate a shared edge from the same
        // numbers, whichever way round they name it.
        if (a.Y > b.Y) (a, b) = (b, a);
        // The lower end is left out, so a corner between two edges counts once. A level edge
        // always returns here, before the division by its height.
        if (y < a.Y || y >= b.Y) return;
        var x = a.X + (y - a.Y) * (b.X - a.X) / (b.Y - a.Y);
        (from, to) = (Math.Min(from, x), Math.Max(to, x));
    }

    private static float Min(float a, float b, float c) => Math.Min(a, Math.Min(b, c));

    private static void Blend(ref Rgba to, Rgba colour)
    {
        byte Mix(byte under, byte over) => (byte)((under * (255 - colour.A) + over * colour.A + 127) / 255);
        to = colour.A == 255 ? colour
            : new(Mix(to.R, colour.R), Mix(to.G, colour.G), Mix(to.B, colour.B), Math.Max(to.A, Mix(to.A, 255)));
    }

    private static Rgba Coloured(Rgba colour, in Quad quad)
    {
        // Clear comes before Flat, so a flat quad keeps the outline of its drawing.
        if (colour.A == 0) return default;
        var tint = quad.Tint;
        if (quad.Flat) return tint;
        if (quad.Hue != 0 || quad.Saturation != 0 || quad.Value != 0)
            colour = Shifted(colour, quad.Hue / 256f, quad.Saturation / 127f, quad.Value / 127f);
        return new((byte)(colour.R * tint.R / 255), (byte)(colour.G * tint.G / 255), (byte)(colour.B * tint.B / 255), tint.A);
    }

    private static Rgba Shifted(Rgba colour, float hue, float saturation, float value)
    {
        float r = colour.R / 255f, g = colour.G / 255f, b = colour.B / 255f;
        float max = Math.Max(r, Math.Max(g, b)), range = max - Min(r, g, b);
        var h = range == 0 ? 0 : max == r ? (g - b) / range : max == g ? 2 + (b - r) / range : 4 + (r - g) / range;
        // Adding 1 keeps the remainder from going negative for small negative hues. Green (2) with
        // a quarter turn gives (0.333 + 0.25 + 1) % 1 * 6 = 3.5.
        h = (h / 6 + hue + 1) % 1 * 6;
        var s = Math.Clamp((max == 0 ? 0 : range / max) + saturation, 0, 1);
        var v = Math.Clamp(max + value, 0, 1);
        byte Channel(float from)
        {
            // At h = 3.5 and full saturation and value, k is 2.5, 0.5 and 4.5 for red, green and
            // blue, which gives 0, 128 and 255.
            var k = (from + h) % 6;
            return (byte)(255 * (v - v * s * Math.Clamp(Math.Min(k, 4 - k), 0, 1)) + 0.5f);
        }
        return new(Channel(5), Channel(3), Channel(1));
    }
}
