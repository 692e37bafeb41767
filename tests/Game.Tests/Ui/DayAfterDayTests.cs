/*
 * Drives the real game through its scene as a player would, with fixed dates and a stopped clock
 * for the calendar. Launch builds a fresh scene and Start goes on from there into the tower with
 * all explanations done; both have to come before any other helper. Run and Until move the frames,
 * Tap and Press give the input, and OpenCalendar, Play and LeaveCalendar join these to whole
 * steps. Climb and CarryTo bring the climber up the tower. The tests then check what a launch, a
 * calendar visit or a restart keeps of tower, place and prizes.
 */
using Plinder.Chunks;

namespace Plinder.Tests;

/// <summary>Play, win, look, play another day: the round that a player makes, in the real level.</summary>
public partial class DayAfterDayTests
{
    /// <summary>
    /// The saved keys are made of these dates: "220914" for today and "220906" for the other day.
    /// Today is at noon, so comparisons with a day of the calendar have to drop the time.
    /// </summary>
    private static readonly DateTime today = new(2022, 9, 14, 12, 0, 0), other = new(2022, 9, 6);
    private Scene scene = null!;

    /// <summary>The program starts, with what it saved the last time.</summary>
    private void Launch(string? first, string? saved = null, string[]? cloud = null, bool announce = false)
    {
        // Comes first, since everything below sets up static state that a reset would wipe out
        // again.
        Statics.Reset();
        Outside.Clock = new StoppedClock(today);
        // Without a file the preferences stay as the reset has left them. With the same file a
        // second launch finds what the first one saved with SaveNow.
        if (saved != null) Outside.Prefs = new Preferences(saved);
        Outside.Prefs.SetInt("sfx enabled", 0);
        Outside.Prefs.SetInt("music enabled", 0);
        Outside.CloudSlots = cloud ?? [];
        // Normally the special characters count as introduced, so that their presents do not come
        // before the one a test waits for.
        if (!announce) SpecialCharactersPopup.SetDone();
        scene = new Scene { Log = { Strict = true, Write = _ => { } } };
        Game.Start(scene, first);
    }

    /// <summary>Straight into the tower, as somebody to whom all has been explained.</summary>
    private void Start()
    {
        // Launch resets the statics, so the tutorials and the question about checkpoints can be
        // turned off only after it.
        Launch(LevelScene.Name);
        TutorialSystem.SetAllTutorialsCompleted(true);
        PremiumCheckpoint.DisableFirstCheckpointMode();
        Until(() => Globals.canPressCOG);
    }

    private void Run(int frames)
    {
        for (int i = 0; i < frames; i++) scene.RunFrame();
    }

    /// <summary>
    /// Asks before it runs a frame, so a condition that holds already costs no time. The limit is
    /// in frames, 60 for a second: the usual 10 seconds are 600 frames, however fast the machine
    /// is.
    /// </summary>
    private void Until(Func<bool> test, int seconds = 10)
    {
        for (int frames = 0; !test(); frames++)
        {
            if (frames == 60 * seconds) throw new TimeoutException($"not within {seconds} seconds");
            scene.RunFrame();
        }
    }

    /// <summary>The mouse comes to it, by what is seen, and presses.</summary>
    private void Tap(SceneObject item)
    {
        // The last camera is taken: the calendar's when it lies over the level, otherwise the
        // level's.
        var camera = scene.Drawing.Cameras[^1];
        var middle = item.GetInChildren<Renderer>()!.Bounds.Middle - camera.Position;
        // The pointer counts from 0 to 1 over the view with the middle at 0.5. Something a quarter
        // of the width right of the camera is at 0.25 + 0.5 = 0.75.
        var place = middle / new Vector2(Camera.Width, camera.HalfHeight * 2) + new Vector2(0.5f);
        // The pointer arrives a frame before it presses, so that the item is found under it first.
        scene.Pointer.Move(place);
        Run(1);
        scene.Pointer.Press(place);
        Run(2);
        scene.Pointer.Release();
        Run(1);
    }

    private void OpenCalendar()
    {
        Tap(IngameCog.instance!.Object);
        // The cog is blocked while the calendar comes in, so both together mean that it has
        // arrived. The frames after that let the eggs and the bar settle.
        Until(() => CalendarController.instance != null && Globals.canPressCOG);
        Run(40);
    }

