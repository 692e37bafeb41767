namespace Plinder;

/// <summary>
/// The day's level. Here it is chosen: the date gives the theme, the enemies, the traps and the chunks, the same on
/// every machine. All of it is arithmetic on names, texts and two seeded generators; nothing needs a scene.
/// </summary>
public sealed partial class Level
{
    public const int BASE_NUMBER_CHUNKS = 49;
    public const int END_CHUNK_INDEX = 47;
    public const int CHECKPOINT_FREQUENCY = 3;

    public enum BONUS_ROOM { NONE, FRUIT_MACHINE_ROOM, VIP_ROOM }
    public enum APPEND_CHUNK { NONE, REWARD_POWERUP, MISSING_KING_POSTER, ENABLE_NOTIFICATIONS }

    /// <summary>One slot of the day, counted from the bottom.</summary>
    public struct CHUNK_DEF
    {
        /// <summary>Path of the chunk file; null while nothing has been chosen.</summary>
        public string name;
        public bool isCheckpoint, isEndchunk;
        /// <summary>
        /// Checkpoints count down from 15 to 1. Any other slot carries the number of the checkpoint below it, 16 at the start.
        /// </summary>
        public int checkpointNumber;
        public int index;
        public BONUS_ROOM bonusRoom;
        public APPEND_CHUNK appendChunk;
        public int levelIndexNumber;
    }

    /// <summary>The finished day, bottom to top.</summary>
    public List<CHUNK_DEF> levelChunks = [];
    /// <summary>The day while it is being filled.</summary>
    public CHUNK_DEF[] newLevelChunks = [];
    /// <summary>Slots that still wait for a chunk of medium difficulty.</summary>
    public List<CHUNK_DEF> medChunksUnused = [];
    public int maxCheckpointNumber = 15;

    /// <summary>
    /// Writes one slot. What is built on top of it follows from its number, so the windows must be drawn before.
    /// </summary>
    public void setChunk(int i, string name, bool isCheckpoint, int number, bool endchunk, int ind,
        BONUS_ROOM bonusRoom = BONUS_ROOM.NONE) =>
        newLevelChunks[i] = new()
        {
            name = name,
            isCheckpoint = isCheckpoint,
            isEndchunk = endchunk,
            checkpointNumber = number,
            index = ind,
            bonusRoom = bonusRoom,
            appendChunk = GetAppendedChunk(i),
            levelIndexNumber = i,
        };

    /// <summary>The slots that are the same every day: checkpoints, the television, the finish.</summary>
    private void fillBaseChunks()
    {
        newLevelChunks = new CHUNK_DEF[GetNumberOfChunks()];
        for (var number = 14; number >= 3; number--)
            for (var above = 1; above <= 2; above++)
                medChunksUnused.Add(new()
                {
                    name = "",
                    checkpointNumber = number,
                    index = 7 + CHECKPOINT_FREQUENCY * (14 - number) + above,
                    levelIndexNumber = -1,
                });

        setChunk(5, TelevisionOfDay(), isCheckpoint: false, number: 15, endchunk: false, ind: 0);
        setChunk(48, "Levels/finish2", isCheckpoint: false, number: 1, endchunk: false, ind: 0);
        var checkpoint = PremiumCheckpoint.GetCurrentChunkName();
        setChunk(3, checkpoint, isCheckpoint: true, number: 15, endchunk: false, ind: 0, GetCurrentBonusRoom(14));
        for (var number = 14; number >= 1; number--)
            setChunk(7 + CHECKPOINT_FREQUENCY * (14 - number), checkpoint, isCheckpoint: true,
                number, endchunk: false, ind: 0, GetCurrentBonusRoom(number - 1));
        if (GlobalDebug.Says(d => d.LOG_DATE_SEED)) Outside.Log.Line($"? MEDIUM CHUNKS: {medChunksUnused.Count}");
    }

    /// <summary>Around each of its first birthdays the game showed a cake.</summary>
    private static string TelevisionOfDay() => DayNumber(Globals.lastPlayedDay) switch
    {
        >= 170511 and <= 170517 => "Levels/cake_tv",
        >= 180511 and <= 180517 => "Levels/cake_tv2",
        >= 190511 and <= 190520 => "Levels/cake_tv3",
        >= 200511 and <= 200520 => "Levels/cake_tv4",
        _ => "Levels/lobby_tv",
    };

    /// <summary>Test lists that are to be climbed whole make the level as long as they are.</summary>
    public int GetNumberOfChunks()
    {
        const int checkpoints = 15;
        if (Globals.testAllEnemies) return TestLists.testAllEnemies.Count + checkpoints;
        if (Globals.testAllElements) return TestLists.testAllTraps.Count + checkpoints;
        if (Globals.testAllUpdate17) return TestLists.testAllUpdate17.Count + checkpoints;
        if (Globals.testAllUpdate16) return TestLists.testAllUpdate16.Count + checkpoints;
        if (Globals.USE_DEBUG_FOLDER_CHUNKS && debugFolderChunks.Length >= 50) return debugFolderChunks.Length + checkpoints;
        return BASE_NUMBER_CHUNKS;
    }

    /// <summary>The room beside a checkpoint. Asked with the checkpoint's number less one.</summary>
    public BONUS_ROOM GetCurrentBonusRoom(int _checkpointNumber)
    {
        var number = _checkpointNumber + 1;
        if (CanHaveFruitMachineBonusRoom() && FruitMachineBonusRoom.IsIndexCorrect(number)) return BONUS_ROOM.FRUIT_MACHINE_ROOM;
        return VIPRoomData.IS_ENABLED && VIPRoomData.IsCheckpointIndexCorrect(number) ? BONUS_ROOM.VIP_ROOM : BONUS_ROOM.NONE;
    }

    public static bool CanHaveFruitMachineBonusRoom() =>
        Outside.Prefs.GetInt("DBRO") == 1 || BonusRoomChecker.instance?.bonusRoomAvail == true || currentTheme == Theme.Casino;

    /// <summary>The small chunk, if any, that stands on top of a slot.</summary>
    public static APPEND_CHUNK GetAppendedChunk(int chunkNumber) =>
        RewardPowerupData.ShouldBeAppended(chunkNumber) ? APPEND_CHUNK.REWARD_POWERUP
        : MissingKingData.ShouldBeAppended(chunkNumber) ? APPEND_CHUNK.MISSING_KING_POSTER
        : EnablePushNotificationChunkData.ShouldBeAppended(chunkNumber) ? APPEND_CHUNK.ENABLE_NOTIFICATIONS
        : APPEND_CHUNK.NONE;

    /// <summary>2016-05-11 is 160511: days and the dates in the catalogue's lists compare as numbers.</summary>
    private static int DayNumber(DateTime date) => date.Year % 100 * 10000 + date.Month * 100 + date.Day;

    /// <summary>
    /// Whole days from a release to the played day, cut toward zero: today's level carries the time of day, so on the eve
    /// of a release it counts 0 days, where the same day chosen in the calendar counts -1.
    /// </summary>
    private static int DaysSince(DateTime release) => (Globals.lastPlayedDay - release).Days;
}
