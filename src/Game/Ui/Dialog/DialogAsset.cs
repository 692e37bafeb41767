namespace Plinder;

/// <summary>A written talk: where it begins, who speaks, and what grows dark behind it.</summary>
public sealed class DialogAsset
{
    public required TextPathAsset initialPath;
    public Speaker.Name speaker = Speaker.Name.PRINCE;
    public DialogManager.FadeTarget fadeTarget = DialogManager.FadeTarget.DEFAULT;
    /// <summary>He leaves his usual end of the box, where he would hide something.</summary>
    public bool princeOnTheRight;
    /// <summary>All at once, each time a speaker has come in.</summary>
    public LineActionAsset[] initActionAsset = [];
}

/// <summary>Lines one after the other, and maybe a question at their end.</summary>
public sealed class TextPathAsset(params LineAsset[] lines)
{
    public readonly LineAsset[] lines = lines;
    public bool hasOptions, hasYesOpt = true, hasNoOpt = true;
    /// <summary>Where each answer leads; none ends the talk.</summary>
    public TextPathAsset? yesPath, noPath;
    /// <summary>In place of the dialog's.</summary>
    public Speaker.Name? speaker;
}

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

    public string GetLineString() => currentMode == Mode.KEY ? Texts.Get(words) : words;

    /// <summary>Some of its letters shake or wave.</summary>
    public bool HaveEffects() => GetLineString().Contains(HAVE_EFFECTS_TEXT, StringComparison.Ordinal);
}

public static class Speaker
{
    public enum Name { NULL, NOBODY, PRINCE, KING, TEST_PRINCE_B, TEST_PRINCE_C }

    /// <summary>The sound of his letters.</summary>
    public static string Voice(Name speaker) => speaker == Name.KING ? "voice_king" : "voice_prince";

    /// <summary>The testers' princes are the prince in other colours.</summary>
    public static float Hue(Name speaker) => speaker switch { Name.TEST_PRINCE_B => 0.33f, Name.TEST_PRINCE_C => -0.33f, _ => 0 };
}
