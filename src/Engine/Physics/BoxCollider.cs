namespace Plinder.Engine;

/// <summary>A rectangle, which turns and stretches with its object.</summary>
public sealed class BoxCollider : Collider
{
    private readonly Vector2[] corners = new Vector2[4];
    private Vector2 size;

    public BoxCollider(float width, float height) => size = new(width, height);
    public BoxCollider(float width, float height, float x, float y) : this(width, height) => Offset = new(x, y);

    public Vector2 Size { get => size; set => Reshape(ref size, value); }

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
