namespace Plinder;

/// <summary>A solid thing from a pinball table that throws the player off, flashes and wobbles. He keeps one jump.</summary>
public abstract class BaseBumper : Component
{
    public readonly record struct BumpSprites(Look normal, Look hit);

    private const float punchSize = 0.3f, punchTime = 0.5f, punchElasticity = 0.5f;
    private const int punchVibrato = 10;

    public BumpSprites sprites;
    /// <summary>The picture alone wobbles: a swelling collider would hit him again.</summary>
    public SceneObject targetTweenTransform = null!;
    public float _hitDisplayLength = 0.1f;
    protected SpriteRenderer _spriteRenderer = null!;
    private Tween? _seq;
    private bool _bounced;
    private float _t;

    protected override void Created() => _spriteRenderer = Object.GetInChildren<SpriteRenderer>()!;

    protected override void Started() => EndBounce();

    protected override void FrameStep()
    {
        if (_t <= 0) return;
        _t -= Clock.Frame;
        if (_t <= 0) _spriteRenderer.Show(sprites.normal);
    }

    public virtual void StartBounce(Collider playerCollider, BumperPart.Side side)
    {
        if (_bounced) _seq?.Complete();
    }

    public virtual void EndBounce()
    {
        _bounced = false;
        _spriteRenderer.Show(sprites.normal);
    }

    protected void Throw(Vector2 velocity, string sound)
    {
        var player = Player.instance!;
        player.rb.Velocity = velocity;
        // A low throw along a floor never counts as flight: his next jump would go the way he came.
        if (velocity.X * player.currentHorizontalVelocity < 0) player.currentHorizontalVelocity *= -1;
        player.jumped = true;
        player.jumpAllowance = Player.maxJumpAllowance - 1;

        _bounced = true;
        SoundManager.instance.playSound(sound, 0.8f);
        _seq = Scene.Tweens.PunchScale(targetTweenTransform, new(punchSize), punchTime, punchVibrato, punchElasticity)
            .Then(EndBounce);
        _spriteRenderer.Show(sprites.hit);
        _t = _hitDisplayLength;
    }
}
