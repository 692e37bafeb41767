/*
 * Checks what the player sees around the climb: fruit counter, tutorial hint, midnight clock, cup
 * results, best-height line, power-up words, pause cog and progress bar. Small cases use a drawn
 * room from Room, while others start the real level through StartLevel or TimedClimb. Tests then
 * move the player or change static state, run enough frames for the animation to settle, and read
 * positions, visibility and digits from the scene. Much of the state is static (Globals, Outside,
 * the instance fields), so setup has to come before the objects that read it are built.
 */
namespace Plinder.Tests;

public class HudTests
{
    private static readonly DateTime today = new(2022, 9, 14, 22, 5, 30);

    /// <summary>
    /// Places the given objects at their letters in the map; with none given, the letter C gets an
    /// empty object, so the same map serves all callers. The clock is stopped before UpdateDate so
    /// that the date is taken from the fixed time.
    /// </summary>
    private static Stage Room(params (char, Func<SceneObject>)[] others)
    {
        var stage = new Stage("""
            #..........#
            #..........#
            #..........#
            #.....C....#
            #.P........#
            ############
            """, others.Length > 0 ? others : [('C', () => new SceneObject())]);
        Outside.Clock = new StoppedClock(today);
        Globals.UpdateDate();
        return stage;
    }

    /// <summary>
    /// The sprites hold the lowest digit first and the frame index is the digit, so visible ones
    /// are read in reverse: frames 5 and 3 give 35. With no digit visible, the parse throws and the
    /// test fails.
    /// </summary>
    private static int Shown(NumberComponent number)
        => int.Parse(string.Concat(
            number.sprites.Select(d => d.Get<SpriteRenderer>()!).Where(d => d.Visible).Reverse().Select(d => d.Frame)));

    [Fact]
    public void Fruit_that_he_owes_stand_there_in_red_until_he_has_some()
    {
        var stage = Room();
        var hud = IngameUI.Template.Copy(null, default).Get<IngameUI>()!;
        // A debt of 3 shows as a red 3 without a sign; adding 5 leaves 2, shown in the normal
        // tint. Flashing red in between must not end by clearing the red of a debt.
        stage.Player.SubtractFruit(3);
        AssertShows(3, red: true);
        hud.FlashFruitCounterRed();
        AssertShows(3, red: true);
        stage.Player.AddFruit(5);
        AssertShows(2, red: false);

        void AssertShows(int fruit, bool red)
        {
            // The counter moves by single fruit, so it needs time to arrive before its digits are
            // read.
            stage.Steps(50);
            Assert.Equal((fruit, red), (Shown(hud.fruit_count), hud.fruit_count.sprites[0].Get<SpriteRenderer>()!.Tint.G == 0));
        }
    }

    [Fact]
    public void A_sign_shows_the_last_fruit_and_a_rising_text_goes_at_its_top()
    {
        var stage = Room();
        var sign = new SpriteRenderer("fruit.orange");
        stage.Scene.Take(new SceneObject("sign").At(64, 48).Add(sign).Add(new SignFruitChange()));
        var text = TextPopUp.Template.Copy(null, new(112, 16));
        text.Get<TextPopUp>()!.txt.Text = "+5";
        stage.Steps(1);
        Assert.Equal("fruit.strawberry", sign.Name);

        // The sign follows lastFruitID while the scene runs, here switching from strawberry to
        // kiwi without being rebuilt.
        stage.Player.lastFruitID = 4;
        stage.Steps(70);
        Assert.Equal("fruit.kiwi", sign.Name);
        // The text started at height 16. After 71 steps it is near 115, the top of its rise, and
        // ten steps later the object must be gone.
        Assert.InRange(text.Position.Y, 114, 116);
        stage.Steps(10);
        Assert.False(text.Exists());
    }

