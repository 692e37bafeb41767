namespace Plinder;

/// <summary>
/// Times the climb, from the first jump to the trophy. It rests in side rooms and pauses, is turned back by a death before
/// the first flag, and is saved with each flag. It draws nothing: the displays follow its events.
/// </summary>
public sealed class SpeedrunMode : Component
{
    /// <summary>Off; from the ground; from a flag with its time; from a flag without one, so that nothing is timed.</summary>
    public enum SpeedrunState { DISABLED, NORMAL, RESTORE, CANCEL }
    public enum RaceState { NONE, RUNNING, FINISH }
    public enum TimerState { NONE, PAUSE, PLAY }
    public enum ShowState { NONE, VISIBLE, INVISIBLE }

    /// <summary>The player of this device, on the built-in leaderboard.</summary>
    public const string DUMMY_ID = "123456789";

    public static event Action<float>? onChangeTimerEvent;
    public static event Action<RaceState>? onChangeRaceState;
    public static event Action<TimerState>? onChangeTimerState;
    public static event Action<ShowState>? onChangeShowState;
    /// <summary>Before the record is stored.</summary>
    public static event Action? onNewRecordEvent;
    /// <summary>From which time to which.</summary>
    public static event Action<float, float>? rollbackEvent;
    /// <summary>0 is the best.</summary>
    public static event Action<int>? onRetrieveRank;

    /// <summary>A sum of sixtieths in single precision would lose a tenth of a second in a long climb.</summary>
    private double exactTime;
    private SpeedrunState currentSpeedrunState;
    private RaceState currentRaceState;
    private TimerState currentTimerState;
    private ShowState currentShowState;
    private Speedrun.DebugMode currentDebugMode;
    private DateTime levelDay;
    private string levelDayString = "";
    private bool pausedByDeath;

    private float currentTime => (float)exactTime;

    public bool IsSpeedrunTimerActive() => currentSpeedrunState is SpeedrunState.NORMAL or SpeedrunState.RESTORE;
    public bool IsRaceFinish() => currentRaceState == RaceState.FINISH;
    public bool CanResumeTimer() => Player.instance?.IsPlayerInsideMainPath() != false;
    public bool IsNewRecord(float time) => !Speedrun.HaveRecord(levelDay) || time < Speedrun.GetRecord(levelDay);
    public bool ShouldSubmitTime() => SpeedrunLeaderboard.IsEnabled() && SpeedrunLeaderboard.IsDayEvent(levelDayString);
    public bool ShouldRestoreOnNormalMode() => currentDebugMode == Speedrun.DebugMode.NORMAL && Level.HaveNoCheckpointsActive();

    private bool DeathTurnsTimeBack => currentDebugMode == Speedrun.DebugMode.RESTORE || ShouldRestoreOnNormalMode();

    protected override void Enabled()
    {
        currentDebugMode = Speedrun.GetDebugMode();
        Player.onFirstJumpEvent += Play;
        GameCamera.onEnterCenterScreenEvent += Play;
        GameCamera.onExitCenterScreenEvent += Pause;
        IngameCog.onPressPauseEvent += PauseAndHide;
        ShareScreenButton.onPressSelfieEvent += PauseAndHide;
        GameServices.onIntermissionStartEvent += PauseAndHide;
        CalendarController.onReturnLevelEvent += PlayAndShow;
        ShareScreenButton.onCancelShareEvent += PlayAndShow;
        AdTransitionDisplay.onIntermissionSlideOutEvent += PlayAndShow;
        Trophy.onReachTopEvent += Stop;
        Level.onSaveCheckpointEvent += SaveCurrentTime;
        Player.onDeathEvent += SaveRestoreCurrentTime;
        Player.onDeathEvent += CheckRestoreDeath;
        Player.onRespawnEvent += CheckRestoreRespawn;
        SpeedrunCanvas.onSubmitName += SubmitName;
    }

    protected override void Disabled()
    {
        Player.onFirstJumpEvent -= Play;
        GameCamera.onEnterCenterScreenEvent -= Play;
        GameCamera.onExitCenterScreenEvent -= Pause;
        IngameCog.onPressPauseEvent -= PauseAndHide;
        ShareScreenButton.onPressSelfieEvent -= PauseAndHide;
        GameServices.onIntermissionStartEvent -= PauseAndHide;
        CalendarController.onReturnLevelEvent -= PlayAndShow;
        ShareScreenButton.onCancelShareEvent -= PlayAndShow;
        AdTransitionDisplay.onIntermissionSlideOutEvent -= PlayAndShow;
        Trophy.onReachTopEvent -= Stop;
        Level.onSaveCheckpointEvent -= SaveCurrentTime;
        Player.onDeathEvent -= SaveRestoreCurrentTime;
        Player.onDeathEvent -= CheckRestoreDeath;
        Player.onRespawnEvent -= CheckRestoreRespawn;
        SpeedrunCanvas.onSubmitName -= SubmitName;
    }

    protected override void Started()
    {
        levelDay = Globals.lastPlayedDay;
        levelDayString = Globals.DayKey(levelDay);
        if (!Speedrun.IsEnabled()) return;
        ChangeSpeedrunState(Level.HaveNoCheckpointsActive() ? SpeedrunState.NORMAL
            : Speedrun.HaveCurrentTime(levelDay) ? SpeedrunState.RESTORE
            : SpeedrunState.CANCEL);
    }

