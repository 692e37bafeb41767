namespace Plinder;

/// <summary>A room to the left of a checkpoint, one view wide.</summary>
public abstract class BonusRoomBase : Component
{
    /// <summary>A player right of this is back in the shaft.</summary>
    public const float ShaftEdge = 16;
    /// <summary>Drawing order of its back wall, so low that a whole machine before it is still behind the companions.</summary>
    public const int PictureOrder = -10;
    protected const float Middle = -width / 2;

    private const int width = 224, wall = 16, doorway = 64, brickTile = 32;
    /// <summary>So far above and below the room there is masonry: all that the camera can see from inside.</summary>
    private const int masonry = 320;

    public abstract void Init(TileMap _tileMap);

    /// <summary>Walls, door and the sign in the shaft. Its place is the floor's height, at the shaft's outer side.</summary>
    /// <param name="style">Of the sprites: STYLE.room, which shows walls and floor too, and STYLE.sign.</param>
    protected static SceneObject Hall(string style, float height, BonusRoomDoor door)
    {
        var bricks = new SpriteRenderer("bonus.bricks", PictureOrder - 1)
        {
            Tiles = new Vector2(width, height + 2 * masonry) / brickTile,
        };
        return new SceneObject("hall")
            .Add(UnseenWall.Make(-width, -wall, width, wall))
            .Add(UnseenWall.Make(-width, height, width, wall))
            .Add(UnseenWall.Make(-width, 0, wall, height))
            .Add(UnseenWall.Make(-wall, doorway, wall, height - doorway))
            .Add(new SceneObject("masonry").At(-width, height + masonry).Add(bricks))
            .Add(new SceneObject("room").At(-width, height + wall).Add(new SpriteRenderer(style + ".room", PictureOrder)))
            .Add(new SceneObject("doorway").At(-wall, doorway).Add(new SpriteRenderer("bonus.doorway", order: 1)))
            // Here runs no floor of a flag room, whose gap it would hide, or which would hide the sign.
            .Add(Animated(style + ".sign", ShaftEdge, doorway + 5, order: 1))
            .Add(new SceneObject("door").At(0, doorway).Add(door));
    }

    protected static SceneObject Animated(string sprite, float x, float y, int order) => new SceneObject(sprite).At(x, y)
        .Add(new SpriteRenderer(sprite, order))
        .Add(new AnimatedElement(sprite));
}
