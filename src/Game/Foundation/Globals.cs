namespace Plinder;

/// <summary>
/// What the whole process shares: the day that is played and its two generators, the locks that keep buttons and player
/// quiet, and what checkpoints, trophy and calendar hand to one another. Nothing here is saved.
/// </summary>
public static partial class Globals
{
    public const int version = 22;
    public const int CHECKPOINT_FRUIT_COST = 20;
    public const int CHECKPOINTS_NUMBER = 15;
    public const int CHUNKS_BETWEEN_CHECKPOINT = 2;
    public const int CHECKPOINT_SILVER = 5, CHECKPOINT_BRONZE = 10;
    public const int LENGTH_OF_HARDER_SECTION = 4;
    public const int BRONZE_TROPHY_AT = 10, SILVER_TROPHY_AT = 5;
    public const int BIG_FRUIT_VALUE = 5;
    public const string TEST_LEVEL = "Levels/test_1";

    /// <summary>The intro has been entered.</summary>
    public static bool secondRun;
    /// <summary>The title screen has started the services.</summary>
    public static bool dontInitialize;
    /// <summary>No privacy consent yet.</summary>
    public static bool IS_FIRST_TIME_PLAYING;
    public static string uniqueID = "";
    /// <summary>Seconds on the title screen, which do not count as time to the first jump.</summary>
    public static float titleScreenWaitTime;

    /// <summary>The pause cog and the selfie button in the level may be pressed.</summary>
    public static bool canPressCOG;
    public static bool ignoreRegularButtons;
    /// <summary>The player's controls rest.</summary>
    public static bool IS_CUTSCENE_ACTIVE;

    /// <summary>The day result that the calendar is to celebrate: 1 bronze, 2 silver, 3 gold, 4 gold with all fruit.</summary>
    public static int playTrophyAchievedAnim;
    /// <summary>
    /// The point whose cup the present bar shows: 1 and 2 are bronze, 7 and 8 fruit. New cups set it to the first of theirs, and
    /// the bar counts it up.
    /// </summary>
    public static int playTrophyAchievedCupAnim;
    public static DateTime dayToPlayTrophyAchieved;
    public static string? dayStringToPlayTrophyAchieved;
    public static bool displayWarning;
    /// <summary>Closing the calendar must build the level anew.</summary>
    public static bool FORCE_LEVEL_RELOAD;
    public static bool isDateForNewCharacters;
    public static bool isNameSubmitCompleted = true;

    /// <summary>The day's <see cref="EnemyInstancer.TRAP_RULE"/>.</summary>
    public static int trapRule;
    public static bool trapsOverriden, enemiesOverriden;
    public static int extraWeightMediumTraps, extraWeightEnemy1, extraWeightEnemy2, extraWeightEnemy3, extraWeightEnemy4;
    /// <summary>Of the day's list of chunks; shown by the debug texts.</summary>
    public static uint checksum;
    /// <summary>16 less the saved checkpoint's index. Fruit in chunks with a higher number starts hidden.</summary>
    public static int unlockedCheckpointNumber;
    public static int lastSavedCheckpoint;
    public static string lastChunkWhereDied = "";

    /// <summary>A notched screen: what sits at the top moves down by the offset.</summary>
    public static bool isIphoneX;
    public static Vector2 iPhoneXOffset = new(0, -16);

    public static void EnableCutsceneMode() => IS_CUTSCENE_ACTIVE = ignoreRegularButtons = true;
    public static void DisableCutsceneMode() => IS_CUTSCENE_ACTIVE = ignoreRegularButtons = false;

    /// <summary>A press there is none for the game.</summary>
    public static bool IsPointerOverUIElement() => Scene.Current.Pointer.Swallowed;

    public static bool HaveLastChunkWhereDied() => lastChunkWhereDied != "";
    public static bool IsLeaderboardSubmitComplete() => !CustomLeaderboard.IsEnabled() || isNameSubmitCompleted;

    public static string GetAppVersionWithSufix() => $"{Outside.AppVersion}-{version}";

    /// <summary>The analytics group is the last sign of the player's id.</summary>
    public static string GetABGroupID() => uniqueID.Length >= 2 ? uniqueID[^1..] : "-1";
}
