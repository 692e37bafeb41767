namespace Plinder;

/// <summary>
/// Plays the written talks: who speaks comes in, the box opens, letters appear, a press goes on, and at the end whoever
/// started it hears the answer. There is one for all scenes.
/// </summary>
/// <remarks>
/// It hangs before the camera. In world position mode it stays at a place of the tower instead; then the player keeps his
/// button, and lines go on by themselves.
/// </remarks>
public sealed partial class DialogManager : Component
{
    public enum FadeTarget { NONE, DEFAULT, CAMERA }

    private const float AUTO_NEXT_LINE_TARGET_TIME = 5, lowPassTime = 0.3f;

    public static DialogManager? Instance;
    public static event Action<DialogAsset>? onStartDialog;
    public static event Action? onDialogShowSpeedrunBar, onWorldPosition;
    public static event Action<SparkleGenerator>? onDialogGenSpeedrunBar;

    private readonly DialogData.Callbacks currentCallbacks = new();
    private DialogAsset? currentDialog;
    private TextPathAsset? currentTextPath;
    private LineAsset? lastLineAsset;
    private int currentLineIndex = -1;
    private Speaker.Name currentSpeaker = Speaker.Name.NOBODY;
    private bool extraActionActive;

    public static bool IsActive => Instance is { currentTextPath: not null };
    /// <summary>No talk has the player's button.</summary>
    public static bool CanUpdateInput() => !IsActive || Instance!.worldPosOn;
    public static SceneObject? GetSpeakerTransform() => Instance?.Talking.Object;

    private LineAsset? CurrentLine => currentTextPath?.lines.ElementAtOrDefault(currentLineIndex);
    private bool IsQuestion => currentTextPath is { hasOptions: true } path && currentLineIndex == path.lines.Length - 1;
    private TalkingPrince Talking => currentSpeaker == Speaker.Name.KING ? king : prince;

    protected override void Created()
    {
        Instance = this;
        Scene.Loaded += ForceEndDialog;         // whom he spoke to is gone
    }

    protected override void Destroyed()
    {
        Scene.Loaded -= ForceEndDialog;
        if (Instance == this) Instance = null;
    }

    protected override void FrameStep()
    {
        Write();
        UpdateFX();
        if (!worldPosOn || isWritingText) return;
        autoNextLineTimer += Clock.Delta;
        if (autoNextLineTimer <= AUTO_NEXT_LINE_TARGET_TIME) return;
        autoNextLineTimer = 0;
        CheckNextLine();
    }

    // ---- a talk

    /// <summary>Ends the one that runs, if any.</summary>
    public void StartDialog(DialogAsset dialog, DialogData.Callbacks? callbacks = null)
    {
        ForceEndDialog();
        // Asked for before each talk that wants it. One that was cut off must not leave the next at its own place, unseen.
        worldPosOn &= worldPosAsked;
        worldPosAsked = false;
        SoundManager.instance.TweenLowPas(SoundManager.LowPassMode.DEEPBACKGROUND, lowPassTime);
        if (callbacks != null) currentCallbacks.Init(callbacks.GetCallbackByOption(DialogData.Option.YES)!, callbacks.GetCallbackByOption(DialogData.Option.NO)!);
        currentDialog = dialog;
        prince.TakeSide(dialog.princeOnTheRight ? 1 : -1);
        Scene.Log.Line("DialogManager: StartDialog method");
        Globals.ignoreRegularButtons = true;
        ShowOverlay(true);
        NextPath(dialog.initialPath);
        onStartDialog?.Invoke(dialog);
    }

    private void NextPath(TextPathAsset? path)
    {
        currentTextPath = path;
        currentLineIndex = -1;
        text.Text = "";
        ChooseSpeaker();
        if (Talking.IsStaying) CheckNextLine();
        else Talking.Enter(() =>
        {
            foreach (var action in currentDialog?.initActionAsset ?? []) StartRoutine(action._Execute(this));
            OpenDialogBox(checkNextLine: true);
        });
    }

