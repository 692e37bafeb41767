/*
 * Casts Type to an index into scale, so both must keep the same order.
 */
namespace Plinder;

/// <summary>How strongly bodies fall.</summary>
public static class Gravity
{
    public enum Type { NORMAL, LIGHT, LIGHTEST, ZERO }

    public static readonly float[] scale = [100, 50, 2, 0];

    public static float GetScale(Type type) => scale[(int)type];
}
