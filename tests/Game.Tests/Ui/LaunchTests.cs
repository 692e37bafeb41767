/*
 * Plays the way from the intro over the title and its windows into the tower, with a stopped clock
 * and simulated input. The constructor resets the static state and sets up a player who has
 * accepted the terms. A test then changes what it needs in Outside, calls Game.Start and moves on
 * with Run, Tap, Space and SecondsUntil. Time passes only through frames, 60 to the second, so the
 * ranges checked do not depend on the speed of the machine.
 */
namespace Plinder.Tests;

/// <summary>From the start of the program into today's tower, as a player gets there.</summary>
public class LaunchTests
{
    private readonly Scene scene;

    public LaunchTests()
    {
        // Statics outlive a single test, so they are reset before each one. It comes first so that
        // it cannot undo the Outside values set below.
        Statics.Reset();
        Outside.Clock = new StoppedClock(new DateTime(2022, 9, 14, 22, 5, 30));
        Outside.Prefs.SetInt("sfx enabled", 0);
        // Consent is given by default. Tests that want the consent window delete this key before
        // Game.Start.
        Outside.Prefs.SetInt(GDPR.prefsString, 1);
        scene = new Scene { Log = { Strict = true, Write = _ => { } } };
    }

    /// <summary>Counts the seconds until a scene has come.</summary>
    private float SecondsUntil(string name)
    {
        // Gives up after 1200 frames, which are 20 seconds. The name is compared before a frame is
        // run, so a scene that is already there gives 0.
        for (int frames = 0; frames < 20 * 60; frames++)
        {
            if (scene.Name == name) return frames / 60f;
            scene.RunFrame();
        }
        throw new TimeoutException($"\"{name}\" never came");
    }

    private void Tap(float y = 0.25f)
    {
        // The whole tap lies between two frames. The three frames after it let the game react, and
        // they are not part of what SecondsUntil measures next.
        scene.Pointer.Press(0.5f, y);
        scene.Pointer.Release();
        for (int i = 0; i < 3; i++) scene.RunFrame();
    }

    private void Run(float seconds)
    {
        for (int i = 0; i < seconds * 60; i++) scene.RunFrame();
    }

    [Fact]
    public void Who_knows_the_intro_is_in_todays_tower_with_two_taps()
    {
        // Marks a player who has been here before, whose tap may cut the intro short. Without the
        // entry the intro plays to its end, as the next test shows.
        Outside.Prefs.SetInt("sessionNumber", 1);
        Game.Start(scene);
        Run(1);
        Tap();
        Assert.InRange(SecondsUntil(TitleScreen.Name), 0.3f, 0.5f);
        Tap();                                                              // the name is still falling
        Run(1.2f);
        Tap(0.9f);                                                          // beside it
        Assert.True(TitleScreen.instance!.ready);
        Tap();
        // Only this tap starts the climb. The earlier ones, during the fall and beside the name,
        // have left the title ready and waiting.
        Assert.InRange(SecondsUntil(LevelScene.Name), 1.8f, 2);
        // The day is written as yyMMdd, so 14 September 2022 becomes 220914.
        Assert.Equal("220914", Globals.getLastPlayedDayStr());
        Assert.False(Player.instance!.AllowInput);                          // behind the eggs nobody jumps
        Run(0.5f);
        Assert.True(Player.instance.AllowInput);
    }

    [Fact]
    public void The_first_launch_shows_the_whole_intro()
    {
        Game.Start(scene);
        Run(1);
        Tap();
        Tap();
        // Two taps do not shorten a first intro: the title is still 7 to 8 seconds away after
        // them.
        Assert.InRange(SecondsUntil(TitleScreen.Name), 7, 8);
        Run(3);
        // Without a tap the title stays, and the launch has been noted, so the next one counts as
        // a return.
        Assert.Equal((TitleScreen.Name, 1), (scene.Name, Outside.Prefs.GetInt("sessionNumber")));
    }

    [Fact]
    public void The_tower_waits_until_the_player_agrees()
    {
        Outside.Prefs.DeleteKey(GDPR.prefsString);
        Game.Start(scene, TitleScreen.Name);
        Run(2);
        Tap();
        Assert.True(TitleScreen.instance!.ready);
        // Sets the outcome of the network check by hand, so that two windows are due at the same
        // time and their order can be seen.
        InternetConnection.ChangeState(InternetConnection.STATE.NO_INTERNET);
        TitleScreen.isInternetChecked = true;
        Run(0.5f);
        Assert.IsType<CalendarPopUpCheckGDPR>(Shown());                     // one after the other
        scene.Find<CalendarPopUpCheckGDPR>()!.ButtonOK();
        Assert.True(GDPR.IsAccepted());
        // With consent given, this tap brings up the second window instead of starting the climb.
        Tap();
        Run(0.5f);
        Assert.IsType<CalendarPopUpCheckInternet>(Shown());
        scene.Find<CalendarPopUpCheckInternet>()!.ButtonContinue();
        Run(0.5f);
        Tap();
        // The seconds do not matter here. The call throws if the tower never comes, and that is
        // the check.
        SecondsUntil(LevelScene.Name);
    }

