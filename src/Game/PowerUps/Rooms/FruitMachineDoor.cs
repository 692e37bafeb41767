namespace Plinder;

/// <summary>Lets in who has a fruit to play with and out who has none, and nobody while the reels run.</summary>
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

    /// <summary>Not on him: he may spend his last fruit in the doorway, before he counts as in.</summary>
    protected override bool ShouldCloseDoor(Player player)
        => _br.treadmillActive || !_br.playerInRoom && player.Position.X > BonusRoomBase.ShaftEdge;
}
