namespace Plinder;

/// <summary>A pool that holds the player: he wades, sinks slowly and can jump at any time. Its path spans it from cell to cell.</summary>
public sealed class Mud : Component, IPathShaped
{
    private const float clear = 0.8f;

    public BoxCollider? bc;

    public static readonly Template Template = new("mud", o =>
    {
        var box = new BoxCollider(16, 16, 8, -8) { IsTrigger = true };
        o.Tagged("Mud").In(Layers.IgnoreRaycast).Add(box).Add(new OnPath()).Add(new Mud { bc = box });
    });

    public void TakePath(HalvernPath path) => initAndResizeCollider();

    public void initAndResizeCollider()
    {
        if (Get<OnPath>()?.path is not { segments: [var first, ..] }) return;
        if (bc == null) Object.Add(bc = new BoxCollider(16, 16));
        var way = first.b - first.a;
        bc.On = bc.IsTrigger = true;
        bc.Offset = way / 2 + new Vector2(8, -8);
        bc.Size = Vector2.Abs(way) + new Vector2(16);
    }

    /// <summary>In front of him, so that he is seen to stand in it.</summary>
    protected override void Started()
    {
        var (size, corner) = (bc!.Size, bc.Offset + new Vector2(-bc.Size.X, bc.Size.Y) / 2);
        Row("mud.top", corner, new Vector2(size.X / 16, 1));
        if (size.Y > 16) Row("mud.deep", corner - new Vector2(0, 16), new Vector2(size.X / 16, size.Y / 16 - 1));

        void Row(string sprite, Vector2 at, Vector2 tiles)
            => Object.Add(new SceneObject(sprite).At(at).Add(new SpriteRenderer(sprite, order: 11) { Tiles = tiles, Alpha = clear }).Add(new AnimatedElement(sprite)));
    }
}
