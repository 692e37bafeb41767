namespace Plinder;

/// <summary>Crawls up a far wall: it seems half as near as the tower, and gains a little by itself.</summary>
public sealed class Snail : Component
{
    public float speed = 2;
    private Vector2 origin;

    protected override void Started() => origin = Position;

    protected override void FrameStep()
    {
        if (GameCamera.instance is { } camera) Position = origin + new Vector2(0, camera.Object.ShownPosition.Y / 2);
        origin.Y += speed * Clock.Delta;
    }
}
