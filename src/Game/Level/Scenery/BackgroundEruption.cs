namespace Plinder;

/// <summary>A picture that rises without end; its foot joins its head.</summary>
public sealed class BackgroundEruption : Component
{
    private const float RISE = 0.5f;    // each frame
    private Vector2 originalPos;
    private float offsetY, backgroundHeight;

    protected override void Started()
    {
        originalPos = Object.LocalPosition;
        backgroundHeight = Get<SpriteRenderer>()?.Bounds.Height ?? 0;
    }

    protected override void FrameStep()
    {
        offsetY += RISE;
        if (backgroundHeight > 0) offsetY %= backgroundHeight;
        Object.LocalPosition = originalPos + new Vector2(0, offsetY);
    }
}
