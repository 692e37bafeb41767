namespace Plinder;

/// <summary>What a kind of room is made of, and where it hangs in its chunk.</summary>
public sealed record BonusRoomData(Level.BONUS_ROOM type, Template template, Vector2 initialPos);

/// <summary>The rooms behind the left wall of some checkpoints.</summary>
public sealed class BonusRoomAssets
{
    public readonly List<BonusRoomData> bonusRooms = [];

    public BonusRoomData? GetBonusRoomPrefab(Level.BONUS_ROOM type) => bonusRooms.Find(room => room.type == type);
}

public abstract class BonusRoomBase : Component
{
    public abstract void Init(TileMap chunk);
}

/// <summary>A piece of the left wall that makes way once there is a room behind it.</summary>
public abstract class BonusEntranceBase : Component
{
    public abstract void OpenForDoor();

    public static readonly Template[] Templates =
    [
        new("bonus_entrance_hide", o => Build(o, new BonusEntranceHide())),
        new("bonus_entrance_tile", o => Build(o, new BonusEntranceTile())),
    ];

    private static void Build(SceneObject o, BonusEntranceBase entrance)
    {
        SideWalls.Build(o, right: false);
        o.Add(entrance);
    }
}

/// <summary>Where the door will hang.</summary>
public sealed class BonusEntranceHide : BonusEntranceBase
{
    public override void OpenForDoor() => Object.Active = false;
}

/// <summary>Above and below the door: stays, and shows that the wall ends here.</summary>
public sealed class BonusEntranceTile : BonusEntranceBase
{
    public string replaceSprite = "door.frame";

    public override void OpenForDoor()
    {
        Get<SideWalls>()!.Visible = false;
        Object.Add(new SceneObject("frame").Add(new SpriteRenderer(replaceSprite, SideWalls.cellOrder)));
    }
}
