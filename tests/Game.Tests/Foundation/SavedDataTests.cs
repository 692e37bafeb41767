/*
 * Pins the text in which progress travels between devices and the rules for merging it with what
 * is saved here. The text has three parts split by '|': guid and time stamp, numbers joined by
 * '#', and lists joined by '@'. PlayerPrefsUtil.implode writes it, and ProcessLoaded1 and
 * ProcessLoaded2 merge the text of slot 1 and slot 2 into Outside.Prefs. PlayerPrefsUtil also
 * tracks values of its own, so several tests compare both places.
 */
namespace Plinder.Tests;

public class SavedDataTests
{
    /// <summary>
    /// The third part of a cloud text: names and values alternate, and '#' parts the numbers within
    /// a value. The empty end means that no selfies are available.
    /// </summary>
    private const string Lists =
        "pl_unlockedCharacters@0#5@pl_lockedCharacters@1#7@pl_lockedSelfies@3#4@pl_unlockedSelfies@3@pl_availableSelfies@@";

    public SavedDataTests()
    {
        Statics.Reset();
        Outside.Clock = new StoppedClock(new DateTime(2016, 5, 20, 12, 0, 0));
        // A known guid lets the tests tell this device's slot from those of others.
        GUIDHelper.guid = "mine";
    }

    [Fact]
    public void The_cloud_text_has_three_parts_and_comes_back_whole()
    {
        PlayerPrefsUtil.SetInt("160511", 3);
        Outside.Prefs.SetInt("160512c", 4);                     // written past the tracked keys
        Outside.Prefs.SetInt("music enabled", 0);               // this machine's own
        Outside.Prefs.SetString("pl_unlockedCharacters", "0#5");
        PlayerPrefsUtil.Save();

        var text = PlayerPrefsUtil.implode();
        // 1684800 is the number of seconds from the start of May 2016 to noon on the 20th: 19.5
        // days of 86400. The music setting is left out, while lists without a value still appear
        // by name.
        Assert.Equal("mine*1684800|160511#3#160512c#4|pl_unlockedCharacters@0#5@pl_lockedCharacters@@pl_lockedSelfies@@"
            + "pl_unlockedSelfies@@pl_availableSelfies@@", text);

        // Empty preferences make sure that the values compared below can come only from the text.
        Outside.Prefs = new Preferences();
        PlayerPrefsUtil.ProcessLoaded1(text);
        Assert.Equal((3, 4, "0#5"),
            (Outside.Prefs.GetInt("160511"), Outside.Prefs.GetInt("160512c"), Outside.Prefs.GetString("pl_unlockedCharacters")));
    }

    /// <summary>These names stand on players' disks: under another one the game would not find what they have.</summary>
    [Fact]
    public void What_players_have_saved_is_found_by_its_name()
    {
        string[] badges =
        [
            "First_Gold", "First_Silver", "First_Bronze", "An_Apple_A_Day", "Dont_Check_In", "Dont_Get_The_Check",
            "Checkpoint_Charlie", "Going_For_Gold", "Golden_Mile", "Fruit_Basket", "Fruit_Salad",
        ];
        // The keys are written out here and not taken from the game's constants, so renaming one
        // in the game fails this test.
        Outside.Prefs.SetFloat("160511time", 75.5f);
        Outside.Prefs.SetFloat("160511currenttime", 12.5f);
        Outside.Prefs.SetInt("160511bestScore", 20);
        Outside.Prefs.SetInt("auto_checkpoint", 1);
        Outside.Prefs.SetString("SAVED_POWERUP_DATE", "160511");
        Outside.Prefs.SetInt("SAVED_POWERUP_TYPE", 6);
        Outside.Prefs.SetInt("AcceptedGDPR", 1);
        Outside.Prefs.SetInt("ShowTimer", 0);
        foreach (var badge in badges) Outside.Prefs.SetInt("ACHIEVEMENT_" + badge, 1);
        Outside.Prefs.SetInt("PROFILE_ACHIEVEMENT_First_Gold", 1);

        var day = Globals.lastPlayedDay = new DateTime(2016, 5, 11);
        Assert.Equal((75.5f, 12.5f), (Speedrun.GetRecord(day), Speedrun.GetCurrentTime(day)));
        Assert.Equal(20, IngameUI.BestRow);
        Assert.Equal(("160511", 6), (EmptySlot.GetSavedPowerupDate(), EmptySlot.GetSavedPowerupType()));
        Assert.True(PremiumCheckpoint.IsAutomatic && GDPR.IsAccepted() && !SpeedrunCanvas.GetShowTimerPrefs());
        // The range leaves out the last value of the enum, which has no name in the list of badges
        // above.
        Assert.All(
            Enum.GetValues<Achievements.ACHIEVEMENT>()[..^1], won => Assert.True(Achievements.IsAchievementPrefsActive(won)));
        Assert.True(LocalProfile.HasAchievement(Achievements.android_achievements[0]));
    }

