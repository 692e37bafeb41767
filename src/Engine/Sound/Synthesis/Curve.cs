namespace Plinder.Engine;

/// <summary>A value that moves over milliseconds: straight between its points, the last one held.</summary>
internal sealed class Curve(float[] times, float[] values)
{
    public static Curve Flat(float value) => new([0], [value]);

    public float End => times[^1];
    public float Last => values[^1];

    /// <summary>The same curve with each value exchanged.</summary>
    public Curve Select(Func<float, float> value) => new(times, [.. values.Select(value)]);

    public float At(float ms)
    {
        if (ms >= times[^1]) return values[^1];
        int next = 1;
        while (times[next] <= ms) next++;
        return float.Lerp(values[next - 1], values[next], (ms - times[next - 1]) / (times[next] - times[next - 1]));
    }
}
