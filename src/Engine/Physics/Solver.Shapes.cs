/*
 * Turns colliders into shapes for the library, in its metres. Outline works out the corners as
 * seen from a body's place and angle; Shape builds a new shape from them, and Reshape writes them
 * into a shape that exists. The count that Outline returns ties them together: a part takes new
 * corners only while its own count is the same, otherwise callers give it up and get another.
 */
using nkast.Aether.Physics2D.Collision.Shapes;
using nkast.Aether.Physics2D.Common;
using V = nkast.Aether.Physics2D.Common.Vector2;

namespace Plinder.Engine;

/// <summary>Colliders in the library's shapes and metres.</summary>
internal sealed partial class Solver
{
    private static Shape Shape(ReadOnlySpan<V> corners, int count)
    {
        // Here the second entry is no point: its X is the radius.
        if (count == 1) return new CircleShape(corners[1].X, 1) { Position = corners[0] };
        var list = new Vertices(count);
        for (int i = 0; i < count; i++) list.Add(corners[i]);
        return new PolygonShape(list, 1);
    }

    /// <summary>Writes new corners into a living shape, which keeps its contacts. False if they are the old ones.</summary>
    private static bool Reshape(Part part, ReadOnlySpan<V> corners)
    {
        const float least = 0.01f / Metre;      // less is rounding far from the origin
        if (part.Fixture.Shape is CircleShape circle)
        {
            if (Same(circle.Position, corners[0]) && MathF.Abs(circle.Radius - corners[1].X) < least) return false;
            circle.Position = corners[0];
            circle.Radius = corners[1].X;
            return true;
        }
        // Only a circle counts as 1 and callers compare counts first, so this is a polygon with as
        // many corners.
        var polygon = (PolygonShape)part.Fixture.Shape;
        bool same = true;
        for (int i = 0; i < part.Corners && same; i++) same = Same(polygon.Vertices[i], corners[i]);
        if (same) return false;
        for (int i = 0; i < part.Corners; i++)
        {
            // Writing vertices directly leaves the normals stale, so each is worked out again.
            // Corners run counterclockwise: a bottom side (1, 0) gives (0, -1), which points out.
            polygon.Vertices[i] = corners[i];
            var side = corners[i + 1 < part.Corners ? i + 1 : 0] - corners[i];
            var normal = new V(side.Y, -side.X);
            normal.Normalize();
            polygon.Normals[i] = normal;
        }
        return true;

        static bool Same(V a, V b) => MathF.Abs(a.X - b.X) < least && MathF.Abs(a.Y - b.Y) < least;
    }

    /// <summary>
    /// The collider in metres, as seen from a place and angle: its corners, or for a circle its middle and (radius, 0), which
    /// counts as 1. 0 if it has no size to speak of.
    /// </summary>
    private static int Outline(Collider c, Vector2 place, float angle, Span<V> corners)
    {
        // The minus turns world offsets back into the body's frame: at 90 degrees, a point 8 units
        // above the place becomes (1, 0).
        var (sin, cos) = angle == 0 ? (0, 1) : MathF.SinCos(-angle * MathF.PI / 180);
        if (c.Reach > 0)
        {
            corners[0] = Seen(c.Middle);
            corners[1] = new V((c.Reach + Outset) / Metre, 0);
            return 1;
        }
        var size = c.high - c.low;
        if (size.X < 0.1f || size.Y < 0.1f) return 0;
        float inset = MathF.Min(Inset, MathF.Min(size.X, size.Y) / 4);
        if (c.Outline == null && angle == 0)
        {
            Vector2 low = c.low - place + new Vector2(inset), high = c.high - place - new Vector2(inset);
            corners[0] = new V(low.X / Metre, low.Y / Metre);
            corners[1] = new V(high.X / Metre, low.Y / Metre);
            corners[2] = new V(high.X / Metre, high.Y / Metre);
            corners[3] = new V(low.X / Metre, high.Y / Metre);
            return 4;
        }
        ReadOnlySpan<Vector2> bounds = [c.low, new(c.high.X, c.low.Y), c.high, new(c.low.X, c.high.Y)];
        var outline = c.Outline == null ? bounds : c.Outline;
        // Must come before the loop below, where a side of no length would normalize to NaN.
        if (IsSliver(outline)) return 0;
        for (int i = 0; i < outline.Length; i++)
        {
            var corner = outline[i];
            var before = Outward(corner - outline[i == 0 ? outline.Length - 1 : i - 1]);
            var after = Outward(outline[i + 1 < outline.Length ? i + 1 : 0] - corner);
            // Moves both neighbouring sides in by the inset: a square corner shifts by 0.01 along
            // each axis. The floor of 0.3 keeps a sharp corner from moving more than about 2.6
            // insets.
            corners[i] = Seen(corner - (before + after) / MathF.Max(0.3f, 1 + Vector2.Dot(before, after)) * inset);
        }
        return outline.Length;

        static bool IsSliver(ReadOnlySpan<Vector2> outline)
        {
            float area = 0;
            for (int i = 0; i < outline.Length; i++)
            {
                Vector2 a = outline[i], b = outline[i + 1 < outline.Length ? i + 1 : 0];
                if (Vector2.DistanceSquared(a, b) < 0.01f) return true;
                area += (a.X - outline[0].X) * (b.Y - outline[0].Y) - (a.Y - outline[0].Y) * (b.X - outline[0].X);
            }
            // The sum is twice the area, and negative for clockwise corners, which therefore count
            // as slivers too.
            return area < 0.1f;
        }

        static Vector2 Outward(Vector2 side) => Vector2.Normalize(new Vector2(side.Y, -side.X));
        V Seen(Vector2 point)
        {
            var p = point - place;
            return new V((p.X * cos - p.Y * sin) / Metre, (p.X * sin + p.Y * cos) / Metre);
        }
    }
}
