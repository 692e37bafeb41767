using System.Globalization;

namespace Plinder;

/// <summary>
/// All words that the game shows, by key: <c>Texts.Get("settings.music")</c>. They stand in content/texts, a file for each
/// language, as <c>settings.music = Music</c>. Whoever adds one writes it into all of them.
/// </summary>
public static class Texts
{
    private static readonly Lazy<Dictionary<Languages.Language, Dictionary<string, string>>> all = new(() =>
        Content.Files("texts")
            .ToDictionary(file => Languages.GetLanguage(Capital(Path.GetFileNameWithoutExtension(file))), Read));

    /// <summary>Whether it can be shown: Chinese only where a font lent its letters.</summary>
    public static bool Has(Languages.Language language) =>
        all.Value.ContainsKey(language) && (language != Languages.Language.CHINESE || SpriteSheets.Letters.Length > 0);

    /// <summary>Those with a file of texts.</summary>
    public static IEnumerable<Languages.Language> Written => all.Value.Keys;
    public static IReadOnlyDictionary<string, string> In(Languages.Language language) => all.Value[language];

    /// <summary>Those of the Chinese texts, each once. No sheet has them.</summary>
    public static char[] ChineseSigns() => In(Languages.Language.CHINESE).Values
        .SelectMany(text => text)
        .Where(c => c > Typeface.LastBeforeChinese)
        .Distinct()
        .ToArray();

    /// <summary>In the player's language. Values go in place of {0}, {1} and so on.</summary>
    public static string Get(string key, params object[] values)
    {
        if (!all.Value[Languages.GetCurrentLanguage()].TryGetValue(key, out var text))
        {
            Outside.Log.Warn($"No text is called '{key}'.");
            return key;
        }
        return values.Length == 0 ? text : string.Format(CultureInfo.InvariantCulture, text, values);
    }

    /// <summary>"key = text"; \n breaks a line, # begins a remark.</summary>
    private static Dictionary<string, string> Read(string file)
    {
        var texts = new Dictionary<string, string>();
        var number = 0;
        foreach (var line in File.ReadLines(file))
        {
            number++;
            if (line.Length == 0 || line[0] == '#') continue;
            if (line.Split(" = ", 2) is not [var key, var text])
                throw new ContentException(file, number, "a text reads 'key = text'");
            if (!texts.TryAdd(key, text.Replace("\\n", "\n")))
                throw new ContentException(file, number, $"'{key}' stands there twice");
        }
        return texts;
    }

    private static string Capital(string name) => char.ToUpperInvariant(name[0]) + name[1..];
}
