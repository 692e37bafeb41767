namespace Plinder;

/// <summary>
/// An enemy's answers to power-ups, pets and special characters. They find it on the object they touched and call these.
/// </summary>
public partial class EnemyBase
{
    /// <summary>Seconds that a daze lasts, hit stops included, for enemies of both families.</summary>
    public const float DIZZY_TIME = 5;

    public bool petKillable = true;
    /// <summary>Pets kill it although it can't be stomped or is not <see cref="petKillable"/>.</summary>
    public bool forcePetKillable;
    public bool invincibleKillable = true;
    /// <summary>A shielded or invincible player passes through it.</summary>
    public bool canBeDisabled;
    public bool robotFruitKillable = true;
    public bool muscleYolkKillable = true;
    public bool shouldIgnoreNewHelmet;
    /// <summary>
    /// Fist and helmet only daze it. It needs the dizzy and wake-up frames of an <see cref="EnemyAnimWalking"/>.
    /// </summary>
    public bool canDizzyMuscleYolk;
    public Template dizzyStarsPrefab = DizzyStars.Template;
    /// <summary>A child above its head.</summary>
    public SceneObject? dizzyStarsPoint;

    /// <summary>Knocked out: its movement leaves it the speed of the blow.</summary>
    public bool cancelMovement;
    /// <summary>Its own tag while it is dazed, else empty.</summary>
    public string cachedTag = "";
    protected bool heldStill;
    private DizzyStars? circlingStars;
    private Tween? wakeUp;

    // ---- invincibility and shield

    public bool ShouldChangeForInvincibility() => !dead && !invincibleKillable && canBeDisabled;
    public bool CanBeDisabledByInvincibility() => ShouldChangeForInvincibility();
    public virtual bool CanBeKillByInvincibility() => !dead && invincibleKillable;
    public bool ShouldChangeForShield() => !dead && canBeDisabled;
    public bool CanBeDisabledByShield() => ShouldChangeForShield();

    public virtual void MakeInvincibilityChanges() => TurnCollisionPassable();
    public void MakeShieldChanges() => TurnCollisionPassable();
    public virtual void RevertInvincibilityChanges() => EndCollisionPassable();

    public void InvinciblePlayerContact()
    {
        if (CanBeKillByInvincibility()) KillByInvincibility();
    }

    public virtual void KillByInvincibility()
    {
        if (ShouldEnrage() && Get<Enrage>() != null) Player.instance!.AddStoredPassableEnemy(this);
        KillOrEnrage();
    }

    // ---- fire fruit

    public bool CanBeKillByFireFruit() => !dead && robotFruitKillable;

    public void RobotFruitContact()
    {
        if (CanBeKillByFireFruit()) KillByRobotFruit();
    }

    public virtual void KillByRobotFruit()
    {
        // In its rage the shot does nothing: no stomped frames would end, and it would let him through for good.
        if (!ShouldEnrage() || Get<Enrage>() is not { isEnraged: true }) KillOrEnrage();
    }

    // ---- pets and blasts

    /// <summary>It can't die, and no pet goes on beating it until it has risen.</summary>
    public bool IsLyingZombie => isZombie && shouldBlockStomp && stompedCnt > 0;

    /// <summary>Kills whatever its health; a bomb does not go off. A zombie is only stomped.</summary>
    public virtual void powerUpContact()
    {
        if (isZombie)
        {
            if (!IsLyingZombie) ReceiveStomp(shouldStomp: false);
            return;
        }
        if (shouldEnrage) Get<Enrage>()?.GoEnraged();
        TakeDeathBlow();
        die();
    }

    // ---- the muscle yolk: he stops it at the touch, and strikes a moment later

    public virtual bool CanBeAttackByMuscleYolk() => !IsDizzy() && (canDizzyMuscleYolk || !dead && muscleYolkKillable);

    public virtual void MuscleYolkStop() => StopMovementCompletely();

    public virtual void StopMovementCompletely()
    {
        HaltBody(Freeze.All);
        heldStill = true;
        animBase.StopAll();
    }

    public void ResumeMovement()
    {
        heldStill = false;
        if (rb != null) rb.Freeze = Freeze.Angle;
    }

