/*
 * Works the debug tools as a tester would, by holds, taps, typed commands and hot keys, and checks
 * the settings and the tower afterwards. Open starts the game and goes through the cog and the
 * calendar to a window, on which Hold, Tap and Type then act. Within a test the inputs follow one
 * another in one running game, so a later check often rests on what an earlier input left behind.
 */
namespace Plinder.Tests;

public class DebugMenuTests : ToolTest
{
    private void Open(Action<CalendarController> window)
    {
        Start();
        IngameCog.instance!.PressCog();
        // Waits for the calendar and also until the cog may be pressed again; only then is the
        // window asked for.
        RunUntil(() => CalendarController.instance != null && Globals.canPressCOG);
        window(CalendarController.instance!);
        Run(0.6f);
    }

    private void Hold(Component what, float seconds)
    {
        // The pointer takes shares of the screen. The distance from the last camera is divided by
        // the full width and height and moved by a half, so what lies in the middle is pressed at
        // 0.5, 0.5.
        var fromEye = what.Get<Renderer>()!.Bounds.Middle - scene.Drawing.Cameras[^1].Position;
        scene.Pointer.Press(fromEye / new Vector2(Camera.Width, scene.Drawing.HalfHeight * 2) + new Vector2(0.5f));
        Run(seconds);
        scene.Pointer.Release();
        Run(0.05f);
    }

    private void Tap(string name) => Tap(scene.Find(name)!);

    private void Type(string command)
    {
        for (int i = 0; i < 10; i++) Tap(scene.Find<KeyboardPopup>()!.Object);
        // The line break ends the command, and the frame after it lets the game take it in.
        scene.Keys.Type(command + "\n");
        scene.RunFrame();
    }

    [Fact]
    public void Only_a_long_hold_opens_the_short_menu_and_no_way_out_leaves_the_buttons_deaf()
    {
        Open(calendar => calendar.ShowPopUpSettings());
        var area = scene.Find<DebugOnOff>()!;
        // These two holds make 5.4 seconds together and still open nothing: time held does not add
        // up over separate presses. One hold of 5.1 is enough.
        Hold(area, 4.9f);
        Hold(area, 0.5f);
        Assert.False(Shows("DEBUG 1/2"));

        Hold(area, 5.1f);
        Assert.True(Globals.ignoreRegularButtons);
        Tap("FUTURE_PLAY");
        Assert.Equal(new DateTime(2022, 10, 5), Globals.getCurrentTime().Date);
        Tap("NEXT_BUTTON");
        Assert.Equal((false, true), (Shows("DEBUG 1/2"), Shows("DEBUG 2/2")));
        Tap("CLOSE_BUTTON");
        Assert.False(Globals.ignoreRegularButtons);

        // Opened again to be left by the back button. Like the close button before, it must give
        // the regular buttons back.
        Hold(area, 5.1f);
        scene.Pointer.PressBack();
        Run(1);
        Assert.Equal((false, false), (Shows("DEBUG 1/2"), Globals.ignoreRegularButtons));
    }

    [Fact]
    public void Each_switch_of_the_long_menu_turns_over_alone_and_shows_how_it_stands()
    {
        Open(calendar => calendar.showPopUpInfo());
        Hold(scene.Find<HalvernLogoDebug>()!, 3);
        Hold(scene.Find<HalvernLogoDebug>()!, 3);
        Assert.False(Shows("DEBUG 1/2"));
        Hold(scene.Find<HalvernLogoDebug>()!, 5.1f);

        // Types without a DebugSwitch have no state to compare and are left out.
        var all = Enum.GetValues<SwitchDebugButtonCanvas.TYPE>().Where(type => DebugSwitch.Of(type) != null).ToList();
        all.Remove(SwitchDebugButtonCanvas.TYPE.BUILTIN_LEADERBOARD);      // it shows the setting, whatever is pressed
        foreach (var type in all)
        {
            // The switches are spread over two pages. If this one is not in sight, whichever page
            // button is there leads to it.
            if (scene.Find(type.ToString()) == null) Tap(scene.Find("NEXT_BUTTON") ?? scene.Find("PREVIOUS_BUTTON")!);
            // Noted once, before both presses: after the first only this switch may differ from
            // it, after the second none.
            var before = all.FindAll(IsOn);
            for (int press = 1; press <= 2; press++)
            {
                Tap(type.ToString());
                Assert.Equal(press == 1 ? [type] : [], all.FindAll(other => IsOn(other) != before.Contains(other)));
                Assert.Equal(
                    IsOn(type) ? "ui.switch" : "ui.switch.off", scene.Find(type.ToString())!.Get<SpriteRenderer>()!.Name);
            }
        }
        Assert.Equal(1, CharacterManager.Get().currentCharacter);

        static bool IsOn(SwitchDebugButtonCanvas.TYPE type) => DebugSwitch.Of(type)!.IsOn();
    }

