namespace Plinder;

/// <summary>The title's window for a game of which there is a newer version.</summary>
public sealed class CalendarPopUpCheckVersion : CalendarPopUpCheck
{
    public static readonly Template Template = Window<CalendarPopUpCheckVersion>("check.version", "present.gift",
        _ => Texts.Get("check.version.text") + (CanFetch ? "\n" + Texts.Get("check.version.fetch") : ""),
        () => CanFetch
            ? [("icon.cross", w => w.Cancel()), ("icon.up", w => w.GoToUpdatePage())]
            : [("icon.tick", w => w.Cancel())]);

    private static bool CanFetch => BrowserManager.Has(BrowserManager.STORE_ADDRESS);

    public override bool IsConditionMeet() => UpdateChecker.instance != null && NewUpdateChecker.IsVersionRecentEnough();

    /// <summary>The window stays: who comes back from the page may still want to play.</summary>
    public void GoToUpdatePage()
    {
        SoundManager.instance.playSound("menu_close", 0.8f);
        BrowserManager.Open(BrowserManager.STORE_ADDRESS);
    }

    public void Cancel()
    {
        AndroidBackButton.showingPauseOverlay = false;
        Globals.canPressCOG = true;
        if (UpdateChecker.instance != null) UpdateChecker.instance.showingPopupOnStart = false;
        Hide();
    }
}
