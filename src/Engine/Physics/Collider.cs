namespace Plinder.Engine;

/// <summary>A shape that others touch. Without a body above it, it stands still or is moved by hand.</summary>
public abstract class Collider : Component
{
    public Vector2 Offset { get; set; }
    public bool IsTrigger { get; set; }
    /// <summary>Carries from above, lets through from below.</summary>
    public bool OneWay { get; set; }
    public float Bounce { get; set; }
    public float Friction { get; set; }

    /// <summary>The body whose movements it shares: on its object or the nearest above.</summary>
    public Body? Body => Object.GetInParents<Body>();

    /// <summary>Its layer or kind has changed while it may be touching somebody.</summary>
    internal void Refilter() { }
}

public sealed class BoxCollider : Collider
{
    public BoxCollider(float width, float height) => Size = new(width, height);
    public BoxCollider(float width, float height, float x, float y) : this(width, height) => Offset = new(x, y);
    public Vector2 Size { get; set; }
}

public sealed class CircleCollider : Collider
{
    public CircleCollider(float radius) => Radius = radius;
    public CircleCollider(float radius, float x, float y) : this(radius) => Offset = new(x, y);
    public float Radius { get; set; }
}

/// <summary>A convex shape, corners counter-clockwise.</summary>
public sealed class PolygonCollider(params Vector2[] corners) : Collider
{
    public Vector2[] Corners { get; set; } = corners;
}
