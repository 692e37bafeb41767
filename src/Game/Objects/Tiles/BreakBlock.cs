namespace Plinder;

/// <summary>Breaks when the player jumps into it from below, and is whole again after a death.</summary>
public class BreakBlock : Component
{
    private const float farBelow = -500;

    public SpriteRenderer sRenderer = null!;
    public BoxCollider col = null!;
    public SceneObject leftPart = null!, rightPart = null!;
    public AnimatedElement puff = null!;
    /// <summary>Where the halves start from, half a tile to the right of the block's corner.</summary>
    public float xOffset = 8;

    public static readonly Template Template =
        new("break_block", o => new BreakBlock().Build(o, "block.break", "block.half", "fx.crumbs"));

    /// <summary>Makes this block of an object, with the sprites of the whole, of its halves and of its end.</summary>
    protected void Build(SceneObject o, string whole, string half, string end)
    {
        sRenderer = new SpriteRenderer(whole, order: 3);
        col = TileMap.CellBox();
        leftPart = Half(half, "left");
        rightPart = Half(half, "right");
        puff = new AnimatedElement(end) { started = false, disableSpriteRenderererWhenNotActive = true, disableOnFinish = true };
        o.Tagged("Default").In(Layers.scenery)
            .Add(col)
            .Add(new SceneObject("block").At(TileMap.CellMiddle).Add(sRenderer))
            .Add(leftPart)
            .Add(rightPart)
            .Add(new SceneObject("puff").At(TileMap.CellMiddle)
                .Add(new SpriteRenderer(end, order: 12) { Visible = false })
                .Add(puff))
            .Add(this);
    }

    private static SceneObject Half(string sprite, string side) => new SceneObject(side + " half").Off()
        .Add(new Body())
        .Add(new SpriteRenderer($"{sprite}.{side}", order: 12))
        .Add(new AnimatedElement($"{sprite}.{side}"));

    protected override void Started() => Level.instance?.AddBreakBlock(this);

    protected override void Enabled() => Reset();

    protected override void FrameStep()
    {
        if (leftPart.LocalPosition.Y < farBelow || rightPart.LocalPosition.Y < farBelow) ActivatePieces(false);
    }

    protected override void CollisionBegan(Collision collision)
    {
        var tag = collision.Object.Tag;
        if (!tag.Contains("Player") && !tag.StartsWith("BouncingShot", StringComparison.Ordinal)) return;
        if (collision.Normal.Y > 0.25f) ActivateBlock();
    }

    /// <summary>Breaks it.</summary>
    public virtual void ActivateBlock()
    {
        SoundManager.instance.playSound("break_block", 0.8f);
        SetMainBlockActive(false);
        ActivatePieces(true);
    }

    /// <summary>Makes it whole.</summary>
    public virtual void Reset()
    {
        SetMainBlockActive(true);
        ActivatePieces(false);
    }

    public void SetMainBlockActive(bool active) => sRenderer.Visible = col.On = active;

    /// <summary>Throws the halves, or hides them at their place.</summary>
    public void ActivatePieces(bool active)
    {
        ResetPieces();
        Throw(leftPart, slowest: -100, fastest: -50);     // parked, they are off and cost nothing
        Throw(rightPart, slowest: 50, fastest: 100);
        if (active) puff.start();

        void Throw(SceneObject half, float slowest, float fastest)
        {
            half.Active = active;
            if (!active) return;
            half.Get<Body>()!.Velocity = new Vector2(Chance.Range(slowest, fastest), Chance.Range(100f, 200f));
            half.Get<AnimatedElement>()!.start();
        }
    }

    public void ResetPieces()
    {
        foreach (var half in new[] { leftPart, rightPart })
        {
            half.Position = Position + new Vector2(xOffset, 0);
            half.SkipBlending();
        }
    }
}
