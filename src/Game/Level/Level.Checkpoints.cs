/*
 * Saves and restores how far the player got in a day, under preference keys that start with
 * DayKey: "c" holds the checkpoint's index, "f" and "g" the two fruit counts. unlockCheckpoint
 * writes all three, and RestoreProgress reads them back once the tower is stacked, since it needs
 * the filled checkpoints list. Indexes count up from 0 at the start, while the numbers given out
 * count down from TOTAL_NUMBER_CHECKPOINTS. Heights in the list are measured from LEVEL_OFFSET,
 * which must be added before they are compared with world heights.
 */
namespace Plinder;

/// <summary>Checkpoints: what unlocks them, and what is saved of the day.</summary>
public sealed partial class Level
{
    private const float PLAYER_HEIGHT_OFFSET = 1;

    public static event Action? onEnterCheckpointEvent, onExitCheckpointEvent;
    public static event Action? onSaveCheckpointEvent;
    public static event Action<float>? onSaveCheckpointWithYPosEvent;
    public static event Action<int>? onSaveCheckpointIndexEvent;

    private static string DayKey => Globals.getLastPlayedDayStr();

    public static void EnterCheckpointChunk() => onEnterCheckpointEvent?.Invoke();
    public static void ExitCheckpointChunk() => onExitCheckpointEvent?.Invoke();
    public static int GetCurrentCheckpointIndex() => PlayerPrefsUtil.GetInt(DayKey + "c", 0);
    /// <summary>
    /// A day without a saved index reads as -1 and one saved at the start as 0; both count as the
    /// beginning.
    /// </summary>
    public static bool IsStartingFromBeginning() => PlayerPrefsUtil.GetInt(DayKey + "c", -1) <= 0;
    public static bool HaveNoCheckpointsActive() => !Outside.Prefs.HasKey(DayKey + "c");

    /// <summary>The checkpoint at this height of the world is the player's now, and the day's progress is saved.</summary>
    public void unlockCheckpoint(float h)
    {
        for (int i = 0; i < checkpoints.Count; i++)
        {
            // The height comes back through float sums near -8000, where neighbouring values lie
            // about 0.0005 apart, hence a tolerance instead of equality.
            if (MathF.Abs(checkpoints[i].height + LEVEL_OFFSET - h) > 0.005f) continue;
            checkpoints[i].unlocked = true;
            // The events go out before the index is stored, so a handler that calls
            // GetCurrentCheckpointIndex still reads the previous one.
            onSaveCheckpointEvent?.Invoke();
            onSaveCheckpointWithYPosEvent?.Invoke(h);
            onSaveCheckpointIndexEvent?.Invoke(i);
            PlayerPrefsUtil.SetInt(DayKey + "c", i);
            Globals.lastSavedCheckpoint = i;
            PlayerPrefsUtil.SetInt(DayKey + "f", player.m_FruitCount);
            PlayerPrefsUtil.SetInt(DayKey + "g", player.fruitsPickedUp);
            PlayerPrefsUtil.Save();
            player.lastUnlockedCheckpoint = i;
        }
    }

    public void setCheckpointFruits(float h, int fruitNum)
    {
        for (int i = 0; i < checkpoints.Count; i++)
        {
            if (checkpoints[i].height + LEVEL_OFFSET != h) continue;
            checkpoints[i].fruits = fruitNum;
            Scene.Log.Line($"setting checkpoint {i} fruits to {fruitNum}");
        }
    }

    /// <summary>The number of the next checkpoint above the player, 15 at the bottom; 0 above the last.</summary>
    public int GetNextCheckpoint()
    {
        float y = player.Position.Y - LEVEL_OFFSET;
        // Relies on the list being in rising order. At the start y is -7864 + 8000 = 136, which is
        // also the first checkpoint's height; 137 < 136 fails, so index 1 is found and the result
        // is 16 - 1 = 15.
        int i = checkpoints.FindIndex(c => y + PLAYER_HEIGHT_OFFSET < c.height);
        return i < 0 ? 0 : TOTAL_NUMBER_CHECKPOINTS - i;
    }

    private void RestoreProgress()
    {
        int saved = GetCurrentCheckpointIndex();
        if (saved >= checkpoints.Count) saved = 0;      // a checkpoint that this day no longer has
        player.m_FruitCount = saved > 0 ? PlayerPrefsUtil.GetInt(DayKey + "f", 0) : 0;
        player.fruitsPickedUp = saved > 0 ? PlayerPrefsUtil.GetInt(DayKey + "g", 0) : 0;
        IngameUI.m_LocalFruitCount = player.m_FruitCount;
        // A saved index of 3 gives 13; a fresh day gives 16.
        Globals.unlockedCheckpointNumber = TOTAL_NUMBER_CHECKPOINTS - Math.Max(saved, 0);
        if (GlobalDebug.Says(d => d.LOG_MISC)) LogProgress(saved);
        // From the start nothing has to be moved: the player already stands on the start chunk,
        // whose checkpoint has no tilemap.
        if (saved <= 0) return;

        var checkpoint = checkpoints[saved];
        player.Position = new Vector2(100, checkpoint.height + LEVEL_OFFSET);
        player.Object.SkipBlending();
        player.ClearVelocity();
        if (GameCamera.instance is { } camera) camera.PlaceBelow(player.Position.Y);
        if (checkpoint.tilemap?.Object.GetInChildren<TwoChests>() is not { } room) return;
        room.setCheckpointFruits();
        room.unlockCheckpoint();
    }

    private void LogProgress(int saved)
    {
        Scene.Log.Line($">>>>>>> RESTART CHECKPOINT NUMBER:{Globals.unlockedCheckpointNumber}");
        if (saved <= 0) return;
        Scene.Log.Line($"got {player.m_FruitCount} from {DayKey}f");
        Scene.Log.Line($"got {player.fruitsPickedUp} from {DayKey}g");
        Scene.Log.Line("-------");
        Scene.Log.Line($"Player.instance.FruitCount = IngameUI.m_LocalFruitCount = {player.m_FruitCount}");
        Scene.Log.Line($"Player.instance.fruitsPickedUp = {player.fruitsPickedUp}/{player.fruitsTotalCount}");
        Scene.Log.Line("-------");
    }
}
