namespace Plinder;

/// <summary>Breaks when the player jumps into it from below, and is whole again after a death.</summary>
public class BreakBlock : Component
{
    private const float farBelow = -500;

    public required SpriteRenderer sRenderer;
    public required BoxCollider col;
    public required SceneObject leftPart, rightPart;
    public required AnimatedElement puff;
    /// <summary>Where the halves start from, half a tile to the right of the block's corner.</summary>
    public float xOffset = 8;

    public static readonly Template Template = new("break_block", o =>
    {
        var (picture, box) = (new SpriteRenderer("block.break", order: 3), new BoxCollider(16, 16, 8, -8));
        var (left, right) = (Half("left"), Half("right"));
        var puff = new AnimatedElement("fx.crumbs") { started = false, disableSpriteRenderererWhenNotActive = true, disableOnFinish = true };
        o.Tagged("Default").In(Layers.scenery).Add(box)
            .Add(new SceneObject("block").At(8, -8).Add(picture)).Add(left).Add(right)
            .Add(new SceneObject("puff").At(8, -8).Add(new SpriteRenderer("fx.crumbs", order: 12) { Visible = false }).Add(puff))
            .Add(new BreakBlock { sRenderer = picture, col = box, leftPart = left, rightPart = right, puff = puff });
    });

    private static SceneObject Half(string side) => new SceneObject(side + " half").Off()
        .Add(new Body()).Add(new SpriteRenderer("block.half." + side, order: 12)).Add(new AnimatedElement("block.half." + side));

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
        Throw(leftPart, -100, -50);     // parked, they are off and cost nothing
        Throw(rightPart, 50, 100);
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
