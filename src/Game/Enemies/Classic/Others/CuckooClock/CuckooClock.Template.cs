/*
 * Builds walking and standing clocks, with the door on either side, through one factory. Make sets
 * the options and then calls Build, which joins body, roof and arm and adds the component itself.
 * The animators made here are driven through flags by the states and the arm's routines, so the
 * flag names have to match on both sides.
 */
namespace Plinder;

/// <summary>What the four clocks are made of.</summary>
public sealed partial class CuckooClock
{
    private const float Width = 16, Height = 24;
    private const int Links = 6;
    /// <summary>The top of the arm lies one cell above the floor, level with the tiles round it.</summary>
    private const float ArmHeight = TileMap.tileHeight - ClassicBodies.Feet;

    /// <summary>
    /// OpenDoor has to be cleared before CloseDoor is set, since the arrow from any clip to open
    /// holds as long as OpenDoor is true. The open clip stays through STAY_OPEN until CloseCuckoo
    /// sets CloseDoor. No arrow leads to dead, which is started by Play.
    /// </summary>
    public readonly Animator clockAnim = new Animator { KeepsState = true }
        .Clip("wait", "cuckoo.stand")
        .Clip("stand", "cuckoo.stand")
        .Clip("forwards", "cuckoo.walk")
        .Clip("backwards", "cuckoo.back")
        .Clip("open", "cuckoo.open")
        .Clip("close", "cuckoo.close")
        .Clip("dead", "cuckoo.dead")
        .Go("wait", "stand", "InitDone")
        .Go("stand", "forwards", "Move, WalkDirection>0")
        .Go("stand", "backwards", "Move, WalkDirection<0")
        .Go("forwards", "backwards", "WalkDirection<0")
        .Go("backwards", "forwards", "WalkDirection>0")
        .Go("*", "open", "OpenDoor")
        .Go("open", "close", "CloseDoor")
        .Go("close", "stand", "!CloseDoor");

    /// <summary>
    /// Each flag moves the bird on twice: OpenCuckoo sets Open for the dart and clears it for the
    /// call, FoldBird sets Close for the fold and CloseCuckoo clears it.
    /// </summary>
    public readonly Animator birdAnim = new Animator { KeepsState = true }
        .Clip("in", "cuckoo.nothing")
        .Clip("dart", "cuckoo.bird.dart")
        .Clip("call", "cuckoo.bird.call")
        .Clip("fold", "cuckoo.bird.fold")
        .Go("in", "dart", "Open")
        .Go("dart", "call", "!Open")
        .Go("call", "fold", "Close")
        .Go("fold", "in", "!Close");

    public readonly Animator keyAnim = new Animator { KeepsState = true }
        .Clip("wait", "cuckoo.key", loops: false)
        .Clip("turn", "cuckoo.key")
        .Go("wait", "turn", "InitDone");

    public static readonly Template[] Templates =
    [
        Make("CuckooClockRight", Directions.Direction.RIGHT, isStatic: false),
        Make("CuckooClockLeft", Directions.Direction.LEFT, isStatic: false),
        Make("CuckooClockStaticRight", Directions.Direction.RIGHT, isStatic: true),
        Make("CuckooClockStaticLeft", Directions.Direction.LEFT, isStatic: true),
    ];

    /// <summary>
    /// The initializer runs before Build, which needs facingDirection to mirror the parts by Side.
    /// </summary>
    private static Template Make(string name, Directions.Direction facing, bool isStatic) => new(name, o => new CuckooClock
    {
        facingDirection = facing,
        goingRight = facing == Directions.Direction.RIGHT,
        isStatic = isStatic,
        velocity = 18,
        useNewCollisionSystem = true,
        updateScaleWithDirection = false,
        autoRotate = false,
        killOnTouch = false,
    }.Build(o));

    private void Build(SceneObject o)
    {
        var body = new SpriteRenderer { Order = EnemyParts.BodyOrder };
        var key = new SpriteRenderer { Order = EnemyParts.BodyOrder - 1 };
        var looks = new SceneObject("looks") { LocalScale = new Vector2(Side, 1) }
            .Add(body)
            .Add(clockAnim)
            .Add(new SceneObject("key").At(-8, 5).Add(key).Add(keyAnim));
        // The box is 5 high with its middle 2.5 above the body's top, so it rests on it, and 14
        // wide, one unit short of each side.
        var roof = new SceneObject("roof")
            .Harmful()
            .In(Layers.deadly)
            .Add(new BoxCollider(Width - 2, 5, 0, Height - ClassicBodies.Feet + 2.5f) { IsTrigger = true });
        this.Indestructible();      // its arm may be the only way up
        o.Tagged("Default")
            .WithStandingBody(Width, Height)
            .Add(looks)
            .Add(roof)
            .Add(BuildArm())
            .Add(this)
            .Add(new EnemyAnimClips(body, key) { LargePuff = true, puffOffset = new Vector2(0, 6) });
    }

    private SceneObject BuildArm()
    {
        var arm = new SceneObject("links") { LocalScale = new Vector2(Side, 1) }.At(0, ArmHeight);
        // The links start at 8 - 12 = -4 and follow every 15 units up to 71, so the last ends at
        // 86. They are added nearest first, the order in which OpenCuckoo opens them.
        for (int i = 0; i < Links; i++)
            platformTiles.Add(CuckooTile.AddTo(arm, checkDistancePoint.X - WALL_DISTANCE_OFFSET + i * CuckooTile.SIZE));
        birdTranform.Harmful()
            .In(Layers.deadly)
            .Add(new SpriteRenderer { Order = EnemyParts.BodyOrder - 1 })
            .Add(birdAnim)
            .Add(new Body { Type = BodyType.Kinematic })
            .Add(colliderBird);
        // Lies from 4 - 15 = -11 to 4 as seen from the bird. GetBirdFinalWallPos stops the bird 4
        // short of the wall, so the far end of this link just meets it.
        finalBirdTile = CuckooTile.AddTo(birdTranform, -BIRD_FINAL_POS_OFFSET - CuckooTile.SIZE);
        return birdParent.Add(arm.Add(birdTranform));
    }
}
