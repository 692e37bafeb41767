namespace Plinder;

/// <summary>Takes on another colour after a moment.</summary>
public sealed class ColorTween : Component
{
    private const float delay = 1;
    public float duration;
    public Rgba targetColor;

    protected override void Created() => Scene.Tweens.Tint(Get<Renderer>()!, targetColor, duration).Delay(delay);
}
