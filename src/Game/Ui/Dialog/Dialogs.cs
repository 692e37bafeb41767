namespace Plinder;

/// <summary>All talks of the game. Their words stand in the texts.</summary>
public static class Dialogs
{
    private static readonly LineActionAsset
        showBar = new() { lineAction = LineActionAsset.Action.SHOW_SPEEDRUN_BAR },
        flyUp = Flight(LineActionAsset.CameraTarget.SPEAKER_END_TROPHY, seconds: 3),
        flyDown = Flight(LineActionAsset.CameraTarget.SPEAKER_ORIGINAL_POS, seconds: 2),
        open = new() { shouldOpenDialog = true },
        watchHim = new()
        {
            lineAction = LineActionAsset.Action.MOVE_CAMERA,
            cameraTarget = LineActionAsset.CameraTarget.SPEAKER_NO_MOVEMENT,
        };

    public static readonly DialogAsset
        // The player has just come in from the left, and would stand behind him there.
        FirstCheckpoint = new() { initialPath = new(new LineAsset("prince.chest")), princeOnTheRight = true },
        FirstCheckpointWithFruit = new()
        {
            initialPath = new(
                new LineAsset("prince.chest.gift") { giveFruitsAmount = Globals.CHECKPOINT_FRUIT_COST },
                new LineAsset("prince.chest.number")),
            princeOnTheRight = true,
        },
        // The prince shows the way, up to the trophy and back. The camera stays with him, and the player stands and looks.
        CupBar = new()
        {
            initActionAsset = [watchHim],
            fadeTarget = DialogManager.FadeTarget.CAMERA,       // the bar that he speaks of stays bright
            initialPath = new(new LineAsset("prince.cups") { startLineActions = [showBar], nextLineActions = [flyUp, open] },
                new LineAsset("prince.cups.gold") { nextLineActions = [flyDown] }),
        },
        King = new()
        {
            initialPath = new(new LineAsset("king.1"), new LineAsset("king.2"), new LineAsset("king.3")),
            speaker = Speaker.Name.KING,
        },
        // The player climbs on while he reads.
        CheckpointReminder = new()
        {
            initialPath = new(new LineAsset("prince.reminder")),
            fadeTarget = DialogManager.FadeTarget.NONE,
        },
        PowerupBox = new() { initialPath = new(new LineAsset("prince.box")) { hasOptions = true } },
        Notifications = new()
        {
            initialPath = new(new LineAsset("prince.news"))
            {
                hasOptions = true,
                yesPath = new(new LineAsset("prince.news.yes") { giveFruitsAmount = Globals.CHECKPOINT_FRUIT_COST }),
                noPath = new(new LineAsset("prince.news.no")),
            },
        };

    private static LineActionAsset Flight(LineActionAsset.CameraTarget to, float seconds) => new()
    {
        lineAction = LineActionAsset.Action.MOVE_CAMERA,
        cameraTarget = to,
        cameraMoveTime = seconds,
        shouldCloseDialog = true,
        endDelay = 0.5f,
    };
}
