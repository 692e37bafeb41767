/*
 * Writes a line letter by letter and tells voice and speaker when to talk. WriteNextLine sets the
 * text and clears the effects, and StartWriting resets the timers and sizes the box. Write, run
 * once a frame, turns the time gone by into a number of visible letters. EndWriting shows the
 * rest, then brings the answers, the fruits and the line's closing actions.
 */
namespace Plinder;

/// <summary>
/// Letters appear one by one, with a rest at commas and stops. All in real time, for talks while the game rests.
/// </summary>
public sealed partial class DialogManager
{
    public enum WriteMode { NONE, NORMAL, COMPLETE }

    /// <param name="delay">The rest after it, in seconds.</param>
    public readonly record struct CharData(char character, float delay);

    /// <summary>
    /// In letters per second: 110 letters take two seconds plus the rests, or about a quarter of a
    /// second once the player hurries them.
    /// </summary>
    private const float dialogTextSpeed = 55, completeLineTextSpeed = 400;

    private static readonly CharData[] characters =
    [
        new(',', 0.08f), new('.', 0.2f), new('!', 0.2f), new('?', 0.2f), new(':', 0.2f),
        new('，', 0.08f), new('。', 0.2f), new('！', 0.2f), new('？', 0.2f), new('：', 0.2f),
    ];

    private readonly Label textComponent = new("", order: Ui.DIALOG + 3) { Wrap = 150, Balanced = true, Pivot = new(0, 1) };
    private WriteMode currentWriteMode = WriteMode.NORMAL;
    private bool isWritingText;
    private float visibleCharTimer, visibleCharDelayTimer, delayTime, autoNextLineTimer;

    private float currentTextSpeed => currentWriteMode == WriteMode.COMPLETE ? completeLineTextSpeed : dialogTextSpeed;

    private void WriteNextLine()
    {
        currentLineIndex++;
        var line = CurrentLine!;
        // Must be set before StartWriting, which measures this text to size the box.
        textComponent.Text = line.GetLineString();
        StartWriting();
        InitStartFX();
        InitWaveFX(line);
        lastLineAsset = line;
        if (line.HaveStartLineActions()) StartRoutine(_ExecuteLineActions(line.startLineActions, goToNextLineOnEnd: false));
    }

    private void StartWriting()
    {
        visibleCharTimer = visibleCharDelayTimer = delayTime = autoNextLineTimer = 0;
        // Comes first, because Talking below depends on who speaks now.
        ChooseSpeaker();
        if (!Talking.IsStaying) Talking.Enter(null);
        textComponent.VisibleCharacters = 0;
        isWritingText = true;
        Speak(true);
        // A question gets its taller box at once, so it needn't grow again when the buttons come.
        ChangeTextBoxDimensions(IsQuestion ? TextboxDimensions.OPTIONS : TextboxDimensions.NORMAL);
    }

    private void CompleteLine()
    {
        // The line is hurried, not cut short: Write goes on at the higher speed and still ends
        // through EndWriting.
        if (isWritingText) currentWriteMode = WriteMode.COMPLETE;
    }

    private void Write()
    {
        if (!isWritingText) return;
        // During a rest no letter is added. The frame that fills it only starts the voice again,
        // and writing goes on in the next.
        if (visibleCharDelayTimer < delayTime)
        {
            visibleCharDelayTimer += Clock.Frame;
            if (visibleCharDelayTimer >= delayTime) Speak(true);
            return;
        }
        visibleCharDelayTimer = delayTime = 0;
        visibleCharTimer += Clock.Frame * currentTextSpeed;
        int visibleCharIndex = (int)visibleCharTimer;
        // An empty text ends here at the first call. A stop at the very end of a line brings no
        // rest, since this is asked before the delay.
        if (visibleCharIndex >= textComponent.CharacterCount)
        {
            EndWriting(includeExtraActions: true);
            return;
        }
        if (visibleCharIndex != textComponent.VisibleCharacters && currentWriteMode != WriteMode.COMPLETE)
        {
            // The index is at least 1 here, as it differs from a count that began at 0 and only
            // grows. In "Oh, no" an index of 3 looks at letter 2, the comma, and rests for 0.08.
            delayTime = DelayAfter(textComponent.Letters[visibleCharIndex - 1].Character);
            if (delayTime > 0) Speak(false);
        }
        textComponent.VisibleCharacters = visibleCharIndex;
    }

    private static float DelayAfter(char letter)
    {
        foreach (var (character, delay) in characters)
            if (character == letter) return delay;
        return 0;
    }

    private void EndWriting(bool includeExtraActions)
    {
        textComponent.VisibleCharacters = int.MaxValue;
        isWritingText = false;
        // Otherwise the next line would be written at the hurried speed.
        currentWriteMode = WriteMode.NORMAL;
        Speak(false);
        // Without the extras only the writing ends: no answers, fruits or actions follow.
        if (!includeExtraActions || CurrentLine is not { } line) return;
        if (IsQuestion) ShowOptions();
        lastLineAsset = line;
        if (line.giveFruitsAmount > 0) GiveFruits(line.giveFruitsAmount);
        if (line.HaveEndLineActions()) StartRoutine(_ExecuteLineActions(line.endLineActions, goToNextLineOnEnd: false));
    }

    private void Speak(bool on)
    {
        if (on) Talking.StartTalkAnim();
        else Talking.EndTalkAnim();
        if (on) voice.Play();
        else voice.Pause();
    }
}
