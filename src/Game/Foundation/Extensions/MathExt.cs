namespace Plinder;

/// <summary>Rounding, wrapping and shares of a step, for single numbers.</summary>
public static class MathExt
{
    /// <summary>The remainder keeps the value's sign, so below 0 it rounds towards 0.</summary>
    public static float RoundToNearestMultiple(float value, float multiple)
    {
        float rest = value % multiple;
        return rest > multiple / 2 ? value - rest + multiple : value - rest;
    }

    /// <summary>Up from this share of a whole on.</summary>
    public static float RoundAt(float f, float midpoint) => f < MathF.Floor(f) + midpoint ? MathF.Floor(f) : MathF.Ceiling(f);

    /// <summary>Past one end of a list comes the other.</summary>
    public static int ValidateIndex<T>(int index, IReadOnlyCollection<T> list) =>
        index < 0 ? list.Count - 1 : index > list.Count - 1 ? 0 : index;

    public static float Squared(this float f) => f * f;
    public static int Squared(this int i) => i * i;

    public static float WithDeltaTime(this float f) => f * Scene.Current.Clock.Delta;
    public static float WithFixedDeltaTime(this float f) => f * Clock.Step;
    public static float WithUnscaledDeltaTime(this float f) => f * Clock.Frame;
}
