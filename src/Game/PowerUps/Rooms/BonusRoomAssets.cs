namespace Plinder;

/// <summary>The rooms behind the left wall of some checkpoints.</summary>
public sealed class BonusRoomAssets
{
    /// <summary>Above the base of a checkpoint's chunk.</summary>
    private const float floor = 80;

    public readonly List<BonusRoomData> bonusRooms =
    [
        new(Level.BONUS_ROOM.FRUIT_MACHINE_ROOM, FruitMachineBonusRoom.Template,
            new(0, floor + FruitMachineBonusRoom.PlacedAboveFloor)),
        new(Level.BONUS_ROOM.VIP_ROOM, VIPBonusRoom.Template, new(0, floor)),
    ];

    public BonusRoomData? GetBonusRoomPrefab(Level.BONUS_ROOM type) => bonusRooms.Find(room => room.type == type);
}