    /// <summary>
    /// Starts the real level instead of a drawn room and returns it after one frame, so callers can
    /// find its objects at once. Statics are reset first, so that the sound setting is written on
    /// top of the reset.
    /// </summary>
    private static Scene StartLevel()
    {
        Statics.Reset();
        Outside.Prefs.SetInt("sfx enabled", 0);
        var scene = new Scene { Log = { Strict = true, Write = _ => { } } };
        Game.Start(scene, LevelScene.Name);
        scene.RunFrame();
        return scene;
    }

    /// <summary>
    /// Relies on the hint having exactly one child, the picture, with exactly one part named "wall
    /// jump"; any other structure throws instead of returning false.
    /// </summary>
    private static bool ShowsWall(SceneObject hint)
        => hint.Children.Single().Children.Single(part => part.Name == "wall jump").Active;

    [Fact]
    public void The_first_hint_goes_on_to_the_wall_once_he_has_jumped_again_in_the_air()
    {
        const int steps = 200;      // longer than either picture
        var stage = Room();
        var hint = stage.Scene.Take(Tutorial.Template.Build().At(Tutorial.outside, 2 * Tutorial.aboveStart));
        stage.Tap();
        stage.Steps(steps);
        Assert.False(ShowsWall(hint));

        // The second tap comes ten steps after the first, while he is still in the air, and so
        // counts as the second jump. The single tap before, with 200 steps of waiting, must not
        // advance the hint.
        stage.Tap();
        stage.Steps(10);
        stage.Tap();
        stage.Steps(steps);
        Assert.True(ShowsWall(hint));
    }

    [Fact]
    public void The_first_hint_goes_up_with_the_view_and_makes_way_for_him()
    {
        var scene = StartLevel();
        var (hint, view) = (scene.Find<Tutorial>()!, scene.Drawing.MainCamera!);
        var picture = hint.Object.Children.Single();
        float onGround = picture.Position.Y;
        Assert.False(ShowsWall(hint.Object));
        // The heights go up and then down, so the hint has to follow the view in both directions.
        // Two frames after a jump in height it must already be below him; after 120 it must have
        // come fully into view.
        foreach (int height in new[] { 0, 200, 400, 250, 0 })
        {
            HoldAt(height, frames: 2);
            Assert.True(picture.Position.Y + 40 < Player.instance!.Position.Y);     // also while he falls faster than the view
            HoldAt(height, frames: 120);
            Assert.True(hint.isShowing);
            Assert.True(picture.Position.Y - 33 > view.Bottom);
        }
        Assert.Equal(onGround, picture.Position.Y, 0.5f);
        Assert.True(ShowsWall(hint.Object));        // he came up without a second jump in the air
        // At this height the hint has done its work and its object is switched off, unlike at the
        // heights in the loop.
        HoldAt(Tutorial.aboveStart, frames: 120);
        Assert.False(hint.Object.Active);

        void HoldAt(int height, int frames)
        {
            // The position is set again before each frame, otherwise gravity would pull him away
            // from the height under test.
            for (int i = 0; i < frames; i++)
            {
                Player.instance!.Position = new Vector2(100, Level.MIN_Y_POS + height);
                scene.RunFrame();
            }
        }
    }

    [Fact]
    public void The_counter_runs_after_the_fruit_one_at_a_time()
    {
        var stage = Room();
        // Both the real count and the displayed one are set before the counter is built, so it
        // starts at 35 instead of running up from another value.
        stage.Player.m_FruitCount = IngameUI.m_LocalFruitCount = 35;
        var hud = stage.Scene.Take(IngameUI.Template.Build()).Get<IngameUI>()!;
        stage.Scene.RunFrame();
        Assert.Equal(35, Shown(hud.fruit_count));
        foreach (int count in new[] { 40, 33 })
        {
            int before = Shown(hud.fruit_count);
            stage.Player.m_FruitCount = count;
            var seen = new List<int>();
            for (int i = 0; i < 40; i++)
            {
                stage.Scene.RunFrame();
                seen.Add(Shown(hud.fruit_count));
            }
            // One more distinct value than steps means that no number was skipped: 35 to 40 must
            // show six values, 40 to 33 eight.
            Assert.Equal(Math.Abs(count - before), seen.Append(before).Distinct().Count() - 1);
            // Allows four frames per fruit, so 20 for the way up and 28 for the way down. IndexOf
            // gives -1 if the count was not reached, which also falls outside the range.
            Assert.InRange(seen.IndexOf(count), 0, 4 * Math.Abs(count - before));
        }
    }

