/*
 * Stateless helpers: the pot keeps its turn in range with them, and LaunchVelocity makes its shot
 * from an angle and two forces.
 */
namespace Plinder;

/// <summary>Reckoning with angles; in degrees, unless the name says otherwise.</summary>
public sealed partial class YokeCannon
{
    public static Vector2 vectorFromAngle(float angle, float xForce, float yForce)
        => HalvernUtils.vectorFromAngle(angle, xForce, yForce);
    public static Vector2 vectorFromAngle(float angle, float dist) => vectorFromAngle(angle, dist, dist);
    /// <summary>
    /// Points from va to vb, within -π to π; swapped arguments give the opposite direction.
    /// </summary>
    public static float rads(Vector2 va, Vector2 vb) => MathF.Atan2(vb.Y - va.Y, vb.X - va.X);
    public static float degrees(Vector2 va, Vector2 vb) => radsToDegrees(rads(va, vb));
    public static float radsToDegrees(float rads) => rads * 180 / MathF.PI;
    public static float degreesToRads(float degrees) => degrees * MathF.PI / 180;

    /// <summary>Halves go to the even neighbour.</summary>
    public static float roundToDecimalPlace(float num, int numDecimals) => MathF.Round(num, numDecimals, MidpointRounding.ToEven);

    /// <summary>
    /// The remainder keeps a minus sign, hence the added turn: -3 becomes 357, while 90 passes
    /// through 450 back to 90.
    /// </summary>
    private static float WithinOneTurn(float angle) => (angle % 360 + 360) % 360;
}
