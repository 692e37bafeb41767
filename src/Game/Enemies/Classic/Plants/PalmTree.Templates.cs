/*
 * Builds the scene objects of the three palms. Each template hands Build a PalmTree with its own
 * numbers, and Build, Segment and Crown make the parts and store them in the tree's fields, where
 * the states and routines find them. initialHeight has to be set before Build, since it decides
 * which segments are on and where the crown sits. The three animator methods tie the flags that
 * the states raise to clips.
 */
namespace Plinder;

/// <summary>The three palms. Nothing fells them, since a piece may have no other way up.</summary>
public sealed partial class PalmTree
{
    /// <summary>Where the trunk begins, above the origin; and how far the leaves carry above its end.</summary>
    private const float TrunkFoot = 8, CrownHeight = 12;
    private const float NutX = 12, NutY = -3;
    /// <summary>
    /// The trunk is drawn one order below the leaves. Four coconuts make two volleys of two.
    /// </summary>
    private const int TrunkOrder = EnemyParts.BodyOrder - 1, Coconuts = 4;

    /// <summary>Its crown is 3 rows up, and 6 after a landing.</summary>
    public static readonly Template Small = new("PalmTreeSmall", o => Build(o, "palm.small", crownWidth: 36, segments: 4,
        new PalmTree { initialHeight = 1, velocity = 26, growDownTime = 5 }));

    /// <summary>5 rows, and 8 after a landing.</summary>
    public static readonly Template Big = new("PalmTreeBig", o => Build(o, "palm.big", crownWidth: 42, segments: 6,
        new PalmTree { initialHeight = 3, velocity = 22, growDownTime = 6 }));

    /// <summary>6 rows, 9 after one landing and 12 after two.</summary>
    public static readonly Template Biggest = new("PalmTreeBiggest", o => Build(o, "palm.biggest", crownWidth: 48, segments: 10,
        new PalmTree { initialHeight = 4, velocity = 18, growDownTime = 8, topMoveDownTime = 0.9f }));

    /// <summary>
    /// The room to grow is segments less initialHeight: 4 - 1 and 6 - 3 allow one landing, 10 - 4
    /// allows two.
    /// </summary>
    private static void Build(SceneObject o, string sprites, float crownWidth, int segments, PalmTree tree)
    {
        tree.Indestructible();
        tree.canBeDisabled = true;
        tree.shouldJumpOffCliffs = false;
        tree.halfWidth = 12;
        tree.baseAnim = BaseAnimator();
        tree.coconutPool = new ObjectPool(Coconut.Template, Coconuts) { customParentName = "Coconuts" };
        tree.initialFloorPoint = Point(o, "floor point", 0, MIN_FLOOR_RAY_DISTANCE - FootReach + 0.2f);
        // The rays that look for the player thus end at the same point that KeepToFloor works
        // with.
        tree.playerDetectionBottomPoint = tree.initialFloorPoint;
        o.WithStandingBody(width: 16, height: 16)
            .Add(tree)
            .Add(tree.baseAnim)
            .Add(tree.coconutPool);
        // In rising order, because growth uses the index in palmSegments as the height.
        for (int i = 0; i < segments; i++) o.Add(Segment(tree, i));
        o.Add(Crown(tree, sprites, crownWidth));
        // Comes after the segments and the crown, so that their renderers are there to be
        // collected; those of segments that are still off count too.
        o.Add(new EnemyAnimClips([.. o.GetAll<SpriteRenderer>(alsoInactive: true)])
        {
            LargePuff = true,
            puffOffset = new(0, TrunkFoot),
        });
    }

    /// <summary>
    /// An empty child that marks a place and moves with its parent: the nuts and the top point rise
    /// with the crown, the floor point stays with the foot.
    /// </summary>
    private static SceneObject Point(SceneObject parent, string name, float x, float y)
    {
        var point = new SceneObject(name).At(x, y);
        parent.Add(point);
        return point;
    }

    /// <summary>
    /// Its origin lies 1 below its foot: it must not be above the crown in the moment in which it begins to grow.
    /// </summary>
    private static SceneObject Segment(PalmTree tree, int index)
    {
        var segment = new PalmSegment();
        tree.palmSegments.Add(segment);
        // For Small only index 0 is on. Index 1 lies at 8 + 16 - 1 = 23, just under the crown at
        // 24.
        return new SceneObject("PalmSegment") { Active = index < tree.initialHeight }
            .At(0, TrunkFoot + index * PalmSegment.HEIGHT_SIZE - 1)
            .Add(new SpriteRenderer("palm.trunk", TrunkOrder))
            .Add(new Animator { KeepsState = true }
                .Clip("rest", "palm.trunk")
                .Clip("grow", "palm.trunk.grow")
                .Go("rest", "grow", "GrowUp")
                .Go("grow", "rest", "!GrowUp")
                .Declare("GrowDown"))
            .Add(segment);
    }

