namespace Plinder;

/// <summary>
/// The animation controller of a classic enemy. This base plays the puff in which the enemy comes and goes, and is enough for
/// species with an <see cref="Animator"/>. Subclasses draw the enemy's state, and end those states that last as long as their frames.
/// </summary>
public class EnemyAnimBase : Component, IDisappears
{
    public enum EFFECT_STATE { FINISHED, APPEARING_NOT_VISIBLE, APPEARING_VISIBLE, DISAPPEARING_VISIBLE, DISAPPEATING_NOT_VISIBLE }

    /// <summary>An <see cref="emptyFrame"/> that shows nothing at all.</summary>
    public static Look Nothing => default;

    protected const float UsualAppearTime = 1.5f;
    /// <summary>The frames of the two puffs that cover the enemy, while it comes and while it goes.</summary>
    private const int ShowsAtFrame = 2, HidesAtFrame = 6;

    public EnemyBase enemyBase = null!;
    public SpriteRenderer? spriteRenderer;

    public bool shouldPlayAppear = true;
    /// <summary>Comes without a sound.</summary>
    public bool silent;
    /// <summary>Seconds from its start until the puff.</summary>
    public float appearTime = UsualAppearTime;
    public Look[] appearingSprites = [], disappearingSprites = [];
    public int appearingFPS, disappearingFPS;
    public readonly FrameAnimation appearing = new(), disappearing = new();
    /// <summary>What its own sprite shows while it is hidden. Without one the sprite is left alone.</summary>
    public Look? emptyFrame;
    /// <summary>Where the middle of the puffs lies, from the enemy's origin.</summary>
    public Vector2 puffOffset;
    /// <summary>The sprite of the puffs. It is made at the start, unless the template gives one.</summary>
    public SpriteRenderer appearEffectSpriteRenderer = null!;

    public EFFECT_STATE playingAppear;
    /// <summary>When it began to appear.</summary>
    public float sTime;
    public bool stopAll;
    private HalvernPath? droppedPath;

    public EnemyAnimBase() => LargePuff = false;

    /// <summary>Set it for bodies of more than 24 units.</summary>
    public bool LargePuff
    {
        init
        {
            (appearingSprites, appearingFPS) = Frames(value ? "enemy.appear.large" : "enemy.appear");
            (disappearingSprites, disappearingFPS) = Frames(value ? "enemy.disappear.large" : "enemy.disappear");
        }
    }

    /// <summary>A sprite's frames and rate, as its sheet gives them. A name that the sheets lack is reported when it is shown.</summary>
    public static (Look[] Sprites, int FPS) Frames(string sprite) => (Look.All(sprite), (int)(SpriteSheets.Shared.Find(sprite)?.Fps ?? 1));

    /// <summary>The same for frames that a species may do without: an empty list is over at once.</summary>
    public static (Look[] Sprites, int FPS) FramesIfDrawn(string sprite) => SpriteSheets.Shared.Find(sprite) == null ? ([], 0) : Frames(sprite);

    /// <summary>Neither still to come nor gone already.</summary>
    public bool IsVisible => playingAppear is not (EFFECT_STATE.APPEARING_NOT_VISIBLE or EFFECT_STATE.DISAPPEATING_NOT_VISIBLE);

    public bool IsLeaving => playingAppear is EFFECT_STATE.DISAPPEARING_VISIBLE or EFFECT_STATE.DISAPPEATING_NOT_VISIBLE;

    /// <summary>It has come and is not yet going: only now may it begin anything.</summary>
    public bool IsPresent => IsVisible && !IsLeaving;

    public bool isStillInvisible() => Clock.Process - sTime < appearTime;
    public bool IsAppearingHalfway() => appearing.IsHalfway();
    public bool IsStopped() => stopAll;

    protected override void Started()
    {
        enemyBase = Get<EnemyBase>()!;
        spriteRenderer = Get<SpriteRenderer>();
        appearEffectSpriteRenderer ??= AddPuff();
        appearing.Init(appearingSprites, appearingFPS, loop: false);
        disappearing.Init(disappearingSprites, disappearingFPS, loop: false);
        if (shouldPlayAppear && !IsLeaving) appear();
        clearRenderer();
    }

    private SpriteRenderer AddPuff()
    {
        var puff = new SpriteRenderer { Order = Spawning.EffectOrder };
        Object.Add(new SceneObject("puff").At(puffOffset).Add(puff));
        return puff;
    }

    protected override void PhysicsStep()
    {
        if (stopAll) return;
        if (isStillInvisible()) appearing.Reset();
        else if (IsLeaving) StepDisappearing();
        else if (playingAppear != EFFECT_STATE.FINISHED) StepAppearing();
    }

    // ---- coming and going

    public virtual void appear()
    {
        sTime = Clock.Process;
        playingAppear = EFFECT_STATE.APPEARING_NOT_VISIBLE;
        appearing.Reset();
    }

    /// <summary>The enemy goes up in a puff, and is destroyed at its end.</summary>
    public virtual void disappear()
    {
        playingAppear = EFFECT_STATE.DISAPPEARING_VISIBLE;
        disappearing.Reset();
        if (Get<OnPath>() is not { path: not null } rider) return;
        // Its successor rides the same path from now on: two riders would run its clock twice as fast.
        (droppedPath, rider.path) = (rider.path, null);
    }

    public void clearRenderer()
    {
        if (emptyFrame is { } empty) spriteRenderer?.Show(empty);
    }

    private void StepAppearing()
    {
        Draw(appearing, appearEffectSpriteRenderer);
        if (appearing.index == ShowsAtFrame)
        {
            playingAppear = EFFECT_STATE.APPEARING_VISIBLE;
            if (!silent) SoundManager.instance.playSoundInRange("enemy_respawn", Position);
        }
        if (!appearing.IsFinished()) return;
        playingAppear = EFFECT_STATE.FINISHED;
        appearEffectSpriteRenderer.Show(Nothing);
    }

    private void StepDisappearing()
    {
        if (!enemyBase.dead)
        {
            Draw(disappearing, appearEffectSpriteRenderer);
            if (disappearing.IsFinished()) droppedPath?.resetStartTime();
        }
        if (disappearing.index == HidesAtFrame)
        {
            clearRenderer();
            playingAppear = EFFECT_STATE.DISAPPEATING_NOT_VISIBLE;
        }
        if (disappearing.IsFinished()) Object.Destroy();
    }

    /// <summary>Shows the list's frame of the moment, also the first one of a one-shot, and also after another list was shown.</summary>
    protected static void Draw(FrameAnimation list, SpriteRenderer renderer)
    {
        if (list.sprites.Length == 0) return;
        list.UpdateAnimation(renderer);
        list.Animate(renderer, list.index);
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
