/*
 * Runs one step of a talk as a routine: the box closes or opens, then the bar shows, then the
 * camera moves. Line actions are waited for in turn by DialogManager, so the time spent here holds
 * back the next one. Running a step changes none of its fields, which lets Dialogs share one
 * instance.
 */
namespace Plinder;

/// <summary>Something that happens beside the words: the box closes, the speaker flies off, the camera goes along.</summary>
public sealed class LineActionAsset
{
    public enum Action { NONE, MOVE_CAMERA, SHOW_SPEEDRUN_BAR }
    public enum CameraTarget { END_TROPHY, PLAYER, CUSTOM_POS, SPEAKER_END_TROPHY, SPEAKER_ORIGINAL_POS, SPEAKER_NO_MOVEMENT }

    public Action lineAction;
    public CameraTarget cameraTarget;
    public float cameraMoveTime, initialDelay, endDelay;
    public Func<float, float> cameraMoveCurve = Ease.InOutSine;
    public bool shouldCloseDialog, shouldOpenDialog;

    public IEnumerator<Wait> _Execute(DialogManager dialog)
    {
        if (shouldCloseDialog) dialog.CloseDialogBox(exitTalkingSpeaker: false);
        // After next-line actions DialogManager goes on to the next line itself; the box must not
        // do it too.
        if (shouldOpenDialog) dialog.OpenDialogBox(checkNextLine: false);
        if (lineAction == Action.SHOW_SPEEDRUN_BAR) yield return Wait.For(dialog.StartRoutine(dialog._ShowSpeedrunBar()));
        if (IsLineActionMoveCamera()) yield return Wait.For(dialog.StartRoutine(ExecuteMoveCamera(dialog)));
    }

    public bool IsLineActionMoveCamera() => lineAction == Action.MOVE_CAMERA;

    private IEnumerator<Wait> ExecuteMoveCamera(DialogManager dialog)
    {
        if (initialDelay > 0) yield return Wait.Seconds(initialDelay);
        if (GameCamera.instance is { } camera) Move(dialog, camera);
        // Move only starts the flight, so its length is waited out here: 3 seconds and an endDelay
        // of 0.5 hold the talk for 3.5, even without a camera.
        yield return Wait.Seconds(cameraMoveTime + endDelay);
    }

    private void Move(DialogManager dialog, GameCamera camera)
    {
        switch (cameraTarget)
        {
            case CameraTarget.END_TROPHY: camera.MoveCameraToEndTrophy(cameraMoveTime, cameraMoveCurve); break;
            case CameraTarget.PLAYER: camera.MoveCameraToPlayer(); break;
            case CameraTarget.SPEAKER_END_TROPHY: dialog.MoveToEndTrophy(camera, cameraMoveTime, cameraMoveCurve); break;
            case CameraTarget.SPEAKER_ORIGINAL_POS: dialog.MoveBackToOriginal(camera, cameraMoveTime, cameraMoveCurve); break;
            case CameraTarget.SPEAKER_NO_MOVEMENT: DialogManager.CameraSpeakerNoMovement(camera); break;
        }
    }
}
