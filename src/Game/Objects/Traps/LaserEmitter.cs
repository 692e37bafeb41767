namespace Plinder;

/// <summary>
/// A block that charges for three and a half seconds and then sends a deadly beam to the next wall. Side by side, an edge,
/// any number of middles and the other edge make one broad beam.
/// </summary>
public sealed class LaserEmitter() : SteppedPictures(fps: 15)
{
    /// <summary>Left and right as seen along the beam.</summary>
    public enum emitterType { leftEdge, rightEdge, mid }

    private const int aimingFrame = 36, firingFrame = 52, repeatFrame = 54;
    private const float Cell = TileMap.tileWidth, reach = 400, screenMargin = 512;
    private const string Prefix = "laser_emitter_";

    public Template LaserPF = LaserEmitterLaser.Template;
    public uint mask = Layers.Mask(Layers.scenery);
    public uint playerMask = Layers.Mask(Layers.death);
    public bool isFiring;
    public Vector2 dir;
    public emitterType _type;
    public float _laserLifeTime = 2.5f;
    public readonly List<SceneObject> _laserTiles = [];
    private int _numTiles;
    private float _laserTime;
    private readonly List<Collider> found = [];
    /// <summary>Dashes along the way of the beam, shown while sparks gather.</summary>
    private readonly SceneObject aim = new SceneObject("aim").Off();

    /// <summary>By the number in the name, from 1. Each three run from top to bottom, or from left to right.</summary>
    private static readonly (Vector2 Way, emitterType Type)[] variants =
    [
        (new(1, 0), emitterType.leftEdge), (new(1, 0), emitterType.mid), (new(1, 0), emitterType.rightEdge),
        (new(0, -1), emitterType.rightEdge), (new(0, -1), emitterType.mid), (new(0, -1), emitterType.leftEdge),
        (new(-1, 0), emitterType.rightEdge), (new(-1, 0), emitterType.mid), (new(-1, 0), emitterType.leftEdge),
        (new(0, 1), emitterType.leftEdge), (new(0, 1), emitterType.mid), (new(0, 1), emitterType.rightEdge),
    ];

    public static readonly Template[] Templates =
    [
        .. variants.Select((variant, i) => Make(Prefix + (i + 1), variant.Way, variant.Type)),
    ];

    private static Template Make(string name, Vector2 way, emitterType type) => new(name, o =>
    {
        var sprite = type == emitterType.mid ? "emitter.mid" : "emitter.edge";
        var renderer = new SpriteRenderer(sprite, order: 4) { FlipY = type == emitterType.leftEdge };
        var picture = new SceneObject("picture") { LocalAngle = way.X < 0 ? 180 : 90 * way.Y };
        o.Tagged("Default").In(Layers.scenery)
            .Add(TileMap.CellBox())
            .Add(picture.At(TileMap.CellMiddle).Add(renderer))
            .Add(new LaserEmitter { sprites = Look.All(sprite), _sr = renderer });
    });

    protected override void Started()
    {
        base.Started();
        // From the highest number down: the name of the eleventh contains that of the first.
        for (int number = variants.Length; number > 0 && dir == default; number--)
            if (Object.Name.Contains(Prefix + number)) (dir, _type) = variants[number - 1];
        createLaserTiles();
    }

    public void createLaserTiles()
    {
        var hit = Scene.Physics.Ray(Position + TileMap.CellMiddle + Cell * dir, dir, reach, mask);
        _numTiles = (int)MathF.Ceiling(hit.Distance / Cell);
        var (angle, scale, shift) = TileStyle();
        Object.Add(aim);
        for (int i = 1; i <= _numTiles; i++)
        {
            var corner = Position + Cell * i * dir;
            var tile = LaserPF.CopyInWorld(Object, corner + shift, angle);
            tile.LocalScale = scale;
            var laser = tile.Get<LaserEmitterLaser>()!;
            laser.setDetectionPoint(corner);
            laser.setUp(TypeOfTile(i), this);
            laser.deactivate();
            _laserTiles.Add(tile);
            aim.Add(new SceneObject("dashes") { LocalAngle = 90 * dir.Y }.At(TileMap.CellMiddle + Cell * i * dir)
                .Add(new SpriteRenderer("emitter.aim", order: 4))
                .Add(new AnimatedElement("emitter.aim")));
        }
    }

