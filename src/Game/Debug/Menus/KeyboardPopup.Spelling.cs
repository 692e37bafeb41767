/*
 * Lists the exact texts that RunWord, CheckTestPowerUp and processCode compare a typed command
 * with. The whole text has to match, capitals included. Before these words are looked at,
 * processCode takes texts that begin with "level", and those that begin with "days" and are 11 or
 * 18 long, so a new word must not look like either. It should also fit LongestCommand, 26, with
 * which the text field is built.
 */
namespace Plinder;

/// <summary>How each command of one word is typed.</summary>
public sealed partial class KeyboardPopup
{
    public const string UNLOCK_DEBUG_TEST_ELEMENTS = "testalltraps";
    public const string UNLOCK_DEBUG_TEST_ENEMIES = "testallenemies";
    /// <summary>
    /// The 2 makes this another command altogether: words are compared whole, so the shorter one
    /// above does not catch it.
    /// </summary>
    public const string UNLOCK_DEBUG_TEST_ENEMIES_2 = "testallenemies2";
    public const string UNLOCK_DEBUG_TEST_NEW_ENEMIES_EASY = "testnewenemieseasy";
    public const string UNLOCK_DEBUG_TEST_NEW_ENEMIES_1 = "testnewenemies1";
    public const string UNLOCK_DEBUG_TEST_NEW_ENEMIES_2 = "testnewenemies2";
    public const string UNLOCK_DEBUG_TEST_NEW_ENEMIES_3 = "testnewenemies3";
    public const string UNLOCK_DEBUG_TEST_NEW_ENEMIES_HARD = "testnewenemieshard";
    public const string UNLOCK_DEBUG_TEST_ALL_CASINO_1 = "testallcasino1";
    public const string UNLOCK_DEBUG_TEST_ALL_CASINO_2 = "testallcasino2";
    public const string UNLOCK_DEBUG_TEST_ALL_CASINO_3 = "testallcasino3";
    /// <summary>
    /// This has to be the whole text; the 1 in "level1" is read as a number by SetLevel.
    /// </summary>
    public const string UNLOCK_DEBUG_TEST_ALL_AB_BOT = "1";
    public const string TEST_3BDAY = "test3bday";
    public const string UNLOCK_DEBUG_TEST_ALL_CASINO_FIX = "testallcasinofix";
    public const string DEBUG_TEST_ALL_UPDATE_16 = "testallupdate16";
    public const string DEBUG_TEST_ALL_UPDATE_17 = "testallupdate17";

    public const string UNLOCK_INVINCIBILITY = "kwelt";
    public const string DEBUG_FLYBY = "testflyby";

    /// <summary>
    /// Runs as soon as it is entered: RunWord deletes the preferences without asking again.
    /// </summary>
    public const string UNLOCK_CLEAR_DATA = "idclearsavedata";
    public const string REMOVE_NEW_CHARACTERS = "testremovenewchars";
    public const string RESET_TUTORIALS = "resettutorials";
    public const string RESET_FIRST_CHECKPOINT_TUTORIAL = "resetfirstchecktuto";
    public const string RESET_CUP_BAR_TUTORIAL = "resetcupbartuto";
    public const string RESET_FIRST_AD_TUTORIAL = "resetfirstadtuto";

    public const string TEST_LANG_ENGLISH = "testenglish";
    public const string TEST_LANG_SPANISH = "testspanish";
    public const string TEST_LANG_CHINESE = "testchinese";
    public const string TEST_LANG_RUSSIAN = "testrussian";
    public const string TEST_LANG_GERMAN = "testgerman";
    public const string TEST_LANG_FRENCH = "testfrench";
    public const string TEST_LANG_PORTUGUESE = "testportuguese";

    public const string ENABLE_DEFAULT_AD_IDS = "defaultadids";
    public const string ENABLE_TEST_AD_IDS = "testadids";
    public const string ENABLE_REMOTE_AD_IDS = "remoteadids";
    public const string ENABLE_ADS_LOG = "enableadslog";
    public const string UNLOCK_DEBUG_REMOVE_AD_TESTING = "removeadtesting";
    /// <summary>
    /// Caught in processCode before RunWord is called, and it loads a scene instead of setting a
    /// flag.
    /// </summary>
    public const string TEST_ALL_ADS = "testallads";

    /// <summary>
    /// These six are the keys of unlockablePowerups, which is searched only after RunWord has
    /// returned false; a word that RunWord knows would never get that far.
    /// </summary>
    public const string UNLOCK_POWERUP_INVINCIBLE = "testinvincible";
    public const string UNLOCK_POWERUP_MAGNET = "testmagnet";
    public const string UNLOCK_POWERUP_SHIELD = "testshield";
    public const string UNLOCK_POWERUP_IRONSUIT = "testironsuit";
    public const string UNLOCK_POWERUP_PET_ENEMY = "testpetenemy";
    public const string UNLOCK_POWERUP_PET_ICE = "testpetice";
}
