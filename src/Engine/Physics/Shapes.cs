/*
 * Answers sweeps, overlaps and point tests by the collider's kind: a Reach above 0 means a circle
 * around Middle, no Outline an upright box from low to high, and anything else a convex polygon.
 * Sweep grows the standing shape by the size of the moving one, so that Box, Disc and Rounded only
 * have to follow a point. Outlines run counter-clockwise, which makes (side.Y, -side.X) point
 * outward throughout. Sweeps and Holds count edges, while Overlap without a margin does not.
 * Nothing is stored here: bounds and outline are read as they stand at the call.
 */
namespace Plinder.Engine;

/// <summary>
/// The geometry behind queries: an upright box, a circle or a point that stands still or is swept, against one collider.
/// </summary>
internal static class Shapes
{
    /// <summary>
    /// Sweeps a box of this half size, or a circle, along a direction of length 1. Edges count. A start inside gives way 0.
    /// </summary>
    public static bool Sweep(
        Collider c, Vector2 from, Vector2 direction, float length, Vector2 half, float radius, out float way, out Vector2 normal)
    {
        // A circle against a circle is a point against one circle with both radii: 0.5 against 1
        // is swept as 1.5.
        float round = radius + c.Reach;
        if (c.Reach > 0)
        {
            if (half == Vector2.Zero) return Disc(c.Middle, round, from, direction, length, out way, out normal);
            // Box and circle change places here: the box's corners are laid around the circle's
            // middle and grown by its reach. Their order must stay counter-clockwise, or Rounded
            // would take the inside for the outside.
            var across = new Vector2(half.X, -half.Y);
            return Rounded([c.Middle - half, c.Middle + across, c.Middle + half, c.Middle - across],
                round, from, direction, length, out way, out normal);
        }
        if (c.Outline == null)
        {
            if (radius == 0) return Box(c.low - half, c.high + half, from, direction, length, out way, out normal);
            return Rounded([c.low, new(c.high.X, c.low.Y), c.high, new(c.low.X, c.high.Y)],
                round, from, direction, length, out way, out normal);
        }
        if (radius > 0) return Rounded(c.Outline, round, from, direction, length, out way, out normal);

        // A box swept against a convex outline is a point swept against the sum of both.
        float enter = float.NegativeInfinity, leave = length;
        normal = default;
        way = 0;
        if (half != Vector2.Zero)
        {
            // The sum has the sides of both shapes, so the box's own four cut too. Without them a
            // box would hit thin air beyond a pointed corner. A point has no sides to add.
            if (!Cut(Vector2.UnitX, c.high.X + half.X, ref normal) || !Cut(-Vector2.UnitX, half.X - c.low.X, ref normal)
                || !Cut(Vector2.UnitY, c.high.Y + half.Y, ref normal)
                || !Cut(-Vector2.UnitY, half.Y - c.low.Y, ref normal)) return false;
        }
        var outline = c.Outline;
        for (int i = 0; i < outline.Length; i++)
        {
            var side = outline[i + 1 < outline.Length ? i + 1 : 0] - outline[i];
            var outward = Vector2.Normalize(new Vector2(side.Y, -side.X));
            // Each side moves out as far as the box reaches along its normal: half a size of (1,
            // 2) moves a side facing (0.6, 0.8) by 0.6 + 1.6 = 2.2.
            if (!Cut(outward, Vector2.Dot(outward, outline[i]) + Vector2.Dot(Vector2.Abs(outward), half), ref normal))
                return false;
        }
        // Below 0 the entry lies behind the start, which is therefore inside. At exactly 0 the
        // start is on the border, and the normal of that side stays.
        if (enter < 0) normal = -direction;
        else way = enter;
        return true;

        // Narrows the stretch from enter to leave to what lies behind one side, and fails once
        // nothing of it is left ahead. With outward (-1, 0), border -5, a start at (0, 0) and
        // direction (1, 0), outside is 5, speed -1 and enter becomes 5. The normal comes by ref
        // because a local function cannot capture an out parameter.
        bool Cut(Vector2 outward, float border, ref Vector2 normal)
        {
            float outside = Vector2.Dot(outward, from) - border, speed = Vector2.Dot(outward, direction);
            // Who moves along a side never crosses it, so the start alone decides, and nothing is
            // divided by almost 0.
            if (MathF.Abs(speed) < 1e-6f) return outside <= 0;
            float at = -outside / speed;
            if (speed > 0) leave = MathF.Min(leave, at);
            else if (at > enter)
            {
                enter = at;
                normal = outward;
            }
            return enter <= leave && leave >= 0;
        }
    }

