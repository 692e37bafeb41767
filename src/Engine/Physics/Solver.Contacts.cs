using nkast.Aether.Physics2D.Collision;
using nkast.Aether.Physics2D.Dynamics.Contacts;

namespace Plinder.Engine;

/// <summary>What the library may hold: seams, one-way platforms and layers are decided here.</summary>
internal sealed partial class Solver
{
    /// <summary>Called for each touching pair before it is solved: notes it, and lets go of what must not hold.</summary>
    private void Judge(Contact contact, ref Manifold old)
    {
        if (contact.Manifold.PointCount == 0) return;       // switching these off makes fast landings sink in
        var a = (Part)contact.FixtureA.Tag;
        var b = (Part)contact.FixtureB.Tag;
        if (!physics.Meets(a.Collider.Object.Layer, b.Collider.Object.Layer) || a.Collider.IsSparedOrSpares(b.Collider))
        {
            contact.Enabled = false;
            return;
        }
        contact.GetWorldManifold(out var direction, out var points);
        int count = contact.Manifold.PointCount;
        var normal = Straight(new Vector2(direction.X, direction.Y));
        var first = new Vector2(points[0].X, points[0].Y) * Metre;
        var second = count > 1 ? new Vector2(points[1].X, points[1].Y) * Metre : first;
        var middle = (first + second) / 2;
        if (a.Lent && (IsCovered(a, b, normal, middle) || IsPassed(a, b, normal))
            || b.Lent && (IsCovered(b, a, -normal, middle) || IsPassed(b, a, -normal)))
        {
            contact.Enabled = false;
            return;
        }
        bool held = !(a.Collider.OneWay && Passes(a, b, normal) || b.Collider.OneWay && Passes(b, a, -normal)
            || a.Lent && TurnsAside(a, b, normal) || b.Lent && TurnsAside(b, a, -normal));
        contact.Friction = MathF.Sqrt(a.Collider.Friction * b.Collider.Friction);
        contact.Restitution = MathF.Max(a.Collider.Bounce, b.Collider.Bounce);
        if (!held) contact.Enabled = false;
        else if (a.Lent) Rest(b, a, normal, middle, contact.Restitution);
        else if (b.Lent) Rest(a, b, -normal, middle, contact.Restitution);
        contacts.Note(a.Collider, b.Collider, normal, Snap(Own(a) - Own(b)), count, first, second, held);

        static Vector2 Own(Part part)
        {
            var speed = new Vector2(part.Solid.LinearVelocity.X, part.Solid.LinearVelocity.Y) * Metre;
            return part.Lent ? speed - part.Shift : speed - new Vector2(0, part.Collider.Owner!.Mover!.Ride);
        }
    }

    /// <summary>
    /// Floors and walls are rows of separate tiles. A face that has a neighbour in front of it is inside the wall: nobody
    /// can run into it, whatever the library says about the seam.
    /// </summary>
    private bool IsCovered(Part tile, Part body, Vector2 normal, Vector2 point)
    {
        var c = tile.Collider;
        if (c.Outline != null || c.Reach > 0) return false;
        Vector2 low = c.low, high = c.high;
        uint layers = physics.Met(body.Collider.Object.Layer);
        if (body.Collider.Reach > 0 && normal.X != 0 && normal.Y != 0)
        {
            // A ball meets corners, but one that has a neighbour beside or above it is part of a flat wall.
            var way = new Vector2(MathF.Sign(normal.X), MathF.Sign(normal.Y));
            var corner = new Vector2(way.X > 0 ? high.X : low.X, way.Y > 0 ? high.Y : low.Y);
            return Solid(corner + way * new Vector2(1, -0.5f))
                || Solid(corner + way * new Vector2(-0.5f, 1));
        }
        if (MathF.Abs(normal.X) <= MathF.Abs(normal.Y))
            return Solid(new(Between(point.X, low.X, high.X), normal.Y > 0 ? high.Y + 1 : low.Y - 1));
        // A one-way platform beside it covers no side; but a body that walks on one as high as its top just walks on.
        if (body.Collider.low.Y > high.Y - 0.5f && body.Collider.Owner?.Mover is { } mover && step - mover.GroundStep <= 1)
            return true;
        return Solid(new(normal.X > 0 ? high.X + 1 : low.X - 1, Between(point.Y, low.Y, high.Y)));

        bool Solid(Vector2 spot) => field.Solid(spot, layers, c, body.Collider);
        static float Between(float value, float low, float high)
            => high - low < 1 ? (low + high) / 2 : Math.Clamp(value, low + 0.5f, high - 0.5f);
    }

    /// <summary>
    /// The library rounds corners and keeps a gap, so who slides along a wall would hang on the edge at its end, and who
    /// walks from a platform without sides would stumble over the floor that goes on from it. An upright box is held only by
    /// what it faces.
    /// </summary>
    private static bool IsPassed(Part tile, Part body, Vector2 normal)
    {
        var (c, other) = (tile.Collider, body.Collider);
        if (c.Reach > 0 || other.Outline != null || other.Reach > 0) return false;
        var (low, high) = BoundsNow(body);
        return MathF.Abs(normal.Y) >= MathF.Abs(normal.X)
            ? low.X >= c.high.X || high.X <= c.low.X
            : low.Y >= c.high.Y || high.Y <= c.low.Y;
    }

    /// <summary>A dynamic box has moved since the step began, and its collider does not know it yet.</summary>
    private static (Vector2 Low, Vector2 High) BoundsNow(Part body)
    {
        var c = body.Collider;
        var moved = new Vector2(body.Solid.Position.X, body.Solid.Position.Y) * Metre - c.Owner!.Mover!.Place;
        return (c.low + moved, c.high + moved);
    }

    /// <summary>Remembers what a body stands on, and what is moved into it by hand.</summary>
    private void Rest(Part part, Part ground, Vector2 normal, Vector2 point, float bounce)
    {
        var body = part.Collider.Owner!;
        if (normal.Y > 0.7f)
        {
            (body.Mover!.Ground, body.Mover.GroundStep) = (ground.Collider, step);
            if (bounce > 0) (body.Mover.Bounce, body.Mover.BounceStep) = (bounce, step);
        }
        var arm = point - ground.Place;
        float shift = Vector2.Dot(ground.Shift + new Vector2(-arm.Y, arm.X) * ground.Turn, normal);
        if (shift > 0) shoves.Add((body, normal, MathF.Max(0, Vector2.Dot(body.Velocity, normal)), shift));
    }

    /// <summary>A one-way platform holds only who comes from above and whose feet were above it when the step began.</summary>
    private static bool Passes(Part platform, Part body, Vector2 normal)
        => normal.Y < 0.7f
            || body.Solid.LinearVelocity.Y - platform.Solid.LinearVelocity.Y > 0.01f
            || body.Collider.low.Y < (platform.Lent ? platform.Top : platform.Collider.high.Y) - 1.5f;
}
