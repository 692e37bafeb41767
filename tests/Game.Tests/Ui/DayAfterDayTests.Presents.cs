/*
 * Plays the way from cups to presents: points run into the calendar's bar, a full bar of eight
 * brings a present, and the present holds a character or a selfie. Most tests set up points with
 * AddJustCups and Prizes.Win, fix the chance, open the calendar and let OpenPresent unwrap what
 * comes. Launching, waiting and tapping are done by the helpers that the class shares with the
 * round of play, all on the one scene of the last launch. The later tests take selfies during the
 * climb and read their place from the preview.
 */
namespace Plinder.Tests;

/// <summary>What the cups are for: presents, newcomers and selfies, in the real level.</summary>
public partial class DayAfterDayTests
{
    /// <summary>
    /// Asked for anew at each use, because a test may launch twice and must not hold on to the
    /// roster of the launch before.
    /// </summary>
    private static CharacterManager Roster => CharacterManager.Get();
    /// <summary>
    /// Needs an open calendar; it follows whatever window is the current one, so keep the object
    /// itself if a later window may take its place.
    /// </summary>
    private static SceneObject Window => CalendarController.instance!.currentPopup!;

    /// <summary>
    /// With 0.5 for each single draw the present is a character. The seed makes the other draws the
    /// same in every run.
    /// </summary>
    private sealed class NeverASelfie() : Random(3)
    {
        public override float NextSingle() => 0.5f;
    }

    /// <summary>
    /// With 0 the present is a selfie, as the test of the closed game relies on.
    /// </summary>
    private sealed class AlwaysASelfie() : Random(3)
    {
        public override float NextSingle() => 0;
    }

    /// <summary>
    /// Held for two frames and let go for one, so that both the press and the release are seen by a
    /// frame.
    /// </summary>
    private void PressKey()
    {
        scene.Pointer.PressKey();
        Run(2);
        scene.Pointer.Release();
        Run(1);
    }

    /// <summary>
    /// Looks for the exact name among what was drawn in the latest frame. Words count as well as
    /// pictures: tests ask for "Level 02" in the same way as for "cup.spin.silver".
    /// </summary>
    private bool Shows(string what) => scene.Drawing.Seen.Any(seen => seen.Name == what);

    /// <summary>Waits for the next present, opens it with the key alone, and tells what came out.</summary>
    private string OpenPresent()
    {
        // A gift that was pressed already does not count, so a call cannot take up the one before.
        Until(() => scene.Find<CalendarBigGift>() is { pressedAlready: false }, seconds: 20);
        var gift = scene.Find<CalendarBigGift>()!;
        Run(30);
        PressKey();
        PressKey();
        // While the egg bursts, no piece of shell may cross a line of words in any of these 80
        // frames. Labels without width are empty and are left out.
        for (int frame = 0; frame < 80; frame++)
        {
            scene.RunFrame();
            var words = gift.titleRenderer.Object.GetAll<Label>().FindAll(line => line.Bounds.Size.X > 0);
            Assert.DoesNotContain(gift.Object.Children, part
                => part.Name == "shell" && words.Exists(line => line.Bounds.Meets(part.Get<Renderer>()!.Bounds)));
        }
        // The name is read while the gift is there, for the next press sends it away. Waiting
        // until it is gone lets two calls in a row return two different presents.
        var came = gift.picture.Name!;
        Assert.True(Shows(came));
        PressKey();
        Until(() => !gift.Exists());
        return came;
    }

    /// <summary>
    /// The button hangs beside today's egg under the same parent, so the month of today must be
    /// among those that the calendar holds.
    /// </summary>
    private void OpenSelector()
    {
        Tap(Day(today).Object.Parent!.Child("characters")!);
        Run(30);
    }

    /// <summary>
    /// The row is a ring: going on from the last one leads to the hero again. The selector must be
    /// open and the character in the row, since nothing but reaching him ends the loop.
    /// </summary>
    private void TurnTo(int character)
    {
        while (CharacterSelector.instance!.characterToUnlock != character) Tap(Window.Child("icon.on")!);
    }

