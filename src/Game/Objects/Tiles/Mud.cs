namespace Plinder;

/// <summary>
/// A pool that holds the player: he wades, sinks slowly and can jump at any time. Its path spans it from cell to cell.
/// </summary>
public sealed class Mud : Component, IPathShaped
{
    private const float clear = 0.7f;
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

    /// <summary>In front of him, so that he is seen to stand in it.</summary>
    protected override void Started()
    {
        var size = bc!.Size;
        Object.Add(new SceneObject("pool").At(bc.Offset + new Vector2(-size.X, size.Y) / 2)
            .Add(new TerrainField("mud", (int)size.X / 16, (int)size.Y / 16, order: 11, clear, pace)));
    }
}
