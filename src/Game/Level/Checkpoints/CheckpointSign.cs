namespace Plinder;

/// <summary>
/// Beside the climb at each checkpoint: brings the clock of the next tower, and tells the player that he has passed.
/// </summary>
public sealed class CheckpointSign : Component
{
    /// <summary>How far a dialog moves up where it would hide a checkpoint room.</summary>
    public const float DIALOG_CHECKPOINT_OFFSET = 96;
    private const float near = 300, bandBelow = 85, bandAbove = 30, rearm = 100, columnMiddle = 112, toDoorstep = 92;
    private const float FROM_CENTER_TO_TOP = 43, FROM_CENTER_TO_BOTTOM = -86, OPEN_DIALOG_TIME_DELAY = 0.5f;

    public CheckpointCounter? currentCheckpointCounter;
    private readonly DialogData.Callbacks cupBarDialogCallbacks = new(), mainBranchDialogCallbacks = new();
    private bool playerPassCheckpoint, playerEnterCheckpoint, isAboutToExplain;

    protected override void Created()
    {
        cupBarDialogCallbacks.Init(OnShowCupBarEnd, OnShowCupBarEnd);
        mainBranchDialogCallbacks.Init(TutorialSystem.ResetCheckpointNoSaveNumber, TutorialSystem.ResetCheckpointNoSaveNumber);
    }

    protected override void Started()
        => currentCheckpointCounter ??= Object.GetInParents<TileMap>()?.Object.GetInChildren<CheckpointCounter>();

    protected override void FrameStep()
    {
        // What began in a pause would talk behind the calendar, and lock its buttons.
        if (!Clock.Runs || Player.instance is not { } player) return;
        if (isAboutToExplain) KeepOutOfRooms(player);
        float above = player.Position.Y - Position.Y;
        if (MathF.Abs(above) > near) return;
        MoveClock(player, above);
        if (above > FROM_CENTER_TO_TOP && !playerPassCheckpoint)
        {
            playerPassCheckpoint = true;
            if (currentCheckpointCounter != null) player.PassCheckpoint(currentCheckpointCounter.CheckpointNumber);
        }
        if (above > FROM_CENTER_TO_BOTTOM && !playerEnterCheckpoint)
        {
            playerEnterCheckpoint = true;
            if (!DialogManager.IsActive && !Globals.IS_CUTSCENE_ACTIVE && TutorialSystem.IsOverCheckpointNoSaveMax())
                Talk(Dialogs.CheckpointReminder, mainBranchDialogCallbacks);
        }
        if (above < -rearm) playerPassCheckpoint = playerEnterCheckpoint = false;
    }

    private void MoveClock(Player player, float above)
    {
        if (NewLevelClock.instance is not { } clock) return;
        // Dead, the player may come back out of the sign's reach, and nobody else would take the clock up.
        bool gone = player.dying || player.Position.X < 0;
        bool band = above is >= -bandBelow and <= bandAbove;
        if (band && !gone)
        {
            clock.Show(true);
            // Whoever is in the room on the right hears of his cup when he comes out. On the left he is gone.
            if (player.Position.X < 2 * columnMiddle) ShareCup(clock);
        }
        else if (clock.Down && (gone || GameCamera.instance is not { isOnOtherScreen: true }))
        {
            clock.ShowSharing(false, "");
            clock.Show(false);
        }
    }

    /// <summary>
    /// The offer to share a cup begins once, when the cup stands there: a talk before would cost him the jump to it. It goes with
    /// the clock.
    /// </summary>
    private void ShareCup(NewLevelClock clock)
    {
        if (currentCheckpointCounter is { bronzeSharePoint: true } bronze)
        {
            if (bronze.bronzeShareCalled || !bronze.IsCupShown) return;
            ExplainCupBar();
            bronze.bronzeShareCalled = true;
            Scene.Tweens.After(this, OPEN_DIALOG_TIME_DELAY, () => clock.ShowSharing(true, "bronze"));
        }
        else if (currentCheckpointCounter is { silverSharePoint: true } silver)
        {
            if (silver.silverShareCalled || !silver.IsCupShown) return;
            Scene.Log.Line("silver");
            silver.silverShareCalled = true;
            Scene.Tweens.After(this, OPEN_DIALOG_TIME_DELAY, () => clock.ShowSharing(true, "silver"));
        }
        else clock.ShowSharing(false, "");
    }

    private void ExplainCupBar()
    {
        Scene.Log.Line("bronze");
        if (TutorialSystem.GetCupBarShown()) return;
        Globals.EnableCutsceneMode();
        isAboutToExplain = true;
        Scene.Tweens.After(this, OPEN_DIALOG_TIME_DELAY, () =>
        {
            isAboutToExplain = false;
            NewLevelClock.instance?.MakeWay(true);      // it would hang before all that he shows, and before himself
            Talk(Dialogs.CupBar, cupBarDialogCallbacks);
        });
    }

    /// <summary>He stops until the talk begins, in a door even in mid-jump: from a room it would fetch him back out.</summary>
    private static void KeepOutOfRooms(Player player)
    {
        if (MathF.Abs(player.Position.X - columnMiddle) > toDoorstep) player.DropAndLookOn();
        else player.LookOn();
    }

    private void OnShowCupBarEnd()
    {
        Globals.DisableCutsceneMode();
        NewLevelClock.instance?.MakeWay(false);
        TutorialSystem.SetCupBarShown(true);
    }

    /// <summary>
    /// He speaks in the column, where his words are about. Who has run on into a room looks back from there: the camera goes
    /// with the speaker.
    /// </summary>
    private void Talk(DialogAsset dialog, DialogData.Callbacks callbacks)
    {
        if (DialogManager.Instance is not { } dialogs)
        {
            callbacks.ExecuteCallback();
            return;
        }
        dialogs.TurnWorldPositionModeOn(new Vector2(columnMiddle, Position.Y + 10));
        dialogs.StartDialog(dialog, callbacks);
    }
}
