/*
 * Runs a mill as a ring of states through ChangeState. FrameStep counts the rest, and each later
 * phase books its successor as it is entered, so with the default times a round takes 3 + 0.6 +
 * 2.5 + 1.5 + 0.4 = 8 seconds. Started gathers the chunk's clouds once; READY makes them tremble,
 * BLOW pushes those that are valid at that moment, and OVER or DEATH lets them go. A subclass
 * calls Build from its template and names its state of rest in GetMoveState.
 */
namespace Plinder;

/// <summary>
/// A mill that rests, draws breath, blows the <see cref="SmallCloud"/>s of its chunk upwards, and is dizzy afterwards. Its rest
/// counts game time; the other phases also run through hit stops.
/// </summary>
public abstract class WindmillBase : EnemyWalking
{
    public enum State { NONE, INIT, IDLE, WALK, READY, BLOW, OVER, JUMP, DEATH }

    private const State initialState = State.INIT;
    private const string BASIC_ANIM_STATE = "Basic";
    /// <summary>The stars are gone this long before it pulls itself together.</summary>
    private const float StarsEndEarly = 0.2f;

    /// <summary>Seconds in each phase. The rest is long enough for the clouds to come down and walk a little.</summary>
    public float waitBlowTime = 3, blowReadyAnimTime = 0.6f, blowWindTime = 2.5f;
    public float blowOverAnimTime = 1.5f, blowJumpAnimTime = 0.4f;
    public DizzyStars dizzyStars = null!;
    public ParticleSystem[] particleSystems = [];

    public State currentState { get; private set; }
    private float blowingTimer;
    private readonly List<SmallCloud> targetEnemiesBlow = [], pushedClouds = [];

    /// <summary>How it rests between two blows.</summary>
    public abstract State GetMoveState();

    /// <summary>Puts a mill together round this component.</summary>
    protected void Build(SceneObject o, string restingSprite)
    {
        var stars = DizzyStars.Kept.Build().At(0, 24);
        // Reads blowWindTime here, so a mill with another time must have it set before Build.
        var wind = new ParticleSystem("windmill.wind", EnemyParts.BodyOrder - 1)
        {
            Rate = 22,
            Duration = blowWindTime,
            Box = new(150, 20),
            Life = (0.5f, 0.7f),
            SpeedY = (110, 160),
        };
        (dizzyStars, particleSystems, stompable) = (stars.Get<DizzyStars>()!, [wind], true);
        o.WithStandingBody(width: 18, height: 27)
            .Add(this)
            .Add(new EnemyAnimClips { LargePuff = true, puffOffset = new(0, 7) })
            .Add(new Animator { KeepsState = true }
                .Clip("rest", restingSprite)
                .Clip("ready", "windmill.ready")
                .Clip("blow", "windmill.blow")
                .Clip("dizzy", "windmill.dizzy")
                .Clip("jump", "windmill.jump")
                .Clip("dead", "windmill.dead")
                .Go("*", "rest", BASIC_ANIM_STATE)
                .Go("*", "ready", "BlowReady")
                .Go("*", "blow", "Blowing")
                .Go("*", "dizzy", "BlowOver")
                .Go("*", "jump", "BlowJump")
                .Go("*", "dead", "Death"))
            .Add(stars)
            .Add(new SceneObject("wind").At(0, 6).Add(wind));
    }

    protected override void Started()
    {
        base.Started();
        ChangeState(initialState);
        // Without a chunk the list stays empty, and the mill blows with nothing to lift. Clouds
        // that are still switched off are gathered too, as IsValidCloud sorts them out later, when
        // they are shaken or pushed.
        if (parentChunkObject == null) return;
        foreach (var enemy in GetEnemiesInSameChunk(parentChunkObject))
            if (enemy.GetInChildren<SmallCloud>(alsoInactive: true) is { } cloud) targetEnemiesBlow.Add(cloud);
    }

    protected override void FrameStep()
    {
        if (currentState == State.INIT && animBase.IsAppearingHalfway()) ChangeState(GetMoveState());
        else if (currentState is State.IDLE or State.WALK)
        {
            // Counts only in IDLE and WALK, so GetMoveState has to return one of these, or the
            // mill would not blow again.
            blowingTimer += Clock.Delta;
            if (blowingTimer > waitBlowTime) ExecuteBlowingWind();
        }
    }

