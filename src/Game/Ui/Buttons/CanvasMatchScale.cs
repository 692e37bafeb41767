namespace Plinder;

/// <summary>Grows and shrinks with another object.</summary>
public sealed class CanvasMatchScale : Component
{
    public required SceneObject targetMatcher;

    protected override void FrameStep() => Object.LocalScale = targetMatcher.LocalScale;
}
