using nkast.Aether.Physics2D;
using nkast.Aether.Physics2D.Collision;
using nkast.Aether.Physics2D.Collision.Shapes;
using nkast.Aether.Physics2D.Common;
using nkast.Aether.Physics2D.Dynamics;
using nkast.Aether.Physics2D.Dynamics.Contacts;
using SolverBody = nkast.Aether.Physics2D.Dynamics.Body;
using SolverType = nkast.Aether.Physics2D.Dynamics.BodyType;
using V = nkast.Aether.Physics2D.Common.Vector2;

namespace Plinder.Engine;

/// <summary>
/// Moves dynamic bodies and resolves their contacts, with a library's help. The library knows only these bodies and, on
/// loan, the shapes close to them: a tower has thousands of tiles, a jump needs ten.
/// </summary>
internal sealed class Solver
{
    /// <summary>
    /// Units in the library's metre. More would leave wider gaps and let fast bodies sink in for a step, where their probes
    /// start inside walls; less would slow them down, since the library moves nothing by more than 2 m a step.
    /// </summary>
    private const float Metre = 8;
    private const float Fastest = 2 * Metre / Time;
    private const float Time = Clock.Step;
    /// <summary>The library keeps outlines 0.12 units apart and circles closer; with these, everything rests 0.1 apart.</summary>
    private const float Inset = 0.01f, Outset = 0.05f;
    private const int LoanSteps = 10;
    /// <summary>Downward speed up to which a rider keeps his feet on a platform that is moved by hand.</summary>
    private const float Sticks = 150;

    /// <summary>A dynamic body in the library's world.</summary>
    internal sealed class Mover(SolverBody solid)
    {
        public readonly SolverBody Solid = solid;
        public readonly List<Part> Parts = [];
        public Vector2 Place = new(float.NaN);
        public float Angle;
        public float Mass;
        public V Force;
        public Collider? Ground;    // what carried it last, and when
        public int GroundStep;
        public float Ride;          // speed lent by the ground
    }

    /// <summary>A collider in the library's world: a part of a dynamic body, or alone on loan.</summary>
    internal sealed class Part(SolverBody solid, Fixture fixture, int corners)
    {
        public readonly SolverBody Solid = solid;
        public readonly Fixture Fixture = fixture;
        public readonly int Corners = corners;
        public Collider Collider = null!;
        public bool Lent;
        public int Used;            // last step in which a dynamic body was near
        public int Rested;          // steps since it moved
        public Vector2 Place;
        public float Angle;
        public Vector2 Shift;       // speed at which the game moves it by hand; a body's own speed is none
    }

    private readonly World world = new(V.Zero);
    private readonly Physics physics;
    private readonly Field field;
    private readonly Contacts contacts;
    private readonly List<Part> lent = [];
    private readonly List<Part> free = [];
    private readonly List<Collider> near = [];
    private readonly List<(Body Body, Vector2 Normal, float Own, float Shift)> shoves = [];
    private SolverBody? changed;        // some body that was placed by hand since the last step
    private int step;

    static Solver()
    {
        Settings.UseConvexHullPolygons = false;     // it would re-order corners
    }

    public Solver(Physics physics, Field field, Contacts contacts)
    {
        this.physics = physics;
        this.field = field;
        this.contacts = contacts;
        world.ContactManager.PreSolve += Judge;
    }

