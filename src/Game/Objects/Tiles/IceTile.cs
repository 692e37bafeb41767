namespace Plinder;

/// <summary>Ice: the player slides on it and up along it. It glints now and then, and when he touches it.</summary>
public sealed class IceTile : FlashingTile
{
    public static readonly Template Template = new("ice", o =>
    {
        var glint = new SpriteRenderer("ice.glint", order: 3);
        o.Tagged("Default").In(Layers.scenery)
            .Add(new TerrainRenderer { Name = "ice", Order = 2 })
            .Add(new JoinsNeighbours())
            .Add(TileMap.CellBox())
            .Add(new SceneObject("glint").At(TileMap.CellMiddle).Add(glint))
            .Add(new IceTile { _sr = glint, sprites = Look.All("ice.glint") });
    });

    protected override void FrameStep()
    {
        if (!_animating && IsPlayerNear()) Flash();
        if (_animating) animateSprites();
        else if ((_timeLoop -= Clock.Step) < 0) Flash();
    }
}
