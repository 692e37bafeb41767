namespace Plinder.Engine;

/// <summary>The library cannot freeze an axis: only weight tells it that a body gives way to nobody.</summary>
internal sealed partial class Solver
{
    private const float Immovable = 1e6f;

    /// <summary>
    /// What a body weighs in this step. Weight counts in all directions, so one that is free along one axis is heavy only
    /// while another body is at it along the other.
    /// </summary>
    private float Weight(Body body) => (body.Freeze & Freeze.Place) switch
    {
        Freeze.None => body.Mass,
        Freeze.Place => body.Mass * Immovable,
        var axis => IsPressedAlong(body, axis) ? body.Mass * Immovable : body.Mass,
    };

    private bool IsPressedAlong(Body body, Freeze axis)
    {
        var farthest = new Vector2(2 * LongestWay);
        foreach (var part in body.Mover!.Parts)
        {
            var mine = part.Collider;
            near.Clear();
            field.Near(mine.low - farthest, mine.high + farthest, physics.Met(mine.Object.Layer), near);
            foreach (var c in near)
            {
                if (c.IsTrigger || c.Owner is not { Type: BodyType.Dynamic } other || other == body) continue;
                var gap = Vector2.Max(c.low - mine.high, mine.low - c.high);
                var (along, across) = axis == Freeze.X ? (gap.X, gap.Y) : (gap.Y, gap.X);
                float reach = Vector2.Distance(other.Velocity, body.Velocity) * Time + 1;
                if (along > across && along < reach) return true;
            }
        }
        return false;
    }

    /// <summary>
    /// The library begins each step with the pushes of the last one, which are wrong for a body of another weight.
    /// </summary>
    private static void ForgetPushes(Mover mover)
    {
        for (var edge = mover.Solid.ContactList; edge != null; edge = edge.Next)
            for (int i = 0; i < edge.Contact.Manifold.PointCount; i++)
                edge.Contact.Manifold.Points[i] = edge.Contact.Manifold.Points[i] with { NormalImpulse = 0, TangentImpulse = 0 };
    }
}