    private static bool Box(
        Vector2 low, Vector2 high, Vector2 from, Vector2 direction, float length, out float way, out Vector2 normal)
    {
        float enter = float.NegativeInfinity, leave = length;
        way = 0;
        normal = default;
        // With no movement on an axis there is nothing to divide by: the start must already lie
        // between the two edges.
        if (direction.X != 0)
        {
            float first = (low.X - from.X) / direction.X, last = (high.X - from.X) / direction.X;
            if (first > last) (first, last) = (last, first);
            enter = first;
            leave = MathF.Min(leave, last);
            normal = new(direction.X > 0 ? -1 : 1, 0);
        }
        else if (from.X < low.X || from.X > high.X) return false;
        if (direction.Y != 0)
        {
            float first = (low.Y - from.Y) / direction.Y, last = (high.Y - from.Y) / direction.Y;
            if (first > last) (first, last) = (last, first);
            // The point is inside only once it is between both pairs of edges, so the later entry
            // counts. On a tie, at a corner, the X side keeps the normal.
            if (first > enter)
            {
                enter = first;
                normal = new(0, direction.Y > 0 ? -1 : 1);
            }
            leave = MathF.Min(leave, last);
        }
        else if (from.Y < low.Y || from.Y > high.Y) return false;
        if (enter > leave || leave < 0) return false;
        if (enter > 0) way = enter;
        else if (enter < 0) normal = -direction;
        return true;
    }

    private static bool Disc(
        Vector2 middle, float radius, Vector2 from, Vector2 direction, float length, out float way, out Vector2 normal)
    {
        way = 0;
        normal = -direction;
        var there = from - middle;
        float outside = there.LengthSquared() - radius * radius;
        if (outside <= 0) return true;
        // For a direction of length 1 the way solves way² + 2 * along * way + outside = 0, and the
        // smaller root is the entry. From (0, 0) along (1, 0) to radius 1 around (5, 0): outside
        // 24, along -5, root 1, way 4.
        float along = Vector2.Dot(there, direction);
        float root = along * along - outside;
        if (along >= 0 || root < 0) return false;
        way = -along - MathF.Sqrt(root);
        normal = (there + direction * way) / radius;
        return way <= length;
    }

    /// <summary>A point against a convex outline grown by a radius: its sides moved outward, and a disc at each corner.</summary>
    private static bool Rounded(ReadOnlySpan<Vector2> outline, float radius, Vector2 from,
        Vector2 direction, float length, out float way, out Vector2 normal)
    {
        way = 0;
        normal = -direction;
        if (DistanceSquared(outline, from) <= radius * radius) return true;
        way = float.MaxValue;
        for (int i = 0; i < outline.Length; i++)
        {
            Vector2 a = outline[i], b = outline[i + 1 < outline.Length ? i + 1 : 0];
            if (Disc(a, radius, from, direction, length, out float near, out var round) && near < way)
                (way, normal) = (near, round);
            var side = b - a;
            float size = side.Length();
            if (size == 0) continue;
            side /= size;
            var outward = new Vector2(side.Y, -side.X);
            float speed = Vector2.Dot(outward, direction);
            // Only a side that faces the movement can be entered through.
            if (speed >= 0) continue;
            float at = (radius - Vector2.Dot(outward, from - a)) / speed;
            if (at < 0 || at > length || at >= way) continue;
            // The moved side is no longer than the side itself; past its ends the discs at the
            // corners take over.
            float beside = Vector2.Dot(from + direction * at - a, side);
            if (beside >= 0 && beside <= size) (way, normal) = (at, outward);
        }
        return way <= length;
    }

    /// <summary>From a point to a convex outline; 0 inside.</summary>
    private static float DistanceSquared(ReadOnlySpan<Vector2> outline, Vector2 point)
    {
        float nearest = float.MaxValue;
        bool inside = true;
        for (int i = 0; i < outline.Length; i++)
        {
            Vector2 a = outline[i], side = outline[i + 1 < outline.Length ? i + 1 : 0] - a, there = point - a;
            if (side.X * there.Y - side.Y * there.X < 0) inside = false;
            // Where the point falls on the side, held between its ends: 1.5 becomes 1, the far
            // corner. The least divisor keeps a side of length 0 from giving 0 / 0.
            float part = Math.Clamp(Vector2.Dot(there, side) / MathF.Max(side.LengthSquared(), 1e-12f), 0, 1);
            nearest = MathF.Min(nearest, (there - side * part).LengthSquared());
        }
        return inside ? 0 : nearest;
    }

