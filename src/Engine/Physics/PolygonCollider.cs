/*
 * Keeps a polygon's corners without Offset, lets them in only through Checked, and hands them,
 * moved by Offset, to PlaceOutline whenever Place runs. The array is kept and not copied, so a
 * change of shape must come through the setter of Points, which checks it and calls Reshape.
 */
namespace Plinder.Engine;

/// <summary>A convex shape of at most eight corners, counter-clockwise. Any other is refused.</summary>
public sealed class PolygonCollider(params Vector2[] corners) : Collider
{
    private const int MostCorners = 8;

    private Vector2[] points = Checked(corners);
    private Vector2[] shifted = [];

    public Vector2[] Points
    {
        get => points;
        set
        {
            points = Checked(value);
            Reshape();
        }
    }

    internal override ReadOnlySpan<Vector2> Corners
    {
        get
        {
            // One buffer serves each read, so a span from here holds only until Corners is read
            // again.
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
                // The side has length 1, so this is a distance. With (0, 0), (0, 1), (1, 0) the
                // first side finds (1, 0) at -1: clockwise, refused.
                float leftOfSide = side.X * there.Y - side.Y * there.X;
                if (leftOfSide < -0.001f)
                    throw new ArgumentException("a polygon is convex and its corners run counter-clockwise");
            }
        }
        return corners;
    }
}