    public virtual void MuscleYolkAttack(Vector2 hitVector)
    {
        if (canDizzyMuscleYolk)
        {
            StartMuscleYolkDizzy();
            return;
        }
        TakeDeathBlowInRealTime();
        DieByMuscleYolkAttack(hitVector);
    }

    /// <summary>It flies off along the blow, with the gravity that it had.</summary>
    public void DieByMuscleYolkAttack(Vector2 hitVector)
    {
        BeginDeath();
        cancelMovement = true;
        SwitchColliders(false);
        HaltBody(Freeze.Angle);
        RigidBody.Kick(hitVector);
        ShowDeath();
    }

    // ---- the helmet's spike and the bouncing shot

    public virtual void NewHelmetAttack()
    {
        if (shouldIgnoreNewHelmet) return;
        if (canDizzyMuscleYolk)
        {
            StartMuscleYolkDizzy();
            return;
        }
        TakeDeathBlowInRealTime();
        powerUpContact();
    }

    // ---- dazed

    public bool IsDizzy() => state is STATE.DIZZY or STATE.DIZZY_WAKEUP;

    public void StartMuscleYolkDizzy()
    {
        if (IsDizzy()) return;      // the helmet's spike strikes in every step
        EnemyEffects.Blow();
        animBase.ResumeAll();
        state = STATE.DIZZY;
        // A stomp ends the state before the daze is over: tag, stars and wake-up may be those of an earlier one.
        if (cachedTag == "") cachedTag = Tag;
        Object.Tag = "Default";
        CreateDizzyStars();
        wakeUp?.Kill();
        wakeUp = Scene.Tweens.After(this, DIZZY_TIME, MuscleYolkDizzyWakeUp).RestingInPause();
    }

    public void CreateDizzyStars()
    {
        RemoveDizzyStars();
        circlingStars = dizzyStarsPrefab.CopyInWorld(null, dizzyStarsPoint?.Position ?? Position).Get<DizzyStars>()!;
        circlingStars.Init(DIZZY_TIME);
    }

    public void MuscleYolkDizzyWakeUp()
    {
        if (dead) return;
        state = STATE.DIZZY_WAKEUP;
        animBase.SetDizzyWakeUpAnimation();
    }

    /// <summary>The animation controller calls this when the wake-up frames end.</summary>
    public void EndMuscleYolkDizzy()
    {
        if (cachedTag != "") Object.Tag = cachedTag;
        cachedTag = "";
        ResumeMovement();
    }

    private void RemoveDizzyStars()
    {
        if (circlingStars.Exists()) circlingStars.FastDestroy();
        circlingStars = null;
    }

    // ---- what the blows share

    /// <summary>A blow that it survives, once: it only makes it angry.</summary>
    public void EnragedSpecial(Enrage e)
    {
        if (e.isEnraged) return;
        e.GoEnraged();
        EnemyEffects.HitSound();
        BeginStomped();
    }

    /// <summary>Brings its body to rest with a mass of 1, and holds it in these respects.</summary>
    protected void HaltBody(Freeze freeze)
    {
        var body = RigidBody;
        body.Freeze = freeze;
        body.Mass = 1;
        body.Velocity = default;
        body.Spin = 0;
    }

    private void KillOrEnrage()
    {
        if (ShouldEnrage() && Get<Enrage>() is { } rage)
        {
            Object.Layer = Layers.passableEnemy;
            EnragedSpecial(rage);
            return;
        }
        TakeDeathBlow();
        DieOrCountDown();
    }

    /// <summary>All that is seen and heard of a killing blow. The death itself is the caller's.</summary>
    protected void TakeDeathBlow()
    {
        Object.Layer = Layers.passableEnemy;
        health = -1;
        BeginStomped();
        EnemyEffects.Blow();
    }

    /// <summary>For blows that stop the game's time: its frames play on meanwhile.</summary>
    private void TakeDeathBlowInRealTime()
    {
        animBase.ResumeAll();
        animBase.UseRealTimeForDyingAndStomped();
        TakeDeathBlow();
    }
}
