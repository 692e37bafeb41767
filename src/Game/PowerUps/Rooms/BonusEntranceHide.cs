namespace Plinder;

/// <summary>The wall where the door will hang.</summary>
public sealed class BonusEntranceHide : BonusEntranceBase
{
    public override void OpenForDoor() => Object.Active = false;
}
