namespace Plinder;

/// <summary>The wall above and below the door: it stays, and shows that the wall ends here.</summary>
public sealed class BonusEntranceTile : BonusEntranceBase
{
    public string replaceSprite = "bonus.frame";

    public override void OpenForDoor()
    {
        Get<SideWalls>()!.Visible = false;
        Object.Add(new SceneObject("frame").Add(new SpriteRenderer(replaceSprite, SideWalls.cellOrder)));
    }
}
