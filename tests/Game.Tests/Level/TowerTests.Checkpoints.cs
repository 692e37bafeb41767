/*
 * Plays through what happens at the checkpoints of a whole tower: flags, doors, chests, cups, the
 * rooms beside them, and the way back after a death. Preferences and the checkpoint mode are
 * mostly set first, then the level is started, the player is put where the test needs him, and
 * frames run until the effect can be read from sounds, pictures or saved values. Setting pipeStuck
 * holds him in place. An x near 100 is outside beside the flag, and 260 or 300 is in the room.
 * Level.checkpoints and Player.instance are static and belong to the latest start, so they must be
 * fetched again after another one.
 */
namespace Plinder.Tests;

public partial class TowerTests
{
    [Fact]
    public void A_start_in_the_level_keeps_to_the_saved_mode_and_the_arrow_of_a_grey_chest_rests()
    {
        // The mode is written before the start, because the test is about the level reading it
        // from there and not about changing it in play.
        Outside.Prefs.SetInt(PremiumCheckpoint.CHECKPOINT_MODE_KEY, (int)PremiumCheckpoint.MODE.FRUIT);
        var scene = Start(day);
        var room = Level.checkpoints[1].tilemap!.Object.GetInChildren<TwoChests>(alsoInactive: true)!;
        Assert.True(room.fruitChest.premiumFruitChest);
        (Player.instance!.Position, Player.instance.pipeStuck) = (new Vector2(100, room.Position.Y), true);
        Player.instance.EnableInvulnerable();
        // Too little fruit shows one still picture of the grey arrow. With just enough, the other
        // arrow runs through its six pictures within the 60 frames.
        Assert.Equal(("arrow.down.off", 1), Watch(fruit: 0));
        Assert.Equal(("arrow.down", 6), Watch(fruit: Globals.CHECKPOINT_FRUIT_COST));

        (string?, int Pictures) Watch(int fruit)
        {
            Player.instance!.FruitCount = fruit;
            // The count is set directly, so the room has to be told to compare it with its price.
            room.RefreshPrice(Player.instance);
            var shown = new HashSet<int>();
            for (int i = 0; i < 60; i++)
            {
                scene.RunFrame();
                shown.Add(room.fruitLight.Frame);
            }
            return (room.fruitLight.Name, shown.Count);
        }
    }

    [Fact]
    public void Neighbouring_flags_look_different_outside_and_inside_and_tomorrow_begins_with_others()
    {
        // Look starts a new tower, and its result is complete before the next start replaces the
        // static checkpoints.
        var (today, start) = Look(day);
        Assert.Equal(15, today.Length);
        Assert.DoesNotContain(today.Zip(today.Skip(1)), next => next.First.Room == next.Second.Room);
        Assert.DoesNotContain(today.Zip(today.Skip(1)), next => next.First.Stall == next.Second.Stall);
        Assert.Distinct(today);                 // who comes to the same room outside finds another stall inside
        var (tomorrow, next) = Look(day.AddDays(1));
        Assert.NotEqual(start, next);
        // The last stall of today and the first of tomorrow also follow each other for somebody
        // who plays both days.
        Assert.NotEqual(today[^1].Stall, tomorrow[0].Stall);
        Assert.Empty(today.Take(3).Select(flag => flag.Room).Intersect(tomorrow.Take(3).Select(flag => flag.Room)));
        Assert.Empty(today.Take(3).Select(flag => flag.Stall).Intersect(tomorrow.Take(3).Select(flag => flag.Stall)));

        ((string Room, string? Stall)[], string Start) Look(DateTime day)
        {
            Start(day);
            return
            (
                [
                    .. Level.checkpoints.Skip(1).Select(flag => flag.tilemap!).Select(flag =>
                        (CellsOf(flag), flag.Object.GetInChildren<TwoChests>(alsoInactive: true)!.fruitRoofTiles.Single().Name)),
                ],
                CellsOf(Level.instance!.chunks[0])
            );
        }

        // The sorted keys of the filled cells serve as the mark of a room: two rooms count as the
        // same if the same cells are filled.
        string CellsOf(TileMap chunk) => string.Join(' ', chunk.objects.Keys.Order());
    }

