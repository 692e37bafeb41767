namespace Plinder;

/// <summary>A written talk: where it begins, who speaks, and what grows dark behind it.</summary>
public sealed class DialogAsset
{
    public required TextPathAsset initialPath;
    public Speaker.Name speaker = Speaker.Name.PRINCE;
    public DialogManager.FadeTarget fadeTarget = DialogManager.FadeTarget.DEFAULT;
    /// <summary>The prince talks from the right end of the box: at his usual one he would hide something.</summary>
    public bool princeOnTheRight;
    /// <summary>Actions that all start at once, each time a speaker has come in.</summary>
    public LineActionAsset[] initActionAsset = [];

    public bool HaveInitActions() => initActionAsset.Length > 0;
}
