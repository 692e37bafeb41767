/*
 * Carries out the commands of one word: test towers, invincibility, resets, languages, advert
 * modes and powers. processCode calls ClearTestFlags first, then RunWord, and flashes if that
 * returns true; otherwise CheckTestPowerUp looks for a power and flashes by itself when it finds
 * one. Most test commands only set a static flag in Globals, which outlasts this popup.
 */
using static Plinder.Languages;

namespace Plinder;

/// <summary>What the commands do that are one word.</summary>
public sealed partial class KeyboardPopup
{
    /// <summary>
    /// Filled through the indexer, so a word entered twice would quietly keep the later power.
    /// </summary>
    private static readonly Dictionary<string, Player.Power> unlockablePowerups = new()
    {
        [UNLOCK_POWERUP_INVINCIBLE] = Player.Power.invincible,
        [UNLOCK_POWERUP_MAGNET] = Player.Power.magnet,
        [UNLOCK_POWERUP_SHIELD] = Player.Power.shield,
        [UNLOCK_POWERUP_IRONSUIT] = Player.Power.ironsuit,
        [UNLOCK_POWERUP_PET_ENEMY] = Player.Power.pet_enemy,
        [UNLOCK_POWERUP_PET_ICE] = Player.Power.pet_ice,
    };

    private static void ClearTestFlags()
    {
        // testAllEnemies2 is not among these and so outlasts the next command, unless that goes
        // through Only or is "removeadtesting". The power, the invincibility and the flyby are
        // left alone too.
        Globals.testAllElements = Globals.testAllEnemies = Globals.test3Bday = Globals.testAllABBots = false;
        Globals.testNewEnemiesEasy = Globals.testNewEnemiesHard = false;
        Globals.testNewEnemies1 = Globals.testNewEnemies2 = Globals.testNewEnemies3 = false;
        Globals.testAllCasino1 = Globals.testAllCasino2 = Globals.testAllCasino3 = Globals.testAllCasinoFix = false;
        Globals.testAllUpdate16 = Globals.testAllUpdate17 = false;
        // Sets the entries to false in place; the array itself stays the same.
        Array.Clear(Globals.testAds);
    }