    /// <summary>
    /// Either the flag has saved itself before the pause, or it becomes able to only during it. In
    /// the second case 200 frames of pause must not save it, and it follows once he is back.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]     // it does so only since this pause
    public void The_calendar_is_quiet_beside_a_flag_that_saves_itself(bool saved)
    {
        var climb = new TimedClimb(() => Outside.Prefs.SetInt("music enabled", 1));
        if (saved) PremiumCheckpoint.ChangeCheckpointMode(PremiumCheckpoint.MODE.AUTO);
        climb.Jump();
        climb.CarryTo(new(112, Level.checkpoints[2].height + Level.LEVEL_OFFSET));
        climb.Run(10);
        climb.OpenCalendar();
        PremiumCheckpoint.ChangeCheckpointMode(PremiumCheckpoint.MODE.AUTO);
        climb.Run(200);
        // The music has the volume of the calendar in both cases, so the moment for a saved flag
        // must not turn it up again.
        Assert.Equal((saved, 0.2f), (Level.checkpoints[2].unlocked, climb.Scene.Mixer.Music.Volume));
        climb.Back();
        climb.Until(() => Level.checkpoints[2].unlocked);
    }

    [Fact]
    public void A_room_muffles_the_music_whatever_else_ends_in_it()
    {
        var climb = new TimedClimb(() => Outside.Prefs.SetInt("music enabled", 1));
        PremiumCheckpoint.ChangeCheckpointMode(PremiumCheckpoint.MODE.AUTO);
        climb.Jump();
        float floor = Level.checkpoints[2].height + Level.LEVEL_OFFSET;
        climb.CarryTo(new(112, floor));
        climb.Until(() => Level.checkpoints[2].unlocked);
        climb.CarryTo(new(260, floor));
        // Saving the flag changes the music for a while. The wait is long enough for that to end,
        // and its end must not bring back full sound while he is in the room.
        climb.Run(200);
        AssertMuffled();                    // after the moment for the flag

        climb.OpenCalendar();
        climb.Back();
        climb.Run(90);
        AssertMuffled();

        // The dialog begins in the room and he is then moved outside, where the deeper muffling of
        // the dialog must hold. It is closed back in the room, and the music must return to the
        // level of the room, not to that from before.
        DialogManager.Instance!.StartDialog(Dialogs.FirstCheckpointWithFruit);
        climb.CarryTo(new(112, floor));
        climb.Run(60);
        Assert.Equal(SoundManager.LOWPASS_DEEPBACKGROUND_FREQUENCY, climb.Scene.Mixer.Music.CutOff);
        climb.CarryTo(new(260, floor));
        climb.Run(60);
        climb.Until(() =>
        {
            climb.Jump();
            return !DialogManager.IsActive;
        });
        climb.Run(60);
        AssertMuffled();

        // Volume and filter are compared together, since either could be restored without the
        // other.
        void AssertMuffled() => Assert.Equal((0.3f, SoundManager.LOWPASS_BACKGROUND_FREQUENCY),
            (climb.Scene.Mixer.Music.Volume, climb.Scene.Mixer.Music.CutOff));
    }

    [Fact]
    public void An_arrow_leads_into_a_room_until_its_flag_is_saved()
    {
        PremiumCheckpoint.Activate();
        var scene = Start(day);
        Player.instance!.pipeStuck = true;      // held where he is put: the door is in view, and he is not there yet
        // 90 below the flag, and the camera is placed by hand because he does not climb there.
        Player.instance.Position = new Vector2(100, Level.checkpoints[2].height + Level.LEVEL_OFFSET - 90);
        GameCamera.instance!.PlaceBelow(Player.instance.Position.Y);
        Frames(scene, 2);
        Assert.True(IsShown());
        // Unlocked directly, without him at the chest, so the arrow can vanish for no other reason
        // than the saved flag.
        Level.checkpoints[2].tilemap!.Object.GetInChildren<TwoChests>()!.unlockCheckpoint();
        Frames(scene, 1);
        Assert.False(IsShown());

        bool IsShown() => scene.Drawing.Seen.Any(seen => seen.Name == "arrow.right");
    }

