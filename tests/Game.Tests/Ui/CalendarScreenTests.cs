/*
 * Drives the calendar with pointer, wheel and key and compares its page, days, windows, cups and
 * feats with what is expected. The constructor puts the statics back and prepares a scene whose
 * wall clock the tests can set, even under an open page. Open pauses the level, copies the
 * calendar from its template and lets it settle; helpers such as Place, Day and Month read
 * CalendarController.instance and need that first. Frames pass through Run, so the count between
 * two steps decides whether a fade or slide is still under way.
 */
namespace Plinder.Tests;

/// <summary>The calendar by itself, over a level that stands still.</summary>
public class CalendarScreenTests
{
    private readonly StoppedClock clock = new(new DateTime(2022, 9, 14, 12, 0, 0));
    private readonly Scene scene;

    public CalendarScreenTests()
    {
        // Has to come first: it puts a new Preferences in place, so anything saved earlier would
        // be lost.
        Statics.Reset();
        Outside.Clock = clock;
        Outside.Prefs.SetInt("sfx enabled", 0);
        Outside.Prefs.SetInt(PremiumCheckpoint.CHECK_FIRST_PREMIUM_KEY, 0);
        SpecialCharactersPopup.SetDone();
        Template.ReadAll(typeof(Game).Assembly);
        scene = new Scene { Log = { Strict = true } };
        scene.Take(new SceneObject("Main Camera").Add(new Camera()));
        Level.instance = new Level();
        Globals.canPressCOG = true;
    }

    /// <summary>
    /// The given day, or else today, becomes both the last played and the last clicked one, and the
    /// page opens on its year. The 40 frames let the page come to rest before a test touches it.
    /// </summary>
    private CalendarController Open(DateTime? played = null)
    {
        Globals.lastPlayedDay = Globals.lastClickedDay = played ?? clock.Now;
        scene.Clock.Hold(CalendarController.Pause);
        CalendarController.Template.Copy(null, new(1112, 0));
        Run(40);
        return CalendarController.instance!;
    }

    private void Run(int frames)
    {
        for (int i = 0; i < frames; i++) scene.RunFrame();
    }

    /// <summary>
    /// Turns a place in the world into the pointer's fractions of the view: the camera's own place
    /// gives (0.5, 0.5), and a point a quarter of the width to its right gives 0.75 across. It must
    /// be worked out anew once the camera has moved.
    /// </summary>
    private Vector2 Place(Vector2 inWorld)
        => (inWorld - CalendarController.instance!.cam!.Position) / new Vector2(Camera.Width, scene.Drawing.HalfHeight * 2)
            + new Vector2(0.5f);

    private void Tap(SceneObject item) => Tap(item.Get<Renderer>()!.Bounds.Middle);

    private void Tap(Vector2 inWorld)
    {
        scene.Pointer.Press(Place(inWorld));
        Run(2);
        scene.Pointer.Release();
        Run(1);
    }

    /// <summary>Holds the page at a free spot and pulls it up by so much, in equal steps.</summary>
    private void Pull(float up, int frames)
    {
        var from = new Vector2(0.5f, 0.1f);
        scene.Pointer.Press(from);
        Run(1);
        for (int i = 1; i <= frames; i++)
        {
            // Pull(60, 10) moves the finger 6 units in each frame; dividing by the height of the
            // view makes a fraction of that. The finger stays down at the end, and the caller
            // releases it.
            scene.Pointer.Move(from + new Vector2(0, up * i / frames / (scene.Drawing.HalfHeight * 2)));
            Run(1);
        }
    }

    /// <summary>
    /// Throws when the date is not on the page that is open, so a test must first lead to the right
    /// year.
    /// </summary>
    private static CalendarDay Day(DateTime date)
        => CalendarController.instance!.months.SelectMany(m => m.GetAll<CalendarDay>()).Single(d => d.date == date);

    /// <summary>
    /// A day without a prize picture leaves a blank at the end, which is trimmed:
    /// "day.hollow.spring".
    /// </summary>
    private static string Picture(CalendarDay day)
        => $"{day.Get<SpriteRenderer>()!.Name} {day.Object.Child("prize")!.Get<SpriteRenderer>()!.Name}".Trim();

