using System.Numerics;

namespace Plinder;

/// <summary>A sine: one full swing takes 2π times its period.</summary>
public sealed class WaveEffect(float period, float amplitude, Vector3 axis)
{
    public float period = period, amplitude = amplitude;
    /// <summary>Units for a movement, degrees for a rotation; a picture only turns about z.</summary>
    public Vector3 axis = axis;
}
