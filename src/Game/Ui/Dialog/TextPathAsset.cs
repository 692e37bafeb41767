namespace Plinder;

/// <summary>Lines one after the other, and maybe a question at their end.</summary>
public sealed class TextPathAsset(params LineAsset[] lines)
{
    public readonly LineAsset[] lines = lines;
    public bool hasOptions, hasYesOpt = true, hasNoOpt = true;
    /// <summary>Where each answer leads; none ends the talk.</summary>
    public TextPathAsset? yesPath, noPath;
    /// <summary>In place of the dialog's.</summary>
    public Speaker.Name? speaker;

    public bool HaveCustomSpeaker() => speaker != null;
}