    private void ChooseSpeaker()
    {
        var speaker = (currentLineIndex >= 1 ? CurrentLine?.speaker : null) ?? currentTextPath?.speaker ?? currentDialog?.speaker ?? Speaker.Name.NULL;
        var before = Talking;
        currentSpeaker = speaker == Speaker.Name.NULL ? Speaker.Name.NOBODY : speaker;
        if (before != Talking && before.IsStaying) before.Exit(null);
        Talking.Show(currentSpeaker);
        voice.ChangeSpeaker(currentSpeaker);
        PlaceTail();
    }

    /// <summary>A press, or enough time: writes faster, or goes on.</summary>
    private void CheckNextLine()
    {
        if (!isWritingText && lastLineAsset is { nextLineActions.Length: > 0 } last)
        {
            lastLineAsset = null;
            StartRoutine(_ExecuteLineActions(last.nextLineActions, goToNextLineOnEnd: true));
            return;
        }
        if (optionsActive) Scene.Log.Line("ERROR! Can't check next line, button options are active!");
        else if (!dialogBoxOpen) return;
        else if (isWritingText) WriteFast();
        else if (!extraActionActive) GoToNextLine();
    }

    private void GoToNextLine()
    {
        if (currentLineIndex + 1 < currentTextPath?.lines.Length) WriteNextLine();
        else EndDialog(exitTalkingSpeaker: true);
    }

    private IEnumerator<Wait> _ExecuteLineActions(LineActionAsset[] actions, bool goToNextLineOnEnd)
    {
        extraActionActive = true;
        foreach (var action in actions) yield return Wait.For(StartRoutine(action._Execute(this)));
        extraActionActive = false;
        if (goToNextLineOnEnd) GoToNextLine();
    }

    private void EndDialog(bool exitTalkingSpeaker)
    {
        currentDialog = null;
        currentTextPath = null;
        lastLineAsset = null;
        ShowOverlay(false);
        CloseDialogBox(exitTalkingSpeaker);
        SoundManager.instance.TweenLowPas(SoundManager.LowPassMode.NORMAL, lowPassTime);
        Globals.ignoreRegularButtons = false;
        voice.Stop();
        // Whoever is called may start the next talk.
        var answer = currentCallbacks.IsActive() ? currentCallbacks.GetCallbackByOption(currentCallbacks.CurrentActiveOption) : null;
        currentCallbacks.Destroy();
        answer?.Invoke();
    }

    /// <summary>At once and without a word. Who waits for an answer gets the one given so far.</summary>
    private void ForceEndDialog()
    {
        prince.ForceEndMovement();
        king.ForceEndMovement();
        closeDialogBoxTweener?.Complete();
        if (!IsActive) return;
        StopRoutines();
        extraActionActive = false;
        EndWriting(includeExtraActions: false);
        HideOptions();
        EndDialog(exitTalkingSpeaker: false);
    }

    // ---- what it gives

    /// <summary>Fruit fly to the counter; they count when the first ones are there.</summary>
    private void GiveFruits(int amount)
    {
        IngameUI.instance?.MoveFruit(Talking.Object.Position + new Vector2(24, -24), 1, 12, null);
        Scene.Tweens.After(this, 1, () => Player.instance?.AddFruit(amount));
    }

    /// <summary>The bar of the day's climb has been hidden so far.</summary>
    public IEnumerator<Wait> _ShowSpeedrunBar()
    {
        var sparkles = SparkleGenerator.Template.Copy(null, Talking.Object.Position + new Vector2(0, 40)).Get<SparkleGenerator>()!;
        yield return Wait.Seconds(0.5f);
        onDialogGenSpeedrunBar?.Invoke(sparkles);
        yield return Wait.Seconds(0.75f);
        onDialogShowSpeedrunBar?.Invoke();
    }
}
