namespace Plinder;

/// <summary>A strip of pictures that scrolls slower than the tower and never ends.</summary>
public sealed class Background : StaticBackground
{
    public float parallaxFactor = 0.5f;
    public int segmentCount = 3;
    public bool enableMoving;
    /// <summary>How far it has moved by itself; each frame by its speed.</summary>
    public float moving, movingSpeed;
    private SceneObject cachedCamera = null!;

    protected override void Started()
    {
        cachedCamera = MainCamera;
        backgroundHeight = totalHeightOverride != 0 ? totalHeightOverride : PictureHeight + gap;
        for (int i = 0; i < segmentCount; i++) Hang(Object, i * backgroundHeight);
    }

    protected override void LateStep()
    {
        if (backgroundHeight <= 0) return;
        float cameraY = cachedCamera.ShownPosition.Y;
        float scrolled = (cameraY + moving) * parallaxFactor;
        scrolled -= backgroundHeight * MathF.Floor(scrolled / backgroundHeight);
        Position = Position with { Y = cameraY - Math.Clamp(scrolled, 0, backgroundHeight) };
        if (enableMoving) moving += movingSpeed;
    }
}
