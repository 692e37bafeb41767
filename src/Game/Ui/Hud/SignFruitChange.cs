namespace Plinder;

/// <summary>Makes a sign show the kind of fruit that the player picked up last.</summary>
public sealed class SignFruitChange : Component
{
    public Look[] fruitSprites = [.. FruitBase.Kinds.Select(kind => new Look("fruit." + kind))];
    private int lastFruitID = -1;

    protected override void FrameStep()
    {
        if (Player.instance is not { } player || player.lastFruitID == lastFruitID) return;
        lastFruitID = player.lastFruitID;
        Get<SpriteRenderer>()!.Show(fruitSprites[lastFruitID]);
    }
}
