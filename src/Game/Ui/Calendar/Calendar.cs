namespace Plinder;

/// <summary>
/// A month: a tray of eggs under its name, Monday first. Days before the first tower and after today are empty hollows.
/// </summary>
public sealed class Calendar : Component
{
    public const string SHOW_THEME_DAY_KEY = "DEBUG_SHOW_THEME_DAY";
    private const int columns = 7, cellWidth = 28, cellHeight = 35;
    /// <summary>
    /// All of a month stands this much below its middle, so that its name clears the head at the upper end of the page.
    /// </summary>
    private const int low = 11;
    private static readonly Vector2 DEBUG_THEME_DAY_OFFSET = new(14, -33);

    /// <summary>The tray tells the quarter of the year.</summary>
    private static readonly (string Name, char Card)[] quarters =
    [
        ("", 'V'),
        (".spring", 'I'),
        (".summer", 'E'),
        (".autumn", '9'),
    ];

    public static readonly Template Template = new("month", o =>
    {
        var month = new Calendar();
        o.Add(month)
            .Add(month.monthCanvas.Object.At(0, 153 - low))
            .Add(month.progressBar.Object.At(0, 115 - low))
            .Add(month.selectedDayObject);
        o.Add(CharSelectButton.Build(DisplayCharacterSelect).At(0, -144 - low));
    });

    public readonly Vector2 startPointTopLeftLocal = new(-98, 98 - low), markerOffset = new(15, -20);
    public readonly MonthCanvas monthCanvas =
        MonthCanvas.Build(name => new Label(name, Face.Title, order: 1)).Get<MonthCanvas>()!;
    public readonly CalendarProgressBar progressBar = CalendarProgressBar.Template.Build().Get<CalendarProgressBar>()!;
    /// <summary>Round the day that is played.</summary>
    public readonly SceneObject selectedDayObject = new SceneObject("played day")
        .Add(new SpriteRenderer("day.played", 5))
        .Add(new AnimatedElement("day.played") { useNormalUpdateWhenTimeScaleZero = true, useRealTime = true }).Off();
    public int year, month;
    /// <summary>Of all days, also those that nobody can play.</summary>
    public readonly List<SceneObject> days = [];
    private DateTime midnight;

    protected override void Created()
    {
        WaitForMidnight();
        Scene.Away += CameBack;
    }

    protected override void Destroyed() => Scene.Away -= CameBack;

    public void init(int y, int m)
    {
        (year, month) = (y, m);
        var quarter = quarters[(m - 1) / 3];
        Object.Add(new SceneObject("tray").At(0, -8 - low).Add(new Panel("tray" + quarter.Name, 206, 224)));
        var today = Globals.getCurrentTime();
        if (!Prizes.AvailableOnAnyDate()
            && ((y, m) != (today.Year, today.Month) || !Globals.IsThisDateTodays(Globals.lastPlayedDay)))
        {
            progressBar.disableBar();
        }
        monthCanvas.ActivateMonthName(m - 1);

        var first = new DateTime(y, m, 1);
        int empty = ((int)first.DayOfWeek + 6) % columns;
        var feats = new MonthFeats();
        for (int d = 1; d <= DateTime.DaysInMonth(y, m); d++)
        {
            var (row, column) = Math.DivRem(empty + d - 1, columns);
            var place = startPointTopLeftLocal + new Vector2(column * cellWidth, -row * cellHeight);
            feats.Count(AddDay(first.AddDays(d - 1), place, quarter));
        }
        feats.EndMonth();
    }

    /// <summary>The day's result, or none for a day that nobody can play.</summary>
    private int? AddDay(DateTime date, Vector2 place, (string Name, char Card) quarter)
    {
        var hollow = "day.hollow" + quarter.Name;
        if (GetDebugThemeDayPrefs())
            // Four letters tell the castle from the casino and fit below an egg.
            Object.Add(new SceneObject("theme").At(place + DEBUG_THEME_DAY_OFFSET)
                .Add(new Plate(26, 9, SpriteSheets.Shared.Palette['0'], order: 6))
                .Add(new SceneObject("name")
                    .Add(new Label($"{Level.instance!.CalculateTheme(date)}"[..4], order: 7) { Colour = Rgba.White })));
        if (date < CalendarController.instance!.launchDate)
        {
            days.Add(new SceneObject("no day").At(place).Add(new SpriteRenderer(hollow, 1)));
            Object.Add(days[^1]);
            return null;
        }
        var day = CalendarDay.Template.Copy(Object, place).Get<CalendarDay>()!;
        days.Add(day.Object);
        day.init(date, hollow);
        if (date == CalendarController.instance.launchDate)
            Object.Add(new SceneObject("first day").At(place).Add(new SpriteRenderer("day.first", 5)));
        foreach (var release in Level.instance!.masterChunks)
            if (release.minDate == day.dateString && release.version != Level.UPDATE_INDICATOR.NONE)
                day.Object.Add(new SceneObject($"{release.version}").Add(new SpriteRenderer("day.news", 4)));
        if (date > CalendarController.instance.currentDay)
        {
            day.Close(SpriteSheets.Shared.Palette[quarter.Card]);
            return null;
        }
        if (date == Globals.lastPlayedDay.Date) setActiveDay(place);
        day.Open();
        return day.saveState;
    }

    public void setActiveDay(Vector2 place)
    {
        selectedDayObject.LocalPosition = place + markerOffset;
        selectedDayObject.Active = true;
        selectedDayObject.Get<AnimatedElement>()!.start();
    }

    public static void DisplayCharacterSelect()
    {
        if (CalendarController.instance is { IsDragged: false } calendar) calendar.showCharacterSelect();
    }

    public static bool IsLeaderboardDayEvent(string dateString)
        => SpeedrunLeaderboard.IsEnabled() && SpeedrunLeaderboard.IsDayEvent(dateString);

    // ---- a day dawns

    /// <summary>The last second of a day belongs to the next one.</summary>
    private static DateTime Dawning => Globals.getCurrentTime().AddSeconds(1).Date;

    private void WaitForMidnight() => midnight = Dawning.AddDays(1);

    protected override void FrameStep()
    {
        if (Dawning < midnight) return;
        CalendarScreenFlash.instance?.flashScreen();
        CameBack(away: false);
    }

    private void CameBack(bool away)
    {
        WaitForMidnight();
        CalendarController.instance!.currentDay = Dawning;      // months that are built later must know
        foreach (var item in days)
            if (item.Get<CalendarDay>() is { ignore: true } day && day.date <= Dawning) day.Dawn();
    }

    // ---- for developers

    public static bool GetDebugThemeDayPrefs() => Outside.Prefs.GetInt(SHOW_THEME_DAY_KEY) == 1;
    public static void SetDebugThemeDayPrefs(Enums.Value val) => Outside.Prefs.SetInt(SHOW_THEME_DAY_KEY, Enums.GetInt(val));
}