    [Fact]
    public void The_clock_counts_down_to_midnight_and_rings_once()
    {
        var stage = Room();
        var clock = stage.Scene.Take(NewLevelClock.Template.Build()).Get<NewLevelClock>()!;
        stage.Scene.RunFrame();
        // From 22:05:30 there is just under 1:54:30 to midnight, and the clock shows 1:54:29.
        Assert.Equal([1, 54, 29], new[] { clock.hours, clock.minutes, clock.seconds }.Select(Shown));
        stage.Sounds.Clear();
        // Hiding, showing and showing again must leave one entrance sound: a second Show(true)
        // does not start the entrance over.
        clock.Show(false);
        clock.Show(true);
        clock.Show(true);
        stage.Steps(45);
        Assert.Equal(["clock_in"], stage.Sounds);
        Assert.InRange(clock.Object.LocalPosition.Y, 189, 200);

        // The time jumps to midnight, which starts the loop. After it is stopped, 60 more steps at
        // the same time must not start it again.
        Outside.Clock = new StoppedClock(today.Date.AddHours(24));
        stage.Steps(20);
        Assert.True(clock.availableLoop.started);
        clock.availableLoop.stop();
        stage.Steps(60);
        Assert.False(clock.availableLoop.started);
    }

    /// <summary>Number on the rosette, the day's result before; what is won now: result, "bb", "sb".</summary>
    [Theory]
    [InlineData(10, 0, true, 1, 1, 0)]
    [InlineData(5, 0, true, 2, 1, 1)]
    [InlineData(5, 1, true, 2, 1, 1)]
    [InlineData(5, 2, false, 2, 0, 0)]
    [InlineData(10, 3, false, 3, 0, 0)]
    [InlineData(7, 0, false, 0, 0, 0)]
    public void Two_checkpoints_hold_a_cup(int rosette, int before, bool wins, int result, int bronze, int silver)
    {
        CheckpointCounter counter = null!;
        // The delegate runs when the room builds the object for C. The earlier result is saved
        // before the counter is built, and the counter is kept in the outer variable for the
        // assertions.
        var stage = Room(('C', () =>
        {
            PlayerPrefsUtil.SetInt(Globals.DayKey(today), before);
            Globals.lastPlayedDay = today;
            var item = Template.Named("checkpoint_counter")!.Build();
            counter = item.Get<CheckpointCounter>()!;
            return new SceneObject("chunk").Add(new TileMap { level = null!, checkpointNum = rosette }).Add(item);
        }
        ));
        // A bank from the day before is set up to tell the cases apart: a win has to replace its
        // day and empty it, anything else has to leave it as it was.
        Outside.Prefs.SetString("bankedday", "220913");
        Outside.Prefs.SetInt("gb", 2);                                      // yesterday's
        stage.Sounds.Clear();
        stage.StepsUntil(() => stage.Player.bottomColliding);
        stage.Tap();
        stage.Steps(40);
        // The counter numbers checkpoints the other way round from the tile map: 10 on the rosette
        // is checkpoint 6, and 5 is checkpoint 11.
        Assert.Equal(16 - rosette, counter.checkpointNumber);
        Assert.Equal(wins ? 2 : 1, stage.Sounds.Count(s => s == "crowd_start_cheer"));      // one is for his first jump
        // Rosette 10 gives result 1 and one "bb"; rosette 5 gives result 2 and one each of "bb"
        // and "sb", even when 1 was saved before. An equal or better earlier result stays and adds
        // nothing, and rosette 7 gives nothing.
        Assert.Equal(
            (result, bronze, silver), (PlayerPrefsUtil.GetInt("220914"), Outside.Prefs.GetInt("bb"), Outside.Prefs.GetInt("sb")));
        Assert.Equal(
            (wins ? "220914" : "220913", wins ? 0 : 2), (Outside.Prefs.GetString("bankedday"), Outside.Prefs.GetInt("gb")));
    }

