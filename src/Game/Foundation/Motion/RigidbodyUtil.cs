/*
 * Writes straight to the Body it is given. The horizontal and vertical stops leave the other axis
 * and the spin alone; only StopVelocity clears all of them.
 */
namespace Plinder;

/// <summary>Ways to stop a body.</summary>
public static class RigidbodyUtil
{
    public static void StopVelocity(Body body)
    {
        body.Velocity = default;
        body.Spin = 0;
    }

    public static void StopHorizontalVelocity(Body body) => body.Velocity = body.Velocity with { X = 0 };
    public static void StopVerticalVelocity(Body body) => body.Velocity = body.Velocity with { Y = 0 };
    public static void ChangeGravityAmount(Body body, Gravity.Type type) => body.GravityScale = Gravity.GetScale(type);
}
