namespace Plinder;

/// <summary>
/// A pool that holds the player: he wades, sinks slowly and can jump at any time. Its path spans it from cell to cell.
/// </summary>
public sealed class Mud : Component, IPathShaped
{
    /// <summary>One behind all that lies in it, and a thin one before him, so that he is seen to stand in it.</summary>
    private static readonly (int Order, float Alpha)[] layers = [(-10, 0.6f), (11, 0.3f)];
    private const int pace = 5;

    public BoxCollider? bc;

    public static readonly Template Template = new("mud", o =>
    {
        var box = TileMap.CellBox(trigger: true);
        o.Tagged("Mud").In(Layers.IgnoreRaycast)
            .Add(box)
            .Add(new OnPath())
            .Add(new Mud { bc = box });
    });

    public void TakePath(HalvernPath path) => initAndResizeCollider();

    public void initAndResizeCollider()
    {
        if (Get<OnPath>()?.path is not { segments: [var first, ..] }) return;
        if (bc == null) Object.Add(bc = new BoxCollider(16, 16));
        var way = first.b - first.a;
        bc.On = bc.IsTrigger = true;
        bc.Offset = way / 2 + TileMap.CellMiddle;
        bc.Size = Vector2.Abs(way) + new Vector2(16);
    }

    protected override void Started()
    {
        var size = bc!.Size;
        foreach (var (order, alpha) in layers)
            Object.Add(new SceneObject("pool").At(bc.Offset + new Vector2(-size.X, size.Y) / 2)
                .Add(new TerrainField("mud", (int)size.X / 16, (int)size.Y / 16, order, alpha, pace)));
    }
}
