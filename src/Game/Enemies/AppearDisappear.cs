namespace Plinder;

/// <summary>
/// The puff in which a standalone enemy comes and goes. It draws the puff only; the species asks <see cref="isVisible"/> and
/// hides its own body. A template gets one by <see cref="EnemyParts.AppearsInPuff"/>.
/// </summary>
public sealed class AppearDisappear : Component, IDisappears
{
    public enum EFFECT_STATE { FINISHED, APPEARING_NOT_VISIBLE, APPEARING_VISIBLE, DISAPPEARING_VISIBLE, DISAPPEATING_NOT_VISIBLE }

    /// <summary>The frames at which the puff is thick enough to hide the change.</summary>
    private const int showsAtFrame = 2, vanishesAtFrame = 6;

    public EFFECT_STATE state;
    public bool shouldPlayAppear;
    /// <summary>Shows the puff.</summary>
    public required SpriteRenderer targetSpriteRenderer;
    public Look[] appearingSprites = Look.All("enemy.appear");
    public int appearingFPS = 15;
    /// <summary>Seconds of game time before the puff begins.</summary>
    public float appearTime = 1.5f;
    public Look[] disappearingSprites = Look.All("enemy.disappear");
    public int disappearingFPS = 15;
    /// <summary>Comes without a sound.</summary>
    public bool silent;
    /// <summary>Once it has gone, its path begins anew for the enemy that takes its place.</summary>
    public bool restartsPath;
    /// <summary>Called when it starts with its entrance.</summary>
    public Action? onStartAppearing;

    private readonly FrameAnimation appearing = new(), disappearing = new();
    private SpriteRenderer? spriteRenderer;
    private HalvernPath? leftPath;
    private float sTime;

    private bool IsLeaving => state is EFFECT_STATE.DISAPPEARING_VISIBLE or EFFECT_STATE.DISAPPEATING_NOT_VISIBLE;

    public bool isVisible() => state is not (EFFECT_STATE.APPEARING_NOT_VISIBLE or EFFECT_STATE.DISAPPEATING_NOT_VISIBLE);
    public bool isStillInvisible() => Clock.Process - sTime < appearTime;

    public void appear()
    {
        sTime = Clock.Process;
        state = EFFECT_STATE.APPEARING_NOT_VISIBLE;
        appearing.Reset();
    }

    public void disappear()
    {
        state = EFFECT_STATE.DISAPPEARING_VISIBLE;
        disappearing.Reset();
        // Its successor rides the same path from now on: two riders would run the path's clock twice as fast.
        if (Get<OnPath>() is { path: not null } rider) (leftPath, rider.path) = (rider.path, null);
    }

    public void clearRenderer()
    {
        if (spriteRenderer != null) spriteRenderer.Name = null;
    }

    protected override void Started()
    {
        spriteRenderer = Get<SpriteRenderer>();
        appearing.Init(appearingSprites, appearingFPS, loop: false);
        disappearing.Init(disappearingSprites, disappearingFPS, loop: false);
        if (shouldPlayAppear && !IsLeaving)
        {
            appear();
            onStartAppearing?.Invoke();
        }
        clearRenderer();
    }

    /// <summary>A dead one may fall out of the game while it leaves, and nobody would wake it to finish.</summary>
    protected override void Disabled()
    {
        if (IsLeaving && !Object.Active) Object.Destroy();
    }

    protected override void PhysicsStep()
    {
        if (isStillInvisible())
        {
            appearing.Reset();
            disappearing.Reset();
        }
        else if (IsLeaving) StepDisappearing();
        else if (state != EFFECT_STATE.FINISHED) StepAppearing();
    }

    private void StepAppearing()
    {
        appearing.UpdateAnimation(targetSpriteRenderer);
        if (appearing.index == showsAtFrame)
        {
            state = EFFECT_STATE.APPEARING_VISIBLE;
            if (!silent) SoundManager.instance.playSoundInRange("enemy_respawn", Position);
        }
        if (appearing.IsFinished()) state = EFFECT_STATE.FINISHED;
    }

    private void StepDisappearing()
    {
        if (Get<NewEnemyBase>() is not { dead: true })
        {
            disappearing.UpdateAnimation(targetSpriteRenderer);
            if (disappearing.IsFinished() && restartsPath) leftPath?.resetStartTime();
        }
        if (disappearing.index == vanishesAtFrame)
        {
            clearRenderer();
            state = EFFECT_STATE.DISAPPEATING_NOT_VISIBLE;
        }
        if (disappearing.IsFinished()) Object.Destroy();
    }
}
