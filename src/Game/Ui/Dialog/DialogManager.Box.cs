namespace Plinder;

/// <summary>The box, its answers, and where it all stands.</summary>
public sealed partial class DialogManager
{
    private const int width = 176, hem = 14, lowerEdge = 362, tailX = 40, kingsTailX = 14;
    /// <summary>Heights by what follows the text: a press, or an answer.</summary>
    private const int lineHeight = 11, closedHeight = 15, plainHeight = 25, questionHeight = 55;
    /// <summary>A last line of this length would run into the yolk.</summary>
    private const int roomForYolk = 100;
    private const float openBoxTime = 0.25f, closeBoxTime = 0.15f, dimensionsTime = 0.15f, optionsFadeTime = 0.15f, fullScreenFadeTime = 0.3f, darkness = 0.4f;

    private readonly Panel textBox = new("ui.panel", width, closedHeight + hem, Ui.DIALOG + 1) { Pivot = new(0.5f, 0) };
    private readonly SceneObject mainParent = new("main"), anchorParent = new("box"), textPlace = new("text"), tail = new("tail"), yolk = new("yolk"), overlay = new("overlay");
    private readonly SceneObject princeObject = TalkingPrince.Build("prince", -57), kingObject = TalkingPrince.Build("king", 50);
    private readonly DialogSound voice = new();
    private TalkingPrince prince = null!, king = null!;
    private SceneObject yesButton = null!, noButton = null!;
    private Tween? closeDialogBoxTweener;
    private bool dialogBoxOpen, optionsActive, worldPosOn, worldPosAsked;
    private Vector2 originalPos;

    public static readonly Template Template = new("dialogs", o => new DialogManager().Build(o));

    private void Build(SceneObject o)
    {
        (prince, king) = (princeObject.Get<TalkingPrince>()!, kingObject.Get<TalkingPrince>()!);
        yesButton = Ui.Button("ui.go", "icon.tick", Ui.DIALOG + 2, () => Answer(DialogData.Option.YES)).At(44, 34).Off();
        noButton = Ui.Button("ui.small.slate", "icon.cross", Ui.DIALOG + 2, () => Answer(DialogData.Option.NO)).At(-8, 34).Off();
        anchorParent.LocalScale = Vector2.Zero;
        anchorParent.Add(textBox).Add(textPlace.Add(text)).Add(tail.Add(new SpriteRenderer("ui.tail", Ui.DIALOG + 2)))
            .Add(yolk.At(72, 21).Add(new SpriteRenderer("logo.yolk", Ui.DIALOG + 2)).Add(new Breathing())).Add(yesButton).Add(noButton);
        mainParent.Add(princeObject).Add(kingObject).Add(anchorParent);
        ChangeOffset(0);
        o.Add(this).Add(voice).Add(mainParent)
            .Add(overlay.Add(new Plate(2000, 2000, Rgba.Black.WithAlpha(0), Ui.DIALOG)).Add(new TouchCatcher(OnPressTouch)).Off());
    }

    /// <summary>A press on the veil, anywhere.</summary>
    private sealed class TouchCatcher(Action pressed) : Component
    {
        protected override void PointerPressed() => pressed();
    }

    private void OnPressTouch()
    {
        if (IsActive && dialogBoxOpen) CheckNextLine();
    }

    protected override void LateStep()
    {
        if (!worldPosOn && Scene.Drawing.Cameras is [var camera, ..]) Position = camera.Object.ShownPosition;
        float top = textBox.Size.Y * anchorParent.LocalScale.Y;
        textPlace.LocalPosition = new Vector2(-width / 2 + 13, textBox.Size.Y - 13);
        tail.LocalPosition = tail.LocalPosition with { Y = textBox.Size.Y + 9 };
        foreach (var who in new[] { princeObject, kingObject }) who.LocalPosition = who.LocalPosition with { Y = MathF.Round(top) + 27 };
        yolk.Active = dialogBoxOpen && !isWritingText && !optionsActive && !extraActionActive && overlay.Active;
    }

    private void PlaceTail()
    {
        int side = Talking.Facing;
        tail.Active = currentSpeaker != Speaker.Name.NOBODY;
        tail.LocalScale = new Vector2(side, 1);
        tail.LocalPosition = tail.LocalPosition with { X = -(Talking == king ? kingsTailX : tailX) * side };
    }

    // ---- open, closed, as high as its text

