namespace Plinder;

/// <summary>A saw that rides its path and rings at each corner. One that runs in a wall brings its own piece of wall.</summary>
public sealed class SawBlade : Component
{
    public Vector2 offset;
    /// <summary>Puts a wall tile under itself; the special one is the other of the two.</summary>
    public bool edgeTile, specialEdgeTile;
    private int segmentIndex;

    public static readonly Template[] Templates =
    [
        Make("saw", edge: false, special: false),
        Make("saw_edge", edge: true, special: false),
        Make("saw_edge_special", edge: true, special: true),
        Mount("generic_06"), Mount("generic_07"),
    ];

    // In a wall only the rim is free, so it is wider there. It runs in front of the wall, to be seen whole.
    private static Template Make(string name, bool edge, bool special) => new(name, o =>
    {
        var sprite = edge ? "saw.wide" : "saw.spin";
        o.Tagged("Spike").In(Layers.deadly)
            .Add(new CircleCollider(edge ? 13 : 9, 8, -8) { IsTrigger = true })
            .Add(new SceneObject("picture").At(TileMap.CellMiddle)
                .Add(new SpriteRenderer(sprite, order: 5))
                .Add(new AnimatedElement(sprite)))
            .Add(new OnPath())
            .Add(new SawBlade { edgeTile = edge, specialEdgeTile = special });
    });

    private static Template Mount(string name) => new(name, o => o
        .Tagged("Default").In(Layers.scenery)
        .Add(TileMap.CellBox())
        .Add(new SceneObject("picture").At(TileMap.CellMiddle)
            .Add(new SpriteRenderer(name == "generic_07" ? "saw.mount.marked" : "saw.mount", order: 4))));

    protected override void Started()
    {
        if (edgeTile)
        {
            Template.Named(specialEdgeTile ? "generic_07" : "generic_06")!.Copy(
                Object.Parent, Object.LocalPosition, Object.LocalAngle);
        }
    }

    protected override void PhysicsStep()
    {
        if (OnPath.PlaceOf(Object) is not { } place) return;
        Object.LocalPosition = place + offset;
        int segment = Get<OnPath>()!.path!.currentSegmentIndex;
        if (segment != segmentIndex) SoundManager.instance.playSoundInRange("sawblade", Position);
        segmentIndex = segment;
    }
}
