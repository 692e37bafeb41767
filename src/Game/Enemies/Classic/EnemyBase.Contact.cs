namespace Plinder;

/// <summary>The player runs into it or lands on it: stomp, deadly touch, death, and the bomb's countdown.</summary>
public partial class EnemyBase
{
    public const float DEFAULT_BOUNCE_FORCE = 300;
    protected const float Volume = 0.8f;
    /// <summary>A stomp needs more than this share of the player's direction to point down.</summary>
    private const float LeastStompShare = 0.2f;
    private const int StompedCount = 60;
    private const float DeathHop = 200;
    private const float BombWarningDelay = 0.82f, BombHeadStart = 0.01f;
    private const float WobbleDepth = 0.5f, WobbleStepsX = 50, WobbleStepsY = 100;
    private const float BlastShakeTime = 0.2f, BlastShakeDegrees = 15;
    private const int BlastShakeVibrato = 100;

    // ---- stomp and touch

    public int health = 1;
    public bool stompable;
    public bool killOnTouch = true;
    /// <summary>The upward speed of the player who stomps it.</summary>
    public float bounceForce = DEFAULT_BOUNCE_FORCE;
    /// <summary>Stomps never kill it, whatever its health.</summary>
    public bool shouldBlockStomp;
    public bool turnPassableOnStomp = true;
    /// <summary>A blow sets off its <see cref="Enrage"/>.</summary>
    public bool shouldEnrage;
    /// <summary>Any touch of a shielded or big player counts as a stomp.</summary>
    public bool isSpring;
    /// <summary>Like <see cref="isSpring"/>, and power-ups only stomp it.</summary>
    public bool isZombie;
    /// <summary>The big muscle yolk's stomp on it stops time for a moment.</summary>
    public bool haveStompFreeze = true;
    /// <summary>Its touch kills even the big muscle yolk.</summary>
    public bool canKillMuscleYolk;
    /// <summary>Not 0 from a stomp until the stomped frames have ended. It is harmless meanwhile.</summary>
    public int stompedCnt;

    // ---- death

    /// <summary>Death switches its colliders off.</summary>
    public bool fallThoughWorld = true;
    /// <summary>Death hands its body over to gravity.</summary>
    public bool disableKinematic = true;
    public bool hopOnDeath = true;

    // ---- the bomb

    /// <summary>Its death blow starts a countdown, and it dies in the blast.</summary>
    public bool exploding;
    /// <summary>It wobbles during the countdown.</summary>
    public bool warpShape = true;
    public float explodeDelay = 1;
    public float explodeRange = 50;
    /// <summary>Steps of the countdown so far; 0 while none runs.</summary>
    public int explodingCnt;
    public float explodeClock;

    /// <summary>It lies under a blow, or is dead. A bomb that dies of its own blast is not beaten: the blast hurts.</summary>
    public virtual bool IsBeaten => stompedCnt > 0 || dead && !exploding;

    private static bool IsPlayerBig => Player.instance?.IsMuscleYolkBigState() ?? false;

    protected override void CollisionBegan(Collision collision)
    {
        if (!collision.Object.Tag.Contains("Player") || Player.instance is not { } player) return;

        bool stomps = ShouldAddStomp(collision.Normal) || StompsByAnyTouch(player);
        if (stomps && !ShouldCancelStomp(collision) && IsStompable())
        {
            ReceiveStomp(shouldStomp: true);
            return;
        }
        if (exploding)
        {
            Object.Layer = Layers.passableEnemy;
            die();
            Bang();
        }
        if (killOnTouch && CanKillMuscleYolk(player)) player.StartDeathBy(Object, bumped: true);
    }

    private bool StompsByAnyTouch(Player player)
        => player.IsInvincible() || (isSpring || isZombie) && (player.IsShieldActive() || player.IsMuscleYolkBigState());

    /// <summary>
    /// He comes from above or from the side, and was falling: the solver has spent his speed by now, so the kept one counts.
    /// </summary>
    public virtual bool ShouldAddStomp(Vector2 normal)
        => normal.Y <= 0 && -Player.instance!.deltaVelocity.Normalized().Y > LeastStompShare;

    /// <summary>Landing on its weapon is no stomp.</summary>
    public virtual bool ShouldCancelStomp(Collision collision)
        => meleeSprite != null && collision.Mine.Object == meleeSprite.Object;

