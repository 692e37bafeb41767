/*
 * Turns a phase in radians into a sine factor: SMOOTH runs at half speed, QUICK at double speed
 * and reaches 1.5.
 */
namespace Plinder;

/// <summary>The waves by which things breathe.</summary>
public static class BreatheData
{
    public enum SinWaveMode { NORMAL, SMOOTH, QUICK }

    public static float GetSinWave(float theta, SinWaveMode mode) => mode switch
    {
        SinWaveMode.SMOOTH => MathF.Sin(theta / 2),
        SinWaveMode.QUICK => 1.5f * MathF.Sin(2 * theta),
        _ => MathF.Sin(theta)
    };
}
