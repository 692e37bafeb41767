namespace Plinder;

/// <summary>A companion that floats after the player, leaves him to work on its targets, and dies with him.</summary>
public abstract class Pet : Component, IDefiesDeath
{
    public enum State { NONE, FOLLOW_PLAYER, EXECUTE_ACTION }
    /// <summary>From the player's death to the life that it costs.</summary>
    public enum DDState { NONE, GO_TO_PLAYER, SHOW_HEARTS, REMOVE_LIFE }

    /// <summary>Behind the tower: a companion hides no floor, fruit or enemy. Bites and puffs are before them.</summary>
    public const int PetOrder = -3, AtWorkOrder = 9;
    public const float HeartsAbove = 24;
    /// <summary>Where pets, bubble and lightning look for enemies.</summary>
    public const uint PreyLayers = 1u << Layers.enemy | 1u << Layers.passableEnemy | 1u << Layers.walkableEnemy;

    private const float followPlayerDelay = 0.3f, maxPlayerRadius = 400, maxPlayerDistanceAhead = 100;
    private const float yDeltaMax = 24, turnsAtSpeed = 10;
    private static readonly Function functionBreathe = new(amplitude: 2, period: 0.25f);

    public static readonly Template deathEffect = Spawning.OneShot("pet puff", "pet.puff", AtWorkOrder);

    public required SceneObject spriteTransform;
    public required PowerUpHeartsController heartsController;
    public Vector2 followPlayerOffset;
    public float followTargetDelay = 0.3f, minDistanceToAction;
    public float actionAnimationTime = 0.5f;
    public bool enableBreathe = true;
    /// <summary>The pet bobs on its way to a target too, not only beside the player.</summary>
    public bool breatheOnTarget;
    public bool deathDefyingPet;
    public int deathDefyingPetLives = 1;
    public DDState ddState;

    protected Player _player = null!;
    protected Animator anim = null!;
    protected bool movementReturnToPlayer;
    protected State _state;
    private Vector2 _currentPlayerVelocity, _currentTargetVelocity;
    private float actionTimer;
    private Breathe breathe = null!;

    /// <summary>How a power-up strikes an enemy. False when it is none, or one that shrugs it off.</summary>
    public static bool KillEnemy(SceneObject targetGO) => targetGO.Strike(Attack.Pet);

    // ---- what a species says

    protected abstract bool IsTargetAvailable();
    protected abstract Vector2 CurrentTargetPosition();
    protected abstract void ClearCurrentTargets();
    /// <summary>The pet has come to its target.</summary>
    protected abstract void ActionTarget();
    /// <summary>The pet is gone for good, and takes its kind off the player's list.</summary>
    protected abstract void EndPower();

    protected virtual void CheckForPossibleTargets() { }
    protected virtual bool ShouldDoAction() => true;
    protected virtual bool IsPlayerTooFarAhead() => _player.Position.Y > Position.Y + maxPlayerDistanceAhead;
    protected virtual void StartStateExecuteAction() { }
    protected virtual void ExitStateExecuteAction() { }

    // ---- life

    protected override void Created()
    {
        _player = Player.instance!;
        anim = Get<Animator>()!;
    }

    protected override void Started() => Setup();

    private void Setup()
    {
        SetState(State.FOLLOW_PLAYER);
        breathe = new Breathe(spriteTransform);
    }

    public void SetDeathDefying()
    {
        deathDefyingPet = true;
        deathDefyingPetLives = IDefiesDeath.Lives;
        heartsController.ShowLives(deathDefyingPetLives);
    }

    protected void SetState(State state)
    {
        if (state == _state) return;
        if (_state == State.EXECUTE_ACTION) ExitStateExecuteAction();
        _state = state;
        if (_state == State.EXECUTE_ACTION) StartStateExecuteAction();
    }

    /// <summary>For a species whose action ends by the clock, not by its animation: it calls this in each step.</summary>
    public void CheckActionTime()
    {
        if (_state != State.EXECUTE_ACTION) return;
        actionTimer += Clock.Delta;
        if (actionTimer < actionAnimationTime) return;
        actionTimer = 0;
        SetState(State.FOLLOW_PLAYER);
    }

    protected override void PhysicsStep()
    {
        if (ddState == DDState.GO_TO_PLAYER) GoToPlayer();
        else Movement();
        CheckDead();
        CheckRespawning();
    }

