using System.Numerics;
using nkast.Aether.Physics2D.Dynamics;
using SolverBody = nkast.Aether.Physics2D.Dynamics.Body;
using SolverType = nkast.Aether.Physics2D.Dynamics.BodyType;
using V = nkast.Aether.Physics2D.Common.Vector2;

namespace Plinder.Engine;

/// <summary>Shapes on loan: tiles, platforms and kinematic bodies, for as long as a dynamic body is near.</summary>
internal sealed partial class Solver
{
    private void LendAround(Body body)
    {
        var low = new Vector2(float.MaxValue);
        var high = new Vector2(float.MinValue);
        uint layers = 0;
        foreach (var part in body.Mover!.Parts)
        {
            low = Vector2.Min(low, part.Collider.low);
            high = Vector2.Max(high, part.Collider.high);
            layers |= physics.Met(part.Collider.Object.Layer);
        }
        if (layers == 0) return;
        var reach = new Vector2(8) + Vector2.Abs(body.Velocity) * (2 * Time);
        near.Clear();
        field.Near(low - reach, high + reach, layers, near);

        // The library sweeps a fast body against all around it, which is slow and makes garbage. It need do so only when
        // something new comes within reach in this step; what touches already is held anyway.
        var way = body.Velocity * Time;
        if (way.Y != 0 || body.Mover.GroundStep < step - 1) way.Y -= Physics.Gravity * body.GravityScale * Time * Time;
        Vector2 lowNext = low + Vector2.Min(way, default), highNext = high + Vector2.Max(way, default);
        bool sweep = false;
        foreach (var c in near)
        {
            if (c.IsTrigger || c.Owner == body) continue;
            // What was moved by hand only seems to touch already: its shape still stands where it was.
            bool moved = c.Part is { Lent: true } shape && shape.Place != c.Middle;
            sweep |= Meet(lowNext, highNext, c) && (moved || !Meet(low - new Vector2(0.11f), high + new Vector2(0.11f), c));
            if (c.Owner is { Type: BodyType.Dynamic }) continue;
            if (c.Part == null) Lend(c);
            if (c.Part != null) c.Part.Used = step;
        }
        if (body.Mover.Solid.IsBullet != sweep) body.Mover.Solid.IsBullet = sweep;

        static bool Meet(Vector2 low, Vector2 high, Collider c)
            => low.X < c.high.X && high.X > c.low.X && low.Y < c.high.Y && high.Y > c.low.Y;
    }

    private void Lend(Collider c)
    {
        Span<V> corners = stackalloc V[8];
        float angle = c.Outline == null ? 0 : c.Object.Angle;
        int count = Outline(c, c.Middle, angle, corners);
        if (count == 0) return;
        Part? part = null;
        for (int i = free.Count - 1; i >= 0; i--)
            if (free[i].Corners == count)
            {
                part = free[i];
                free.RemoveAt(i);
                break;
            }
        if (part != null) Reshape(part, corners);
        else
        {
            var solid = new SolverBody { IgnoreCCD = true };        // else each touching pair is swept in each step
            world.Add(solid);
            var fixture = new Fixture(Shape(corners, count));
            solid.Add(fixture);
            part = new Part(solid, fixture, count) { Lent = true };
            fixture.Tag = part;
        }
        c.Part = part;
        part.Collider = c;
        part.Rested = 0;
        part.Used = step;
        (part.Place, part.Angle) = (c.Middle, angle);
        (part.Upright, part.Quarters) = (c.Outline == null, c.Object.Angle - angle);
        Put(part.Solid, c.Middle, angle);
        part.Solid.Enabled = true;
        lent.Add(part);
    }

    private void Return(Part part)
    {
        if (part.Collider.Part == part) part.Collider.Part = null;
        part.Collider = null!;
        part.Solid.Enabled = false;
        (part.Shift, part.Turn) = (default, 0);
        if (part.Solid.BodyType != SolverType.Static)
        {
            part.Solid.BodyType = SolverType.Static;
            part.Solid.IgnoreCCD = true;
        }
        lent.Remove(part);
        free.Add(part);
    }