    /// <summary>Only its death needs the common step, which ends the fall.</summary>
    protected override void PhysicsStep()
    {
        // Asked anew in each step, since a cloud may die or lose the player during READY.
        if (currentState == State.READY) ShakeClouds(true);
        if (dead) BaseStep();
    }

    /// <summary>They feel its breath before it lifts them.</summary>
    private void ShakeClouds(bool shake)
    {
        foreach (var cloud in targetEnemiesBlow)
            if (cloud.Exists()) cloud.Object.Tremble(shake && IsValidCloud(cloud));
    }

    public override void EnemyDeath() => ChangeState(State.DEATH);

    /// <summary>
    /// Call it at rest, when no delayed change is pending. The timer is cleared here, so that the
    /// next rest counts from zero.
    /// </summary>
    public void ExecuteBlowingWind()
    {
        blowingTimer = 0;
        ChangeState(State.READY);
    }

    public void PlayParticles()
    {
        foreach (var system in particleSystems) system.Play();
    }

    public void StopParticles()
    {
        foreach (var system in particleSystems) system.Stop();
    }

    public bool HavePushedCloud() => pushedClouds.Count > 0;

    /// <summary>
    /// A cloud that this mill is already pushing is not valid, so it cannot be listed twice.
    /// </summary>
    public bool IsValidCloud(SmallCloud cloud)
        => cloud.Exists() && cloud.IsAlive && cloud.isPlayerChunkCloseEnough && !pushedClouds.Contains(cloud);

    private void ChangeState(State newState)
    {
        // DEATH is final, so a change booked by ChangeStateAfter that comes due afterwards does
        // nothing and need not be cancelled.
        if (newState == currentState || currentState == State.DEATH) return;
        Show(currentState, false);
        currentState = newState;
        Show(newState, true);
        Enter(newState);
    }

    private void Show(State phase, bool on)
    {
        string? name = phase switch
        {
            State.IDLE or State.WALK => BASIC_ANIM_STATE,
            State.READY => "BlowReady",
            State.BLOW => "Blowing",
            State.OVER => "BlowOver",
            State.JUMP => "BlowJump",
            State.DEATH => "Death",
            _ => null,
        };
        if (name != null) anim!.Set(name, on);
    }

    private void Enter(State next)
    {
        // Ends the trembling that READY began, whichever state follows, and does so before
        // BeginPush lifts the clouds.
        ShakeClouds(false);
        switch (next)
        {
            case State.READY:
                ChangeStateAfter(blowReadyAnimTime, State.BLOW);
                break;
            case State.BLOW:
                SoundManager.instance.playSoundInRange("windmill_spin", Position);
                PlayParticles();
                BeginPush();
                ChangeStateAfter(blowWindTime, State.OVER);
                break;
            case State.OVER:
                // With the default time the stars last 1.3 of the 1.5 seconds.
                dizzyStars.Init(blowOverAnimTime - StarsEndEarly);
                SoundManager.instance.playSoundInRange("windmill_dizzy", Position);
                EndPush();
                ChangeStateAfter(blowOverAnimTime, State.JUMP);
                break;
            case State.JUMP:
                ChangeStateAfter(blowJumpAnimTime, GetMoveState());
                break;
            case State.DEATH:
                dizzyStars.FastDestroy();
                // It may die in the middle of a blow: without this the clouds it holds in RISE_UP
                // would go on climbing.
                EndPush();
                break;
        }
    }

    private void ChangeStateAfter(float seconds, State next)
        => Scene.Tweens.After(this, seconds, () => ChangeState(next)).RestingInPause();

    /// <summary>
    /// Picks the clouds once, as the blow begins; one that the player comes near later waits for
    /// the next blow.
    /// </summary>
    private void BeginPush()
    {
        foreach (var cloud in targetEnemiesBlow)
        {
            if (!IsValidCloud(cloud)) continue;
            pushedClouds.Add(cloud);
            cloud.StartPush();
        }
    }

    private void EndPush()
    {
        StopParticles();
        // Goes by pushedClouds and not by IsValidCloud, so that a cloud which the player has left
        // behind comes down too. Clearing the list afterwards makes them valid for the next blow.
        foreach (var cloud in pushedClouds)
            if (cloud.Exists()) cloud.EndPush();
        pushedClouds.Clear();
    }
}
