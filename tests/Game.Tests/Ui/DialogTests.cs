/*
 * Drives the dialog box through a small test stage and checks what the player reads, what input is
 * blocked meanwhile and which callback a talk ends with. Tests start a talk through DialogManager,
 * advance frames or steps until the label is fully written, then tap, press a button or press a
 * key. The answers list is the record they share: the callbacks append to it, so its order shows
 * which talk ended and how. The static flags on DialogManager and Globals are read beside it to
 * see whether the game's own controls are free.
 */
namespace Plinder.Tests;

public class DialogTests
{
    /// <summary>
    /// xUnit builds a new instance of the class for each test case, so stage, dialog and answers
    /// start fresh and no test sees another's answers.
    /// </summary>
    private readonly Stage stage = new("""
        #..........#
        #..........#
        #.P........#
        ############
        """);
    private readonly DialogManager dialog;
    private readonly List<string> answers = [];

    public DialogTests()
    {
        // PressButton later reads Cameras[0] to turn a button's position into a screen position,
        // so a camera has to be in the scene.
        stage.Scene.Take(new SceneObject("camera").Add(new Camera()));
        dialog = stage.Scene.Take(DialogManager.Template.Build()).Get<DialogManager>()!;
    }

    /// <summary>
    /// Single throws unless the dialog holds exactly one label; inactive ones count, so the label
    /// can be read while the box is closed.
    /// </summary>
    private Label Text => dialog.Object.GetAll<Label>(alsoInactive: true).Single();
    /// <summary>
    /// The second condition matters because an empty label would pass the first with 0 &gt;= 0, and
    /// waiting on it would stop before any text had come.
    /// </summary>
    private bool Written => Text.VisibleCharacters >= Text.CharacterCount && Text.CharacterCount > 0;

    /// <summary>
    /// The first delegate is the yes answer and the second the no answer. Talks that are simply
    /// read to their end also report "no", which is why the tests use it as the sign of a finished
    /// talk.
    /// </summary>
    private DialogData.Callbacks Callbacks(string who)
    {
        var callbacks = new DialogData.Callbacks();
        callbacks.Init(() => answers.Add(who + " yes"), () => answers.Add(who + " no"));
        return callbacks;
    }

    private void Frames(int count)
    {
        for (int i = 0; i < count; i++) stage.Scene.RunFrame();
    }

    private void ReadOn()
    {
        stage.StepsUntil(() => Written);
        stage.Tap();
    }

    [Fact]
    public void A_press_finishes_the_line_the_next_one_goes_on_and_the_gift_counts()
    {
        dialog.StartDialog(Dialogs.FirstCheckpointWithFruit, Callbacks("chest"));
        Assert.True(DialogManager.IsActive && Globals.ignoreRegularButtons && !DialogManager.CanUpdateInput());
        stage.StepsUntil(() => Text.CharacterCount > 0);
        // Twenty frames in, the line is still being written, so this tap only completes it. The
        // next tap moves to the second line, which ReadOn waits for and closes.
        Frames(20);
        stage.Tap();
        Frames(15);
        Assert.Equal(Texts.Get("prince.chest.gift"), Text.Text);            // it only stands there sooner
        Assert.True(Written);
        stage.Tap();
        ReadOn();
        Assert.Equal(["chest no"], answers);
        Assert.True(!DialogManager.IsActive && !Globals.ignoreRegularButtons && DialogManager.CanUpdateInput());
        Assert.Equal(2, stage.Player.JumpAllowance);                        // none of it was a jump
        // The fruit is counted only after another 60 frames, once the talk has closed and the gift
        // has had time to reach the player.
        Frames(60);
        Assert.Equal(Globals.CHECKPOINT_FRUIT_COST, stage.Player.FruitCount);
    }

