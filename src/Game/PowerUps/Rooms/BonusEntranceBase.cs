namespace Plinder;

/// <summary>A piece of the left wall that makes way once there is a room behind it.</summary>
public abstract class BonusEntranceBase : Component
{
    public static readonly Template[] Templates =
    [
        new("bonus_entrance_hide", o => Build(o, new BonusEntranceHide())),
        new("bonus_entrance_tile", o => Build(o, new BonusEntranceTile())),
    ];

    public abstract void OpenForDoor();

    private static void Build(SceneObject o, BonusEntranceBase entrance)
    {
        SideWalls.Build(o, right: false);
        o.Add(entrance);
    }
}
