namespace Plinder;

/// <summary>
/// A cannon's slow shell with a soft top: who lands on it is thrown up with all his jumps, who meets it elsewhere dies.
/// </summary>
public sealed class BouncyBullet : Component
{
    private const float bounceSpeed = 300;
    /// <summary>How much of his motion must point down for a stomp.</summary>
    private const float leastFall = 0.2f;
    /// <summary>Up to this far above the view it still bursts visibly: its halves fall into sight.</summary>
    private const float viewMargin = 64;
    private static readonly uint burstsAt = Layers.Mask(Layers.scenery, Layers.CloudPlatform, Layers.deadly, Layers.player);

    /// <summary>Seconds in which it bursts at nothing but other bullets, unless it has left the cannon earlier.</summary>
    public float bulletDieTime = 0.5f;
    public required Template LeftPiece, RightPiece;
    public required ConstantParticles Smoke;
    public required Template ExplodeEffect;
    private bool m_FacingRight;
    public bool ReadyToDie;
    private Camera? cachedCamera;
    private bool burst;

    public bool FacingRight { get => m_FacingRight; set => m_FacingRight = value; }

    private static readonly Template pop = Spawning.OneShot("bullet_burst", "bullet.burst");
    private static readonly Template tail = Shells.Piece("bullet.tail", 300), nose = Shells.Piece("bullet.nose", -300);

    public static readonly Template Template = new("bullet", o => o
        .Tagged("Bullet").In(Layers.missile)
        .Add(new Body { Type = BodyType.Kinematic })
        .Add(new BoxCollider(14, 4, 0, 5) { OneWay = true })
        // So far inside the deadly box that his body does not burst it before it has hurt him.
        .Add(new BoxCollider(11.5f, 5, 0, -2) { IsTrigger = true })
        .Add(new SpriteRenderer("bullet.fly", Shells.Order))
        .Add(new AnimatedElement("bullet.fly"))
        .Add(new SceneObject("deadly trigger").Tagged("Spike").In(Layers.deadly)
            .Add(new BoxCollider(16, 8, 0, -2) { IsTrigger = true }))
        .Add(new BouncyBullet { LeftPiece = tail, RightPiece = nose, Smoke = Shells.AddSmoke(o, -10, -2), ExplodeEffect = pop }));

    protected override void Received(string message, object? value)
    {
        if (message == "SetLaunchDir") SetLaunchDir((Vector2)value!);
        else if (message == "KillBullet") KillBullet();
    }

    /// <summary>The shell is only mirrored, not turned: however it flies, its soft side stays up.</summary>
    public void SetLaunchDir(Vector2 dir)
    {
        m_FacingRight = dir.X >= -0.9f;
        if (m_FacingRight) return;
        (LeftPiece, RightPiece) = (RightPiece, LeftPiece);
        Object.LocalScale = new Vector2(-1, 1);
    }

    protected override void Started()
    {
        cachedCamera = Scene.Drawing.MainCamera;
        StartRoutine(ReadyClock(), restsWhileOff: true);
    }

    private IEnumerator<Wait> ReadyClock()
    {
        yield return Wait.Seconds(bulletDieTime);
        ReadyToDie = true;
    }

    protected override void TriggerLeft(Collider other)
    {
        if (other.Object.Layer == Layers.scenery) ReadyToDie = true;
    }

    protected override void TriggerEntered(Collider other)
    {
        if (other.Object.Parent is { Tag: "Bullet" } bullet) bullet.Send("KillBullet");
        if (ReadyToDie && other.Object.IsIn(burstsAt)) KillBullet();
    }

    protected override void CollisionBegan(Collision collision)
    {
        if (!collision.Object.Tag.Contains("Player") || collision.Normal.Y > 0) return;
        if (collision.Other.Object.GetInParents<Player>() is not { } player || -player.deltaVelocity.Normalized().Y <= leastFall)
            return;
        player.Stomp(bounceSpeed, enemyStompFreeze: false);
        KillBullet();
    }

    public void KillBullet()
    {
        if (burst) return;          // one meeting is told for each of its triggers
        burst = true;
        Smoke.HardClear();
        if (this.IsBelowTopOf(cachedCamera, viewMargin))
        {
            ExplodeEffect.CopyInWorld(null, Position);
            Throw(LeftPiece, -1);
            Throw(RightPiece, 1);
            SoundManager.instance.playSoundInRange("enemy_hit3", Position);
        }
        Object.Destroy();
    }

    private void Throw(Template half, int side)
    {
        var piece = half.Launch(Position + new Vector2(10 * side, 0), new(50 * side, 50));
        if (!m_FacingRight) piece.LocalScale = new Vector2(-piece.LocalScale.X, 1);
    }
}