    [Fact]
    public void The_back_key_asks_before_the_game_ends_whatever_else_is_open()
    {
        int quits = 0;
        // Counts instead of ending the process in which the tests run.
        Outside.Quit = () => quits++;
        Outside.Prefs.DeleteKey(GDPR.prefsString);
        Game.Start(scene, TitleScreen.Name);
        Run(2);
        Back();
        Assert.NotNull(SeenWindow().Get<ExitPopUp>());
        // The key closes the exit window only. The consent window under it comes back unanswered,
        // and the game has not quit.
        Space();                                                            // he stays, and has agreed to nothing
        Assert.NotNull(SeenWindow().Get<CalendarPopUpCheckGDPR>());
        Assert.Equal((0, false), (quits, GDPR.IsAccepted()));
        // The first press opens the exit window and the second closes it, so the third one below
        // finds none and opens it again.
        Back();
        Back();
        Assert.Null(scene.Find<ExitPopUp>());
        Back();
        // Turns the door's place in the world into pointer coordinates, where the middle of the
        // screen is 0.5. The distance from the camera is divided by the size of the view, so a
        // door a quarter of the width to the right gives x = 0.75.
        scene.Pointer.Press(new Vector2(0.5f)
            + (scene.Find<ExitPopUp>()!.Object.Child("icon.door")!.Position - scene.Drawing.Cameras[0].Position)
            / new Vector2(Camera.Width, scene.Drawing.HalfHeight * 2));
        scene.Pointer.Release();
        Run(0.1f);
        Assert.Equal(1, quits);

        void Back()
        {
            scene.Pointer.PressBack();
            Run(0.5f);
        }

        // Fails on no window as well as on two at once. Panels without width are not counted as
        // seen.
        SceneObject SeenWindow()
            => Assert.Single(scene.Drawing.Seen, seen => seen.Who is Panel { Bounds.Size.X: > 0 }).Who.Object;
    }

    private void Space()
    {
        // The key is let go through the same Release as a finger, and then a second passes so that
        // windows can open or close.
        scene.Pointer.PressKey();
        scene.Pointer.Release();
        Run(1);
    }

    [Fact]
    public void A_first_launch_without_a_network_needs_no_mouse()
    {
        // Nobody has agreed yet and the date request fails, so two windows stand before the tower.
        // The presses below pass the consent window, pass the network window, start the climb and
        // make the first jump, one step each.
        Outside.Prefs.DeleteKey(GDPR.prefsString);
        Outside.AskDate = _ => Task.FromException<string>(new HttpRequestException("nobody there"));
        Game.Start(scene);
        SecondsUntil(TitleScreen.Name);
        Run(2);
        Space();
        Assert.IsType<CalendarPopUpCheckInternet>(Shown());
        Space();
        Assert.True(TitleScreen.instance!.ready);                           // one press, one step
        Space();
        SecondsUntil(LevelScene.Name);
        Run(1);
        Space();
        Assert.True(Player.instance!.firstJump);
    }

    [Fact]
    public void Who_sets_his_clock_right_climbs_with_everyone()
    {
        // The clock is kept in a variable because the test sets it right while the game is
        // running. It starts one day behind the date that AskDate reports.
        var clock = new StoppedClock(new DateTime(2022, 9, 13, 12, 0, 0));
        Outside.Clock = clock;
        Outside.AskDate = _ => Task.FromResult("Wed, 14 Sep 2022 12:00:00 GMT");
        Game.Start(scene);
        SecondsUntil(TitleScreen.Name);
        Run(2);
        Shown().ButtonRetry();
        Run(1);
        var window = Assert.IsType<CalendarPopUpCheckDate>(Shown());        // nothing has changed yet
        clock.Now = clock.Now.AddDays(1);
        window.ButtonRetry();
        Run(1);
        Tap();
        SecondsUntil(LevelScene.Name);
        // Both the stored day and the chosen day follow the corrected clock, although the title
        // was opened on the 13th.
        Assert.Equal(("220914", 14), (Globals.getLastPlayedDayStr(), Globals.lastClickedDay.Day));
    }

