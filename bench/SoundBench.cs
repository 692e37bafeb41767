/*
 * Measures the rendering of all tunes and the mixing of samples for one frame. The first part
 * plays each tune on the mixer's music channel and waits until it is ready; the second keeps the
 * last tune playing and adds looping effects before it times Fill. Both use the same mixer, so the
 * order matters.
 */
namespace Plinder.Bench;

/// <summary>What music costs: tunes are rendered when they are wanted, and the speaker wants samples all the time.</summary>
internal static class SoundBench
{
    public static void Run()
    {
        var library = new SoundLibrary();
        var tunes = library.TuneNames.Order(StringComparer.Ordinal).Select(name => library.Tune(name)!).ToArray();
        float minutes = tunes.Sum(tune => tune.Length) / 60;
        var mixer = new Mixer();

        Measure.Title($"Sound: {tunes.Length} tunes, {minutes:0} minutes", "ours", "one sine a sample");
        // Rendering goes on while this thread sleeps, so its own clock would miss the work; this
        // one counts the whole process.
        Func<double> allThreads = () => Environment.CpuUsage.TotalTime.TotalMilliseconds;
        Measure.Line("a minute of music, rendered on one core", Measure.Text(Measure.Time(() =>
        {
            foreach (var tune in tunes)
            {
                mixer.Music.Play(tune);         // lets go of the one before
                while (!tune.Ready) Thread.Sleep(1);
            }
        }, warmUp: 0, clock: allThreads) / minutes), Measure.Text(Measure.Time(Sines)));

        // Zip stops at the shorter of the two, and looping keeps the effects sounding through all
        // rounds.
        foreach (var (channel, name) in mixer.Effects.Zip(library.EffectNames))
            channel.Play(library.Effect(name)!, 0.5f, 1.3f, loop: true);
        mixer.Music.CutOff = 1500;
        var frame = new float[Clip.Rate / 60 * 2];
        Measure.Line("samples for a frame, nine sounds at once", Measure.Text(Measure.Time(() => mixer.Fill(frame), 10)));
    }

    private static void Sines()
    {
        // A minute of samples, to match the figure beside it, which is divided by the minutes of
        // music.
        var samples = new float[Clip.Rate * 60 * 2];
        for (int i = 0; i < samples.Length; i++) samples[i] = MathF.Sin(i * 0.03f);
    }
}
