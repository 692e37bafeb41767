namespace Plinder.Engine;

/// <summary>Turns the texts of content/sounds and content/music into samples.</summary>
public static class Synth
{
    /// <summary>Soft clipping: nearly straight below 1, never beyond 1.</summary>
    public static float Soft(float x) => Math.Abs(x) >= 3 ? Math.Sign(x) : x * (27 + x * x) / (27 + 9 * x * x);
}
