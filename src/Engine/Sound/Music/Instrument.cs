namespace Plinder.Engine;

/// <summary>A player of the band, or one of its drums.</summary>
internal sealed class Instrument
{
    private readonly float loudness;
    private readonly List<Layer> layers = [];
    private readonly Lazy<float> gain;

    public Instrument(Statement line, IReadOnlyDictionary<string, Instrument> band)
    {
        loudness = line.Number("the loudness");
        while (line.More)
        {
            var setting = line.Word("a setting");
            switch (setting)
            {
                case "like":
                    var name = line.Word("an instrument");
                    if (!band.TryGetValue(name, out var model)) throw line.Wrong($"no instrument \"{name}\" stands above");
                    (Pan, Send, Low, Gate, Release, Glide, Run) =
                        (model.Pan, model.Send, model.Low, model.Gate, model.Release, model.Glide, model.Run);
                    layers.AddRange(model.layers);
                    break;
                case "pan": Pan = line.Number(setting); break;
                case "send": Send = line.Number(setting); break;
                case "low": Low = line.Note(setting); break;
                case "gate": Gate = line.Number(setting); break;
                case "rel": Release = Math.Max(1, line.Number(setting)); break;
                case "glide": Glide = line.Number(setting); break;
                case "arp": Run = line.Number(setting); break;
                default: throw line.Wrong($"unknown word \"{setting}\"");
            }
        }
        gain = new(() =>
        {
            var test = Play(new Note(TestPitch, 200, Release));
            return Loudness.Gain(Loudness.Loudest(test.AsSpan(0, Math.Min(test.Length, Clip.Rate / 5))), loudness);
        });
    }

    public float Pan { get; }
    public float Send { get; }
    /// <summary>The lowest note that a chord may ask for.</summary>
    public int Low { get; } = 60;
    public float Gate { get; } = .95f;
    public float Release { get; } = 30;
    /// <summary>Ms from the pitch of the note before.</summary>
    public float Glide { get; }
    /// <summary>Ms a note when one voice runs through the chord.</summary>
    public float Run { get; }
    /// <summary>Brings a test note to the loudness that was asked for.</summary>
    public float Gain => gain.Value;
    public int TestPitch => Low + 12;

    public void Add(Statement line) => layers.Add(new Layer(line, needsPitch: false));

    public float[] Play(Note note) => Layer.Play(layers, note);
}