    [Theory]
    [InlineData("", false, false)]
    [InlineData(BrowserManager.SHOP_ADDRESS, true, false)]
    [InlineData(BrowserManager.STORE_ADDRESS, false, true)]
    public void Nothing_is_offered_that_has_no_address(string setting, bool toy, bool fetch)
    {
        // The day lies after the start of the ad, so a missing address is what hides it.
        Outside.Clock = new StoppedClock(PlushToyAd.AdStartDate.AddDays(1));
        if (setting != "") SetAddress("https://example.org/", setting);
        Game.Start(scene, TitleScreen.Name);
        Run(0.1f);
        Assert.Equal(toy, scene.Find<PlushToyAd>()!.IsConditionMeet());
        Assert.Equal(fetch, scene.Find<CalendarPopUpCheckVersion>()!.Object.Child("icon.up") != null);
    }

    /// <summary>
    /// Fails when no window is active and also when two are, so each use proves that windows do not
    /// pile up.
    /// </summary>
    private CalendarPopUpCheck Shown() => Assert.Single(scene.FindAll<CalendarPopUpCheck>(), window => window.IsActive());

    [Theory]
    [InlineData("Tue, 13 Sep 2022 23:30:00 GMT", null, "Online", "Yes")]             // here it is past midnight already
    [InlineData("Tue, 13 Sep 2022 20:00:00 GMT", typeof(CalendarPopUpCheckDate), "Online", "No")]
    [InlineData("", typeof(CalendarPopUpCheckDate), "Online", "NotChecked")]
    [InlineData(null, typeof(CalendarPopUpCheckInternet), "Offline", "NotChecked")]
    [InlineData(null, null, "NotChecked", "NotChecked", "")]                        // the player wants nobody asked
    public void One_window_says_what_is_wrong_and_lets_the_player_go_on(
        string? header, Type? window, string network, string date, string? address = null)
    {
        // Local time is 00:30 on the 14th, which is 22:30 GMT on the 13th. The header with 23:30
        // GMT means 01:30 on the 14th here, the same day, so the hour of difference does not
        // matter. The one with 20:00 GMT means 22:00 on the 13th, another day, and opens the date
        // window.
        Outside.Clock = new StoppedClock(new DateTime(2022, 9, 14, 0, 30, 0)) { Zone = TimeSpan.FromHours(2) };
        Outside.AskDate = _ => header == null
            ? Task.FromException<string>(new HttpRequestException("nobody there"))
            : Task.FromResult(header);
        // In the row with an empty address a request would fail and give "Offline", so
        // "NotChecked" shows that nobody was asked.
        if (address != null) SetAddress(address);
        Outside.Prefs.SetInt("sessionNumber", 1);
        Game.Start(scene);
        Run(1);
        Tap();
        SecondsUntil(TitleScreen.Name);
        Run(1.5f);
        Assert.Equal((network, date), (InternetConnection.GetStatusString(), DateCheck.GetStatusString()));
        var shown = scene.FindAll<CalendarPopUpCheck>().Where(w => w.IsActive()).ToList();
        Assert.Equal(window == null ? [] : [window], shown.Select(w => w.GetType()));

        if (window == typeof(CalendarPopUpCheckInternet))
        {
            shown[0].ButtonRetry();
            Run(1);
            Assert.True(shown[0].IsActive());                               // it shakes its head
        }
        if (window != null) Tap(0.45f);
        if (window != null) shown[0].ButtonContinue();
        Run(0.5f);
        // Whatever was found, the window closes for good and the next tap leads into the tower.
        Assert.True(scene.FindAll<CalendarPopUpCheck>().TrueForAll(w => !w.IsActive()));
        Tap();
        SecondsUntil(LevelScene.Name);
    }

    /// <summary>
    /// Replaces the remote settings by a file with a single entry. It has to be called before
    /// Game.Start. The file is deleted at once, so RemoteSettings must have read it by the end of
    /// its constructor.
    /// </summary>
    private static void SetAddress(string address, string setting = GameServices.CHECK_ADDRESS)
    {
        var file = Path.GetTempFileName();
        File.WriteAllText(file, $"{setting} = {address}\n");
        Outside.Remote = new RemoteSettings(file);
        File.Delete(file);
    }

    [Theory]
    [InlineData(0.25f)]
    [InlineData(0.95f)]
    public void Two_taps_in_the_intro_lead_straight_into_the_tower_wherever_they_fall(float y)
    {
        Outside.Prefs.SetInt("sessionNumber", 1);
        Game.Start(scene);
        Run(0.5f);
        Tap(y);
        // Comes three frames after the first tap, long before the title has settled, and still has
        // to count as the tap that starts the climb.
        Tap(y);
        Assert.InRange(SecondsUntil(LevelScene.Name), 2, 5);
    }
}
