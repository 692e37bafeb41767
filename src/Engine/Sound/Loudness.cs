namespace Plinder.Engine;

/// <summary>
/// Loudness as ears judge it (ITU-R BS.1770 without its gate), and the gain that follows from it: nobody sets one by ear.
/// </summary>
internal static class Loudness
{
    private const int Glance = Clip.Rate / 5;

    /// <summary>Of all channels together, in dB; they stand in turn in the samples.</summary>
    public static float Whole(ReadOnlySpan<float> samples, int channels)
    {
        double sum = 0;
        for (int c = 0; c < channels; c++)
        {
            var ear = new Ear();
            for (int i = c; i < samples.Length; i += channels) sum += ear.Energy(samples[i]);
        }
        return Decibels(sum * channels / samples.Length);
    }

    /// <summary>Of the loudest 0.2 s: what is felt of a short effect.</summary>
    public static float Loudest(ReadOnlySpan<float> samples)
    {
        var ear = new Ear();
        var energy = new double[samples.Length];
        double now = 0, most = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            now += energy[i] = ear.Energy(samples[i]);
            if (i >= Glance) now -= energy[i - Glance];
            most = Math.Max(most, now);
        }
        return Decibels(most / Glance);
    }

    public static float Gain(float from, float to) => float.IsFinite(from) ? MathF.Pow(10, (to - from) / 20) : 1;

    /// <summary>Brings the samples to a loudness; peaks bend below the given one.</summary>
    public static void Level(Span<float> samples, float gain, float peak)
    {
        foreach (ref float x in samples) x = Knee(x * gain, peak);
    }

    /// <summary>Leaves everything up to 60 % of the peak alone and bends what is above towards it.</summary>
    public static float Knee(float x, float peak = 1)
    {
        float over = Math.Abs(x) / peak - .6f;
        return over <= 0 ? x : MathF.CopySign(peak * (.6f + .4f * Soft(over / .4f)), x);
    }

    /// <summary>Soft clipping: nearly straight in the middle, never beyond 1.</summary>
    public static float Soft(float x) => Math.Abs(x) >= 3 ? Math.Sign(x) : x * (27 + x * x) / (27 + 9 * x * x);

    private static float Decibels(double meanSquare) => (float)(-.691 + 10 * Math.Log10(meanSquare));

    /// <summary>The head's shelf and the ear's deafness for lows, at 44100 Hz.</summary>
    private struct Ear
    {
        private double a1, a2, b1, b2;

        public double Energy(double x)
        {
            double shelf = 1.530841 * x + a1;
            a1 = -2.65098 * x + 1.663655 * shelf + a2;
            a2 = 1.169079 * x - .712595 * shelf;
            double heard = shelf + b1;
            b1 = -2 * shelf + 1.98917 * heard + b2;
            b2 = shelf - .989199 * heard;
            return heard * heard;
        }
    }
}