    /// <summary>
    /// A slot with this device's guid is kept whatever its stamp. Otherwise the smaller stamp is
    /// taken over, and one that is no number, like "soon", loses even to 5000. Two empty slots give
    /// slot 2.
    /// </summary>
    [Theory]
    [InlineData("", "", 2)]
    [InlineData("other*5000|a#1", "another*9000|a#1", 1)]
    [InlineData("other*9000|a#1", "another*5000|a#1", 2)]
    [InlineData("other*soon|a#1", "another*5000|a#1", 1)]
    [InlineData("mine*1|a#1", "another*9000|a#1", 1)]
    [InlineData("other*1|a#1", "mine*9000|a#1", 2)]
    public void A_device_writes_its_own_slot_or_takes_over_the_older_one(string first, string second, int slot)
    {
        PlayerPrefsUtil.ProcessLoaded1(first);
        PlayerPrefsUtil.ProcessLoaded2(second);
        Assert.Equal(slot, PlayerPrefsUtil.usingSlot);
    }

    /// <summary>
    /// The higher result wins from either side, and a 0 counts where nothing was saved. A name
    /// without a value, a word or a number too large for an int rejects the whole text, so even the
    /// valid 3 before it is not taken.
    /// </summary>
    [Theory]
    [InlineData(1, "160511#3", 3)]
    [InlineData(3, "160511#1", 3)]
    [InlineData(null, "160511#0", 0)]
    [InlineData(1, "160511#3#160512", 1)]
    [InlineData(1, "160511#3#160512#gold", 1)]
    [InlineData(1, "160511#3000000000", 1)]
    public void The_better_result_of_a_day_stays_and_a_broken_text_changes_nothing(int? here, string cloud, int expected)
    {
        // Null leaves the day unplayed. The default of -1 below then tells a merged 0 from a
        // missing key.
        if (here is { } result) PlayerPrefsUtil.SetInt("160511", result);
        PlayerPrefsUtil.ProcessLoaded1("other*1|" + cloud);
        Assert.Equal(expected, Outside.Prefs.GetInt("160511", -1));
        Assert.Equal(expected, PlayerPrefsUtil.GetInt("160511", -1));
    }

    /// <summary>
    /// The rows set values that must pass against values that must not: 4 against 5 for a result,
    /// 15 against 16 for a key ending in c, -1 against -2 for latestSelfie.
    /// </summary>
    [Theory]
    [InlineData("160511", 4, 5)]
    [InlineData("160511", 0, -1)]
    [InlineData("160511c", 15, 16)]
    [InlineData("160511f", 900, int.MaxValue)]
    [InlineData("160511f", -7, int.MinValue)]
    [InlineData("300101g", 0, -1)]
    [InlineData("currentCups", 9000, int.MaxValue)]
    [InlineData("latestSelfie", -1, -2)]
    public void An_impossible_number_neither_comes_in_nor_keeps_a_good_one_out(string key, int good, int impossible)
    {
        PlayerPrefsUtil.ProcessLoaded1($"other*1|{key}#{impossible}");
        Assert.False(Outside.Prefs.HasKey(key));

        Outside.Prefs.SetInt(key, impossible);
        // A plain maximum would keep the impossible 5 over the good 4, so the range check has to
        // come before the comparison. The default of 77 would show that the key had vanished.
        PlayerPrefsUtil.ProcessLoaded1($"other*1|{key}#{good}");
        Assert.Equal(good, Outside.Prefs.GetInt(key, 77));
    }

