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

    public bool HaveInitActions() => initActionAsset.Length > 0;
}
