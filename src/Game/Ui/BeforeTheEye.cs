namespace Plinder;

/// <summary>
/// Keeps its object before the topmost camera. For what outlasts the scene, and so cannot hang below its camera.
/// </summary>
[Order(1000)]
public sealed class BeforeTheEye : Component
{
    public Vector2 Offset;

    protected override void LateStep()
    {
        if (Scene.Drawing.Cameras is [.., var eye]) Position = eye.Position + Offset;
    }
}
