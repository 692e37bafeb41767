namespace Plinder.Engine;

/// <summary>Every effect and tune of content/sounds and content/music, by name.</summary>
public sealed class SoundLibrary
{
    private readonly Dictionary<string, Instrument> band = [];
    private readonly Dictionary<string, Lazy<Clip>> effects = [];
    private readonly Dictionary<string, Clip> tunes = [];

    /// <summary>Reads all texts, so a mistake in any of them shows here. The band comes first: everybody plays on it.</summary>
    public SoundLibrary()
        : this([.. Content.Files("sounds").OrderBy(file => Path.GetFileName(file) != "band.txt"), .. Content.Files("music")])
    {
    }

    internal SoundLibrary(params string[] files)
    {
        foreach (var file in files) Read(file);
        foreach (var (name, effect) in Effects) effects[name] = new(() => new Clip(name, Whole(effect.Render())));
        foreach (var (name, tune) in Tunes)
        {
            tune.Finish();
            if (tune.IsJingle) effects[name] = new(() => new Clip(name, Whole(tune.Render())));
            else tunes[name] = new Clip(name, tune.Seconds, tune.LoopFrom, () => Whole(tune.Render()));
        }
    }

    internal Dictionary<string, Effect> Effects { get; } = [];
    internal Dictionary<string, Tune> Tunes { get; } = [];

    public IReadOnlyCollection<string> EffectNames => effects.Keys;
    public IReadOnlyCollection<string> TuneNames => tunes.Keys;
    public bool Has(string name) => effects.ContainsKey(name) || tunes.ContainsKey(name);

    /// <summary>None when no effect has that name. Made on the spot, in a few milliseconds, unless it stands ready.</summary>
    public Clip? Effect(string name) => effects.GetValueOrDefault(name)?.Value;

    /// <summary>
    /// Never waits: the samples are made in the background once a channel plays the clip, and until then it is silent.
    /// </summary>
    public Clip? Tune(string name) => tunes.GetValueOrDefault(name);

    /// <summary>Makes all effects ready, on all cores.</summary>
    public void PrepareEffects() => Parallel.ForEach(effects.Values, effect => _ = effect.Value);

    private void Read(string file)
    {
        Action<Statement>? goesOn = null;
        bool inTune = false;
        foreach (var line in Statement.Of(file))
        {
            switch (line.Peek)
            {
                case "effect":
                    var effect = Effects[NewName(line)] = new Effect(line);
                    (goesOn, inTune) = (effect.Add, false);
                    break;
                case "jingle" or "tune":
                    bool jingle = line.Peek == "jingle";
                    var tune = Tunes[NewName(line)] = new Tune(line, band, jingle);
                    (goesOn, inTune) = (tune.Add, true);
                    break;
                case "inst" when !inTune:
                    line.Word("inst");
                    var name = line.Word("a name");
                    var instrument = new Instrument(line, band);
                    if (!band.TryAdd(name, instrument)) throw line.Wrong($"there is an instrument \"{name}\" already");
                    goesOn = instrument.Add;
                    break;
                default:
                    if (goesOn == null) throw line.Wrong($"unknown word \"{line.Peek}\"");
                    goesOn(line);
                    break;
            }
        }
    }

    private string NewName(Statement line)
    {
        line.Word("a kind");
        var name = line.Word("a name");
        return Effects.ContainsKey(name) || Tunes.ContainsKey(name)
            ? throw line.Wrong($"there is a sound \"{name}\" already")
            : name;
    }

    private static short[] Whole(float[] samples)
        => Array.ConvertAll(samples, x => (short)MathF.Round(Math.Clamp(x, -1, 1) * short.MaxValue));
}
