/*
 * Checks that characters and selfies, once won, survive new starts, old saves, damaged entries and
 * a second machine. StartOn plays a start of the program: passing the same Preferences again is
 * the next launch on that machine, and new ones are another machine, joined to the first only by
 * the cloud files. A roster from before a StartOn is out of date, so tests take the returned one.
 * EverybodyStandsInOneList holds the rule that the lists must keep. The tests of moves and
 * pictures use a Stage instead.
 */
using static Plinder.CharacterManager;

namespace Plinder.Tests;

/// <summary>The characters that are won and stay won, whatever the saved data holds.</summary>
public sealed class RosterTests : IDisposable
{
    /// <summary>
    /// These are unlocked from the start without being won, so Won leaves them out.
    /// </summary>
    private static readonly int[] specials = [1, 56, 57, 58, 59, 60];
    private static int Selfies => Cast.Selfies.Count;
    /// <summary>All but the yolk and the special ones.</summary>
    private static int ToWin => Cast.All.Count - specials.Length - 1;
    /// <summary>
    /// Holds the two cloud slots. It is new for each test and is deleted by Dispose, so no test
    /// reads another's save.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("plinder-roster").FullName;
    private readonly Preferences machine = new();

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>The program starts with these saved data, and hears the cloud.</summary>
    private CharacterManager StartOn(Preferences saved, bool cloud = false)
    {
        // Forgets what the previous start held in memory. Only the saved data and the cloud files
        // carry over.
        Statics.Reset();
        Outside.Prefs = saved;
        Outside.Clock = new StoppedClock(new DateTime(2016, 5, 20));
        if (cloud) Outside.CloudSlots = [Path.Combine(folder, "1.txt"), Path.Combine(folder, "2.txt")];
        // A fixed seed makes the presents come in the same order in each run.
        Chance.Source = new Random(5);
        var scene = new Scene { Log = { Strict = true, Write = _ => { } } };
        // The saved data is made ready before the roster is first asked for, because the roster is
        // filled from it.
        PlayerPrefsUtil.Begin();
        var roster = Get();
        scene.RunFrame();
        return roster;
    }

    private static int[] Won(CharacterManager roster) => [.. roster.unlockedCharacters.Except(specials).Order()];

    private static void EverybodyStandsInOneList(CharacterManager roster)
    {
        // Comparing the sorted lists with the full range finds a character that is missing, listed
        // twice or unknown.
        Assert.Equal(Enumerable.Range(0, Cast.All.Count), roster.unlockedCharacters.Concat(roster.lockedCharacters).Order());
        var selfies = roster.unlockedSelfies.Concat(roster.availableSelfies).Concat(roster.lockedSelfies);
        // Numbers beyond the known selfies may stay in the lists and are passed over. Within the
        // range each selfie has to appear exactly once.
        Assert.Equal(Enumerable.Range(0, Selfies), selfies.Where(selfie => selfie >= 0 && selfie < Selfies).Order());
        Assert.Empty(specials.Except(roster.unlockedCharacters));
        // A selfie may stay locked only as long as its character is locked.
        Assert.DoesNotContain(
            roster.lockedSelfies, selfie => selfie < Selfies && !roster.IsCharacterLock(Cast.Selfies[selfie].Character));
    }

    [Fact]
    public void A_new_player_has_the_yolk_and_is_told_once_of_the_six_special_ones()
    {
        var roster = StartOn(machine);
        Assert.Equal([0], Won(roster));
        Assert.Equal(specials, SpecialCharactersPopup.specialCharactersRemaining.Select(pack => pack.characterID));
        EverybodyStandsInOneList(roster);
        EverybodyStandsInOneList(StartOn(machine));     // he has closed the game before he looked at the calendar
        // The second start must not announce the six again on top of those still waiting.
        Assert.Equal(specials.Length, SpecialCharactersPopup.specialCharactersRemaining.Count);
        SpecialCharactersPopup.SetDone();
        StartOn(machine);
        Assert.False(SpecialCharactersPopup.AreSpecialCharactersRemaining());
    }

    [Fact]
    public void The_texts_say_who_everybody_is()
    {
        // A text without any blank is taken for a key that found no words.
        var bareKeys = StartOn(machine).characterPacks.Select(pack => pack.Words).Where(words => !words.Contains(' '));
        Assert.Empty(bareKeys);
    }

    [Fact]
    public void Every_present_holds_something_new_until_all_is_won()
    {
        var roster = StartOn(machine);
        Assert.True(roster.AddCups(2), "the first cup fills the bar");
        var presents = new HashSet<Winnings> { roster.LatestPresent };
        while (roster.isThereAnythingLeftToUnlock())
        {
            // The bar is not full yet, so there is no new present to look at.
            if (!roster.AddCups(6)) continue;
            Assert.True(presents.Add(roster.LatestPresent));
            // Starts the program again halfway. The presents after it must still differ from those
            // before, which only works if the save kept them.
            if (presents.Count == 30) roster = StartOn(machine);
        }
        Assert.Equal((ToWin + Selfies, ToWin + Selfies), (presents.Count, roster.currentLevel));
        // Selfies must be mixed in among the characters from early on. Take relies on the set
        // giving its entries in the order they were added, which holds in practice as long as
        // nothing is removed.
        Assert.InRange(presents.Take(ToWin).Count(present => present.type == PresentType.SELFIE), 1, 15);
        int cups = roster.currentCups;
        // With everything won, further cups fill nothing and are not even counted.
        Assert.False(roster.AddCups(8));
        Assert.Equal(cups, roster.currentCups);
    }

