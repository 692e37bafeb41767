namespace Plinder;

/// <summary>Puts its object at an edge of what the main camera sees, or the one above it, before the first frame.</summary>
public abstract class EdgePosition(float margin) : Component
{
    public bool useParentCamera;

    protected float Margin => margin;
    protected Area View => ((useParentCamera ? Object.Parent?.Get<Camera>() : null) ?? Scene.Drawing.MainCamera!).View;
    /// <summary>How far its picture reaches right and up from its place.</summary>
    protected Vector2 Extent => Get<SpriteRenderer>() is { } picture ? new(picture.LocalBounds.Right, picture.LocalBounds.Top) : default;
}

public sealed class PositionTop(float margin = 0) : EdgePosition(margin)
{
    protected override void Started() => Position = Position with { Y = View.Top - Extent.Y - Margin };
}

public sealed class PositionBottom(float margin = 0) : EdgePosition(margin)
{
    protected override void Started() => Position = Position with { Y = View.Bottom + Margin };
}

public sealed class PositionLeft(float margin = 0) : EdgePosition(margin)
{
    protected override void Started() => Position = Position with { X = View.Left + Extent.X + Margin };
}

public sealed class PositionRight(float margin = 0) : EdgePosition(margin)
{
    protected override void Started() => Position = Position with { X = View.Right - Extent.X - Margin };
}

/// <summary>Stretches a picture over the whole view.</summary>
public sealed class ScreenFill : Component
{
    protected override void Started() => Object.LocalScale = Scene.Drawing.MainCamera!.View.Size / Get<SpriteRenderer>()!.Bounds.Size;
}

/// <summary>Another size where the window is wider than this, width through height.</summary>
public sealed class ScaleRectTransformOnAspect(float aspect, Vector2 newScale) : Component
{
    protected override void Started()
    {
        if (1 / Scene.Drawing.Shape >= aspect) Object.LocalScale = newScale;
    }
}

public sealed class FollowCamera : Component
{
    /// <summary>The main camera, unless another is given.</summary>
    public SceneObject? cameraTransform;

    protected override void FrameStep() => Position = (cameraTransform ?? Scene.Drawing.MainCamera!.Object).Position;
}

/// <summary>Keeps the distance it begins with.</summary>
public sealed class FollowOffset(SceneObject targetFollow) : Component
{
    private Vector2 followOffset;

    public Vector2 GetTargetFollow() => targetFollow.Position;

    protected override void Started() => followOffset = Position - targetFollow.Position;
    protected override void FrameStep() => Position = targetFollow.Position + followOffset;
}

/// <summary>Follows the camera's climb: 0 stands still on the screen, 1 in the world.</summary>
public sealed class Parallax(float parallaxFactor) : Component
{
    private float originalY;

    protected override void Started() => originalY = Position.Y;

    protected override void FrameStep()
    {
        var y = Scene.Drawing.MainCamera!.Position.Y;
        Position = Position with { Y = y + parallaxFactor * (originalY - y) };
    }
}