    [Fact]
    public void Typed_commands_fill_days_set_the_bar_and_choose_a_test_tower()
    {
        Open(calendar => calendar.showPopUpInfo());
        Type("days160511-201231g");
        // The days are filled bit by bit, so only some have been logged right after the command.
        Assert.InRange(log.Count(line => line.StartsWith("day:")), 10, 20);
        Run(1);
        // From 160511 to 170725 there are 441 days, both ends counted. Filling stops there, though
        // the command goes on to 201231.
        Assert.Equal(441, log.Count(line => line.StartsWith("day:")));
        Assert.Equal(
            (3, 3, false), (Outside.Prefs.GetInt("160511"), Outside.Prefs.GetInt("170725"), Outside.Prefs.HasKey("170726")));

        (string Command, int Cup)[] days =
        [
            ("days160601f", 4), ("days160601s", 2), ("days160601?", 1),
            ("days160510-160601f", 1), ("days160602-160601f", 1), ("days160601-16x601f", 1), ("days160601ff", 1),
        ];
        // All act on the same day, so their order counts. The first three leave 4, 2 and 1; the
        // other four end in f and would bring back the 4 if they were carried out, so the 1 shows
        // that they were refused.
        foreach (var (command, cup) in days)
        {
            Type(command);
            Assert.Equal(cup, Outside.Prefs.GetInt("160601"));
        }

        // level12 sets 88 cups, and the next three commands must leave them as they are. level1
        // then brings them down to 0.
        foreach (var (command, cups) in new[]
        {
            ("level12", 88),
            ("level151", 88),
            ("level0", 88),
            ("levelx", 88),
            ("level1", 0),
        })
        {
            Type(command);
            Assert.Equal((cups, cups), (CharacterManager.Get().currentCups, Outside.Prefs.GetInt("currentCups")));
        }

        Type("kwelt");
        Assert.True(Player.instance!.invulnerable);
        Type("testallenemies2");
        Type("resettutorials");
        Assert.Equal((true, false), (Globals.testAllEnemies2, TutorialSystem.GetCupBarShown()));
        // One test choice takes the place of another: this one turns testAllEnemies2 off, and
        // testgerman below ends both the test level and the testing of ads.
        Type("testbravo");
        Assert.Equal((false, "BRAVO"), (Globals.testAllEnemies2, TestingAdsText.GetCurrentAdProvider()));
        Type("testallenemies");
        Type("testgerman");
        Assert.Equal((false, false), (Globals.isTestLevel(), Globals.IsTestingAds()));
        Assert.Equal(Languages.Language.GERMAN, Languages.GetCurrentLanguage());

        Type("testalltraps");
        CalendarController.startLevel();
        Run(0.1f);
        // The first piece of the list stands at place 1 of the tower, not at place 0.
        Assert.Equal(TestLists.testAllTraps[0].name, Tower[1]);
        Assert.False(scene.Keys.Taken);
    }

    [Fact]
    public void Hot_keys_rest_until_their_switch_is_on_and_a_reload_gives_the_same_tower()
    {
        Outside.Prefs.SetInt(DebugCanvas.DEBUG_CANVAS_ACTIVE_PREFS_KEY, 7);
        Start();
        // Kept from before the keys: the same Level object shows that nothing was reloaded. After
        // the R further down the object must be another, but the tower equal.
        var (level, tower) = (Level.instance, Tower);
        foreach (var key in new[] { "K", "R", "I", "Up" }) Press(key);
        Assert.Equal((level, false, false), (Level.instance, Player.instance!.dying, Player.instance.invulnerable));
        Assert.False(scene.Find<DebugCanvas>()!.IsVisible);

        DebugCanvas.Activate();
        Press("I");
        Tap("shield");
        Assert.Equal((true, false), (Player.instance.IsShieldActive(), Shows("POWER-UPS")));
        Press("K");
        Assert.True(Player.instance.dying);
        Press("R");
        Assert.NotSame(level, Level.instance);
        Assert.Equal(tower, Tower);
        Assert.True(scene.Find<DebugCanvas>()!.IsVisible);
    }

    [Fact]
    public void A_tester_sees_the_same_tower_at_each_grade_and_then_again_by_its_places()
    {
        Outside.Prefs.SetInt(DebugCanvas.DEBUG_CANVAS_ACTIVE_PREFS_KEY, 1);
        Start();
        static Grade[] Grades() => [.. Level.instance!.chunks.Skip(1).Select(chunk => chunk.grade)];
        // The grades by place are noted before the first press, since the last press must lead
        // back to them.
        var (tower, byPlace) = (Tower, Grades());
        Assert.Equal(3, byPlace.Distinct().Count());
        foreach (var grade in Enum.GetValues<Grade>())
        {
            // Each press moves on by one grade, in the order of the enum, and changes the grade of
            // the pieces but not the pieces.
            scene.Find<DebugCanvas>()!.PressedNextGrade();
            Run(0.05f);
            Assert.Equal(tower, Tower);
            Assert.All(Grades(), shown => Assert.Equal(grade, shown));
        }
        scene.Find<DebugCanvas>()!.PressedNextGrade();
        Run(0.05f);
        Assert.Equal(byPlace, Grades());
    }

    [Fact]
    public void The_title_shows_the_warning_that_a_tool_asks_for_and_no_greeting_below_it()
    {
        // Deletes the key first, so that the missing greeting at the end cannot be put down to an
        // answer given earlier.
        GDPR.DeleteKey();
        Begin("window=version");
        scene.Load(TitleScreen.Name);
        Run(0.1f);
        Assert.True(scene.Find<CalendarPopUpCheckVersion>()!.IsActive());
        Assert.Null(scene.Find<CalendarPopUpCheckGDPR>());
    }
}
