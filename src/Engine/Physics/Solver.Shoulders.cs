using V = nkast.Aether.Physics2D.Common.Vector2;

namespace Plinder.Engine;

/// <summary>
/// Round shoulders: the end of a ceiling that hardly reaches over a rising box turns it aside, and does not take its rise.
/// </summary>
internal sealed partial class Solver
{
    /// <summary>No box is turned aside faster.</summary>
    private const float Aside = 115;
    private const float Hair = 0.5f;

    private bool TurnsAside(Part ceiling, Part body, Vector2 normal)
    {
        var (c, other) = (ceiling.Collider, body.Collider);
        if (other.Shoulder == null || normal.Y > -0.7f || c.Outline != null || c.Reach > 0) return false;
        V speed = body.Solid.LinearVelocity, itsSpeed = ceiling.Solid.LinearVelocity;
        var (low, high) = BoundsNow(body);
        bool stands = step - other.Owner!.Mover!.GroundStep <= 1;
        bool slidesAlong = speed.Y <= itsSpeed.Y && high.Y < c.low.Y + Hair;
        if (stands || slidesAlong) return false;

        float atRight = high.X - c.low.X, atLeft = c.high.X - low.X;
        var (overlap, way) = atRight < atLeft ? (atRight, -1) : (atLeft, 1);
        // Both out from under it. Who runs the other way gets further under it in this step.
        float own = way * speed.X * Metre, its = way * itsSpeed.X * Metre;
        if (overlap + MathF.Max(0, its - own) * Time > other.Shoulder(c)) return false;
        // The ceiling goes on there, or leaves a gap that is too narrow.
        if (IsTaken(Hair) || IsTaken(high.X - low.X + Hair)) return false;

        float aside = its + MathF.Min(overlap / Time, Aside);
        if (own >= aside) return true;
        body.Solid.LinearVelocity = speed with { X = way * aside / Metre };
        shoves.Add((other.Owner, new(way, 0), MathF.Max(own, its), aside));
        return true;

        bool IsTaken(float away) => field.Solid(new((way < 0 ? c.low.X : c.high.X) + way * away, c.low.Y + Hair),
            physics.Met(other.Object.Layer), c, other);
    }
}
