namespace Plinder;

/// <summary>The room with the fruit machine, beside three checkpoints of the days that have it.</summary>
public sealed partial class FruitMachineBonusRoom
{
    public static readonly List<int> CHECKPOINT_INDEXES = [3, 8, 14];
    public static bool IsIndexCorrect(int index) => CHECKPOINT_INDEXES.Contains(index);
}
