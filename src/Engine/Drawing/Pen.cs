using System.Numerics;
using System.Runtime.InteropServices;

namespace Plinder.Engine;

/// <summary>
/// What renderers draw with: they say which piece of the atlas covers which area of their object, and the pen puts it
/// into the view, tinted, cut by masks and left out where nobody would see it.
/// </summary>
public sealed class Pen
{
    private static readonly Vector2[] sides = [Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY];

    private Matrix3x2 place;
    private Quad brush;             // its colours; the corners change
    private Rgba tint, haze;
    private Area view;
    private Vector2 eye;
    private Masking masking;
    private bool whole;
    private List<Mask> masks = [];
    private Frame dot;
    private readonly List<Corner> corners = [];             // of the shapes that cuts have made
    private List<(int First, int Count)> rest = [], cut = [];

    internal List<Quad> Quads = [];

    internal void Begin(Area view, Vector2 eye, List<Mask> masks, Frame dot)
        => (this.view, this.eye, this.masks, this.dot) = (view, eye, masks, dot);

    /// <summary>Turns to the next renderer. One that lies in the view as a whole need not be asked piece by piece.</summary>
    internal void Take(Renderer renderer, in Matrix3x2 place, bool whole)
    {
        this.place = place;
        this.whole = whole;
        masking = renderer.Masking;
        tint = renderer.Tint;
        haze = default;
        brush = default;
        if (renderer.Flash is { } flash)
        {
            brush.Flat = true;
            tint = flash with { A = (byte)(flash.A * tint.A / 255) };
        }
        else if (renderer.Shift is var (hue, saturation, value) && (hue != 0 || saturation != 0 || value != 0))
        {
            brush.Hue = (byte)(int)MathF.Round(hue * 256);
            brush.Saturation = (sbyte)Math.Clamp(MathF.Round(saturation * 127), -127, 127);
            brush.Value = (sbyte)Math.Clamp(MathF.Round(value * 127), -127, 127);
        }
    }

    /// <summary>The part of an area that the view can show, in the object's own units.</summary>
    public Area InSight => Matrix3x2.Invert(place, out var back) ? view.At(back) : default;

    /// <summary>From here on this renderer tells its areas as they lie in the world, whatever its object does.</summary>
    public void DrawInWorld() => place = Matrix3x2.CreateTranslation(-eye);

    /// <summary>From here on this renderer's pieces lie in haze: the more opaque it is, the farther away they look.</summary>
    public void DrawInHaze(Rgba colour) => haze = colour;

    /// <summary>
    /// The shape of what another renderer of the same object shows, a unit larger on all sides: it is drawn four times, each a
    /// unit to another side. What casts it will cover the rest.
    /// </summary>
    internal void Trace(Renderer other, Rgba colour)
    {
        var middle = place;
        foreach (var side in sides)
        {
            Take(other, middle * Matrix3x2.CreateTranslation(side), whole: false);
            (brush, tint) = (new Quad { Flat = true }, colour);
            other.Draw(this);
        }
    }

    /// <summary>A piece of the atlas on this area.</summary>
    public void Put(in Frame piece, in Area area, bool flipX = false, bool flipY = false) => Put(piece, area, 1, flipX, flipY);

    /// <summary>The same, as opaque as this share of the renderer's own alpha.</summary>
    public void Put(in Frame piece, in Area area, float alpha, bool flipX = false, bool flipY = false)
    {
        brush.Tint = tint with { A = (byte)(tint.A * alpha) };
        Add(area, piece.X, piece.Y, piece.X + piece.Width, piece.Y + piece.Height, flipX, flipY);
    }

    /// <summary>The piece's shape in one colour, times the renderer's tint.</summary>
    public void Stamp(in Frame piece, in Area area, Rgba colour)
    {
        bool was = brush.Flat;
        brush.Tint = was ? tint : Times(colour);
        brush.Flat = true;
        Add(area, piece.X, piece.Y, piece.X + piece.Width, piece.Y + piece.Height, flipX: false, flipY: false);
        brush.Flat = was;
    }