    /// <summary>
    /// Returns in the first frame without a calendar, while the cog may still be blocked;
    /// LeaveCalendar waits for that too. Tests of the moment in between need this one.
    /// </summary>
    private void VisitCalendar()
    {
        OpenCalendar();
        scene.Pointer.PressBack();
        Until(() => CalendarController.instance == null);
    }

    /// <summary>
    /// Finds the day among the loaded months only, and fails if it is missing or there twice.
    /// </summary>
    private static CalendarDay Day(DateTime date)
        => CalendarController.instance!.months.SelectMany(m => m.GetAll<CalendarDay>()).Single(d => d.date == date.Date);

    /// <summary>
    /// Opens the day's window and presses the button in it. The calendar has to be open and
    /// settled.
    /// </summary>
    private void Play(DateTime date, string button = "icon.play")
    {
        Tap(Day(date).Object);
        Run(40);
        Tap(CalendarController.instance!.currentPopup!.Child(button)!);
        Until(() => CalendarController.instance == null);
        IngameCog.instance!.PressCog();                 // too early: the wall is still open by half
        // The wall has opened when both the cog and the player take input again. The press before
        // this was too early, so no calendar may have come of it.
        Until(() => Globals.canPressCOG && Player.instance!.AllowInput);
        Assert.Null(CalendarController.instance);
    }

    /// <summary>
    /// The names of the pieces from first to last, as one text: two towers are the same if these
    /// are.
    /// </summary>
    private static string Tower() => string.Join(' ', Level.instance!.levelChunks.Select(c => c.name));

    /// <summary>A press that is meant for no button.</summary>
    private void Press()
    {
        // Down and up within one frame, at a place in the lower half of the view; the three frames
        // after it let the press take effect.
        scene.Pointer.Press(0.5f, 0.25f);
        scene.Pointer.Release();
        Run(3);
    }

    /// <summary>The climber finds his own way, hears what the prince has to say, and opens each chest.</summary>
    private void Climb(Func<bool> until)
    {
        // First a way is searched that makes the condition true, then that way is played in the
        // scene. If none is found the climber's own explanation becomes the message of the
        // failure.
        var rig = new DayRig(scene) { Until = until };
        var climb = Climber.Find(rig);
        Assert.True(climb.Arrives, climb.Trouble);
        Assert.True(climb.Witness!.Replay(rig, allFruit: false));
    }

    /// <summary>Sets him down on the highest floor of the piece below this one, as far from the walls as can be.</summary>
    private void CarryTo(TileMap chunk)
    {
        var (level, player) = (Level.instance!, Player.instance!);
        // The highest tile wins, and among tiles of equal height the one nearest to 104, the
        // middle of the shaft. Of two at 40 and 96 the second is taken, as -8 is more than -64.
        // The piece must not be the first of the tower, since the one below it is used.
        var floor = level.chunks[level.chunks.IndexOf(chunk) - 1].Object.GetAll<AutoTile>(alsoInactive: true)
            .MaxBy(tile => (tile.Position.Y, -MathF.Abs(tile.Position.X - 104)))!;
        player.Position = floor.Position + new Vector2(8, 9);
        // He must not bring along the speed he had elsewhere, and the camera has to go with him,
        // or he would stand outside the view.
        player.ClearVelocity();
        GameCamera.instance!.PlaceBelow(player.Position.Y);
        Run(2);
    }

