/*
 * Finds the piece of the tower at the height of his feet and compares it with
 * chunkIndexOnLastCheck, so that onEnterChunk goes out once per change. Level hears of checkpoint
 * pieces only when the index has grown. PassCheckpoint works apart from this and decides by number
 * whether a rosette is new.
 */
namespace Plinder;

/// <summary>Which piece of the tower he climbs through, and the checkpoints he passes.</summary>
public sealed partial class Player
{
    public const int OUT_BOUNDS_CHUNK = -1;
    private const string checkpointChunkPrefix = "checkpoint";
    public const float FAST_TRAVEL_SPEED = 500, FAST_TRAVEL_EXTRA_AMOUNT = 10;

    public static event Action<int>? onEnterChunk;
    public static event Action<int>? onPassCheckpoint;
    public static event Action? onPassCheckpointNoSave;

    public int lastUnlockedCheckpoint;
    private int? chunkIndexOnLastCheck;

    public float GetFeetYPos() => Position.Y + OFFSET_Y_AT_FEET;
    public bool IsPlayerInsideMainPath() => Level.instance?.IsInsideMainPath(Position.X) ?? true;
    public static bool IsChunkCheckpoint(string chunkName) => chunkName.Contains(checkpointChunkPrefix);

    private void CheckChunkComplete()
    {
        if (Level.instance is not { } level) return;
        int index = level.ChunkIndexAtY(GetFeetYPos());
        // The last index stays as it was, so coming back into the same piece raises nothing.
        if (index == OUT_BOUNDS_CHUNK || !IsPlayerInsideMainPath()) return;
        if (chunkIndexOnLastCheck is not { } last) onEnterChunk?.Invoke(index);
        else if (index != last)
        {
            onEnterChunk?.Invoke(index);
            // A fall to a lower piece raises the event alone.
            if (index > last)
            {
                if (IsChunkCheckpoint(level.chunks[last].Object.Name)) Level.ExitCheckpointChunk();
                if (IsChunkCheckpoint(level.chunks[index].Object.Name)) Level.EnterCheckpointChunk();
            }
        }
        chunkIndexOnLastCheck = index;
    }

    /// <summary>A rosette is passed. Its number counts from the top, the unlocked ones from the bottom.</summary>
    public void PassCheckpoint(int checkpointNumber)
    {
        onPassCheckpoint?.Invoke(checkpointNumber);
        // With 0 unlocked, number 15 gives 16 - 15 = 1 and counts as new; with 1 unlocked it ends
        // here.
        if (lastUnlockedCheckpoint >= 16 - checkpointNumber) return;
        TutorialSystem.AddCheckpointNoSave();
        onPassCheckpointNoSave?.Invoke();
    }
}