    [Theory]
    [InlineData(112)]
    [InlineData(300)]       // in the room of the chest
    public void The_clock_of_a_checkpoint_is_heard_and_goes_up_when_he_dies_beside_it(float x)
    {
        var scene = Start(day);
        TutorialSystem.SetAllTutorialsCompleted(true);
        var sounds = new List<string>();
        SoundManager.instance.Asked += sounds.Add;
        var (player, clock) = (Player.instance!, NewLevelClock.instance!);
        player.firstJump = true;
        var sign = Level.checkpoints[2].tilemap!.Object.GetInChildren<CheckpointSign>(alsoInactive: true)!;
        // He gets the height of the sign and the x of the case, so the clock must come down in the
        // room just as it does outside.
        player.Position = sign.Position with { X = x };
        Frames(scene, 40);
        Assert.True(clock.Down);
        player.StartDeath(true);
        Frames(scene, 2);
        Assert.False(clock.Down);
        // The whole list is compared: one sound for coming down and one for going up, in this
        // order and without repeats.
        Assert.Equal(["clock_in", "clock_out"], sounds.Where(sound => sound.StartsWith("clock_")));
    }

    [Theory]
    [InlineData(Globals.BRONZE_TROPHY_AT)]
    [InlineData(Globals.SILVER_TROPHY_AT)]
    public void He_can_share_a_cup_beside_it_and_from_its_room_until_he_goes_on(int flag)
    {
        Outside.Folder = Path.GetTempPath();
        var scene = Start(day);
        TutorialSystem.SetAllTutorialsCompleted(true);
        var player = Player.instance!;
        player.firstJump = player.invulnerable = true;
        // A kinematic body does not fall, so he stays at the height he is given.
        player.rb.Type = BodyType.Kinematic;
        var chunk = scene.FindAll<TileMap>(alsoInactive: true).Single(chunk => chunk.checkpointNum == flag);
        var rosette = chunk.Object.GetInChildren<CheckpointCounter>(alsoInactive: true)!;
        Assert.True(OffersAt(100, 0));
        Assert.True(OffersAt(300, 0));
        // The order of the four questions matters: outside and in the room the offer stands, 120
        // lower it is withdrawn, and having gone away he does not get it again on his return.
        Assert.False(OffersAt(100, -120));
        Assert.False(OffersAt(100, 0));         // a cup is offered once

        bool OffersAt(float x, float above)
        {
            (player.Position, player.pipeStuck) = (new Vector2(x, rosette.Position.Y + above), true);
            Frames(scene, 90);
            // The clock can be down without an offer, so the share button on it must be active as
            // well.
            return NewLevelClock.instance is { Down: true, checkpointShare.Active: true };
        }
    }

    [Fact]
    public void A_door_opens_in_a_quarter_of_a_second_and_the_flags_roll_down_when_he_is_back()
    {
        PremiumCheckpoint.Activate();
        var scene = Start(day);
        TutorialSystem.SetAllTutorialsCompleted(true);
        var sounds = new List<string>();
        SoundManager.instance.Asked += sounds.Add;
        var player = Player.instance!;
        var chunk = Level.checkpoints[3].tilemap!;
        float height = Level.checkpoints[3].height + Level.LEVEL_OFFSET;
        player.invulnerable = true;
        player.rb.Type = BodyType.Kinematic;
        Hold(new Vector2(100, height - 40));
        Frames(scene, 2);
        var door = chunk.Object.GetInChildren<Door>()!;
        // A quarter of a second is 15 frames; the range leaves one less and three more.
        Assert.InRange(Count(() => door.doorState == Door.EDoorState.OPENING), 14, 18);
        Assert.Equal(Door.EDoorState.OPEN, door.doorState);

        Hold(chunk.Object.GetInChildren<Chest>()!.Position);
        Frames(scene, 40);
        Assert.Equal(["chest_open", "checkpoint_unlock"], sounds.Where(s => s is "chest_open" or "checkpoint_unlock"));
        // He is in the room now, and the door must not shut behind him.
        Assert.Equal(Door.EDoorState.OPEN, door.doorState);
        Hold(new Vector2(100, height));
        var flag = chunk.Object.GetInChildren<Flag>()!.Object.GetInChildren<SpriteRenderer>()!;
        // The camera first has to come back from the room. Only then does the count for the flag
        // begin: it stays rolled up for about a second, 60 to 70 frames, so that he sees it
        // unroll.
        Count(() => GameCamera.instance!.isOnOtherScreen);
        Assert.InRange(Count(() => flag.Frame == 0), 60, 70);
        Assert.Single(sounds, "crowd_cup_cheer");
        Assert.True(chunk.Object.GetInChildren<CheckpointCounter>()!.celebration.getCurrentFrame() > 0);
        Assert.Equal(Door.EDoorState.CLOSED, door.doorState);

        void Hold(Vector2 place) => (player.Position, player.pipeStuck) = (place, true);

        // Counts frames as long as the test holds, asking before each one, so it gives 0 if it is
        // false at once. It gives up at 300, and a range check then fails instead of the loop
        // running on.
        int Count(Func<bool> test)
        {
            int frames = 0;
            for (; test() && frames < 300; frames++) scene.RunFrame();
            return frames;
        }
    }