    /// <summary>
    /// All that a new player does, by presses alone. Between the checkpoints that matter he is carried, and nothing hurts
    /// him: whether each piece can be climbed is asked elsewhere.
    /// </summary>
    [Fact]
    public void From_launch_to_trophy_to_another_day_and_on_after_a_restart()
    {
        var folder = Directory.CreateTempSubdirectory();
        var saved = Path.Combine(folder.FullName, "saved.json");
        Launch(null, saved);
        Until(() => TitleScreen.instance is { ready: true });
        Tap(scene.Find<CalendarPopUpCheckGDPR>()!.Object.Child("icon.tick")!);
        Until(() => !CalendarPopUp.popupBeingDisplayed);
        Press();
        Until(() => scene.Name == LevelScene.Name && Globals.canPressCOG);
        // Kept to show later that another day has another tower and that the restart builds the
        // same one again.
        var (tower, player) = (Tower(), Player.instance!);
        Press();
        Assert.True(player.firstJump);

        // The first flag: the prince explains while the chest waits, and a death leads back there.
        var room = Level.checkpoints[1].tilemap!.Object.GetInChildren<TwoChests>(alsoInactive: true)!;
        player.invulnerable = true;
        CarryTo(Level.checkpoints[1].tilemap!);
        // The search ends in the room beside the shaft with the prince already speaking.
        Climb(() => DialogManager.IsActive && player.Position.X > Level.MAX_X_INSIDE_MAIN_PATH);
        Run(120);
        Assert.False(room.fruitChest.isOpened);
        Climb(() => Level.GetCurrentCheckpointIndex() == 1 && player.Position.Y > room.Position.Y + 150);
        // He must be able to die again, or the death below would prove nothing about the flag.
        player.invulnerable = false;
        player.StartDeath(true);
        Until(() => player is { dying: false, respawning: false });
        Assert.Equal(Level.checkpoints[1].height + Level.LEVEL_OFFSET, player.Position.Y, 40f);

        // Two cups on the way, the third one at the top.
        player.invulnerable = true;
        int[] withCups = [Globals.BRONZE_TROPHY_AT, Globals.SILVER_TROPHY_AT];
        var chunks = Level.instance!.chunks;
        // The pieces with the bronze and the silver cup, then the last piece of the tower for the
        // gold one.
        var goals = withCups.Select(number => chunks.Find(c => c.checkpointNum == number)!).Append(chunks[^1]);
        // The number of the goal is also the number of cups he has before it: 0, 1 and 2. Each
        // climb must raise the saved result by just one.
        foreach (var (result, chunk) in goals.Index())
        {
            CarryTo(chunk);
            Assert.Equal(result, Outside.Prefs.GetInt("220914"));
            Climb(() => Outside.Prefs.GetInt("220914") == result + 1);
        }
        Until(() => FireworksManager.instance!.ready);
        // Read now, because the tower is gone once another day is played; after the restart he
        // must stand at this height.
        var flag = Level.checkpoints[Level.GetCurrentCheckpointIndex()].height + Level.LEVEL_OFFSET;
        Press();

        Until(() => CalendarController.instance != null && Globals.canPressCOG);
        Run(40);
        Tap(scene.Find<CalendarPopUpCheckpointMode>()!.Object.Child("icon.chest")!);
        Until(() => Day(today).Object.Child("prize")!.Get<SpriteRenderer>()!.Name == "day.gold");
        OpenPresent();
        Play(other);
        // The default of -1 tells an unknown day from one that was entered and has no cup: 0 means
        // that entering alone has saved it.
        Assert.Equal(("220906", 0), (Globals.getLastPlayedDayStr(), Outside.Prefs.GetInt("220906", -1)));
        var otherTower = Tower();
        Assert.NotEqual(tower, otherTower);

        Outside.Prefs.SaveNow();
        Launch(null, saved);
        Run(60);
        Press();                                        // he knows the intro
        Until(() => TitleScreen.instance is { ready: true });
        Press();
        Until(() => scene.Name == LevelScene.Name && Globals.canPressCOG);
        // The tower is the day's, so it comes out the same after a restart, and he goes on from
        // his last flag.
        Assert.Equal(tower, Tower());
        Assert.Equal(flag, Player.instance!.Position.Y, 40f);
        Assert.InRange(Speedrun.GetCurrentTime(today), 1, 3600);        // the flag's, from which the stopwatch goes on
        OpenCalendar();
        // The first cups fill one bar of eight. Eight after the restart means that they were
        // neither lost nor counted a second time.
        Assert.Equal((CalendarPopUp.PRIZE.GOLD, 8), (Day(today).prize, CharacterManager.Get().currentCups));
        Play(other);
        Assert.Equal(otherTower, Tower());
        Outside.Prefs.SaveNow();
        folder.Delete(recursive: true);
    }

