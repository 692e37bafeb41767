namespace Plinder;

/// <summary>
/// A day's egg: whole until its tower is entered, and then the cup that was won there looks out of it. A new cup hatches before
/// the player's eyes and goes to the present bar.
/// </summary>
public sealed class CalendarDay : Component
{
    public enum DayState { NONE, NORMAL = 2, RESTART = 3 }

    /// <summary>Top of the numbers: low, so that all of a month lie alike, on whole eggs, below cups and in hollows.</summary>
    private const int usualTop = -20;
    private const string lit = "day.lit";

    /// <summary>By the day's result.</summary>
    private static readonly (Look Picture, CalendarPopUp.PRIZE Prize)[] results =
    [
        (new("day.open"), CalendarPopUp.PRIZE.NONE), (new("day.bronze"), CalendarPopUp.PRIZE.BROWN),
        (new("day.silver"), CalendarPopUp.PRIZE.SILVER),
        (new("day.gold"), CalendarPopUp.PRIZE.GOLD), (new("day.fruit"), CalendarPopUp.PRIZE.FRUIT),
    ];

    /// <summary>By the new result. Fruit runs twice as fast, so each of its pictures comes twice.</summary>
    private static readonly (Look[] Frames, int Fps, string Sound)[] achieved =
    [
        default, (Hatching("bronze"), 10, "calendar_cup"),
        (Hatching("silver"), 10, "calendar_cup"), (Hatching("gold"), 10, "calendar_cup"),
        ([.. Hatching("fruit").SelectMany(look => new[] { look, look })], 20, "calendar_fruit"),
    ];

    private static readonly (string Flag, ScoringSystem.TrophyCup Cup)[] cups =
    [
        (Prizes.Bronze, ScoringSystem.TrophyCup.BRONZE),
        (Prizes.Silver, ScoringSystem.TrophyCup.SILVER),
        (Prizes.Gold, ScoringSystem.TrophyCup.GOLD),
        (Prizes.Fruit, ScoringSystem.TrophyCup.FRUIT),
    ];

    public static readonly Template Template = new("calendar day", o => o
        .Add(new SpriteRenderer { Order = 1 })
        .Add(new CalendarDay())
        .Add(new SceneObject("prize")
            .Add(new SpriteRenderer { Order = 2 })
            .Add(new AnimatedElement { started = false, ignoreInitStart = true, useNormalUpdateWhenTimeScaleZero = true }))
        .Add(new SceneObject("number").Add(new NumberComponent { digits = "day.digits", order = 3 })));

    public DateTime date;
    public string dateString = "";
    /// <summary>The day's result; -1 was never entered.</summary>
    public int saveState;
    /// <summary>Not to be played yet.</summary>
    public bool ignore;
    public CalendarPopUp.PRIZE prize;
    public DayState currentDayState;
    private bool checkedOnce;

    private SpriteRenderer Background => Get<SpriteRenderer>()!;
    private AnimatedElement Cup => Object.Child("prize")!.Get<AnimatedElement>()!;
    private NumberComponent Number => Object.Child("number")!.Get<NumberComponent>()!;

    private static Look[] Hatching(string cup) => [.. Look.All("day.rock"), .. Look.All("day.hatch." + cup), new("day." + cup)];

    public void init(DateTime date, string hollow)
    {
        (this.date, dateString) = (date, Globals.DayKey(date));
        Background.Name = hollow;
        saveState = Outside.Prefs.GetInt(dateString, -1);
        Write(date, Number);
    }

    /// <summary>Puts the day's number on its egg, on whole pixels for one digit as for two.</summary>
    public static void Write(DateTime date, NumberComponent number, int top = usualTop)
    {
        number.Object.LocalPosition = new(date.Day < 10 ? 14.5f : 15, top);
        number.SetNumber(date.Day);
    }

    private static (Look Picture, CalendarPopUp.PRIZE Prize) ResultOf(int saved)
        => results[saved > 0 && saved < results.Length ? saved : 0];

    public static CalendarPopUp.PRIZE PrizeOf(DateTime date) => ResultOf(Outside.Prefs.GetInt(Globals.DayKey(date), -1)).Prize;

    public void Open()
    {
        ignore = false;
        Number.setColor(SpriteSheets.Shared.Palette['2']);
        (var picture, prize) = ResultOf(saveState);
        Cup.sr!.Show(saveState < 0 ? new("day.egg") : picture);
        if (prize == CalendarPopUp.PRIZE.GOLD) Background.Name = lit;
    }

    public void Close(Rgba colour)
    {
        ignore = true;
        Number.setColor(colour);
    }

    /// <summary>Midnight has passed: this day can be played now.</summary>
    public void Dawn()
    {
        Open();
        Background.Name = lit;
    }

    // ---- new cups

    protected override void FrameStep()
    {
        if (!checkedOnce) CheckIfAnyTrophyLeft();
        checkedOnce = true;
        if (dateString != Globals.dayStringToPlayTrophyAchieved) return;
        if (Globals.playTrophyAchievedAnim <= 0)
        {
            CheckIfAnyTrophyLeft();
            return;
        }
        if (Globals.playTrophyAchievedAnim < achieved.Length) Hatch(achieved[Globals.playTrophyAchievedAnim]);
        Globals.playTrophyAchievedAnim = 0;
    }

    private void Hatch((Look[] Frames, int Fps, string Sound) cup)
    {
        Background.Name = lit;
        Cup.cb = CheckIfAnyTrophyLeft;
        Cup.init(cup.Frames, cup.Fps, looping: false, realTime: true);
        Cup.start();
        Cup.sr!.Show(cup.Frames[0]);
        SoundManager.instance.playSound(cup.Sound, 0.8f);
    }

    /// <summary>Whatever was won and not counted yet goes to the present bar, no matter which day it comes from.</summary>
    public void CheckIfAnyTrophyLeft()
    {
        if (!Prizes.AvailableOnAnyDate() && dateString != Globals.GetCurrentDayStr()) return;
        int start = ScoringSystem.GetStartingTrophyPoint(ScoringSystem.TrophyCup.FRUIT), total = 0;
        foreach (var (flag, cup) in cups)
        {
            if (!Prizes.Count(flag)) continue;
            total += ScoringSystem.GetTrophyMultiplier();
            start = Math.Min(start, ScoringSystem.GetStartingTrophyPoint(cup));
        }
        if (total == 0) return;
        Globals.playTrophyAchievedCupAnim = start;
        CharacterManager.Get().AddCups(total);
        Outside.Prefs.Save();
    }

    // ---- pressing

    protected override void Tapped()
    {
        var calendar = CalendarController.instance!;
        if (ignore || calendar.ShouldIgnoreClickDay() || CalendarPopUp.popupBeingDisplayed || calendar.IsDragged) return;
        HapticFeedback.PressButton();
        currentDayState = GetDayState(date);
        calendar.ShowDay(date, currentDayState);
    }

    /// <summary>The flag that he has saved in its tower, counted from the ground; 0 without any.</summary>
    public static int GetFlag(DateTime date) => Outside.Prefs.GetInt(Globals.DayKey(date) + "c");
    public static DayState GetDayState(DateTime date) => GetFlag(date) > 0 ? DayState.RESTART : DayState.NORMAL;
}
