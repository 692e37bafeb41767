using System.Numerics;

namespace Plinder;

/// <summary>Arithmetic that many rooms share: wrapping into a range, sliding towards a value, angles and vectors.</summary>
public static partial class HalvernUtils
{
    private const float DEGREES = 57.29578f, RADIANS = 0.017453292f;

    /// <summary>
    /// Wraps into [minimum, maximum). The levels of all days hang on each step, odd as some look: an empty range gives 0,
    /// and 32-bit overflow wraps.
    /// </summary>
    public static int wrapIntToRange(int value, int minimum, int maximum)
    {
        unchecked
        {
            var span = maximum - minimum;
            if (span == 0) return 0;
            var wrapped = minimum + (int)((long)(value - minimum) % span);
            if (wrapped < minimum) wrapped += span;
            if (wrapped > maximum) wrapped -= span;
            return wrapped;
        }
    }

    /// <summary>Like the one for whole numbers, but the maximum itself may come out.</summary>
    public static float wrapToRange(float value, float minimum, float maximum)
    {
        var span = maximum - minimum;
        var wrapped = (value - minimum) % span + minimum;
        if (wrapped < minimum) wrapped += span;
        if (wrapped > maximum) wrapped -= span;
        return wrapped;
    }

    public static bool withinRange(float value, float min, float max) => min <= value && value <= max;

    /// <summary>One step of at most <paramref name="by"/> on the way to <paramref name="to"/>.</summary>
    public static float slide(float from, float to, float by) =>
        to - from > by ? from + by : to - from < -by ? from - by : to;

    /// <summary>The same on the circle, by the short way.</summary>
    public static float slideAngleDegrees(float from, float to, float by) => slide(wrapToRange(from, to - 180, to + 180), to, by);

    public static Vector2 vectorFromAngle(float angle, float xForce, float yForce) =>
        new(MathF.Cos(angle * RADIANS) * xForce, MathF.Sin(angle * RADIANS) * yForce);

    /// <summary>Degrees clockwise from straight up, 0 to below 360.</summary>
    public static float AngleFromVector2(Vector2 v) => MathF.Atan2(v.X, v.Y) * DEGREES + (v.X < 0 ? 360 : 0);

    /// <summary>Turns counter-clockwise.</summary>
    public static Vector2 RotateVec2(Vector2 v, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle * RADIANS);
        return new(v.X * cos - v.Y * sin, v.X * sin + v.Y * cos);
    }

    public static Vector2 Vector3to2(Vector3 v) => new(v.X, v.Y);
    public static Vector3 Vector2to3(Vector2 v) => new(v, 0);
    public static Vector2 Mult(Vector2 a, Vector2 b) => a * b;
    public static Vector3 Mult(Vector3 a, Vector3 b) => a * b;
    public static Vector2 VecMult(Vector2 a, Vector2 b) => a * b;
    public static Vector2 Minus(Vector2 v, float k) => new(v.X - k, v.Y - k);
    public static Vector2 Multiply(Vector2 v, float k) => v * k;

    /// <summary>Part by part; what would be divided by 0 is 0.</summary>
    public static Vector3 Div(Vector3 a, Vector3 b) =>
        new(b.X == 0 ? 0 : a.X / b.X, b.Y == 0 ? 0 : a.Y / b.Y, b.Z == 0 ? 0 : a.Z / b.Z);

    public static bool IsLayerInMask(int mask, int layer) => (mask & (1 << (layer % 32))) != 0;

    public static SpriteRenderer? GetSpriteRenderer(SceneObject item) => item.Get<Renderer>() as SpriteRenderer;

    public enum Corner { TopRight, TopLeft, BottomRight, BottomLeft }

    /// <summary>From the middle of the view to its corner.</summary>
    public static Vector2 GetCorner(Corner corner)
    {
        var half = new Vector2(Camera.Width / 2, Scene.Current.Drawing.HalfHeight);
        return corner switch
        {
            Corner.TopRight => half,
            Corner.TopLeft => half * new Vector2(-1, 1),
            Corner.BottomRight => half * new Vector2(1, -1),
            Corner.BottomLeft => -half,
            _ => default
        };
    }

    public static int NumberOfDigits(int n)
    {
        var digits = 1;
        while ((n /= 10) != 0) digits++;
        return digits;
    }

    /// <summary>Shuffles so that of two or more items none stays in its place.</summary>
    public static void shuffle<T>(IList<T> list)
    {
        for (var i = list.Count - 1; i > 0; i--)
        {
            var j = Chance.Range(0, i);
            (list[i], list[j]) = (list[j], list[i]);
        }
    }
}
