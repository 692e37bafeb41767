namespace Plinder;

/// <summary>Whether fruit machines are open everywhere today. The first one made stays for all scenes.</summary>
public sealed class BonusRoomChecker : Component
{
    public static BonusRoomChecker? instance;

    public bool bonusRoomAvail;

    protected override void Created()
    {
        if (instance.Exists()) Object.Destroy();
        else (instance, Object.Kept) = (this, true);
    }
}