    /// <summary>The player is carried to the first cup and nothing hurts him; all else is done by presses.</summary>
    [Fact]
    public void A_cup_brings_a_newcomer_who_is_chosen_climbs_and_is_there_on_another_machine()
    {
        var folder = Directory.CreateTempSubdirectory();
        string InFolder(string file) => Path.Combine(folder.FullName, file);
        string[] cloud = [InFolder("1.txt"), InFolder("2.txt")];
        // With announce the special characters have not been introduced, so their presents come
        // before the cup's. Both machines will share the two cloud files, but have a saved file
        // each.
        Launch(LevelScene.Name, InFolder("here.json"), cloud, announce: true);
        TutorialSystem.SetAllTutorialsCompleted(true);
        Until(() => Globals.canPressCOG);
        Press();
        Player.instance!.invulnerable = true;
        CarryTo(Level.instance!.chunks.Find(chunk => chunk.checkpointNum == Globals.BRONZE_TROPHY_AT)!);
        // The key is today's date as year, month and day; its value counts the cups won in that
        // tower, so 1 is the first.
        Climb(() => Outside.Prefs.GetInt("220914") == 1);

        // The first calendar asks its question and introduces the special ones; then comes what the cup has brought.
        Chance.Source = new NeverASelfie();
        OpenCalendar();
        PressKey();
        foreach (var special in Roster.GetSpecialCharacters()) Assert.Equal(special.portrait.Sprite, OpenPresent());
        var portrait = OpenPresent();
        // Single makes sure that a character came, and not a selfie: a selfie's picture is
        // nobody's portrait.
        var newcomer = Cast.All.Single(member => member.Portrait == portrait);
        Assert.False(Roster.GetCharacterWithIndex(newcomer.Index).isSpecialCharacter);
        Run(30);
        Assert.True(Shows("Level 02") && Shows("0/8"));
        Assert.Equal(0, Roster.currentCharacter);       // a present changes nobody in the middle of his climb

        OpenSelector();
        Assert.Equal(0, CharacterSelector.instance!.characterToUnlock);
        TurnTo(newcomer.Index);
        Assert.True(Shows(Texts.Get("friend." + newcomer.Prefix)));
        TurnTo(0);
        Tap(Window.Child("icon.back")!);
        PressKey();                             // the last one of the row is locked
        Run(30);
        Assert.Equal((0, false), (Roster.currentCharacter, Shows("ui.notice")));
        // To the newcomer, back to the hero and to the newcomer again, so that a change is proved
        // in both directions. The selector is still open in the first round; each choice closes
        // it, so later rounds open it anew.
        foreach (int chosen in new[] { newcomer.Index, 0, newcomer.Index })
        {
            if (!CalendarPopUp.popupBeingDisplayed) OpenSelector();
            TurnTo(chosen);
            PressKey();
            Until(() => !CalendarPopUp.popupBeingDisplayed);
            Assert.Equal(chosen, Roster.currentCharacter);
        }
        Tap(Day(today).Object);
        Run(40);
        Assert.True(Shows(newcomer.Jump));      // in the picture of the day
        scene.Pointer.PressBack();
        Until(() => !CalendarPopUp.popupBeingDisplayed);
        LeaveCalendar();
        Until(() => Shows(newcomer.Run));
        Press();
        Until(() => Shows(newcomer.Jump));

        // The first machine finds its own file, the second has none and lives on the cloud. Both
        // must know the newcomer and the level, which counts from zero: 1 is what the bar calls
        // "Level 02". Who plays is not carried over, so the second machine shows the hero.
        foreach (var machine in new[] { "here.json", "there.json" })
        {
            // Launch puts other preferences in place of these, so what is won has to be written
            // first.
            Outside.Prefs.SaveNow();
            Launch(LevelScene.Name, InFolder(machine), cloud);
            Until(() => Globals.canPressCOG);
            Assert.Equal((false, 1), (Roster.IsCharacterLock(newcomer.Index), Roster.currentLevel));
            Until(() => Shows(machine == "here.json" ? newcomer.Run : "hero.run"));
        }
        Outside.Prefs.SaveNow();
        folder.Delete(recursive: true);
    }