    // ---- moving

    private void Movement()
    {
        CheckPlayerPosition();
        CheckForPossibleTargets();
        CheckDistanceToTarget();
        CheckState();
        MoveTo(PetPosition());
    }

    private void CheckPlayerPosition()
    {
        if (IsPlayerTooFarAhead()) ReturnToPlayer();
        if (HasPetReturntoPlayer()) movementReturnToPlayer = false;
    }

    private bool HasPetReturntoPlayer() => Position.Y > _player.Position.Y;

    private void ReturnToPlayer()
    {
        movementReturnToPlayer = true;
        ClearCurrentTargets();
    }

    private void CheckDistanceToTarget()
    {
        if (!IsTargetAvailable()) return;
        float distance = Vector2.Distance(Position, CurrentTargetPosition());
        if (distance >= minDistanceToAction || !ShouldDoAction()) return;
        if (Scene.Log.Loud) Scene.Log.Line("Target Distance:" + distance);
        ActionTarget();
    }

    private void CheckState() => SetState(IsTargetAvailable() ? State.EXECUTE_ACTION : State.FOLLOW_PLAYER);

    private bool CanHaveTargetPosition() => IsTargetAvailable() && !movementReturnToPlayer;
    private Vector2 PetPosition() => CanHaveTargetPosition() ? PositionWithTarget() : PositionWithoutTarget();

    private Vector2 PositionWithTarget()
    {
        if (enableBreathe && breatheOnTarget) BreatheMovement();
        return GotoTarget();
    }

    private Vector2 PositionWithoutTarget()
    {
        if (CanBreathe()) BreatheMovement();
        return FollowPlayer();
    }

    private Vector2 GotoTarget()
        => Ease.Follow(Position, CurrentTargetPosition(), ref _currentTargetVelocity, followTargetDelay, Clock.Step);

    private Vector2 FollowPlayer()
        => Ease.Follow(Position, PlayerPosition(), ref _currentPlayerVelocity, followPlayerDelay, Clock.Step);
    private Vector2 PlayerPosition() => _player.Position + followPlayerOffset;
    private bool MatchPlayerY() => MathF.Abs(PlayerPosition().Y - Position.Y) < yDeltaMax;
    private bool CanBreathe() => enableBreathe && MatchPlayerY();
    private void BreatheMovement() => breathe.Move(Vector2.UnitY, functionBreathe);

    private void MoveTo(Vector2 place)
    {
        CheckMovementDirection((place.X - Position.X) / Clock.Step);
        Position = place;
    }

    private void CheckMovementDirection(float speed)
    {
        if (MathF.Abs(speed) > turnsAtSpeed) spriteTransform.LocalScale = new Vector2(MathF.Sign(speed), 1);
    }

    // ---- when he dies

    private void CheckDead()
    {
        if (_player.dying) Death();
    }

    /// <summary>In every step of the player's death.</summary>
    protected virtual void Death()
    {
        if (ShouldPetDie()) Vanish();
    }

    /// <summary>One with hearts does not: it sets off to pay one.</summary>
    private bool ShouldPetDie()
    {
        if (deathDefyingPet && ddState == DDState.NONE) ddState = DDState.GO_TO_PLAYER;
        return !deathDefyingPet;
    }

    private void GoToPlayer()
    {
        MoveTo(PositionWithoutTarget());
        ClearCurrentTargets();
        if (MathF.Abs(_player.Position.Y - Position.Y) < maxPlayerRadius && !_player.respawning) ddState = DDState.SHOW_HEARTS;
    }

    private void CheckRespawning()
    {
        if (ddState != DDState.SHOW_HEARTS || !_player.respawning) return;
        ddState = DDState.REMOVE_LIFE;
        RespawnPet();
        ReturnToPlayer();
    }

    private void RespawnPet() => heartsController.ShowLoss(deathDefyingPetLives, RemoveLife);

    private void RemoveLife()
    {
        ddState = DDState.NONE;
        heartsController.ShowSkin(--deathDefyingPetLives);
        if (deathDefyingPetLives == 0) Vanish();
    }

    private void Vanish()
    {
        EndPower();
        deathEffect.Copy(null, Position);
        Object.Destroy();
        Scene.Log.Line("DESTROY PET");
    }
}
