/*
 * Keeps a disc's radius and offset, from which Place works out the world middle, reach and bounds
 * the grid compares.
 */
namespace Plinder.Engine;

/// <summary>A disc.</summary>
public sealed class CircleCollider : Collider
{
    private readonly Vector2[] middle = new Vector2[1];
    private float radius;

    public CircleCollider(float radius) => this.radius = radius;
    public CircleCollider(float radius, float x, float y) : this(radius) => Offset = new(x, y);

    public float Radius { get => radius; set => Reshape(ref radius, value); }

    internal override ReadOnlySpan<Vector2> Corners
    {
        get
        {
            // The same array is refilled on each read, so a span kept from before shows the new
            // offset.
            middle[0] = Offset;
            return middle;
        }
    }

    internal override void Place()
    {
        var scale = Vector2.Abs(Object.Scale);
        // A disc never becomes an ellipse: radius 2 at scale (-3, 1) reaches 6 both ways.
        Reach = radius * MathF.Max(scale.X, scale.Y);
        Middle = Object.ToWorld(Offset);
        low = Middle - new Vector2(Reach);
        high = Middle + new Vector2(Reach);
    }
}