    [Fact]
    public void A_full_bar_waits_for_the_selector_gives_one_present_and_goes_on_with_what_is_left()
    {
        Start();
        var heard = new List<string>();
        // Notes the names of the sounds that are asked for, which works although Launch has turned
        // the sound off.
        SoundManager.instance.Asked += heard.Add;
        // Bronze and silver are two points each: 6 + 2 + 2 = 10, which is a full bar of 8 and 2
        // left over.
        Roster.AddJustCups(6);
        Prizes.Win("bb");
        Prizes.Win("sb");
        Chance.Source = new NeverASelfie();
        OpenCalendar();
        OpenSelector();
        // More than six seconds, long enough for the bar to fill behind the selector. The
        // character is unlocked by then, but his present has to wait until the selector is closed.
        Run(400);
        Assert.False(Roster.IsCharacterLock(Roster.latestChar));
        scene.Pointer.PressBack();
        OpenPresent();
        Until(() => Shows("2/8"));
        Assert.True(Shows("cup.spin.silver") && Shows("present.cups"));
        Run(200);
        Assert.False(CalendarPopUp.popupBeingDisplayed);
        // Each sound once and in this order: a second present, or one that starts over, would add
        // to the list.
        Assert.Equal(["present1", "present2", "gift_stretch", "present3", "present4"],
            heard.Where(sound => sound.StartsWith("present") || sound == "gift_stretch"));
    }

    [Theory]
    [InlineData("play")]
    [InlineData("back")]
    [InlineData("day")]
    public void Who_leaves_while_his_cups_are_counted_has_his_present_from_the_next_calendar(string way)
    {
        Start();
        // 5 + 2 + 2 = 9 is enough for a present, but after one second the bar is still between 5
        // and 7. He therefore leaves in the middle of the counting.
        Roster.AddJustCups(5);
        Prizes.Win("bb");
        Prizes.Win("sb");
        OpenCalendar();
        Run(60);
        Assert.InRange(CalendarProgressBar.instance!.currentProgress, 5, 7);
        // Three ways out: another day's tower, the back key, and the small play button that hangs
        // at the calendar's camera.
        if (way == "day") Play(other);
        else if (way == "back") scene.Pointer.PressBack();
        else Tap(CalendarController.instance!.cam!.Object.Child("icon.play.small")!);
        Until(() => CalendarController.instance == null && Globals.canPressCOG, seconds: 2);
        OpenCalendar();
        OpenPresent();
    }

