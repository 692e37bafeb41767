namespace Plinder;

/// <summary>Whether fruit machines are open everywhere today.</summary>
public sealed partial class BonusRoomChecker
{
    public static BonusRoomChecker? instance;
    public bool bonusRoomAvail;
}
