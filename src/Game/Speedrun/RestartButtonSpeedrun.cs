namespace Plinder;

/// <summary>
/// Beside the trophy: the same tower again, from the ground and from zero. It comes only after the finish, since a press that
/// was meant as a last jump would cost the whole climb.
/// </summary>
public sealed class RestartButtonSpeedrun : Component
{
    /// <summary>When the fruit have been counted.</summary>
    private const float comesAfter = 3.1f;
    private const int order = 61;

    private SceneObject button = null!;

    public static readonly Template Template = new("restart button", o =>
    {
        var restart = new RestartButtonSpeedrun();
        restart.button = Button.Make("ui.round.blue", "icon.again", order, restart.Restart)
            .Add(new SceneObject("no flag").At(-9, 31).Add(new SpriteRenderer("icon.unsaved", order)))
            .Add(new ShareTag())
            .Off();
        restart.button.Get<Button>()!.inGameButton = true;
        o.Add(restart).Add(restart.button);
    });

    protected override void Enabled() => Trophy.onReachTopEvent += Offer;
    protected override void Disabled() => Trophy.onReachTopEvent -= Offer;

    private void Offer() => After(comesAfter, () => button.Active = true);

    public void Restart()
    {
        if (!Globals.canPressCOG || AndroidBackButton.showingCalendar) return;      // the level is being left already
        SoundManager.instance.playSound("menu_click", 0.5f);
        SoundManager.instance.fadeOutMusic();
        Globals.lastClickedDay = Globals.lastPlayedDay;     // not a day that was only looked at in the calendar
        Game.DeleteLevelData(Globals.lastClickedDay);
        Globals.RefreshSeed(Globals.lastClickedDay);
        CalendarController.startLevel();
    }
}
