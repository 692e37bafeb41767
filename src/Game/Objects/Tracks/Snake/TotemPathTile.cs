namespace Plinder;

/// <summary>One cell of the snake's track: scenery, and the place that its parts step on.</summary>
public sealed class TotemPathTile : Component
{
    /// <summary>The same shapes and numbers as <see cref="CableTile.Orientation"/>.</summary>
    public enum Orientation
    {
        HORIZONTAL, VERTICAL,
        CORNER_UP_LEFT, CORNER_UP_RIGHT, CORNER_DOWN_LEFT, CORNER_DOWN_RIGHT,
        CORNER_LEFT_UP, CORNER_RIGHT_UP, CORNER_LEFT_DOWN, CORNER_RIGHT_DOWN,
        NONE
    }

    public PathCell parameters;

    public static readonly Template Template = new("totem_track", o => o
        .Add(new SpriteRenderer("snake.track", TilePath.Order))
        .Add(new TotemPathTile()));

    public void Init(PathCell cell)
    {
        parameters = cell;
        var picture = Get<SpriteRenderer>()!;
        picture.Name = cell.IsStart || cell.IsEnd ? "snake.track.end" : cell.IsCorner ? "snake.track.corner" : "snake.track";
        cell.Fit(picture);
    }

    public Vector2 GetPathPosition() => Position;
    public Directions.Direction GetPathDirection() => parameters.Out;
}
