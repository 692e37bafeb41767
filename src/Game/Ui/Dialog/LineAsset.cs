namespace Plinder;

/// <param name="words">The key of a text, or with <see cref="Mode.LINE"/> the text itself.</param>
public sealed class LineAsset(string words, LineAsset.Mode currentMode = LineAsset.Mode.KEY)
{
    public enum Mode { LINE, KEY }

    public const string HAVE_EFFECTS_TEXT = "<mark=#";

    /// <summary>In place of the path's; counts from a path's second line on.</summary>
    public Speaker.Name? speaker;
    /// <summary>One after another: when it begins to be written, when it stands, and before the next one may come.</summary>
    public LineActionAsset[] startLineActions = [], endLineActions = [], nextLineActions = [];
    public int giveFruitsAmount;

    public string GetLineString() => IsModeKey() ? GetModeKey() : GetModeLine();
    public string GetModeLine() => words;
    public string GetModeKey() => Texts.Get(words);
    public bool IsModeLine() => currentMode == Mode.LINE;
    public bool IsModeKey() => currentMode == Mode.KEY;

    public bool HaveCustomSpeaker() => speaker != null;
    public bool HaveStartLineActions() => startLineActions.Length > 0;
    public bool HaveEndLineActions() => endLineActions.Length > 0;
    public bool HaveNextLineActions() => nextLineActions.Length > 0;

    /// <summary>Some of its letters shake or wave.</summary>
    public bool HaveEffects() => GetLineString().Contains(HAVE_EFFECTS_TEXT, StringComparison.Ordinal);
}