    /// <summary>One colour, times the renderer's tint.</summary>
    public void Fill(in Area area, Rgba colour) => Stamp(dot, area, colour);

    /// <summary>Repeats the piece from the area's top left and cuts it at the right and lower edge.</summary>
    public void Tile(in Frame piece, in Area area, bool flipX = false, bool flipY = false)
    {
        var seen = InSight;
        brush.Tint = tint;
        int first = Math.Max(0, (int)MathF.Floor((seen.Left - area.Left) / piece.Width));
        int top = Math.Max(0, (int)MathF.Floor((area.Top - seen.Top) / piece.Height));
        for (float y = area.Top - top * piece.Height; y > MathF.Max(area.Bottom, seen.Bottom); y -= piece.Height)
            for (float x = area.Left + first * piece.Width; x < MathF.Min(area.Right, seen.Right); x += piece.Width)
            {
                float width = MathF.Min(piece.Width, area.Right - x), height = MathF.Min(piece.Height, y - area.Bottom);
                Add(new(x, y - height, x + width, y),
                    flipX ? piece.X + piece.Width - width : piece.X, flipY ? piece.Y + piece.Height - height : piece.Y,
                    flipX ? piece.X + piece.Width : piece.X + width, flipY ? piece.Y
                        + piece.Height : piece.Y + height, flipX, flipY);
            }
    }

    /// <summary>A piece of another picture in its own colours, as if that picture's middle were this object's.</summary>
    internal void Copy(Quad quad)
    {
        (quad.A, quad.B, quad.C, quad.D) = (Placed(quad.A), Placed(quad.B), Placed(quad.C), Placed(quad.D));
        Quads.Add(quad);
    }

    private Corner Placed(Corner corner)
    {
        var at = Vector2.Transform(new(corner.X, corner.Y), place);
        return corner with { X = at.X, Y = at.Y };
    }

    /// <summary>Draws the quads from this one on so many times smaller, towards the middle of the view.</summary>
    internal void Shrink(int first, float times)
    {
        place = Matrix3x2.CreateScale(1 / times);
        foreach (ref var quad in CollectionsMarshal.AsSpan(Quads)[first..])
            (quad.A, quad.B, quad.C, quad.D) = (Placed(quad.A), Placed(quad.B), Placed(quad.C), Placed(quad.D));
    }

    /// <summary>Cuts all that was drawn at the edge of the view.</summary>
    internal void Crop()
    {
        var uncut = Quads;
        (Quads, masks, masking, haze) = ([], [new Mask(view.Width, view.Height) { Area = view }], Masking.Inside, default);
        foreach (var quad in uncut)
        {
            brush = quad;
            Cut();
        }
    }

    /// <summary>The whole view in one colour.</summary>
    internal void Cover(Rgba colour)
    {
        (place, masking, brush, tint, haze) = (Matrix3x2.Identity, Masking.None, default, Rgba.White, default);
        Fill(view, colour);
    }

    private Rgba Times(Rgba c)
        => new((byte)(c.R * tint.R / 255), (byte)(c.G * tint.G / 255), (byte)(c.B * tint.B / 255), (byte)(c.A * tint.A / 255));

    private void Add(in Area area, float u, float v, float endU, float endV, bool flipX, bool flipY)
    {
        if (flipX) (u, endU) = (endU, u);
        if (flipY) (v, endV) = (endV, v);
        float x = place.M31, y = place.M32;
        float leftX = area.Left * place.M11, leftY = area.Left * place.M12,
            rightX = area.Right * place.M11, rightY = area.Right * place.M12;
        float topX = area.Top * place.M21 + x, topY = area.Top * place.M22
            + y, lowX = area.Bottom * place.M21 + x, lowY = area.Bottom * place.M22 + y;
        brush.A = new(leftX + topX, leftY + topY, u, v);
        brush.B = new(leftX + lowX, leftY + lowY, u, endV);
        brush.C = new(rightX + lowX, rightY + lowY, endU, endV);
        brush.D = new(rightX + topX, rightY + topY, endU, v);
        if (!whole && Misses(view)) return;
        if (masking == Masking.None || MissesMasks())
        {
            if (masking != Masking.Inside) PutDown();
        }
        else Cut();
    }