    public void Step(List<Body> bodies)
    {
        step++;
        foreach (var body in bodies)
            if (body.Type == BodyType.Dynamic) Write(body);
            else Drop(body);
        foreach (var body in bodies)
            if (body.Mover != null) LendAround(body);
        Carry();
        float fastest = 0;
        foreach (var body in bodies)
            if (body.Mover != null) fastest = MathF.Max(fastest, SetSpeed(body));
        // Only this call looks for contacts of bodies that were placed or switched on; else they come a step late.
        changed?.SetTransform(changed.Position, changed.Rotation);
        changed = null;
        shoves.Clear();
        if (world.BodyList.Count > 0)
        {
            int parts = Math.Clamp((int)MathF.Ceiling(fastest / Fastest), 1, 4);
            for (int i = 0; i < parts; i++)
            {
                foreach (var body in bodies)
                    if (body.Mover is { } mover && mover.Force != default) mover.Solid.ApplyForce(mover.Force);
                world.Step(Time / parts);
            }
        }
        foreach (var body in bodies)
            if (body.Mover != null) Read(body);
            else Advance(body);
        // What is moved by hand has no speed to give: it shifts others, but does not throw them.
        foreach (var (body, normal, own, shift) in shoves)
        {
            float speed = Vector2.Dot(body.Velocity, normal);
            if (speed > own && speed < shift + 1) body.Velocity = Snap(body.Velocity - normal * (speed - own));
        }
    }

    // ---- dynamic bodies

    private void Write(Body body)
    {
        var mover = body.Mover;
        if (mover == null)
        {
            var solid = new SolverBody { BodyType = SolverType.Dynamic, SleepingAllowed = false };
            world.Add(solid);
            body.Mover = mover = new Mover(solid);
        }
        var item = body.Object;
        var place = item.Position;
        float angle = item.Angle;
        bool isNew = place != mover.Place || angle != mover.Angle;
        (mover.Place, mover.Angle) = (place, angle);

        // Who may not move along an axis gives way to nobody there: only weight tells the library so.
        float mass = (body.Freeze & Freeze.Place) != 0 ? body.Mass * 1e6f : body.Mass;
        bool reweigh = mover.Mass != mass;
        for (int i = mover.Parts.Count - 1; i >= 0; i--)
        {
            var part = mover.Parts[i];
            if (part.Collider.Part == part && part.Collider.Owner == body && part.Collider.Live && !part.Collider.IsTrigger) continue;
            if (part.Collider.Part == part) part.Collider.Part = null;
            mover.Solid.Remove(part.Fixture);
            mover.Parts.RemoveAt(i);
            reweigh = true;
        }
        Span<V> corners = stackalloc V[8];
        foreach (var c in body.Colliders)
        {
            if (c.IsTrigger) continue;
            if (c.Part is { Lent: true }) Return(c.Part);
            int count = Outline(c, place, angle, corners);
            if (c.Part != null && c.Part.Corners != count)
            {
                mover.Solid.Remove(c.Part.Fixture);
                mover.Parts.Remove(c.Part);
                c.Part = null;
            }
            if (c.Part == null)
            {
                if (count == 0) continue;
                var fixture = new Fixture(Shape(corners, count));
                mover.Solid.Add(fixture);
                c.Part = new Part(mover.Solid, fixture, count) { Collider = c };
                fixture.Tag = c.Part;
                mover.Parts.Add(c.Part);
                reweigh = isNew = true;
            }
            else if (Reshape(c.Part, corners)) isNew = true;
        }

        bool upright = (body.Freeze & Freeze.Angle) != 0;
        if (mover.Solid.FixedRotation != upright)
        {
            mover.Solid.FixedRotation = upright;
            reweigh = true;
        }
        if (reweigh)
        {
            // The library weighs by area whenever a shape changes.
            mover.Solid.ResetMassData();
            float inertia = mover.Solid.Inertia * mass / mover.Solid.Mass;
            mover.Solid.Mass = mover.Mass = mass;
            if (!upright && inertia > 0) mover.Solid.Inertia = inertia;
        }
        if (isNew) Put(mover.Solid, place, angle);
    }

