/*
 * Builds a cable's object tree, lays its tiles along a path and keeps the state of its current.
 * Started finds the path and gives each laid tile its cell and this line; a touched tile later
 * calls back through PlayerEnter. Stopping or turning the current goes from here to every tile,
 * which passes it on to its picture. The direction and the stopped flag live here, while each
 * piece keeps its own animation state.
 */
namespace Plinder;

/// <summary>
/// An electric cable along its chunk path. Whoever touches it runs through it as a spark, also through walls, until he
/// jumps out or its end throws him out. A <see cref="CableBattery"/> stops and reverses the current.
/// </summary>
public sealed partial class CableLine : Component
{
    public enum ElectricityDirection { NORMAL, INVERTED }

    private const int sparksInPool = 6;
    private static readonly Vector2[] testPath = [new(48, 272), new(48, 224), new(176, 224), new(176, 368)];

    public required SceneObject parentTransform;
    /// <summary>The carrier with all that it holds; on only during a ride.</summary>
    public required SceneObject movingPlayerTransform;
    public required SceneObject movingPlayerSpriteTrans;
    public required Animator movingPlayerSparkAnimator;
    public required ObjectPool sparkParticlePool;

    /// <summary>
    /// Filled in Started, in the order in which the path lays its cells. It stays empty when no
    /// path is found, and the loops over it then do nothing.
    /// </summary>
    public readonly List<CableTile> cableTiles = [];
    public ElectricityDirection electricityDirection;
    /// <summary>
    /// Set in Started once a path is found; GetSegmentNeighbour relies on it.
    /// </summary>
    private TilePath path = null!;
    private bool currentStopped;

    public static readonly Template Template = new("cable", o =>
    {
        var pool = new ObjectPool(SparkParticle.Template, sparksInPool) { thisObjectIsParent = true };
        // The sign of dirY alone picks the clip: 0 is level, above 0 up, below 0 down. No arrow
        // reads dirX, so it has to be declared by itself.
        var look = new Animator()
            .Clip("level", "cable.rider")
            .Clip("up", "cable.rider.up")
            .Clip("down", "cable.rider.down")
            .Go("*", "level", "dirY=0")
            .Go("*", "up", "dirY>0")
            .Go("*", "down", "dirY<0")
            .Declare("dirX");
        var cable = new CableLine
        {
            parentTransform = new SceneObject("pieces"),
            movingPlayerTransform = new SceneObject("carrier").Off(),
            movingPlayerSpriteTrans = new SceneObject("spark")
                .Add(new SpriteRenderer("cable.rider", order: 10))
                .Add(look)
                .Add(Peephole.Make(order: 9, new Mask(10, 10))),
            movingPlayerSparkAnimator = look,
            sparkParticlePool = pool,
        };
        // The carrier has its own trigger and body, so hazards meet the spark through
        // CableMovingPlayer, and the fruit getter travels along as its child.
        cable.movingPlayerTransform.In(Layers.IgnoreRaycast)
            .Add(new Body { Type = BodyType.Kinematic })
            .Add(new BoxCollider(6, 6) { IsTrigger = true })
            .Add(new CableMovingPlayer { cableLine = cable })
            .Add(cable.movingPlayerSpriteTrans)
            .Add(new SceneObject("fruit getter").In(Layers.fruitGetter)
                .Add(new CircleCollider(7) { IsTrigger = true })
                .Add(new FruitGetter()));
        o.Add(cable.parentTransform)
            .Add(cable.movingPlayerTransform)
            .Add(new SceneObject("sparks").Add(pool))
            .Add(new OnPath())
            .Add(cable);
    });

    /// <summary>
    /// The event is static and would keep a destroyed cable alive and called, hence the matching
    /// removal in Destroyed.
    /// </summary>
    protected override void Created() => Player.onRespawnEvent += Reset;
    protected override void Destroyed() => Player.onRespawnEvent -= Reset;

    protected override void Started()
    {
        if (TilePath.Of(Object, testPath) is not { } found) return;
        path = found;
        foreach (var (piece, cell) in path.Lay(CableTile.Template, Object, parentTransform))
        {
            cableTiles.Add(piece.Get<CableTile>()!);
            cableTiles[^1].Init(this, cell);
        }
    }

    /// <summary>Null beyond the ends of an open cable.</summary>
    public PathSegment? GetSegmentNeighbour(int pathSegmentIndex, PathSegment.NeighbourType neighbourType)
        => path.pathSegments.ElementAtOrDefault(path.GetNeighbourIndex(pathSegmentIndex, neighbourType));

    public PathSegment? GetSegmentNeighbour(PathSegment segment, PathSegment.NeighbourType neighbourType)
        => GetSegmentNeighbour(path.pathSegments.IndexOf(segment), neighbourType);

    // ---- the current

    public static ElectricityDirection GetOppositeElectricity(ElectricityDirection direction)
        => direction == ElectricityDirection.NORMAL ? ElectricityDirection.INVERTED : ElectricityDirection.NORMAL;

    public bool IsCurrentStopped() => currentStopped;

    /// <summary>A rider halts where he is.</summary>
    public void StopCurrent()
    {
        // The flag turns at once, but the tiles slow to rest over STOP_CURRENT_TIME.
        currentStopped = true;
        foreach (var tile in cableTiles) tile.StopCurrent();
    }

    /// <summary>Afterwards it flows, whether it stood or not.</summary>
    public void ToggleElectricityDirection()
    {
        electricityDirection = GetOppositeElectricity(electricityDirection);
        currentStopped = false;
        if (isPlayerInside) FaceAlongSegment();
        // Each tile flips its own animation value instead of reading electricityDirection. The
        // start piece runs at 1 while the others run at 0, so after a toggle it has 0 and they
        // have 1, and the whole cable still flows one way. The flip also brings a stopped tile
        // back to full speed.
        foreach (var tile in cableTiles) tile.ChangeElectricityDirection();
    }

    public void Reset()
    {
        // The tiles are not told here: each CableTileCollision hears the same respawn event and
        // resets itself.
        electricityDirection = ElectricityDirection.NORMAL;
        currentStopped = false;
    }
}