    private bool Misses(in Area area)
        => MathF.Max(MathF.Max(brush.A.X, brush.B.X), MathF.Max(brush.C.X, brush.D.X)) <= area.Left
        || MathF.Min(MathF.Min(brush.A.X, brush.B.X), MathF.Min(brush.C.X, brush.D.X)) >= area.Right
        || MathF.Max(MathF.Max(brush.A.Y, brush.B.Y), MathF.Max(brush.C.Y, brush.D.Y)) <= area.Bottom
        || MathF.Min(MathF.Min(brush.A.Y, brush.B.Y), MathF.Min(brush.C.Y, brush.D.Y)) >= area.Top;

    // ---- masks

    private bool MissesMasks()
    {
        foreach (var mask in masks)
            if (!Misses(mask.Area)) return false;
        return true;
    }

    /// <summary>
    /// Each mask takes its part out of what the masks before it have left, so nothing is drawn twice where they overlap.
    /// </summary>
    private void Cut()
    {
        corners.Clear();
        rest.Clear();
        corners.Add(brush.A);
        corners.Add(brush.B);
        corners.Add(brush.C);
        corners.Add(brush.D);
        rest.Add((0, 4));
        var whole = brush;
        foreach (var mask in masks)
        {
            brush = whole;      // it was the last piece that was kept
            if (Misses(mask.Area)) continue;
            cut.Clear();
            foreach (var shape in rest)
            {
                var inside = Split(shape, new(1, 0), mask.Area.Left);
                inside = Split(inside, new(-1, 0), -mask.Area.Right);
                inside = Split(inside, new(0, 1), mask.Area.Bottom);
                inside = Split(inside, new(0, -1), -mask.Area.Top);
                if (masking == Masking.Inside) Keep(inside);
            }
            (rest, cut) = (cut, rest);
        }
        if (masking == Masking.Outside)
            foreach (var shape in rest) Keep(shape);
    }

    /// <summary>Returns the part of a shape that lies beyond a line, and puts the other part aside.</summary>
    private (int First, int Count) Split((int First, int Count) shape, Vector2 normal, float distance)
    {
        var before = Part(shape, normal, distance, beyond: false);
        if (before.Count > 0) cut.Add(before);
        return Part(shape, normal, distance, beyond: true);
    }

    /// <summary>What lies on one side of a line; nothing if it has no area.</summary>
    private (int First, int Count) Part((int First, int Count) shape, Vector2 normal, float distance, bool beyond)
    {
        int first = corners.Count;
        for (int i = 0; i < shape.Count; i++)
        {
            Corner a = corners[shape.First + i], b = corners[shape.First + (i + 1) % shape.Count];
            float da = a.X * normal.X + a.Y * normal.Y - distance, db = b.X * normal.X + b.Y * normal.Y - distance;
            if (da >= 0 == beyond) corners.Add(a);
            if (da >= 0 == db >= 0) continue;
            float t = da / (da - db);
            corners.Add(new(a.X + (b.X - a.X) * t, a.Y + (b.Y - a.Y) * t, a.U + (b.U - a.U) * t, a.V + (b.V - a.V) * t));
        }
        int count = corners.Count - first;
        return (first, count > 2 ? count : 0);
    }

    private void Keep((int First, int Count) shape)
    {
        var (first, count) = shape;
        for (int i = 2; i < count; i += 2)
        {
            (brush.A, brush.B, brush.C) = (corners[first], corners[first + i - 1], corners[first + i]);
            brush.D = corners[first + Math.Min(i + 1, count - 1)];
            PutDown();
        }
    }

    private void PutDown()
    {
        Quads.Add(brush);
        if (haze.A > 0) Quads.Add(brush with { Flat = true, Tint = haze });
    }
}
