namespace Plinder;

/// <summary>The four ways on the grid, and none.</summary>
public static class Directions
{
    public enum Direction { NONE, UP, RIGHT, DOWN, LEFT }

    /// <summary>The sign that mirrors places, speeds and sprites by side.</summary>
    public static readonly float[] ORIENTATION_VALUE = [0, 1, 1, -1, -1];
    public static readonly Vector2[] VECTOR_VALUE = [new(0, 0), new(0, 1), new(1, 0), new(0, -1), new(-1, 0)];
    public static readonly Direction[] OPPOSITE_DIRECTIONS =
        [Direction.NONE, Direction.DOWN, Direction.LEFT, Direction.UP, Direction.RIGHT];

    public static readonly Direction[] HORIZONTAL_DIRECTIONS = [Direction.LEFT, Direction.RIGHT];
    public static readonly Direction[] VERTICAL_DIRECTIONS = [Direction.UP, Direction.DOWN];

    public static Direction GetOpposite(Direction direction) => OPPOSITE_DIRECTIONS[(int)direction];
    public static bool IsHorizontal(Direction direction) => direction is Direction.LEFT or Direction.RIGHT;
    public static bool IsVertical(Direction direction) => direction is Direction.UP or Direction.DOWN;
    public static float GetOrientationValue(Direction direction) => ORIENTATION_VALUE[(int)direction];
    public static Vector2 GetVectorValue(Direction direction) => VECTOR_VALUE[(int)direction];

    /// <summary>The turn that makes something drawn upright point this way.</summary>
    public static float GetAngleFromUp(Direction direction) => direction == Direction.NONE ? 0 : -90 * (direction - Direction.UP);

    /// <summary>The direction with exactly this vector, else none.</summary>
    public static Direction GetDirection(Vector2 vector) => (Direction)Math.Max(0, Array.IndexOf(VECTOR_VALUE, vector));

    public static Direction GetRandomHorizontalDirection() => Chance.Value > 0.5f ? Direction.LEFT : Direction.RIGHT;

    /// <summary>A tie goes to the vertical one; without a positive part the answer is left or down.</summary>
    public static Direction GetClosestDirectionFromVector(Vector2 v) =>
        1 - Math.Abs(v.X) < 1 - Math.Abs(v.Y)
            ? GetClosestHorizontalDirectionFromVector(v)
            : GetClosestVerticalDirectionFromVector(v);

    public static Direction GetClosestHorizontalDirectionFromVector(Vector2 v) => v.X > 0 ? Direction.RIGHT : Direction.LEFT;
    public static Direction GetClosestVerticalDirectionFromVector(Vector2 v) => v.Y > 0 ? Direction.UP : Direction.DOWN;

    public static CableTile.Orientation GetTileOrientation(Direction direction) =>
        IsVertical(direction) ? CableTile.Orientation.VERTICAL
        : IsHorizontal(direction) ? CableTile.Orientation.HORIZONTAL
        : CableTile.Orientation.NONE;

    public static TotemPathTile.Orientation GetTotemTileOrientation(Direction direction) =>
        (TotemPathTile.Orientation)GetTileOrientation(direction);
}