    /// <summary>
    /// Takes back what nobody needs, and lets the rest move as its colliders do, so that it pushes and carries.
    /// </summary>
    private void Carry()
    {
        Span<V> corners = stackalloc V[8];
        for (int i = lent.Count - 1; i >= 0; i--)
        {
            var part = lent[i];
            var c = part.Collider;
            if (c.Part != part || !c.Live || c.IsTrigger || c.Owner is { Type: BodyType.Dynamic } || part.Used < step)
            {
                Return(part);
                continue;
            }

            float angle = c.Outline == null ? 0 : c.Object.Angle;
            int count = Outline(c, c.Middle, angle, corners);
            if (count != part.Corners)
            {
                Return(part);
                if (count > 0) Lend(c);
                continue;
            }
            // A box that turns through a quarter changes the way its angle is told: that is no turn, and must fling nobody.
            bool retold = part.Upright != (c.Outline == null);
            float quarters = c.Object.Angle - angle;
            if (retold) part.Angle += part.Quarters - quarters;
            (part.Upright, part.Quarters) = (c.Outline == null, quarters);
            if (Reshape(part, corners) || retold)
                Put(part.Solid, new Vector2(part.Solid.Position.X, part.Solid.Position.Y) * Metre, part.Angle);
            Drive(part, c, angle);
        }
    }

    /// <summary>Sends a shape to where its collider will stand after this step.</summary>
    private void Drive(Part part, Collider c, float angle)
    {
        var solid = part.Solid;
        var to = c.Middle;
        var speed = Vector2.Zero;
        float spin = 0;
        if (c.Owner is { } owner)
        {
            if (owner.Target is { } target) speed = (target - owner.Object.Position) / Time;
            else if (owner.Type == BodyType.Kinematic) (speed, spin) = (owner.Velocity, owner.Spin);
            if (spin != 0)
            {
                var around = owner.Object.Position;
                to = around + Vector2.Transform(to - around, Matrix3x2.CreateRotation(spin * Time * MathF.PI / 180));
                if (c.Outline != null) angle += spin * Time;
            }
            to += speed * Time;
        }
        part.Top = solid.Position.Y * Metre + c.high.Y - c.Middle.Y;
        (part.Shift, part.Turn) = (default, 0);
        if (to == part.Place && angle == part.Angle)
        {
            if (solid.BodyType == SolverType.Static) return;
            solid.LinearVelocity = default;
            solid.AngularVelocity = 0;
            if (++part.Rested < 10) return;     // it may go on at once
            solid.BodyType = SolverType.Static;
            solid.IgnoreCCD = true;
            changed = solid;
            return;
        }
        float way = Vector2.Distance(to, part.Place), turn = MathF.IEEERemainder(angle - part.Angle, 360) / Time;
        (part.Place, part.Angle, part.Rested) = (to, angle, 0);
        if (way > LongestWay)
        {
            Put(solid, to, angle);
            solid.LinearVelocity = default;
            solid.AngularVelocity = 0;
            return;
        }
        if (solid.BodyType == SolverType.Static)
        {
            solid.BodyType = SolverType.Kinematic;
            changed = solid;
        }
        // From where it really is, so that rounding does not add up.
        var velocity = (to - new Vector2(solid.Position.X, solid.Position.Y) * Metre) / Time;
        solid.LinearVelocity = new V(velocity.X / Metre, velocity.Y / Metre);
        solid.AngularVelocity = turn * MathF.PI / 180;
        solid.IgnoreCCD = way < 1;      // nobody sinks into what comes slowly
        // A lift carries like a hand does; only what comes fast throws.
        if (MathF.Abs(speed.Y) < Sticks) speed.Y = 0;
        (part.Shift, part.Turn) = (Snap(velocity - speed), (turn - spin) * MathF.PI / 180);
    }
}
