namespace Plinder;

/// <summary>
/// What the mother blob and her young share: a life and, within it, a hop, each a row of states whose steps the species fills in;
/// the probes for floor and wall; and a stomp of their own.
/// </summary>
public abstract class BaseBlob : EnemyBase
{
    public enum EnemyState { NONE, SPAWN, ALIVE, DYING, DEAD }
    public enum JumpState { NONE, READY, JUMPING, LAND, FINISH }

    /// <summary>The probes for the floor begin this far inside the body.</summary>
    private const float ProbeInset = 0.5f;
    /// <summary>So long a stomp that leaves it a life makes it harmless.</summary>
    private const float StompTime = 0.5f;

    /// <summary>The picture of its body, on a child, and that of its puff.</summary>
    public SpriteRenderer enemySprite = null!, appearSprite = null!;

    /// <summary>The push of a hop to the right.</summary>
    public Vector2 jumpForce = new(5000, 15000);
    /// <summary>Seconds on the ground between two hops.</summary>
    public float jumpDelayTime = 2;
    /// <summary>On the ground, a sideways speed below this is cut to nothing.</summary>
    public float jumpLandingDrag;
    /// <summary>It hangs at the top of a hop: while slower than the check, it has the lesser gravity.</summary>
    public bool jumpApexWaitActive;
    public float jumpApexVerticalVelocityCheck = 20;
    public float normalGravityScale = NormalGravity, jumpApexGravityScale = 15;
    /// <summary>Seconds that these states last.</summary>
    public float spawnTime, startJumpAnimationTime, landJumpAnimationTime, dyingAnimationTime;

    /// <summary>Where the probes begin, on a blob that faces right.</summary>
    public Vector2 checkGroundLeft, checkGroundRight, checkCollisionLeftBottom, checkCollisionLeftTop;
    public float checkGroundDistance = 0.1f, checkCollisionDistance = 2;
    public uint checkGroudLayer = Layers.Ground;

    public EnemyState enemyState;
    public JumpState jumpState;
    /// <summary>Seconds on the ground since its last hop.</summary>
    public float executeJumpTimer;
    /// <summary>Seconds in the present state, where the species counts them.</summary>
    public float enemyStatesTimer, jumpStatesTimer;

    /// <summary>Makes the object this blob: body, pictures, probes that fit the body, controller and clips.</summary>
    protected void BuildOn(SceneObject o, float width, float height, Animator clips, bool large = false)
    {
        float side = width / 2, feet = -ClassicBodies.Feet;
        goingRight = true;
        checkGroundLeft = new(-side, feet + ProbeInset);
        checkGroundRight = new(side, feet + ProbeInset);
        checkGroundDistance = 2 * ProbeInset;
        checkCollisionLeftBottom = new(side, feet + height / 4);
        checkCollisionLeftTop = new(side, feet + height * 3 / 4);
        enemySprite = new SpriteRenderer { Order = EnemyParts.BodyOrder };
        appearSprite = new SpriteRenderer { Order = Spawning.EffectOrder };
        o.In(Layers.enemy)
            .Add(new Body { Freeze = Freeze.Angle })
            .Add(new BoxCollider(width, height, 0, feet + height / 2) { Friction = HopperParts.Grip })
            .Add(new SceneObject("body").Add(enemySprite))
            .Add(new SceneObject("puff").At(0, feet + height / 2).Add(appearSprite))
            .Add(this)
            .Add(new EnemyAnimClips { appearEffectSpriteRenderer = appearSprite, LargePuff = large })
            .Add(clips);
    }

    protected override void Started()
    {
        base.Started();
        Init();
    }

    protected override void PhysicsStep()
    {
        BaseStep();
        UpdateEnemyState();
        CheckVisible();
    }

    public override void reset()
    {
        base.reset();
        RigidBody.Type = BodyType.Dynamic;
        anim!.Restart();
        ChangeJumpState(JumpState.NONE);
        ChangeEnemyState(EnemyState.SPAWN);
    }

    // ---- the species' steps; those with a body are what both do alike

    protected abstract void Init();
    protected abstract void StartDyingState();
    protected abstract void UpdateDyingState();
    protected abstract void StartReadyJumpState();
    protected abstract void StartJumpingJumpState();
    protected abstract void StartLandJumpState();
    protected abstract void StartFinishJumpState();
    protected abstract void UpdateJumpingJumpState();
    protected abstract void Death();

    protected virtual void StartAliveState() { }
    protected virtual void StartDeadState() => Death();
    protected virtual void UpdateSpawnState() { }
    protected virtual void UpdateDeadState() { }
    protected virtual void UpdateStartJumpState() { }
    protected virtual void UpdateLandJumpState() { }

    protected virtual void StartSpawnState()
    {
        TurnInvisible();
        ChangeEnemyState(EnemyState.ALIVE);
    }

    protected virtual void UpdateAliveState()
    {
        if (dead) return;       // struck down by a power-up: it must not hop off the floors that it falls through
        UpdateJumpState();
        StopHorizontalDrag();
    }

    protected virtual void UpdateNoneJumpState()
    {
        CheckJump();
        CollisionCheckSide();
    }

    // ---- states

