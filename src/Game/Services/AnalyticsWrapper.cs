/*
 * Turns happenings in the game into named events with key and value pairs. The tracking methods
 * build their parameters and pass them to TrackEvent, which checks two switches, hands the event
 * to the analytics service and reports certain refusals as an event of their own. Counts kept by
 * day wait in a shared dictionary until SendAllCachedEvents sends and empties it. LoadRemoteValue
 * sets one of the switches; until it runs, the default lets events through.
 */
using Parameter = (string Key, object Value);

namespace Plinder;

/// <summary>
/// The one way by which analytics events leave the game: their names, and the keys and order of their parameters.
/// </summary>
public static class AnalyticsWrapper
{
    public const string ANALYTICS_EVENTS_STRING = "ANALYTICS_EVENTS_ACTIVE";
    public const bool DEFAULT_ANALYTICS_EVENTS_VALUE = true;

    public const string BOOT_EVENT = "game_boot";
    public const string LEVEL_START_EVENT = "level_start", LEVEL_WIN_EVENT = "level_win", LEVEL_QUIT_EVENT = "level_quit";
    public const string TROPHY_EVENT = "get_trophy", TRACK_TUTORIAL_EVENT = "tutorial_complete";
    public const string REWARDED_SHOWN_EVENT_NAME = "rewarded_shown", ILRD_EVENT_NAME = "ad_data";
    public const string EVENT_ANALYTICS_ERROR = "analytics_error";
    public const string UNKNOWN_THEME = "unknown";

    /// <summary>The refusals that are worth an event of their own.</summary>
    private static readonly AnalyticsService.Result[] ANALYTICS_ERROR_RESULTS =
        [AnalyticsService.Result.TooManyParameters, AnalyticsService.Result.SizeLimitReached,
            AnalyticsService.Result.TooManyRequests];

    /// <summary>
    /// The switch in code, apart from the remote setting. TrackEvent needs both to be true.
    /// </summary>
    public static bool IS_ENABLED = true;
    /// <summary>The setting; off, nothing is sent either.</summary>
    public static bool ARE_ANALYTICS_EVENTS_ACTIVE = DEFAULT_ANALYTICS_EVENTS_VALUE;
    /// <summary>Events that wait for the game to be left, by day.</summary>
    public static readonly Dictionary<string, LevelEventData> CACHED_LEVEL_EVENTS_DICT = [];

    /// <summary>
    /// Tells of the switch in code only: it can be true while the remote setting holds every event
    /// back.
    /// </summary>
    public static bool IsActive() => IS_ENABLED;

    public static void LoadRemoteValue()
        => ARE_ANALYTICS_EVENTS_ACTIVE = Outside.Remote.GetBool(ANALYTICS_EVENTS_STRING, DEFAULT_ANALYTICS_EVENTS_VALUE);

    /// <summary>
    /// CupsWon is -1 where no count is stored. CharactersUnlocked counts the pieces between '#'
    /// signs, so "a#b#c" gives 3.
    /// </summary>
    public static void TrackBootEvent() => TrackEvent(BOOT_EVENT,
        ("ConnectionStatus", InternetConnection.GetStatusString()),
        ("CorrectDate", DateCheck.GetStatusString()),
        ("CupsWon", Outside.Prefs.GetInt("currentCups", -1)),
        ("CharactersUnlocked", Outside.Prefs.GetString("pl_unlockedCharacters").Split('#').Length),
        ("BootTime", Scene.Current.Clock.Real),
        ("AppVersion", Outside.AppVersion),
        ("ABGroupID", Globals.GetABGroupID()));

    public static void TrackLevelStart(
        string levelName, string levelTheme, string loadedFrom, int startingCheckpoint, float timeToGameplay)
    {
        List<Parameter> parameters =
        [
            ("LevelName", levelName),
            ("LevelTheme", levelTheme),
            ("LoadedFrom", loadedFrom),
            ("StartingCheckpoint", startingCheckpoint),
        ];
        // The time is sent only for a level reached straight from boot; for any other origin the
        // argument is ignored and the key is left out, so four parameters go instead of five.
        if (loadedFrom == "BOOT") parameters.Add(("TimeToGameplay", timeToGameplay));
        TrackEvent(LEVEL_START_EVENT, parameters);
    }