    // ---- the page

    [Theory]
    [InlineData("2022-09-14", "2016-06-20", "5 6 7 8 9 10 11 12 >2017")]
    [InlineData("2022-09-14", "2019-03-01", "<2018 1 2 3 4 5 6 7 8 9 10 11 12 >2020")]
    [InlineData("2022-09-14", "2022-09-14", "<2021 1 2 3 4 5 6 7 8 9")]
    [InlineData("2022-12-31", "2022-12-24", "<2021 1 2 3 4 5 6 7 8 9 10 11 12")] // nothing leads into a year that has not begun
    public void A_page_holds_the_days_of_one_year_that_can_be_played(string today, string played, string expected)
    {
        clock.Now = DateTime.Parse(today);
        var items = Open(DateTime.Parse(played)).months;
        // Items without a Calendar are the arrows to other years: one at the top leads back, any
        // other leads on. A page may lack either, as 2016 has none before May.
        Assert.Equal(expected, string.Join(' ', items.Select((item, i) =>
            item.Get<Calendar>() is { } month ? $"{month.month}" : (i == 0 ? "<" : ">") + Year(item))));
        // Neighbours stand 370 apart from month to month, but 215 where one of them is an arrow.
        foreach (var (upper, lower) in items.Zip(items.Skip(1)))
            Assert.Equal(upper.Get<Calendar>() == null || lower.Get<Calendar>() == null ? 215 : 370,
                upper.LocalPosition.Y - lower.LocalPosition.Y);

        // The digits are kept from the last to the first, with the frame as the digit: 7, 1, 0, 2
        // reads 2017.
        static string Year(SceneObject arrow)
            => string.Concat(
                arrow.GetInChildren<NumberComponent>()!.sprites.Select(d => d.Get<SpriteRenderer>()!.Frame).Reverse());
    }

