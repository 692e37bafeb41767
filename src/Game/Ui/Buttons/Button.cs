namespace Plinder;

/// <summary>
/// The button of calendar, windows and settings: a plate whose sign sinks with it. It rests while a dialog or a scene has
/// the player's attention, and once the calendar has begun to start a level.
/// </summary>
public sealed class Button : Component
{
    private const float sinks = 2;

    public Look normalIcon, pressedIcon, toggleIcon;
    /// <summary>Each press turns it over, and it stays so.</summary>
    public bool toggle;
    public bool toggleDown;
    /// <summary>Shows <see cref="specialIcon"/> while the player is not signed in to the games service.</summary>
    public bool useGreyedOut;
    public Look specialIcon;
    /// <summary>For another platform: here it is never shown.</summary>
    public bool iosOnly;
    public Action? myevent;
    /// <summary>Belongs to the running level: does nothing while something lies over that.</summary>
    public bool inGameButton;
    public bool worksWithoutCalendarController;

    // Shown only if all of these that are set hold for the chosen day, asked once.
    public bool showOnCurrentDay, showAfterLevelCompleted;
    public bool showOnlyWhenSpeedrunEnabled, showOnlyWhenCustomLeaderboardEnabled, showOnlyWhenDayHaveLeaderboard;
    /// <summary>Shown in any case while this is active.</summary>
    public ForceShow.Mode forceShowMode;

    private SpriteRenderer? rend;
    private bool sunk;

    /// <summary>A sign on a plate. The second frame of a plate is the pressed one.</summary>
    public static SceneObject Make(string plate, string icon, int order, Action myevent)
        => new SceneObject(icon)
            .Add(new SpriteRenderer(plate, order))
            .Add(Ui.Sign(icon, plate, order + 1))
            .Add(new Button { normalIcon = new(plate), pressedIcon = new(plate, 1), toggleIcon = new(plate), myevent = myevent });

    /// <summary>Opens the achievements; while it is grey, a press signs the player in.</summary>
    public static SceneObject MakeAchievements(int order)
    {
        var item = Make("ui.small", "icon.badges", order, toggleLevelNames);
        var button = item.Get<Button>()!;
        button.useGreyedOut = true;
        button.specialIcon = new("ui.small.grey");
        return item;
    }

    public static void toggleLevelNames()
    {
        SoundManager.instance.playSound("menu_back", 0.8f);
        if (GameServices.IsPlayerSignedIn()) GameServices.ShowAchievements();
        else GoogleSignoutListener.signIn();
    }

    public static void CallGoogleLogin() => GoogleSignoutListener.GoogleButtonPress();

    protected override void Created()
    {
        rend = Get<SpriteRenderer>();
        if (iosOnly) Object.Active = false;
    }

    protected override void FrameStep()
    {
        if (!useGreyedOut) return;
        if (!GameServices.IsPlayerSignedIn()) Show(specialIcon, false);
        else if (rend?.Name == specialIcon.Sprite) UpdateToggleIcon();
    }

    protected override void Started() => Object.Active = CanBeDisplayed();

    public bool CanBeDisplayed()
        => ForceShow.IsActive(forceShowMode)
        || (!showOnCurrentDay || IsCurrentDay())
        && (!showAfterLevelCompleted || IsLevelCompleted())
        && (!showOnlyWhenSpeedrunEnabled || Speedrun.IsEnabled())
        && (!showOnlyWhenCustomLeaderboardEnabled || CustomLeaderboard.IsEnabled())
        && (!showOnlyWhenDayHaveLeaderboard || SpeedrunLeaderboard.DoesCurrentDayHaveLeaderboard());

    public static bool IsCurrentDay() => Globals.IsThisDateTodays(Globals.lastClickedDay);
    public static bool IsLevelCompleted() => Globals.IsThisDateCompleted(Globals.lastClickedDay);

    protected override void PointerPressed()
    {
        if (!Globals.ignoreRegularButtons && !toggleDown) Show(pressedIcon, true);
    }

    protected override void PointerLeft() => UpdateToggleIcon();
    protected override void PointerReleased() => UpdateToggleIcon();
    protected override void Disabled() => UpdateToggleIcon();

    protected override void Tapped()
    {
        if (Globals.ignoreRegularButtons) return;
        HapticFeedback.PressButton();
        if (toggle) toggleDown = !toggleDown;
        UpdateToggleIcon();
        if (inGameButton && CalendarPopUp.inGamePopupDisplayed) return;
        if (worksWithoutCalendarController || CalendarController.instance is not { ignoreButtons: true }) myevent?.Invoke();
    }

    /// <summary>At rest, as it is turned.</summary>
    public void UpdateToggleIcon() => Show(toggleDown ? toggleIcon : normalIcon, false);

    private void Show(Look look, bool sink)
    {
        rend?.Show(look);
        if (sunk == sink) return;
        sunk = sink;
        foreach (var child in Object.Children) child.LocalPosition += new Vector2(0, sink ? -sinks : sinks);
    }
}
