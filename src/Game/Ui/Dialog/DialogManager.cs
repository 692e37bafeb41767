namespace Plinder;

/// <summary>
/// Plays the written talks: the speaker comes in, the box opens, letters appear, a press goes on, and at the end the code that
/// started it hears the answer. There is one for all scenes.
/// </summary>
/// <remarks>
/// The box hangs before the camera. In world position mode it stays at a place of the tower instead; then the player keeps his
/// button, and lines go on by themselves.
/// </remarks>
public sealed partial class DialogManager : Component
{
    public enum FadeTarget { NONE, DEFAULT, CAMERA }

    private const float AUTO_NEXT_LINE_TARGET_TIME = 5, lowPassTime = 0.3f;
    private const int NO_INDEX = -1;

    /// <summary>The testers' princes are the prince in other colours, one of them at half his size.</summary>
    private static readonly Speaker.Data[] speakersData =
    [
        new(Speaker.Name.NOBODY, "prince", "voice_prince"),
        new(Speaker.Name.PRINCE, "prince", "voice_prince"),
        new(Speaker.Name.KING, "king", "voice_king"),
        new(Speaker.Name.TEST_PRINCE_B, "prince", "voice_prince", Hue: 0.33f),
        new(Speaker.Name.TEST_PRINCE_C, "prince", "voice_prince", Hue: -0.33f,
            customDimensions: new(19, 29), customPos: new(0, -14)),
    ];
    private static readonly Dictionary<Speaker.Name, Speaker.Data> speakersDict = speakersData.ToDictionary(data => data.speaker);

    public static DialogManager? Instance;
    public static event Action<DialogAsset>? onStartDialog;
    public static event Action? onDialogShowSpeedrunBar, onWorldPosition;
    public static event Action<SparkleGenerator>? onDialogGenSpeedrunBar;

    public DialogAsset testDialog = Dialogs.Notifications;

    private readonly DialogData.Callbacks currentCallbacks = new();
    private DialogAsset? currentDialog;
    private TextPathAsset? currentTextPath;
    private LineAsset? lastLineAsset;
    private int currentLineIndex = NO_INDEX;
    private Speaker.Name currentSpeaker = Speaker.Name.NOBODY;
    private bool extraActionActive;

