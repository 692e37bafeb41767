namespace Plinder;

/// <summary>
/// A cell of a <see cref="CrossExpander"/> that is no head: it ripples, and is as solid as a block. It crushes nobody, so one
/// that comes on round the player turns solid only when he has left it.
/// </summary>
public sealed class EelBodyPart : Component
{
    /// <summary>Half of a cell without its rim, from which he is simply pushed off.</summary>
    private const float core = 6;

    public required FrameAnimation ripple;
    private SpriteRenderer _sr = null!;
    private BoxCollider box = null!;

    public static SceneObject Make(string sprite, int order) => new SceneObject("eel body")
        .Tagged("Default")
        .In(Layers.scenery)
        .Add(new BoxCollider(TileMap.tileWidth, TileMap.tileHeight))
        .Add(new IgnoreSquashedDeath())
        .Add(new SpriteRenderer(sprite, order))
        .Add(new EelBodyPart { ripple = FrameAnimation.Of(sprite) });

    public static bool IsPlayerIn(Vector2 cellMiddle)
    {
        if (Player.instance is not { } player) return false;
        var gap = Vector2.Abs(player.Position - cellMiddle) - player.deathCollider.Size / 2;
        return gap.X < core && gap.Y < core;
    }

    protected override void Created()
    {
        _sr = Get<SpriteRenderer>()!;
        box = Get<BoxCollider>()!;
    }

    protected override void Enabled() => box.On = !IsPlayerIn(Position);

    protected override void PhysicsStep()
    {
        ripple.UpdateAnimation(_sr);
        if (!box.On) box.On = !IsPlayerIn(Position);
    }
}
