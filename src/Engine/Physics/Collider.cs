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

    public Vector2 Offset { get => offset; set { if (offset != value) { offset = value; Reshape(); } } }

    /// <summary>Reports who is inside and stops nobody.</summary>
    public bool IsTrigger { get => isTrigger; set { isTrigger = value; Object?.Scene?.Physics.Regroup(); } }

    /// <summary>Carries from above, lets through from below and from the sides.</summary>
    public bool OneWay { get; set; }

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

    /// <summary>Its corners (or its middle alone) as they lie on the object.</summary>
    internal abstract ReadOnlySpan<Vector2> Corners { get; }

    protected override void Enabled()
    {
        LayerBit = 1u << Object.Layer;
        Scene.Physics.Add(this);
    }

    protected override void Disabled() => Scene.Physics.Regroup();
    protected override void Destroyed() => Scene.Physics.Remove(this);

    protected void Reshape() => Object?.Scene?.Physics.Moved(this);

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

public sealed class BoxCollider : Collider
{
    private readonly Vector2[] corners = new Vector2[4];
    private Vector2 size;

    public BoxCollider(float width, float height) => size = new(width, height);
    public BoxCollider(float width, float height, float x, float y) : this(width, height) => Offset = new(x, y);

    public Vector2 Size { get => size; set { if (size != value) { size = value; Reshape(); } } }

    internal override ReadOnlySpan<Vector2> Corners
    {
        get
        {
            var half = size / 2;
            corners[0] = Offset - half;
            corners[1] = Offset + new Vector2(half.X, -half.Y);
            corners[2] = Offset + half;
            corners[3] = Offset + new Vector2(-half.X, half.Y);
            return corners;
        }
    }

    internal override void Place()
    {
        var world = Object.World;
        // At a quarter turn it is an upright box with its sides swapped, and joins its neighbours without a seam.
        bool upright = world.M12 == 0 && world.M21 == 0 || world.M11 == 0 && world.M22 == 0;
        if (!upright)
        {
            PlaceOutline(Corners);
            return;
        }
        Outline = null;
        Middle = Vector2.Transform(Offset, world);
        var half = Vector2.Abs(Vector2.TransformNormal(size, world)) / 2;
        low = Middle - half;
        high = Middle + half;
    }
}

public sealed class CircleCollider : Collider
{
    private readonly Vector2[] middle = new Vector2[1];
    private float radius;

    public CircleCollider(float radius) => this.radius = radius;
    public CircleCollider(float radius, float x, float y) : this(radius) => Offset = new(x, y);

    public float Radius { get => radius; set { if (radius != value) { radius = value; Reshape(); } } }

    internal override ReadOnlySpan<Vector2> Corners
    {
        get
        {
            middle[0] = Offset;
            return middle;
        }
    }

    internal override void Place()
    {
        var scale = Vector2.Abs(Object.Scale);
        Reach = radius * MathF.Max(scale.X, scale.Y);
        Middle = Object.ToWorld(Offset);
        low = Middle - new Vector2(Reach);
        high = Middle + new Vector2(Reach);
    }
}

/// <summary>A convex shape of at most eight corners, counter-clockwise. Any other is refused.</summary>
public sealed class PolygonCollider(params Vector2[] corners) : Collider
{
    private const int MostCorners = 8;

    private Vector2[] points = Checked(corners);
    private Vector2[] shifted = [];

    public Vector2[] Points { get => points; set { points = Checked(value); Reshape(); } }

    internal override ReadOnlySpan<Vector2> Corners
    {
        get
        {
            if (shifted.Length != points.Length) shifted = new Vector2[points.Length];
            for (int i = 0; i < points.Length; i++) shifted[i] = points[i] + Offset;
            return shifted;
        }
    }

    internal override void Place() => PlaceOutline(Corners);

    private static Vector2[] Checked(Vector2[] corners)
    {
        if (corners.Length is < 3 or > MostCorners)
            throw new ArgumentException($"a polygon has 3 to {MostCorners} corners, not {corners.Length}");
        for (int i = 0; i < corners.Length; i++)
        {
            var side = (corners[(i + 1) % corners.Length] - corners[i]).Normalized();
            foreach (var corner in corners)
            {
                var there = corner - corners[i];
                float leftOfSide = side.X * there.Y - side.Y * there.X;
                if (leftOfSide < -0.001f) throw new ArgumentException("a polygon is convex and its corners run counter-clockwise");
            }
        }
        return corners;
    }
}
