namespace Plinder;

/// <summary>How far and how fast something breathes; a whole breath takes 2π periods.</summary>
public readonly record struct Function(float amplitude, float period)
{
    public float GetDistance(float t) => amplitude * MathF.Sin(t / period);
}
