namespace Plinder;

/// <summary>
/// The calendar: every tower since the first, each a day's egg. It lies far beside the level, which stands still meanwhile,
/// and has its own eye. From here the player goes back to where he stood, or into another day.
/// </summary>
public sealed partial class CalendarController : Component
{
    private const int head = Ui.HUD + 10;

    /// <summary>Raised when the player goes on where he stood.</summary>
    public static event Action? onReturnLevelEvent;
    /// <summary>Holds the level's time from the press of the cog to the return.</summary>
    public static readonly object Pause = new();
    public static CalendarController? instance;
    public static Fade? fader;

    public Camera? cam;
    /// <summary>Says that there are new characters; it puts itself here.</summary>
    public SceneObject? warningObject;
    /// <summary>The first and the last day that can be played.</summary>
    public DateTime launchDate, currentDay;
    public readonly Template yellowPopupPrefab = GiftPopUp.Template, characterSelectPopupPrefab = CharacterSelector.Template;
    public ThemePicker? themeDropdown;
    /// <summary>The window opened last.</summary>
    public SceneObject? currentPopup;
    /// <summary>The calendar is leaving, for the old tower or a new one: nothing takes a press, no window opens.</summary>
    public bool ignoreButtons;

    public static readonly Template Template = new("calendar", o =>
    {
        var calendar = new CalendarController { cam = new Camera { Order = 1, Ground = SpriteSheets.Shared.Palette['S'] } };
        var flash = ScreenFlash.White(Ui.WINDOW + 70);
        flash.Visible = false;
        o.Add(calendar)
            .Add(new SceneObject("calendar camera")
                .Add(calendar.cam)
                .Add(calendar.ground)
                .Add(Ui.Piece(0, 0, new Plate(216, 28, SpriteSheets.Shared.Palette['S'], head) { Pivot = new(0, 1) })
                    .Add(new Shield()))
                .Add(Ui.Piece(-4, 28, new SpriteRenderer("calendar.hem", head) { Tiles = new(14, 1) }))
                .Add(Button.Make("ui.small", "icon.info", head + 1, calendar.showPopUpInfo).At(Ui.At(22, 17)))
                .Add(Button.Make("ui.small", "icon.set", head + 1, calendar.ShowPopUpSettings).At(Ui.At(44, 17)))
                .Add(Button.MakeAchievements(head + 1).At(Ui.At(66, 17)))
                .Add(Ui.Piece(108, 18, calendar.year))
                .Add(calendar.toEarlier.At(Ui.At(150, 17)))
                .Add(calendar.toLater.At(Ui.At(172, 17)))
                .Add(calendar.play.At(Ui.At(194, 17)))
                .Add(new SceneObject("flash").Add(flash).Add(new CalendarScreenFlash()))
                .Add(Fade.Template.Build()));
    });

    protected override void Created()
    {
        instance = this;
        fader = Object.GetInChildren<Fade>();
        // Taken before any window comes, which then has it.
        Object.Add(new KeyCatcher(FindKeysButton));
        Globals.UpdateDateSave(Globals.getCurrentTime());
        currentDay = Globals.getCurrentTime();
        launchDate = Globals.FIRST_DAY;
        instantiateMonth(new(0, -restsAbove), Globals.lastPlayedDay, inFront: true);
        if (!PremiumCheckpoint.DoesFirstCheckpointModeExists()) PremiumCheckpoint.EnableFirstCheckpointMode();
        if (PremiumCheckpoint.IsFirstCheckpointModeEnabled())
        {
            CreateCheckpointModePopup().Show();
            PremiumCheckpoint.DisableFirstCheckpointMode();
        }
        Achievements.RefreshPrefs();
        if (Testing.IsLevelAppActive) themeDropdown = ThemePicker.Template.Copy(cam!.Object, Ui.At(108, 40)).Get<ThemePicker>();
    }

    protected override void Destroyed()
    {
        if (instance == this) (instance, fader) = (null, null);
    }

    /// <summary>The yolk, as in a window. But one tap too many does not lead back to a finished top.</summary>
    private SceneObject? FindKeysButton() => FireworksManager.instance is { started: true } ? null : play;

    public bool ShouldIgnoreClickDay() => ignoreButtons || themeDropdown is { IsOpen: true };

    // ---- windows

    public void showPopUpNormal(DateTime date, CalendarPopUp.PRIZE prize) => ShowDay(CalendarPopUp.Normal, date, prize);
    public void showPopUpRestart(DateTime date, CalendarPopUp.PRIZE prize) => ShowDay(CalendarPopUp.Restart, date, prize);

    private void ShowDay(Template window, DateTime date, CalendarPopUp.PRIZE prize)
    {
        currentPopup = window.Copy(null, cam!.Position);
        currentPopup.Get<CalendarPopUp>()!.init(date.Year, date.Month, date.Day, prize);
    }

