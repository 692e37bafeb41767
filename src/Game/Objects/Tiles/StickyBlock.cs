namespace Plinder;

/// <summary>A block of jelly. Whoever touches it sticks there until the next tap, which is his jump off it.</summary>
public sealed class StickyBlock : Component, IHoldsPlayer
{
    /// <summary>Seconds until a tap counts, and from that tap until he has his input back.</summary>
    private const float gripTime = 0.06f, peelTime = 0.05f;
    private const float blobDistance = 15, halfSize = 8;

    /// <summary>The block that holds the player now.</summary>
    public static SceneObject? lastStickyBlockInstance;

    public required Template m_StuckBlob;
    public required Template m_StickyParticle;
    /// <summary>One more than the most drops that fly off: their number is drawn below it.</summary>
    public int m_ParticlesToSpawn = 4;
    /// <summary>Turns the player with his back to the block.</summary>
    public bool m_SetCharRot;
    /// <summary>Seconds after he has left in which a bump does not catch him.</summary>
    public float m_Cooldown = 0.5f;
    private Vector2 m_RelativeContactPoint;
    private bool m_Stuck;
    private SceneObject m_BlobInstance = null!;
    private bool m_StuckToBottom;
    private bool m_Stickable = true;
    private bool m_Releasable;
    /// <summary>Something took the player away since the last frame.</summary>
    private bool robbed;

    private static readonly Template blob = new("sticky blob", o => o
        .Add(new SceneObject("grip").Add(new SpriteRenderer("sticky.grip", order: 11)).Add(new AnimatedElement("sticky.grip"))));

    private static readonly Template drop = new("sticky drop", o => o
        .Add(new Body())
        .Add(new SpriteRenderer("sticky.drop", order: 11))
        .Add(new DestroyAfterTime { time = 1 }));

    // On the layer of clouds it never crushes him; by its tag it is a wall all the same.
    public static readonly Template Template = new("sticky_block", o => o
        .Add(new SceneObject("jelly").At(halfSize, -halfSize).Tagged("Default").In(Layers.CloudPlatform)
            .Add(new BoxCollider(16, 16))
            .Add(new SpriteRenderer("sticky", order: 3))
            .Add(new AnimatedElement("sticky"))
            .Add(new StickyBlock { m_StuckBlob = blob, m_StickyParticle = drop, m_SetCharRot = true })));

    public static void KillLastStickyBlockInstance() => lastStickyBlockInstance = null;

    protected override void Created()
    {
        m_BlobInstance = m_StuckBlob.Copy(Object, default);
        m_BlobInstance.Active = false;
    }

    protected override void Enabled()
    {
        if (Player.instance is { } player && player.IsHeldBy(this)) player.BreakHold();
        m_Stuck = robbed = false;
        m_Stickable = true;
    }

    protected override void CollisionBegan(Collision collision)
    {
        if (m_Stickable && Player.instance is { stuck: false, inBubble: false } player && collision.Object.Tag == player.Tag)
            StickPlayer();
    }

    public void StickPlayer()
    {
        if (Player.instance is not { } player || !player.TryHold(this)) return;
        player.SetAnimatorStickySlime();
        player.TemporaryEndGrapplingHook(shouldDropDown: true);
        m_Stickable = m_Releasable = false;
        m_Stuck = true;
        m_RelativeContactPoint = player.Position - Position;
        m_StuckToBottom = MathF.Abs(m_RelativeContactPoint.X) < halfSize && m_RelativeContactPoint.Y < 0;
        lastStickyBlockInstance = Object;

        player.stuck = true;
        player.PlayRollingAnimation = player.leftColliding = player.rightColliding = player.AllowInput = false;
        player.periodicFootDust.Play(false);
        player.ClearVelocity();
        if (m_SetCharRot && !m_StuckToBottom)
            player.ChangeDirection(m_RelativeContactPoint.X < 0 ? Player.Direction.LEFT : Player.Direction.RIGHT);

        SoundManager.instance.playSound("sticky1", 0.8f);
        ShowBlob();
        FlingDrops();
        StartRoutine(BecomeReleasable());
    }

    /// <summary>Between the block and him, with its grip on the face at which he hangs.</summary>
    private void ShowBlob()
    {
        var him = m_RelativeContactPoint;
        m_BlobInstance.Active = true;
        m_BlobInstance.LocalPosition = him - him.Normalized() * blobDistance;
        var grip = m_BlobInstance.GetInChildren<AnimatedElement>()!;
        bool atSide = MathF.Abs(him.X) > MathF.Abs(him.Y);
        var reach = atSide ? new Vector2(halfSize, halfSize / 2) : new Vector2(halfSize / 2, halfSize);
        grip.Position = Position + Vector2.Round(Vector2.Clamp(him, -reach, reach));
        grip.Object.LocalAngle = atSide ? (him.X > 0 ? -90 : 90) : (him.Y > 0 ? 0 : 180);
        grip.start();
    }

    private void FlingDrops()
    {
        int count = Chance.Range(2, m_ParticlesToSpawn);
        for (int i = 0; i < count; i++)
        {
            var speed = new Vector2(Chance.Range(10f, 20f) * i - m_ParticlesToSpawn * 5, Chance.Range(100f, 300f));
            m_StickyParticle.Launch(Position + m_RelativeContactPoint, speed);
        }
    }

    private IEnumerator<Wait> BecomeReleasable()
    {
        yield return Wait.Seconds(gripTime);
        m_Releasable = true;
    }

    protected override void FrameStep()
    {
        if (Player.instance is not { } player) return;
        if (robbed && player.dying) LaunchPlayer();
        robbed = false;
        if (!m_Stuck || !player.stuck) return;
        player.Position = Position + m_RelativeContactPoint;
        jumpDetect();
    }

    protected override void LateStep()
    {
        if (m_Stuck && Player.instance is { stuck: true } player) player.ClearVelocity();
    }

    public void jumpDetect()
    {
        if (Scene.IsFreeingTap()) releasePlayer(forceRelease: false, doJump: true);
    }

    public void releasePlayer(bool forceRelease, bool doJump)
    {
        if (!m_Stuck || !forceRelease && !m_Releasable || Player.instance is not { } player) return;
        player.EndHold(this);
        player.AllowInput = false;      // a pause gives it back early, and this tap would be two jumps
        if (doJump) LaunchPlayer();
        else StartRoutine(CoolDown());
        LetGo();
        After(peelTime, GiveInputBack);
    }

    private static void GiveInputBack()
    {
        if (Player.instance is not { } player || lastStickyBlockInstance != null) return;
        player.stuck = false;
        if (!player.IsHeld) player.AllowInput = true;
    }

    /// <summary>Lets the player off with his ordinary jump, and one more left for the air.</summary>
    public void LaunchPlayer()
    {
        StartRoutine(CoolDown());
        if (Player.instance is not { } player) return;
        player.jumpAllowance = 1;
        player.doJump(decreaseJumpAllowance: false);
    }

    private IEnumerator<Wait> CoolDown()
    {
        yield return Wait.Seconds(m_Cooldown);
        m_Stickable = true;
    }

    private void LetGo()
    {
        m_BlobInstance.Active = false;
        lastStickyBlockInstance = null;
        m_Stuck = m_StuckToBottom = m_Releasable = false;
    }

    void IHoldsPlayer.HoldBroken()
    {
        LetGo();
        robbed = true;
        if (Live) StartRoutine(CoolDown());
    }
}
