namespace Plinder;

/// <summary>A lantern in the room beside a checkpoint: blue where the chest is free, red where it costs fruit.</summary>
public sealed class CheckpointLight : Component
{
    public required Look[] premiumLightFrames, vipLightFrames;
    public AnimatedElement? animatedElement;

    /// <param name="stall">Each has lanterns of its own.</param>
    public static SceneObject Hang(float x, float y, string stall, bool costsFruit)
    {
        var light = new CheckpointLight
        {
            premiumLightFrames = Look.All(stall + ".blue"),
            vipLightFrames = Look.All(stall + ".red"),
        };
        return new SceneObject("lantern").At(x, y)
            .Add(new SpriteRenderer { Order = 5 })
            .Add(new AnimatedElement
            {
                animationSprites = [.. costsFruit ? light.vipLightFrames : light.premiumLightFrames],
                animationFPS = 5,
            })
            .Add(light);
    }

    protected override void Created() => animatedElement = Get<AnimatedElement>();

    /// <summary>Nothing to do: it gets its colour when it is hung, and keeps it.</summary>
    public void CheckState() { }
}
