/*
 * Reads a tune line by line into settings, instruments, patterns and their order. The constructor
 * takes the head line; Add then hands each line to the open instrument, to a keyword or to the
 * latest pattern, so names must stand above their use. Finish resolves the patterns, and only then
 * can Render turn them into samples.
 */
namespace Plinder.Engine;

/// <summary>A piece for the band, read from patterns of chords, notes and drums.</summary>
internal sealed partial class Tune
{
    private readonly float tempo, swing, feedback = .4f;
    private readonly int echo = 3;
    private readonly Dictionary<string, Instrument> band;
    private readonly Dictionary<string, Pattern> patterns = [];
    private readonly List<string> order = [];
    private readonly Statement head;
    /// <summary>
    /// The latest pattern gets the lines that are neither layers nor keywords; an instrument in
    /// between does not close it.
    /// </summary>
    private Pattern? pattern;
    private Instrument? instrument;
    /// <summary>
    /// Index in the order where the loop begins: A B |: C gives 2. Null without a |: in it.
    /// </summary>
    private int? again;

    /// <summary>A jingle has a loudness and is played once; a tune loops.</summary>
    public Tune(Statement line, IReadOnlyDictionary<string, Instrument> band, bool jingle)
    {
        head = line;
        // A copy, so that instruments added by this tune stay out of the band handed in.
        this.band = new(band);
        if (jingle) Loudness = line.Number("the loudness");
        while (line.More)
        {
            var setting = line.Word("a setting");
            switch (setting)
            {
                case "tempo": tempo = line.Number(setting); break;
                case "beat": Beat = line.Count(setting); break;
                case "bar": Bar = line.Count(setting); break;
                case "swing": swing = line.Number(setting); break;
                case "echo": (echo, feedback) = (line.Count("the delay"), line.Number("the feedback")); break;
                default: throw line.Wrong($"unknown word \"{setting}\"");
            }
        }
        // Still 0 when the setting was not given; Step divides by it.
        if (tempo <= 0) throw line.Wrong("tempo is missing");
    }

    public float? Loudness { get; }
    public bool IsJingle => Loudness != null;
    /// <summary>Steps in a beat and in a bar.</summary>
    public int Beat { get; } = 4;
    public int Bar { get; } = 16;
    public IEnumerable<Pattern> Order => order.Select(name => patterns[name]);
    /// <summary>
    /// The order once through, without the second round of the loop.
    /// </summary>
    private int Steps => Order.Sum(pattern => pattern.Length);
    /// <summary>Samples a step.</summary>
    private double Step => 60.0 * Clip.Rate / tempo / Beat;

    public void Add(Statement line)
    {
        if (instrument != null && Layer.Begins(line))
        {
            instrument.Add(line);
            return;
        }
        // The first line that is no layer closes the instrument.
        instrument = null;
        var word = line.Word("a word");
        switch (word)
        {
            case "inst":
                var name = line.Word("a name");
                // The new instrument is built before its name is in the band, so it can only be
                // like one that stands above.
                if (!band.TryAdd(name, instrument = new Instrument(line, band)))
                    throw line.Wrong($"there is an instrument \"{name}\" already");
                break;
            case "pattern":
                name = line.Word("a name");
                Pattern? model = null;
                if (line.More && (line.Word("like") != "like" || !patterns.TryGetValue(line.Word("a pattern"), out model)))
                    throw line.Wrong("a pattern is \"like\" one that stands above");
                if (!patterns.TryAdd(name, pattern = new Pattern(line, Bar, model)))
                    throw line.Wrong($"there is a pattern \"{name}\" already");
                break;
            case "order":
                while (line.More)
                {
                    name = line.Word("a pattern");
                    if (name == "|:") again = order.Count;
                    else if (patterns.ContainsKey(name)) order.Add(name);
                    else throw line.Wrong($"there is no pattern \"{name}\"");
                }
                break;
            default:
                if (pattern == null) throw line.Wrong($"unknown word \"{word}\"");
                pattern.Add(word, line, band);
                break;
        }
    }

    /// <summary>Checks and resolves everything, so that a mistake shows at the start and not when the tune is due.</summary>
    public void Finish()
    {
        // Patterns are only added, so they come in the order written and a model is resolved
        // before those like it, which need its borrowed lines too.
        foreach (var pattern in patterns.Values) pattern.Resolve(band);
        if (order.Count == 0) throw head.Wrong("the order is missing");
    }
}
