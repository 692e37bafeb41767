namespace Plinder;

/// <summary>
/// The animation controller of a classic enemy. This base plays the puff in which the enemy comes and goes, and is enough for
/// species with an <see cref="Animator"/>. Subclasses draw the enemy's state, and end those states that last as long as their
/// frames.
/// </summary>
public class EnemyAnimBase : EnemyPuff
{
    /// <summary>An <see cref="emptyFrame"/> that shows nothing at all.</summary>
    public static Look Nothing => default;

    public EnemyBase enemyBase = null!;
    /// <summary>What its own sprite shows while it is hidden. Without one the sprite is left alone.</summary>
    public Look? emptyFrame;
    /// <summary>Where the middle of the puffs lies, from the enemy's origin.</summary>
    public Vector2 puffOffset;
    /// <summary>The sprite of the puffs. It is made at the start, unless the template gives one.</summary>
    public SpriteRenderer appearEffectSpriteRenderer = null!;
    public bool stopAll;

    public EnemyAnimBase() => shouldPlayAppear = restartsPath = true;

    public EFFECT_STATE playingAppear { get => phase; set => phase = value; }

    protected override SpriteRenderer PuffPicture => appearEffectSpriteRenderer;

    protected override bool IsDead => enemyBase.dead;

    /// <summary>For frames that a species may do without: an empty list is over at once.</summary>
    public static (Look[] Sprites, int FPS) FramesIfDrawn(string sprite)
        => SpriteSheets.Shared.Find(sprite) == null ? ([], 0) : Frames(sprite);

    public bool IsStopped() => stopAll;

    protected override void Started()
    {
        enemyBase = Get<EnemyBase>()!;
        appearEffectSpriteRenderer ??= AddPuff();
        base.Started();
    }

    private SpriteRenderer AddPuff()
    {
        var puff = new SpriteRenderer { Order = Spawning.EffectOrder };
        Object.Add(new SceneObject("puff").At(puffOffset).Add(puff));
        return puff;
    }

    /// <summary>
    /// One that was stopped for a blow that never came must still leave, or it would stay beside its successor.
    /// </summary>
    protected override void PhysicsStep()
    {
        if (!stopAll || IsLeaving) base.PhysicsStep();
    }

    public override void clearRenderer()
    {
        if (emptyFrame is { } empty) spriteRenderer?.Show(empty);
    }

    // ---- what the enemy tells and asks its controller

    public virtual void updateAnimation() { }
    public virtual void setAttackAnimation() { }
    public virtual void setShootingAnimation() { }
    public virtual void setTurningAnimation() { }
    public virtual void setIdleAnimation() { }
    public virtual void setStompAnimation() { }
    public virtual void setDyingAnimation() { }
    public virtual void SetDizzyWakeUpAnimation() { }
    public virtual void preJump() { }
    public virtual void extraBackup() { }
    public virtual void extraReset() { }
    public virtual void UseRealTimeForDyingAndStomped() { }
    public virtual bool isStillStompable() => true;
    /// <summary>A factor on the walking speed.</summary>
    public virtual float getMult() => 1;
    public virtual void StopAll() => stopAll = true;
    public virtual void ResumeAll() => stopAll = false;
}
