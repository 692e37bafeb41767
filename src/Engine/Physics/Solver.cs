using nkast.Aether.Physics2D;
using nkast.Aether.Physics2D.Dynamics;
using SolverBody = nkast.Aether.Physics2D.Dynamics.Body;
using SolverType = nkast.Aether.Physics2D.Dynamics.BodyType;
using V = nkast.Aether.Physics2D.Common.Vector2;

namespace Plinder.Engine;

/// <summary>
/// Moves dynamic bodies and resolves their contacts, with a library's help. The library knows only these bodies and, on
/// loan, the shapes close to them: a tower has thousands of tiles, a jump needs ten.
/// </summary>
internal sealed partial class Solver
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
    /// <summary>What goes further in a step has jumped there, and pushes nobody on its way.</summary>
    private const float LongestWay = 16;
    /// <summary>
    /// Up to this speed a lift takes its riders along, down as well as up, instead of throwing and dropping them.
    /// </summary>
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
        public float Torque;
        public Collider? Ground;    // what carried it last, and when
        public int GroundStep;
        public float Bounce;        // what it landed on throws it back so strongly, and when
        public int BounceStep;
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
        public int Used;            // the last step in which a dynamic body was near
        public int Rested;          // steps since it moved
        public Vector2 Place;
        public float Angle;
        public bool Upright;        // then it is lent without an angle, whichever quarter its object has turned to
        public float Quarters;      // and this is the angle that was left out
        public float Top;           // where a step began
        public Vector2 Shift;       // speed that it has, but does not give to others: the game moves it by hand
        public float Turn;          // the same for its angle, in radians
    }

    private readonly World world = new(V.Zero);
    private readonly Physics physics;
    private readonly ColliderGrid field;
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

    public Solver(Physics physics, ColliderGrid field, Contacts contacts)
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
        float fastest = -1;
        foreach (var body in bodies)
            if (body.Mover != null) fastest = MathF.Max(fastest, SetSpeed(body));
        // Only this call looks for contacts of bodies that were placed or switched on; else they come a step late.
        changed?.SetTransform(changed.Position, changed.Rotation);
        changed = null;
        shoves.Clear();
        if (fastest >= 0)
        {
            int parts = Math.Clamp((int)MathF.Ceiling(fastest / Fastest), 1, 4);
            for (int i = 0; i < parts; i++)
            {
                foreach (var body in bodies)
                {
                    if (body.Mover is not { } mover) continue;
                    mover.Solid.ApplyForce(ref mover.Force);
                    if (mover.Torque != 0) mover.Solid.ApplyTorque(mover.Torque);
                }
                world.Step(Time / parts);
            }
        }
        foreach (var body in bodies)
            if (body.Mover != null) Read(body);
            else Advance(body);
        // What is moved by hand, and the end of a ceiling, have no speed to give: they shift others, but do not throw them.
        foreach (var (body, normal, own, shift) in shoves)
        {
            float speed = Vector2.Dot(body.Velocity, normal);
            if (speed > own && speed < shift + 1) body.Velocity = Snap(body.Velocity - normal * (speed - own));
        }
    }

    // ---- dynamic bodies

    /// <summary>Tells the library where a body stands, what shapes it has and what it weighs, as far as that is new.</summary>
    private void Write(Body body)
    {
        var mover = body.Mover;
        if (mover == null)
        {
            var solid = new SolverBody { BodyType = SolverType.Dynamic, SleepingAllowed = false };
            world.Add(solid);
            body.Mover = mover = new Mover(solid);
        }
        var (place, angle) = (body.Object.Position, body.Object.Angle);
        bool moved = place != mover.Place || angle != mover.Angle;
        (mover.Place, mover.Angle) = (place, angle);
        bool reshaped = Fit(body, mover, out bool refitted);

        bool upright = (body.Freeze & Freeze.Angle) != 0;
        float mass = Weight(body);
        if (mass != mover.Mass) ForgetPushes(mover);
        if (refitted || mass != mover.Mass || upright != mover.Solid.FixedRotation)
        {
            // The library weighs by area whenever something changes.
            mover.Solid.FixedRotation = upright;
            mover.Solid.ResetMassData();
            float inertia = mover.Solid.Inertia * mass / mover.Solid.Mass;
            mover.Solid.Mass = mover.Mass = mass;
            if (!upright && inertia > 0) mover.Solid.Inertia = inertia;
        }
        if (moved || reshaped || refitted) Put(mover.Solid, place, angle);
    }

    /// <summary>Gives the body the shapes of its solid colliders. True if one that stays has changed.</summary>
    private bool Fit(Body body, Mover mover, out bool refitted)
    {
        bool reshaped = refitted = false;
        for (int i = mover.Parts.Count - 1; i >= 0; i--)
        {
            var c = mover.Parts[i].Collider;
            if (c.Part == mover.Parts[i] && c.Owner == body && c.Live && !c.IsTrigger) continue;
            TakeOff(mover.Parts[i]);
            refitted = true;
        }
        Span<V> corners = stackalloc V[8];
        foreach (var c in body.Colliders)
        {
            if (c.IsTrigger) continue;
            if (c.Part is { Lent: true }) Return(c.Part);
            int count = Outline(c, mover.Place, mover.Angle, corners);
            if (c.Part is { } part && part.Solid == mover.Solid)
            {
                if (part.Corners == count)
                {
                    reshaped |= Reshape(part, corners);
                    continue;
                }
                TakeOff(part);
                refitted = true;
            }
            if (count == 0) continue;
            var fixture = new Fixture(Shape(corners, count));
            mover.Solid.Add(fixture);
            c.Part = new Part(mover.Solid, fixture, count) { Collider = c };
            fixture.Tag = c.Part;
            mover.Parts.Add(c.Part);
            refitted = true;
        }
        return reshaped;

        void TakeOff(Part part)
        {
            if (part.Collider.Part == part) part.Collider.Part = null;
            mover.Solid.Remove(part.Fixture);
            part.Fixture.Tag = null;
            mover.Parts.Remove(part);
        }
    }

    /// <summary>Speeds and forces for this step. Returns the speed that it may reach.</summary>
    private float SetSpeed(Body body)
    {
        var mover = body.Mover!;
        var velocity = body.Velocity;
        var force = body.Force + new Vector2(0, -Physics.Gravity * body.GravityScale * body.Mass);
        mover.Torque = body.Torque * mover.Mass / body.Mass / (Metre * Metre);
        (body.Force, body.Torque) = (default, 0);
        if (body.Target is { } target)
        {
            velocity = (target - mover.Place) / Time;
            force = default;
        }
        // A body that stands on something goes down with it, unless it drops away.
        mover.Ride = mover.Ground?.Part is { Lent: true } ground && mover.GroundStep == step - 1
            && ground.Shift.Y < 0 && ground.Shift.Y > -Sticks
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
        if (mover.BounceStep == step && body.Velocity.Y < 0 && velocity.Y > 0)
        {
            // The library throws a body back with the whole step's fall in its speed, and so ever higher. The height that
            // it lost tells the right speed; half a step of gravity lies between a step's speed and that at its end.
            float gravity = Physics.Gravity * body.GravityScale, half = gravity * Time / 2, fall = body.Velocity.Y - half;
            velocity.Y = mover.Bounce * MathF.Sqrt(MathF.Max(0, fall * fall + 2 * gravity * (mover.Place.Y - place.Y))) + half;
        }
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
        // The library's spare nodes remember their last fixture, and would keep a whole level in memory through it.
        foreach (var part in body.Mover.Parts) part.Fixture.Tag = null;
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
        (body.Force, body.Torque) = (default, 0);
    }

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
}
