/*
 * Builds the box with its two speakers, answers and veils, and holds what opens, sizes and moves
 * them. Tweens change only the scale of anchorParent and the size of textBox; LateStep then sets
 * text, tail and speakers by that height in each frame. dialogBoxOpen is true from the end of the
 * opening to the start of the closing, and presses count only in between. A question goes from
 * ShowOptions to Answer, which notes the choice and goes on to NextPath.
 */
namespace Plinder;

/// <summary>The box, its answers, and where it all stands.</summary>
public sealed partial class DialogManager
{
    public enum TextboxDimensions { NONE, NORMAL, OPTIONS }

    private const int width = 176, hem = 14, lowerEdge = 362, tailX = 40, kingsTailX = 14;
    /// <summary>A last line of this length would run into the yolk.</summary>
    private const int roomForYolk = 100;
    /// <summary>
    /// So far above the foot of the box the camera follows the speaker, whom a long text lifts. If it rose on with him, the box
    /// would hide the bar of the climb.
    /// </summary>
    private const int highestWatched = 108;
    private const float WORLD_POS_OFFSET_Y = 100, darkness = 0.4f;
    private const float openBoxTime = 0.25f, closeBoxTime = 0.15f, dimensionsTime = 0.15f, optionsFadeTime = 0.15f;
    private const float fullScreenFadeTime = 0.3f;

    private static readonly Func<float, float> openBoxCurve =
        Ease.OutBack, closeBoxCurve = Ease.InQuad, dimensionsCurve = Ease.OutQuad;
    private static readonly Func<float, float> optionsFadeCurve = Ease.OutQuad, fullScreenFadeCurve = Ease.OutQuad;

    // Without the text: as it opens, where a press follows, and where an answer follows.
    private static readonly Vector2 BASE_TEXTBOX_DIMENSIONS = new(width, 15 + hem);
    private static readonly Vector2 MIN_NORMAL_TEXTBOX_DIMENSIONS = new(width, 25 + hem);
    private static readonly Vector2 MIN_OPTIONS_TEXTBOX_DIMENSIONS = new(width, 55 + hem);
    private static readonly Vector2 LINE_TEXTBOX_DIMENSIONS = new(0, 11);

    /// <summary>
    /// The pivot is the foot, so a longer text makes the box grow upwards.
    /// </summary>
    private readonly Panel textBox =
        new("ui.panel", width, (int)BASE_TEXTBOX_DIMENSIONS.Y, Ui.DIALOG + 1) { Pivot = new(0.5f, 0) };
    private readonly SceneObject mainParent = new("main"), anchorParent = new("box"), textPlace = new("text");
    private readonly SceneObject cornerDialog = new("tail"), yolk = new("yolk"), overlay = new("overlay");
    private readonly SceneObject watched = new("watched");
    private readonly SceneObject princeTransform = TalkingPrince.Build("prince", -57);
    private readonly SceneObject kingTransform = TalkingPrince.Build("king", 50);

    // The one darkens all; the other only the tower, and leaves the HUD bright.
    private readonly Plate fullScreenTouchableImg = Veil(Ui.DIALOG), fullScreenTouchCamSprite = Veil(Ui.HUD - 1);
    private FadeTarget fadeTarget = FadeTarget.DEFAULT;
    private readonly DialogSound voice = new();
    private TalkingPrince prince = null!, king = null!;
    private SceneObject yesButton = null!, noButton = null!;
    private Tween? closeDialogBoxTweener;
    private bool dialogBoxOpen, optionsActive, worldPosOn, worldPosAsked;
    private Vector2 originalPos;

    public static readonly Template Template = new("dialogs", o => new DialogManager().Build(o));