    public void OpenDialogBox(bool checkNextLine)
    {
        Scene.Tweens.Fade(Veil, darkness, fullScreenFadeTime);
        Scene.Tweens.Scale(anchorParent, 1, openBoxTime).Ease(Ease.OutBack).Then(() =>
        {
            dialogBoxOpen = true;
            if (checkNextLine) CheckNextLine();
        });
    }

    public void CloseDialogBox(bool exitTalkingSpeaker)
    {
        dialogBoxOpen = false;
        Scene.Tweens.Fade(Veil, 0, fullScreenFadeTime);
        Scene.Tweens.Kill(anchorParent);
        closeDialogBoxTweener = Scene.Tweens.Scale(anchorParent, 0, closeBoxTime).Ease(Ease.InQuad).Then(() =>
        {
            if (exitTalkingSpeaker) Talking.Exit(Leave);
        });
    }

    private void Leave()
    {
        if (worldPosOn) TurnWorldPositionModeOff();
        ChangeOffset(0);
    }

    private void FitBox()
    {
        int lines = text.LineCount;
        float height = text.Size.Y + (IsQuestion ? questionHeight : plainHeight) + hem;
        if (!IsQuestion && lines > 0 && text.LineWidth(lines - 1) > roomForYolk) height += lineHeight;
        Scene.Tweens.Value(textBox, () => textBox.Size.Y, y => textBox.Size = new Vector2(width, MathF.Round(y)), height, dimensionsTime);
    }

    // ---- the veil

    private Renderer Veil => overlay.Get<Renderer>()!;

    /// <summary>It comes and goes with the box, but catches presses from the first moment to the last.</summary>
    private void ShowOverlay(bool on) => overlay.Active = on && currentDialog?.fadeTarget != FadeTarget.NONE;

    // ---- yes and no

    private void ShowOptions()
    {
        optionsActive = true;
        Fade(yesButton, currentTextPath!.hasYesOpt);
        Fade(noButton, currentTextPath.hasNoOpt);

        void Fade(SceneObject button, bool shown)
        {
            button.Active = shown;
            foreach (var picture in button.GetAll<Renderer>())
            {
                picture.Alpha = 0;
                Scene.Tweens.Fade(picture, 1, optionsFadeTime);
            }
        }
    }

    private void HideOptions() => optionsActive = yesButton.Active = noButton.Active = false;

    private void Answer(DialogData.Option option)
    {
        if (!optionsActive || currentTextPath is not { } path) return;
        if (currentCallbacks.IsActive()) currentCallbacks.ChangeCurrentActiveOption(option);
        HideOptions();
        NextPath(option == DialogData.Option.YES ? path.yesPath : path.noPath);
    }

    // ---- where it stands

    /// <summary>Moves the box up, out of the way of what it speaks about. In half units, as boxes are measured.</summary>
    public void ChangeOffset(float offset) => mainParent.LocalPosition = new Vector2(0, 192 - lowerEdge + offset / 2);

    public void TurnWorldPositionModeOn(Vector2 customPos)
    {
        worldPosOn = worldPosAsked = true;
        Position = customPos == Vector2.Zero ? Scene.Drawing.Cameras[0].Position + new Vector2(0, 100) : customPos;
        onWorldPosition?.Invoke();
    }

    public void TurnWorldPositionModeOff() => worldPosOn = false;

    public static void CameraSpeakerNoMovement(GameCamera camera) => camera.ChangeTarget(GameCamera.FollowTarget.DIALOG_SPEAKER, GameCamera.DEFAULT_FOLLOW_SPEED);

    /// <summary>Up to the trophy, and the camera with him.</summary>
    public void MoveToEndTrophy(GameCamera camera, float moveTime, Func<float, float> curve)
    {
        Talking.StartFlyUpAnim(moveTime - 0.5f);
        camera.ChangeTarget(GameCamera.FollowTarget.DIALOG_SPEAKER, 0.8f);
        originalPos = Position;
        Scene.Tweens.MoveY(Object, Level.instance!.GetChunkPosByIndex(Level.instance.TrophyChunkIndex).Y + 272, moveTime).Ease(curve).InSteps();
    }

    public void MoveBackToOriginal(GameCamera camera, float moveTime, Func<float, float> curve)
    {
        Talking.StartFlyDownAnim(moveTime - 0.5f);
        Scene.Tweens.MoveY(Object, originalPos.Y, moveTime).Ease(curve).InSteps().Then(() => After(0.5f, camera.MoveCameraToPlayer));
    }
}
