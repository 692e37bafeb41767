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

    public static SceneObject MainCamera => Scene.Current.Find<GameCamera>()?.Object ?? Scene.Current.Find<Camera>()!.Object;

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

    protected float PictureHeight
        => backgroundTemplate.Sample.GetInChildren<SpriteRenderer>(alsoInactive: true)?.Bounds.Height ?? 0;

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
