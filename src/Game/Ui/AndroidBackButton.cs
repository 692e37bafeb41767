namespace Plinder;

/// <summary>Gives the back key its meaning on each screen, and rests the level when the player comes back to the game.</summary>
public sealed class AndroidBackButton : Component
{
    public static AndroidBackButton? instance;
    public static bool showingCalendar;
    /// <summary>A player who comes back to the game finds the level at rest behind the calendar.</summary>
    public static bool pauseOnFocus = true;
    /// <summary>Something lies over the level that rests it already.</summary>
    public static bool showingPauseOverlay;

    protected override void Created()
    {
        instance = this;
        Scene.Away += Away;
    }

    protected override void Destroyed()
    {
        Scene.Away -= Away;
        if (instance == this) instance = null;
    }

    protected override void FrameStep()
    {
        if (!Scene.Pointer.Back) return;
        if (Scene.Name == LevelScene.Name) InLevel();
        else if (Scene.Name is "Intro" or "TitleScreen") GameServices.ShowExitConfirm();
    }

    /// <summary>Ends the game: for a platform that asks by itself whether to leave. What it says does not matter.</summary>
    public static void Quit(string msg) => Outside.Quit();

    private static void InLevel()
    {
        if (IsWindowOpen) CloseWindow();
        else if (showingCalendar) CalendarController.instance?.goBackToLevel(cog: false);
        else IngameCog.instance?.PressCog();
    }

    private static bool IsWindowOpen
        => showingCalendar ? CalendarPopUp.popupBeingDisplayed : IngameUI.instance?.shareScreenButton?.IsOpen() == true;

    /// <summary>The one on top.</summary>
    private static void CloseWindow()
    {
        if (!showingCalendar) IngameUI.instance!.shareScreenButton!.CancelShare();
        else if (CalendarController.instance?.currentPopup is { } window && window.Exists())
            window.Get<CalendarPopUp>()?.pressedCANCEL();
    }

    private void Away(bool away)
    {
        if (away) AnalyticsWrapper.SendAllCachedEvents();
        if (!away && Scene.Name == LevelScene.Name && !showingCalendar && pauseOnFocus && !showingPauseOverlay)
            IngameCog.instance?.PressCog();
    }
}
