namespace Plinder;

/// <summary>A picture that rises or falls without end; its foot joins its head.</summary>
public sealed class BackgroundEruption : Component
{
    /// <summary>Each frame.</summary>
    public float rise = 0.5f;
    private Vector2 originalPos;
    private float offsetY, backgroundHeight;

    protected override void Started()
    {
        originalPos = Object.LocalPosition;
        backgroundHeight = Get<SpriteRenderer>()?.Bounds.Height ?? 0;
    }

    protected override void FrameStep()
    {
        offsetY += rise;
        if (backgroundHeight > 0) offsetY %= backgroundHeight;
        Object.LocalPosition = originalPos + new Vector2(0, offsetY);
    }
}
