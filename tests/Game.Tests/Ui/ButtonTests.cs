/*
 * Checks how a button looks, acts and shows or hides itself in a bare scene that holds a camera
 * and the item under test. The constructor gives each test a fresh scene and an empty list of
 * effects. Add arranges a button, takes it into the scene and runs a frame; Press then plays a
 * whole press and returns looks and effects as one string to compare. Blocking conditions and
 * saved values live in statics and prefs, which Statics.Reset puts back beforehand.
 */
namespace Plinder.Tests;

public class ButtonTests
{
    private readonly Scene scene;
    private readonly List<string> done = [];

    public ButtonTests()
    {
        Statics.Reset();
        scene = new Scene { Log = { Strict = true } };
        scene.Take(new SceneObject("camera").Add(new Camera()));
        Outside.Clock = new StoppedClock(new DateTime(2022, 9, 14));
    }

    /// <summary>
    /// The arrangement is made before the scene takes the button, so its settings are in place when
    /// the first frame runs.
    /// </summary>
    private Button Add(Action<Button>? arrange = null)
    {
        var item = Button.Make("ui.round.blue", "icon.again", 1, () => done.Add("pressed"));
        var button = item.Get<Button>()!;
        button.toggleIcon = new("ui.round.grey");
        arrange?.Invoke(button);
        scene.Take(item);
        scene.RunFrame();
        return button;
    }

    /// <summary>Says what it looked like while it was held, and after.</summary>
    private string Press(Button button, float leave = 0)
    {
        // Kept once and read twice: the look is noted before the finger moves, and again after the
        // release and two more frames. The effects are all those since the test began, so a second
        // press that acts yields "pressedpressed".
        var picture = button.Get<SpriteRenderer>()!;
        scene.Pointer.Press(0.5f, 0.5f);
        scene.RunFrame();
        var held = $"{picture.Name}:{picture.Frame}";
        scene.Pointer.Move(new(0.5f + leave, 0.5f));
        scene.RunFrame();
        scene.Pointer.Release();
        scene.RunFrame();
        scene.RunFrame();
        Assert.Equal(2, button.Object.Child("icon")!.LocalPosition.Y);
        return $"{held} {picture.Name}:{picture.Frame} {string.Concat(done)}".Trim();
    }

    [Fact]
    public void A_picture_without_ears_is_lit_while_it_is_pressed()
    {
        var picture = new SpriteRenderer("ui.round.blue", 1);
        scene.Take(new SceneObject("picture").Add(picture).Add(new BasicButton
        {
            up_sprite = new("ui.round.blue"),
            over_sprite = new("ui.round.grey"),
            myevent = () => done.Add("pressed"),
        }));
        scene.Pointer.Press(0.5f, 0.5f);
        scene.RunFrame();
        Assert.Equal("ui.round.grey", picture.Name);
        scene.RunFrame();
        scene.Pointer.Release();
        scene.RunFrame();
        // The picture was held for two frames, yet the event must have come once.
        Assert.Equal(("ui.round.blue", 1), (picture.Name, done.Count));
    }

    private const string rest = "ui.round.blue:0", down = "ui.round.blue:1", turned = "ui.round.grey:0";

    [Fact]
    public void It_acts_when_the_finger_lifts_over_it()
    {
        var button = Add();
        // The finger slides off by 0.3 of the view before it lifts, so nothing is done. This press
        // has to come first, since a "pressed" from the other one would show up here too.
        Assert.Equal($"{down} {rest}", Press(button, leave: 0.3f));
        Assert.Equal($"{down} {rest} pressed", Press(button));
    }

    [Fact]
    public void A_switch_stays_as_it_was_turned()
    {
        var button = Add(b => b.toggle = true);
        Assert.Equal($"{down} {turned} pressed", Press(button));
        // Turned on, the switch shows its grey picture even while held, and the second press
        // brings the blue one back.
        Assert.Equal($"{turned} {rest} pressedpressed", Press(button));
    }

    [Theory]
    [InlineData("dialog", false, false, rest + " " + rest)]
    [InlineData("share", true, false, down + " " + rest)]
    [InlineData("share", false, false, down + " " + rest + " pressed")]
    [InlineData("level starts", false, false, down + " " + rest)]
    [InlineData("level starts", false, true, down + " " + rest + " pressed")]
    public void It_waits_while_something_else_has_the_player(string what, bool inGame, bool always, string expected)
    {
        // The button has had its first frame before anything blocks it. A dialog keeps it from
        // even looking pressed; in the other cases it goes down, and what differs is whether it
        // acts.
        var button = Add(b => (b.inGameButton, b.worksWithoutCalendarController) = (inGame, always));
        if (what == "dialog") Globals.ignoreRegularButtons = true;
        if (what == "share") CalendarPopUp.inGamePopupDisplayed = true;
        if (what == "level starts") CalendarController.instance = new CalendarController { ignoreButtons = true };
        Assert.Equal(expected, Press(button));
    }

    [Theory]
    [InlineData("2022-09-14", 0, "today", true)]
    [InlineData("2022-09-13", 4, "today", false)]
    [InlineData("2022-09-13", 4, "today forced", true)]
    [InlineData("2022-09-13", 3, "won", true)]
    [InlineData("2022-09-14", 2, "today won", false)]
    [InlineData("2022-09-14", 4, "today won tables", false)]
    public void It_shows_where_it_belongs(string chosen, int result, string flags, bool shown)
    {
        // Day and result have to be there before the button gets its first frame. Today is
        // 2022-09-14 by the stopped clock. A result of 3 counts as won and 2 does not, which hides
        // the button even today; the forced mode shows it on a past day.
        Globals.lastClickedDay = DateTime.Parse(chosen);
        Outside.Prefs.SetInt(Globals.DayKey(Globals.lastClickedDay), result);
        Speedrun.Enable();
        var button = Add(b =>
        {
            b.showOnCurrentDay = flags.Contains("today");
            b.showAfterLevelCompleted = flags.Contains("won");
            b.showOnlyWhenCustomLeaderboardEnabled = flags.Contains("tables");
            if (flags.Contains("forced")) b.forceShowMode = ForceShow.Mode.SPEEDRUN_UNLOCK;
        });
        Assert.Equal(shown, button.Object.Active);
    }

    [Theory]
    [InlineData(null, false, true, false)]
    [InlineData(null, true, false, false)]
    [InlineData(1, true, true, false)]
    [InlineData(0, true, true, true)]
    public void It_shows_a_saved_switch(int? saved, bool hidesWithout, bool shown, bool off)
    {
        // With null nothing is saved: the switch counts as on, and the button vanishes if it is
        // told to hide without a pref. A saved 0 means off and gives the grey picture.
        if (saved != null) Outside.Prefs.SetInt("some switch", saved.Value);
        var button = Add(b => b.Object.Add(new TogglePrefs { pref_name = "some switch", disableIfNoPref = hidesWithout }));
        Assert.Equal((shown, off, off ? "ui.round.grey" : "ui.round.blue"),
            (button.Object.Active, button.toggleDown, button.Get<SpriteRenderer>()!.Name));
    }
}