    protected override void FrameStep()
    {
        if (currentTimerState == TimerState.PLAY && !IsRaceFinish()) ChangeTimer(exactTime + Clock.Delta);
    }

    // ---- what others ask for

    public void Play() => ChangeTimerState(TimerState.PLAY);
    public void Pause() => ChangeTimerState(TimerState.PAUSE);
    public void Stop() => ChangeRaceState(RaceState.FINISH);

    public void PauseAndHide()
    {
        Pause();
        ChangeShowState(ShowState.INVISIBLE);
    }

    /// <summary>In a side room the time goes on waiting for his return, and so it does while a death turns it back.</summary>
    public void PlayAndShow()
    {
        // Paused in a doorway, he may turn back before the camera has left: then no return of it would start the time again.
        bool inTower = CanResumeTimer() || GameCamera.instance is { currentScreen: Level.Screen.CENTER };
        if (inTower && !pausedByDeath) Play();
        ChangeShowState(ShowState.VISIBLE);
    }

    public void SubmitName(string name)
    {
        if (LeaderboardManager.instance is not { } board) return;
        board.AddEntry(new LeaderboardEntryData(DUMMY_ID, name, currentTime));
        onRetrieveRank?.Invoke(board.GetRank(DUMMY_ID));
    }

    // ---- states

    private void ChangeSpeedrunState(SpeedrunState state)
    {
        if (state == currentSpeedrunState) return;
        currentSpeedrunState = state;
        switch (state)
        {
            case SpeedrunState.NORMAL:
                Speedrun.DeleteCurrentTime(levelDay);
                Activate();
                break;
            case SpeedrunState.RESTORE:
                RestoreTime();
                Activate();
                break;
            case SpeedrunState.CANCEL:
                ChangeShowState(ShowState.VISIBLE);
                break;
            case SpeedrunState.DISABLED:
                Deactivate();
                break;
        }
    }

    private void Activate()
    {
        ChangeRaceState(RaceState.RUNNING);
        Pause();
        ChangeShowState(ShowState.VISIBLE);
    }

    private void Deactivate()
    {
        ChangeRaceState(RaceState.NONE);
        ChangeTimerState(TimerState.NONE);
        ChangeShowState(ShowState.INVISIBLE);
    }

    private void ChangeRaceState(RaceState state)
    {
        if (!IsSpeedrunTimerActive() || state == currentRaceState) return;
        currentRaceState = state;
        onChangeRaceState?.Invoke(state);
        if (state != RaceState.FINISH) return;
        CheckLevelTime();
        CheckSubmitLeaderboard();
    }

    private void ChangeTimerState(TimerState state)
    {
        if (!IsSpeedrunTimerActive() || state == currentTimerState) return;
        currentTimerState = state;
        onChangeTimerState?.Invoke(state);
    }

    private void ChangeShowState(ShowState state)
    {
        if (currentSpeedrunState == SpeedrunState.DISABLED || state == currentShowState) return;
        currentShowState = state;
        onChangeShowState?.Invoke(state);
    }

    private void ChangeTimer(double time)
    {
        onChangeTimerEvent?.Invoke((float)time);
        exactTime = time;
    }

    // ---- flags and deaths

    private void SaveCurrentTime()
    {
        // A level that goes on from a flag unlocks it again while it is built, before the saved time has been read.
        if (levelDayString == "") return;
        if (IsSpeedrunTimerActive()) Speedrun.SetCurrentTime(levelDay, currentTime);
        else Speedrun.DeleteCurrentTime(levelDay);
    }

    private void RollbackTime() => rollbackEvent?.Invoke(currentTime, Speedrun.GetCurrentTime(levelDay));
    private void RestoreTime() => ChangeTimer(Speedrun.GetCurrentTime(levelDay));

    /// <summary>
    /// A death that does not turn the time back counts, also when the player leaves and goes on from his flag another day.
    /// </summary>
    private void SaveRestoreCurrentTime()
    {
        // A flag without a time has come from another device: this climb has not reached it, so its time is not that flag's.
        if (!DeathTurnsTimeBack && Speedrun.HaveCurrentTime(levelDay)) SaveCurrentTime();
    }

    private void CheckRestoreDeath()
    {
        pausedByDeath = DeathTurnsTimeBack;
        if (!pausedByDeath) return;
        Pause();
        RollbackTime();
    }

    /// <summary>The first flag may be saved while he is dead; the time that his death has stopped goes on all the same.</summary>
    private void CheckRestoreRespawn()
    {
        if (!pausedByDeath) return;
        pausedByDeath = false;
        RestoreTime();
        Play();
    }

    // ---- the finish

    private void CheckLevelTime()
    {
        if (!IsNewRecord(currentTime)) return;
        onNewRecordEvent?.Invoke();
        Speedrun.SetRecord(levelDay, currentTime);
        Outside.Prefs.Save();
    }

    private void CheckSubmitLeaderboard()
    {
        if (ShouldSubmitTime())
            SpeedrunLeaderboard.SubmitScore(levelDayString, (long)MathF.Round(currentTime, MidpointRounding.ToEven));
    }
}
