/*
 * Takes the player's selfie from the HUD and shows it in a window over the paused climb. A press
 * runs InGameSelfie, which poses the player, pauses, and after opensAfter calls OpenWindow; that
 * has ShareScreen expose the picture and builds the window around it. Sharing leaves the window
 * open; CancelShare closes it and ends pose and pause. screenPauseOverlay is null whenever no
 * window stands, also in the short wait before it opens, when CancelShare does nothing.
 */
namespace Plinder;

/// <summary>
/// The camera in the HUD: the climb stands still, the player poses, and a window shows the picture and offers to share it.
/// </summary>
public sealed partial class ShareScreenButton
{
    private const int touched = 24, windowOrder = Ui.WINDOW + 1;
    private const float opensAfter = 0.1f, previewScale = 2 / 3f;

    /// <summary>A selfie begins, and its window is closed. What does not belong in the picture hides between the two.</summary>
    public static event Action? onPressSelfieEvent, onCancelShareEvent;

    /// <summary>For developers the camera switches this in place of taking a picture.</summary>
    public SceneObject? debugCanvas;
    private SceneObject? screenPauseOverlay;

    // A finger needs more room than the picture takes.
    public static readonly Template Template = new("selfie button", o =>
    {
        var camera = new ShareScreenButton();
        o.At(Ui.FromTop(158, 18)).Tagged("SelfieButton")
            .Add(new Plate(touched, 2 * touched, Rgba.White.WithAlpha(0), Ui.HUD))
            .Add(new Button { myevent = camera.InGameSelfie, inGameButton = true })
            .Add(camera)
            .Add(new SceneObject("picture")
                .Add(new SpriteRenderer("hud.camera", Ui.HUD))
                .Add(new RestSign()));
    });

    public bool IsOpen() => screenPauseOverlay != null;
    public static bool CanBePress() => IngameCog.CanBePress();

    public void InGameSelfie()
    {
        var debugging = DebugCanvas.GetPrefsUserSubscription();
        Scene.Log.Line($"{DebugCanvas.DEBUG_CANVAS_ACTIVE_PREFS_KEY}: {debugging}");
        // Asked before CanBePress, so the debug switch works even where a selfie is refused, and
        // it pauses nothing.
        if (debugging == Enums.Value.ENABLED)
        {
            ToggleDebugCanvas();
            return;
        }
        if (!CanBePress()) return;
        onPressSelfieEvent?.Invoke();
        Player.instance?.Pose(CharacterManager.instance?.GetRandomSelfie()?.image);
        SoundManager.instance.playSound("camera_shutter", 0.8f);
        ScreenFlash.instance?.flashScreen();
        SetPaused(true);
        Scene.Tweens.After(this, opensAfter, OpenWindow);
    }

    public void CancelShare()
    {
        if (screenPauseOverlay is not { } window) return;
        // Emptied before the rest, so that a further call returns above and the event and the end
        // of the pause come once per window.
        screenPauseOverlay = null;
        window.Destroy();
        onCancelShareEvent?.Invoke();
        ShareScreen.instance?.HideSign();
        Player.instance?.EndPose();
        SetPaused(false);
        SoundManager.instance.playSound("menu_close", 0.8f);
    }

    public void ToggleDebugCanvas()
    {
        if (Level.instance?.debugChunkNames is not { } names) return;
        // With a debugCanvas both end up alike, whatever they were: canvas on and names off gives
        // both off. Without one the names flip by themselves.
        names.Active = !(debugCanvas ?? names).Active;
        if (debugCanvas != null) debugCanvas.Active = names.Active;
    }

    private void SetPaused(bool paused)
    {
        if (paused) Clock.Hold(this);
        else Clock.LetGo(this);
        // ShareScreen takes this flag for the sign of a selfie and then centres the picture on the
        // player, so it has to be set before RenderLast.
        AndroidBackButton.showingPauseOverlay = paused;
        Globals.canPressCOG = !paused;
    }

    private void OpenWindow()
    {
        var camera = ShareScreen.instance!;
        camera.EnableOverlay(true);
        // ShareWithoutOptionals leaves the date switched off; without this the next selfie would
        // lack it.
        EnableOptionals(true);
        camera.RenderLast();
        var photo = new Photo(camera.preview!, windowOrder + 1);
        // The plate behind the photo is not scaled with it, so it is measured here, one unit wider
        // on each side: 90 units of photo shrink to 60 and get a plate of 62.
        var edge = photo.LocalBounds.Size * previewScale + new Vector2(2);
        // The invitation's message quotes the store's address, so its button needs one. The yolk
        // button then moves from 108 to 128 to make room.
        bool invites = ShareScreen.IsPossible && BrowserManager.Has(BrowserManager.STORE_ADDRESS);
        var yolk = ShareScreen.IsPossible
            ? Ui.Button("ui.go", "icon.share", windowOrder, () => Share(enableOverlay: true))
            : Ui.Button("ui.go", "icon.play", windowOrder, CancelShare);
        var window = new SceneObject("window") { LocalScale = new(0.8f) }
            .Add(Ui.Piece(108, 204, new Panel("ui.panel", 176, 256, Ui.WINDOW)).Add(new Shield()))
            .Add(Ui.Piece(108, 180, new Plate(edge.X, edge.Y, SpriteSheets.Shared.Palette['0'], windowOrder)))
            .Add(new SceneObject("photo") { LocalScale = new(previewScale) }.At(Ui.At(108, 180)).Add(photo))
            .Add(yolk.At(Ui.At(invites ? 128 : 108, 296)))
            .Add(Ui.Button("ui.small.slate", "icon.cross", windowOrder + 2, CancelShare).At(Ui.At(188, 84)));
        if (invites) window.Add(Ui.Button("ui.round.blue", "icon.mail", windowOrder, ShareWithoutOptionals).At(Ui.At(74, 296)));
        screenPauseOverlay = new SceneObject("selfie")
            .Add(CalendarBackground.Template.Build())
            .Add(new KeyCatcher(() => yolk))
            .Add(window);
        // Hung beside the button, not under it, so CancelShare must destroy it itself.
        Object.Parent!.Add(screenPauseOverlay);
        Scene.Tweens.Scale(window, 1, 0.2f).Ease(Ease.OutBack);
    }
}
