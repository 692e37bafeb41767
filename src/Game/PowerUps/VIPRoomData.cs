namespace Plinder;

/// <summary>The gift rooms beside two checkpoints of each day.</summary>
public static partial class VIPRoomData
{
    public const bool IS_ENABLED = true;
    public static readonly List<int> CHECKPOINT_INDEXES = [5, 10];
    public static bool IsCheckpointIndexCorrect(int index) => CHECKPOINT_INDEXES.Contains(index);
}
