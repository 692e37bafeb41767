namespace Plinder;

/// <summary>
/// Windows that may open while another one is up: leaderboards, achievements, a question. That one steps aside meanwhile.
/// </summary>
public partial class CalendarPopUp
{
    private const int guestTitleY = 22;

    /// <summary>
    /// An empty window with its title and its cross in the middle of the view, for the caller to fill. None while the window
    /// before it is on its way out.
    /// </summary>
    public static CalendarPopUp? OpenGuest(string titleKey, int height)
    {
        var host = Scene.Current.Find<CalendarPopUp>();
        if (host is { closing: true }) return null;

        var window = new CalendarPopUp();
        var item = new SceneObject(titleKey).At(Scene.Current.Drawing.Cameras[^1].Position);
        Open(item, window, 108, 192, height);
        item.Add(new SceneObject("title").At(0, height / 2 - guestTitleY).Add(Ui.Title(Texts.Get(titleKey))));
        host?.StepAsideFor(window);
        Scene.Current.Take(item);
        window.TakeBackKey();
        SoundManager.instance.playSound("menu_open", 0.8f);
        return window;
    }

    private void StepAsideFor(CalendarPopUp guest)
    {
        Object.Active = false;
        guest.backgroundPrefab = null;      // the host's veil stays
        guest.closedCallback = ComeBack;
    }

    private void ComeBack()
    {
        Object.Active = true;
        Object.LocalScale = Vector2.Zero;
        Appear();
        TakeBackKey();
    }

    protected void TakeBackKey()
    {
        if (CalendarController.instance is { } calendar) calendar.currentPopup = Object;
    }

    public static void PressOpenDayLeaderboard() => SpeedrunLeaderboard.ShowLeaderboard(Globals.DayKey(Globals.lastClickedDay));
}
