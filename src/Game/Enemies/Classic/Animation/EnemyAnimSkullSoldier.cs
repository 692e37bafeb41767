/*
 * Draws a walker in two forms, chosen by headOnly, and fits its box and pace to the form. The
 * first stomp throws off the parts at once, but the form changes only when the stomped frames end.
 * From then on the head's frames, box and speed factor apply, and a later stomp leaves the form
 * alone. A reset brings back the whole walker with the box measured at the start.
 */
namespace Plinder;

/// <summary>
/// The controller of a walker that loses its body at the first stomp, and rolls on as a head. The head shows NAME.head.spin,
/// NAME.head.stomped and NAME.dead.
/// </summary>
public sealed class EnemyAnimSkullSoldier : EnemyAnimStriding
{
    private const float HeadSpeedFactor = 7.5f;
    /// <summary>
    /// The box's middle and height as a head: it reaches from 6.74 - 7.89 = -1.15 to 14.63 about
    /// the origin.
    /// </summary>
    private const float HeadOffset = 6.74f, HeadHeight = 15.78f;
    private const float ArrowSpeed = 200, LegsSpeed = 90, PartSpin = 95;

    public Look[] dyingSkullSprites, headspinSprites, stompedHeadSprites;
    public int dyingSkullFPS, headspinFPS, stompedHeadFPS;
    public readonly FrameAnimation dyingSkull = new(), headspin = new(), stompedHead = new();
    /// <summary>What flies off with the body; each has a <see cref="Body"/>.</summary>
    public required Template arrowPrefab, legsPrefab;
    public bool headOnly;
    private Vector2 originalBoxColliderOffset, originalBoxCOlliderSize;
    private BoxCollider box = null!;

    /// <summary>
    /// The dying list is copied here, so setting dyingSprites afterwards does not change what the
    /// head shows.
    /// </summary>
    public EnemyAnimSkullSoldier(string species) : base(species)
    {
        (dyingSkullSprites, dyingSkullFPS) = (dyingSprites, dyingFPS);
        (headspinSprites, headspinFPS) = Frames(species + ".head.spin");
        (stompedHeadSprites, stompedHeadFPS) = Frames(species + ".head.stomped");
    }

    protected override void Started()
    {
        base.Started();
        dyingSkull.Init(dyingSkullSprites, dyingSkullFPS, loop: false);
        headspin.Init(headspinSprites, headspinFPS, loop: true);
        stompedHead.Init(stompedHeadSprites, stompedHeadFPS, loop: false);
        box = Get<BoxCollider>()!;
        (originalBoxColliderOffset, originalBoxCOlliderSize) = (box.Offset, box.Size);
    }

    /// <summary>
    /// Does not call the base, so the frames run on in living states other than walking too.
    /// </summary>
    protected override void DrawLiving(EnemyBase.STATE state) => Draw(headOnly ? headspin : walking);

    protected override void DrawDying() => Draw(headOnly ? dyingSkull : walking);

    protected override void DrawStomped()
    {
        if (!PlayToEnd(headOnly ? stompedHead : stomped)) return;
        enemyBase.endStomped();
        // Still the form it had when stomped: a head has nothing more to lose.
        if (headOnly) return;
        headspin.Reset();
        SetShape(head: true, box.Offset with { Y = HeadOffset }, box.Size with { Y = HeadHeight });
    }

    /// <summary>
    /// The cast requires the enemy to be an EnemyWalking.
    /// </summary>
    private void SetShape(bool head, Vector2 offset, Vector2 size)
    {
        headOnly = head;
        ((EnemyWalking)enemyBase).shouldJumpOffCliffs = head;
        (box.Offset, box.Size) = (offset, size);
    }

    public override void setStompAnimation()
    {
        base.setStompAnimation();
        stompedHead.Reset();
        if (headOnly) return;
        Throw(arrowPrefab, ArrowSpeed, PartSpin);
        Throw(legsPrefab, LegsSpeed, -PartSpin);
    }

    private void Throw(Template template, float speed, float spin)
    {
        var part = template.Launch(Position, new Vector2(0, speed), Level.additionalFixableStuff);
        // Takes over the enemy's scale, so a mirrored walker throws mirrored parts.
        part.LocalScale = Object.LocalScale;
        part.Get<Body>()!.Spin = spin;
    }

    public override void setDyingAnimation() => dyingSkull.Reset();
    public override float getMult() => headOnly ? HeadSpeedFactor : 1;
    public override void extraReset() => SetShape(head: false, originalBoxColliderOffset, originalBoxCOlliderSize);
}
