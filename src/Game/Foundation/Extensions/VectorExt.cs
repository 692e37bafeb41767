/*
 * Compares vectors within a margin and builds changed copies of them; vectors are values, so the
 * caller's own stays as it was until the result is assigned.
 */
using Vector3 = System.Numerics.Vector3;

namespace Plinder;

/// <summary>Vectors with a part exchanged, and vectors that are nearly the same.</summary>
public static class VectorExt
{
    // The margin is held against the square of the distance.
    public static bool V2Equal(this Vector2 a, Vector2 b, float equalMargin) => Vector2.DistanceSquared(a, b) < equalMargin;
    /// <summary>
    /// A margin of 0.01 accepts distances below 0.1. The comparison is strict, so with margin 0
    /// even identical vectors count as different.
    /// </summary>
    public static bool V3Equal(this Vector3 a, Vector3 b, float equalMargin) => Vector3.DistanceSquared(a, b) < equalMargin;

    public static Vector2 WithX(this Vector2 v, float x) => v with { X = x };
    public static Vector2 WithY(this Vector2 v, float y) => v with { Y = y };
    public static Vector3 WithX(this Vector3 v, float x) => v with { X = x };
    public static Vector3 WithY(this Vector3 v, float y) => v with { Y = y };
    public static Vector3 WithZ(this Vector3 v, float z) => v with { Z = z };
    public static Vector3 WithXY(this Vector3 v, float x, float y) => new(x, y, v.Z);
    public static Vector3 WithXZ(this Vector3 v, float x, float z) => new(x, v.Y, z);
    public static Vector3 WithYZ(this Vector3 v, float y, float z) => new(v.X, y, z);

    public static Vector2 Flip(this Vector2 v) => new(v.Y, v.X);
    /// <summary>
    /// Swaps X and Z and keeps Y, whereas the flat version swaps X and Y.
    /// </summary>
    public static Vector3 Flip(this Vector3 v) => new(v.Z, v.Y, v.X);
}