    [Fact]
    public void An_open_window_leaves_no_garbage()
    {
        Open();
        scene.Drawing.EachFrame = true;
        Tap(Day(new(2022, 9, 12)).Object);
        // Whatever is made once while the window opens must be over by now, since the 60 frames
        // measured below may not allocate a single byte on this thread.
        Run(300);
        Assert.NotNull(scene.Find<CalendarPopUp>());
        long before = GC.GetAllocatedBytesForCurrentThread();
        Run(60);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void An_arrow_leads_into_its_year_and_is_deaf_on_the_way()
    {
        var calendar = Open(new DateTime(2019, 12, 5));
        // Brings the arrow below December into view, and the frames after the release let the page
        // stop running.
        Pull(200, 20);
        scene.Pointer.Release();
        Run(60);
        var arrow = calendar.months[^1].Child("icon.up")!;
        Tap(arrow);
        Run(5);
        float alpha = calendar.alpha;
        Tap(arrow);
        // Had the second tap started the change again, the page would not have faded on by at
        // least 0.1 in the three frames of that tap.
        Assert.InRange(calendar.alpha, 0, alpha - 0.1f);
        Run(60);
        // A full year with an arrow at either end makes 14 items, so January is at index 1.
        Assert.Equal((CalendarController.STATE.INACTIVE, 2020, 14),
            (calendar.state, calendar.months[1].Get<Calendar>()!.year, calendar.months.Count));
        Assert.All(calendar.months.SelectMany(m => m.GetAll<SpriteRenderer>()), picture => Assert.Equal(1, picture.Alpha));
    }

    /// <summary>
    /// Finds a button in the head by its exact place among the camera's children: 150 leads to the
    /// earlier month and 172 to the later.
    /// </summary>
    private static SceneObject Head(float x)
        => CalendarController.instance!.cam!.Object.Children.Single(child => child.LocalPosition == Ui.At(x, 17));

    private bool Reads(string text) => scene.Drawing.Seen.Any(seen => seen.Who is Label label && label.Text == text);

    /// <summary>The month that fills the view.</summary>
    private static string Month()
    {
        // A month counts when its place is within 11 units of the camera's. Single throws if the
        // page rests between two months, so a test has to let it settle first.
        var calendar = CalendarController.instance!;
        var month = calendar.months.Select(item => item.Get<Calendar>()).Single(
            month => month != null && MathF.Abs(month.Position.Y - calendar.cam!.Position.Y) < 11)!;
        return $"{month.year}-{month.month:00}";
    }

    [Fact]
    public void The_arrows_in_the_head_lead_from_month_to_month_and_into_the_next_year()
    {
        Open(new DateTime(2019, 11, 5));
        var (earlier, later) = (Head(150), Head(172));
        Assert.Equal(("2019-11", true), (Month(), later.Active));
        foreach (var (arrow, month) in new[] { (later, "2019-12"), (later, "2020-01"), (earlier, "2019-12") })
        {
            Tap(arrow);
            Run(60);
            Assert.Equal(month, Month());
            // The first four signs are the year, which some label in view must show by itself.
            Assert.True(Reads(month[..4]));
        }
        Tap(Day(new(2019, 12, 16)).Object);
        Run(30);
        Assert.True(Reads("December 2019"));
    }

    [Theory]
    [InlineData(150, 15, "2018-07")]        // those that come while a year turns are none
    [InlineData(172, 5, "2019-11")]
    [InlineData(172, 60, "2022-09")]        // and no further than today
    public void Each_of_many_quick_presses_turns_a_month(float arrow, int presses, string month)
    {
        Open(new DateTime(2019, 6, 5));
        // A press takes nine frames with the pause. Fifteen steps back from June 2019 would reach
        // 2018-03, but four fall into the turn of the year and are lost, which leaves 2018-07.
        // Sixty steps forward stop at today's month after 39.
        for (int i = 0; i < presses; i++)
        {
            Tap(Head(arrow));
            Run(6);
        }
        Run(90);
        Assert.Equal(month, Month());
    }

    [Theory]
    [InlineData(6)]         // the old year still fades
    [InlineData(24)]        // the new one is not whole yet
    public void A_notch_of_the_wheel_while_a_year_turns_counts_in_the_new_one(int frames)
    {
        Open(new DateTime(2021, 1, 5));
        Tap(Head(150));
        Run(frames);
        // The press has already led from January 2021 to December 2020, and a positive notch goes
        // one month further back, to November.
        scene.Pointer.Turn(1);
        Run(120);
        Assert.Equal("2020-11", Month());
    }

    [Theory]
    [InlineData(-1, 6, 5, "2019-12")]       // brisk notches
    [InlineData(0.1f, 20, 0, "2019-04")]    // a touchpad
    [InlineData(-0.4f, 3, 1, "2019-07")]
    public void The_wheel_turns_a_month_a_notch_and_by_parts_of_it(float turn, int times, int pause, string month)
    {
        // Parts add up: 20 turns of 0.1 make two months back, to April. Three of -0.4 make 1.2
        // months forward, and the odd 0.2 turns nothing, so the page rests at July.
        Open(new DateTime(2019, 6, 5));
        for (int i = 0; i < times; i++)
        {
            scene.Pointer.Turn(turn);
            Run(1 + pause);
        }
        Run(90);
        Assert.Equal(month, Month());
    }

    [Fact]
    public void The_page_follows_the_finger_runs_on_and_springs_back()
    {
        var calendar = Open(new DateTime(2019, 6, 5));
        float start = Eye();
        Pull(60, 10);
        // The page goes up with the finger, so the camera goes down by as much.
        Assert.Equal(start - 60, Eye(), 0.1f);
        scene.Pointer.Release();
        Run(1);
        Assert.Equal(start - 60 - 6, Eye(), 0.1f);      // as fast as the last two frames
        Run(150);
        // From 6 units a frame, losing a twentieth each time, the way adds up to 6 / 0.05 = 120.
        Assert.Equal(start - 60 - 120, Eye(), 1f);      // it loses a twentieth of its speed in each frame
        scene.Pointer.Turn(1);
        Run(100);
        // The notch leads to the month above the one the page opened on. Counted from where the
        // page came to rest, 370 would end at start + 190 instead.
        Assert.Equal(start + 370, Eye(), 11f);           // a notch of the wheel is a month

        // In spite of its name, miny is the upper end of the page, so beyond it y grows. The
        // finger goes down 60 and the page follows by little more than half.
        calendar.cam!.Object.LocalPosition = new(0, calendar.miny);
        float end = calendar.miny;
        Pull(-60, 10);
        Assert.InRange(Eye(), end + 30, end + 34);      // beyond the end it is stiff
        scene.Pointer.Release();
        Run(200);
        Assert.Equal(end, Eye(), 0.1f);

        float Eye() => calendar.cam!.Object.LocalPosition.Y;
    }

    // ---- days

    [Fact]
    public void Every_day_shows_what_was_won_there()
    {
        (string Day, int? Result, string Picture)[] days =
        [
            ("2016-05-11", null, "day.hollow.spring day.egg"), ("2016-05-12", 0, "day.hollow.spring day.open"),
            ("2016-05-13", 1, "day.hollow.spring day.bronze"),
            ("2016-05-14", 2, "day.hollow.spring day.silver"), ("2016-05-15", 3, "day.lit day.gold"),
            ("2016-05-16", 4, "day.hollow.spring day.fruit"),
            ("2016-05-21", null, "day.hollow.spring"),
        ];
        // Null stands for a day with nothing saved, which is not the same as a saved 0: the first
        // shows an egg, the second an open one.
        foreach (var (day, result, _) in days)
            if (result != null) Outside.Prefs.SetInt(Globals.DayKey(DateTime.Parse(day)), result.Value);
        // Today is the 20th in the year of the first tower, so the page consists of May alone. The
        // 21st lies ahead and has no prize, and the tap on it below must open nothing.
        clock.Now = new DateTime(2016, 5, 20, 18, 0, 0);
        var month = Open().months.Single().Get<Calendar>()!;

        Assert.Equal(days.Select(d => d.Picture), days.Select(d => Picture(Day(DateTime.Parse(d.Day)))));
        Assert.Equal(31, month.days.Count);
        Assert.Equal(10, month.days.Count(d => d.Get<CalendarDay>() == null));          // before the first tower
        // 11 May 2016 is a Wednesday, so with weeks from Monday it is in the third column and the
        // third row: 2 * 28 to the right and 2 * 35 down.
        Assert.Equal(month.startPointTopLeftLocal + new Vector2(56, -70), Day(Globals.FIRST_DAY).Object.LocalPosition);
        Assert.Equal(Day(new(2016, 5, 20)).Object.LocalPosition + month.markerOffset, month.selectedDayObject.LocalPosition);
        Tap(Day(new(2016, 5, 21)).Object);
        Assert.False(CalendarPopUp.popupBeingDisplayed);
    }

    [Fact]
    public void The_window_of_a_day_shows_the_number_of_the_flag_that_was_saved()
    {
        Outside.Prefs.SetInt("220912c", 7);
        Open();
        CalendarController.instance!.ShowDay(new(2022, 9, 12), CalendarDay.DayState.RESTART);
        var number = CalendarController.instance.currentPopup!.Get<CalendarPopUp>()!.flagNumber!;
        // A saved 7 is shown as 9, two more than what is stored.
        Assert.Equal("9", string.Concat(number.sprites.Select(digit => digit.Get<SpriteRenderer>()!.Frame)));
    }

    [Fact]
    public void A_tap_opens_a_day_and_a_pull_does_not()
    {
        var calendar = Open();
        var egg = Day(new(2022, 9, 5)).Object;
        scene.Pointer.Press(Place(egg.Position + new Vector2(14, -20)));
        Run(2);
        // The finger moves 8 units while still over the egg, which is enough to make it a pull.
        scene.Pointer.Move(Place(egg.Position + new Vector2(14, -12)));
        Run(2);
        scene.Pointer.Release();
        Run(30);
        Assert.False(CalendarPopUp.popupBeingDisplayed);

        Tap(egg);
        Assert.True(CalendarPopUp.popupBeingDisplayed);
        Assert.Single(scene.FindAll<CalendarPopUp>());
        Run(30);
        // The first window is still open, so this tap may not add a second.
        Tap(Day(new(2022, 9, 12)).Position + new Vector2(5, -20));                      // looks out beside the window
        Assert.Single(scene.FindAll<CalendarPopUp>());
        calendar.currentPopup!.Get<CalendarPopUp>()!.pressedCANCEL();
        calendar.currentPopup!.Get<CalendarPopUp>()!.pressedOK();                       // too late
        Run(30);
        // Had the late OK counted, the last played day would be the 5th.
        Assert.Equal((false, false, 14), (CalendarPopUp.popupBeingDisplayed, calendar.ignoreButtons, Globals.lastPlayedDay.Day));
    }

    [Fact]
    public void The_head_hides_eggs_from_presses_too()
    {
        var calendar = Open(new DateTime(2019, 6, 5));
        var egg = Day(new(2019, 6, 12)).Object.Get<Renderer>()!;
        var betweenButtons = Ui.At(108, 17);
        // Moves the camera so that the egg lies under a free spot of the head, where no button
        // could take the tap instead.
        calendar.cam!.Object.Position = egg.Bounds.Middle - betweenButtons;
        Run(1);
        Tap(egg.Bounds.Middle);
        Assert.False(CalendarPopUp.popupBeingDisplayed);
        // With the camera 40 units higher the egg is out from under the head, and the same tap on
        // it opens the window.
        calendar.cam.Object.Position += new Vector2(0, 40);
        Run(1);
        Tap(egg.Bounds.Middle);
        Assert.True(CalendarPopUp.popupBeingDisplayed);
    }

    [Fact]
    public void Space_plays_the_day_that_is_open()
    {
        Open(new DateTime(2019, 6, 5));
        Tap(Day(new(2019, 6, 12)).Object);
        Run(30);
        Space();
        // The page was opened with the 5th as the last played day, so the 12th can come only from
        // the window that was open.
        Assert.Equal(new DateTime(2019, 6, 12), Globals.lastPlayedDay);

        void Space()
        {
            scene.Pointer.PressKey();
            // Down and up fall between two frames, and even so short a press has to count.
            scene.Pointer.Release();
            Run(3);
        }
    }

    [Fact]
    public void On_the_cover_waits_who_will_climb()
    {
        Open();
        // The character is chosen before the fade begins, and the cover has to show his portrait.
        CharacterManager.Get().currentCharacter = 5;
        CalendarController.fader!.setFadeIn(null, showLoading: true);
        Run(40);
        Assert.Equal("waffle.portrait", CalendarController.fader.loadingGraphic!.Get<SpriteRenderer>()!.Name);
        Assert.True(CalendarController.fader.loadingGraphic.Active);
    }

    [Theory]
    [InlineData("2022-09-14T23:59:58", 14)]
    [InlineData("2022-09-14T23:59:59", 15)]     // the last second belongs to the next day
    [InlineData("2022-09-15T00:00:18", 15)]     // the machine slept over it
    [InlineData("2022-09-17T20:00:00", 17)]     // and over days
    public void At_midnight_all_eggs_up_to_the_new_day_open(string now, int last)
    {
        clock.Now = new DateTime(2022, 9, 14, 23, 59, 50);
        Open();
        clock.Now = DateTime.Parse(now);
        // One frame has to do for any leap of the clock: with the 17th, the days slept over open
        // as well, while the 18th and later ones stay closed.
        Run(1);
        Assert.All(Enumerable.Range(1, 30), day => Assert.Equal(day > last, Day(new(2022, 9, day)).ignore));
    }

    [Fact]
    public void A_new_year_dawns_below_the_old_one()
    {
        clock.Now = new DateTime(2022, 12, 31, 23, 59, 50);
        var calendar = Open();
        // At maxy, the lower end, the page shows December, with no arrow below it yet. The arrow
        // tapped further down is there because the year turned while the page was open.
        calendar.cam!.Object.LocalPosition = new(0, calendar.maxy);
        clock.Now = new DateTime(2023, 1, 1, 0, 0, 1);
        Run(30);
        Tap(calendar.months[^1].Child("icon.up")!);
        Run(60);
        Assert.False(Day(new(2023, 1, 1)).ignore);
    }

    // ---- cups

    [Theory]
    [InlineData(true, "2022-09-02", "bb", 2, 1)]
    [InlineData(true, "2022-09-14", "sb gb", 4, 3)]
    [InlineData(true, "2019-02-01", "bb sb gb fb", 8, 1)]
    [InlineData(false, "2022-09-14", "fb", 2, 7)]
    [InlineData(false, "2022-08-02", "fb", 0, 0)]       // today's egg is on another page
    public void New_cups_go_to_the_present_bar_once(bool anyDate, string played, string won, int points, int from)
    {
        Prizes.AVAILABLE_ON_ANY_DATE_REMOTE_VALUE = anyDate;
        // Today moves a year ahead, so that the page of 2022 does not hold today's egg.
        if (!anyDate && points == 0) clock.Now = new DateTime(2023, 9, 14);
        Outside.Prefs.SetInt("currentCups", 11);
        Outside.Prefs.SetInt("currentLevel", 1);
        foreach (var flag in won.Split(' ')) Outside.Prefs.SetInt(flag, 1);
        Open(DateTime.Parse(played));
        // A cup is worth two points, numbered in the order bb, sb, gb, fb: bb has 1 and 2, fb has
        // 7 and 8. The animation starts at the first point of the lowest new cup, so "sb gb"
        // brings 4 points from 3 on.
        Assert.Equal((11 + points, from), (CharacterManager.Get().currentCups, Globals.playTrophyAchievedCupAnim));
        // A flag goes from 1 to 2 once its cup is counted, which keeps it from being counted
        // again; where nothing was added it stays 1.
        Assert.All(won.Split(' '), flag => Assert.Equal(points == 0 ? 1 : 2, Outside.Prefs.GetInt(flag)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Only_who_has_saved_is_warned_that_a_change_takes_him_back(bool saved)
    {
        // The key is today's date with a c, so the checkpoint belongs to the day that is open.
        if (saved) Outside.Prefs.SetInt("220914c", 3);
        PremiumCheckpoint.EnableFirstCheckpointMode();
        Open();
        Assert.Equal(saved, scene.FindAll<Label>().Exists(label => label.Text == Texts.Get("checkpoints.back.flag")));
    }

    [Fact]
    public void A_new_cup_hatches_while_the_game_stands_still()
    {
        PlayerPrefsUtil.SetInt("220910", 4);
        Globals.ChangeDayToPlayTrophyAchieved(new(2022, 9, 10));
        Globals.playTrophyAchievedAnim = 4;
        Open(new(2022, 9, 10));
        var day = Day(new(2022, 9, 10));
        // Forty frames after the calendar came the prize is still a rock. Open holds the scene's
        // clock, so the hatching has to go on by frames while the level is paused.
        Assert.StartsWith("day.lit day.rock", Picture(day));
        Run(100);
        Assert.Equal("day.lit day.fruit", Picture(day));
        Assert.Equal(0, Globals.playTrophyAchievedAnim);
    }

    [Theory]
    [InlineData("3333333", "GOLDEN_MILE")]                          // no day follows that could see the row
    [InlineData("33333330", "GOING_FOR_GOLD")]
    [InlineData("3334-4443", "GOING_FOR_GOLD")]                     // a day that nobody can play does not end a row
    [InlineData("33323333333", "")]
    [InlineData("34444444-", "GOING_FOR_GOLD FRUIT_BASKET")]
    [InlineData("444", "GOLDEN_MILE FRUIT_SALAD")]
    [InlineData("44-", "")]
    public void Rows_of_good_days_are_remembered(string results, string achievements)
    {
        var feats = new MonthFeats();
        // Seven good days earn GOING_FOR_GOLD when a further day is counted, so seven at the end
        // earn nothing for the row. A '-' keeps a row going and can be that further day, as the
        // seven 4s before it show, but it costs the feats of a whole month: "444" earns two and
        // "44-" none.
        foreach (var result in results) feats.Count(result == '-' ? null : result - '0');
        feats.EndMonth();
        // The names come in the order of the enum, not in that in which they were earned.
        Assert.Equal(achievements, string.Join(' ', Enum.GetValues<Achievements.ACHIEVEMENT>()
            .Where(a => a < Achievements.ACHIEVEMENT.MAX && Achievements.IsAchievementPrefsActive(a))));
    }
}