    private void Build(SceneObject o)
    {
        (prince, king) = (princeTransform.Get<TalkingPrince>()!, kingTransform.Get<TalkingPrince>()!);
        yesButton = Ui.Button("ui.go", "icon.tick", Ui.DIALOG + 2, OnPressYes).At(44, 34).Off();
        yesButton.Add(new KeyCatcher(() => yesButton));
        noButton = Ui.Button("ui.small.slate", "icon.cross", Ui.DIALOG + 2, OnPressNo).At(-62, 34).Off();
        // Starts shut: OpenDialogBox brings the scale to 1, CloseDialogBox back to 0.
        anchorParent.LocalScale = Vector2.Zero;
        anchorParent
            .Add(textBox)
            .Add(textPlace.Add(textComponent))
            .Add(cornerDialog.Add(new SpriteRenderer("ui.tail", Ui.DIALOG + 2)))
            .Add(yolk.At(72, 21).Add(new SpriteRenderer("logo.yolk", Ui.DIALOG + 2)).Add(new Breathing()))
            .Add(yesButton)
            .Add(noButton);
        mainParent
            .Add(princeTransform)
            .Add(kingTransform)
            .Add(watched)
            .Add(anchorParent);
        // Sets the foot of the box at 192 - 362 = -170. An offset of 40 would lift it by 20, to
        // -150.
        ChangeOffset(0);
        o.Add(this)
            .Add(voice)
            .Add(mainParent)
            .Add(overlay.Add(fullScreenTouchableImg).Add(new TouchCatcher(OnPressTouch)).Off())
            .Add(new SceneObject("camera veil").Add(fullScreenTouchCamSprite).Off());
    }

    /// <summary>A press on the veil, anywhere.</summary>
    private sealed class TouchCatcher(Action pressed) : Component
    {
        protected override void PointerPressed() => pressed();
    }

    public void OnPressTouch()
    {
        // A press while the box is still growing or already shrinking is dropped, so no line can
        // be skipped unseen.
        if (IsActive && dialogBoxOpen) CheckNextLine();
    }

    protected override void LateStep()
    {
        // Rides along with the first camera unless a place in the world was given. Without a
        // camera it stays where it is.
        if (!worldPosOn && Scene.Drawing.Cameras is [var camera, ..]) Position = camera.Object.ShownPosition;
        // The height as it is seen now, not the full one, so the speakers rise with the opening
        // box. At a height of 72 and half the scale they stand at 36 + 27 = 63.
        float top = textBox.Size.Y * anchorParent.LocalScale.Y;
        // 13 in from the left edge and 13 down from the upper one. From -88 + 13 = -75 the text,
        // wrapped at 150, reaches to 75.
        textPlace.LocalPosition = new Vector2(-width / 2 + 13, textBox.Size.Y - 13);
        cornerDialog.LocalPosition = cornerDialog.LocalPosition with { Y = textBox.Size.Y + 9 };
        foreach (var who in (ReadOnlySpan<SceneObject>)[princeTransform, kingTransform])
            who.LocalPosition = who.LocalPosition with { Y = MathF.Round(top) + 27 };
        var speaker = Talking.Object.LocalPosition;
        // Over a box of 72 the speaker stands at 99 and is followed exactly; over one of 102 he
        // stands at 129, and the camera is held at 108.
        watched.LocalPosition = speaker with { Y = MathF.Min(speaker.Y, highestWatched) };
        // Shows only when a press would lead on: the line is written, no answer or extra action is
        // awaited, and the overlay is there to catch the press.
        yolk.Active = dialogBoxOpen && !isWritingText && !optionsActive && !extraActionActive && overlay.Active;
    }

    private void PlaceTail()
    {
        int side = Talking.Facing;
        cornerDialog.Active = currentSpeaker != Speaker.Name.NOBODY;
        cornerDialog.LocalScale = new Vector2(side, 1);
        // With a facing of 1 the tail sits at -40 for the prince and at -14 for the king; a facing
        // of -1 mirrors it. The height is left to LateStep.
        cornerDialog.LocalPosition = cornerDialog.LocalPosition with { X = -(Talking == king ? kingsTailX : tailX) * side };
    }

