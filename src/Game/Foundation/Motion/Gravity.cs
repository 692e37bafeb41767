namespace Plinder;

/// <summary>How strongly bodies fall.</summary>
public static class Gravity
{
    public enum Type { NORMAL, LIGHT, LIGHTEST, ZERO }

    public static readonly float[] scale = [100, 50, 2, 0];

    public static float GetScale(Type type) => scale[(int)type];
}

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
