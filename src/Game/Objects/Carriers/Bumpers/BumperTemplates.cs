using static Plinder.BumperPart;
using static Plinder.CornerBumper;

namespace Plinder;

/// <summary>
/// The bumpers that chunks place, each from its cell to the right and down: bars of 3 x 1 and 1 x 3 cells, corners and round
/// ones of 2 x 2. They are no walls to slide down, and whatever is called "bumper..." never crushes.
/// </summary>
public static class BumperTemplates
{
    /// <summary>How far a side stands back at its ends, so that he meets one side at a time.</summary>
    private const float rim = 2;
    private const float roundRadius = 15;
    private static readonly Vector2 lying = new(48, 16), upright = new(16, 48), square = new(32, 32);

    public static readonly Template[] Templates =
    [
        new("bumper_bar", o => Bar(o, new BarBumper(), "bumper.bar", lying)),
        new("bumper_bar_upright", o => Bar(o, new BarBumper(), "bumper.upright", upright)),
        new("bumper_bar_old", o => Bar(o, new BumperBarOld(), "bumper.bar", lying)),
        new("bumper_corner_ne", o => Corner(o, new CornerBumper(), CornerType.ne)),
        new("bumper_corner_nw", o => Corner(o, new CornerBumper(), CornerType.nw)),
        new("bumper_corner_se", o => Corner(o, new CornerBumper(), CornerType.se)),
        new("bumper_corner_sw", o => Corner(o, new CornerBumper(), CornerType.sw)),
        new("bumper_corner_old_se", o => Corner(o, new BumperCornerOld(), CornerType.se)),
        new("bumper_corner_old_sw", o => Corner(o, new BumperCornerOld(), CornerType.sw)),
        new("bumper_round", o =>
        {
            var bumper = new CircleBumper();
            Mount(o, bumper, "bumper.round", square)
                .Add(new CircleCollider(roundRadius))
                .Add(new BumperPart { parentBumper = bumper });
        }),
        new("bumper_round_old", o => Mount(o, new BumperOld(), "bumper.strong", square).Add(new CircleCollider(roundRadius))),
    ];

    /// <summary>Puts the bumper and its picture in the middle of its cells.</summary>
    private static SceneObject Mount(SceneObject root, BaseBumper bumper, string sprite, Vector2 size)
    {
        bumper.sprites = new(new Look(sprite), new Look(sprite, 1));
        bumper.targetTweenTransform = new SceneObject("picture").Add(new SpriteRenderer(sprite, order: 4));
        var middle = new SceneObject("bumper").At(size.X / 2, -size.Y / 2).In(Layers.scenery)
            .Add(bumper.targetTweenTransform)
            .Add(bumper);
        root.Add(middle);
        return middle;
    }

    private static void Bar(SceneObject root, BarBumper bar, string sprite, Vector2 size)
    {
        Mount(root, bar, sprite, size);
        var inner = size - new Vector2(2 * rim);
        AddSide(bar, Side.top, new BoxCollider(inner.X, size.Y / 2, 0, size.Y / 4));
        AddSide(bar, Side.btm, new BoxCollider(inner.X, size.Y / 2, 0, -size.Y / 4));
        AddSide(bar, Side.left, new BoxCollider(rim, inner.Y, (rim - size.X) / 2, 0));
        AddSide(bar, Side.right, new BoxCollider(rim, inner.Y, (size.X - rim) / 2, 0));
    }

    /// <summary>With its right angle below, the slope throws him up and out. Upside down, the flat top does.</summary>
    private static void Corner(SceneObject root, CornerBumper corner, CornerType type)
    {
        corner._type = type;
        Mount(root, corner, "bumper.corner." + type, square);
        float x = type is CornerType.ne or CornerType.se ? 1 : -1;
        float y = type is CornerType.ne or CornerType.nw ? 1 : -1;
        float inner = square.X / 2 - rim, edge = inner + rim / 2;
        var outward = x > 0 ? Side.top_left : Side.top_right;

        Vector2[] slope = [new(x * inner, y * inner), new(-x * inner, y * inner), new(x * inner, -y * inner)];
        if (x != y) Array.Reverse(slope);       // counter-clockwise
        AddSide(corner, y < 0 ? outward : Side.btm, new PolygonCollider(slope));
        AddSide(corner, y < 0 ? Side.btm : outward, new BoxCollider(2 * inner - rim, rim, x * rim / 2, y * edge));
        AddSide(corner, x > 0 ? Side.right : Side.left, new BoxCollider(rim, 2 * inner - rim, x * edge, y * rim / 2));
    }

    private static void AddSide(BoxBumper bumper, Side side, Collider shape)
    {
        Component part = bumper is BumperBarOld or BumperCornerOld
            ? new BumperColliderOld { isBar = bumper is BumperBarOld, isCorner = bumper is BumperCornerOld }
            : new BumperPart { parentBumper = bumper, side = side };
        bumper.Object.Add(new SceneObject("bumper_" + BumperColliderOld.WordFor(side)).In(Layers.scenery).Add(shape).Add(part));
    }
}