    [Fact]
    public void A_chest_unlocks_the_checkpoint_and_the_next_start_begins_there()
    {
        PremiumCheckpoint.Activate();
        var scene = Start(day);
        TutorialSystem.SetAllTutorialsCompleted(true);
        var player = Player.instance!;
        (player.m_FruitCount, player.fruitsPickedUp) = (12, 40);
        // Kept to show that the total is the same after the second start, although fruit below the
        // checkpoint is gone by then.
        int total = player.fruitsTotalCount;
        var room = Level.checkpoints[5].tilemap!.Object.GetInChildren<TwoChests>(alsoInactive: true)!;
        var told = new List<string>();
        // Noted when the event comes: the preference is still 0, so listeners of this event can
        // still see the old checkpoint. The other two events follow in this order.
        Level.onSaveCheckpointEvent += () => told.Add($"saved, {Outside.Prefs.GetInt(key + "c")} until now");
        Level.onSaveCheckpointWithYPosEvent += h => told.Add($"at {h == Level.checkpoints[5].height + Level.LEVEL_OFFSET}");
        Level.onSaveCheckpointIndexEvent += i => told.Add($"number {i}");
        player.Position = new Vector2(180, Level.checkpoints[5].height + Level.LEVEL_OFFSET);
        for (int i = 0; i < 600 && !room.checkpointUnlocked; i++) scene.RunFrame();
        Assert.True(room.checkpointUnlocked);
        Assert.Equal(["saved, 0 until now", "at True", "number 5"], told);
        // Saved under the key of the day are the checkpoint in "c", the fruit in hand in "f" and
        // the fruit picked up in "g".
        Assert.Equal(
            (5, 12, 40), (Outside.Prefs.GetInt(key + "c"), Outside.Prefs.GetInt(key + "f"), Outside.Prefs.GetInt(key + "g")));

        Start(day);
        player = Player.instance!;
        Assert.Equal(new Vector2(100, Level.checkpoints[5].height + Level.LEVEL_OFFSET), player.Position);
        Assert.Equal(player.Position.Y - 20, GameCamera.instance!.Position.Y);
        // Numbers fall on the way up and the fifteen flags begin with 15, so the fifth is number
        // 11. Fruit in chunks 12 and higher lies below him and is switched off, while the rest
        // waits for him.
        Assert.All(Level.instance!.chunks
            .SelectMany(c => c.Object.GetAll<FruitBase>(alsoInactive: true).Select(f => (c.chunkNumber, f.Object.Active))),
            f => Assert.Equal(f.chunkNumber <= 11, f.Active));
        Assert.Equal((12, 40, total), (player.m_FruitCount, player.fruitsPickedUp, player.fruitsTotalCount));
        Assert.Equal(11, Globals.unlockedCheckpointNumber);
    }

    [Fact]
    public void The_plate_of_a_saved_flag_does_not_look_out_below_a_selfie()
    {
        PremiumCheckpoint.Activate();
        var scene = Start(day);
        TutorialSystem.SetAllTutorialsCompleted(true);
        var chest = Level.checkpoints[2].tilemap!.Object.GetInChildren<Chest>(alsoInactive: true)!;
        Player.instance!.Position = chest.Position;
        Player.instance.pipeStuck = true;
        GameCamera.instance!.PlaceBelow(chest.Position.Y);
        // Time for the chest to open and its plate to come up before the picture is taken.
        Frames(scene, 150);
        scene.Find<ShareScreenButton>()!.InGameSelfie();
        Frames(scene, 30);
        var plate = chest.checkpointUnlockedText!;
        // The plate stays at its own height during the selfie. Its lower edge must then be above
        // that of the window, or it would stick out underneath.
        Assert.Equal(chest.wordWobbleHeight, plate.LocalPosition.Y);
        var window = scene.FindAll<Panel>().Single(panel => panel.Order == Ui.WINDOW);
        Assert.True(plate.Get<Renderer>()!.Bounds.Bottom > window.Bounds.Bottom);
    }

