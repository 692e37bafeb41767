namespace Plinder;

/// <summary>
/// What differs between the sizes of an <see cref="Asteroid"/>. Each table has a value for each <see cref="Size"/>.
/// </summary>
public static class AsteroidData
{
    public enum Size { NONE, BIG, MEDIUM, SMALL, Length }

    public const int SIZE_LENGTH = (int)Size.Length;

    private static readonly float[] ANIM_VALUE_SIZE = [0, 0, 0.5f, 1];
    private static readonly float[] COLLIDER_RADIUS_SIZE = [0, 28, 15, 7.5f];
    private static readonly Vector2[] COLLIDER_OFFSET_SIZE = [default, default, new(-0.5f, 2.5f), default];
    private static readonly float[] DEATH_COLLIDER_RADIUS_SIZE = [0, 15, 7, 3];
    private static readonly float[] BUMP_VOLUME_SIZE = [0, 0.8f, 0.6f, 0.4f];
    private static readonly float[] BREAK_VOLUME_SIZE = [0, 0.8f, 0.5f, 0];

    public static float GetAnimValue(Size size) => ANIM_VALUE_SIZE[(int)size];
    public static float GetColliderRadius(Size size) => COLLIDER_RADIUS_SIZE[(int)size];
    public static Vector2 GetColliderOffset(Size size) => COLLIDER_OFFSET_SIZE[(int)size];
    public static float GetDeathColliderRadius(Size size) => DEATH_COLLIDER_RADIUS_SIZE[(int)size];
    public static float GetBumpVolume(Size size) => BUMP_VOLUME_SIZE[(int)size];
    public static float GetBreakVolume(Size size) => BREAK_VOLUME_SIZE[(int)size];

    /// <summary>Against its name: true when there is no smaller size.</summary>
    public static bool HaveNextSize(Size size) => GetNextSize(size) > Size.SMALL;
    public static Size GetNextSize(Size size) => size + 1;
}
