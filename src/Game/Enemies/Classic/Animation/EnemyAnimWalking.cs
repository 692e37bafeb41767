namespace Plinder;

/// <summary>
/// The usual controller, for walkers and fliers. It shows NAME.walk, NAME.stomped and NAME.dead and, where the sheets have them,
/// NAME.turn, NAME.idle, NAME.dizzy and NAME.wake.
/// </summary>
public sealed class EnemyAnimWalking : EnemyAnimStriding
{
    public Look[] turningSprites, idleSprites, dizzySprites, dizzyWakeSprites;
    public int turningFPS, idleFPS, dizzyFPS, dizzyWakeFPS;
    /// <summary>Whether the idle frames loop.</summary>
    public bool looping = true;
    /// <summary>The enemy's state after frames that end: a turn, waking up, an idle or walk that does not loop.</summary>
    public EnemyBase.STATE nextState = EnemyBase.STATE.WALKING;
    public readonly FrameAnimation turning = new(), idle = new(), dizzy = new(), dizzyWakeUp = new();

    public EnemyAnimWalking(string species) : base(species)
    {
        (turningSprites, turningFPS) = FramesIfDrawn(species + ".turn");
        (idleSprites, idleFPS) = FramesIfDrawn(species + ".idle");
        (dizzySprites, dizzyFPS) = FramesIfDrawn(species + ".dizzy");
        (dizzyWakeSprites, dizzyWakeFPS) = FramesIfDrawn(species + ".wake");
    }

    public FrameAnimation Walking => walking;

    protected override bool IsWaiting => stopAll || isStillInvisible();

    protected override void Started()
    {
        stomped.ActivateRealTime();
        base.Started();
        turning.Init(turningSprites, turningFPS, loop: false);
        idle.Init(idleSprites, idleFPS, looping);
        dizzy.Init(dizzySprites, dizzyFPS, loop: true);
        dizzyWakeUp.Init(dizzyWakeSprites, dizzyWakeFPS, loop: false);
    }

    protected override void DrawLiving(EnemyBase.STATE state)
    {
        switch (state)
        {
            case EnemyBase.STATE.WALKING: DrawOrMoveOn(walking); break;
            case EnemyBase.STATE.TURNING: DrawOrMoveOn(turning); break;
            case EnemyBase.STATE.IDLE: DrawOrMoveOn(idle); break;
            case EnemyBase.STATE.DIZZY: Draw(dizzy); break;
            case EnemyBase.STATE.DIZZY_WAKEUP:
                DrawOrMoveOn(dizzyWakeUp);
                if (dizzyWakeUp.IsFinished()) enemyBase.EndMuscleYolkDizzy();
                break;
        }
    }

    private void DrawOrMoveOn(FrameAnimation list)
    {
        if (list.IsFinished()) enemyBase.state = nextState;
        else Draw(list);
    }

    public override void setTurningAnimation() => turning.Reset();
    public override void setIdleAnimation() => idle.Reset();
    public override void SetDizzyWakeUpAnimation() => dizzyWakeUp.Reset();

    public override void UseRealTimeForDyingAndStomped()
    {
        stomped.ActivateRealTime();
        dying.ActivateRealTime();
    }

    // ---- other frames in the midst of life; each list starts anew

    public void SwapWalkSprites(Look[] newSprites, int fps, bool loop) => walking.Init(newSprites, fps, loop);
    /// <summary>This form keeps the pace of its own walk, whatever rate is asked for.</summary>
    public void SwapWalkSprites(Look[] newSprites, int fps) => walking.Init(newSprites, walkingFPS, loop: true);
    public void SwapTurnSprites(Look[] newSprites, int fps) => turning.Init(newSprites, fps, loop: false);
    /// <summary>Holds the enemy in its turning state for these frames, and then sends it on to another.</summary>
    public void PlayAsTurn(Look[] frames, int fps, EnemyBase.STATE then)
    {
        enemyBase.state = EnemyBase.STATE.TURNING;
        SwapTurnSprites(frames, fps);
        nextState = then;
    }

    public void SwapIdleSprites(Look[] newSprites, int fps, bool loop = true) => idle.Init(newSprites, fps, loop);
}
