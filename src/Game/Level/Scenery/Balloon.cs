namespace Plinder;

/// <summary>Rises through the background strip that it hangs under, and comes back at its foot.</summary>
public sealed class Balloon : Component
{
    private const float RISE = 0.5f;    // each physics step
    private Vector2 originalPos;
    private float offsetY, backgroundHeight;

    protected override void Started()
    {
        originalPos = Object.LocalPosition;
        var strip = Object.GetInParents<Background>();
        backgroundHeight = strip == null ? 0 : strip.totalHeightOverride + strip.gap;
    }

    protected override void PhysicsStep()
    {
        offsetY += RISE;
        if (backgroundHeight > 0) offsetY %= backgroundHeight;
        Object.LocalPosition = originalPos + new Vector2(0, offsetY);
    }
}