    [Fact]
    public void A_line_stands_where_he_came_highest_in_this_days_tower()
    {
        var climb = new TimedClimb();
        Assert.Null(Line());
        // Rows are 16 high, so this is the middle of row 20, and the line is expected at that
        // row's upper edge, 21 * 16. Going back down before the reload shows that the highest
        // point is kept, not the last.
        climb.CarryTo(new(100, Level.MIN_Y_POS + 20 * 16 + 8));
        climb.Run(2);
        climb.CarryTo(new(100, Level.MIN_Y_POS));
        climb.Run(2);
        climb.Reload();
        Assert.Equal(Level.MIN_Y_POS + 21 * 16, Line());
        Play(climb.Day.AddDays(-1));
        Assert.Null(Line());
        // A lower climb in the other day's tower must not replace the mark of the first day, which
        // is checked again after switching back.
        climb.CarryTo(new(100, Level.MIN_Y_POS + 5 * 16 + 8));
        climb.Run(2);
        Play(climb.Day);
        Assert.Equal(Level.MIN_Y_POS + 21 * 16, Line());
        climb.SaveFlag(2);
        climb.Reload();                                                     // he begins at the flag
        Assert.Equal(Level.MIN_Y_POS + 21 * 16, Line());

        // Both day fields are changed before the reload, since the level is built for the day they
        // name.
        void Play(DateTime day)
        {
            Globals.lastPlayedDay = Globals.lastClickedDay = day;
            climb.Reload();
        }

        // Returns null when the line's renderer is hidden, so one call tells both whether there is
        // a mark and where it stands.
        static float? Line()
            => IngameUI.instance!.bestLine is var line && line.Get<Renderer>()!.Visible ? line.Position.Y : null;
    }

    [Theory]
    [InlineData(null, 12)]
    [InlineData("220914", 12)]
    [InlineData("220913", 0)]
    public void The_height_that_an_older_build_saved_counts_unless_it_is_another_towers(string? day, int row)
    {
        // The old score is set without a day, with the day being played, and with another day.
        // Only the last makes it void: the best row is then 0 instead of 12.
        Statics.Reset();
        Globals.lastPlayedDay = new(2022, 9, 14);
        Outside.Prefs.SetInt("bestScore", 12);
        if (day != null) Outside.Prefs.SetString("bestScoreDay", day);
        Assert.Equal(row, IngameUI.BestRow);
    }

    [Fact]
    public void Signs_are_half_clear_while_he_climbs_and_whole_before_and_after()
    {
        var climb = new TimedClimb();
        NewLevelClock.instance!.Show(true);
        AssertSeen(1);
        climb.Jump();
        AssertSeen(RestSign.HALF_CLEAR);
        // In world position mode the climb goes on during a talk, so the signs must not return to
        // full as they do when the climb finishes.
        DialogManager.Instance!.TurnWorldPositionModeOn(Player.instance!.Position);
        DialogManager.Instance.StartDialog(Dialogs.CheckpointReminder);
        AssertSeen(RestSign.HALF_CLEAR);                                    // he climbs on while he reads
        climb.Finish();
        AssertSeen(1);

        void AssertSeen(float alpha)
        {
            // Sixty frames let the fade finish; the tolerance of 0.05 covers what little may
            // remain of it.
            climb.Run(60);
            foreach (var sign in climb.Scene.FindAll<RestSign>())
                Assert.All(sign.Object.GetAll<Renderer>(), picture => Assert.Equal(alpha, picture.Alpha, 0.05f));
        }
    }

