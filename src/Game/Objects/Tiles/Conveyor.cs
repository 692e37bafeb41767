namespace Plinder;

/// <summary>A belt: who runs with it runs half as fast again, who runs against it half as fast.</summary>
public sealed class Conveyor : Component
{
    private const int pace = 20;        // drawings a second

    public bool right;

    public static readonly Template[] Templates = [Make("conveyor_right", right: true), Make("conveyor_left", right: false)];

    // The tile carries everybody; the belt on it is felt by heels only, and not from the side.
    private static Template Make(string name, bool right) => new(name, o => o
        .Tagged("Default").In(Layers.scenery)
        .Add(new TerrainRenderer { Name = right ? "conveyor.right" : "conveyor.left", Order = 2 })
        .Add(new JoinsNeighbours())
        .Add(TileMap.CellBox())
        .Add(new SceneObject("belt").In(Layers.conveyor)
            .Add(new BoxCollider(16, 4, 8, -2) { IsTrigger = true })
            .Add(new Conveyor { right = right })));

    protected override void PhysicsStep()
    {
        if (Player.instance is not { } player) return;
        if (!Scene.Physics.Touches(Get<BoxCollider>()!, Layers.Mask(Layers.heels))) return;
        player.quickened = player.currentHorizontalVelocity > 0 == right;
        player.slowed = !player.quickened;
    }

    protected override void FrameStep() => Object.Parent!.Get<TerrainRenderer>()!.Drawing = (int)(Clock.Game * pace);
}
