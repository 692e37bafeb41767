/*
 * Drives one curtain through an advert: startTransition slides it in and mutes the game,
 * endTransition asks for it to leave, and the next FrameStep does the rest through SlideOut and
 * Gone. The request passes through the static doSlideOut, the result of a video through action,
 * which must be set before that frame reads it. The component sits on the parent of the cloth, so
 * its frames go on while the cloth is switched off.
 */
namespace Plinder;

/// <summary>
/// The curtain of an advert. It comes from below and silences the game, and leaves upwards; on its way out it hands the
/// result of a video to the <see cref="IcentivizedAdListener"/>.
/// </summary>
public sealed class AdTransitionDisplay : Component
{
    public enum ACTION { NONE, VIDEO_WATCHED, VIDE_NOT_WATCHED }

    public const float SLIDE_OUT_MOVE_TIME = 0.8f, SLIDE_OUT_DELAY_TIME = 1;
    /// <summary>
    /// From SlideOut to Gone: 1 second of waiting and 0.8 of moving make 1.8 seconds.
    /// </summary>
    public const float SLIDE_OUT_TOTAL_TIME = SLIDE_OUT_DELAY_TIME + SLIDE_OUT_MOVE_TIME;
    private const float slideInTime = 0.5f, slideInPause = 1;
    /// <summary>More than the view's, since it swings back before it leaves.</summary>
    private const float height = 540, width = 256;
    /// <summary>
    /// Far above the ordinary windows; the pattern lies one step over the cloth, and pictures,
    /// title and button two.
    /// </summary>
    private const int order = Ui.WINDOW + 100;

    /// <summary>The curtain has gone: clocks may run again.</summary>
    public static event Action? onIntermissionSlideOutEvent;
    public static AdTransitionDisplay? instance;
    /// <summary>The curtain leaves in the next frame.</summary>
    public static bool doSlideOut;

    /// <summary>All the way in.</summary>
    public bool isActive;
    public ACTION action;
    public required CloseIntermissionScreen closeButton;
    public required SpriteRenderer internetConnectionVisual, adConnectionVisual;
    public Rgba correctColor = SpriteSheets.Shared.Palette['w'], wrongColor = SpriteSheets.Shared.Palette['h'];
    public required BeforeTheEye cloth;
    private bool shouldResumeTimer;
    /// <summary>
    /// Whether effects were on before the advert, as a number, to be given back in SlideOut.
    /// </summary>
    private int _sfxToggle;
    private Tween? slide;

    public static readonly Template Template = new("intermission", o =>
    {
        var curtain = new AdTransitionDisplay
        {
            closeButton = new CloseIntermissionScreen(),
            internetConnectionVisual = new SpriteRenderer("icon.share", order + 2),
            adConnectionVisual = new SpriteRenderer("icon.play", order + 2),
            cloth = new BeforeTheEye(),
        };
        var close = Ui.Button("ui.small.slate", "icon.cross", order + 2, CloseIntermissionScreen.Close).Add(curtain.closeButton);
        var cloth = new SceneObject("cloth")
            .Add(curtain.cloth)
            .Add(new Plate(width, height, SpriteSheets.Shared.Palette['S'], order))
            .Add(new Shield())
            .Add(new KeyCatcher(() => close.Active ? close : null))
            .Add(new SceneObject("eggs").At(-width / 2, height / 2)
                .Add(new SpriteRenderer("calendar.ground", order + 1) { Tiles = new(8, 9) }))
            .Add(new SceneObject("hem").At(-width / 2, -height / 2)
                .Add(new SpriteRenderer("calendar.hem", order) { Tiles = new(16, 1) }))
            .Add(Ui.Piece(108, 150, new SpriteRenderer("tv.old", order + 2)))
            .Add(Ui.Piece(108, 194, new Label(Texts.Get("intermission.title"), Face.Title, order: order + 2)))
            .Add(Ui.Piece(94, 226, curtain.internetConnectionVisual))
            .Add(Ui.Piece(122, 226, curtain.adConnectionVisual))
            .Add(close.At(Ui.At(194, 17)));
        o.Add(cloth.Off()).Add(new IcentivizedAdListener()).Add(curtain);
    });

    protected override void Created()
    {
        // Only the first curtain lives on; a second one would answer to the same static
        // doSlideOut.
        if (instance.Exists()) Object.Destroy();
        else (instance, Object.Kept) = (this, true);
    }

    protected override void FrameStep()
    {
        // Set in each frame from isActive, so the close button follows the curtain: it is offered
        // once the slide in has ended, and withdrawn when endTransition is called.
        closeButton.ToggleActive(isActive);
        if (!doSlideOut) return;
        // Lowered before the work, so that one request makes one SlideOut.
        doSlideOut = false;
        SlideOut();
    }

    /// <summary>With hideIn it waits a second before it comes.</summary>
    public void startTransition(bool hideIn)
    {
        cloth.Offset.Y = -height;
        cloth.Object.Active = true;
        // The curtain counts as in only at the end of the move: after 0.5 seconds, or 1.5 with
        // hideIn.
        Slide(0, slideInTime).Delay(hideIn ? slideInPause : 0).Ease(Ease.OutCubic).Then(() => isActive = true);
        // Must be read before the muting on the next line, to keep the player's choice and not the
        // silence of the advert.
        _sfxToggle = Enums.GetInt(SoundManager.instance.AreSFXsEnabled());
        SoundManager.instance.muteAllForAdvert();
    }

    public void endTransition(bool _shouldResumeTimer)
    {
        isActive = false;
        shouldResumeTimer = _shouldResumeTimer;
        doSlideOut = cloth.Object.Active;       // a late word of the service finds no curtain, and no sound to give back
    }

    private Tween Slide(float to, float seconds)
    {
        // One slide at a time: a curtain told to leave while still coming would otherwise have two
        // tweens setting the same offset.
        slide?.Kill();
        return slide = Scene.Tweens.Value(this, () => cloth.Offset.Y, y => cloth.Offset.Y = MathF.Round(y), to, seconds);
    }

    private void SlideOut()
    {
        // Sound comes back as the leaving begins, not when the curtain has gone.
        SoundManager.instance.restoreSoundsAfterAdvert(_sfxToggle);
        Slide(height, SLIDE_OUT_MOVE_TIME).Delay(SLIDE_OUT_DELAY_TIME).Ease(Ease.InBack).Then(Gone);
        // With no result to hand over, the slide is all that happens: the listener is not called
        // and no advert is requested from here.
        if (action == ACTION.NONE) return;
        if (action == ACTION.VIDEO_WATCHED) Get<IcentivizedAdListener>()!.VideoWatched();
        else Get<IcentivizedAdListener>()!.VideoNotWatched();
        // Cleared so that the next curtain doesn't hand over the same result again. The listener
        // has been told by now, and only then are the next adverts requested.
        action = ACTION.NONE;
        GameServices.LoadRewardedAd();
        GameServices.AttemptLoadInterstitialAd();
    }

    private void Gone()
    {
        cloth.Object.Active = false;
        if (!shouldResumeTimer) return;
        // Lowered before the call, so that one endTransition with true raises the event once.
        // After one with false the clocks hear nothing from here.
        shouldResumeTimer = false;
        onIntermissionSlideOutEvent?.Invoke();
    }

    public Rgba GetResultColor(bool isCorrect) => isCorrect ? correctColor : wrongColor;
    public void ChangeInternetConnectionVisual(bool isCorrect) => internetConnectionVisual.Tint = GetResultColor(isCorrect);
    public void ChangeAdConnectionVisual(bool isCorrect) => adConnectionVisual.Tint = GetResultColor(isCorrect);
}
