/*
 * Answers questions about places in the stack by comparing world heights with the chunks' bases,
 * and keeps the counts that go into the analytics calls. The place queries rely on chunks being
 * ordered from the bottom up. Created calls CheckLevelEvents, which either counts a restart of the
 * same day or reports the end of one day and the start of the next. The counts are static, so they
 * outlast the reload of the scene and are cleared only when a quit or a win has been reported.
 */
namespace Plinder;

/// <summary>What others ask about the stack, and what is told about each play of a day.</summary>
public sealed partial class Level
{
    public FinalChunk? finalChunk;
    public readonly List<CheckpointCounter> checkpointsCounter = [];
    public float bronzeYPos = -3000, silverYPos = 3000;
    public readonly List<float> checkpointsYPos = [];

    public static bool IsLevelInit() => instance != null;
    public static bool IsNewLevel(DateTime date) => date == Globals.lastPlayedDay;
    public static Theme getCurrentTheme() => currentTheme;
    public void SetFinalChunk(FinalChunk chunk) => finalChunk = chunk;

    public int GetNumberChunks() => chunks.Count;
    public bool IsInsideMainPath(float x) => x > MIN_X_INSIDE_MAIN_PATH && x < MAX_X_INSIDE_MAIN_PATH;
    public float GetChunkLowerPosByIndex(int index) => GetChunkPosByIndex(index).Y;

    /// <summary>The chunk whose base lies below and whose successor's lies at or above this height; never the last one.</summary>
    public int ChunkIndexAtY(float y)
    {
        // With bases at -8000 and -7000, a height of -7000 still belongs to index 0. At or below
        // the first base, or above the last one, the result is -1.
        for (int i = 0; i + 1 < chunks.Count; i++)
            if (chunks[i].Object.Position.Y < y && y <= chunks[i + 1].Object.Position.Y) return i;
        return -1;
    }

    public Vector2 GetChunkPosByIndex(int index)
    {
        if (index >= 0 && index < chunks.Count) return chunks[index].Object.Position;
        Scene.Log.Line("ERROR! The chunk index given is invalid!");
        return default;
    }

    /// <summary>
    /// The last chunk whose base is below the player is the one he is in, because later chunks
    /// stand higher.
    /// </summary>
    public string GetCurrentChunkName()
        => chunks.FindLast(c => c.Object.Position.Y < player.Position.Y)?.Object.Name ?? CHUNK_NOT_FOUND;

    public static string TryGetCurrentChunk() => instance?.GetCurrentChunkName() ?? CHUNK_NOT_FOUND;

    /// <summary>
    /// Silver is tested before bronze, as a player above the higher mark is above both. Until
    /// SetupProgressionBar has found the trophy counters, the marks are the initial -3000 and 3000.
    /// </summary>
    public int GetKingDifficulty()
        => Player.instance is not { } p ? 1
            : p.Position.Y > silverYPos ? 3
            : p.Position.Y > bronzeYPos ? 2
            : 1;

    public void SetCheckpoints(CheckpointCounter c) => checkpointsCounter.Add(c);

    /// <summary>
    /// Runs after the tower is stacked, so that counters which registered through SetCheckpoints
    /// meanwhile are sorted here. The two trophy heights are kept apart and do not enter
    /// checkpointsYPos.
    /// </summary>
    private void SetupProgressionBar()
    {
        foreach (var counter in checkpointsCounter)
        {
            float y = counter.Position.Y;
            if (counter.CheckpointNumber == Globals.BRONZE_TROPHY_AT) bronzeYPos = y;
            else if (counter.CheckpointNumber == Globals.SILVER_TROPHY_AT) silverYPos = y;
            else checkpointsYPos.Add(y);
        }
        SpeedrunCanvas.instance?.InitProgressionBar();
    }

    // ---- how far it is to the end

    public float GetValueDistanceToEnd()
        => finalChunk == null
            ? 0
            : DistanceBetweenValues01(
                finalChunk.GetLimitStartTimerFadeout(), finalChunk.GetLimitEndTimerFadeout(), player.Position.Y);