    /// <summary>Speeds and forces for this step. Returns the speed that it may reach.</summary>
    private float SetSpeed(Body body)
    {
        var mover = body.Mover!;
        var velocity = body.Velocity;
        var force = body.Force + new Vector2(0, -Physics.Gravity * body.GravityScale * body.Mass);
        body.Force = default;
        if (body.Target is { } target)
        {
            velocity = (target - mover.Place) / Time;
            force = default;
        }
        // Who stands on something that is moved by hand goes down with it, unless it drops away.
        mover.Ride = mover.Ground?.Part is { Lent: true } ground && mover.GroundStep == step - 1 && ground.Shift.Y < 0 && ground.Shift.Y > -Sticks
            ? ground.Shift.Y : 0;
        velocity.Y += mover.Ride;
        if ((body.Freeze & Freeze.X) != 0) velocity.X = force.X = 0;
        if ((body.Freeze & Freeze.Y) != 0) velocity.Y = force.Y = 0;
        var now = new V(velocity.X / Metre, velocity.Y / Metre);
        if (mover.Solid.LinearVelocity != now) mover.Solid.LinearVelocity = now;
        float spin = mover.Solid.FixedRotation ? 0 : body.Spin * MathF.PI / 180;
        if (mover.Solid.AngularVelocity != spin) mover.Solid.AngularVelocity = spin;
        mover.Solid.LinearDamping = body.Drag;
        mover.Solid.AngularDamping = body.SpinDrag;
        force *= mover.Mass / body.Mass;
        mover.Force = new V(force.X / Metre, force.Y / Metre);
        return (velocity + force / mover.Mass * Time).Length();
    }

    private void Read(Body body)
    {
        var mover = body.Mover!;
        var solid = mover.Solid;
        var place = new Vector2(solid.Position.X, solid.Position.Y) * Metre;
        var velocity = new Vector2(solid.LinearVelocity.X, solid.LinearVelocity.Y) * Metre;
        velocity.Y -= mover.Ride;
        if (body.Target != null)
        {
            velocity = body.Velocity;
            body.Target = null;
        }
        if ((body.Freeze & Freeze.Place) != 0)
        {
            if ((body.Freeze & Freeze.X) != 0) (place.X, velocity.X) = (mover.Place.X, 0);
            if ((body.Freeze & Freeze.Y) != 0) (place.Y, velocity.Y) = (mover.Place.Y, 0);
            var held = new V(place.X / Metre, place.Y / Metre);
            solid.SetTransformIgnoreContacts(ref held, solid.Rotation);
        }
        body.Velocity = Snap(velocity);
        if (!solid.FixedRotation)
        {
            body.Spin = solid.AngularVelocity * 180 / MathF.PI;
            float turn = solid.Rotation * 180 / MathF.PI - mover.Angle;
            if (MathF.Abs(turn) > 0.001f) body.Object.Angle = mover.Angle + turn;
        }
        body.Object.Position = place;
        // As the tree tells it: rounding on the way through parents is no movement.
        mover.Place = body.Object.Position;
        mover.Angle = body.Object.Angle;
    }

    public void Drop(Body body)
    {
        if (body.Mover == null) return;
        foreach (var part in body.Mover.Parts)
            if (part.Collider.Part == part) part.Collider.Part = null;
        world.Remove(body.Mover.Solid);
        if (changed == body.Mover.Solid) changed = null;
        body.Mover = null;
    }

    private static void Advance(Body body)
    {
        if (body.Target is { } target)
        {
            body.Object.Position = target;
            body.Target = null;
        }
        else if (body.Type == BodyType.Kinematic)
        {
            if (body.Velocity != default) body.Object.Position += body.Velocity * Time;
            if (body.Spin != 0) body.Object.Angle += body.Spin * Time;
        }
        body.Force = default;
    }

    // ---- shapes on loan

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
        // something new comes within reach in this step; who touches already is held anyway.
        var way = body.Velocity * Time;
        if (way.Y != 0 || body.Mover.GroundStep < step - 1) way.Y -= Physics.Gravity * body.GravityScale * Time * Time;
        Vector2 lowNext = low + Vector2.Min(way, default), highNext = high + Vector2.Max(way, default);
        bool sweep = false;
        foreach (var c in near)
        {
            if (c.IsTrigger || c.Owner == body) continue;
            sweep |= Meet(lowNext, highNext, c) && !Meet(low - new Vector2(0.11f), high + new Vector2(0.11f), c);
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
        Put(part.Solid, c.Middle, angle);
        part.Solid.Enabled = true;
        lent.Add(part);
    }

