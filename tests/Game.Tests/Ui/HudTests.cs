namespace Plinder.Tests;

public class HudTests
{
    private static readonly DateTime today = new(2022, 9, 14, 22, 5, 30);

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

    private static int Shown(NumberComponent number)
        => int.Parse(string.Concat(
            number.sprites.Select(d => d.Get<SpriteRenderer>()!).Where(d => d.Visible).Reverse().Select(d => d.Frame)));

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

        stage.Player.lastFruitID = 4;
        stage.Steps(70);
        Assert.Equal("fruit.kiwi", sign.Name);
        Assert.InRange(text.Position.Y, 114, 116);
        stage.Steps(10);
        Assert.False(text.Exists());
    }

    private static Scene StartLevel()
    {
        Statics.Reset();
        Outside.Prefs.SetInt("sfx enabled", 0);
        var scene = new Scene { Log = { Strict = true, Write = _ => { } } };
        Game.Start(scene, LevelScene.Name);
        scene.RunFrame();
        return scene;
    }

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

        stage.Tap();
        stage.Steps(10);
        stage.Tap();
        stage.Steps(steps);
        Assert.True(ShowsWall(hint));
    }

    [Fact]
    public void The_first_hint_comes_back_with_whom_a_death_takes_back_to_the_ground()
    {
        var stage = Room();
        var hint = stage.Scene.Take(Tutorial.Template.Build().At(Tutorial.outside, Tutorial.aboveStart));
        var start = stage.Player.Position;
        stage.Steps(60);
        stage.Player.jumpAllowance = 0;
        stage.Steps(1);
        stage.Player.Position = hint.Position with { X = start.X };
        stage.Steps(60);
        Assert.False(hint.Active);
        stage.Player.Position = start;
        stage.Player.StartDeath(forceDeath: true);
        stage.StepsUntil(() => hint.Active);
        stage.Steps(60);
        Assert.True(hint.Position.X > 0);
        Assert.True(ShowsWall(hint));       // at once: he climbs on before the first picture is over
    }

    [Fact]
    public void The_first_hint_leaves_for_good_when_he_has_jumped_off_a_wall()
    {
        var stage = Room();
        var hint = stage.Scene.Take(Tutorial.Template.Build().At(Tutorial.outside, 2 * Tutorial.aboveStart));
        stage.JumpTwice();
        stage.StepsUntil(() => ShowsWall(hint));
        stage.Player.Position = new Vector2(24.2f, 70);
        stage.Player.ChangeDirectionVelocity(Player.Direction.LEFT);
        stage.StepsUntil(() => stage.Player is { leftColliding: true, bottomColliding: false, jumpAllowance: > 0 });
        stage.Tap();
        stage.StepsUntil(() => !hint.Active, atMost: 100);
        stage.Player.StartDeath(forceDeath: true);
        stage.Steps(200);
        Assert.False(hint.Active);
    }

    [Fact]
    public void The_first_hint_goes_up_with_the_view_and_makes_way_for_him()
    {
        var scene = StartLevel();
        var (hint, view) = (scene.Find<Tutorial>()!, scene.Drawing.MainCamera!);
        var picture = hint.Object.Children.Single();
        float onGround = picture.Position.Y;
        Assert.False(ShowsWall(hint.Object));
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
        HoldAt(Tutorial.aboveStart, frames: 120);
        Assert.False(hint.Object.Active);

        void HoldAt(int height, int frames)
        {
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
            Assert.Equal(Math.Abs(count - before), seen.Append(before).Distinct().Count() - 1);
            Assert.InRange(seen.IndexOf(count), 0, 4 * Math.Abs(count - before));
        }
    }

    [Fact]
    public void The_clock_counts_down_to_midnight_and_rings_once()
    {
        var stage = Room();
        var clock = stage.Scene.Take(NewLevelClock.Template.Build()).Get<NewLevelClock>()!;
        stage.Scene.RunFrame();
        Assert.Equal([1, 54, 29], new[] { clock.hours, clock.minutes, clock.seconds }.Select(Shown));
        stage.Sounds.Clear();
        clock.Show(false);
        clock.Show(true);
        clock.Show(true);
        stage.Steps(45);
        Assert.Equal(["clock_in"], stage.Sounds);
        Assert.InRange(clock.Object.LocalPosition.Y, 189, 200);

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
        var stage = Room(('C', () =>
        {
            PlayerPrefsUtil.SetInt(Globals.DayKey(today), before);
            Globals.lastPlayedDay = today;
            var item = Template.Named("checkpoint_counter")!.Build();
            counter = item.Get<CheckpointCounter>()!;
            return new SceneObject("chunk").Add(new TileMap { level = null!, checkpointNum = rosette }).Add(item);
        }
        ));
        Outside.Prefs.SetString("bankedday", "220913");
        Outside.Prefs.SetInt("gb", 2);                                      // yesterday's
        stage.Sounds.Clear();
        stage.StepsUntil(() => stage.Player.bottomColliding);
        stage.Tap();
        stage.Steps(40);
        Assert.Equal(16 - rosette, counter.checkpointNumber);
        Assert.Equal(wins ? 2 : 1, stage.Sounds.Count(s => s == "crowd_start_cheer"));      // one is for his first jump
        Assert.Equal(
            (result, bronze, silver), (PlayerPrefsUtil.GetInt("220914"), Outside.Prefs.GetInt("bb"), Outside.Prefs.GetInt("sb")));
        Assert.Equal(
            (wins ? "220914" : "220913", wins ? 0 : 2), (Outside.Prefs.GetString("bankedday"), Outside.Prefs.GetInt("gb")));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(9, false)]
    public void A_soap_bubble_from_below_sets_him_down_at_a_flag_that_is_still_ahead(int unlocked, bool pops)
    {
        var stage = new Stage("""
            #..........#
            #..........#
            #.....C....#
            #..........#
            #..........#
            #..........#
            #.P........#
            ############
            """, ('C', () => new SceneObject("chunk")
            .Add(new TileMap { level = null!, checkpointNum = 7 })
            .Add(Template.Named("checkpoint_counter")!.Build())));
        var player = stage.Player;
        player.lastUnlockedCheckpoint = unlocked;
        stage.Give(Player.Power.invincible_bubble);
        AssertPops(fromRow: 1, pops);
        AssertPops(fromRow: 1, pops);       // he has died, and is back
        AssertPops(fromRow: 4, false);      // whoever insists flies on

        void AssertPops(int fromRow, bool expected)
        {
            player.TemporaryPopInvincibleBubble();
            player.Position = new Vector2(40, 16 * fromRow + 8);
            player.CreateBubble();
            stage.Steps(60);
            Assert.Equal(expected, !player.IsInInvincibleBubble());
        }
    }

    [Fact]
    public void A_line_stands_where_he_came_highest_in_this_days_tower()
    {
        var climb = new TimedClimb();
        Assert.Null(Line());
        climb.CarryTo(new(100, Level.MIN_Y_POS + 20 * 16 + 8));
        climb.Run(2);
        climb.CarryTo(new(100, Level.MIN_Y_POS));
        climb.Run(2);
        climb.Reload();
        Assert.Equal(Level.MIN_Y_POS + 21 * 16, Line());
        Play(climb.Day.AddDays(-1));
        Assert.Null(Line());
        climb.CarryTo(new(100, Level.MIN_Y_POS + 5 * 16 + 8));
        climb.Run(2);
        Play(climb.Day);
        Assert.Equal(Level.MIN_Y_POS + 21 * 16, Line());
        climb.SaveFlag(2);
        climb.Reload();                                                     // he begins at the flag
        Assert.Equal(Level.MIN_Y_POS + 21 * 16, Line());

        void Play(DateTime day)
        {
            Globals.lastPlayedDay = Globals.lastClickedDay = day;
            climb.Reload();
        }

        static float? Line()
            => IngameUI.instance!.bestLine is var line && line.Get<Renderer>()!.Visible ? line.Position.Y : null;
    }

    [Fact]
    public void What_he_needs_only_at_rest_is_gone_while_he_climbs()
    {
        var climb = new TimedClimb();
        NewLevelClock.instance!.Show(true);
        AssertShown(true);
        climb.Jump();
        AssertShown(false);

        climb.Scene.Pointer.Move(new(0.5f, 0.5f));
        AssertShown(false);
        climb.Scene.Pointer.Move(new(0.8f, 0.9f));
        AssertShown(true);
        climb.Run(60);
        AssertShown(false);                                                 // the mouse was left there

        climb.Scene.Clock.Hold(this);
        AssertShown(true);
        climb.Scene.Clock.LetGo(this);
        AssertShown(false);

        EmptySlot.instance!.addPowerUp(FruitMachineWheelItem.SelectionType.magnet, 0);
        climb.Run(60);
        AssertSeen(EmptySlot.instance);                                     // it wants to be pressed
        EmptySlot.instance.triggerPowerUp(visualsOnly: true);
        climb.Run(60);
        AssertSeen(EmptySlot.instance);                                     // it tells what he has
        EmptySlot.instance.reset();
        AssertShown(false);
        var count = IngameUI.instance!.fruit_count;
        Player.instance!.AddFruit(1);
        climb.Run(45);
        AssertSeen(count, RestSign.HALF_CLEAR);                             // it has news, and something may come in behind it
        climb.Until(() => count.sprites.TrueForAll(digit => digit.Get<Renderer>()!.Alpha < 0.05f));
        climb.Finish();
        AssertShown(true);
        climb.Until(() => FireworksManager.instance!.ready);
        climb.Run(1);
        var onward = climb.Scene.Find<OnwardSign>()!.Object.GetInChildren<SpriteRenderer>()!;
        Assert.True(onward.IsSeen && climb.Clock.IsSeen && !onward.Bounds.Meets(climb.Clock.Bounds));

        void AssertShown(bool shown)
        {
            climb.Run(60);
            foreach (var sign in climb.Scene.FindAll<RestSign>().Where(sign => sign != IngameUI.instance!.counter))
                Assert.All(sign.Object.GetAll<Renderer>(), picture => Assert.Equal(shown ? 1 : 0, picture.Alpha, 0.05f));
        }

        static void AssertSeen(Component sign, float alpha = 1)
            => Assert.All(sign.Object.GetAll<SpriteRenderer>(), picture => Assert.Equal(alpha, picture.Alpha, 0.05f));
    }

    [Fact]
    public void A_power_up_that_waits_gives_way_to_a_danger_behind_it()
    {
        var climb = new TimedClimb();
        var slot = EmptySlot.instance!;
        slot.addPowerUp(EmptySlot.PowerUp.MAGNET, 0);
        climb.Jump();
        climb.Run(300);
        Assert.InRange(slot._sr.Alpha, RestSign.HALF_CLEAR - 0.01f, 1);
        climb.Scene.Take(Thorns.Templates[0].Build()).Position = slot.held.Position;
        climb.Run(60);
        Assert.InRange(slot._sr.Alpha, 0, RestSign.HALF_CLEAR / 2);
    }

    [Fact]
    public void Back_from_the_calendar_no_sign_hides_the_floors_that_he_looks_for()
    {
        var climb = new TimedClimb();
        NewLevelClock.instance!.Show(true);
        climb.Jump();
        climb.OpenCalendar();
        var play = new Vector2(0.9f, 0.955f);
        climb.Scene.Pointer.Move(play);
        climb.Run(1);
        climb.Tap(play);
        climb.Until(() => CalendarController.instance == null);
        Assert.True(climb.Scene.Clock.Paused);                              // he has a breath to look round
        for (int frames = 0; frames < 100; frames++, climb.Run(1))
            foreach (var sign in climb.Scene.FindAll<RestSign>())
                Assert.All(sign.Object.GetAll<Renderer>(), picture => Assert.True(picture.Alpha < 0.05f));
        Assert.False(climb.Scene.Clock.Paused);
    }

    [Fact]
    public void The_bar_of_the_climb_is_seen_at_each_flag_and_each_return()
    {
        var climb = new TimedClimb();
        climb.Jump();
        var bar = climb.Scene.Find("line")!.Get<RestSign>()!;
        climb.Run(60);
        Assert.False(bar.IsShown);
        foreach (var news in new[] { () => Player.instance!.PassCheckpoint(15), climb.Die })
        {
            news();
            int frames = 0;
            for (; bar.IsShown; frames++) climb.Run(1);
            Assert.InRange(frames, 120, 240);
        }
    }

    [Fact]
    public void A_sparkle_flies_to_the_fruit_counter()
    {
        var climb = new TimedClimb();
        var sparkle = Player.instance!.fruitEffects[0];
        sparkle.Active = true;
        climb.Until(() => !sparkle.Active);
        Assert.InRange(Vector2.Distance(sparkle.Position, IngameUI.instance!.FruitIconPlace), 0, 10);
    }

    [Fact]
    public void The_slot_says_what_its_power_up_does_and_then_gets_out_of_his_way()
    {
        var climb = new TimedClimb();
        climb.Jump();
        var slot = EmptySlot.instance!;
        slot.addPowerUp(FruitMachineWheelItem.SelectionType.shield, 0);
        climb.Run(60);
        Assert.Equal((true, 0), (IsRead(), slot.held.LocalPosition.Y));
        climb.Run(240);
        Assert.False(IsRead());
        Assert.True(slot.held.LocalPosition.Y > 5);
        var camera = climb.Scene.Drawing.MainCamera!;
        Assert.InRange(slot._sr.Bounds.Top, camera.Position.Y, camera.Position.Y + camera.HalfHeight);     // and stays whole
        climb.Until(() => slot._sr.Alpha > 0.95f);                          // it waits for his press
        climb.Until(() => slot._sr.Alpha < 0.65f);                          // and lets him see what is behind it
        climb.Scene.Pointer.Press(0.125f, 0.88f);
        climb.Run(60);
        Assert.True(Player.instance!.IsShieldActive() && IsRead());         // it tells what he has started
        climb.Run(240);
        Assert.False(IsRead());

        bool IsRead() => slot.words.Object.GetInChildren<Label>() is { Live: true, Alpha: > 0.9f };
    }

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
        foreach (var kind in Enum.GetValues<EmptySlot.PowerUp>()[1..^1])
            foreach (bool first in new[] { true, false })
            {
                slot.words.Tell(EmptySlot.GetSelectionByPowerUp(kind), first);
                var text = slot.words.Object.GetInChildren<Label>(alsoInactive: true)!;
                Assert.True(text.LineCount <= 3 && text.Size.X < 200, text.Text);
            }

        slot.addPowerUp(EmptySlot.PowerUp.SHIELD_X5, 0);
        AssertFree(climb.Clock);
        Player.instance!.PassCheckpoint(15);
        var head = climb.Scene.FindAll<SpriteRenderer>().Find(sign => sign.Name == Cast.All[0].Head)!;
        AssertFree([climb.Clock, head, .. climb.Scene.Find("line")!.GetAll<Renderer>()]);

        void AssertFree(params Renderer[] signs)
        {
            climb.Run(50);
            var plate = slot.words.Object.GetInChildren<Panel>()!.Bounds;
            Assert.InRange(plate.Bottom, climb.Scene.Drawing.MainCamera!.Bottom, signs.Max(sign => sign.Bounds.Top) + 8);
            Assert.All(signs, sign => Assert.False(sign.Bounds.Meets(plate)));
        }
    }

    [Fact]
    public void At_a_flag_the_slot_does_not_tell_again_what_he_has_read_and_leaves_the_plate_free()
    {
        var climb = new TimedClimb();
        climb.Jump();
        var slot = EmptySlot.instance!;
        slot.addPowerUp(FruitMachineWheelItem.SelectionType.shield, 0);
        climb.Run(300);
        var chest = Level.checkpoints[1].tilemap!.Object.GetInChildren<Chest>(alsoInactive: true)!;
        var beside = chest.Position - new Vector2(40, 0);
        climb.CarryTo(beside);
        climb.Until(() => { Assert.False(IsRead()); return chest.isOpened; });
        var plate = chest.checkpointUnlockedText!;
        climb.Until(() => { Assert.False(IsRead()); return plate.LocalPosition.Y == chest.wordWobbleHeight; });
        climb.Scene.Keys.Press("Enter");
        climb.Until(() =>
        {
            climb.CarryTo(beside);          // once he runs out, nobody sees the plate
            Assert.False(IsRead());
            return plate.LocalPosition.Y < chest.wordWobbleHeight;
        });
        Assert.True(Player.instance!.IsShieldActive());

        bool IsRead() => slot.words.Object.GetInChildren<Label>() is { Live: true, Alpha: > 0.1f };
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
        IngameCog.onPressPauseEvent += () => pauses++;
        Game.Start(scene, LevelScene.Name);
        Run(10);
        IngameCog.instance!.PressCog();                                     // the wall of eggs is still there
        Assert.Equal(0, pauses);
        Run(60);

        var cog = new Vector2(0.5f)
            + IngameCog.instance.Object.LocalPosition / new Vector2(Camera.Width, 2 * scene.Drawing.HalfHeight);
        scene.Pointer.Press(cog);
        scene.Pointer.Release();
        Run(3);
        IngameCog.instance.PressCog();
        Assert.Equal((1, false, false), (pauses, scene.Clock.Runs, Player.instance!.AllowInput));
        var place = Player.instance.Position;
        Run(90);
        Assert.NotNull(CalendarController.instance);
        Assert.Equal(place, Player.instance.Position);

        scene.Pointer.PressBack();
        Run(90);
        Assert.True(scene.Clock.Runs && Player.instance.AllowInput);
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
        TutorialSystem.SetCupBarShown(true);
        CharacterManager.instance!.SetCurrentCharacter(Cast.All[2].Index, save: false);
        scene.Load(LevelScene.Name);
        scene.RunFrame();

        var heights = Level.instance!.checkpointsCounter.ConvertAll(c => c.Position.Y);
        heights.Sort();
        var marks = scene.FindAll<SpriteRenderer>()
            .Where(r => r.Object is { Name: "mark", Parent.Name: "line" })
            .Select(r => r.Object.LocalPosition.X)
            .Order()
            .ToList();
        Assert.Equal(16, marks.Count);
        Assert.Equal(marks[0], At(heights[0] - 500));
        Assert.Equal(marks[9], At(heights[9] + 0.1f));
        Assert.Equal((marks[3] + marks[4]) / 2, At((heights[3] + heights[4]) / 2), 1f);
        Assert.Equal(marks[15], At(Level.instance.finalChunk!.Position.Y + 50));

        float At(float height)
        {
            Player.instance!.Position = new Vector2(100, height);
            scene.RunFrame();
            return Head()!.LocalPosition.X;
        }

        SceneObject? Head() => scene.FindAll<SpriteRenderer>().Find(r => r.Name == Cast.All[2].Head)?.Object;
    }
}
