namespace Plinder.Engine;

/// <summary>
/// Dynamic: gravity and contacts move it. Kinematic: only its own velocity, its parents and the game move it, and it
/// gives way to nobody. Still: it does not move, but counts as a body.
/// </summary>
public enum BodyType : byte { Dynamic, Kinematic, Still }

[Flags]
public enum Freeze : byte { None = 0, X = 1, Y = 2, Angle = 4, Place = X | Y, All = X | Y | Angle }

/// <summary>A rigid body: it moves its object, and all colliders on it and below it belong to it. Units and units a second.</summary>
public sealed class Body : Component
{
    private BodyType type = BodyType.Dynamic;

    public BodyType Type
    {
        get => type;
        set { if (type != value) { type = value; Object?.Scene?.Physics.Regroup(); } }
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

    /// <summary>An impulse: it changes the speed at once.</summary>
    public void Kick(Vector2 impulse) => Velocity += impulse / Mass;

    /// <summary>Goes there within the coming step, and pushes what is in the way.</summary>
    public void MoveTo(Vector2 place) => Target = place;

    internal Vector2 Force;
    internal Vector2? Target;
    internal readonly List<Collider> Colliders = [];
    internal int Level;                     // how deep in the tree: parents move first
    internal Solver.Mover? Mover;

    protected override void Enabled() => Scene.Physics.Add(this);
    protected override void Disabled() => Scene.Physics.Remove(this);
}
