/*
 * Builds a short sound from a head line and the layer lines handed to Add. Render plays the
 * layers, lays the echo over them, levels the sum and trims its end, in that order, so the echo
 * counts in the loudness. Tune finishes its jingles with the same static Level and Cut.
 */
namespace Plinder.Engine;

/// <summary>A short sound, or one that loops without a seam.</summary>
internal sealed class Effect
{
    public const float Peak = .85f;

    private readonly float loop, echo, feedback;

    public Effect(Statement line)
    {
        Loudness = line.Number("the loudness");
        while (line.More)
        {
            var setting = line.Word("a setting");
            if (setting == "loop") loop = line.Number("the length");
            else if (setting == "echo") (echo, feedback) = (line.Number("the delay"), line.Number("the feedback"));
            else throw line.Wrong($"unknown word \"{setting}\"");
        }
    }

    public float Loudness { get; }
    public bool Loops => loop > 0;
    public List<Layer> Layers { get; } = [];

    public void Add(Statement line) => Layers.Add(new Layer(line, needsPitch: true));

    public float[] Render()
    {
        int round = (int)MathF.Round(loop * Clip.Rate / 1000 / Layer.Block) * Layer.Block;
        var sound = Layer.Play(Layers, new Note(Pitch: 0), round);
        if (echo > 0)
        {
            int delay = (int)(echo * Clip.Rate / 1000);
            // Room for the repeats until they fall to .003: at feedback .5 the logs give 8.4, so
            // nine delays are added.
            Array.Resize(ref sound, sound.Length + delay * (int)MathF.Ceiling(MathF.Log(.003f) / MathF.Log(feedback)));
            // Runs upwards in place, so an echo already added is echoed again one delay later.
            for (int i = delay; i < sound.Length; i++) sound[i] += feedback * sound[i - delay];
        }
        Level(sound, Loudness);
        return Loops ? sound : Cut(sound);
    }

    public static void Level(float[] sound, float loudness) =>
        Engine.Loudness.Level(sound, Engine.Loudness.Gain(Engine.Loudness.Loudest(sound), loudness), Peak);

    /// <summary>Drops the end that nobody hears: a busy channel refuses the next effect.</summary>
    public static float[] Cut(float[] sound)
    {
        float heard = .003f * sound.Max(Math.Abs);
        // In pure silence the index is -1, so end and fade are 0 and the result is empty.
        int end = Array.FindLastIndex(sound, x => Math.Abs(x) > heard) + 1, fade = Math.Min(200, end);
        for (int i = 0; i < fade; i++) sound[end - 1 - i] *= i / (float)fade;
        return sound[..end];
    }
}
