/*
 * Splits a signal into low, band and high with two memories, c1 and c2, which Tune leaves alone;
 * Tune must come before the first sample, as a fresh filter holds only zeros.
 */
namespace Plinder.Engine;

/// <summary>A resonant filter that may be retuned at any sample without a click.</summary>
internal struct Filter
{
    private float g, k, a, c1, c2;

    public void Tune(float hertz, float q = .7071f)
    {
        g = MathF.Tan(MathF.PI * Math.Clamp(hertz, 10, .45f * Clip.Rate) / Clip.Rate);
        k = 1 / q;
        a = 1 / (1 + g * (g + k));
    }

    public float Low(float x) => Next(x).Low;
    /// <summary>
    /// k cancels the gain of q, so the peak stays at 1.
    /// </summary>
    public float Band(float x) => k * Next(x).Band;
    public float High(float x)
    {
        var (low, band) = Next(x);
        return x - k * band - low;
    }

    private (float Low, float Band) Next(float x)
    {
        float v3 = x - c2, v1 = a * (c1 + g * v3), v2 = c2 + g * v1;
        c1 = 2 * v1 - c1;
        c2 = 2 * v2 - c2;
        return (v2, v1);
    }
}
