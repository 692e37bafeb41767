namespace Plinder;

/// <summary>Puts its object at an edge of what the main camera sees, or the one above it, before the first frame.</summary>
public abstract class EdgePosition(float margin) : Component
{
    public bool useParentCamera;

    protected float Margin => margin;
    protected Area View => ((useParentCamera ? Object.Parent?.Get<Camera>() : null) ?? Scene.Drawing.MainCamera!).View;
    /// <summary>How far its picture reaches right and up from its place.</summary>
    protected Vector2 Extent
        => Get<SpriteRenderer>() is { } picture ? new(picture.LocalBounds.Right, picture.LocalBounds.Top) : default;
}
