namespace Plinder.Engine;

/// <summary>Plays one clip at a time. All of it may be set at any moment; what jumps is smoothed over a few milliseconds, so nothing clicks.</summary>
public sealed class MixerChannel
{
    public const float Open = 22000;

    private readonly Lock gate;
    private Playing now, leaving;
    private float volume = 1, pitch = 1, cutOff = Open;

    internal MixerChannel(Lock gate) => this.gate = gate;

    /// <summary>What plays, or played last.</summary>
    public Clip? Clip { get; private set; }
    public bool IsPlaying => now.Clip != null;
    public bool Paused { get; set; }
    public bool Loop { get; set; }
    /// <summary>0 to 1.</summary>
    public float Volume { get => volume; set => volume = Math.Clamp(value, 0, 1); }
    /// <summary>Speed factor, 0.5 to 2.5; 1 is as recorded.</summary>
    public float Pitch { get => pitch; set => pitch = Math.Clamp(value, .5f, 2.5f); }
    /// <summary>Low-pass in Hz; 22000 lets everything through.</summary>
    public float CutOff { get => cutOff; set => cutOff = Math.Clamp(value, 20, Open); }
    /// <summary>Seconds into the clip.</summary>
    public float Time => (float)(now.At / Clip.Rate);
    /// <summary>Seconds until the channel is free at the present pitch: 0 when it is, infinite for a loop.</summary>
    public float TimeLeft => now.Clip is not { } clip ? 0 : Loop ? float.PositiveInfinity : Math.Max(0, (clip.Length - Time) / Pitch);

    /// <summary>Starts the clip in place of whatever plays here. Every setting is made anew; none is left from the clip before.</summary>
    public void Play(Clip clip, float volume = 1, float pitch = 1, bool loop = false, float from = 0)
    {
        clip.Prepare();
        lock (gate)
        {
            if (Clip != clip) Clip?.Release();
            Clip = clip;
            Volume = volume;
            Pitch = pitch;
            Loop = loop;
            Paused = false;
            Leave();
            now = new Playing { Clip = clip, At = Math.Clamp(from, 0, clip.Length) * Clip.Rate, Gain = Volume, CutOff = CutOff };
        }
    }

    public void Stop()
    {
        lock (gate)
        {
            Leave();
            now = default;
        }
    }

    private void Leave()
    {
        if (now.Sounds) leaving = now;
    }

    internal void Mix(Span<float> stereo)
    {
        now.Mix(stereo, Paused ? 0 : Volume, Pitch, Loop, CutOff, waits: Paused);
        leaving.Mix(stereo, 0, Pitch, Loop, CutOff, waits: true);
        if (leaving.Gain == 0) leaving = default;
    }

    /// <summary>A clip on its way through the speaker. One that was stopped goes on for the few milliseconds of its fade.</summary>
    private struct Playing
    {
        public Clip? Clip;
        public double At;
        public float Gain, CutOff;
        private short[]? samples;
        private LowPass left, right;

        public readonly bool Sounds => samples != null;

        public void Mix(Span<float> stereo, float volume, float pitch, bool loop, float cutOff, bool waits)
        {
            if (Clip == null || (waits && Gain == 0)) return;
            samples ??= Clip.Samples;
            if (samples == null) return;

            int channels = Clip.Channels, count = samples.Length / channels;
            // A quarter of full volume a block: a stop takes six milliseconds, a small change less than two.
            float gain = Gain, step = Math.Clamp(volume - gain, -.25f, .25f) / (stereo.Length / 2);
            bool filtered = Glide(cutOff);
            float g = filtered ? MathF.Tan(MathF.PI * Math.Min(CutOff, 19800) / Clip.Rate) : 0;
            for (int i = 0; i < stereo.Length; i += 2)
            {
                if (At >= count)
                {
                    if (!loop || count == 0) { this = default; return; }
                    At %= count;
                }
                int whole = (int)At;
                float part = (float)(At - whole);
                float l = Between(samples, whole, part, 0, channels, count, loop);
                float r = channels == 1 ? l : Between(samples, whole, part, 1, channels, count, loop);
                if (filtered) { l = left.Next(l, g); r = right.Next(r, g); }
                gain += step;
                stereo[i] += l * gain;
                stereo[i + 1] += r * gain;
                At += pitch;
            }
            Gain = Math.Abs(gain - volume) < 1e-4f ? volume : gain;
        }

        /// <summary>Follows the asked cut-off in octaves; false once the filter is wide open.</summary>
        private bool Glide(float asked)
        {
            CutOff *= MathF.Sqrt(asked / CutOff);
            if (asked >= Open && CutOff > 19800) CutOff = Open;
            return CutOff < Open;
        }

        /// <summary>A smooth curve through four neighbours: raised effects stay clean where straight lines would hiss.</summary>
        private static float Between(short[] samples, int whole, float part, int channel, int channels, int count, bool loop)
        {
            float b = samples[whole * channels + channel];
            if (part == 0) return b / 32768f;
            float a = Near(whole - 1), c = Near(whole + 1), d = Near(whole + 2);
            float slope = (c - a) / 2;
            return (b + part * (slope + part * (a - 2.5f * b + 2 * c - d / 2 + part * ((d - a) / 2 + 1.5f * (b - c))))) / 32768f;

            float Near(int i)
            {
                if ((uint)i >= (uint)count)
                {
                    if (!loop) return 0;
                    i = (i + count) % count;
                }
                return samples[i * channels + channel];
            }
        }
    }

    private struct LowPass
    {
        private float c1, c2;

        public float Next(float x, float g)
        {
            const float k = 1.4142f;
            float v3 = x - c2, v1 = (c1 + g * v3) / (1 + g * (g + k)), v2 = c2 + g * v1;
            c1 = 2 * v1 - c1;
            c2 = 2 * v2 - c2;
            return v2;
        }
    }
}