    [Theory]
    [InlineData(12)]
    [InlineData(50)]        // also among those who joined later
    public void A_save_from_before_the_lists_keeps_all_up_to_its_marks(int latest)
    {
        machine.SetInt("latestChar", latest);
        machine.SetInt("latestSelfie", 7);
        // The first start converts the old marks, and the later ones must read the converted lists
        // with the same result.
        for (int start = 0; start < 3; start++)
        {
            var roster = StartOn(machine);
            // The mark itself is included: 12 stands for 0 to 12 without the special 1, which
            // makes twelve characters.
            Assert.Equal(Enumerable.Range(0, latest + 1).Except(specials), Won(roster));
            Assert.Equal(Enumerable.Range(0, 8), roster.unlockedSelfies);
            EverybodyStandsInOneList(roster);
        }
    }

    /// <summary>
    /// Lists are stored as numbers joined by "#". The damage covers empty and shortened lists,
    /// text, negative, overflowing and unknown numbers, and duplicates. When 4, 40 and 46 also
    /// stand among the locked ones, they still count as won; when 4 and 46 are missing from the
    /// unlocked ones, they have to come back.
    /// </summary>
    [Theory]
    [InlineData(UNLOCKED_CHARACTERS_PREFS, "")]
    [InlineData(UNLOCKED_CHARACTERS_PREFS, "0#4")]
    [InlineData(UNLOCKED_CHARACTERS_PREFS, "##x#-3#99999999999#610#0#40#40")]
    [InlineData(LOCKED_CHARACTERS_PREFS, "")]
    [InlineData(LOCKED_CHARACTERS_PREFS, "0#4#40#46#7")]
    [InlineData(PREFS_LOCKED_SELFIES, "0#0#500#168")]
    [InlineData("pl_availableSelfies", "-1#900")]
    [InlineData("version", "twenty-two")]
    [InlineData("currentCharacter", "x")]
    public void No_damage_to_one_entry_loses_a_character_or_gives_one_away(string key, string damage)
    {
        var roster = StartOn(machine, cloud: true);
        foreach (int won in new[] { 40, 46, 4 }) roster.unlockCharacterWithIndex(won);
        // Adds cups without handing out presents, so the list expected below holds just the yolk
        // and the three unlocked here.
        roster.AddJustCups(24);
        // Written past the roster into the saved data, so it is met only at the next start.
        machine.SetString(key, damage);
        roster = StartOn(machine);
        Assert.Equal([0, 4, 40, 46], Won(roster));
        EverybodyStandsInOneList(roster);
        // Goes on winning from the repaired lists, which must still neither lose nor double
        // anybody.
        for (int i = 0; i < 20; i++) roster.AddCups(8);
        EverybodyStandsInOneList(roster);
    }

    [Fact]
    public void The_chosen_one_lends_the_player_all_his_moves()
    {
        _ = new Stage("""
            #.P..#
            ######
            """);
        var (roster, player) = (Get(), Player.instance!);
        roster.defaultDeathFrames = roster.defaultRespawnFrames = [new("fx.pop")];
        roster.SetCurrentCharacter(2, save: false);
        // One past the last character. The call must be ignored, so that the moves checked below
        // still belong to number 2.
        roster.SetCurrentCharacter(Cast.All.Count, save: false);
        roster.SetupAnims(player);
        FrameAnimation[] moves =
        [
            player.running, player.jump, player.fall, player.slide, player.rolling, player.death, player.finish,
        ];
        Assert.All(moves, move => Assert.StartsWith("nori.", move.GetName()));
        // Death begins with the character's own pictures and ends in the default ones. Respawn is
        // the other way round and ends with the character's back.
        Assert.Equal(("fx.pop", "fx.pop"), (player.death.sprites[^1].Sprite, player.respawn.GetName()));
        Assert.Equal("nori.back", player.respawn.sprites[^1].Sprite);
    }

    [Theory]
    [InlineData(0, 2, "nori")]
    [InlineData(58, 56, "goldie")]
    [InlineData(56, 58, "protein")]
    [InlineData(57, 0, "hero")]
    public void Who_is_chosen_while_the_climb_rests_is_seen_at_once(int before, int after, string pictures)
    {
        var stage = new Stage("""
            #.P..#
            ######
            """);
        Choose(before);
        stage.Steps(20);
        // No step of the climb runs from here on, so the new pictures have to reach the renderer
        // through frames alone.
        stage.Pause(true);
        Choose(after);
        stage.Scene.RunFrame();
        stage.Scene.RunFrame();
        Assert.StartsWith(pictures + ".", stage.Player.playerRenderer.Name);

        // Setting the character only changes the choice. SetupAnims has to follow to hand the
        // pictures to the player.
        void Choose(int character)
        {
            Get().SetCurrentCharacter(character, save: false);
            Get().SetupAnims(stage.Player);
        }
    }

    [Fact]
    public void A_gift_outlasts_the_next_save_and_a_second_machine_adds_its_own()
    {
        int gift = StartOn(machine, cloud: true).UnlockRegularCharacterAsGift();
        PlayerPrefsUtil.Save();
        // Empty preferences with the same cloud files: the gift can only have come through the
        // cloud.
        var other = StartOn(new Preferences(), cloud: true);
        Assert.Equal([0, gift], Won(other));
        other.AddCups(2);
        // Taken now as an array, because the next StartOn resets the state behind this roster.
        var both = Won(other);
        var roster = StartOn(machine, cloud: true);
        Assert.Equal(both, Won(roster));
        // Cups and level travel as well: the first machine never added a cup itself, yet it stands
        // at level 1.
        Assert.Equal((8, 1), (roster.currentCups, roster.currentLevel));
        EverybodyStandsInOneList(roster);
    }
}
