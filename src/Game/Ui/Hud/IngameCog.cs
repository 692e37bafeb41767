namespace Plinder;

/// <summary>
/// The only way from a running level into the calendar, whoever takes it: finger, back key, or the press after the trophy.
/// </summary>
public sealed partial class IngameCog : Component
{
    private const int touched = 40;
    private const float soundsEnd = 0.6f;

    /// <summary>Raised by every accepted press.</summary>
    public static event Action? onPressPauseEvent;
    public static IngameCog? instance;

    public Vector2 calendarPosition = new(1112, 0);

    // A finger needs more room than the picture takes.
    public static readonly Template Template = new("cog", o => o.At(Ui.FromTop(190, 18))
        .Add(new Plate(touched, touched, Rgba.White.WithAlpha(0), Ui.HUD))
        .Add(new IngameCog())
        .Add(new SceneObject("picture")
            .Add(new SpriteRenderer("hud.cog", Ui.HUD))
            .Add(new Breathing(3) { On = false })
            .Add(new RestSign())));

    protected override void Created() => instance = this;

    protected override void Destroyed()
    {
        if (instance == this) instance = null;
    }

    protected override void Tapped() => PressCog();

    protected override void FrameStep()
    {
        // After the trophy a press leads on, wherever it falls; the cog says where to.
        Object.GetInChildren<Breathing>()!.On = FireworksManager.instance is { ready: true };
    }

    public static bool CanBePress()
        => !GameServices.isIntermissionScreenOpen && !Globals.ignoreRegularButtons
            && !DialogManager.IsActive && !AndroidBackButton.showingCalendar && Globals.canPressCOG;

    public void PressCog()
    {
        if (!CanBePress()) return;
        onPressPauseEvent?.Invoke();
#if DEBUG
        if (Outside.Prefs.GetInt("DAS") == 1) Prizes.WinAll();
#endif
        HapticFeedback.PressButton();
        Globals.canPressCOG = CalendarPopUp.popupBeingDisplayed = false;
        Clock.Hold(CalendarController.Pause);
        SoundManager.instance.playSound("menu_open", 0.8f);
        SoundManager.instance.tweenMusicVolume(SoundManager.MusicInCalendar, 1);
        Scene.Tweens.After(null, soundsEnd, SoundManager.instance.fadeOutAllSounds);
        if (FireworksManager.instance is { } fireworks) fireworks.ready = false;
        Globals.ResetTestPowerUp();
        if (Player.instance is { } player) player.AllowInput = false;
        AndroidBackButton.showingCalendar = true;
        PlayerPrefsUtil.LoadSave();

        var wall = Object.Parent!.GetInChildren<TweenAnimatedElement>()!;
        wall.generateTiles(0);
        wall.callback = ShowCalendar;
        wall.Play(forward: true, genTiles: false);
    }

    private void ShowCalendar() => CalendarController.Template.Copy(null, calendarPosition);
}
