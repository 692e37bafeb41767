namespace Plinder;

/// <summary>What the debug tools switch on.</summary>
public static partial class Globals
{
    /// <summary>While one of these is on, the day's level is built from a test list.</summary>
    public static bool testAllElements, testAllEnemies, testAllEnemies2,
        testNewEnemiesEasy, testNewEnemies1, testNewEnemies2, testNewEnemies3, testNewEnemiesHard,
        testAllCasino1, testAllCasino2, testAllCasino3, testAllCasinoFix, testAllABBots,
        testAllUpdate16, testAllUpdate17, test3Bday;

    /// <summary>One for each advertising network; only a debug text reads them.</summary>
    public static readonly bool[] testAds = new bool[5];

    public static bool USE_DEBUG_FOLDER_CHUNKS, invincible, debugFlyUp;
    public static Player.Power testPowerUp;

    public static bool DEBUG_EXPORT_STARTED;
    public static DateTime DEBUG_EXPORT_CHUNKS_START = new(2017, 12, 6), DEBUG_EXPORT_CHUNKS_END = new(2020, 5, 11);

    /// <summary>Shows the names of the chunks.</summary>
    public static bool debugON => Outside.Prefs.GetInt("DDLN") == 1;

    public static bool isTestLevel() =>
        testAllEnemies || testAllElements || testNewEnemies1 || testNewEnemies2 || testNewEnemies3 || testNewEnemiesHard
        || testNewEnemiesEasy || test3Bday || testAllUpdate16 || testAllUpdate17 || IsTestPowerUpActive();

    public static bool IsTestPowerUpActive() => testPowerUp != Player.Power.none;
    public static void ResetTestPowerUp() => testPowerUp = Player.Power.none;
    public static bool IsTestingAds() => testAds.Contains(true);
}
