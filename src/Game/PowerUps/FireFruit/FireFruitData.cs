namespace Plinder;

/// <summary>Where a fire fruit flies and looks, by <see cref="Player.Direction"/>.</summary>
public static class FireFruitData
{
    private static readonly Vector2[] dirVector = [new(-1, 0), new(1, 0), new(0, 0)];

    public static Vector2 GetVector(int dir) => dirVector[dir];
    public static Vector2 GetScale(int dir) => Player.GetDirectionVector((Player.Direction)dir);
}