    [Fact]
    public void Space_leads_from_the_calendar_back_to_where_he_stood()
    {
        Start();
        var (level, place) = (Level.instance, Player.instance!.Position.Y);
        OpenCalendar();
        PressKey();
        Until(() => CalendarController.instance == null);
        // The same level object, not one built alike: the tower was merely paused.
        Assert.Equal((level, place), (Level.instance, Player.instance!.Position.Y));
    }

    [Fact]
    public void Who_has_a_flag_goes_on_there_or_starts_again_if_he_says_so_twice()
    {
        Start();
        var flag = Level.checkpoints[3].height + Level.LEVEL_OFFSET;
        Level.instance!.unlockCheckpoint(flag);
        OpenCalendar();
        // He has not climbed to the flag, so standing there afterwards shows that playing today
        // again starts from the saved checkpoint.
        Play(today);
        Assert.Equal(flag, Player.instance!.Position.Y, 40f);
        OpenCalendar();
        Tap(Day(today).Object);
        Run(40);
        // Each of these must close the question alone and leave the day's window, with the flag
        // still saved. That is why one popup is expected afterwards.
        Action[] refusals =
        [
            () => Tap(Window.Child("icon.flag")!),
            () => scene.Pointer.PressKey(),
            () => scene.Pointer.PressBack(),
        ];
        foreach (var refuse in refusals)
        {
            Tap(Window.Child("icon.again")!);
            Run(40);
            Assert.True(Shows(Texts.Get("restart.text")));
            refuse();
            // The key and the back button are only pressed in the list above, so they are let go
            // here.
            scene.Pointer.Release();
            Run(80);
            Assert.Equal((true, 1), (Outside.Prefs.HasKey("220914c"), scene.FindAll<CalendarPopUp>().Count));
            Assert.False(Shows(Texts.Get("restart.text")));
        }
        Tap(Window.Child("icon.again")!);
        Run(40);
        // The second press on the same button is the consent. It drops the saved flag, and he
        // begins at the bottom.
        Tap(Window.Child("icon.again")!);
        Until(() => CalendarController.instance == null);
        Until(() => Globals.canPressCOG && Player.instance!.AllowInput);
        Assert.InRange(Player.instance!.Position.Y, Level.MIN_Y_POS - 20, Level.MIN_Y_POS + 100);
        PlayerPrefsUtil.Save();
        Assert.Equal((false, 0), (Outside.Prefs.HasKey("220914c"), Level.GetCurrentCheckpointIndex()));
    }

    [Theory]
    [InlineData(0, PremiumCheckpoint.MODE.FREE, true)]
    [InlineData(1, PremiumCheckpoint.MODE.AUTO, true)]
    [InlineData(2, PremiumCheckpoint.MODE.FRUIT, false)]
    public void The_first_pause_keeps_the_climb_unless_chests_shall_cost_fruit(int row, PremiumCheckpoint.MODE mode, bool kept)
    {
        Start();
        // Start has turned the question off, so it is turned on again for this test.
        PremiumCheckpoint.EnableFirstCheckpointMode();
        var level = Level.instance;
        Press();
        OpenCalendar();
        Assert.True(Shows(Texts.Get("checkpoints.back.ground")));
        // The rows have no names of their own; the place among the children called "text" tells
        // them apart, in the order of the test's cases.
        Tap(scene.Find<CalendarPopUpCheckpointMode>()!.Object.Children.Where(child => child.Name == "text").ElementAt(row));
        Until(() => !CalendarPopUp.popupBeingDisplayed);
        Tap(CalendarController.instance!.cam!.Object.Child("icon.set")!);
        Run(30);
        string[] signs = ["icon.chest", "icon.flag", "fruit.cherry"];
        Assert.NotNull(Window.Child(signs[row]));                   // the settings show what he chose
        scene.Pointer.PressBack();
        Run(30);
        LeaveCalendar();
        // Just the choice of fruit needs other pieces, so it alone gives a new level object; the
        // other two keep the tower he was in.
        Assert.Equal((mode, kept), (PremiumCheckpoint.CURRENT_MODE, Level.instance == level));
    }