    [Theory]
    [InlineData(19, 19, "cannot_open_chest")]
    [InlineData(20, 0, "chest_open")]
    public void A_chest_that_costs_fruit_takes_twenty_or_nothing(int fruit, int left, string sound)
    {
        // The mode is set before the start, so that the chest is built as one with a price.
        PremiumCheckpoint.ChangeCheckpointMode(PremiumCheckpoint.MODE.FRUIT);
        var scene = Start(day);
        TutorialSystem.SetAllTutorialsCompleted(true);
        var sounds = new List<string>();
        SoundManager.instance.Asked += sounds.Add;
        var player = Player.instance!;
        var chunk = Level.checkpoints[2].tilemap!;
        player.m_FruitCount = fruit;
        player.Position = new Vector2(100, Level.checkpoints[2].height + Level.LEVEL_OFFSET);
        Frames(scene, 3);
        var chest = chunk.Object.GetInChildren<Chest>()!;
        Assert.Equal(fruit < 20, chest.IsDisabled);
        player.Position = chest.Position;
        Frames(scene, 3);
        Assert.Contains(sound, sounds);
        // The fruit left tells whether the flag was saved: 19 stay untouched with the flag locked,
        // and 20 go down to 0 with it unlocked.
        Assert.Equal((left, left == 0), (player.FruitCount, Level.checkpoints[2].unlocked));
    }

    /// <summary>
    /// The expected text is the result kept for the day, then the counts "bb", "sb", "gb" and "fb".
    /// In the second case silver at flag 5 raises the result from -1 to 2 and adds one to each of
    /// the first two counts. In the third, bronze is already among the 2 in "bb", so only "sb"
    /// grows. In the fourth, the 2 is from another day, so the counts start again from nothing and
    /// both get 1.
    /// </summary>
    [Theory]
    [InlineData(-1, 10, 0, true, "1 1000")]         // the first bronze
    [InlineData(-1, 5, 0, true, "2 1100")]          // silver brings bronze
    [InlineData(1, 5, 2, true, "2 2100")]           // bronze was counted today
    [InlineData(1, 5, 2, false, "2 1100")]          // what was counted yesterday is over
    [InlineData(2, 10, 0, true, "2 0000")]          // won before: no cheer, nothing written
    public void A_cup_at_a_checkpoint_is_won_once(int result, int number, int bronze, bool bankedToday, string expected)
    {
        PremiumCheckpoint.Activate();
        // The check of checkpoints is switched on, as the flag that suppresses it is static.
        TutorialSystem.CHECK_CHECKPOINT_NOCHECK = false;
        Outside.Prefs.SetInt(key, result);
        Outside.Prefs.SetInt("bb", bronze);
        Outside.Prefs.SetString("bankedday", bankedToday ? Globals.GetCurrentDayStr() : "210101");
        var scene = Start(day);
        TutorialSystem.SetAllTutorialsCompleted(true);
        var sounds = new List<string>();
        SoundManager.instance.Asked += sounds.Add;
        var counter = scene.FindAll<CheckpointCounter>(alsoInactive: true).Single(c => c.CheckpointNumber == number);
        var player = Player.instance!;
        player.pipeStuck = true;        // held where he is put
        // 11 below the counter is not yet enough and 9 below is, so the line he has to reach lies
        // between the two.
        player.Position = counter.Position - new Vector2(0, 11);
        Frames(scene, 2);
        Assert.DoesNotContain("crowd_start_cheer", sounds);
        player.Position = counter.Position - new Vector2(0, 9);
        Frames(scene, 2);
        // A result of 2 is already as good as bronze at flag 10, so there is no cheer and the
        // counts stay at 0.
        Assert.Equal(result < 2, sounds.Contains("crowd_start_cheer"));
        var banked = string.Concat(new[] { "bb", "sb", "gb", "fb" }.Select(flag => Outside.Prefs.GetInt(flag)));
        Assert.Equal(expected, $"{Outside.Prefs.GetInt(key)} {banked}");
    }

