namespace Plinder;

/// <summary>A block of jam over thorns. It carries the player, but melts once he has touched it.</summary>
public sealed class FruitJamTile : Component
{
    /// <summary>The thorns are drawn between the two, and shine through the front.</summary>
    private const int backOrder = 0, frontOrder = 2;
    private const float frontAlpha = 0.55f;
    /// <summary>The front is what the splash leaves behind.</summary>
    private const float splashTime = 0.1f;

    private static readonly string[] possibleSprites = ["firefruit.jam.orange", "firefruit.jam.kiwi", "firefruit.jam.blueberry"];

    public static readonly Template Template = new("fruit jam tile", o =>
    {
        var back = new SpriteRenderer(possibleSprites[0], backOrder);
        var front = new SpriteRenderer(possibleSprites[0], frontOrder) { Alpha = frontAlpha };
        o.Tagged("Default").In(Layers.scenery)
            .Add(TileMap.CellBox())
            .Add(new IgnoreFireFruit())     // the next shot reaches the next thorns
            .Add(new SceneObject("back").Add(back))
            .Add(new SceneObject("front").Add(front))
            .Add(new FruitJamTile { backSpriteRenderer = back, spriteRenderer = front });
    });

    public required SpriteRenderer backSpriteRenderer, spriteRenderer;
    private BoxCollider? spikeBC2d;
    private FrameAnimation? melt;
    private bool touchPlayer;

    public void Init(BoxCollider spike)
    {
        spikeBC2d = spike;
        spike.On = false;
    }

    protected override void Started()
    {
        backSpriteRenderer.Name = spriteRenderer.Name = possibleSprites[Chance.Range(0, possibleSprites.Length)];
        spriteRenderer.Visible = false;
        After(splashTime, () => spriteRenderer.Visible = true);
    }

    protected override void Enabled() => Player.onDeathEvent += DestroyTile;

    protected override void Disabled()
    {
        DestroyTile();
        Player.onDeathEvent -= DestroyTile;
    }

    protected override void CollisionBegan(Collision collision)
    {
        if (collision.Object.Tag == "Player" && CanMelt()) MeltTile();
    }

    protected override void FrameStep()
    {
        if (melt == null) return;
        if (melt.PlayOn(spriteRenderer)) DestroyTile();
        backSpriteRenderer.Frame = spriteRenderer.Frame;
    }

    public bool CanMelt() => !touchPlayer;

    public void MeltTile()
    {
        touchPlayer = true;
        melt = FrameAnimation.Of(spriteRenderer.Name!);
        melt.Reset();
        ArmSpike();
    }

    public void DestroyTile()
    {
        ArmSpike();
        Object.Destroy();
    }

    /// <summary>Once: other jam may cover the thorns by the time that this has melted.</summary>
    private void ArmSpike()
    {
        if (spikeBC2d.Exists()) spikeBC2d.On = true;
        spikeBC2d = null;
    }
}
