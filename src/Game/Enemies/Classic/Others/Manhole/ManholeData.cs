/*
 * Turns a facing into a flight diagonal and mirrors diagonals at a surface. A Direction is the
 * index of its vector in moveDirection, so both have to keep the same order.
 */
namespace Plinder;

/// <summary>The four diagonals on which a <see cref="ManholeShot"/> flies, and how they are reflected.</summary>
public static class ManholeData
{
    public enum Direction { LEFT_UP, RIGHT_UP, LEFT_DOWN, RIGHT_DOWN }

    public static readonly Vector2[] moveDirection = [new(-1, 1), new(1, 1), new(-1, -1), new(1, -1)];

    public static Vector2 GetNormalizedMoveDir(Direction direction) => moveDirection[(int)direction].Normalized();

    public static Direction GetManholeDirection(Directions.Direction facing)
        => facing == Directions.Direction.RIGHT ? Direction.RIGHT_UP : Direction.LEFT_UP;

    public static bool IsNormalVertical(Vector2 normal) => MathF.Abs(normal.Y) > MathF.Abs(normal.X);

    public static Direction GetReflectDirection(Direction direction, bool isNormalVertical)
    {
        // A floor's normal (0, 1) is vertical, so RIGHT_UP (1, 1) becomes (1, -1), found at index
        // 3, RIGHT_DOWN.
        var mirror = isNormalVertical ? new Vector2(1, -1) : new Vector2(-1, 1);
        return (Direction)Array.IndexOf(moveDirection, moveDirection[(int)direction] * mirror);
    }
}