    /// <summary>
    /// Nine talks run on the same object because an offset left over from one start would add up
    /// over repeated starts; a single talk could stay within 1.5 even with such a drift.
    /// </summary>
    [Fact]
    public void He_bobs_about_the_same_place_in_each_talk()
    {
        var bobbing = dialog.Object.GetAll<WaveMovement>(alsoInactive: true).First();
        for (int talk = 0; talk < 9; talk++)
        {
            dialog.StartDialog(Dialogs.FirstCheckpoint);
            Frames(60);
            Assert.InRange(bobbing.Object.LocalPosition.Y, -1.5f, 1.5f);
        }
    }

    [Fact]
    public void A_talk_that_ends_in_a_scene_leaves_the_buttons_to_it()
    {
        dialog.TurnWorldPositionModeOn(default);
        dialog.StartDialog(Dialogs.CheckpointReminder);
        // Cutscene mode is set while the reminder is still open. Closing the talk must therefore
        // leave ignoreRegularButtons true, though an ordinary talk clears it at the end.
        Globals.EnableCutsceneMode();           // as he walks into his first room, where the next talk begins soon
        stage.StepsUntil(() => !DialogManager.IsActive);
        Assert.True(Globals.ignoreRegularButtons);
    }

    [Theory]
    [InlineData("icon.tick", "prince.news.yes", "box yes")]
    [InlineData("icon.cross", "prince.news.no", "box no")]
    public void An_answer_needs_its_button_and_can_be_given_again(string button, string words, string answer)
    {
        var callbacks = Callbacks("box");
        // The same callbacks object serves both rounds, so it must survive being used: after round
        // 2 the expected list is the answer twice.
        for (int round = 1; round <= 2; round++)
        {
            dialog.StartDialog(Dialogs.Notifications, callbacks);
            stage.StepsUntil(() => Written);
            stage.Tap();                                                    // beside the buttons
            // Twenty frames give a wrongly accepted tap time to change the text; the question must
            // still be standing there.
            Frames(20);
            Assert.Equal(Texts.Get("prince.news"), Text.Text);
            PressButton();
            stage.StepsUntil(() => Written && Text.Text == Texts.Get(words));
            stage.Tap();
            Assert.Equal(Enumerable.Repeat(answer, round), answers);
            Frames(60);
        }

        void PressButton()
        {
            // Taps take fractions of the screen, with 0.5 at the centre. The button's offset from
            // the camera is divided by the full view width and height, so a button a quarter of
            // the width to the right gives 0.75.
            var place = dialog.Object.GetAll<UiButton>(alsoInactive: true).Single(b => b.Object.Name == button).Position
                - stage.Scene.Drawing.Cameras[0].Position;
            stage.Tap(0.5f + place.X / Camera.Width, 0.5f + place.Y / (2 * stage.Scene.Drawing.HalfHeight));
        }
    }

    [Fact]
    public void Space_reads_on_and_then_presses_the_yellow_button()
    {
        dialog.StartDialog(Dialogs.Notifications, Callbacks("box"));
        stage.StepsUntil(() => Written);
        PressSpace();
        stage.StepsUntil(() => Written && Text.Text == Texts.Get("prince.news.yes"));
        PressSpace();
        Assert.Equal(["box yes"], answers);

        void PressSpace()
        {
            // Two frames pass after the press and two after the release, so both changes of the
            // key are seen as separate events and the second PressSpace counts as a new press.
            stage.Scene.Pointer.PressKey();
            Frames(2);
            stage.Scene.Pointer.Release();
            Frames(2);
        }
    }

    [Fact]
    public void Whoever_has_the_line_stands_at_the_box_and_nobody_else()
    {
        LineAsset Line(Speaker.Name who) => new(who.ToString(), LineAsset.Mode.LINE) { speaker = who };
        Speaker.Name[] speakers =
        [
            Speaker.Name.PRINCE,
            Speaker.Name.KING,
            Speaker.Name.NOBODY,
            Speaker.Name.KING,
            Speaker.Name.PRINCE,
        ];
        // One entry more than there are speakers: the last "" is the state after the fifth tap has
        // closed the talk. Names are concatenated, so two pictures visible together would give
        // "princeking" or "kingprince" and fail.
        string[] seen = ["prince", "king", "", "king", "prince", ""];
        dialog.StartDialog(new DialogAsset { initialPath = new([.. speakers.Select(Line)]) });
        foreach (var expected in seen)
        {
            Frames(60);
            var pictures = dialog.Object.GetAll<SpriteRenderer>().Where(p => p is { Visible: true, Name: "prince" or "king" });
            Assert.Equal(expected, string.Concat(pictures.Select(p => p.Name)));
            stage.Tap();
        }
    }

