namespace Plinder.Engine;

/// <summary>
/// Samples of an effect, or of a tune that may still be on its way: until it is there, it plays silence.
/// </summary>
public sealed class Clip
{
    public const int Rate = 44100;

    private readonly Func<short[]>? render;
    private Task<short[]>? work;

    public Clip(string name, short[] samples, int channels = 1)
    {
        Name = name;
        Channels = channels;
        Length = samples.Length / channels / (float)Rate;
        work = Task.FromResult(samples);
    }

    internal Clip(string name, float length, float loopFrom, Func<short[]> renderStereo)
    {
        Name = name;
        Channels = 2;
        Length = length;
        LoopFrom = (int)MathF.Round(loopFrom * Rate);
        render = renderStereo;
    }

    public string Name { get; }
    /// <summary>Seconds at normal pitch; known before the samples are.</summary>
    public float Length { get; }
    public int Channels { get; }
    /// <summary>The sample where a loop goes on after the end; what stands before is heard once.</summary>
    internal int LoopFrom { get; }
    public bool Ready => Samples != null;
    internal short[]? Samples => work is { IsCompletedSuccessfully: true } done ? done.Result : null;

    /// <summary>
    /// Has a tune made, on a thread of its own that gives way to the game. Playing it does the same; a tune that was prepared
    /// sounds from the first moment.
    /// </summary>
    public void Prepare()
    {
        if (render != null)
            work ??= Task.Factory.StartNew(Render, default, TaskCreationOptions.LongRunning, TaskScheduler.Default);

        short[] Render()
        {
            Thread.CurrentThread.Priority = ThreadPriority.BelowNormal;
            return render!();
        }
    }

    /// <summary>A tune takes some 18 MB, so only those that play keep their samples.</summary>
    internal void Release()
    {
        if (render != null) work = null;
    }
}
