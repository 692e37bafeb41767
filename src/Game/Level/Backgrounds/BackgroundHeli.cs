namespace Plinder;

/// <summary>Something that hovers in the distance, also while the game stands still.</summary>
public sealed class BackgroundHeli : Component
{
    public float amplitudeX = 1, amplitudeY = 1;
    private Vector2 originalPos;

    protected override void Started() => originalPos = Object.LocalPosition;

    protected override void FrameStep()
    {
        var (sin, cos) = MathF.SinCos(Clock.Real);
        Object.LocalPosition = originalPos + new Vector2(amplitudeX * sin, amplitudeY * cos);
    }
}