    /// <summary>
    /// The letter a is unmarked, b, c and d carry red, blue and green marks. With DROP or STAMP
    /// only b and c go on moving; with NONE not even they do.
    /// </summary>
    [Theory]
    [InlineData(DialogManager.StartFX.DROP, "bc")]
    [InlineData(DialogManager.StartFX.STAMP, "bc")]
    [InlineData(DialogManager.StartFX.NONE, "")]
    public void Only_marked_letters_keep_moving(DialogManager.StartFX start, string moving)
    {
        dialog.currentStartFX = start;
        var line = new LineAsset("a<mark=#ff0000>b</mark><mark=#0000ff>c</mark><mark=#00ff00>d</mark>", LineAsset.Mode.LINE);
        dialog.StartDialog(new DialogAsset { initialPath = new(line) });
        // All letters may move while the start effect plays, so sampling begins after 70 frames.
        Frames(70);
        var moved = new SortedSet<char>();
        // A moving letter can pass through its rest position in a single frame, so movement is
        // gathered over 60 frames. The sorted set makes the result independent of which letter
        // moved first.
        for (int i = 0; i < 60; i++)
        {
            Frames(1);
            foreach (var letter in Text.Letters)
                if (letter.Shift != Vector2.Zero || letter.Scale != Vector2.One) moved.Add(letter.Character);
        }
        Assert.Equal(moving, string.Concat(moved));
    }

    [Fact]
    public void A_new_talk_ends_the_old_one_and_is_heard()
    {
        dialog.StartDialog(Dialogs.Notifications, Callbacks("old"));
        stage.StepsUntil(() => Written);
        dialog.StartDialog(Dialogs.FirstCheckpoint, Callbacks("new"));
        // Checked without running a frame in between: StartDialog itself must report "no" for the
        // talk it replaces.
        Assert.Equal(["old no"], answers);
        ReadOn();
        Assert.Equal(["old no", "new no"], answers);
    }

    [Fact]
    public void In_the_tower_he_talks_while_the_player_climbs()
    {
        dialog.TurnWorldPositionModeOn(new Vector2(100, 100));
        dialog.StartDialog(Dialogs.CheckpointReminder, Callbacks("sign"));
        Assert.True(DialogManager.CanUpdateInput());
        stage.StepsUntil(() => Written);
        // While the clock is held, six seconds' worth of frames at 60 per second must not use up
        // the talk's time. After release it is still open at 240 frames and has closed by itself
        // at 360, without a tap.
        stage.Scene.Clock.Hold(this);
        Frames(6 * 60);
        Assert.True(DialogManager.IsActive);
        stage.Scene.Clock.LetGo(this);
        Frames(4 * 60);
        Assert.True(DialogManager.IsActive);
        Frames(2 * 60);
        Assert.Equal(["sign no"], answers);
    }

    [Fact]
    public void Who_enters_the_first_room_while_he_is_reminded_hears_what_the_room_is_for()
    {
        // World position mode puts the reminder far up at 2000. The room's talk must leave that
        // mode, or its text would be out of sight and the input still free.
        dialog.TurnWorldPositionModeOn(new Vector2(100, 2000));
        dialog.StartDialog(Dialogs.CheckpointReminder, Callbacks("sign"));
        stage.StepsUntil(() => Written);
        dialog.StartDialog(Dialogs.FirstCheckpoint, Callbacks("room"));
        stage.StepsUntil(() => Written && Text.Text == Texts.Get("prince.chest"));
        Assert.True(Text.IsSeen && !DialogManager.CanUpdateInput());
        stage.Tap();
        Assert.Equal(["sign no", "room no"], answers);
    }
}