    /// <summary>
    /// A tile is drawn as the right edge of a beam that goes right. The shift brings a turned one back into its cell.
    /// </summary>
    private (float Angle, Vector2 Scale, Vector2 Shift) TileStyle() => (_type, dir.X, dir.Y) switch
    {
        (emitterType.leftEdge, 1, 0) => (0, new(1, -1), new(0, -Cell)),
        (emitterType.leftEdge, -1, 0) => (0, new(-1, 1), new(Cell, 0)),
        (emitterType.leftEdge, 0, -1) => (90, new(-1, 1), Vector2.Zero),
        (emitterType.leftEdge, 0, 1) => (-90, new(-1, 1), new(Cell, -Cell)),
        (emitterType.rightEdge, -1, 0) => (0, new(-1, -1), new(Cell, -Cell)),
        (emitterType.rightEdge, 0, -1) => (-90, Vector2.One, new(Cell, 0)),
        (emitterType.rightEdge, 0, 1) => (90, Vector2.One, new(0, -Cell)),
        _ => (0, Vector2.One, Vector2.Zero),
    };

    private LaserEmitterLaser.laserType TypeOfTile(int number)
        => _type == emitterType.mid ? LaserEmitterLaser.laserType.mid
            : number == 1 ? LaserEmitterLaser.laserType.edgeStart
            : number == _numTiles ? LaserEmitterLaser.laserType.edgeEnd
            : LaserEmitterLaser.laserType.edgeMid;

    protected override void PhysicsStep()
    {
        animateSprites();
        if (!isFiring) return;
        _laserTime -= Clock.Step;
        playerDetect();
    }

    public void animateSprites()
    {
        bool charged = _index >= firingFrame;
        if (!StepFrames()) return;
        if (!charged && _index >= firingFrame) fireLaser();
        if (_index >= sprites.Length)
        {
            isFiring = _laserTime > 0;
            _index = isFiring ? repeatFrame : 0;
        }
        aim.Active = _index is >= aimingFrame and < firingFrame;
        ShowFrame();
    }

    public void fireLaser()
    {
        if (isFiring) return;
        SoundManager.instance.playSoundInRange("laserwall", Position);
        isFiring = true;
        _laserTime = _laserLifeTime;
        foreach (var tile in _laserTiles) tile.Get<LaserEmitterLaser>()!.activate();
    }

    /// <summary>Where the beam kills: all its length, and a little less than its breadth.</summary>
    public Area DeadlyArea()
    {
        const float near = 1, far = 14;
        var (x, y, length) = (Position.X, Position.Y, Cell * _numTiles);
        return dir switch
        {
            { X: > 0 } => new Area(x + Cell, y - far, x + Cell + length, y - near),
            { X: < 0 } => new Area(x - length, y - far, x, y - near),
            { Y: > 0 } => new Area(x + near, y, x + far, y + length),
            _ => new Area(x + near, y - Cell - length, x + far, y - Cell),
        };
    }

    public void playerDetect()
    {
        var area = DeadlyArea();
        Scene.Physics.Box(area.Middle, area.Size, found, playerMask);
        if (!found.Exists(static met => met.Tag == "Player") || Player.instance is not { } player) return;
        player.TemporaryEndGrapplingHook(shouldDropDown: true);
        player.StartDeath(forceDeath: false);
    }

    public bool isOnScreen() => IsNearView(Object, screenMargin);

    internal static bool IsNearView(SceneObject item, float margin)
        => item.Scene.Drawing.MainCamera is { } camera
            && MathF.Abs(item.Position.Y - camera.Position.Y) < camera.HalfHeight + margin;
}
