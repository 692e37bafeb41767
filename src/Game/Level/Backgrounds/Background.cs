namespace Plinder;

/// <summary>A picture that goes with the camera; as smoke, three of them one above the other.</summary>
public class StaticBackground : Component
{
    public required Template backgroundTemplate;
    /// <summary>For drawing only: the smaller, the nearer.</summary>
    public float localZPosition;
    public float offsetX, offsetY, gap, totalHeightOverride;
    public bool isSmoke, mirrored;
    protected float backgroundHeight;
    protected readonly List<SceneObject> backgrounds = [];

    protected static SceneObject MainCamera => Scene.Current.Find<GameCamera>()?.Object ?? Scene.Current.Find<Camera>()!.Object;

    protected override void Started()
    {
        if (!isSmoke)
        {
            Hang(MainCamera, 0);
            return;
        }
        backgroundHeight = PictureHeight;
        for (int n = 0; n < 3; n++) Hang(MainCamera, -n * backgroundHeight);
    }

    protected float PictureHeight => backgroundTemplate.Sample.GetInChildren<SpriteRenderer>(alsoInactive: true)?.Bounds.Height ?? 0;

    protected void Hang(SceneObject parent, float above)
    {
        var copy = backgroundTemplate.Copy(parent, new Vector2(offsetX, offsetY + above));
        copy.Depth = localZPosition;
        if (mirrored) copy.LocalScale = new(-1, 1);
        backgrounds.Add(copy);
    }

    /// <summary>What hangs on the camera ends with its background.</summary>
    protected override void Destroyed()
    {
        foreach (var picture in backgrounds)
            if (picture.Exists()) picture.Destroy();
    }
}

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

/// <summary>Looped frames behind everything.</summary>
public sealed class AnimatedBackground : StaticBackground
{
    public Look[] frames = [];
    public float frameRate = 20;
    private readonly FrameAnimation anim = new();
    private SpriteRenderer? bg;

    protected override void Started()
    {
        offsetX = offsetY = 0;
        Hang(MainCamera, 0);
        bg = backgrounds[0].GetInChildren<SpriteRenderer>();
        anim.Init(frames, frameRate, loop: true);
    }

    protected override void FrameStep()
    {
        if (bg != null) anim.UpdateAnimation(bg);
    }
}

/// <summary>What the camera shows where there is no picture.</summary>
public sealed class BackgroundColor : Component
{
    public Rgba backgroundColor;

    protected override void Started()
    {
        if (Scene.Find<GameCamera>()?.Get<Camera>() is { } camera) camera.Ground = backgroundColor;
    }
}
