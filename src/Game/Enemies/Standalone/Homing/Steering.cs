namespace Plinder;

/// <summary>The arithmetic of whoever flies after the player. Angles are degrees, counter-clockwise.</summary>
public static class Steering
{
    /// <summary>0 is to the right.</summary>
    public static float degrees(Vector2 way) => float.RadiansToDegrees(rads(way));
    public static float rads(Vector2 way) => MathF.Atan2(way.Y, way.X);

    /// <summary>The angle of a picture that is drawn pointing up, when it points this way.</summary>
    public static float Heading(Vector2 way) => degrees(way) - 90;

    /// <summary>Turns such a picture by a share of what is left, the shorter way round.</summary>
    public static void TurnTowards(this SceneObject flier, Vector2 way, float share)
        => flier.LocalAngle += MathF.IEEERemainder(Heading(way) - flier.LocalAngle, 360) * share;

    /// <summary>The same direction, with a length within the bounds. Zero stays zero.</summary>
    public static Vector2 Between(this Vector2 speed, float least, float most)
        => speed.Normalized() * Math.Clamp(speed.Length(), least, most);
}
