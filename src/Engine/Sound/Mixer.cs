namespace Plinder.Engine;

/// <summary>
/// Adds up all channels into one stereo stream. The speaker pulls it on its own thread; a test reads it by hand.
/// </summary>
public sealed class Mixer
{
    private const int Block = 64;

    private readonly Lock gate = new();
    private readonly MixerChannel[] all;

    public Mixer()
    {
        Effects = [.. Enumerable.Range(0, 8).Select(_ => new MixerChannel(gate))];
        Music = new MixerChannel(gate);
        Voice = new MixerChannel(gate);
        all = [.. Effects, Music, Voice];
    }

    public IReadOnlyList<MixerChannel> Effects { get; }
    public MixerChannel Music { get; }
    /// <summary>Speech, apart from the effects, so that it never drops one.</summary>
    public MixerChannel Voice { get; }

    /// <summary>The next samples at 44100 Hz, left and right in turn. Time passes for the channels only here.</summary>
    public void Fill(Span<float> stereo)
    {
        stereo.Clear();
        lock (gate)
        {
            for (int at = 0; at < stereo.Length; at += Block * 2)
            {
                var part = stereo.Slice(at, Math.Min(Block * 2, stereo.Length - at));
                foreach (var channel in all) channel.Mix(part);
            }
        }
        // Many effects at once bend towards full level instead of crackling.
        foreach (ref float x in stereo) x = Loudness.Knee(x);
    }
}