    private void Return(Part part)
    {
        if (part.Collider.Part == part) part.Collider.Part = null;
        part.Collider = null!;
        part.Solid.Enabled = false;
        part.Shift = default;
        if (part.Solid.BodyType != SolverType.Static)
        {
            part.Solid.BodyType = SolverType.Static;
            part.Solid.IgnoreCCD = true;
        }
        lent.Remove(part);
        free.Add(part);
    }

    /// <summary>Takes back what nobody needs, and lets the rest move as its colliders do, so that it pushes and carries.</summary>
    private void Carry()
    {
        Span<V> corners = stackalloc V[8];
        for (int i = lent.Count - 1; i >= 0; i--)
        {
            var part = lent[i];
            var c = part.Collider;
            if (c.Part != part || !c.Live || c.IsTrigger || c.Owner is { Type: BodyType.Dynamic } || part.Used < step - LoanSteps)
            {
                Return(part);
                continue;
            }
            if (part.Used < step) continue;

            float angle = c.Outline == null ? 0 : c.Object.Angle;
            int count = Outline(c, c.Middle, angle, corners);
            if (count != part.Corners)
            {
                Return(part);
                if (count > 0) Lend(c);
                continue;
            }
            var here = new Vector2(part.Solid.Position.X, part.Solid.Position.Y) * Metre;
            if (Reshape(part, corners)) Put(part.Solid, here, part.Solid.Rotation * 180 / MathF.PI);
            var to = c.Middle;
            if (c.Owner is { } owner) to = owner.Target is { } target ? to + target - owner.Object.Position : to + owner.Velocity * Time;
            var way = to - part.Place;
            part.Shift = default;
            if (way == default && angle == part.Angle)
            {
                if (part.Solid.BodyType == SolverType.Static) continue;
                part.Solid.LinearVelocity = default;
                part.Solid.AngularVelocity = 0;
                if (++part.Rested > LoanSteps)
                {
                    part.Solid.BodyType = SolverType.Static;
                    part.Solid.IgnoreCCD = true;
                    changed = part.Solid;
                }
                continue;
            }
            part.Rested = 0;
            if (part.Solid.BodyType == SolverType.Static)
            {
                part.Solid.BodyType = SolverType.Kinematic;
                changed = part.Solid;
            }
            if (way.LengthSquared() < 16 * 16)
            {
                part.Solid.LinearVelocity = new V(way.X / Metre / Time, way.Y / Metre / Time);
                part.Solid.AngularVelocity = (angle - part.Angle) * MathF.PI / 180 / Time;
                part.Solid.IgnoreCCD = way.LengthSquared() < 1;
                if (c.Owner == null) part.Shift = way / Time;
            }
            else
            {
                Put(part.Solid, to, angle);
                part.Solid.LinearVelocity = default;
                part.Solid.AngularVelocity = 0;
            }
            (part.Place, part.Angle) = (to, angle);
        }
    }

    // ---- contacts