    public void ChangeEnemyState(EnemyState next)
    {
        if (next == enemyState) return;
        enemyState = next;
        enemyStatesTimer = 0;
        switch (next)
        {
            case EnemyState.SPAWN: StartSpawnState(); break;
            case EnemyState.ALIVE: StartAliveState(); break;
            case EnemyState.DYING: StartDyingState(); break;
            case EnemyState.DEAD: StartDeadState(); break;
        }
    }

    public void UpdateEnemyState()
    {
        switch (enemyState)
        {
            case EnemyState.SPAWN: UpdateSpawnState(); break;
            case EnemyState.ALIVE: UpdateAliveState(); break;
            case EnemyState.DYING: UpdateDyingState(); break;
            case EnemyState.DEAD: UpdateDeadState(); break;
        }
    }

    public void ChangeJumpState(JumpState next)
    {
        if (next == jumpState) return;
        jumpState = next;
        jumpStatesTimer = 0;
        switch (next)
        {
            case JumpState.READY: StartReadyJumpState(); break;
            case JumpState.JUMPING: StartJumpingJumpState(); break;
            case JumpState.LAND: StartLandJumpState(); break;
            case JumpState.FINISH: StartFinishJumpState(); break;
        }
    }

    public void UpdateJumpState()
    {
        switch (jumpState)
        {
            case JumpState.NONE: UpdateNoneJumpState(); break;
            case JumpState.READY: UpdateStartJumpState(); break;
            case JumpState.JUMPING: UpdateJumpingJumpState(); break;
            case JumpState.LAND: UpdateLandJumpState(); break;
        }
    }

    // ---- the hop

    public bool IsGrounded() => RigidBody.Velocity.Y <= 0
        && (Meets(checkGroundLeft, -Vector2.UnitY, checkGroundDistance)
            || Meets(checkGroundRight, -Vector2.UnitY, checkGroundDistance));

    public void CheckJump()
    {
        if (!IsGrounded()) return;
        executeJumpTimer += Clock.Step;
        if (executeJumpTimer > jumpDelayTime) ChangeJumpState(JumpState.READY);
    }

    public void ExecuteJump()
    {
        executeJumpTimer = 0;
        RigidBody.PushAlong(jumpForce with { X = Facing * jumpForce.X });
    }

    protected void ShowJumpDirection() => anim!.Set("JumpDirection", RigidBody.Velocity.Y >= 0 ? 1 : -1);

    public bool IsJumpApexWaitActive() => jumpApexWaitActive;

    public void JumpApexWait()
    {
        if (!IsJumpApexWaitActive()) return;
        RigidBody.GravityScale = MathF.Abs(RigidBody.Velocity.Y) < jumpApexVerticalVelocityCheck
            ? jumpApexGravityScale
            : normalGravityScale;
    }

    public void StopHorizontalDrag()
    {
        var body = RigidBody;
        if (MathF.Abs(body.Velocity.X) < jumpLandingDrag && canUpdatePosition() && IsGrounded())
            body.Velocity = body.Velocity with { X = 0 };
    }

    // ---- walls

    public bool IsSideCollision()
        => Meets(checkCollisionLeftBottom, new(Facing, 0), checkCollisionDistance)
        || Meets(checkCollisionLeftTop, new(Facing, 0), checkCollisionDistance);

    public void CollisionCheckSide()
    {
        if (IsSideCollision()) ChangeSideDirection();
    }

    public void ChangeSideDirection()
    {
        goingRight = !goingRight;
        Object.LocalScale = Object.LocalScale with { X = -Object.LocalScale.X };
    }

    private bool Meets(Vector2 point, Vector2 direction, float length)
        => Scene.Physics.Ray(Object.ToWorld(point), direction, length, checkGroudLayer).Any;

    // ---- being there

    public void EnableColliders() => SwitchColliders(On);
    public void DisableColliders() => SwitchColliders(false);
    public void TurnVisible() => enemySprite.Object.Active = true;
    public void TurnInvisible() => enemySprite.Object.Active = false;

    public void CheckVisible()
    {
        if (!animBase.IsVisible) TurnInvisible();
        else if (animBase.playingAppear != EnemyAnimBase.EFFECT_STATE.DISAPPEARING_VISIBLE) TurnVisible();
    }

    // ---- the player's touch

    protected override void CollisionBegan(Collision collision)
    {
        if (!collision.Object.Tag.Contains("Player") || Player.instance is not { } player) return;
        bool stomps = ShouldAddStomp(collision.Normal) || player.IsInvincible() || isSpring && player.IsShieldActive();
        if (stomps && stompable && !ShouldCancelStomp(collision)) TakeStomp(player);
        else if (killOnTouch && player.ShouldNewEnemyKillPlayer(null)) player.StartDeathBy(Object, bumped: true);
    }

    private void TakeStomp(Player player)
    {
        EnemyEffects.HitSound();
        BeginStomped();
        Object.Layer = Layers.passableEnemy;
        player.Stomp(bounceForce, haveStompFreeze);
        if (--health > 0)
        {
            After(StompTime, endStomped);
            return;
        }
        EnemyEffects.ShakeAndFlash();
        ChangeEnemyState(EnemyState.DYING);
    }
}
