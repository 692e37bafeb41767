namespace Plinder;

/// <summary>Another size where the window is wider than this, width through height.</summary>
public sealed class ScaleRectTransformOnAspect(float aspect, Vector2 newScale) : Component
{
    protected override void Started()
    {
        if (1 / Scene.Drawing.Shape >= aspect) Object.LocalScale = newScale;
    }
}