    /// <summary>Called for each touching pair before it is solved: notes it, and lets go of what must not hold.</summary>
    private void Judge(Contact contact, ref Manifold old)
    {
        if (contact.Manifold.PointCount == 0) return;       // switching these off makes fast landings sink in
        var a = (Part)contact.FixtureA.Tag;
        var b = (Part)contact.FixtureB.Tag;
        if (!physics.Meets(a.Collider.Object.Layer, b.Collider.Object.Layer))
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
        if (a.Lent && IsCovered(a, b, normal, middle) || b.Lent && IsCovered(b, a, -normal, middle))
        {
            contact.Enabled = false;
            return;
        }
        bool held = !(a.Collider.OneWay && Passes(a, b, normal) || b.Collider.OneWay && Passes(b, a, -normal));
        if (!held) contact.Enabled = false;
        else if (a.Lent) Rest(b, a, normal);
        else if (b.Lent) Rest(a, b, -normal);
        contact.Friction = MathF.Sqrt(a.Collider.Friction * b.Collider.Friction);
        contact.Restitution = MathF.Max(a.Collider.Bounce, b.Collider.Bounce);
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
        Vector2 spot;
        if (MathF.Abs(normal.X) > MathF.Abs(normal.Y))
            spot = new(normal.X > 0 ? high.X + 1 : low.X - 1, Between(point.Y, low.Y, high.Y));
        else
            spot = new(Between(point.X, low.X, high.X), normal.Y > 0 ? high.Y + 1 : low.Y - 1);
        return field.Solid(spot, physics.Met(body.Collider.Object.Layer), c);

        static float Between(float value, float low, float high)
            => high - low < 1 ? (low + high) / 2 : Math.Clamp(value, low + 0.5f, high - 0.5f);
    }

    private void Rest(Part part, Part ground, Vector2 normal)
    {
        var body = part.Collider.Owner!;
        if (normal.Y > 0.7f) (body.Mover!.Ground, body.Mover.GroundStep) = (ground.Collider, step);
        float shift = Vector2.Dot(ground.Shift, normal);
        if (shift > 0) shoves.Add((body, normal, MathF.Max(0, Vector2.Dot(body.Velocity, normal)), shift));
    }

    /// <summary>A one-way platform holds only who comes from above and whose feet were above it when the step began.</summary>
    private static bool Passes(Part platform, Part body, Vector2 normal)
        => normal.Y < 0.7f
            || body.Solid.LinearVelocity.Y - platform.Solid.LinearVelocity.Y > 0.01f
            || body.Collider.low.Y < platform.Collider.high.Y - 1.5f;

    // ---- small change

    private void Put(SolverBody solid, Vector2 place, float angle)
    {
        var there = new V(place.X / Metre, place.Y / Metre);
        solid.SetTransformIgnoreContacts(ref there, angle * MathF.PI / 180);
        changed = solid;
    }

    /// <summary>Rules ask for speeds of exactly 0.</summary>
    private static Vector2 Snap(Vector2 speed)
        => new(MathF.Abs(speed.X) < 0.001f ? 0 : speed.X, MathF.Abs(speed.Y) < 0.001f ? 0 : speed.Y);

    private static Vector2 Straight(Vector2 normal)
    {
        if (MathF.Abs(normal.X) < 1e-4f) return new(0, MathF.Sign(normal.Y));
        return MathF.Abs(normal.Y) < 1e-4f ? new(MathF.Sign(normal.X), 0) : normal;
    }

    private static Shape Shape(ReadOnlySpan<V> corners, int count)
    {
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
        var polygon = (PolygonShape)part.Fixture.Shape;
        bool same = true;
        for (int i = 0; i < part.Corners && same; i++) same = Same(polygon.Vertices[i], corners[i]);
        if (same) return false;
        for (int i = 0; i < part.Corners; i++)
        {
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
        ReadOnlySpan<Vector2> outline = c.Outline ?? [c.low, new(c.high.X, c.low.Y), c.high, new(c.low.X, c.high.Y)];
        for (int i = 0; i < outline.Length; i++)
        {
            var corner = outline[i];
            var before = Outward(corner - outline[i == 0 ? outline.Length - 1 : i - 1]);
            var after = Outward(outline[i + 1 < outline.Length ? i + 1 : 0] - corner);
            corners[i] = Seen(corner - (before + after) / MathF.Max(0.3f, 1 + Vector2.Dot(before, after)) * inset);
        }
        return outline.Length;

        static Vector2 Outward(Vector2 side) => Vector2.Normalize(new Vector2(side.Y, -side.X));
        V Seen(Vector2 point)
        {
            var p = point - place;
            return new V((p.X * cos - p.Y * sin) / Metre, (p.X * sin + p.Y * cos) / Metre);
        }
    }
}