    /// <summary>False for a word that is none of them.</summary>
    private static bool RunWord(string word)
    {
        switch (word)
        {
            case UNLOCK_DEBUG_TEST_ELEMENTS: Only(ref Globals.testAllElements, "test all elements"); break;
            case UNLOCK_DEBUG_TEST_ENEMIES: Only(ref Globals.testAllEnemies, "test all enemies"); break;
            case UNLOCK_DEBUG_TEST_ENEMIES_2: Only(ref Globals.testAllEnemies2, "test all enemies"); break;
            case UNLOCK_DEBUG_TEST_NEW_ENEMIES_EASY: Only(ref Globals.testNewEnemiesEasy); break;
            case UNLOCK_DEBUG_TEST_NEW_ENEMIES_1: Only(ref Globals.testNewEnemies1); break;
            case UNLOCK_DEBUG_TEST_NEW_ENEMIES_2: Only(ref Globals.testNewEnemies2); break;
            case UNLOCK_DEBUG_TEST_NEW_ENEMIES_3: Only(ref Globals.testNewEnemies3); break;
            case UNLOCK_DEBUG_TEST_NEW_ENEMIES_HARD: Only(ref Globals.testNewEnemiesHard); break;
            case UNLOCK_DEBUG_TEST_ALL_CASINO_1: Only(ref Globals.testAllCasino1); break;
            case UNLOCK_DEBUG_TEST_ALL_CASINO_2: Only(ref Globals.testAllCasino2); break;
            case UNLOCK_DEBUG_TEST_ALL_CASINO_3: Only(ref Globals.testAllCasino3); break;
            case UNLOCK_DEBUG_TEST_ALL_AB_BOT: Only(ref Globals.testAllABBots); break;
            // This case, the casino fix and the two updates set their flags without Only, so
            // testAllEnemies2 stays on beside them if it was on.
            case TEST_3BDAY:
                Outside.Log.Line("test 3bday enemies");
                Globals.test3Bday = true;
                break;
            case UNLOCK_DEBUG_TEST_ALL_CASINO_FIX: Globals.testAllCasinoFix = true; break;
            case DEBUG_TEST_ALL_UPDATE_16: Globals.testAllUpdate16 = true; break;
            case DEBUG_TEST_ALL_UPDATE_17: Globals.testAllUpdate17 = true; break;

            case UNLOCK_INVINCIBILITY:
                // Typed a second time, the word turns invincibility off again.
                Globals.invincible = !Globals.invincible;
                // A player who is already there follows at once; without one, only the global
                // changes.
                Player.instance?.invulnerable = Globals.invincible;
                break;
            case DEBUG_FLYBY: Globals.debugFlyUp = true; break;

            case UNLOCK_CLEAR_DATA:
                Outside.Log.Line("clearing save data");
                // This empties the stored preferences; the test flags and invincible live in
                // Globals and keep their values.
                Outside.Prefs.DeleteAll();
                Outside.Prefs.Save();
                break;
            case REMOVE_NEW_CHARACTERS:
                Outside.Log.Line("Removing New Characters...");
                CharacterManager.Get().RemoveNewCharactersAndSelfies();
                break;
            case RESET_TUTORIALS: TutorialSystem.ResetAllTutorialFlags(); break;
            case RESET_FIRST_CHECKPOINT_TUTORIAL: TutorialSystem.DeleteFirstCheckpointCompleted(); break;
            case RESET_CUP_BAR_TUTORIAL: TutorialSystem.DeleteCupBarShown(); break;
            case RESET_FIRST_AD_TUTORIAL: TutorialSystem.DeleteFirstAdShown(); break;

            case TEST_LANG_ENGLISH: ChangeLanguage(Language.ENGLISH); break;
            case TEST_LANG_SPANISH: ChangeLanguage(Language.SPANISH); break;
            // Returns the outcome itself, because this language can fail to take. On false there
            // is no flash, and the search among the powers that follows finds nothing.
            case TEST_LANG_CHINESE: return SpeakChinese();
            case TEST_LANG_RUSSIAN: ChangeLanguage(Language.RUSSIAN); break;
            case TEST_LANG_GERMAN: ChangeLanguage(Language.GERMAN); break;
            case TEST_LANG_FRENCH: ChangeLanguage(Language.FRENCH); break;
            case TEST_LANG_PORTUGUESE: ChangeLanguage(Language.PORTUGUESE); break;

            case ENABLE_DEFAULT_AD_IDS: GameServices.ChangeAdIDMode(GameServices.AdIDMode.DEFAULT); break;
            case ENABLE_TEST_AD_IDS: GameServices.ChangeAdIDMode(GameServices.AdIDMode.TEST); break;
            case ENABLE_REMOTE_AD_IDS: GameServices.ChangeAdIDMode(GameServices.AdIDMode.REMOTE); break;
            case ENABLE_ADS_LOG: GameServices.ADS_DEBUG_ENABLE = true; break;
            // Whatever its name says, this word switches off the second list of enemies.
            case UNLOCK_DEBUG_REMOVE_AD_TESTING: Globals.testAllEnemies2 = false; break;
            default:
                // The words for networks are not spelled out as constants: each is "test" followed
                // by a name from TestingAdsText.Networks, capitals included. The position of the
                // name is also the index of its flag, so testAds must be at least as long as that
                // list. A name at position 2, for example, sets testAds[2].
                int network = Array.FindIndex(TestingAdsText.Networks, name => word == "test" + name);
                if (network < 0) return false;
                Only(ref Globals.testAds[network]);
                break;
        }
        return true;
    }

    /// <summary>Chinese letters are borrowed from a font while the program starts, or not at all.</summary>
    private static bool SpeakChinese()
    {
        ChangeLanguage(Language.CHINESE);
        // Reading the language back is the test of success, as ChangeLanguage is not asked for a
        // result.
        if (GetCurrentLanguage() == Language.CHINESE) return true;
        Outside.Log.Warn("There are no Chinese letters: start with --tool languages, on a system that has a font for them");
        return false;
    }

    /// <summary>Sets one flag, and clears the one that other commands leave standing.</summary>
    private static void Only(ref bool flag, string? line = null)
    {
        if (line != null) Outside.Log.Line(line);
        // This has to come before the flag is set: for "testallenemies2" the reference is this
        // very field, and clearing it afterwards would undo the command.
        Globals.testAllEnemies2 = false;
        flag = true;
    }

    private static void CheckTestPowerUp(string word)
    {
        // The last stop for a typed text: if it is no power either, nothing happens and nothing
        // flashes.
        if (unlockablePowerups.TryGetValue(word, out var power)) ActivatePowerUp(power);
    }

    /// <summary>The player gets this power after each start, for good, until the calendar is opened again.</summary>
    private static void ActivatePowerUp(Player.Power power)
    {
        // There is one slot, so a later word replaces the power of an earlier one.
        Globals.testPowerUp = power;
        Flash();
    }
}
