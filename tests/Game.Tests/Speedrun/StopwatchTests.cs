/*
 * Tests the stopwatch of a climb: how its times are written, when it runs, rests or hides, and how
 * times and records outlive deaths and restarts. Nearly all tests play a day through TimedClimb,
 * which carries the player to a place and steps the frames by hand. A typical test notes
 * climb.Seconds, causes an interruption, compares, and ends with AssertRuns to show that the clock
 * goes again. The later tests follow the prince's dialogs around the first cup, which hold the
 * player and have to take turns with rooms, the calendar and each other.
 */
namespace Plinder.Tests;

public class StopwatchTests
{
    /// <summary>
    /// At 60 frames a second this is 0.035 s: two frames, and a little more so that float rounding
    /// does not decide.
    /// </summary>
    private const float TwoFrames = 2.1f / 60;

    /// <summary>
    /// Digits are cut, not rounded: 59.999 stays 00:59. Minutes pass 60, as 6125.5 s are 102 * 60 +
    /// 5.5, and a negative time reads as zero. The texts stand in the order of the enum's values,
    /// so a new format needs a new part in each row.
    /// </summary>
    [Theory]
    [InlineData(75.456f, "01:15|01:15:45|01:15:456|01 15")]
    [InlineData(9.05f, "00:09|00:09:05|00:09:050|00 09")]
    [InlineData(59.999f, "00:59|00:59:99|00:59:999|00 59")]
    [InlineData(6125.5f, "102:05|102:05:50|102:05:500|102 05")]
    [InlineData(-3, "00:00|00:00:00|00:00:000|00 00")]
    public void Times_are_cut_and_have_no_hours(float time, string texts)
        => Assert.Equal(
            texts, string.Join('|', Enum.GetValues<Speedrun.TimeFormat>().Select(f => Speedrun.GetTextTimeFormat(time, f))));

    [Fact]
    public void It_runs_from_the_first_jump_and_rests_in_rooms_and_in_the_calendar()
    {
        var climb = new TimedClimb();
        climb.Run(30);
        Assert.Equal((0, true), (climb.Seconds, climb.Clock.IsSeen));
        climb.Jump();
        AssertRuns(climb);

        climb.OpenCalendar();
        // From here to the second Back the calendar is open, and neither the settings window nor
        // the timer switch in it may move the time.
        float paused = climb.Seconds;
        climb.Press("icon.set");
        climb.Press(SpeedrunCanvas.SHOW_TIMER_KEY);
        climb.Back();
        Assert.Equal(paused, climb.Seconds);
        climb.Back();
        AssertRuns(climb);
        Assert.False(climb.Clock.IsSeen);
        Assert.NotNull(climb.Scene.Find("line"));       // the switch leaves the bar

        float floor = Level.checkpoints[1].height + Level.LEVEL_OFFSET;
        // At this height x = 260 is inside a room and x = 40 is on the main path again.
        climb.CarryTo(new(260, floor));
        climb.Run(10);
        paused = climb.Seconds;
        climb.OpenCalendar();
        climb.Back();
        // Coming back from the calendar normally starts the clock, but not for a player who stands
        // in a room.
        Assert.Equal(paused, climb.Seconds);
        // This is the time of the scene, not the stopwatch: it has to go again before the player
        // is carried out.
        climb.Until(() => climb.Scene.Clock.Runs);
        climb.CarryTo(new(40, floor));
        climb.Run(10);
        AssertRuns(climb);
    }

    [Theory]
    [InlineData("calendar")]
    [InlineData("selfie")]
    [InlineData("death")]
    public void A_return_starts_it_before_the_first_jump(string from)
    {
        var climb = new TimedClimb();
        // Nobody has jumped yet; the respawn itself has to start the clock.
        if (from == "death") climb.Die();
        else
        {
            if (from == "calendar") climb.OpenCalendar();
            else climb.Tap(climb.Scene.FindTagged("SelfieButton")!);
            climb.Run(30);
            // Away from the level the time must still be zero, so the start belongs to the return
            // and not to the leaving.
            Assert.Equal(0, climb.Seconds);
            climb.Back();
        }
        AssertRuns(climb);
    }

    [Fact]
    public void It_rests_and_hides_for_a_selfie()
    {
        var climb = new TimedClimb();
        climb.Jump();
        climb.Tap(climb.Scene.FindTagged("SelfieButton")!);
        climb.Run(30);
        Assert.False(climb.Clock.IsSeen);
        // No jump follows the cross: closing the selfie is enough to let the clock go on.
        climb.Press("icon.cross");
        AssertRuns(climb);
        Assert.True(climb.Clock.IsSeen);
    }

