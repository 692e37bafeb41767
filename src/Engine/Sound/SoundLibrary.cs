namespace Plinder.Engine;

/// <summary>Every effect and tune of content/sounds and content/music, by name.</summary>
public sealed class SoundLibrary
{
    private readonly Dictionary<string, Clip> effects = [], tunes = [];

    public SoundLibrary()
    {
        foreach (var file in Content.Files("sounds").Concat(Content.Files("music")))
        {
            foreach (var line in File.ReadLines(file))
            {
                var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
                if (words is ["effect" or "jingle", var effect, ..]) effects[effect] = new Clip(effect, new short[Clip.Rate / 5]);
                if (words is ["tune", var tune, ..]) tunes[tune] = new Clip(tune, 90, () => new short[90 * 2 * Clip.Rate]);
            }
        }
    }

    public IReadOnlyCollection<string> EffectNames => effects.Keys;
    public IReadOnlyCollection<string> TuneNames => tunes.Keys;
    public bool Has(string name) => effects.ContainsKey(name) || tunes.ContainsKey(name);

    /// <summary>None when no effect has that name.</summary>
    public Clip? Effect(string name) => effects.GetValueOrDefault(name);

    /// <summary>Never waits: the samples are made in the background once a channel plays the clip, and until then it is silent.</summary>
    public Clip? Tune(string name) => tunes.GetValueOrDefault(name);
}
