using static Plinder.Directions;

namespace Plinder;

/// <summary>
/// The flowers that chunks place, named for the way they face. Each stands in a free cell, rooted in the one behind.
/// </summary>
public static class WallFlowerTemplates
{
    /// <summary>Across its face, from left to right; it is half a cell wider than its own.</summary>
    private static readonly float[] feelers = [-10, -5, 0, 5, 10];
    private const float feelerHeight = -7;

    public static readonly Template[] Templates =
    [
        new("wall_flower_up", o => Friendly(o, Direction.UP)),
        new("wall_flower_right", o => Friendly(o, Direction.RIGHT)),
        new("wall_flower_down", o => Friendly(o, Direction.DOWN)),
        new("wall_flower_left", o => Friendly(o, Direction.LEFT)),
        new("wall_flower_evil_up", o => Evil(o, Direction.UP)),
        new("wall_flower_evil_right", o => Evil(o, Direction.RIGHT)),
        new("wall_flower_evil_down", o => Evil(o, Direction.DOWN)),
        new("wall_flower_evil_left", o => Evil(o, Direction.LEFT)),
    ];

    private static void Friendly(SceneObject root, Direction direction)
        => Plant(root, new WallFlower(), direction, "flower", "Spring");

    private static void Evil(SceneObject root, Direction direction)
    {
        // A hair off the ground: a shield may get him out again.
        var mouth = new SceneObject("mouth").At(0, 0.5f);
        Plant(root, new WallFlowerEvil { playerEatParent = mouth }, direction, "flower.evil", "Eat").Add(mouth);
    }

    private static SceneObject Plant(SceneObject root, WallFlowerBase flower, Direction direction, string sprite, string action)
    {
        var plant = new SceneObject("flower") { LocalAngle = GetAngleFromUp(direction) }.At(TileMap.CellMiddle);
        // A ceiling flower is the floor's turned over, not round: left stays left.
        if (direction == Direction.DOWN) plant.LocalScale = new Vector2(-1, 1);
        flower.direction = direction;
        flower.parentTransform = plant;
        flower.checkPlayerRaysOrigin = [.. feelers.Select(x => new SceneObject("feeler").At(x, feelerHeight))];
        flower.mainAnim = new Animator()
            .Clip("idle", sprite + ".idle")
            .Clip("stomp", sprite + ".stomp")
            .Clip("act", sprite + ".act")
            .Clip("retract", sprite + ".retract")
            .Go("*", "stomp", "Stomp")
            .Go("*", "act", action)
            .Go("*", "retract", "Retract")
            .Go("*", "idle", $"!Stomp, !{action}, !Retract");
        foreach (var feeler in flower.checkPlayerRaysOrigin) plant.Add(feeler);
        root.Add(plant
            .Add(new SpriteRenderer(sprite + ".idle", order: 4))
            .Add(flower.mainAnim)
            .Add(flower));
        return plant;
    }
}
