/*
 * Adds one wave to a block of samples and keeps its phase between calls, so callers must work on
 * the stored struct and not on a copy. AddTo moves phase by d each sample and beat by ratio times
 * d; beat then shifts the place u at which the wave is read. For a loop, Close comes before the
 * first AddTo and Again at the start of the second round.
 */
namespace Plinder.Engine;

/// <summary>One running wave. Saw and pulse have rounded edges, so that they don't whistle.</summary>
internal struct Oscillator(double phase, double detune, double ratio, Dice dice)
{
    private double phase = phase, beat, detune = detune, ratio = ratio;
    private float held;
    private Dice now = dice;
    private readonly Dice first = dice;

    /// <summary>Bends the pitch a little, so that a round of so many cycles ends where it began.</summary>
    public void Close(double cycles)
    {
        double own = cycles * detune, whole = Math.Max(1, Math.Round(own));
        detune *= whole / own;
        ratio = Math.Round(ratio * whole) / whole;
    }

    /// <summary>Starts the same noise from its beginning.</summary>
    public void Again() => now = first;

    public void AddTo(Span<float> sound, Wave wave, double step, bool white, float width, float depth)
    {
        double d = Math.Min(step * detune, .45);
        foreach (ref float x in sound)
        {
            double u = phase;
            if (ratio > 0)
            {
                u += depth / Math.Tau * MathF.Sin(MathF.Tau * (float)beat);
                u -= Math.Floor(u);
                beat += ratio * d;
                beat -= Math.Floor(beat);
            }
            switch (wave)
            {
                case Wave.Sine: x += MathF.Sin(MathF.Tau * (float)u); break;
                case Wave.Tri: x += (float)(1 - 4 * Math.Abs((u + .25) % 1 - .5)); break;
                case Wave.Saw: x += (float)(2 * u - 1 - Edge(u, d)); break;
                // The mean is zero at any width: .25 gives 1.5 for a quarter of the cycle and -.5
                // for the rest.
                case Wave.Pulse: x += (float)((u < width ? 2 : 0) - 2 * width + Edge(u, d) - Edge((u + 1 - width) % 1, d)); break;
                default:
                    // Pitched noise throws once a cycle, when phase has just wrapped.
                    if (white || phase < d) held = now.Next();
                    x += held;
                    break;
            }
            phase += d;
            if (phase >= 1) phase -= 1;
        }
    }

    /// <summary>
    /// Rises from 0 at 1 - d to 1, then goes from -1 back to 0 at d, which leads a jump of 2
    /// through its middle. With d at most .45 the two ranges don't overlap.
    /// </summary>
    private static double Edge(double u, double d)
    {
        if (u < d)
        {
            double x = u / d;
            return 2 * x - x * x - 1;
        }
        if (u > 1 - d)
        {
            double x = (u - 1) / d;
            return x * x + 2 * x + 1;
        }
        return 0;
    }
}