    [Fact]
    public void A_sparkle_flies_to_the_fruit_counter()
    {
        var climb = new TimedClimb();
        var sparkle = Player.instance!.fruitEffects[0];
        sparkle.Active = true;
        // The sparkle switches itself off on arrival, and its position can still be read then. It
        // has to be within 10 units of the fruit icon.
        climb.Until(() => !sparkle.Active);
        Assert.InRange(Vector2.Distance(sparkle.Position, IngameUI.instance!.FruitIconPlace), 0, 10);
    }

    [Fact]
    public void The_slot_says_what_its_power_up_does_when_it_comes_and_when_it_starts()
    {
        var climb = new TimedClimb();
        climb.Jump();
        var slot = EmptySlot.instance!;
        slot.addPowerUp(FruitMachineWheelItem.SelectionType.shield, 0);
        AssertRead();
        // Presses the slot by its place on the screen, given as fractions, which starts the shield
        // and must bring the words back a second time.
        climb.Scene.Pointer.Press(0.125f, 0.88f);
        AssertRead();
        Assert.True(Player.instance!.IsShieldActive());

        void AssertRead()
        {
            // The words are still up after 180 frames and gone after 480, so both the shortest and
            // the longest reading time are bounded.
            climb.Run(180);
            Assert.True(slot.words.Object.Active);
            climb.Run(300);
            Assert.False(slot.words.Object.Active);
        }
    }

    /// <summary>
    /// Makes one test case of each language in Texts.Written, so a language added there is measured
    /// as well.
    /// </summary>
    public static TheoryData<Languages.Language> Written => [.. Texts.Written];

    [Theory]
    [MemberData(nameof(Written))]
    public void The_words_of_a_power_up_hide_little_of_the_climb_and_none_of_its_signs(Languages.Language language)
    {
        var climb = new TimedClimb();
        climb.Jump();
        climb.Run(60);
        Languages.ChangeLanguage(language);
        var slot = EmptySlot.instance!;
        // The range drops the first and last values of the enum, so a power-up added at either end
        // would not be measured. Both variants of the words are tried for the rest.
        foreach (var kind in Enum.GetValues<EmptySlot.PowerUp>()[1..^1])
            foreach (bool first in new[] { true, false })
            {
                slot.words.Tell(EmptySlot.GetSelectionByPowerUp(kind), first);
                var text = slot.words.Object.GetInChildren<Label>(alsoInactive: true)!;
                Assert.True(text.LineCount <= 3 && text.Size.X < 200, text.Text);
            }

        slot.addPowerUp(EmptySlot.PowerUp.CLOUD_PET, 0);
        var head = climb.Scene.FindAll<SpriteRenderer>().Find(sign => sign.Name == Cast.All[0].Head)!;
        AssertFree([climb.Clock, head, .. climb.Scene.Find("line")!.GetAll<Renderer>()]);
        // The plate's top may not rise above the ground at the start of the level, or the words
        // would cover the player's feet there.
        float ground = Level.LEVEL_OFFSET + 128;
        Assert.True(slot.words.Object.GetInChildren<Panel>()!.Bounds.Top <= ground, "they hide the feet of who starts with it");

        void AssertFree(params Renderer[] signs)
        {
            climb.Run(50);
            var plate = slot.words.Object.GetInChildren<Panel>()!.Bounds;
            // The plate has to lie inside the view at the bottom and start no higher than 8 units
            // above the tallest sign. Together with the overlap check this keeps it low without
            // covering a sign.
            Assert.InRange(plate.Bottom, climb.Scene.Drawing.MainCamera!.Bottom, signs.Max(sign => sign.Bounds.Top) + 8);
            Assert.All(signs, sign => Assert.False(sign.Bounds.Meets(plate)));
        }
    }

