namespace Plinder.Engine;

/// <summary>
/// A rigid body: it moves its object, and all colliders on it and below it belong to it. Units and units a second.
/// </summary>
public sealed class Body : Component
{
    private BodyType type = BodyType.Dynamic;

    public BodyType Type
    {
        get => type;
        set
        {
            if (type == value) return;
            type = value;
            Object?.Scene?.Physics.Regroup();
        }
    }

    public Vector2 Velocity { get; set; }
    /// <summary>Degrees a second.</summary>
    public float Spin { get; set; }
    public float Mass { get; set; } = 1;
    /// <summary>Times 9.81 units a second, each second; the player has 100.</summary>
    public float GravityScale { get; set; } = 100;
    public float Drag { get; set; }
    public float SpinDrag { get; set; }
    /// <summary>What neither forces nor set velocities may change. A written position still counts.</summary>
    public Freeze Freeze { get; set; } = Freeze.None;

    /// <summary>A force for the coming step.</summary>
    public void Push(Vector2 force) => Force += force;

    /// <summary>The same in the body's own axes: they turn with it, but are not mirrored.</summary>
    public void PushAlong(Vector2 force)
    {
        var (sin, cos) = MathF.SinCos(Object.Angle * MathF.PI / 180);
        Force += new Vector2(force.X * cos - force.Y * sin, force.X * sin + force.Y * cos);
    }

    /// <summary>A torque for the coming step, counter-clockwise.</summary>
    public void Twist(float torque) => Torque += torque;

    /// <summary>An impulse: it changes the speed at once.</summary>
    public void Kick(Vector2 impulse) => Velocity += impulse / Mass;

    /// <summary>Goes there within the coming step, and pushes what is in the way.</summary>
    public void MoveTo(Vector2 place) => Target = place;

    internal Vector2 Force;
    internal float Torque;
    internal Vector2? Target;
    internal readonly List<Collider> Colliders = [];
    internal int Level;                     // how deep in the tree: parents move first
    internal Solver.Mover? Mover;

    /// <summary>Before each step: takes from what was asked of the body whatever it cannot do.</summary>
    internal void Restrain()
    {
        // One speed that is no number would spread to all that the body touches.
        if (!float.IsFinite(Velocity.X + Velocity.Y + Force.X + Force.Y + Spin + Torque + (Target?.LengthSquared() ?? 0)))
        {
            Scene.Log.Warn($"The body of {Object.Name} was given a speed or force that is no number. It counts as 0.");
            (Velocity, Force) = (new(Sound(Velocity.X), Sound(Velocity.Y)), new(Sound(Force.X), Sound(Force.Y)));
            (Spin, Torque) = (Sound(Spin), Sound(Torque));
            if (Target is { } lost && !float.IsFinite(lost.LengthSquared())) Target = null;
        }
        if (Freeze == Freeze.None || Type == BodyType.Dynamic) return;      // the solver holds dynamic ones
        bool holdsX = (Freeze & Freeze.X) != 0, holdsY = (Freeze & Freeze.Y) != 0;
        Velocity = new(holdsX ? 0 : Velocity.X, holdsY ? 0 : Velocity.Y);
        if (Target is { } target) Target = new(holdsX ? Position.X : target.X, holdsY ? Position.Y : target.Y);
        if ((Freeze & Freeze.Angle) != 0) Spin = 0;

        static float Sound(float value) => float.IsFinite(value) ? value : 0;
    }

    protected override void Enabled() => Scene.Physics.Add(this);
    protected override void Disabled() => Scene.Physics.Remove(this);
}