    [Fact]
    public void The_settings_lead_to_the_ways_of_saving_and_no_press_beside_them_closes_a_window()
    {
        Start();
        OpenCalendar();
        Tap(CalendarController.instance!.cam!.Object.Child("icon.set")!);
        Run(30);
        PressAt(0.4f, 0.45f);           // the row's name
        Run(40);
        Assert.NotNull(scene.Find<CalendarPopUpCheckpointMode>());
        // Close to the left edge and beside the window, where a press must do nothing.
        PressAt(0.03f, 0.5f);
        Run(30);
        Assert.NotNull(scene.Find<CalendarPopUpCheckpointMode>());

        void PressAt(float x, float y)
        {
            scene.Pointer.Press(x, y);
            scene.Pointer.Release();
            Run(3);
        }
    }

    [Fact]
    public void After_the_calendar_he_climbs_on_as_soon_as_the_wall_is_open()
    {
        Start();
        VisitCalendar();
        int steps = scene.Clock.Steps;
        // The climb goes on while the wall is still opening: the clock takes a step within a
        // second, and at that moment the cog is not yet free.
        Until(() => scene.Clock.Steps > steps, seconds: 1);
        Assert.False(Globals.canPressCOG);
    }

    [Fact]
    public void Who_pauses_again_as_soon_as_he_can_has_a_tower_that_stays_paused()
    {
        Start();
        VisitCalendar();
        // The earliest moment at which he can pause again. What is left of the first calendar's
        // leaving must not start the clock under the second one.
        Until(() => Globals.canPressCOG);
        scene.Pointer.PressBack();
        Until(() => CalendarController.instance != null);
        int steps = scene.Clock.Steps;
        Run(60);
        Assert.Equal(steps, scene.Clock.Steps);
    }

    /// <summary>Without a flag all that he has is where he stands.</summary>
    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void Play_in_the_window_of_his_own_tower_goes_on_where_he_stands(bool olderTower, bool byKey)
    {
        Start();
        if (olderTower)
        {
            OpenCalendar();
            Play(other);
        }
        // The first jump, after which he has a climb that could be lost.
        Press();
        var level = Level.instance!;
        CarryTo(level.chunks[20]);
        var place = Player.instance!.Position;
        OpenCalendar();
        Tap(Day(Globals.lastPlayedDay).Object);
        Run(40);
        if (byKey) PressKey();
        else Tap(Window.Child("icon.play")!);
        Until(() => CalendarController.instance == null);
        // Without a flag a rebuilt tower would put him back at the bottom, so both the object and
        // his height must be the same.
        Assert.Same(level, Level.instance);
        Assert.Equal(place.Y, Player.instance!.Position.Y, 20f);
    }

    /// <summary>There he can share his cup and begin again; so he can in the day's window.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Play_leads_from_the_calendar_back_to_a_finished_top(bool byWindow)
    {
        Start();
        Press();
        var level = Level.instance!;
        CarryTo(level.chunks[^1]);
        Until(() => scene.Find<Trophy>() != null);
        // The cup is touched directly, so that no climb has to be found for the last piece.
        scene.Find<Trophy>()!.Touched(Player.instance!);
        Until(() => FireworksManager.instance!.ready);
        OpenCalendar();
        OpenPresent();
        // The day's window builds the tower anew at once. The small button leads back to the
        // finished top as it was, and there the restart button begins again; both ways end at the
        // bottom of a new level.
        if (byWindow) Play(today);
        else
        {
            Tap(CalendarController.instance!.cam!.Object.Child("icon.play.small")!);
            Until(() => CalendarController.instance == null && Globals.canPressCOG);
            Assert.Same(level, Level.instance);
            Tap(scene.Find<RestartButtonSpeedrun>()!.Object.Child("icon.again")!);
            Until(() => Globals.canPressCOG);
        }
        Assert.NotSame(level, Level.instance);
        Assert.InRange(Player.instance!.Position.Y, Level.MIN_Y_POS - 20, Level.MIN_Y_POS + 100);
    }

    [Theory]
    [InlineData(-8)]
    [InlineData(20)]
    public void Every_tower_that_he_has_entered_is_a_cracked_egg_also_one_before_its_day(int days)
    {
        // 8 days back is the 6th of September, 20 days on is the 4th of October, a day that has
        // not come yet.
        var entered = today.AddDays(days);
        Launch(null);
        // Starts the level a second time in the same scene, now with the day given, as the launch
        // itself always begins without one.
        Game.Start(scene, LevelScene.Name, entered);
        Until(() => Globals.canPressCOG);
        PremiumCheckpoint.DisableFirstCheckpointMode();
        OpenCalendar();
        Assert.Equal("day.open", Day(entered).Object.Child("prize")!.Get<SpriteRenderer>()!.Name);
    }

