/*
 * Finds the piece of the tower from the height of his feet and raises events as it changes.
 * CheckChunkComplete compares it with chunkIndexOnLastCheck, while the index getters serve fast
 * travel. PassCheckpoint works apart from this, on the number it is given.
 */
namespace Plinder;

/// <summary>Which piece of the tower he climbs through, and the checkpoints he passes.</summary>
public sealed partial class Player
{
    public const int OUT_BOUNDS_CHUNK = -1;
    private const string checkpointChunkPrefix = "checkpoint";

    public static event Action<int>? onEnterChunk;
    public static event Action<int>? onPassCheckpoint;
    public static event Action? onPassCheckpointNoSave;

    public int lastUnlockedCheckpoint;
    private int? chunkIndexOnLastCheck;

    public float GetFeetYPos() => Position.Y + OFFSET_Y_AT_FEET;

    /// <summary>The piece at his feet, and those next to it; -1 when there is none.</summary>
    public int GetCurrentChunkIndex() => Level.instance?.ChunkIndexAtY(GetFeetYPos()) ?? OUT_BOUNDS_CHUNK;
    public int GetNextChunkIndex()
        => GetCurrentChunkIndex() + 1 is var next && next < Level.instance?.GetNumberChunks() ? next : OUT_BOUNDS_CHUNK;
    /// <summary>
    /// Piece 2 gives 1, but 1 and 0 give -1, so no way leads back into piece 0.
    /// </summary>
    public int GetPreviousChunkIndex() => GetCurrentChunkIndex() is >= 2 and var index ? index - 1 : OUT_BOUNDS_CHUNK;

    public int GetNextTrophyPreviousChunkIndex()
    {
        // Takes the first entry above the current piece: from 19 it gives 34, from 48 or higher
        // -1.
        int current = GetCurrentChunkIndex(), found = Array.FindIndex(trophyPreviousChunkIndexes, i => i > current);
        return found < 0 ? OUT_BOUNDS_CHUNK : trophyPreviousChunkIndexes[found];
    }

    public bool IsPlayerInsideMainPath() => Level.instance?.IsInsideMainPath(Position.X) ?? true;
    public static bool IsChunkCheckpoint(string chunkName) => chunkName.Contains(checkpointChunkPrefix);

    private void CheckChunkComplete()
    {
        if (Level.instance is not { } level) return;
        int index = level.ChunkIndexAtY(GetFeetYPos());
        // Outside the path the last piece is kept, so on his return he is compared with where he
        // left it.
        if (index == OUT_BOUNDS_CHUNK || !IsPlayerInsideMainPath()) return;
        if (chunkIndexOnLastCheck is not { } last) onEnterChunk?.Invoke(index);
        else if (index != last)
        {
            onEnterChunk?.Invoke(index);
            // Checkpoint pieces are left and entered only on the way up; falling back raises just
            // onEnterChunk.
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
        // For number 13 the limit is 3: with 3 or more unlocked it ends here, with 2 the pass also
        // counts for the tutorial.
        if (lastUnlockedCheckpoint >= 16 - checkpointNumber) return;
        TutorialSystem.AddCheckpointNoSave();
        onPassCheckpointNoSave?.Invoke();
    }
}
