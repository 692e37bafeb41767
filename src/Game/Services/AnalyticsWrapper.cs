namespace Plinder;

/// <summary>Tells what is played. A desktop has nobody to tell it to but the log.</summary>
public static partial class AnalyticsWrapper
{
    private static bool active = true;

    public static void LoadRemoteValue() => active = Outside.Remote.GetBool("ANALYTICS_EVENTS_ACTIVE", true);

    public static void TrackBootEvent() => Track("game_boot", InternetConnection.GetStatusString(), DateCheck.GetStatusString(),
        Outside.Prefs.GetInt("currentCups", -1), Outside.Prefs.GetString("pl_unlockedCharacters").Split('#').Length,
        Scene.Current.Clock.Real, Outside.AppVersion, Globals.GetABGroupID());
    public static void TrackLevelStart(string levelName, string levelTheme, string loadedFrom, int startingCheckpoint, float timeToGameplay)
        => Track("levelStart", levelName, levelTheme, loadedFrom, startingCheckpoint, timeToGameplay);
    public static void TrackLevelQuit(string lastChunkDeath, string currentChunk, int checkpointNumber, int playerDeaths, int numberRestarts)
        => Track("levelQuit", lastChunkDeath, currentChunk, checkpointNumber, playerDeaths, numberRestarts);
    public static void TrackLevelWin(string levelName, int numberRestarts, int playerDeaths, string cupType)
        => Track("levelWin", levelName, numberRestarts, playerDeaths, cupType);
    public static void TrackTrophyEvent(string trophyName)
        => Track("get_trophy", trophyName, Globals.getLastPlayedDayStr(), Level.instance != null ? Level.currentTheme.ToString() : "unknown");
    public static void TrackTutorialComplete(TutorialSystem.Step step) => Track("tutorial_complete", step.ToString().ToLowerInvariant());

    private static void Track(string what, params object[] values)
    {
        if (active) Scene.Current.Log.Line($"{what}: {string.Join(", ", values)}");
    }
}
