/*
 * Makes the title's windows and sees that they come one after another. CreatePopUps copies them
 * when the title starts and shows the consent window at once if it is needed. When the look at the
 * network has come back, FrameStep calls PostInternetCheckPopUps, which fills the queue, and
 * ShowNext takes from it in each frame once nothing else is open. IsAnyPopupActive holds back both
 * the press that leads on and the gift.
 */
namespace Plinder;

/// <summary>What the title has to say before the first climb: one thing at a time, and anybody may go on.</summary>
public sealed partial class TitleScreen
{
    private const float windowMiddle = 204;

    private CalendarPopUpCheck popUpInternet = null!, popUpDate = null!, popUpVersion = null!;
    private CalendarPopUpCheck popUpGDPR = null!, popUpCheckOS = null!, popUpPlushToyAd = null!;
    /// <summary>Two at once would lie on one another.</summary>
    private readonly Queue<CalendarPopUpCheck> waiting = new();

    private void CreatePopUps()
    {
        popUpInternet = Make(CalendarPopUpCheckInternet.Template);
        popUpDate = Make(CalendarPopUpCheckDate.Template);
        popUpVersion = Make(CalendarPopUpCheckVersion.Template);
        popUpGDPR = Make(CalendarPopUpCheckGDPR.Template);
        popUpCheckOS = Make(CalendarPopUpCheckOS.Template);
        popUpPlushToyAd = Make(PlushToyAd.Template);
        EarlyCheckPopUps();

        // All share one place, which Ui.At turns into (0, -12), a little below the middle of the
        // view.
        CalendarPopUpCheck Make(Template window) => window.Copy(Object, Ui.At(108, windowMiddle)).Get<CalendarPopUpCheck>()!;
    }

    private void EarlyCheckPopUps()
    {
        // Needs no queue, as the windows have only just been made. Those that are queued later
        // wait, because ShowsOne sees this one.
        if (!popUpGDPR.IsConditionMeet()) popUpGDPR.Show();
    }

    /// <summary>Where nobody asked the network, nothing is known to be wrong with it or with the date.</summary>
    private void PostInternetCheckPopUps()
    {
        AnalyticsWrapper.TrackBootEvent();
        // Here a met condition is the reason to show. The advert goes in first and so comes before
        // a failed check.
        if (popUpPlushToyAd.IsConditionMeet()) waiting.Enqueue(popUpPlushToyAd);
        CalendarPopUpCheck[] checks = InternetConnection.currentState == InternetConnection.STATE.NOT_CHECKED
            ? [popUpCheckOS, popUpVersion] : [popUpInternet, popUpDate, popUpCheckOS, popUpVersion];
        // Only the first failing check is queued, so the order of the list is the order of
        // importance. With no connection and an old system, the player hears of the connection
        // alone.
        if (Array.Find(checks, check => !check.IsConditionMeet()) is { } failing) waiting.Enqueue(failing);
    }

    private void ShowNext()
    {
        // The empty queue is asked first, which spares the search through the scene in most
        // frames. Conditions are not tested again here: what was queued is shown.
        if (waiting.Count == 0 || CalendarPopUp.popupBeingDisplayed || ShowsOne || Scene.Find<ExitPopUp>() != null) return;
        waiting.Dequeue().Show();
    }

    /// <summary>
    /// Waiting windows count as well, or a press could slip through before the next one opens.
    /// </summary>
    public bool IsAnyPopupActive() => waiting.Count > 0 || ShowsOne || IsGiftPopupActive();

    private bool ShowsOne => IsInternetPopupActive() || IsDatePopupActive() || IsVersionPopupActive()
        || IsGDPRPopupActive() || IsOSVersionPopupActive() || IsPlushToyAdActive();

    public bool IsInternetPopupActive() => IsShown(popUpInternet);
    public bool IsDatePopupActive() => IsShown(popUpDate);
    public bool IsVersionPopupActive() => IsShown(popUpVersion);
    public bool IsGDPRPopupActive() => IsShown(popUpGDPR);
    public bool IsOSVersionPopupActive() => IsShown(popUpCheckOS);
    public bool IsPlushToyAdActive() => IsShown(popUpPlushToyAd);
    /// <summary>
    /// Existence is asked first, so that IsActive is not called on a window that is gone.
    /// </summary>
    private static bool IsShown(CalendarPopUpCheck window) => window.Exists() && window.IsActive();

    // For the debug tools.
    public void ShowPopUpInternet() => popUpInternet.Show();
    public void ShowPopUpDate() => popUpDate.Show();
    public void ShowPopUpCheckOS() => popUpCheckOS.Show();
    public void ShowPopUpVersion() => popUpVersion.Show();
}
