namespace Plinder;

/// <summary>
/// What a pipe is made of. It covers its cell and those to the right and below; unturned, its mouth is on the left.
/// </summary>
public sealed partial class Pipe
{
    private const float half = 16, wall = 3, rampHeight = 2, lipSize = 0.5f;
    /// <summary>By so much of its length a ramp goes on into the floor.</summary>
    private const float sunkShare = 0.25f;
    /// <summary>The glass is a little further from the mouth than the middle is.</summary>
    private const float glassFromMiddle = 4;
    /// <summary>In front of the player, who slides away behind it.</summary>
    private const int sortingOrder = 11;

    public static readonly Template[] Templates =
    [
        .. Both("left", 0, "pipe.side"),
        .. Both("down", 90, "pipe.up"),
        .. Both("right", 180, "pipe.side"),
        .. Both("up", 270, "pipe.up"),
    ];

    private static Template[] Both(string mouth, float angle, string sprite) =>
    [
        new($"pipe_{mouth}", o => Build(o, angle, sprite, connected: true)),
        new($"pipe_barred_{mouth}", o => Build(o, angle, sprite + ".barred", connected: false)),
    ];

    private static void Build(SceneObject o, float angle, string sprite, bool connected)
    {
        const float inner = half - rampHeight;
        var middle = new Vector2(half, -half);
        var glass = HalvernUtils.RotateVec2(new(glassFromMiddle, 0), angle);
        var pipe = new Pipe
        {
            connected = connected,
            onConnectionComponent = connected ? new OnConnection() : null,
            // So far out that his jump from an upright pipe clears the rim.
            offset = new Vector2(-half - throatDepth, 0),
            warpAnim = new SceneObject("puff").At(-half, 0)
                .Add(new SpriteRenderer("pipe.puff", sortingOrder) { Visible = false })
                .Add(new AnimatedElement("pipe.puff") { started = false, disableOnFinish = true }),
            picture = new SpriteRenderer(sprite, sortingOrder) { FlipX = angle == 180, FlipY = angle == 90 },
            face = Peephole.Make(order: sortingOrder - 1, new Mask(12, 12)).At(glass).Off(),
            spriteMask = new SceneObject("mask").At(-2 * half, 0).Off().Add(new Mask(3 * half, 3 * half)),
            topBoxCollider = new BoxCollider(2 * half, wall, 0, half - wall / 2),
            bottomBoxCollider = new BoxCollider(2 * half, wall, 0, wall / 2 - half),
            topPolyCollider = new PolygonCollider(new(-half, half), new(0, inner), new(half, inner), new(half, half)),
            bottomPolyCollider = new PolygonCollider(new(-half, -half), new(half, -half), new(half, -inner), new(0, -inner)),
            lip = new BoxCollider(lipSize, lipSize, lipSize / 2 - half,
                (half - lipSize / 2) * (angle == 180 ? 1 : -1))
            { On = false },
        };
        // With a body, since he is set on the grid beside walls that have none. The ramps are no "Default": he would turn at
        // them.
        var walls = new SceneObject("walls").Tagged("Default").In(Layers.scenery)
            .Add(new Body { Type = BodyType.Still })
            .Add(pipe.topBoxCollider)
            .Add(pipe.bottomBoxCollider)
            .Add(pipe.lip)
            .Add(new PipeRim())
            .Add(connected ? new BoxCollider(half / 2, 2 * half, half * 3 / 4, 0) : new BoxCollider(2 * half, 2 * half))
            .Add(new SceneObject("ramps").In(Layers.scenery).Add(pipe.topPolyCollider).Add(pipe.bottomPolyCollider));
        o.Add(new SceneObject("pipe") { LocalAngle = angle }.At(middle).In(Layers.IgnoreRaycast)
                .Add(new BoxCollider(6, half, connected ? -3 : -half - 3, 0) { IsTrigger = true })
                .Add(walls)
                .Add(pipe.warpAnim)
                .Add(pipe.spriteMask)
                .Add(pipe))
            .Add(new SceneObject("picture").At(middle).Add(pipe.picture).Add(pipe.face));
        if (pipe.onConnectionComponent is { } connection) o.Add(connection);
    }
}
