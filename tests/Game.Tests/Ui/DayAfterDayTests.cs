namespace Plinder.Tests;

/// <summary>Play, win, look, play another day: the round that a player makes, in the real level.</summary>
public class DayAfterDayTests
{
    private static readonly DateTime today = new(2022, 9, 14, 12, 0, 0), other = new(2022, 9, 6);
    private Scene scene = null!;

    /// <summary>The program starts, with what it saved the last time.</summary>
    private void Start(string? saved = null)
    {
        Statics.Reset();
        Outside.Clock = new StoppedClock(today);
        if (saved != null) Outside.Prefs = new Preferences(saved);
        Outside.Prefs.SetInt("sfx enabled", 0);
        Outside.Prefs.SetInt("music enabled", 0);
        Outside.Prefs.SetInt(PremiumCheckpoint.CHECK_FIRST_PREMIUM_KEY, 0);
        scene = new Scene { Log = { Strict = true, Write = _ => { } } };
        TutorialSystem.SetAllTutorialsCompleted(true);      // nobody stops him to explain
        Game.Start(scene, LevelScene.Name);
        Until(() => Globals.canPressCOG);
    }

    private void Run(int frames)
    {
        for (int i = 0; i < frames; i++) scene.RunFrame();
    }

    private void Until(Func<bool> test)
    {
        for (int frames = 0; !test(); frames++)
        {
            if (frames == 600) throw new TimeoutException("not within ten seconds");
            scene.RunFrame();
        }
    }

    /// <summary>A finger finds it by what is seen.</summary>
    private void Tap(SceneObject item)
    {
        var camera = scene.Drawing.Cameras[^1];
        var middle = item.GetInChildren<Renderer>()!.Bounds.Middle - camera.Position;
        scene.Pointer.Press(middle / new Vector2(Camera.Width, camera.HalfHeight * 2) + new Vector2(0.5f));
        Run(2);
        scene.Pointer.Release();
        Run(1);
    }

    private void OpenCalendar()
    {
        Tap(IngameCog.instance!.Object);
        Until(() => CalendarController.instance != null && Globals.canPressCOG);
        Run(40);
    }

    private static CalendarDay Day(DateTime date)
        => CalendarController.instance!.months.SelectMany(m => m.GetAll<CalendarDay>()).Single(d => d.date == date.Date);

    private void Play(DateTime date, string button = "icon.play")
    {
        Tap(Day(date).Object);
        Run(40);
        Tap(CalendarController.instance!.currentPopup!.Child(button)!);
        Until(() => CalendarController.instance == null);
        IngameCog.instance!.PressCog();                 // too early: the wall is still open by half
        Until(() => Globals.canPressCOG && Player.instance!.AllowInput);
        Assert.Null(CalendarController.instance);
    }

    private static string Tower() => string.Join(' ', Level.instance!.levelChunks.Select(c => c.name));

    [Fact]
    public void A_cup_is_won_seen_and_kept_and_every_day_has_its_own_tower()
    {
        var folder = Directory.CreateTempSubdirectory();
        var saved = Path.Combine(folder.FullName, "saved.json");
        Start(saved);
        var tower = Tower();
        var bronze = scene.FindAll<CheckpointCounter>(alsoInactive: true).Single(c => c.CheckpointNumber == Globals.BRONZE_TROPHY_AT);
        Player.instance!.Position = bronze.Position;
        Until(() => Outside.Prefs.GetInt("220914") == 1);
        OpenCalendar();
        Until(() => Day(today).Object.Child("prize")!.Get<SpriteRenderer>()!.Name == "day.bronze");
        Assert.Equal((2, 8), (Outside.Prefs.GetInt("bb"), CharacterManager.instance.currentCups));

        Play(other);
        Assert.Equal(("220906", 0), (Globals.getLastPlayedDayStr(), Outside.Prefs.GetInt("220906", -1)));
        Until(() => scene.Clock.Runs && Player.instance!.AllowInput);
        var otherTower = Tower();
        Assert.NotEqual(tower, otherTower);

        Outside.Prefs.SaveNow();
        Start(saved);
        Assert.Equal(tower, Tower());
        OpenCalendar();
        Assert.Equal((CalendarPopUp.PRIZE.BROWN, 8), (Day(today).prize, CharacterManager.instance.currentCups));
        Play(other);
        Assert.Equal(otherTower, Tower());
        Outside.Prefs.SaveNow();
        folder.Delete(recursive: true);
    }

    [Fact]
    public void Who_has_a_flag_goes_on_there_or_starts_again()
    {
        Start();
        var flag = Level.checkpoints[3].height + Level.LEVEL_OFFSET;
        Level.instance!.unlockCheckpoint(flag);
        OpenCalendar();
        Play(today);
        Assert.Equal(flag, Player.instance!.Position.Y, 40f);
        OpenCalendar();
        Play(today, "icon.again");
        Assert.InRange(Player.instance!.Position.Y, Level.MIN_Y_POS - 20, Level.MIN_Y_POS + 100);
        PlayerPrefsUtil.Save();
        Assert.Equal((false, 0), (Outside.Prefs.HasKey("220914c"), Level.GetCurrentCheckpointIndex()));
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
        Globals.FORCE_LEVEL_RELOAD = rebuilt;
        int time = scene.Clock.Steps;
        Back();
        Back();
        Until(() => CalendarController.instance == null && Globals.canPressCOG);
        Assert.Equal((!rebuilt, true, true), (Level.instance == level, Player.instance!.AllowInput, scene.Clock.Steps > time));

        void Back()
        {
            scene.Pointer.PressBack();
            Run(20);
        }
    }
}
