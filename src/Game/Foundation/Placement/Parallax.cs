namespace Plinder;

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