    /// <summary>The way into a tower: from his flag, if he has one there, or again from the ground.</summary>
    public void ShowDay(DateTime date, CalendarDay.DayState state)
    {
        Globals.lastClickedDay = date;
        if (state == CalendarDay.DayState.RESTART) showPopUpRestart(date, CalendarDay.PrizeOf(date));
        else showPopUpNormal(date, CalendarDay.PrizeOf(date));
        SoundManager.instance.playSound("menu_open", 0.8f);
    }

    public void showPopUpInfo() => Show(CalendarPopUp.Info);
    public void ShowPopUpSettings() => Show(CalendarPopUp.Settings);

    /// <summary>The first present that is owed is there to be opened.</summary>
    public void showPopUpYellow(Action? closedCallback) => ShowPresent(CharacterManager.Get().owedPresents[0], closedCallback);

    private CalendarBigGift? ShowPresent(CharacterManager.Winnings present, Action? closedCallback)
    {
        if (!Show(yellowPopupPrefab)) return null;
        var window = currentPopup!.Get<GiftPopUp>()!;
        window.gift.present = present;
        window.closedCallback = closedCallback;
        return window.gift;
    }

    /// <summary>The first calendar of an installation hands them over one by one, each in a present.</summary>
    private void AnnounceSpecialCharacters()
    {
        if (!SpecialCharactersPopup.IsPending()) return;
        if (!SpecialCharactersPopup.AreSpecialCharactersRemaining())
        {
            SpecialCharactersPopup.SetDone();
            return;
        }
        int next = SpecialCharactersPopup.GetNextSpecialCharacterRemaining().characterID;
        ShowPresent(new(CharacterManager.PresentType.CHARACTER, next), SpecialCharactersPopup.RemoveSpecialCharacterRemaining)
            ?.Invite("gift.friend", SpecialCharactersPopup.specialCharactersRemaining.Count);
    }

    public void showCharacterSelect()
    {
        if (!Show(characterSelectPopupPrefab)) return;
        Outside.Prefs.SetInt("newcharacters", 0);
        if (warningObject != null) Globals.displayWarning = false;
    }

    private bool Show(Template window)
    {
        if (ignoreButtons || CalendarPopUp.popupBeingDisplayed) return false;
        currentPopup = window.Copy(null, cam!.Position);
        SoundManager.instance.playSound("menu_open", 0.8f);
        return true;
    }

    /// <summary>The window waits unseen until it is shown.</summary>
    public CalendarPopUpCheckpointMode CreateCheckpointModePopup()
        => CalendarPopUpCheckpointMode.Template.Copy(null, cam!.Position).Get<CalendarPopUpCheckpointMode>()!;

    // ---- leaving

    /// <summary>To where the player stood; after a change of the checkpoints the same day is built anew.</summary>
    public void goBackToLevel(bool cog)
    {
        if (ignoreButtons || !Globals.canPressCOG || CalendarPopUp.popupBeingDisplayed) return;
        ignoreButtons = true;
        Globals.lastClickedDay = Globals.lastPlayedDay;     // else a day that was only looked at shapes the next tower
        onReturnLevelEvent?.Invoke();
        fader?.setFadeIn(playLevel, showLoading: false);
        Globals.canPressCOG = false;
        if (cog) SoundManager.instance.playSound("menu_open", 0.8f);
        StartRoutine(GiveControl());
        if (Globals.FORCE_LEVEL_RELOAD)
        {
            Globals.ForceReloadLevel();
            fader?.setFadeIn(startLevel, showLoading: true);
        }
        AndroidBackButton.showingCalendar = false;
        SoundManager.instance.restoreMusicVolume(1);
    }

    private static IEnumerator<Wait> GiveControl()
    {
        yield return Wait.Frame;
        if (Player.instance is { } player) player.AllowInput = true;
    }

    private void playLevel()
    {
        foreach (var wall in GameCamera.instance?.Object.GetAll<TweenAnimatedElement>() ?? [])
        {
            wall.callback = () => wall.Clock.LetGo(Pause);      // he climbs on as soon as he sees where he is
            wall.Play(forward: false, genTiles: true);
        }
        Scene.Tweens.After(this, 0.1f, Close);
    }

    private void Close()
    {
        CalendarProgressBar.instance = null;
        Object.Destroy();
        if (FireworksManager.instance is { started: true } fireworks) fireworks.ready = true;
    }

    /// <summary>Builds the tower of <see cref="Globals.lastPlayedDay"/>.</summary>
    public static void startLevel()
    {
        CalendarPopUp.popupBeingDisplayed = false;
        Scene.Current.Clock.LetGo(Pause);
        Level.LoadLevelScene();
    }
}