    [Fact]
    public void The_cog_rests_the_climb_once_and_the_back_key_does_the_same()
    {
        Statics.Reset();
        SpecialCharactersPopup.SetDone();
        Outside.Prefs.SetInt("sfx enabled", 0);
        var scene = new Scene { Log = { Strict = true, Write = _ => { } } };
        PremiumCheckpoint.DisableFirstCheckpointMode();                     // its window has been seen
        int pauses = 0;
        // The handler is added after Statics.Reset and before the game starts, so the count covers
        // everything from the first frame on.
        IngameCog.onPressPauseEvent += () => pauses++;
        Game.Start(scene, LevelScene.Name);
        Run(10);
        // Ten frames after the start the cog must still refuse; the 60 frames that follow give the
        // opening time to clear.
        IngameCog.instance!.PressCog();                                     // the wall of eggs is still there
        Assert.Equal(0, pauses);
        Run(60);

        // Turns the cog's place relative to the view centre into screen fractions: an offset of
        // zero would give 0.5 on both axes.
        var cog = new Vector2(0.5f)
            + IngameCog.instance.Object.LocalPosition / new Vector2(Camera.Width, 2 * scene.Drawing.HalfHeight);
        scene.Pointer.Press(cog);
        scene.Pointer.Release();
        Run(3);
        // A second press during the rest must not raise the event again, so the count stays at 1
        // while the clock stands and input is off.
        IngameCog.instance.PressCog();
        Assert.Equal((1, false, false), (pauses, scene.Clock.Runs, Player.instance!.AllowInput));
        var place = Player.instance.Position;
        Run(90);
        Assert.NotNull(CalendarController.instance);
        Assert.Equal(place, Player.instance.Position);

        scene.Pointer.PressBack();
        Run(90);
        Assert.True(scene.Clock.Runs && Player.instance.AllowInput);
        // Leaving and coming back counts as a second pause, raising the event once more and
        // stopping the clock that the back key had started.
        scene.GoAway(true);
        scene.GoAway(false);                                                // who comes back finds the level at rest
        Run(3);
        Assert.Equal((2, false), (pauses, scene.Clock.Runs));

        void Run(int frames)
        {
            for (int i = 0; i < frames; i++) scene.RunFrame();
        }
    }

    [Fact]
    public void The_bar_shows_him_at_each_checkpoints_point_and_evenly_between()
    {
        var scene = StartLevel();
        Assert.Null(Head());                                                // nobody has told what it is for
        // The bar setting and the chosen character are changed first and the level is loaded again
        // afterwards, so that the bar is built with both.
        TutorialSystem.SetCupBarShown(true);
        CharacterManager.instance!.SetCurrentCharacter(Cast.All[2].Index, save: false);
        scene.Load(LevelScene.Name);
        scene.RunFrame();

        // ConvertAll makes a new list, so sorting it leaves the level's own checkpoint list in its
        // order. Heights and marks are both sorted ascending, which makes equal indices belong
        // together.
        var heights = Level.instance!.checkpointsCounter.ConvertAll(c => c.Position.Y);
        heights.Sort();
        var marks = scene.FindAll<SpriteRenderer>()
            .Where(r => r.Object is { Name: "mark", Parent.Name: "line" })
            .Select(r => r.Object.LocalPosition.X)
            .Order()
            .ToList();
        Assert.Equal(16, marks.Count);
        // Far below the first checkpoint the head waits at the first mark, and beyond the final
        // chunk it stays at the last. Between two checkpoints it moves in proportion: halfway up
        // gives halfway between the marks, within 1 unit.
        Assert.Equal(marks[0], At(heights[0] - 500));
        Assert.Equal(marks[9], At(heights[9] + 0.1f));
        Assert.Equal((marks[3] + marks[4]) / 2, At((heights[3] + heights[4]) / 2), 1f);
        Assert.Equal(marks[15], At(Level.instance.finalChunk!.Position.Y + 50));

        float At(float height)
        {
            Player.instance!.Position = new Vector2(100, height);
            // The head is moved during a frame, so one has to run between placing the player and
            // reading the bar.
            scene.RunFrame();
            return Head()!.LocalPosition.X;
        }

        // Looks the head up anew by its sprite name and gives null when the bar has none, which is
        // what the first check relies on.
        SceneObject? Head() => scene.FindAll<SpriteRenderer>().Find(r => r.Name == Cast.All[2].Head)?.Object;
    }
}
