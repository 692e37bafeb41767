namespace Plinder;

/// <summary>Lets the player in with a fruit to play with, out without any, and never through while the reels run.</summary>
public sealed class FruitMachineDoor : BonusRoomDoor
{
    private FruitMachineBonusRoom _br = null!;

    protected override void Started()
    {
        base.Started();
        _br = Object.GetInParents<FruitMachineBonusRoom>()!;
    }

    protected override bool ShouldOpenDoor(Player player)
        => !_br.treadmillActive && (player.FruitCount > 0 ? IsReachedBy(player) : _br.playerInRoom);

    /// <summary>
    /// Closes while the reels run, or when the player stands outside. It does not ask for his fruit: he may have spent the last
    /// one in the doorway.
    /// </summary>
    protected override bool ShouldCloseDoor(Player player)
        => _br.treadmillActive || !_br.playerInRoom && player.Position.X > BonusRoomBase.ShaftEdge;
}
