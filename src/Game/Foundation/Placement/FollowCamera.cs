namespace Plinder;

/// <summary>Keeps its object where a camera is.</summary>
public sealed class FollowCamera : Component
{
    /// <summary>The main camera, unless another is given.</summary>
    public SceneObject? cameraTransform;

    protected override void FrameStep() => Position = (cameraTransform ?? Scene.Drawing.MainCamera!.Object).Position;
}
