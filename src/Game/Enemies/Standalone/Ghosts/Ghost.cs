namespace Plinder;

/// <summary>
/// A sheet that drifts sideways through everything. Beyond the tower it fades, and comes in again from the other side.
/// </summary>
public sealed class Ghost : StandaloneEnemy
{
    /// <summary>Units a step.</summary>
    private const float drift = 0.5f;
    private const float towerWidth = 224, fadesBeyond = 48, fadeTime = 1;

    public bool leftToRight;
    /// <summary>Its glow, picture for picture.</summary>
    public required SpriteRenderer overlay;

    private readonly FrameAnimation ghost = FrameAnimation.Of("ghost.fly");
    private readonly Look[] overlaySprites = Look.All("ghost.glow");

    public static readonly Template[] Templates = [Make("ghostL", leftToRight: false), Make("ghostR", leftToRight: true)];

    private static Template Make(string key, bool leftToRight) => new(key, o =>
    {
        var glow = new SpriteRenderer { Order = EnemyParts.ShotOrder };
        var ghost = new Ghost { leftToRight = leftToRight, overlay = glow, deadSprite = new("ghost.dead") };
        o.In(Layers.enemy)
            .Harmful()
            .Add(new Body { Type = BodyType.Kinematic })
            .Add(new BoxCollider(13, 14, 0, -7) { IsTrigger = true })
            .Add(new GhostCollider())
            .Add(new SpriteRenderer("ghost.fly", EnemyParts.BodyOrder))
            .Add(new SceneObject("overlay").Add(glow))
            .Add(new NewEnemyBase())
            .AppearsInPuff(y: -6)
            .Add(ghost);
        o.Get<AppearDisappear>()!.onStartAppearing = ghost.showSprites;
    });

    protected override void Enabled() => showSprites();
    protected override void Started() => Facing = leftToRight ? 1 : -1;

    protected override void LiveStep()
    {
        if (!IsStopped) Position += new Vector2(leftToRight ? drift : -drift, 0);
        bool outside = leftToRight ? Position.X > towerWidth + fadesBeyond : Position.X <= -fadesBeyond;
        if (outside && !Scene.Tweens.Busy(sr)) FadeTo(0).Then(finished);
        ghost.UpdateAnimation(sr);
        overlay.Show(overlaySprites[ghost.index]);
    }

    /// <summary>Unseen it does not hurt: it is under way from the start, and nobody could know where.</summary>
    protected override void ShowBody(bool visible) => sr.Visible = overlay.Visible = Get<Collider>()!.On = visible;

    /// <summary>It has faded, and begins its way anew.</summary>
    public void finished()
    {
        if (Dead) return;
        Position = Position with { X = leftToRight ? 0 : towerWidth };
        Object.SkipBlending();
        showSprites();
    }

    public void showSprites() => FadeTo(1);

    private Tween FadeTo(float alpha)
    {
        Scene.Tweens.Fade(overlay, alpha, fadeTime).RestingInPause();
        return Scene.Tweens.Fade(sr, alpha, fadeTime).RestingInPause();
    }

    /// <summary>Pets and the invincible touch go right through it.</summary>
    public override bool IsOpenTo(Attack attack)
        => attack is not (Attack.Invincible or Attack.Pet or Attack.Bite) && !Dead && base.IsOpenTo(attack);
}