    public static bool IsActive => Instance is { currentTextPath: not null };
    /// <summary>No talk has the player's button.</summary>
    public static bool CanUpdateInput() => !IsActive || Instance!.worldPosOn;
    public static SceneObject? GetSpeakerTransform() => Instance?.Talking.Object;
    /// <summary>What the camera follows to stay with the speaker.</summary>
    public static SceneObject? Watched => Instance?.watched;
    public static string GetSpeakerSFX(Speaker.Name speaker) => speakersDict[speaker].dialogSFX;
    public Vector2 GetSpeakerPos() => Talking.Object.Position;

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
        if (IsActive) Player.instance?.LookOn();
        if (IsAnyStartFXActive()) UpdateFX();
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
        ResetTextBox();
        SoundManager.instance.TweenLowPas(SoundManager.LowPassMode.DEEPBACKGROUND, lowPassTime);
        if (callbacks != null)
            currentCallbacks.Init(
                callbacks.GetCallbackByOption(DialogData.Option.YES)!,
                callbacks.GetCallbackByOption(DialogData.Option.NO)!);
        currentDialog = dialog;
        prince.TakeSide(dialog.princeOnTheRight ? 1 : -1);
        Scene.Log.Line("DialogManager: StartDialog method");
        Globals.ignoreRegularButtons = true;
        fadeTarget = dialog.fadeTarget;
        ChangeFadeTarget(true, darkness);
        NextPath(dialog.initialPath);
        onStartDialog?.Invoke(dialog);
    }

    private void NextPath(TextPathAsset? path)
    {
        currentTextPath = path;
        currentLineIndex = NO_INDEX;
        textComponent.Text = "";
        ChooseSpeaker();
        if (Talking.IsStaying) CheckNextLine();
        else Talking.Enter(() =>
        {
            if (currentDialog?.HaveInitActions() == true)
                foreach (var action in currentDialog.initActionAsset) StartRoutine(action._Execute(this));
            OpenDialogBox(checkNextLine: true);
        });
    }

    public Speaker.Name GetCurrentSpeaker()
    {
        if (currentLineIndex >= 1 && CurrentLine is { } line && line.HaveCustomSpeaker()) return line.speaker!.Value;
        if (currentTextPath is { } path && path.HaveCustomSpeaker()) return path.speaker!.Value;
        return currentDialog is { } dialog && Speaker.IsValid(dialog.speaker) ? dialog.speaker : Speaker.Name.NOBODY;
    }

    private void ChooseSpeaker()
    {
        var before = Talking;
        currentSpeaker = GetCurrentSpeaker();
        if (before != Talking && before.IsStaying) before.Exit(null);
        Talking.Show(speakersDict[currentSpeaker]);
        voice.ChangeSpeaker(currentSpeaker);
        PlaceTail();
    }

    /// <summary>A press, or enough time: writes faster, or goes on.</summary>
    private void CheckNextLine()
    {
        if (!isWritingText && lastLineAsset is { } last && last.HaveNextLineActions())
        {
            lastLineAsset = null;
            StartRoutine(_ExecuteLineActions(last.nextLineActions, goToNextLineOnEnd: true));
            return;
        }
        if (optionsActive) Scene.Log.Line("ERROR! Can't check next line, button options are active!");
        else if (!dialogBoxOpen) return;
        else if (isWritingText) CompleteLine();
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
        ChangeFadeTarget(false, 0);
        CloseDialogBox(exitTalkingSpeaker);
        SoundManager.instance.restoreLowPass(lowPassTime);
        Globals.ignoreRegularButtons = Globals.IS_CUTSCENE_ACTIVE;      // a scene that goes on lets go of them itself
        textComponent.Text = " ";
        voice.Stop();
        // The talk is over before its answer is told: the callback may start the next one.
        var answer = currentCallbacks.IsActive()
            ? currentCallbacks.GetCallbackByOption(currentCallbacks.CurrentActiveOption)
            : null;
        currentCallbacks.Destroy();
        answer?.Invoke();
    }

    /// <summary>Ends the talk at once and without a word. Its callback gets the answer chosen so far.</summary>
    private void ForceEndDialog()
    {
        prince.ForceEndMovement();
        king.ForceEndMovement();
        closeDialogBoxTweener?.Complete();
        // Else the view would follow a speaker who hangs before it, and go on for ever.
        if (GameCamera.instance is { currentTarget: GameCamera.FollowTarget.DIALOG_SPEAKER } view) view.MoveCameraToPlayer();
        if (!IsActive) return;
        StopRoutines();
        extraActionActive = false;
        EndWriting(includeExtraActions: false);
        HideOptions();
        EndDialog(exitTalkingSpeaker: false);
    }

    // ---- for trying a talk out

    public void TestDialog() => StartDialog(testDialog);
    public void TestNextLine() => OnPressTouch();
    public void TestCompleteLine() => CompleteLine();

    // ---- what it gives

    /// <summary>Fruit fly to the counter; they count when the first ones are there.</summary>
    private void GiveFruits(int amount)
    {
        IngameUI.instance?.MoveFruit(GetSpeakerPos() + new Vector2(0, 28), moveTime: 1, num: 12, OnCompleteCallback: null);
        Scene.Tweens.After(this, 1, () => Player.instance?.AddFruit(amount));
    }

    /// <summary>The bar of the day's climb has been hidden so far.</summary>
    public IEnumerator<Wait> _ShowSpeedrunBar()
    {
        var sparkles = SparkleGenerator.Template.Copy(null, GetSpeakerPos() + new Vector2(0, 40)).Get<SparkleGenerator>()!;
        yield return Wait.Seconds(0.5f);
        onDialogGenSpeedrunBar?.Invoke(sparkles);
        yield return Wait.Seconds(0.75f);
        onDialogShowSpeedrunBar?.Invoke();
    }
}
