namespace Plinder.Engine;

/// <summary>
/// A shape that others touch. It belongs to the body on its object or the nearest above; without one it stands still or
/// is moved by hand. Everything may change at any time: the next query and the next step know it.
/// </summary>
public abstract class Collider : Component
{
    private const float GroundFriction = 0.4f;

    private Vector2 offset;
    private bool isTrigger;
    private float? friction;
    /// <summary>Kept while a box is upright and has no outline: it may turn again.</summary>
    private Vector2[] outlineRoom = [];

    public Vector2 Offset { get => offset; set => Reshape(ref offset, value); }

    /// <summary>Reports who is inside and stops nobody.</summary>
    public bool IsTrigger
    {
        get => isTrigger;
        set
        {
            isTrigger = value;
            Object?.Scene?.Physics.Regroup();
        }
    }

    /// <summary>Carries from above, lets through from below and from the sides.</summary>
    public bool OneWay { get; set; }

    /// <summary>
    /// Gives a box round shoulders, for as long as it is in the air: so far the end of a ceiling may reach over it and only
    /// turns it aside. Asked for each ceiling; 0 makes it a sharp corner again.
    /// </summary>
    public Func<Collider, float>? Shoulder { get; set; }

    /// <summary>Layers with which it has no contacts, whatever its own layer says. Queries still find it.</summary>
    public uint Spares { get; set; }

    /// <summary>How much of the speed comes back from a contact, 0 to 1; the bouncier side counts.</summary>
    public float Bounce { get; set; }

    /// <summary>
    /// A contact grips with the root of both sides' product. Unless told otherwise, ground has some and a dynamic body has
    /// none: give it one, and its slides come to an end.
    /// </summary>
    public float Friction
    {
        get => friction ?? (Owner is { Type: BodyType.Dynamic } ? 0 : GroundFriction);
        set => friction = value;
    }

    /// <summary>The body whose movements it shares; none for what stands still or is moved by hand.</summary>
    public Body? Body
    {
        get
        {
            for (var item = Object; item != null; item = item.Parent)
                if (item.Get<Body>() is { On: true } body) return body;
            return null;
        }
    }

    /// <summary>Lower left corner of its bounds in the world.</summary>
    public Vector2 Min { get { Settle(); return low; } }
    /// <summary>Upper right corner of its bounds in the world.</summary>
    public Vector2 Max { get { Settle(); return high; } }

    // ---- its place in the field

    internal Vector2 low, high;         // bounds in the world
    internal Vector2[]? Outline;        // corners in the world, counter-clockwise; none for an upright box and a circle
    internal Vector2 Middle;
    internal float Reach;               // a circle's radius, else 0
    internal uint LayerBit;
    internal int Number;
    internal bool Waits;                // moved, and not yet placed anew
    internal bool Placed;
    internal int Left, Bottom, Right, Top;      // the cells it stands in

    // ---- its place in the solver

    internal Body? Owner;               // as of the present step
    internal Solver.Part? Part;

    /// <summary>Works out bounds and outline from where the object stands.</summary>
    internal abstract void Place();

    /// <summary>The shape's corners (or its middle alone) as they lie on the object.</summary>
    internal abstract ReadOnlySpan<Vector2> Corners { get; }

    protected override void Enabled()
    {
        LayerBit = 1u << Object.Layer;
        Scene.Physics.Add(this);
    }

    protected override void Disabled() => Scene.Physics.Regroup();
    protected override void Destroyed() => Scene.Physics.Remove(this);

    protected void Reshape() => Object?.Scene?.Physics.Moved(this);

    /// <summary>Sets one of its measures. Writing the same again costs the physics nothing.</summary>
    private protected void Reshape<T>(ref T measure, T value) where T : IEquatable<T>
    {
        if (measure.Equals(value)) return;
        measure = value;
        Reshape();
    }

    internal void Refilter() => LayerBit = 1u << Object.Layer;

    internal bool IsSparedOrSpares(Collider other) => (Spares & other.LayerBit | other.Spares & LayerBit) != 0;

    private void Settle()
    {
        if (Waits || !Placed) Place();
    }

    protected void PlaceOutline(ReadOnlySpan<Vector2> corners)
    {
        if (outlineRoom.Length != corners.Length) outlineRoom = new Vector2[corners.Length];
        Outline = outlineRoom;
        var world = Object.World;
        low = new(float.MaxValue);
        high = new(float.MinValue);
        // A mirrored shape runs the other way round.
        bool turned = world.GetDeterminant() < 0;
        for (int i = 0; i < corners.Length; i++)
        {
            var corner = Vector2.Transform(corners[i], world);
            Outline[turned ? corners.Length - 1 - i : i] = corner;
            low = Vector2.Min(low, corner);
            high = Vector2.Max(high, corner);
        }
        Middle = (low + high) / 2;
    }
}
