/*
 * Adds a sine-shaped velocity to the local position, so amplitude is a speed and the path spans
 * about 2 * amplitude / frequency, times multiplier.
 */
namespace Plinder;

/// <summary>Drifts to and fro.</summary>
public sealed class SineMovement : Component
{
    public float amplitude = 1, frequency = 1;
    public Vector2 multiplier;

    protected override void FrameStep()
        => Object.LocalPosition += Clock.Delta * amplitude * MathF.Sin(Clock.Process * frequency) * multiplier;
}
