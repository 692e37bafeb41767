namespace Plinder;

/// <summary>Days whose level was put together by hand.</summary>
public sealed partial class Level
{
    public sealed record LEVEL_DEF(string date, List<string> chunks, List<string> enemies);

    public List<LEVEL_DEF> oldLevelDefs = [.. HandMadeDays.All];

    /// <summary>Appends the days once more. A day that stands in the list twice is found at its first place.</summary>
    public void OverwriteLevelData2020() => oldLevelDefs.AddRange(HandMadeDays.All);

    public void generateOldLevelData() => OverwriteLevelData2020();
    /// <summary>Section number of each slot: 16 below the first checkpoint, then the number of the checkpoint below.</summary>
    public readonly List<int> oldLevelsIndexes =
    [
        .. Enumerable.Range(0, 50).Select(slot => slot < 3 ? 16 : slot < 7 ? 15 : Math.Max(1, 14 - (slot - 7) / 3)),
    ];
    public readonly List<bool> oldLevelsIsCheckpoint = [.. Enumerable.Range(0, 50).Select(IsCheckpointSlot)];

    /// <summary>3, 7, 10, 13 and so on to 46.</summary>
    internal static bool IsCheckpointSlot(int slot) => slot == 3 || slot is >= 7 and <= 46 && slot % CHECKPOINT_FREQUENCY == 1;

    /// <summary>Loads the day that was chosen in the calendar, if it is one of them.</summary>
    public bool loadPredefinedChunk()
    {
        if (Globals.isTestLevel()) return false;
        var day = oldLevelDefs.Find(d => d.date == Globals.DayKey(Globals.lastClickedDay));
        EnemyInstancer.levelDataOverriden = day != null;
        if (day == null) return false;

        for (var slot = 0; slot < day.chunks.Count; slot++)
        {
            var isCheckpoint = day.chunks[slot] == "Levels/checkpoint";
            levelChunks.Add(new()
            {
                name = isCheckpoint ? PremiumCheckpoint.GetCurrentChunkName() : day.chunks[slot],
                isCheckpoint = oldLevelsIsCheckpoint[slot],
                checkpointNumber = oldLevelsIndexes[slot],
                bonusRoom = isCheckpoint && CanHaveFruitMachineBonusRoom() ? BONUS_ROOM.FRUIT_MACHINE_ROOM : BONUS_ROOM.NONE,
                index = -1,
                levelIndexNumber = slot,
            });
        }
        if (EnemyInstancer.instance is { } instancer)
            instancer.preselectedEnemies = [.. day.enemies.Select(instancer.findEnemyObject).OfType<string>()];
        Outside.Log.Line(">>>>>>>  wooohoooo!");
        return true;
    }
}