    /// <summary>Whether two shapes share more than an edge; with a margin, whether they come that near.</summary>
    public static bool Overlap(Collider a, Collider b, float margin = 0)
    {
        // Bounds that merely touch do not overlap. This also tests the sides of upright boxes, so
        // for two boxes it is the whole answer.
        if (a.low.X - margin >= b.high.X || b.low.X - margin >= a.high.X
            || a.low.Y - margin >= b.high.Y || b.low.Y - margin >= a.high.Y)
        {
            return false;
        }
        if (a.Reach > 0 && b.Reach > 0) return Vector2.DistanceSquared(a.Middle, b.Middle) < Square(a.Reach + b.Reach + margin);
        if (a.Reach > 0) return Overlap(b, a.Middle, a.Reach + margin);
        if (b.Reach > 0) return Overlap(a, b.Middle, b.Reach + margin);
        if (a.Outline == null && b.Outline == null) return true;
        ReadOnlySpan<Vector2> one = Outline(a, stackalloc Vector2[4]), two = Outline(b, stackalloc Vector2[4]);
        // The parting side may belong to either outline, so both are asked.
        return !Apart(one, two, margin) && !Apart(two, one, margin);
    }

    /// <summary>Whether a circle overlaps the collider.</summary>
    public static bool Overlap(Collider c, Vector2 middle, float radius)
    {
        if (c.Reach > 0) return Vector2.DistanceSquared(c.Middle, middle) < Square(c.Reach + radius);
        // Clamping gives the point of the box nearest to the middle, which is the middle itself
        // when that lies inside.
        if (c.Outline == null) return Vector2.DistanceSquared(Vector2.Clamp(middle, c.low, c.high), middle) < radius * radius;
        return DistanceSquared(c.Outline, middle) < radius * radius;
    }

    /// <summary>Whether an upright box overlaps the collider, whose bounds it is known to meet.</summary>
    public static bool Overlap(Collider c, Vector2 low, Vector2 high)
    {
        if (c.Reach > 0) return Vector2.DistanceSquared(Vector2.Clamp(c.Middle, low, high), c.Middle) < c.Reach * c.Reach;
        if (c.Outline == null) return true;
        ReadOnlySpan<Vector2> box = [low, new(high.X, low.Y), high, new(low.X, high.Y)];
        // Only the polygon's sides are left to try: the box's own were settled when the bounds
        // met.
        return !Apart(c.Outline, box, 0);
    }

    public static bool Holds(Collider c, Vector2 point)
    {
        if (point.X < c.low.X || point.X > c.high.X || point.Y < c.low.Y || point.Y > c.high.Y) return false;
        if (c.Reach > 0) return Vector2.DistanceSquared(c.Middle, point) <= c.Reach * c.Reach;
        // DistanceSquared gives an exact 0 inside and on an edge, so this needs no tolerance.
        return c.Outline == null || DistanceSquared(c.Outline, point) == 0;
    }

    /// <summary>
    /// For a box the span lies in the caller's buffer, which must have room for four corners and
    /// outlive it.
    /// </summary>
    private static ReadOnlySpan<Vector2> Outline(Collider c, Span<Vector2> box)
    {
        if (c.Outline != null) return c.Outline;
        box[0] = c.low;
        box[1] = new(c.high.X, c.low.Y);
        box[2] = c.high;
        box[3] = new(c.low.X, c.high.Y);
        return box;
    }

    /// <summary>Whether a side of the first outline parts it from the second.</summary>
    private static bool Apart(ReadOnlySpan<Vector2> one, ReadOnlySpan<Vector2> two, float margin)
    {
        for (int i = 0; i < one.Length; i++)
        {
            var side = one[i + 1 < one.Length ? i + 1 : 0] - one[i];
            var outward = Vector2.Normalize(new Vector2(side.Y, -side.X));
            // A corner right on the border still counts as apart. With a margin of 0.25, a side at
            // 4 parts only from corners at 4.25 or beyond.
            float border = Vector2.Dot(outward, one[i]) + margin;
            bool apart = true;
            foreach (var corner in two)
                if (Vector2.Dot(outward, corner) < border)
                {
                    apart = false;
                    break;
                }
            if (apart) return true;
        }
        return false;
    }

    private static float Square(float value) => value * value;
}