    /// <summary>
    /// Gives the share of the way from the lower bound to the higher, whichever is passed first: 15
    /// between 20 and 10 gives 0.5. The bounds must differ, as their distance is the divisor.
    /// </summary>
    public float DistanceBetweenValues01(float a, float b, float current)
    {
        var (low, high) = a < b ? (a, b) : (b, a);
        return (Math.Clamp(current, low, high) - low) / (high - low);
    }

    /// <summary>
    /// Not clamped: with the final chunk at -864 the span is 7000, so -4364 gives 0.5, a place
    /// under MIN_Y_POS a negative value and one above the final chunk more than 1.
    /// </summary>
    public float DistanceToEndOnValues01(float targetYPos)
        => finalChunk == null ? 0 : (targetYPos - MIN_Y_POS) / (finalChunk.Position.Y - MIN_Y_POS);

    // ---- told to the analytics service: each day's start, restarts, end

    public const string START_FROM_BOOT = "BOOT", START_FROM_CALENDAR = "CALENDAR", START_FROM_BACKGROUND = "BACKGROUND";

    public static bool FIRST_START_ON_BOOT = true;
    public static string LOCAL_LAST_PLAYED_DAY = "";
    public static int CURRENT_LEVEL_RESTARTS, CURRENT_PLAYER_DEATHS;

    private static void IncreasePlayerDeathsCount() => CURRENT_PLAYER_DEATHS++;
    private static void IncreaseLevelRestartCount() => CURRENT_LEVEL_RESTARTS++;
    private static void ResetLevelCounts() => CURRENT_LEVEL_RESTARTS = CURRENT_PLAYER_DEATHS = 0;
    private static float GetTimeToGameplay() => MathF.Max(0, Scene.Current.Clock.Real - Globals.titleScreenWaitTime);

    private static string GetLastChunkWhereDied()
        => Globals.HaveLastChunkWhereDied() ? Globals.lastChunkWhereDied : CHUNK_NOT_FOUND;

    private static string GetLevelLoadedFromString(bool fromBackground)
        => fromBackground ? START_FROM_BACKGROUND : FIRST_START_ON_BOOT ? START_FROM_BOOT : START_FROM_CALENDAR;
    public static bool IsStartingNewLevel() => DayKey != LOCAL_LAST_PLAYED_DAY;

    private static void CheckLevelEvents()
    {
        if (!IsStartingNewLevel())
        {
            IncreaseLevelRestartCount();
            return;
        }
        // The quit must come first: it reports the counts of the day left behind and clears them
        // for the new one. Created calls this after setting instance, without which both reports
        // return early, and before it resets lastChunkWhereDied and lastSavedCheckpoint, which the
        // quit still reads.
        LevelEventQuit();
        LevelEventStart(fromBackground: false);
    }

    public static void LevelEventStart(bool fromBackground)
    {
        if (!IsLevelInit()) return;
        LOCAL_LAST_PLAYED_DAY = DayKey;
        // Must be read before FIRST_START_ON_BOOT is cleared below, or the first start would be
        // told as one from the calendar.
        var from = GetLevelLoadedFromString(fromBackground);
        AnalyticsWrapper.TrackLevelStart(DayKey, currentTheme.ToString(), from, GetCurrentCheckpointIndex(), GetTimeToGameplay());
        FIRST_START_ON_BOOT = false;
    }

    public static void LevelEventQuit()
    {
        // Until a first start has been reported there is no play to end.
        if (!IsLevelInit() || FIRST_START_ON_BOOT) return;
        var died = GetLastChunkWhereDied();
        AnalyticsWrapper.TrackLevelQuit(
            died, TryGetCurrentChunk(), Globals.lastSavedCheckpoint, CURRENT_PLAYER_DEATHS, CURRENT_LEVEL_RESTARTS);
        ResetLevelCounts();
    }

    private static void LevelEventWin(bool allFruit)
    {
        AnalyticsWrapper.TrackLevelWin(
            LOCAL_LAST_PLAYED_DAY, CURRENT_LEVEL_RESTARTS, CURRENT_PLAYER_DEATHS, Trophy.GetFinalStr(allFruit ? 1 : 0));
        ResetLevelCounts();
    }
}
