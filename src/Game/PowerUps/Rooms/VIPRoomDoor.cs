namespace Plinder;

/// <summary>Open while the gift waits; it shuts behind whoever has taken it.</summary>
public sealed class VIPRoomDoor : BonusRoomDoor
{
    public required VIPPresent VIPPresent;

    protected override bool ShouldOpenDoor(Player player) => VIPPresent.CanOpenPresent() && IsReachedBy(player);
    protected override bool ShouldCloseDoor(Player player)
        => !VIPPresent.CanOpenPresent() && player.Position.X > BonusRoomBase.ShaftEdge;
}
