namespace Plinder;

/// <summary>
/// A brick that heats up under the player's feet, and a moment later shoots a flame. Turned, it minds any touch.
/// </summary>
public sealed class Fire : Component
{
    private const float quickDelay = 0.35f;

    public required SceneObject fire;
    public float fire_delay = 0.5f, fire_duration = 1.2f;
    public uint playerMask = Layers.Mask(Layers.player);
    private AnimatedElement anim = null!;

    private static readonly List<Collider> found = [];

    public static readonly Template Template = new("fire_brick", o =>
    {
        // Turned bricks turn about their corner, and the chunk shifts them back into their cell.
        var flame = new SceneObject("flame").At(8, 12).Tagged("Spike").In(Layers.deadly).Off()
            .Add(new SpriteRenderer("flame", order: 6))
            .Add(new AnimatedElement("flame"))
            .Add(new BoxCollider(8, 20) { IsTrigger = true });
        o.Tagged("Default").In(Layers.scenery)
            .Add(TileMap.CellBox())
            .Add(new SpriteRenderer("block.fire", order: 4))
            .Add(new AnimatedElement("block.fire") { started = false, resetAtEnd = true })
            .Add(flame)
            .Add(new Fire { fire = flame });
    });

    protected override void Created() => anim = Get<AnimatedElement>()!;

    // A flame whose chunk went to sleep would burn for ever.
    protected override void Disabled() => fire.Active = false;

    protected override void FrameStep()
    {
        if (anim.started) return;
        var box = Get<BoxCollider>()!;
        if (Scene.Physics.Box((box.Min + box.Max) / 2, box.Max - box.Min + new Vector2(2, -4), found, playerMask) > 0)
            Touched(found[0].Object, quickDelay);
    }

    protected override void CollisionBegan(Collision collision)
    {
        if (anim.started || !collision.Object.Tag.Contains("Player")) return;
        Touched(collision.Object, collision.Object.Get<Player>() is { } player
            && (player.leftColliding || player.rightColliding) ? quickDelay : fire_delay);
    }

    /// <summary>An upright brick burns only whoever is above it.</summary>
    private void Touched(SceneObject who, float delay)
    {
        if (who.Position.Y <= Position.Y && Object.Angle % 360 == 0) return;
        anim.start();
        StartRoutine(PlayFire(delay));
    }

    private IEnumerator<Wait> PlayFire(float delay)
    {
        yield return Wait.Seconds(delay);
        SoundManager.instance.playSound("fire_brick_flame", 1);
        fire.Active = true;
        fire.Get<AnimatedElement>()!.start();
        yield return Wait.Seconds(fire_duration);
        fire.Get<AnimatedElement>()!.reset();
        fire.Active = false;
    }
}
