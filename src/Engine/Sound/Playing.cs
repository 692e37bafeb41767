namespace Plinder.Engine;

/// <summary>A clip on its way through the speaker. Runs on the speaker's thread: makes no garbage.</summary>
internal sealed class Playing(Clip clip, float from, float cutOff)
{
    private short[]? samples;
    private double at = from * Clip.Rate;
    private float cutOff = cutOff;
    private float? gain;
    private Filter left, right;

    public float Time => (float)(at / Clip.Rate);
    /// <summary>False while a tune is still being made.</summary>
    public bool Sounds => samples != null;
    public bool Silent => gain == 0;

    /// <summary>Adds the next samples; false when the clip has ended.</summary>
    public bool Mix(Span<float> stereo, float volume, float pitch, bool loop, float cutOff)
    {
        samples ??= clip.Samples;
        if (samples == null) return true;

        // The first block starts at full strength, or a hit would lose its edge.
        float now = gain ?? volume;
        int count = samples.Length / clip.Channels, second = clip.Channels - 1;
        // A quarter of full volume a block: a stop takes six milliseconds, a small change less than two.
        float step = Math.Clamp(volume - now, -.25f, .25f) / (stereo.Length / 2);
        bool filtered = Glide(cutOff);
        for (int i = 0; i < stereo.Length; i += 2)
        {
            if (at >= count)
            {
                if (!loop || count == 0) return false;
                at = clip.LoopFrom + (at - count) % (count - clip.LoopFrom);
            }
            int whole = (int)at;
            float l = Between(whole, (float)(at - whole), 0, count, loop), r = second == 0
                ? l
                : Between(whole, (float)(at - whole), second, count, loop);
            if (filtered) (l, r) = (left.Low(l), right.Low(r));
            now += step;
            stereo[i] += l * now;
            stereo[i + 1] += r * now;
            at += pitch;
        }
        gain = Math.Abs(now - volume) < 1e-4f ? volume : now;
        return true;
    }

    /// <summary>Follows the asked cut-off in octaves; false once the filter is wide open.</summary>
    private bool Glide(float asked)
    {
        cutOff *= MathF.Sqrt(asked / cutOff);
        if (asked >= MixerChannel.Open && cutOff > 19800) cutOff = MixerChannel.Open;
        if (cutOff >= MixerChannel.Open) return false;
        left.Tune(cutOff);
        right.Tune(cutOff);
        return true;
    }

    /// <summary>A smooth curve through four neighbours: raised effects stay clean where straight lines would hiss.</summary>
    private float Between(int whole, float part, int channel, int count, bool loop)
    {
        float b = Sample(whole);
        if (part == 0) return b;
        float a = Sample(whole - 1), c = Sample(whole + 1), d = Sample(whole + 2);
        return b + part * ((c - a) / 2 + part * (a - 2.5f * b + 2 * c - d / 2 + part * ((d - a) / 2 + 1.5f * (b - c))));

        float Sample(int i)
        {
            if ((uint)i >= (uint)count)
            {
                if (!loop) return 0;
                i = i < 0 ? count - 1 : clip.LoopFrom + (i - count) % (count - clip.LoopFrom);
            }
            return samples![i * clip.Channels + channel] / 32768f;
        }
    }
}