    private void LeaveCalendar()
    {
        // Waits for the cog as well, so the level is ready for the next step when this returns.
        scene.Pointer.PressBack();
        Until(() => CalendarController.instance == null && Globals.canPressCOG);
    }

    /// <summary>He has pressed it while the calendar was on its way, and lets go when it is there.</summary>
    [Theory]
    [InlineData("camera")]
    [InlineData("cog")]
    public void A_button_of_the_level_does_nothing_over_the_calendar(string button)
    {
        Start();
        var item = button == "cog" ? IngameCog.instance!.Object : IngameUI.instance!.shareScreenButton!.Object;
        scene.Pointer.PressBack();
        Run(5);
        // The button hangs at the camera, so its local position is used as it is, where Tap has to
        // take off the camera's. The press comes five frames after the back key and is held until
        // the calendar is there.
        scene.Pointer.Press(item.LocalPosition / new Vector2(Camera.Width, scene.Drawing.HalfHeight * 2) + new Vector2(0.5f));
        Until(() => CalendarController.instance != null && Globals.canPressCOG);
        scene.Pointer.Release();
        Run(60);
        // A button that still answered would open a second calendar or a selfie over the first.
        Assert.Single(scene.FindAll<CalendarController>());
        LeaveCalendar();
    }

    [Fact]
    public void A_finger_finds_the_cog_while_he_climbs()
    {
        Start();
        Press();
        var cog = IngameCog.instance!.Object;
        // The buttons fade while he climbs. The press is made when each part has lost over a third
        // of its strength, to show that a faint cog still works.
        Until(() => cog.GetAll<SpriteRenderer>().TrueForAll(picture => picture.Alpha < 0.65f));
        scene.Pointer.Press(cog.LocalPosition / new Vector2(Camera.Width, scene.Drawing.HalfHeight * 2) + new Vector2(0.5f));
        scene.Pointer.Release();
        Run(30);
        Assert.True(AndroidBackButton.showingCalendar);
    }

    [Fact]
    public void A_calendar_that_is_leaving_takes_no_press()
    {
        Start();
        OpenCalendar();
        scene.Pointer.PressBack();
        Run(5);
        Tap(Day(other).Object);
        // Also asked for directly, so the refusal does not hang on whether the tap has hit the
        // egg.
        CalendarController.instance!.showPopUpInfo();
        Assert.Empty(scene.FindAll<CalendarPopUp>());
    }

    [Fact]
    public void A_day_that_was_only_looked_at_does_not_become_the_tower()
    {
        Start();
        OpenCalendar();
        // Puts the fields as if another day had been looked at, and asks for a rebuild, which is
        // when a wrong day would be taken for the tower.
        Globals.lastPlayedDay = Globals.lastClickedDay = new DateTime(2020, 3, 2);
        Globals.FORCE_LEVEL_RELOAD = true;
        LeaveCalendar();
        var tower = Tower();
        OpenCalendar();
        Globals.lastClickedDay = Globals.PLINDER_DATE;      // as its window leaves it; that tower is made by hand
        Globals.FORCE_LEVEL_RELOAD = true;
        LeaveCalendar();
        // Both rebuilds must give the same tower, although a different day was clicked before
        // each.
        Assert.Equal(tower, Tower());
    }

    [Fact]
    public void He_stands_and_listens_while_the_prince_explains()
    {
        Start();
        var player = Player.instance!;
        DialogManager.Instance!.StartDialog(Dialogs.FirstCheckpoint);
        Run(60);
        var place = player.Position;
        Run(120);
        Assert.Equal(place, player.Position);
        // Leaves the dialog by pressing, with a limit, so that one that never ended would fail the
        // test instead of holding it up.
        for (int presses = 0; DialogManager.IsActive && presses < 100; presses++) Press();
        Run(10);
        Assert.NotEqual(place.X, player.Position.X);
    }

