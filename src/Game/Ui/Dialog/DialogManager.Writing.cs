namespace Plinder;

/// <summary>Letters appear one by one, with a rest at commas and stops. All in real time, so that talks work while the game rests.</summary>
public sealed partial class DialogManager
{
    private const float dialogTextSpeed = 45, completeLineTextSpeed = 400;

    private readonly Label text = new("", order: Ui.DIALOG + 3) { Wrap = 150, Pivot = new(0, 1) };
    private bool isWritingText, fast;
    private float visibleCharTimer, delayLeft, autoNextLineTimer;

    private void WriteNextLine()
    {
        currentLineIndex++;
        var line = CurrentLine!;
        text.Text = line.GetLineString();
        text.VisibleCharacters = 0;
        InitFX(line);
        visibleCharTimer = delayLeft = autoNextLineTimer = 0;
        ChooseSpeaker();
        if (!Talking.IsStaying) Talking.Enter(null);
        isWritingText = true;
        Speak(true);
        FitBox();
        lastLineAsset = line;
        if (line.startLineActions.Length > 0) StartRoutine(_ExecuteLineActions(line.startLineActions, goToNextLineOnEnd: false));
    }

    private void WriteFast() => fast = true;

    private void Write()
    {
        if (!isWritingText) return;
        if (delayLeft > 0)
        {
            delayLeft -= Clock.Frame;
            if (delayLeft <= 0) Speak(true);
            return;
        }
        visibleCharTimer += Clock.Frame * (fast ? completeLineTextSpeed : dialogTextSpeed);
        int visible = Math.Min((int)visibleCharTimer, text.CharacterCount);
        if (visible != text.VisibleCharacters && !fast && visible < text.CharacterCount)
        {
            delayLeft = text.Letters[visible - 1].Character switch { ',' => 0.12f, '.' or '!' or '?' or ':' => 0.3f, _ => 0 };
            if (delayLeft > 0) Speak(false);
        }
        text.VisibleCharacters = visible;
        if (visible == text.CharacterCount) EndWriting(includeExtraActions: true);
    }

    private void EndWriting(bool includeExtraActions)
    {
        text.VisibleCharacters = int.MaxValue;
        isWritingText = fast = false;
        Speak(false);
        if (!includeExtraActions || CurrentLine is not { } line) return;
        if (IsQuestion) ShowOptions();
        lastLineAsset = line;
        if (line.giveFruitsAmount > 0) GiveFruits(line.giveFruitsAmount);
        if (line.endLineActions.Length > 0) StartRoutine(_ExecuteLineActions(line.endLineActions, goToNextLineOnEnd: false));
    }

    private void Speak(bool on)
    {
        if (on) Talking.StartTalkAnim();
        else Talking.EndTalkAnim();
        if (on) voice.Play();
        else voice.Pause();
    }
}