    public static void TrackLevelWin(string levelName, int numberRestarts, int playerDeaths, string cupType) => TrackEvent(
        LEVEL_WIN_EVENT,
        ("LevelName", levelName),
        ("NumberRestarts", numberRestarts),
        ("PlayerDeaths", playerDeaths),
        ("CupType", cupType));

    public static void TrackLevelQuit(
        string lastChunkDeath, string currentChunk, int checkpointNumber, int playerDeaths, int numberRestarts)
        => TrackEvent(LEVEL_QUIT_EVENT,
            ("LastChunkDeath", lastChunkDeath),
            ("CurrentChunk", currentChunk),
            ("CheckpointNumber", checkpointNumber),
            ("PlayerDeaths", playerDeaths),
            ("NumberRestarts", numberRestarts));

    /// <summary>
    /// A trophy can be won while no level exists, and the theme is then sent as "unknown".
    /// </summary>
    public static void TrackTrophyEvent(string trophyName) => TrackEvent(TROPHY_EVENT,
        ("Trophy", trophyName),
        ("DayNumber", Globals.getLastPlayedDayStr()),
        ("Theme", Level.instance != null ? Level.currentTheme.ToString() : UNKNOWN_THEME));

    /// <summary>
    /// Lower case by invariant rules, so that the name of a step is the same whatever language the
    /// machine is set to.
    /// </summary>
    public static void TrackTutorialComplete(TutorialSystem.Step step)
        => TrackEvent(TRACK_TUTORIAL_EVENT, ("placement", step.ToString().ToLowerInvariant()));

    public static void TrackRewardedVideoShown(string placement)
        => TrackEvent(REWARDED_SHOWN_EVENT_NAME, ("Placement", placement));

    /// <summary>
    /// Two similar keys are sent: adUnitId comes from the caller, adunit_id from the impression
    /// itself.
    /// </summary>
    public static void TrackAdEventILRD(string adUnitId, GameServices.ImpressionObject impression) => TrackEvent(ILRD_EVENT_NAME,
        ("adUnitId", adUnitId),
        ("adunit_id", impression.adunit_id),
        ("adunit_name", impression.adunit_name),
        ("adunit_format", impression.adunit_format),
        ("publisher_revenue", impression.publisher_revenue),
        ("network_name", impression.network_name),
        ("adgroup_type", impression.adgroup_type),
        ("country", impression.country),
        ("precision", impression.precision));

    public static void TrackEventWithMessage(string eventName, string message) => TrackEvent(eventName, ("message", message));

    /// <summary>
    /// Takes pairs written out in the call as well as a finished list, such as the one
    /// TrackLevelStart builds.
    /// </summary>
    public static void TrackEvent(string eventName, params IReadOnlyList<Parameter> parameters)
    {
        // Dropped here, an event is lost and not kept for later. Its parameters have been worked
        // out by then all the same.
        if (!IS_ENABLED || !ARE_ANALYTICS_EVENTS_ACTIVE) return;
        var result = Outside.Analytics.Send(eventName, parameters);
        // Straight to the service, so that one error never causes the next.
        if (ANALYTICS_ERROR_RESULTS.Contains(result))
            Outside.Analytics.Send(EVENT_ANALYTICS_ERROR, [("message", result.ToString()), ("event", eventName)]);
    }

    /// <summary>The game is put away or ends. No event of today's game waits for that.</summary>
    public static void SendAllCachedEvents()
    {
        // These go out under the name level_start too, but with the keys of LevelEventData, one
        // event for each day with its totals of plays and restarts.
        foreach (var day in CACHED_LEVEL_EVENTS_DICT.Values) TrackEvent(LEVEL_START_EVENT, day.GetEventData());
        // Emptied so that a second call does not send the same totals again. With a switch off the
        // totals are dropped as well.
        CACHED_LEVEL_EVENTS_DICT.Clear();
    }
}