    [Fact]
    public void Who_jumps_into_the_room_lands_before_the_prince_speaks_and_then_runs_on_to_the_chest()
    {
        Start();
        // Start marks every tutorial as done, so this one is opened again, or the prince would not
        // speak.
        TutorialSystem.SetFirstCheckpointCompleted(false);
        var player = Player.instance!;
        player.Position = new Vector2(140, Level.checkpoints[1].height + Level.LEVEL_OFFSET);
        GameCamera.instance!.PlaceBelow(player.Position.Y);
        // The wall of the shaft is at 208: he jumps just before it and again inside the room, to
        // be in the air when he comes near the prince.
        Until(() => player.Position.X > 196);
        Press();
        Until(() => player.Position.X > 228);
        Press();
        Until(() => DialogManager.IsActive);
        // The dialog stops him, so it must not begin before he has ground under him.
        Assert.True(player.bottomColliding);
        for (int presses = 0; DialogManager.IsActive && presses < 100; presses++) Press();
        Until(TutorialSystem.GetFirstCheckpointCompleted);
    }

    [Fact]
    public void The_prince_hides_neither_chest_nor_hero_in_any_language()
    {
        Start();
        TutorialSystem.SetFirstCheckpointCompleted(false);
        var room = Level.checkpoints[1].tilemap!.Object.GetInChildren<TwoChests>(alsoInactive: true)!;
        Player.instance!.Position = new Vector2(180, Level.checkpoints[1].height + Level.LEVEL_OFFSET);
        GameCamera.instance!.PlaceBelow(Player.instance.Position.Y);
        Until(() => DialogManager.IsActive);
        var hero = Area.Around(Player.instance.Position, new(20));
        // Tries the languages that have texts, because the size of the box depends on the length
        // of the words.
        foreach (var language in Texts.Written.Where(Texts.Has))
        {
            Languages.ChangeLanguage(language);
            DialogManager.Instance!.StartDialog(Dialogs.FirstCheckpoint);
            // Holds the level's clock, so he stays at the place that was measured while the box
            // and the prince take theirs.
            scene.Clock.Hold(this);
            Run(90);
            var box = DialogManager.Instance.Object.GetInChildren<Panel>()!.Bounds;
            var prince = DialogManager.GetSpeakerTransform()!.GetInChildren<Renderer>()!.Bounds;
            foreach (var thing in new[] { hero, room.fruitChest.Picture.Bounds })
                Assert.False(thing.Meets(box) || thing.Meets(prince), $"{language}: {thing} is hidden");
        }
    }

    [Fact]
    public void A_selfie_over_a_tower_that_is_built_anew_leaves_the_next_one_its_camera()
    {
        Start();
        // The first round restarts the tower with a selfie open. The second opens one in the new
        // tower, which fails if the old selfie has kept hold of the camera.
        for (int i = 0; i < 2; i++)
        {
            Tap(IngameUI.instance!.shareScreenButton!.Object);
            Run(40);
            Assert.True(IngameUI.instance.shareScreenButton.IsOpen());
            Level.Restart();
            // Until asks before it runs a frame, so one frame is given for the restart to begin.
            Run(1);
            Until(() => Globals.canPressCOG);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]      // the checkpoints were changed meanwhile
    public void The_back_key_closes_window_and_calendar(bool rebuilt)
    {
        Start();
        var level = Level.instance;
        OpenCalendar();
        Tap(Day(today).Object);
        Run(40);
        Back();
        Assert.Equal((false, true), (CalendarPopUp.popupBeingDisplayed, CalendarController.instance != null));
        // Stands for a change of the checkpoints: with it set, leaving the calendar builds a new
        // tower.
        Globals.FORCE_LEVEL_RELOAD = rebuilt;
        int time = scene.Clock.Steps;
        // The second press comes 20 frames after the first, while the calendar may still be
        // leaving. Afterwards the level must run and take input all the same.
        Back();
        Back();
        Until(() => CalendarController.instance == null && Globals.canPressCOG);
        Run(30);
        Assert.Equal((!rebuilt, true, true), (Level.instance == level, Player.instance!.AllowInput, scene.Clock.Steps > time));

        void Back()
        {
            scene.Pointer.PressBack();
            Run(20);
        }
    }
}
