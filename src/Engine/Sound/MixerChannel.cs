namespace Plinder.Engine;

/// <summary>
/// Plays one clip at a time. All of it may be set at any moment; what jumps is smoothed over a few milliseconds, so nothing
/// clicks.
/// </summary>
public sealed class MixerChannel
{
    public const float Open = 22000;

    private readonly Lock gate;
    /// <summary>What was stopped sounds on for the few milliseconds of its fade.</summary>
    private Playing? now, leaving;
    private float volume = 1, pitch = 1, cutOff = Open;

    internal MixerChannel(Lock gate) => this.gate = gate;

    /// <summary>What plays, or played last.</summary>
    public Clip? Clip { get; private set; }
    public bool IsPlaying => now != null;
    public bool Paused { get; set; }
    public bool Loop { get; set; }
    /// <summary>0 to 1.</summary>
    public float Volume { get => volume; set => volume = Math.Clamp(value, 0, 1); }
    /// <summary>Speed factor, 0.5 to 2.5; 1 is as recorded.</summary>
    public float Pitch { get => pitch; set => pitch = Math.Clamp(value, .5f, 2.5f); }
    /// <summary>Low-pass in Hz; 22000 lets everything through.</summary>
    public float CutOff { get => cutOff; set => cutOff = Math.Clamp(value, 20, Open); }
    /// <summary>Seconds into the clip.</summary>
    public float Time => now?.Time ?? 0;
    /// <summary>Seconds until the channel is free at the present pitch: 0 when it is, infinite for a loop.</summary>
    public float TimeLeft
        => now is not { } playing ? 0 : Loop ? float.PositiveInfinity : Math.Max(0, (Clip!.Length - playing.Time) / Pitch);

    /// <summary>
    /// Starts the clip in place of whatever plays here. Every setting is made anew; none is left from the clip before.
    /// </summary>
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
            now = new Playing(clip, Math.Clamp(from, 0, clip.Length), CutOff);
        }
    }

    public void Stop()
    {
        lock (gate)
        {
            Leave();
            now = null;
        }
    }

    private void Leave()
    {
        if (now is { Sounds: true }) leaving = now;
    }

    internal void Mix(Span<float> stereo)
    {
        if (now is { } playing && !(Paused && playing.Silent) && !playing.Mix(stereo, Paused ? 0 : Volume, Pitch, Loop, CutOff))
            now = null;
        if (leaving is { } last && (!last.Mix(stereo, 0, Pitch, Loop, CutOff) || last.Silent)) leaving = null;
    }
}
