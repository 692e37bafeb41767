namespace Plinder.Engine;

/// <summary>What <see cref="Vector2"/> lacks.</summary>
public static class Vectors
{
    /// <summary>Anything shorter points nowhere.</summary>
    private const float Shortest = 1e-5f;

    /// <summary>
    /// The same direction with length 1, or zero for a vector without length, where <c>Vector2.Normalize</c> gives NaN.
    /// </summary>
    public static Vector2 Normalized(this Vector2 vector)
    {
        float length = vector.Length();
        return length > Shortest ? vector / length : Vector2.Zero;
    }
}
