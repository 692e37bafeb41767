namespace Plinder;

/// <summary>
/// What the controllers share that draw an enemy from lists of frames. Each takes its lists, with their rates, from the sheets
/// by the species' name; all need NAME.stomped and NAME.dead. A template may set other lists afterwards.
/// </summary>
public abstract class EnemyAnimFrames : EnemyAnimBase
{
    /// <summary>
    /// As long as these last, an enemy that survives a stomp is harmless. One that dies of it shows the dying frames alone.
    /// </summary>
    public Look[] stompedSprites;
    public Look[] dyingSprites;
    public int stompedFPS, dyingFPS;
    public readonly FrameAnimation stomped = new() { restsInPause = true }, dying = new() { restsInPause = true };
    public Template stompEffectPrefab = EnemyEffects.Stomp;
    public Vector2 stompEffectOffset;
    public float startTime;

    protected EnemyAnimFrames(string species)
    {
        emptyFrame = Nothing;
        (stompedSprites, stompedFPS) = Frames(species + ".stomped");
        (dyingSprites, dyingFPS) = Frames(species + ".dead");
    }

    /// <summary>Whether the enemy's own frames wait in this step.</summary>
    protected virtual bool IsWaiting => Clock.Process - sTime < UsualAppearTime;

    protected override void Started()
    {
        base.Started();
        startTime = Clock.Process;
        stomped.Init(stompedSprites, stompedFPS, loop: false);
        dying.Init(dyingSprites, dyingFPS, loop: false);
    }

    protected override void PhysicsStep()
    {
        base.PhysicsStep();
        if (IsWaiting || !IsVisible) return;
        if (enemyBase.state == EnemyBase.STATE.STOMPED) DrawStomped();
        else if (enemyBase.state == EnemyBase.STATE.DYING) DrawDying();
        else if (enemyBase is not { state: EnemyBase.STATE.WALKING, Stands: true }) DrawLiving(enemyBase.state);
    }

    /// <summary>Any state but stomped and dying. Where nothing is drawn, the last frame stays.</summary>
    protected abstract void DrawLiving(EnemyBase.STATE state);

    protected virtual void DrawStomped()
    {
        if (PlayToEnd(stomped)) enemyBase.endStomped();
    }

    protected virtual void DrawDying() => Draw(dying);

    protected void Draw(FrameAnimation list) => Draw(list, spriteRenderer!);

    /// <summary>Draws a one-shot, and tells whether it is over.</summary>
    protected bool PlayToEnd(FrameAnimation list)
    {
        Draw(list);
        return list.IsFinished();
    }

    public override void setStompAnimation()
    {
        stomped.Reset();
        stompEffectPrefab.CopyInWorld(null, Position + stompEffectOffset);
    }

    public override void setDyingAnimation() => dying.Reset();
}