    [Theory]
    [InlineData(false)]     // in a pause
    [InlineData(true)]      // while he is in the room beside it
    public void A_cup_hides_no_floor_as_it_comes_and_flashes_where_he_sees_it(bool inRoom)
    {
        var scene = Start(day);
        TutorialSystem.SetAllTutorialsCompleted(true);
        var sounds = new List<string>();
        SoundManager.instance.Asked += sounds.Add;
        var chunk = Level.instance!.chunks.Single(chunk => chunk.checkpointNum == Globals.SILVER_TROPHY_AT);
        var counter = chunk.Object.GetInChildren<CheckpointCounter>(alsoInactive: true)!;
        var player = Player.instance!;
        player.pipeStuck = true;        // held where he is put
        // He waits just below with the camera set, so that the chunk is in view before the cup
        // begins to come.
        player.Position = counter.Position - new Vector2(0, 20);
        GameCamera.instance!.PlaceBelow(player.Position.Y);
        Frames(scene, 20);
        player.Position = counter.Position;
        Watch(20);

        // The cup is interrupted after 20 frames, either by leaving for the room or by holding the
        // clock. For 90 frames the flash, known by its sound, must wait, and it comes once after
        // he is back.
        if (inRoom) player.Position = counter.Position with { X = 300 };
        else scene.Clock.Hold(this);
        Frames(scene, 90);
        Assert.DoesNotContain("calendar_cup", sounds);
        if (inRoom) player.Position = counter.Position;
        else scene.Clock.LetGo(this);
        Watch(60);
        Assert.Single(sounds, "calendar_cup");

        void Watch(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                scene.RunFrame();
                var seen = scene.Drawing.Seen.Select(seen => seen.Who).ToList();
                int cup = seen.FindLastIndex(who => who.Object.GetInParents<TrophyAppear>() != null);
                int floor = seen.FindIndex(who => who is TerrainRenderer && who.Object.GetInParents<TileMap>() == chunk);
                // What is drawn later covers what came before, so the last piece of the cup must
                // come before the first terrain of its chunk. The index is -1 while no cup is
                // drawn, which passes, and frames without this floor are not judged.
                if (floor >= 0) Assert.InRange(cup, -1, floor);
            }
        }
    }

    [Fact]
    public void A_cup_that_he_wins_in_the_room_beside_it_comes_when_he_is_back()
    {
        var scene = Start(day);
        TutorialSystem.SetAllTutorialsCompleted(true);
        var sounds = new List<string>();
        SoundManager.instance.Asked += sounds.Add;
        var counter = scene.FindAll<CheckpointCounter>(alsoInactive: true)
            .Single(c => c.CheckpointNumber == Globals.SILVER_TROPHY_AT);
        var player = Player.instance!;
        player.pipeStuck = true;        // held where he is put
        // He starts 40 below the counter and inside the room, and then passes its height there
        // without having been outside.
        player.Position = new Vector2(300, counter.Position.Y - 40);
        Frames(scene, 60);
        player.Position = new Vector2(300, counter.Position.Y);
        Frames(scene, 5);
        // The win is written at once, so it cannot be lost if he stops here. Cheer and offer to
        // share wait until he is outside and can see the cup.
        Assert.Equal((2, false), (Outside.Prefs.GetInt(key), sounds.Contains("crowd_start_cheer")));
        Assert.False(counter.silverShareCalled);
        player.Position = new Vector2(100, counter.Position.Y);
        Frames(scene, 60);
        Assert.Single(sounds, "crowd_start_cheer");
        Assert.True(counter.silverShareCalled);
    }

    /// <summary>Both posters of this day hang in a room of the same file, which has two looks.</summary>
    [Fact]
    public void No_tower_shows_one_room_with_the_kings_poster_twice()
    {
        var scene = Start(new DateTime(2027, 8, 26));
        // Positions are taken relative to the chunk. Two rooms of the same look would have the
        // poster in the same place, so different places mean different looks.
        var places = scene.FindAll<SpriteRenderer>(alsoInactive: true).Where(picture => picture.Name == "poster.king")
            .Select(poster => poster.Position - poster.Object.GetInParents<TileMap>()!.Position).ToList();
        Assert.Equal(2, places.Count);
        Assert.NotEqual(places[0], places[1]);
    }

    [Fact]
    public void Nobody_sticks_in_a_checkpoint_room_or_climbs_out_of_it()
    {
        PremiumCheckpoint.Activate();
        var scene = Start(day);
        TutorialSystem.SetAllTutorialsCompleted(true);
        Frames(scene, 30);
        var player = Player.instance!;
        float floor = Level.checkpoints[2].height + Level.LEVEL_OFFSET - 16;
        // The chest is made untouchable, so he keeps bouncing about the room and no opening chest
        // interferes.
        Level.checkpoints[2].tilemap!.Object.GetInChildren<Chest>(alsoInactive: true)!.bc.On = false;
        // Six seeds give six different but repeatable ways of tapping, from one press in 8 frames
        // on average to one in 28.
        for (int seed = 0; seed < 6; seed++)
        {
            var chance = new Random(seed);
            player.Position = new Vector2(300, floor + 20);
            int rests = 0;
            // A run ends when he has left the room at x 224 or after 900 frames, which is 15
            // seconds.
            for (int frame = 0; frame < 900 && player.Position.X > 224; frame++)
            {
                if (chance.Next(8 + 4 * seed) == 0) scene.Pointer.Press(new Vector2(0.5f, 0.3f));
                else scene.Pointer.Release();
                var before = player.Position;
                scene.RunFrame();
                Assert.InRange(player.Position.Y - floor, 8, 264.2f);
                Assert.InRange(player.Position.X, 0, 424.1f);
                // Counts frames in a row without any movement. A short stop is allowed, but ten
                // frames at the same spot mean that he is stuck.
                rests = player.Position == before ? rests + 1 : 0;
                Assert.True(rests < 10, $"stuck at {before}");
            }
        }
    }

    [Fact]
    public void Who_passes_two_flags_without_saving_is_reminded_at_the_third_once()
    {
        // The tutorials must be fresh, since the reminder is one of them and would not come if it
        // counted as seen.
        var climb = new TimedClimb(() =>
        {
            TutorialSystem.ResetAllTutorialFlags();
            TutorialSystem.InitialTutorialCheck();
        });
        climb.Jump();
        Player.instance!.pipeStuck = true;      // held where he is put
        var reminded = new List<int>();
        for (int flag = 1; flag <= 4; flag++)
        {
            var sign = Level.checkpoints[flag].tilemap!.Object.GetInChildren<CheckpointSign>(alsoInactive: true)!;
            // He is carried past in three steps, two below the sign and one above it, so the flag
            // counts as reached and then as passed without being saved.
            foreach (int above in new[] { -120, -80, 50 })
            {
                climb.CarryTo(new(112, sign.Position.Y + above));
                climb.Run(5);
                if (!DialogManager.IsActive) continue;
                reminded.Add(flag);
                climb.Until(() => !DialogManager.IsActive);
            }
        }
        // The fourth flag is passed in the same way and must stay silent, which shows that the
        // reminder comes once.
        Assert.Equal([3], reminded);
    }

    [Fact]
    public void A_death_leads_back_to_the_highest_unlocked_checkpoint_below()
    {
        PremiumCheckpoint.Activate();
        var scene = Start(day);
        var player = Player.instance!;
        Level.checkpoints[2].unlocked = Level.checkpoints[4].unlocked = true;
        // Flags 2 and 4 are unlocked. 30 below flag 4 still counts as being at it, so he returns
        // there, while 80 below is too far and leads back to flag 2, past the locked third one.
        foreach (var (above, expected) in new[] { (-30f, 4), (-80f, 2) })
        {
            player.Position = new Vector2(60, Level.checkpoints[4].height + Level.LEVEL_OFFSET + above);
            player.StartDeath(true);
            // The place is compared as soon as he respawns, before he can run on. The next loop
            // waits until he lives again, since the second death needs a living player.
            for (int i = 0; i < 200 && !player.respawning; i++) scene.RunFrame();
            Assert.Equal(Level.checkpoints[expected].height + Level.LEVEL_OFFSET, player.Position.Y, 3f);
            for (int i = 0; i < 400 && !player.IsAlive(); i++) scene.RunFrame();
            Assert.True(player.IsAlive());
        }
    }
}