    [Fact]
    public void It_rests_and_hides_until_the_curtain_of_an_advert_has_gone()
    {
        var climb = new TimedClimb();
        climb.Jump();
        GameServices.AttemptShowInterstitialAd();
        float paused = climb.Seconds;
        climb.Until(() => !GameServices.isIntermissionScreenOpen);
        // The flag of the advert falls while the curtain still covers the level. A second later
        // the clock has to be both still and hidden, so it may not take that flag as its sign to
        // start.
        climb.Run(60);
        Assert.Equal((paused, false), (climb.Seconds, climb.Clock.IsSeen));
        climb.Until(() => climb.Clock.IsSeen);
        AssertRuns(climb);
    }

    [Fact]
    public void In_the_kings_battle_it_counts_unseen_also_after_a_pause_until_he_dies()
    {
        var climb = new TimedClimb(day: Globals.PLINDER_DATE, timeAtFlag: 100);
        // The cog can already be pressed while the player is not yet alive, and a jump would be
        // lost then.
        climb.Until(Player.instance!.IsAlive);
        climb.Jump();
        climb.CarryTo(new(100, Level.checkpoints[^1].height + Level.LEVEL_OFFSET));
        climb.Run(5);       // the arena wakes
        climb.CarryTo(Level.instance!.GetChunkPosByIndex(Level.LAST_CHUNK_INDEX) + new Vector2(100, 200));
        // Waits for both: the hidden clock shows that the battle has begun, and the cog must
        // accept the press that opens the calendar.
        climb.Until(() => !climb.Clock.IsSeen && IngameCog.CanBePress());
        climb.OpenCalendar();
        climb.Back();
        AssertRuns(climb);
        Assert.False(climb.Clock.IsSeen);
        // It is the player who dies here; his respawn brings the clock back into view.
        climb.Die();
        Assert.True(climb.Clock.IsSeen);
    }

    [Fact]
    public void A_pause_in_a_doorway_does_not_stop_it_for_good()
    {
        var climb = new TimedClimb();
        climb.Jump();
        var inside = Player.instance!.Position;
        // One unit past the main path counts as outside, so the calendar opens while the clock has
        // two reasons to rest.
        Player.instance.Position = inside with { X = Level.MAX_X_INSIDE_MAIN_PATH + 1 };
        climb.OpenCalendar();
        // Called directly, because climb.Back would run 45 frames before the player could be put
        // back. He has to be inside again before the calendar is gone, so that the return finds
        // him on the path.
        CalendarController.instance!.goBackToLevel(cog: true);
        Player.instance.Position = inside;
        climb.Until(() => CalendarController.instance == null);
        AssertRuns(climb);
    }

    [Fact]
    public void A_death_turns_it_back_only_before_the_first_flag_and_a_day_goes_on_with_its_time()
    {
        var climb = new TimedClimb();
        climb.Jump();
        climb.Run(120);
        Player.instance!.StartDeath(forceDeath: true);
        climb.Run(6);
        // About two seconds had been climbed. Six frames after the death the time is already
        // falling but has not reached zero, so it runs back over several frames.
        Assert.InRange(climb.Seconds, 0.5f, 1.9f);      // on its way back
        float onItsWay = climb.Seconds;
        climb.OpenCalendar();
        climb.Back();
        climb.Until(() => climb.Scene.Clock.Runs);
        // The calendar has broken into the turning back; the time may go on falling afterwards,
        // but must not jump up to what it was.
        Assert.InRange(climb.Seconds, 0, onItsWay);
        climb.Until(Player.instance.IsAlive);
        // Alive again, he has a clock that began anew near zero, without a jump.
        Assert.InRange(climb.Seconds, 0.01f, 1);
        AssertRuns(climb);

        climb.SaveFlag(1);
        climb.Run(60);
        float atDeath = climb.Seconds;
        climb.Die();
        // With a flag saved the time of dying counts too: it goes on from atDeath instead of
        // turning back.
        Assert.True(climb.Seconds > atDeath + 0.5f);

        climb.Reload();
        // What is saved is the time at the moment of death, neither that of the flag a second
        // earlier nor that after the respawn.
        Assert.Equal(atDeath, climb.Seconds);
        climb.Reload();                                 // building the level has not spoilt the saved time
        Assert.Equal(atDeath, climb.Seconds);
    }

