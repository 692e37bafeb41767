namespace Plinder;

/// <summary>A lantern in the room beside a checkpoint: blue where the chest is free, red where it costs fruit.</summary>
public sealed class CheckpointLight : Component
{
    public Look[] premiumLightFrames = Look.All("lamp.blue"), vipLightFrames = Look.All("lamp.red");
    public AnimatedElement? animatedElement;

    public static SceneObject Hang(float x, float y, bool costsFruit)
    {
        var light = new CheckpointLight();
        return new SceneObject("lantern").At(x, y)
            .Add(new SpriteRenderer("lamp.blue", order: 5))
            .Add(new AnimatedElement
            {
                animationSprites = [.. costsFruit ? light.vipLightFrames : light.premiumLightFrames],
                animationFPS = 5
            })
            .Add(light);
    }

    protected override void Created() => animatedElement = Get<AnimatedElement>();

    /// <summary>Nothing to do: it gets its colour when it is hung, and keeps it.</summary>
    public void CheckState() { }
}
