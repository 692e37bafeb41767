namespace Plinder;

/// <summary>The checkpoint room beside the column. It stands exactly 112 above the base of its chunk.</summary>
public sealed partial class TwoChests : Component
{
    public void setCheckpointFruits() => Level.instance!.setCheckpointFruits(Position.Y - 16, Player.instance!.fruitsPickedUp);
    public void unlockCheckpoint() => Level.instance!.unlockCheckpoint(Position.Y - 16);
}