    public virtual bool IsStompable() => stompable;
    public bool KillWithStomp() => !(IsPlayerBig && canDizzyMuscleYolk) && (shouldEnrage || IsStompable());
    public bool ShouldEnrage() => shouldEnrage && !(IsPlayerBig && canDizzyMuscleYolk);
    public bool ShouldKillWithStomp() => health <= 0 && !shouldBlockStomp;
    public bool CanKillMuscleYolk(Player player) => !player.IsMuscleYolkBigState() || canKillMuscleYolk;

    /// <summary>
    /// The whole of a stomp. Without <paramref name="shouldStomp"/> the player does not bounce: something else struck it.
    /// </summary>
    public virtual void ReceiveStomp(bool shouldStomp)
    {
        EnemyEffects.HitSound();
        if (ShouldEnrage()) Get<Enrage>()?.GoEnraged();
        PlayerStomp(shouldStomp);
        if (!ShouldKillWithStomp()) return;
        EnemyEffects.ShakeAndFlash();
        DieOrCountDown();
    }

    /// <summary>Bounces the player and takes one health.</summary>
    public virtual void PlayerStomp(bool shouldStomp)
    {
        if (shouldStomp) Player.instance!.Stomp(bounceForce, haveStompFreeze);
        if (!KillWithStomp()) return;
        BeginStomped();
        if (turnPassableOnStomp) Object.Layer = Layers.passableEnemy;
        health--;
    }

    /// <summary>The animation controller calls this when the stomped frames end.</summary>
    public void endStomped()
    {
        stompedCnt = 0;
        Object.Layer = Layers.enemy;
    }

    protected void BeginStomped()
    {
        stompedCnt = StompedCount;
        animBase.setStompAnimation();
    }

    public virtual void TurnCollisionPassable() => SetLayers(Layers.passableEnemy, Layers.passableEnemy);
    public virtual void EndCollisionPassable() => SetLayers(Layers.enemy, Layers.melee);

    private void SetLayers(byte own, byte weapon)
    {
        Object.Layer = own;
        if (meleeSprite != null) meleeSprite.Object.Layer = weapon;
    }

    // ---- death

    /// <summary>Runs first at every death, whatever its cause.</summary>
    public virtual void EnemyDeath() { }

    public void die()
    {
        BeginDeath();
        if (fallThoughWorld) SwitchColliders(false);
        var body = RigidBody;
        if (disableKinematic)
        {
            body.GravityScale = NormalGravity;
            body.Type = BodyType.Dynamic;
            if (hopOnDeath) body.Velocity = new Vector2(0, DeathHop);
        }
        ShowDeath();
    }

    private void DieOrCountDown()
    {
        if (exploding) triggerBomb();
        else die();
    }

    private void BeginDeath()
    {
        EnemyDeath();
        dead = true;
        RemoveDizzyStars();
        if (!heldStill) return;
        // Else one that dies while stopped or dazed would hang in the air for good.
        ResumeMovement();
        animBase.ResumeAll();
    }

    private void ShowDeath()
    {
        animBase.setDyingAnimation();
        anim?.Set("Death", true);
    }

    /// <summary>Those on its own object; its children keep theirs.</summary>
    protected void SwitchColliders(bool on)
    {
        for (int i = 0; i < Object.Components.Count; i++)
            if (Object.Components[i] is Collider collider) collider.On = on;
    }

    // ---- the bomb

    public void triggerBomb()
    {
        SoundManager.instance.playDelayedSound("bomb_warning", BombWarningDelay, Volume);
        explodingCnt = 1;
        explodeClock = BombHeadStart;
    }

    private void StepBomb(Vector2 scale)
    {
        explodeClock += Clock.Step;
        explodingCnt++;
        if (warpShape)
        {
            scale.X = 1 + WobbleDepth * MathF.Cos(MathF.Tau * explodingCnt / WobbleStepsX);
            scale.Y = 1 + WobbleDepth * MathF.Sin(MathF.Tau * explodingCnt / WobbleStepsY);
        }
        if (explodeClock > explodeDelay) Explode();
        Object.LocalScale = scale;
    }

    protected virtual void Explode()
    {
        Bang();
        explodingCnt = 0;
        explodeClock = 0;
        if (Player.instance is { } player && Vector2.DistanceSquared(player.Position, Position) < explodeRange * explodeRange)
            player.StartDeath(forceDeath: false);
        die();
    }

    private static void Bang()
    {
        SoundManager.instance.playSound("bomb_explosion", Volume);
        Shake.Instance?.DoShakeRotation(BlastShakeTime, BlastShakeDegrees, BlastShakeVibrato);
    }
}