    /// <summary>It has a body of its own, or a landing on it would count as a touch of the thorny foot.</summary>
    private static SceneObject Crown(PalmTree tree, string sprites, float width)
    {
        var crown = tree.palmTop = new SceneObject("PalmTop").At(0, TrunkFoot + tree.initialHeight * PalmSegment.HEIGHT_SIZE);
        tree.topAnim = CrownAnimator(sprites);
        tree.flowerAnim = FlowerAnimator();
        tree.squashCollider = new BoxCollider(width - 8, 8, 0, CrownHeight - 5) { On = false };
        tree.topPoint = Point(crown, "top point", 0, CrownHeight / 2);
        // Left first, then right; DropVolley picks the nut to flip by this index.
        tree.coconutSpawnPoints = [Point(crown, "nut", -NutX, NutY), Point(crown, "nut", NutX, NutY)];
        // The leaves are a child of their own so that PunchTop can shake them, flower and all,
        // without moving the colliders.
        tree.palmTopSprite = new SceneObject("leaves")
            .Add(new SpriteRenderer(sprites, EnemyParts.BodyOrder))
            .Add(tree.topAnim)
            .Add(new SceneObject("flower")
                .At(0, CrownHeight)
                .Add(new SpriteRenderer("palm.flower.bud", EnemyParts.ShotOrder))
                .Add(tree.flowerAnim));
        return crown
            .Tagged("Cloud")
            .In(Layers.walkableEnemy)
            .Add(new Body { Type = BodyType.Kinematic })
            .Add(new BoxCollider(width, 6, 0, CrownHeight - 3) { OneWay = true })
            .Add(tree.squashCollider)
            .Add(new PalmTop { palmTree = tree })
            .Add(tree.palmTopSprite);
    }

    /// <summary>
    /// The strain begins only from stand; leaving WALK raises Stop, which brings the walk there
    /// first.
    /// </summary>
    private static Animator BaseAnimator() => new Animator { KeepsState = true }
        .Clip("stand", "palm.foot")
        .Clip("walk", "palm.foot.walk")
        .Clip("strain", "palm.foot.strain")
        .Clip("dead", "palm.foot.dead")
        .Go("stand", "walk", "InitDone, !Stop")
        .Go("stand", "strain", "Poop")
        .Go("walk", "stand", "Stop")
        .Go("strain", "stand", "!Poop")
        .Go("*", "dead", "Death");

    /// <summary>
    /// Each clip but rest starts from rest and goes back there when its flag drops, so a flag left
    /// up keeps the others from starting.
    /// </summary>
    private static Animator CrownAnimator(string sprites) => new Animator { KeepsState = true }
        .Clip("rest", sprites)
        .Clip("sway", sprites + ".sway")
        .Clip("rise", sprites + ".rise")
        .Clip("sink", sprites + ".sink")
        .Clip("drop", sprites + ".drop")
        .Clip("regrow", sprites + ".regrow")
        .Go("rest", "sway", "InitDone, Move")
        .Go("rest", "rise", "GrowUp")
        .Go("rest", "sink", "GrowDown")
        .Go("rest", "drop", "CoconutFall")
        .Go("rest", "regrow", "CoconutGrow")
        .Go("sway", "rest", "!Move")
        .Go("rise", "rest", "!GrowUp")
        .Go("sink", "rest", "!GrowDown")
        .Go("drop", "rest", "!CoconutFall")
        .Go("regrow", "rest", "!CoconutGrow");

    /// <summary>
    /// Hide closes it from any clip, and has to drop before the bud can return; open lasts while
    /// Grow is up.
    /// </summary>
    private static Animator FlowerAnimator() => new Animator { KeepsState = true }
        .Clip("bud", "palm.flower.bud")
        .Clip("open", "palm.flower.open")
        .Clip("bloom", "palm.flower")
        .Clip("nod", "palm.flower.nod")
        .Clip("close", "palm.flower.close")
        .Go("bud", "open", "Grow")
        .Go("open", "bloom", "!Grow")
        .Go("bloom", "nod", "Move, !Stop")
        .Go("nod", "bloom", "Stop")
        .Go("close", "bud", "!Hide")
        .Go("*", "close", "Hide");
}
