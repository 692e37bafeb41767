namespace Plinder;

/// <summary>
/// At the lower edge of the climb: how long it has taken and how far it is. Hidden until the prince has told what it is for.
/// </summary>
public sealed partial class SpeedrunCanvas : Component
{
    public static SpeedrunCanvas? instance;
    /// <summary>Time and bar. The component itself goes on while they are hidden.</summary>
    private readonly SceneObject mainParentCanvas = new SceneObject("speedrun").Off();
    /// <summary>Neither shown nor hidden by anybody else.</summary>
    private bool blockVisuals;
    /// <summary>The king's lives stand in this place, also after a pause.</summary>
    private bool inBattle;

    public static readonly Template Template = new("speedrun canvas", o =>
    {
        var canvas = new SpeedrunCanvas();
        canvas.BuildTimer();
        canvas.BuildBar();
        o.Add(canvas)
            .Add(canvas.mainParentCanvas);
    });

    protected override void Created() => instance = this;

    protected override void Destroyed()
    {
        if (instance == this) instance = null;
        Globals.isNameSubmitCompleted = true;       // who left without a name must not wait for it in the next tower
    }

    protected override void Enabled()
    {
        SpeedrunMode.onChangeTimerState += ChangeTimerState;
        SpeedrunMode.onChangeShowState += ChangeShowState;
        SpeedrunMode.onChangeRaceState += ChangeRaceState;
        SpeedrunMode.onChangeTimerEvent += UpdateTimerText;
        FinalChunk.onPlayerEnterLimitEvent += StartFadeTimer;
        FinalChunk.onPlayerExitLimitEvent += EndFadeTimer;
        Level.onSaveCheckpointIndexEvent += NewRefreshSaveProgressionBar;
        SpeedrunMode.rollbackEvent += StartRollbackEffect;
        SpeedrunMode.onRetrieveRank += ShowRank;
        KingBattle.onBossBattleEnter += EnterBattle;
        KingBattle.onBossBattleExit += ExitBattle;
        Level.onHideSpeedrunBar += StartBlockVisuals;
        DialogManager.onDialogShowSpeedrunBar += StopBlockVisuals;
        DialogManager.onDialogGenSpeedrunBar += GenerateBar;
        DialogManager.onDialogShowSpeedrunBar += HighlightBar;
        CalendarController.onReturnLevelEvent += RefreshTimerActive;
    }

    protected override void Disabled()
    {
        SpeedrunMode.onChangeTimerState -= ChangeTimerState;
        SpeedrunMode.onChangeShowState -= ChangeShowState;
        SpeedrunMode.onChangeRaceState -= ChangeRaceState;
        SpeedrunMode.onChangeTimerEvent -= UpdateTimerText;
        FinalChunk.onPlayerEnterLimitEvent -= StartFadeTimer;
        FinalChunk.onPlayerExitLimitEvent -= EndFadeTimer;
        Level.onSaveCheckpointIndexEvent -= NewRefreshSaveProgressionBar;
        SpeedrunMode.rollbackEvent -= StartRollbackEffect;
        SpeedrunMode.onRetrieveRank -= ShowRank;
        KingBattle.onBossBattleEnter -= EnterBattle;
        KingBattle.onBossBattleExit -= ExitBattle;
        Level.onHideSpeedrunBar -= StartBlockVisuals;
        DialogManager.onDialogShowSpeedrunBar -= StopBlockVisuals;
        DialogManager.onDialogGenSpeedrunBar -= GenerateBar;
        DialogManager.onDialogShowSpeedrunBar -= HighlightBar;
        CalendarController.onReturnLevelEvent -= RefreshTimerActive;
    }

    protected override void Started()
    {
        LoadActualCheckpointValues();
        RefreshTimerActive();
    }

    protected override void FrameStep()
    {
        FadeTimerNearTheEnd();
        NewUpdateProgressionBar();
        Rewind();
    }

    public void Show()
    {
        if (!blockVisuals) mainParentCanvas.Active = true;
    }

    public void Hide()
    {
        if (!blockVisuals) mainParentCanvas.Active = false;
    }

    private void ChangeShowState(SpeedrunMode.ShowState state)
    {
        bool visible = state == SpeedrunMode.ShowState.VISIBLE;
        if (visible && !inBattle) Show();
        else Hide();
        // Else it would keep the keys from the calendar.
        if (namePromptParent != null) namePromptInput.Active = namePromptParent.Active = visible;
    }

    private void EnterBattle()
    {
        inBattle = true;
        Hide();
    }

    private void ExitBattle()
    {
        inBattle = false;
        Show();
    }

    private void StartBlockVisuals()
    {
        Hide();
        blockVisuals = true;
    }

    private void StopBlockVisuals()
    {
        blockVisuals = false;
        Show();
    }
}