    [Fact]
    public void A_present_survives_the_turn_of_the_page()
    {
        Start();
        Chance.Source = new NeverASelfie();
        Roster.AddJustCups(7);
        Prizes.Win("bb");
        OpenCalendar();
        Press();
        CalendarController.instance!.arrowUpPressed();
        OpenPresent();
        // Today lies in 2022, so 2021 as the latest year proves that the page was turned and that
        // the present did not hold it back.
        Assert.Equal(2021, CalendarController.instance.months.Select(m => m.Get<Calendar>()?.year ?? 0).Max());
        Run(200);
        Assert.False(CalendarPopUp.popupBeingDisplayed);
        Assert.True(Shows("1/8"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]      // two numbers, where now all presents stand in a list
    public void Who_closes_the_game_before_his_present_has_it_from_the_next_calendar_and_only_once(bool savedByAnOlderGame)
    {
        var folder = Directory.CreateTempSubdirectory();
        var saved = Path.Combine(folder.FullName, "saved.json");
        Launch(LevelScene.Name, saved);
        Until(() => Globals.canPressCOG);
        PremiumCheckpoint.DisableFirstCheckpointMode();
        Chance.Source = new AlwaysASelfie();
        // 7 + 2 = 9: one present, and one point for the next bar.
        Roster.AddJustCups(7);
        Prizes.Win("bb");
        OpenCalendar();
        // The selfie belongs to him as soon as the calendar opens, before he sees a present. What
        // must survive the restart is the showing of it.
        int won = Assert.Single(Roster.unlockedSelfies);
        if (savedByAnOlderGame)
        {
            Outside.Prefs.SetInt("presentowed", 2);
            Outside.Prefs.SetInt("presentowedindex", won);
        }
        Outside.Prefs.SaveNow();
        Launch(LevelScene.Name, saved);
        Until(() => Globals.canPressCOG);
        OpenCalendar();
        // Until the present is opened the bar stays full at the old level; afterwards it goes to
        // the next level with the point that was left.
        Assert.True(Shows("Level 01") && Shows("8/8"));
        Assert.Equal(Roster.selfieShots[won].image.Sprite, OpenPresent());
        Until(() => Shows("Level 02") && Shows("1/8"));
        LeaveCalendar();
        OpenCalendar();
        // Over three seconds in a further calendar, in which the same present would have time to
        // come again.
        Run(200);
        Assert.True(Shows("1/8") && !CalendarPopUp.popupBeingDisplayed);
        Outside.Prefs.SaveNow();
        folder.Delete(recursive: true);
    }

    [Fact]
    public void Two_presents_come_one_after_the_other()
    {
        Start();
        Chance.Source = new NeverASelfie();
        Roster.AddJustCups(7);
        Prizes.Win("bb");
        OpenCalendar();
        var first = Roster.GetLatestCharacterUnlock().portrait.Sprite;
        // One point is left from 9, so 1 + 6 + 2 = 9 fills the second bar too and leaves one
        // again. That gives "Level 03" and "1/8" at the end.
        Roster.AddJustCups(6);
        Prizes.Win("sb");
        // Takes in the silver cup while the calendar is open and the first present still waits.
        Day(today).CheckIfAnyTrophyLeft();
        var second = Roster.GetLatestCharacterUnlock().portrait.Sprite;
        // The two calls run from left to right, so the first present opened is compared with the
        // first one won.
        Assert.Equal((first, second), (OpenPresent(), OpenPresent()));
        Until(() => Shows("Level 03") && Shows("1/8"));
    }

    [Fact]
    public void After_the_last_present_of_all_the_bar_asks_for_no_more_cups()
    {
        Start();
        // Hands out everything but one thing, counted over the characters and both lists of
        // selfies, so that the next full bar brings the very last present.
        while (Roster.lockedCharacters.Count + Roster.availableSelfies.Count + Roster.lockedSelfies.Count > 1)
            Roster.unlockStuff();
        Roster.AddJustCups(7);
        Prizes.Win("bb");
        OpenCalendar();
        OpenPresent();
        Until(() => Shows("1/8"));
        LeaveCalendar();
        OpenCalendar();
        Assert.True(Shows("Maximum"));
    }

    [Fact]
    public void All_months_tell_the_same_while_new_cups_run_into_the_bar()
    {
        Start();
        Roster.AddJustCups(6);
        Prizes.Win("bb");
        Prizes.Win("sb");
        OpenCalendar();
        // The condition is asked before every frame, so the bars of all loaded months are compared
        // at each step of the counting, and not merely at its end.
        Until(() =>
        {
            var bars = scene.FindAll<CalendarProgressBar>();
            Assert.InRange(bars.Count, 2, 12);
            Assert.Single(bars.Select(bar => (bar.levelBarText.Text, bar.points.Text)).Distinct());
            return CalendarPopUp.popupBeingDisplayed;
        });
        OpenPresent();
        Until(() => scene.FindAll<CalendarProgressBar>()
            .TrueForAll(bar => bar is { levelBarText.Text: "Level 02", points.Text: "2/8" }));
    }

    [Fact]
    public void The_first_presents_do_not_make_the_game_forget_how_he_wants_to_save()
    {
        Launch(LevelScene.Name, announce: true);
        TutorialSystem.SetAllTutorialsCompleted(true);
        Until(() => Globals.canPressCOG);
        var level = Level.instance;
        OpenCalendar();
        Tap(scene.Find<CalendarPopUpCheckpointMode>()!.Object.Child("fruit.cherry")!);
        OpenPresent();
        LeaveCalendar();
        // Paid chests need other pieces in the tower, so it is built anew on leaving. The piece
        // for this mode proves that the presents in between did not undo the choice.
        Assert.NotSame(level, Level.instance);
        var withPaidChests = PremiumCheckpoint.GetChunkName(PremiumCheckpoint.MODE.FRUIT);
        Assert.Contains(Level.instance!.levelChunks, chunk => chunk.name == withPaidChests);
    }

    /// <summary>With a present for each special character, and the question about the checkpoints answered.</summary>
    private void OpenFirstCalendar()
    {
        // Unlike Start it leaves the special characters to be introduced; the question about
        // checkpoints is turned off, since its window would come first.
        Launch(LevelScene.Name, announce: true);
        Until(() => Globals.canPressCOG);
        PremiumCheckpoint.DisableFirstCheckpointMode();
        OpenCalendar();
    }

    [Fact]
    public void The_first_calendar_introduces_all_special_characters_one_by_one()
    {
        OpenFirstCalendar();
        foreach (var pack in Roster.GetSpecialCharacters()) Assert.Equal(pack.portrait.Sprite, OpenPresent());
        Run(60);
        Assert.True(SpecialCharactersPopup.IsDone() && !CalendarPopUp.popupBeingDisplayed);
    }

    [Theory]
    [InlineData(31, 31)]
    [InlineData(20, 0)]     // who is not won has no place among those who are
    public void The_selector_opens_on_who_plays(int plays, int shown)
    {
        Start();
        // Of the two, 31 is won and 20 is not. The selector opens on 31, but for 20 it falls back
        // to the hero, number 0.
        Roster.unlockCharacterWithIndex(31);
        Roster.SetCurrentCharacter(plays, save: false);
        OpenCalendar();
        OpenSelector();
        Assert.Equal(shown, CharacterSelector.instance!.characterToUnlock);
    }

    /// <summary>Bronze and silver are four points; the first cups ever fill the bar all the same.</summary>
    [Fact]
    public void The_first_cups_are_counted_point_by_point_however_often_he_presses()
    {
        Start();
        Prizes.Win("bb");
        Prizes.Win("sb");
        var seen = new HashSet<string>();
        int frames = 0;
        OpenCalendar();
        Until(() =>
        {
            // Presses at once and then every 30 rounds. The counter goes up by one for each round,
            // while Press runs three more frames of its own.
            if (frames++ % 30 == 0) Press();
            // One frame shows just the cups that spin at that moment, so the names are gathered
            // over the whole count.
            foreach (var cup in scene.Drawing.Seen)
                if (cup.Name?.StartsWith("cup.spin") == true) seen.Add(cup.Name);
            return Shows("8/8");
        }, seconds: 20);
        Assert.Equal(["cup.spin.bronze", "cup.spin.fruit", "cup.spin.gold", "cup.spin.silver"], seen.Order());
        Assert.InRange(frames / 60f, 11, 17);
        Until(() => CalendarPopUp.popupBeingDisplayed, seconds: 3);
        Assert.True(Shows(Texts.Get("gift.first")));
        OpenPresent();
        Until(() => Shows("0/8"));
    }

    [Fact]
    public void The_bar_runs_on_behind_a_window_which_makes_way_for_the_present()
    {
        Start();
        Roster.AddJustCups(6);
        Prizes.Win("bb");
        OpenCalendar();
        Tap(Day(today).Object);
        // Kept here because Window would afterwards mean the present's own window.
        var window = Window;
        OpenPresent();
        Assert.False(window.Exists());
    }

    [Fact]
    public void Escape_opens_the_egg_and_a_second_one_waits_until_the_friend_is_there()
    {
        OpenFirstCalendar();
        Until(() => scene.Find<GiftPopUp>() != null);
        Run(30);
        var window = scene.Find<GiftPopUp>()!;
        // The first press opens the egg. The second comes 40 frames later, while it is still
        // opening, and must not close the window before the friend is seen.
        for (int press = 0; press < 2; press++)
        {
            scene.Pointer.PressBack();
            Run(40);
        }
        Run(60);
        Assert.True(window.Exists() && window.gift.IsSeen);
    }

    [Fact]
    public void A_selfie_holds_the_climb_shares_a_picture_and_leaves_no_trace()
    {
        var folder = Directory.CreateTempSubdirectory();
        Start();
        // The shared picture is written here, so the test can count the files.
        Outside.Folder = folder.FullName;
        Roster.UnlockSelfie(1);
        Run(30);
        Tap(scene.FindTagged("SelfieButton")!);
        // The clock's steps must stand still from here until the selfie is closed, even while the
        // cog is pressed and the picture is shared.
        int time = scene.Clock.Steps;
        Run(30);
        Assert.True(Shows("photo") && Shows("hero.selfie2") && !Shows("hero.run"));
        Assert.Contains(scene.Drawing.Seen, seen => seen.Who is Label { Text: "SEPTEMBER" });      // the day's egg stays whole
        IngameCog.instance!.PressCog();
        PressKey();
        Assert.EndsWith(".png", Assert.Single(folder.GetFiles("Plinder_*")).Name);       // no message: nothing is won yet
        Assert.Equal(time, scene.Clock.Steps);

        scene.Pointer.PressBack();
        Run(60);
        Assert.True(Shows("hero.run") && !Shows("hero.selfie2") && !Shows("photo"));
        // After closing, the clock runs and the cog works, but none of the presses has counted as
        // his first jump.
        Assert.Equal((true, true, false), (scene.Clock.Runs, Globals.canPressCOG, Player.instance!.firstJump));
        Assert.Null(CalendarController.instance);
        folder.Delete(recursive: true);
    }

    [Theory]
    [InlineData(25)]
    [InlineData(199)]
    public void A_selfie_beside_a_wall_shows_him_near_its_middle(float x)
    {
        Start();
        Roster.UnlockSelfie(1);
        var eye = scene.Drawing.MainCamera!.Position;
        // He stands at the height of the camera, close to one wall or the other; the selfie has to
        // move its view sideways while the camera of the level stays where it was.
        Player.instance!.Position = eye with { X = x };
        Tap(scene.FindTagged("SelfieButton")!);
        Run(30);
        Assert.Equal(0, PlaceInSelfie().X, 30f);
        Assert.Equal(0, PlaceInSelfie().Y, 30f);
        Assert.Equal(eye.X, scene.Drawing.MainCamera.Position.X);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_selfie_shows_whoever_falls_out_of_the_view_above_its_frame(bool photo)
    {
        const float frame = -97;
        Start();
        if (photo) Roster.UnlockSelfie(1);
        var view = scene.Drawing.MainCamera!.View;
        // 20 above the lower edge of the view, where he would be hidden by the frame if the selfie
        // showed the same part as the camera.
        Player.instance!.Position = new(view.Middle.X, view.Bottom + 20);
        Tap(scene.FindTagged("SelfieButton")!);
        Run(30);
        Assert.InRange(PlaceInSelfie().Y, frame + 10, 0);
    }

    [Theory]
    [InlineData(232)]
    [InlineData(418)]
    public void A_selfie_in_a_room_beside_the_climb_shows_all_of_him_and_nothing_beyond_its_walls(float x)
    {
        // The picture is 200 wide between walls at 208 and 448, so its middle has to lie from 308
        // to 348. With him at 232 and the middle at 308 he is at -76, inside the limit of 84.
        const float halfWidth = 100, wallOfShaft = 208, farWall = 448;
        Start();
        Roster.UnlockSelfie(1);
        Player.instance!.Position = Level.checkpoints[1].tilemap!.Object.GetInChildren<Chest>(alsoInactive: true)!.Position;
        Player.instance.pipeStuck = true;
        Run(60);
        Player.instance.Position = Player.instance.Position with { X = x };
        Tap(scene.FindTagged("SelfieButton")!);
        Run(30);
        // His place in the world less his place in the picture gives the world position of the
        // picture's middle.
        float him = PlaceInSelfie().X, middle = Player.instance.selfieRenderer.Position.X - him;
        Assert.True(MathF.Abs(him) < halfWidth - 16);
        Assert.InRange(middle, wallOfShaft + halfWidth, farWall - halfWidth);
    }

    /// <summary>From the middle of the picture to that of the player, or of the photo in his place.</summary>
    private static Vector2 PlaceInSelfie()
    {
        var (him, photos) = (Player.instance!.playerRenderer, Player.instance.selfieRenderer);
        if (photos.Name != null) him = photos;
        var photo = him.Sprite!.Frames[him.Frame];
        // Finds his quad in the preview by the corner of his frame in the atlas. The smaller of
        // the two corners is taken because a mirrored picture has them the other way round.
        // Exactly one quad must match.
        var seen = ShareScreen.instance!.preview!.Quads.Single(quad => MathF.Min(quad.A.U, quad.C.U) == photo.X
            && MathF.Min(quad.A.V, quad.C.V) == photo.Y);
        return new Vector2(seen.A.X + seen.C.X, seen.A.Y + seen.C.Y) / 2;
    }

    [Fact]
    public void A_notification_brings_its_character_once_and_the_title_waits_for_him()
    {
        Launch(TitleScreen.Name);
        // All of these are his already.
        PushNotificationHelper.displayRewardType = PushNotificationHelper.REWARD_TYPE.SPECIAL_CHARACTER;
        // The reward has to wait for the consent, however long that window stays open.
        Run(200);
        Assert.Null(scene.Find<RewardPopUp>());
        PressKey();                             // the consent comes first
        Until(() => scene.Find<RewardPopUp>() != null);
        int gift = scene.Find<RewardPopUp>()!.characterID;
        Run(30);
        Assert.False(TitleScreen.instance!.CanTapTitleScreen());
        PressKey();
        Run(200);
        Roster.checkIfUpdated();
        // The character was his before, so the reward leaves the count of unlocked ones at eight.
        Assert.Equal((false, 8), (Roster.IsCharacterLock(gift), Roster.unlockedCharacters.Count));
        Assert.True(TitleScreen.instance.CanTapTitleScreen());
    }
}
