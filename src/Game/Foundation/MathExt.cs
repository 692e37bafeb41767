namespace Plinder;

public static class MathExt
{
    /// <summary>The remainder keeps the value's sign, so below 0 it rounds towards 0.</summary>
    public static float RoundToNearestMultiple(float value, float multiple)
    {
        float rest = value % multiple;
        return rest > multiple / 2 ? value - rest + multiple : value - rest;
    }
}
