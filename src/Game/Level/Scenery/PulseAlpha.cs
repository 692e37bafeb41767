/*
 * Sets the alpha of the sprite on its object from a sine of the running clock.
 */
namespace Plinder;

/// <summary>A light that breathes.</summary>
public sealed class PulseAlpha : Component
{
    public float amplitude = 1, frequency = 1, offset;
    private SpriteRenderer? spriteRenderer;

    protected override void Started() => spriteRenderer = Get<SpriteRenderer>();

    protected override void FrameStep()
    {
        // With the defaults, a sine of -1 gives 0, 0 gives 0.5 and 1 gives 1.
        if (spriteRenderer != null) spriteRenderer.Alpha = (offset + amplitude * MathF.Sin(Clock.Process * frequency) + 1) / 2;
    }
}