    [Fact]
    public void In_the_testers_mode_every_death_goes_back_to_the_time_of_the_flag()
    {
        var climb = new TimedClimb(Speedrun.SetRestoreDebugMode);
        climb.Jump();
        climb.Run(60);
        climb.SaveFlag(1);
        // Read in the same frame as the flag is saved. The -1 would show that the respawn event
        // never came.
        float atFlag = climb.Seconds, atRespawn = -1;
        climb.Run(120);
        // Takes the time within the event itself, since the clock runs on right after it and would
        // no longer match exactly.
        Player.onRespawnEvent += () => atRespawn = climb.Seconds;
        climb.Die();
        Assert.Equal(atFlag, atRespawn);
        AssertRuns(climb);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_flag_from_another_device_is_not_timed_with_the_time_of_a_lower_one(bool diesAfterwards)
    {
        var climb = new TimedClimb(() => CustomLeaderboard.SetLeaderboardPrefs(true));
        climb.Jump();
        climb.SaveFlag(1);
        // Sets this day's flag to 14, as if it came from elsewhere, while the saved time still
        // belongs to flag 1. That time would be far too good for the height.
        PlayerPrefsUtil.updatePrefs("220914c#14");
        // A death saves a time as well, and this must not make the foreign flag a timed one.
        if (diesAfterwards) climb.Die();
        climb.Reload();
        climb.Jump();
        climb.Finish();
        // The clock stays at zero through the jump and the finish: a climb without a valid time
        // brings no record and no field for a name.
        Assert.Equal((0, true), (climb.Seconds, climb.Clock.IsSeen));
        Assert.False(Speedrun.HaveRecord(climb.Day));
        Assert.Null(climb.Scene.Find<TextField>());
    }

    [Fact]
    public void Only_a_better_time_is_a_record_and_the_restart_button_begins_the_played_day_from_zero()
    {
        var climb = new TimedClimb();
        int records = 0;
        SpeedrunMode.onNewRecordEvent += () => records++;
        float first = Finish(after: 60);
        Assert.Equal(first, Speedrun.GetRecord(climb.Day));

        // The day last looked at differs from the day being played. The restart has to clear the
        // played one, so the flag 3 saved here must survive.
        var lookedAt = Globals.lastClickedDay = climb.Day.AddDays(-1);
        PlayerPrefsUtil.SetInt(Globals.DayKey(lookedAt) + "c", 3);
        RewardPowerupData.SetRewardPowerupIsUsed(7);
        VIPRoomData.SetVIPRoomIsUsed(5, true);
        Restart();
        Assert.True(
            RewardPowerupData.GetRewardPowerupIsUsed(7) && VIPRoomData.GetVIPRoomIsUsed(5), "only the calendar refills them");
        Assert.Equal(3, Outside.Prefs.GetInt(Globals.DayKey(lookedAt) + "c"));
        // The played day has lost both its time and its flags.
        Assert.Equal((0, true), (climb.Seconds, Level.HaveNoCheckpointsActive()));

        // 90 frames are slower than the first 60, so neither the record nor the count of events
        // may change; the 20 below change both.
        Finish(after: 90);
        Assert.Equal((1, first), (records, Speedrun.GetRecord(climb.Day)));
        Restart();
        float best = Finish(after: 20);
        Assert.Equal((2, best), (records, Speedrun.GetRecord(climb.Day)));
        climb.OpenDay();
        Assert.True(climb.Shows(SpeedrunTime.Written(best)));

        // Plays one climb to the trophy, with the given number of frames after the flag, and
        // returns its time. The caller must have a level at its start, which Restart provides.
        float Finish(int after)
        {
            climb.Jump();
            climb.SaveFlag(2);
            climb.Run(after);
            climb.Finish();
            Assert.Null(climb.Scene.Find("icon.again"));        // not under a finger that still jumps
            climb.Run(200);
            // The large watch at the end has to show the same time as the clock at the lower edge.
            Assert.Equal(climb.Seconds, climb.Scene.Find<SpeedrunWatch>()!.Object.GetInChildren<TimeLabel>()!.Seconds);
            return climb.Seconds;
        }

        void Restart()
        {
            // The checksum must be the same after the restart, so the player gets the same tower
            // again and his times can be compared.
            uint tower = Globals.checksum;
            climb.Press("icon.again");
            climb.Until(() => Globals.canPressCOG);
            Assert.Equal(tower, Globals.checksum);
        }
    }

    [Fact]
    public void A_long_climb_loses_no_time_to_rounding()
    {
        // Near 8200 a float moves in steps of about 0.00098. Adding 1/60 to it each frame would
        // lose about 0.000065 each time, or 0.008 s in 120 frames, well over the 0.001 allowed
        // below.
        var climb = new TimedClimb(timeAtFlag: 8200);
        // Started directly and not by a jump, whose own frames would count and spoil the exact sum
        // of 8200 + 2.
        climb.Scene.Find<SpeedrunMode>()!.Play();
        climb.Run(120);
        Assert.Equal(8202, climb.Seconds, 0.001f);
    }

    [Fact]
    public void The_prince_sends_stars_to_the_hidden_bar_and_they_go_out_again()
    {
        var climb = new TimedClimb(() => TutorialSystem.SetCupBarShown(false));
        climb.OpenCalendar();
        climb.Back();
        Assert.False(climb.Clock.IsSeen);

        DialogManager.Instance!.StartDialog(Dialogs.CupBar);
        climb.Until(() => climb.Scene.Find("line") != null);
        // The stars have to come out at the bar itself, within one unit of its place.
        Assert.InRange(
            Vector2.Distance(climb.Scene.Find<SparkleGenerator>()!.Position, climb.Scene.Find("line")!.Position), 0, 1);
        Assert.NotEmpty(climb.Scene.FindAll<SparkleParticle>());
        // A second later the particles must be gone from the scene, while the bar and its clock
        // stay.
        climb.Run(60);
        Assert.Empty(climb.Scene.FindAll<SparkleParticle>());
        Assert.True(climb.Clock.IsSeen);
    }

    /// <summary>
    /// Finds the sign at the height of the bronze cup. It may still be inactive while the player is
    /// far below, so inactive ones are searched too; Single fails if there is none or more than
    /// one.
    /// </summary>
    private static CheckpointSign FirstCup(TimedClimb climb) => climb.Scene.FindAll<CheckpointSign>(alsoInactive: true)
        .Single(sign => sign.Object.GetInParents<TileMap>()!.checkpointNum == Globals.BRONZE_TROPHY_AT);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void While_the_prince_explains_the_first_cup_the_player_stands(bool ranIntoRoom)
    {
        var climb = new TimedClimb(() => TutorialSystem.SetCupBarShown(false));
        climb.Jump();
        AssertRuns(climb);
        var sign = FirstCup(climb);
        // The sum leaves x at 112, whatever the sign's own x is, and puts the player 140 below the
        // sign, then 80.
        climb.CarryTo(sign.Position + new Vector2(112 - sign.Position.X, -140));
        climb.Run(10);
        climb.CarryTo(sign.Position + new Vector2(112 - sign.Position.X, -80));
        climb.Run(2);
        Assert.Equal((true, false), (NewLevelClock.instance!.Down, Globals.IS_CUTSCENE_ACTIVE));    // the cup is still ahead
        climb.CarryTo(sign.Position with { X = 130 });
        climb.Until(() => Globals.IS_CUTSCENE_ACTIVE);
        // The cutscene has begun but the prince is not speaking yet: in this gap the player can
        // still get into a room, here at x = 300.
        if (ranIntoRoom) Player.instance!.Position = Player.instance.Position with { X = 300 };
        float x = Player.instance!.Position.X;
        climb.Until(() => DialogManager.IsActive);
        Assert.InRange(Player.instance.Position.X, x - 16, x + 16);     // he does not run on until then
        climb.Run(60);
        var place = Player.instance!.Position;
        // He stays where he was caught, beyond the right edge of the path or before it, and is not
        // fetched back.
        Assert.Equal(ranIntoRoom, place.X > GameCamera.instance!.rightEdge);
        climb.Run(60);
        Assert.True(climb.Scene.Drawing.Cameras[0].View.Holds(DialogManager.Instance!.Object.GetInChildren<Panel>()!.Bounds));
        Assert.Equal(place, Player.instance.Position);
        // The countdown to the next level must not lie over the dialog; it is awaited once the
        // prince has finished.
        Assert.False(ShowsCountdown());
        while (Globals.IS_CUTSCENE_ACTIVE) climb.Run(1);
        // In a room the stopwatch rests anyway, so it can be checked on the main path alone.
        if (!ranIntoRoom) AssertRuns(climb);
        climb.Until(ShowsCountdown);

        // Asks what was really drawn in the frame, not whether the object is active.
        bool ShowsCountdown() => climb.Scene.Drawing.Seen.Any(seen => seen.Who.Object.GetInParents<NewLevelClock>() != null);
    }

    [Theory]
    [InlineData(112)]       // to his first cup
    [InlineData(300)]       // into his first room
    public void Who_opens_the_calendar_just_as_he_comes_hears_the_prince_when_he_is_back(float x)
    {
        var climb = new TimedClimb(TutorialSystem.ResetAllTutorialFlags);
        climb.Jump();
        var sign = FirstCup(climb);
        climb.CarryTo(new(112, sign.Position.Y - 120));
        climb.Run(10);
        // Player and camera are set together, and no frame runs before the cog is pressed. The
        // calendar so opens before the prince can begin.
        GameCamera.instance!.Position = Player.instance!.Position = new(x, sign.currentCheckpointCounter!.Position.Y);
        climb.OpenCalendar();
        // The waiting dialog must not have locked the buttons of the calendar.
        Assert.False(Globals.ignoreRegularButtons);
        climb.Back();
        climb.Until(() => DialogManager.IsActive);
    }

    [Fact]
    public void Who_starts_anew_before_the_prince_speaks_has_his_button_back()
    {
        var climb = new TimedClimb(() => TutorialSystem.SetCupBarShown(false));
        climb.Jump();
        climb.CarryTo(FirstCup(climb).Position with { X = 112 });
        climb.Until(() => Globals.IS_CUTSCENE_ACTIVE);
        climb.Reload();
        // The flag is static and would outlive the level, so the restart has to clear it or the
        // cog would stay locked.
        Assert.False(Globals.IS_CUTSCENE_ACTIVE);
    }

    [Fact]
    public void Who_wins_his_first_cup_as_he_jumps_into_a_room_comes_down_at_its_door()
    {
        var climb = new TimedClimb(() => TutorialSystem.SetCupBarShown(false));
        climb.Jump();
        float rosette = FirstCup(climb).currentCheckpointCounter!.Position.Y;
        climb.CarryTo(new(200, rosette));
        var player = Player.instance!;
        // Set after CarryTo, which clears the velocity. He now rises at 150 and keeps his own
        // speed to the side, towards the room.
        player.rb.Velocity = new(player.HorizontalVelocity, 150);
        climb.Until(() => DialogManager.IsActive);
        Assert.InRange(player.Position.X, 0, GameCamera.instance!.rightEdge);
    }

    [Theory]
    [InlineData(Languages.Language.GERMAN)]
    [InlineData(Languages.Language.FRENCH)]
    public void He_leaves_the_bar_free_that_he_speaks_of_and_a_press_on_the_cog_is_none_before_his_last_word(
        Languages.Language language)
    {
        var climb = new TimedClimb(() => TutorialSystem.SetCupBarShown(false));
        Languages.ChangeLanguage(language);
        climb.Jump();
        climb.CarryTo(FirstCup(climb).Position with { X = 112 });
        foreach (var text in new[] { "prince.cups", "prince.cups.gold" })
        {
            // The test touches the dialog before each frame until the wanted text is there, since
            // one touch may not be enough to reach it.
            climb.Until(() =>
            {
                DialogManager.Instance!.OnPressTouch();
                return climb.Shows(Texts.Get(text));
            });
            climb.Until(() => climb.Scene.Find("yolk") != null);            // all is written
            var box = DialogManager.Instance!.Object.GetInChildren<Panel>()!.Bounds;
            // Checks each part of the bar, because the box could cover a single sign and leave the
            // rest free.
            Assert.All(climb.Scene.Find("line")!.GetAll<Renderer>(), sign => Assert.False(sign.Bounds.Meets(box)));
        }
        DialogManager.Instance!.OnPressTouch();
        climb.Run(30);                                                      // he flies back
        climb.Tap(IngameCog.instance!.Object);
        // The last touch has been given, but he counts as speaking until he is gone.
        Assert.True(DialogManager.IsActive);
        climb.Until(() => !DialogManager.IsActive);
        climb.Run(60);
        // The press is dropped and not kept for later: a second after the dialog the calendar is
        // still closed.
        Assert.False(AndroidBackButton.showingCalendar);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(20)]
    public void Who_then_runs_into_his_first_room_hears_all_of_the_cup_and_after_that_of_the_chest(int frames)
    {
        var climb = new TimedClimb(TutorialSystem.ResetAllTutorialFlags);
        climb.Jump();
        climb.CarryTo(FirstCup(climb).Position with { X = 180 });
        climb.Until(() => Globals.IS_CUTSCENE_ACTIVE);
        // With 0 he enters the room in the moment the cutscene begins, with 20 a third of a second
        // into it.
        climb.Run(frames);
        Player.instance!.Position = Player.instance.Position with { X = 250 };
        // The order matters: the room's dialog about the chest has to wait until the last text
        // about the cup has been shown.
        foreach (var text in new[] { "prince.cups.gold", "prince.chest.gift" })
            climb.Until(() =>
            {
                DialogManager.Instance!.OnPressTouch();
                return climb.Shows(Texts.Get(text));
            });
        // After two dialogs in a row the camera must follow the player again and not stay with a
        // speaker.
        Assert.Equal(GameCamera.FollowTarget.PLAYER, GameCamera.instance!.currentTarget);
    }

    [Fact]
    public void Who_has_bumped_the_box_above_is_asked_once_he_has_heard_all_of_the_cup()
    {
        var climb = new TimedClimb(() => TutorialSystem.SetCupBarShown(false));
        climb.Jump();
        climb.CarryTo(FirstCup(climb).Position with { X = 112 });
        climb.Until(() => Globals.IS_CUTSCENE_ACTIVE);
        // The box asks to speak while the cup's dialog is only about to begin. Its text has to
        // come last, and must not be lost either.
        climb.Scene.Find<EnablePushNotificationsBox>(alsoInactive: true)!.PlayDialog();
        foreach (var text in new[] { "prince.cups", "prince.cups.gold", "prince.news" })
            climb.Until(() =>
            {
                DialogManager.Instance!.OnPressTouch();
                return climb.Shows(Texts.Get(text));
            });
    }

    [Fact]
    public void Nor_does_the_box_cut_off_the_reminder_that_flags_can_be_saved()
    {
        // After the reset the cup bar is marked as shown, so the prince does not explain it, and
        // the count of unsaved flags stands at its maximum, so this flag brings the reminder.
        var climb = new TimedClimb(() =>
        {
            TutorialSystem.ResetAllTutorialFlags();
            TutorialSystem.SetCupBarShown(true);
            TutorialSystem.InitialTutorialCheck();
            TutorialSystem.SetCheckpointNoSaveNumber(TutorialSystem.MAX_CHECKPOINT_NOSAVE_NUMBER);
        });
        climb.Jump();
        Player.instance!.pipeStuck = true;      // he does not run on into the room
        climb.CarryTo(FirstCup(climb).Position with { X = 112 });
        climb.Until(() => climb.Shows(Texts.Get("prince.reminder")));
        climb.Scene.Find<EnablePushNotificationsBox>(alsoInactive: true)!.PlayDialog();
        // Two seconds without a touch: the reminder has to stand all that time, and the box's text
        // follows by itself.
        climb.Run(120);
        Assert.True(climb.Shows(Texts.Get("prince.reminder")));
        climb.Until(() => climb.Shows(Texts.Get("prince.news")));
    }

    [Fact]
    public void The_view_leaves_a_speaker_who_is_cut_off()
    {
        var climb = new TimedClimb();
        climb.Run(120);
        float height = GameCamera.instance!.Position.Y;
        DialogManager.Instance!.StartDialog(Dialogs.CupBar);
        climb.Until(() => GameCamera.instance.currentTarget == GameCamera.FollowTarget.DIALOG_SPEAKER);
        // Started directly, the second dialog replaces the first at once, while the camera is on
        // its way to the first speaker. It has to find its way back to the old height, within 10
        // units.
        DialogManager.Instance.StartDialog(Dialogs.Notifications);
        climb.Run(300);
        Assert.Equal(height, GameCamera.instance.Position.Y, 10f);
    }

    /// <summary>
    /// Waits until the scene's time goes, then expects 30 frames to add half a second. This checks
    /// the pace and not just that the time grows. It moves the climb on by those frames, so a time
    /// noted before it is out of date.
    /// </summary>
    private static void AssertRuns(TimedClimb climb)
    {
        climb.Until(() => climb.Scene.Clock.Runs);
        float before = climb.Seconds;
        climb.Run(30);
        Assert.Equal(before + 0.5f, climb.Seconds, TwoFrames);
    }
}
