namespace Plinder;

/// <summary>A cell of a <see cref="CrossExpander"/> that is no head: it ripples, and is as solid as a block.</summary>
public sealed class EelBodyPart : Component
{
    public required FrameAnimation ripple;
    private SpriteRenderer _sr = null!;

    public static SceneObject Make(string sprite, int order) => new SceneObject("eel body")
        .Tagged("Default")
        .In(Layers.scenery)
        .Add(new BoxCollider(TileMap.tileWidth, TileMap.tileHeight))
        .Add(new IgnoreSquashedDeath())
        .Add(new SpriteRenderer(sprite, order))
        .Add(new EelBodyPart { ripple = FrameAnimation.Of(sprite) });

    protected override void Created() => _sr = Get<SpriteRenderer>()!;
    protected override void PhysicsStep() => ripple.UpdateAnimation(_sr);
}