    // ---- open, closed, as high as its text

    public void OpenDialogBox(bool checkNextLine)
    {
        // The first line waits until the box has its full size. Setting the flag before
        // CheckNextLine keeps the two in step.
        Scene.Tweens.Scale(anchorParent, 1, openBoxTime).Ease(openBoxCurve).Then(() =>
        {
            dialogBoxOpen = true;
            if (checkNextLine) CheckNextLine();
        });
    }

    public void CloseDialogBox(bool exitTalkingSpeaker)
    {
        dialogBoxOpen = false;
        // Ends an opening that is still under way, or two tweens would pull at the same scale.
        Scene.Tweens.Kill(anchorParent);
        closeDialogBoxTweener = Scene.Tweens.Scale(anchorParent, 0, closeBoxTime).Ease(closeBoxCurve).Then(() =>
        {
            // The speaker goes only when the box is shut. Leave is handed on as his callback, so
            // that the place isn't reset under him while he is still to be seen.
            if (exitTalkingSpeaker) Talking.Exit(Leave);
        });
    }

    private void Leave()
    {
        if (worldPosOn) TurnWorldPositionModeOff();
        ChangeOffset(0);
    }

    private void ResetTextBox()
    {
        // A size tween still running would overwrite the base size in the next frame.
        Scene.Tweens.Kill(textBox);
        textBox.Size = BASE_TEXTBOX_DIMENSIONS;
    }

    private void ChangeTextBoxDimensions(TextboxDimensions kind)
    {
        bool options = kind == TextboxDimensions.OPTIONS;
        // The least size already holds the margins, and the text's height comes on top: a text 22
        // high needs 39 + 22 = 61, or 69 + 22 = 91 with room for the answers.
        var size = (options ? MIN_OPTIONS_TEXTBOX_DIMENSIONS : MIN_NORMAL_TEXTBOX_DIMENSIONS)
            + new Vector2(0, textComponent.Size.Y);
        int lines = textComponent.LineCount;
        // A last line wider than 100 gets 11 more below it, so 61 becomes 72. Questions show no
        // yolk and need none of this. The count is checked first, because an empty text has no
        // last line to measure.
        if (!options && lines > 0 && textComponent.LineWidth(lines - 1) > roomForYolk) size += LINE_TEXTBOX_DIMENSIONS;
        Scene.Tweens.Value(textBox, () => textBox.Size, to => textBox.Size = Vector2.Round(to), size, dimensionsTime)
            .Ease(dimensionsCurve);
    }

    // ---- the veil

    private static Plate Veil(int order) => new(2000, 2000, Rgba.Black.WithAlpha(0), order);

    /// <param name="active">The overlay catches presses.</param>
    private void ChangeFadeTarget(bool active, float alpha)
    {
        // Catching presses and darkening are separate: with CAMERA the overlay is active but stays
        // clear, and only with NONE does it let presses through.
        overlay.Active = active && fadeTarget != FadeTarget.NONE;
        Fade(fullScreenTouchableImg, fadeTarget == FadeTarget.DEFAULT ? alpha : 0);
        if (fadeTarget != FadeTarget.CAMERA) return;
        // Must be on before the fade, or the darkening wouldn't be seen. It goes off again only
        // after a fade to nothing.
        fullScreenTouchCamSprite.Object.Active = true;
        Fade(fullScreenTouchCamSprite, alpha).Then(() => fullScreenTouchCamSprite.Object.Active = alpha > 0);

        Tween Fade(Plate veil, float to)
        {
            // A veil may be told to clear while it still darkens; the older fade must not go on
            // against the new one.
            Scene.Tweens.Kill(veil);
            return Scene.Tweens.Fade(veil, to, fullScreenFadeTime).Ease(fullScreenFadeCurve);
        }
    }

    // ---- yes and no

