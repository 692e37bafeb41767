namespace Plinder;

/// <summary>
/// The window of a day: which tower it was, what was won there, and the way in. A player with saved progress goes on from his
/// flag or starts again from the ground.
/// </summary>
public partial class CalendarPopUp
{
    /// <summary>The day's best cup. Not in the order of results.</summary>
    public enum PRIZE { NONE, FRUIT, GOLD, SILVER, BROWN }

    private const int layer = Ui.WINDOW + 1;

    public static readonly Template Normal = new("day window", o => OfDay(o, saved: false));
    public static readonly Template Restart = new("day window with progress", o => OfDay(o, saved: true));

    public readonly Look[] prizes =
    [
        new("prize.none"),
        new("prize.fruit"),
        new("prize.gold"),
        new("prize.silver"),
        new("prize.bronze"),
    ];
    public SpriteRenderer? prizeRenderer;
    public NumberComponent? dayNumber;
    /// <summary>On the flag from which he goes on: so many are left to the top.</summary>
    public NumberComponent? flagNumber;
    /// <summary>Of the day's number.</summary>
    public Rgba color = SpriteSheets.Shared.Palette['2'];
    public DayCanvas? canvas;
    /// <summary>The window names no weekday.</summary>
    public bool ignoreDay;
    public int year, month, day;

    private static void OfDay(SceneObject o, bool saved)
    {
        var window = new CalendarPopUp
        {
            prizeRenderer = new SpriteRenderer("prize.none", layer),
            dayNumber = new NumberComponent { digits = "egg.digits", kerning = 2, order = layer + 2 },
            canvas = new DayCanvas(),
        };
        Open(o, window, 108, 210, 228);
        o.Add(Ui.Piece(108, 85, new SpriteRenderer("egg.big", layer + 1)))
            .Add(Ui.Piece(109, 84, window.dayNumber))
            .Add(Ui.Piece(109, 229, window.prizeRenderer))
            .Add(new SceneObject("day").Add(window.canvas));
        var tables = Button.Make("ui.small", "icon.cup", layer + 1, PressOpenLeaderboard);
        tables.Get<Button>()!.showOnlyWhenCustomLeaderboardEnabled = true;
        o.Add(tables.At(Ui.At(28, 104)));
        var dayTable = Button.Make("ui.small", "icon.podium", layer + 1, PressOpenDayLeaderboard);
        dayTable.Get<Button>()!.showOnlyWhenDayHaveLeaderboard = true;
        o.Add(dayTable.At(Ui.At(CustomLeaderboard.IsEnabled() ? 50 : 28, 104)));
        var go = Button.Make("ui.go", "icon.play", layer, window.pressedOK).At(Ui.At(saved ? 138 : 108, 284));
        o.Add(go);
        if (!saved) return;
        go.Child("icon")!.LocalPosition += new Vector2(10, 0);
        window.flagNumber = new NumberComponent { digits = "day.digits", order = layer + 2 };
        go.Add(new SceneObject("flag").At(-19, -5)
            .Add(new SpriteRenderer("day.flag", layer + 1))
            .Add(new SceneObject("number").At(10, 13).Add(window.flagNumber)));
        o.Add(Button.Make("ui.round.blue", "icon.again", layer, window.AskRestart).At(Ui.At(84, 284))
            .Add(new SceneObject("no flag").At(-37, 9).Add(new SpriteRenderer("icon.unsaved", layer))));
    }

    /// <summary>The white of the window and the way out of it.</summary>
    protected static void Open(SceneObject o, CalendarPopUp window, float x, float y, float height)
    {
        o.LocalScale = new(0.1f);
        o.Add(window)
            .Add(Ui.Piece(x, y, new Panel("ui.panel", 176, height, Ui.WINDOW)).Add(new Shield()))
            .Add(Button.Make("ui.small.slate", "icon.cross", layer + 1, window.pressedCANCEL).At(Ui.At(188, y - height / 2 + 8)));
    }

    public void init(int y, int m, int d, PRIZE p)
    {
        (year, month, day) = (y, m, d);
        dayNumber?.Init(d, color);
        prizeRenderer?.Show(prizes[(int)p]);
        var date = new DateTime(y, m, d);
        if (!ignoreDay) canvas?.ActivateDayName((int)date.DayOfWeek);
        canvas?.ShowMonth(date);
        canvas?.ShowTower(date);
        canvas?.CheckSpeedrun(date);
        flagNumber?.Init(Level.TOTAL_NUMBER_CHECKPOINTS - CalendarDay.GetFlag(date), Rgba.White);
    }

    /// <summary>From the flag, if there is one. Else a climb that rests behind the calendar goes on where he stands.</summary>
    public void pressedOK()
    {
        if (closing) return;
        var date = new DateTime(year, month, day);
        bool climbs = date == Globals.lastPlayedDay.Date && Player.instance is { beaming: false };
        if (!climbs || CalendarDay.GetDayState(date) == CalendarDay.DayState.RESTART) PlayLevel();
        else
        {
            closedCallback = () => CalendarController.instance?.goBackToLevel(cog: true);
            doSequenceDisappear(kill: true, fade: false);
        }
    }

    private void AskRestart()
    {
        if (closing) return;
        var question = CalendarPopUpCheckRestart.Template.Copy(null, Position).Get<CalendarPopUpCheckRestart>()!;
        (question.year, question.month, question.day) = (year, month, day);
        StepAsideFor(question);
        question.Show();
        SoundManager.instance.playSound("menu_open", 0.8f);
    }

    /// <summary>From the ground. The day's cup stays.</summary>
    public void pressedRESET()
    {
        if (closing) return;
        Game.RefillGifts(Globals.lastClickedDay);
        Scene.Log.Line("RESET");
        PlayLevel();
        Scene.Log.Line($"SEED INIT:{Globals.getSeed(Globals.lastClickedDay)}");
        // Also where copies for other devices are kept, else the old flag comes back with the next save.
        Game.DeleteLevelData(Globals.lastPlayedDay);
    }

    private void PlayLevel()
    {
        CalendarController.instance!.ignoreButtons = true;
        doSequenceDisappear(kill: true, fade: true);
        Globals.RefreshSeed(Globals.lastClickedDay);
        Globals.lastPlayedDay = new DateTime(year, month, day);
        Globals.UpdateDateSave(Globals.lastPlayedDay);
        Globals.FORCE_LEVEL_RELOAD = false;
        SoundManager.instance.playSound("menu_click", 0.5f);
        SoundManager.instance.fadeOutMusic();
        Globals.ChangeDayToPlayTrophyAchieved(Globals.lastPlayedDay);
        Globals.playTrophyAchievedAnim = 0;
        if (Prizes.AvailableOnAnyDate()) Prizes.LoadTrophies(Globals.lastClickedDay);
        Outside.Prefs.Save();
    }

    public virtual void pressedCANCEL()
    {
        if (closing) return;
        doSequenceDisappear(kill: true, fade: false);
        SoundManager.instance.playSound("menu_close", 0.8f);
        if (canvas != null) Globals.FORCE_LEVEL_RELOAD = false;     // only a day's window takes back what was asked for
    }

    public static void PressOpenLeaderboard() => LeaderboardManager.instance?.Show();
}