    [Fact]
    public void Only_keys_that_travel_come_in()
    {
        // Month 13 with day 41 is no date, the fourth name is empty, and the first two keys do not
        // travel. Unlike a broken text, such pairs are passed over singly, so 160512 still comes
        // in.
        PlayerPrefsUtil.ProcessLoaded1("other*1|DFPL#1#160511time#1#161341#1##1#160512#2");
        Assert.Equal(["160512"], PlayerPrefsUtil.pp.Keys);
        Assert.False(Outside.Prefs.HasKey("DFPL"));
    }

    [Fact]
    public void Points_at_their_limit_are_not_lost_with_the_next_cup()
    {
        PlayerPrefsUtil.ProcessLoaded1($"other*1|currentCups#{CloudKeys.MaxCount}");
        // The sum has to stop at MaxCount. Beyond the limit it would count as an impossible number
        // and the points would be at risk in the next merge.
        CharacterManager.Get().AddCups(2);
        PlayerPrefsUtil.Save();
        Assert.Equal(CloudKeys.MaxCount, Outside.Prefs.GetInt("currentCups"));
    }

    [Fact]
    public void A_day_begun_anew_has_no_checkpoint_anywhere()
    {
        PlayerPrefsUtil.SetInt("160511", 2);
        PlayerPrefsUtil.SetInt("160511c", 7);
        Game.DeleteLevelData(Globals.FIRST_DAY);
        Assert.Equal((2, -1), (PlayerPrefsUtil.GetInt("160511"), PlayerPrefsUtil.GetInt("160511c", -1)));
        // The key must be gone from the text as well, since a checkpoint still sent to the cloud
        // would return with the next merge.
        Assert.DoesNotContain("160511c", PlayerPrefsUtil.implode());
    }

    [Fact]
    public void The_chosen_character_is_this_devices_own()
    {
        Outside.Prefs.SetInt("currentCharacter", 2);
        PlayerPrefsUtil.ProcessLoaded1("other*1|currentCharacter#40#latestChar#9");
        // Both numbers arrive in one text: 40 is ignored in favour of the local 2, while
        // latestChar takes its 9.
        Assert.Equal((2, 9), (Outside.Prefs.GetInt("currentCharacter"), Outside.Prefs.GetInt("latestChar")));
    }

    /// <summary>
    /// Unlocked lists are united, then their members leave the other lists. Characters 0 and 1 here
    /// with 0 and 5 there give 0#1#5, so of the locked 5, 1 and 7 just 7 remains. Selfie 3,
    /// unlocked in the cloud, leaves the available 3#8 and the locked 3#4.
    /// </summary>
    [Fact]
    public void What_one_device_unlocked_is_locked_on_none()
    {
        Outside.Prefs.SetString("pl_unlockedCharacters", "0#1");
        Outside.Prefs.SetString("pl_lockedCharacters", "5");
        Outside.Prefs.SetString("pl_availableSelfies", "3#8");
        // The pair a#1 only fills the second part, so that Lists stands in the third, where lists
        // are read.
        PlayerPrefsUtil.ProcessLoaded1("other*1|a#1|" + Lists);
        Assert.Equal("0#1#5", Outside.Prefs.GetString("pl_unlockedCharacters"));
        Assert.Equal("7", Outside.Prefs.GetString("pl_lockedCharacters"));
        Assert.Equal("3", Outside.Prefs.GetString("pl_unlockedSelfies"));
        Assert.Equal("8", Outside.Prefs.GetString("pl_availableSelfies"));
        Assert.Equal("4", Outside.Prefs.GetString("pl_lockedSelfies"));
    }

    [Fact]
    public void An_int_from_the_cloud_never_replaces_a_saved_list()
    {
        Outside.Prefs.SetString("pl_unlockedCharacters", "0#1");
        // The name of a list stands here among the numbers. Taking the 9 would overwrite the text
        // 0#1 and lose the unlocked characters.
        PlayerPrefsUtil.ProcessLoaded1("other*1|pl_unlockedCharacters#9");
        Assert.Equal("0#1", Outside.Prefs.GetString("pl_unlockedCharacters"));
    }
}