    private void ShowOptions()
    {
        // Needs a current path, which says which of the two answers it offers. From here Answer
        // accepts a press and the yolk stays away.
        optionsActive = true;
        Fade(yesButton, currentTextPath!.hasYesOpt);
        Fade(noButton, currentTextPath.hasNoOpt);

        void Fade(SceneObject button, bool shown)
        {
            button.Active = shown;
            foreach (var picture in button.GetAll<Renderer>())
            {
                picture.Alpha = 0;
                Scene.Tweens.Fade(picture, 1, optionsFadeTime).Ease(optionsFadeCurve);
            }
        }
    }

    private void HideOptions() => optionsActive = yesButton.Active = noButton.Active = false;

    public void OnPressYes() => Answer(DialogData.Option.YES);
    public void OnPressNo() => Answer(DialogData.Option.NO);

    private void Answer(DialogData.Option option)
    {
        // Only the first press counts: HideOptions clears the flag, so a second one finds nothing
        // to answer.
        if (!optionsActive || currentTextPath is not { } path) return;
        // The choice is only noted here; its action is not run yet.
        if (currentCallbacks.IsActive()) currentCallbacks.ChangeCurrentActiveOption(option);
        // Comes before NextPath, which may lead to another question whose buttons must not be
        // hidden again.
        HideOptions();
        NextPath(option == DialogData.Option.YES ? path.yesPath : path.noPath);
    }

    // ---- where it stands

    /// <summary>Moves the box up, out of the way of what it speaks about. In half units, as boxes are measured.</summary>
    public void ChangeOffset(float offset) => mainParent.LocalPosition = new Vector2(0, 192 - lowerEdge + offset / 2);

    public void TurnWorldPositionModeOn(Vector2 customPos)
    {
        worldPosOn = worldPosAsked = true;
        // Zero stands for no place given, and then it is 100 above the first camera. The world's
        // own origin therefore can't be asked for.
        Position = customPos == Vector2.Zero ? Scene.Drawing.Cameras[0].Position + new Vector2(0, WORLD_POS_OFFSET_Y) : customPos;
        onWorldPosition?.Invoke();
    }

    /// <summary>
    /// From the next LateStep the dialog rides with the camera again. worldPosAsked is left as it
    /// is.
    /// </summary>
    public void TurnWorldPositionModeOff() => worldPosOn = false;

    public static void CameraSpeakerNoMovement(GameCamera camera)
        => camera.ChangeTarget(GameCamera.FollowTarget.DIALOG_SPEAKER, GameCamera.DEFAULT_FOLLOW_SPEED);

    /// <summary>Up to the trophy, and the camera with him.</summary>
    public void MoveToEndTrophy(GameCamera camera, float moveTime, Func<float, float> curve)
    {
        // The flight is told to last half a second less than the way: 2.5 for a way of 3. A
        // moveTime of half a second or less leaves it nothing.
        Talking.StartFlyUpAnim(moveTime - 0.5f);
        camera.ChangeTarget(GameCamera.FollowTarget.DIALOG_SPEAKER, 0.8f);
        // Kept for MoveBackToOriginal, which must come after this. World position mode has to be
        // on for both ways, or LateStep would put the dialog back at the camera in each frame.
        originalPos = Position;
        float top = Level.instance!.GetChunkPosByIndex(Level.instance.TrophyChunkIndex).Y + 272;
        Scene.Tweens.MoveY(Object, top, moveTime).Ease(curve).InSteps();
    }

    public void MoveBackToOriginal(GameCamera camera, float moveTime, Func<float, float> curve)
    {
        Talking.StartFlyDownAnim(moveTime - 0.5f);
        // Only the height is restored, as only the height was changed. The camera goes back to the
        // player half a second after the landing.
        Scene.Tweens.MoveY(Object, originalPos.Y, moveTime)
            .Ease(curve)
            .InSteps()
            .Then(() => After(0.5f, camera.MoveCameraToPlayer));
    }
}
