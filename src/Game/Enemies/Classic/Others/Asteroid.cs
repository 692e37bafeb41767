/*
 * Drives a rock along a diagonal, turns it at walls and breaks it on demand. Each physics step
 * writes the velocity anew from currentDirection, the speed and the reasons to stop, while
 * collisions only change the direction. ChangeState leads from INIT to MOVE once the rock has half
 * appeared, and BUMP and BREAK return to MOVE by planned calls. A break copies one child and later
 * shrinks the rock itself, so one becomes two. A parent sets itself up in Started, a child is set
 * up by InitSpawn, and a destroyed rock takes those it has shed with it.
 */
using Size = Plinder.AsteroidData.Size;

namespace Plinder;

/// <summary>
/// A rock that drifts on the slant and rebounds from every side. Nothing kills it: a stomp or a blow breaks it into two of the
/// next size, and the smallest only flinches. <c>.Templates</c> has what it is made of, <c>.Reactions</c> its answers to the
/// player.
/// </summary>
public sealed partial class Asteroid : EnemyBase
{
    /// <summary>
    /// NONE holds only until Started or InitSpawn has set the first state.
    /// </summary>
    public enum State { NONE, INIT, MOVE, BUMP, BREAK }

    public const float BREAK_FREEZE_FRAME = 0.05f;
    public const float MAX_DISTANCE_TO_PLAYER = 1000;
    private const State initialState = State.INIT;
    /// <summary>Each axis of its direction after a bounce, and after a break.</summary>
    private const float Slant = 0.7f, Diagonal = 0.70710677f;
    /// <summary>
    /// A slowed rock with a speed of 26 creeps at 0.26.
    /// </summary>
    private const float SlowedShare = 0.01f;
    private const float DebrisLifeTime = 2;

    // ---- settings

    public Size initialSize;
    public Vector2 startingDir = Vector2.One;
    public float velocity = 20;
    public float cappedVelocity = 200;
    public uint collisionLayer = Layers.Ground;
    /// <summary>
    /// Seconds after a bounce in which others are ignored, so that two contacts at the same moment
    /// don't turn it twice.
    /// </summary>
    public float bounceCooldownTime = 0.02f;
    /// <summary>Seconds, its own hit stop included.</summary>
    public float bumpAnimTime = 0.25f, breakAnimTime = 0.4f, spawnParticlesDelay = 0.05f;

    /// <summary>The child with its picture, which a break punches down.</summary>
    public required SceneObject spriteTransform;
    public float punchAmount = 5, punchTime = 0.3f, punchElasticity = 1;
    public int punchVibrato = 10;
    public Func<float, float> punchCurve = Ease.OutQuad;

    public required ExplosionPart[] bigParticles, mediumParticles;
    public required SceneObject childrenSpawnPoint;
    public required Template mediumAsteroidPrefab, smallAsteroidPrefab;
    /// <summary>Its heart, which hurts also while its crust lets him through.</summary>
    public required CircleCollider deathCollider;
    /// <summary>
    /// May be null. If there is one, it is on only at the big size.
    /// </summary>
    public CircleCollider? bigSizeSafeguardCollider;

    // ---- its state

    public State currentState;
    public Size currentSize;
    public Vector2 currentDirection;
    /// <summary>
    /// True until MOVE begins, so that a rock still appearing does not drift.
    /// </summary>
    public bool stopped = true;
    /// <summary>Another has shed it.</summary>
    public bool isChild;
    /// <summary>
    /// Only those it has shed itself. Each of them destroys its own in turn.
    /// </summary>
    public readonly List<Asteroid> childrenAsteroid = [];
    private bool bounced;
    private StateTimer bounceTimer;
    private CircleCollider circleCollider2D = null!;

    /// <summary>
    /// Fetched here and not in Started, because InitSpawn uses all three on a fresh copy, before
    /// its Started.
    /// </summary>
    protected override void Created()
    {
        anim = Get<Animator>();
        animBase = Get<EnemyAnimBase>()!;
        circleCollider2D = Get<CircleCollider>()!;
    }

    protected override void Started()
    {
        base.Started();
        sprite = spriteTransform.Get<SpriteRenderer>();
        // A child has its state, size and direction from InitSpawn, and the lines below would
        // overwrite them.
        if (!IsParentAsteroid()) return;
        ChangeState(initialState);
        ChangeSize(initialSize);
        currentDirection = startingDir.Normalized();
        AskPlayerChunk();
    }

    protected override void Enabled()
    {
        Player.onEnterChunk += CheckPlayerChunkDistance;
        // It hears of no chunk changes while it is off, so it asks when it comes back. Before the
        // first state is set, Started does the asking.
        if (currentState != State.NONE) AskPlayerChunk();
    }

    protected override void Disabled() => Player.onEnterChunk -= CheckPlayerChunkDistance;

    protected override void Destroyed()
    {
        base.Destroyed();
        DestroyChildrenAsteroid();
    }

    protected override void FrameStep()
    {
        UpdateState();
        sprite!.Visible = animBase.IsVisible;
        if (invincibilityPassable) LetPlayerPassFromBelow();
    }

    protected override void PhysicsStep()
    {
        BaseStep();
        Movement();
    }

    // ---- drifting

    public void Movement()
    {
        CheckBounceDelay();
        // Overwrites whatever a collision or a push has done to the speed since the last step.
        RigidBody.Velocity = GetCurrentCappedVelocity();
    }

    public Vector2 GetCurrentVelocity() => ShouldStop() ? default : currentDirection * velocity * (slowed ? SlowedShare : 1);
    /// <summary>
    /// Caps only the way down: at a speed of 400 along (0.7, -0.7), Y goes from -280 to -200 while
    /// X stays 280.
    /// </summary>
    public Vector2 GetCurrentCappedVelocity() => Vector2.Max(GetCurrentVelocity(), new Vector2(float.MinValue, -cappedVelocity));
    public void StopMovement() => stopped = true;
    /// <summary>Its own rest ends. That of other enemies is a frozen body, which it never has.</summary>
    public new void ResumeMovement() => stopped = false;

    /// <summary>
    /// Any one reason is enough. A missing player counts as too far away, so the rock rests in a
    /// scene without one.
    /// </summary>
    public bool ShouldStop() => stopped || !IsPlayerDistanceCloseEnough() || !isPlayerChunkCloseEnough;

    public bool IsPlayerDistanceCloseEnough()
        => Player.instance is { } player && Vector2.Distance(player.Position, Position) < MAX_DISTANCE_TO_PLAYER;

    private void CheckBounceDelay()
    {
        if (bounced && bounceTimer.Passes(bounceCooldownTime)) bounced = false;
    }

    protected override void CollisionBegan(Collision collision)
    {
        base.CollisionBegan(collision);
        CheckCollision(collision);
    }

    /// <summary>A wall that it met during the cooldown, or that a break has sent it into, would hold it for good.</summary>
    protected override void CollisionStays(Collision collision)
    {
        if (collision.Held && !stopped) CheckCollision(collision);
    }

    private void CheckCollision(Collision collision)
    {
        if (!collision.Other.Object.IsIn(collisionLayer)) return;
        // A collision that is not held counts as a ceiling, with its normal straight down, so it
        // turns only a rising rock.
        var normal = collision.Held ? collision.Normal : -Vector2.UnitY;
        // Only a rock moving into the surface turns. On a floor with normal (0, 1), the direction
        // (0.7, -0.7) gives -0.7 and bounces; afterwards (0.7, 0.7) gives 0.7, and a lasting
        // contact does not send it back down.
        if (Vector2.Dot(currentDirection, normal) < 0) Bounce(currentDirection, normal);
    }

    public bool CanBounce() => !bounced;

    public void ChangeBounceDirection(Vector2 direction) => currentDirection = direction;

    public void Bounce(Vector2 direction, Vector2 normal)
    {
        if (!CanBounce()) return;
        bounced = true;
        var away = Vector2.Reflect(direction, normal);
        // Only the signs of the reflection are kept, so a sloped wall also sends it off on a
        // diagonal. An axis that comes out as 0 counts as negative.
        ChangeBounceDirection(new Vector2(away.X > 0 ? Slant : -Slant, away.Y > 0 ? Slant : -Slant));
        // A bump must not start one that is still unseen, nor let one that is breaking break again at the same size.
        if (currentState == State.MOVE) ChangeToBumpState();
    }

    // ---- states

    public void Break() => ChangeToBreakState();
    public void ChangeToBreakState() => ChangeState(State.BREAK);
    public void ChangeToBumpState() => ChangeState(State.BUMP);

    private void UpdateState()
    {
        if (currentState == State.INIT) InitUpdateState();
    }

    private void InitUpdateState()
    {
        if (animBase.IsAppearingHalfway()) ChangeState(State.MOVE);
    }

    public void ChangeState(State next)
    {
        // A planned call may find the rock destroyed. A blow during a break asks for the state it
        // is already in, so it does not break twice.
        if (!this.Exists() || next == currentState) return;
        ExitState(currentState);
        currentState = next;
        EnterState(next);
    }

    private void ExitState(State old)
    {
        if (AnimatorFlag(old) is { } flag) anim!.Set(flag, false);
        // The rest that EnterBreak began ends here, whichever state comes next.
        if (old == State.BREAK) ResumeMovement();
    }

    private void EnterState(State next)
    {
        if (AnimatorFlag(next) is { } flag) anim!.Set(flag, true);
        if (next == State.MOVE) isStomped = stopped = false;
        else if (next == State.BUMP) EnterBump();
        else if (next == State.BREAK) EnterBreak();
    }

    private static string? AnimatorFlag(State of) => of switch
    {
        State.MOVE => "Move",
        State.BUMP => "Bump",
        State.BREAK => "Break",
        _ => null,
    };

    private void EnterBump()
    {
        SoundManager.instance.playSoundInRange("asteroid_bump", Position, AsteroidData.GetBumpVolume(currentSize));
        // The rock goes on drifting meanwhile, since a bump does not stop it.
        Scene.Tweens.After(this, bumpAnimTime, ChangeFromBumpToMoveState).RestingInPause();
    }

    private void ChangeFromBumpToMoveState()
    {
        // A break may have begun during the bump, and this call must not cut it short.
        if (currentState == State.BUMP) ChangeState(State.MOVE);
    }

    private void EnterBreak()
    {
        SoundManager.instance.playSoundInRange("asteroid_break", Position, AsteroidData.GetBreakVolume(currentSize));
        FrameFreeze.Apply(BREAK_FREEZE_FRAME);
        Scene.Tweens.PunchPosition(spriteTransform, new Vector2(0, -punchAmount), punchTime, punchVibrato, punchElasticity)
            .Ease(punchCurve)
            .RestingInPause();
        StopMovement();
        if (CanBreak()) SpawnChildAsteroid();
        Scene.Tweens.After(this, breakAnimTime, ChangeFromBreakToMoveState).RestingInPause();
    }

    private void ChangeFromBreakToMoveState()
    {
        // The old size has to last until now, because SpawnParticles picks the chips by it during
        // the break. So breakAnimTime must stay longer than spawnParticlesDelay: 0.4 s against
        // 0.05 s.
        ReduceSize();
        ChangeState(State.MOVE);
    }

    // ---- sizes

    public bool CanReduceSize() => !AsteroidData.HaveNextSize(currentSize);

    public void ReduceSize()
    {
        if (CanReduceSize()) ChangeSize(AsteroidData.GetNextSize(currentSize));
    }

    public void ChangeSize(Size size)
    {
        // Set first, as RefreshCollidersSize reads it.
        currentSize = size;
        if (bigSizeSafeguardCollider != null) bigSizeSafeguardCollider.On = size == Size.BIG;
        // Nothing here sets these flags back if a small rock is given a larger size.
        if (size == Size.SMALL)
        {
            muscleYolkKillable = petKillable = forcePetKillable = invincibleKillable = false;
            canKillMuscleYolk = canBeDisabled = true;
        }
        anim!.Set("Size", AsteroidData.GetAnimValue(size));
        RefreshCollidersSize();
    }

    public void RefreshCollidersSize()
    {
        circleCollider2D.Radius = AsteroidData.GetColliderRadius(currentSize);
        circleCollider2D.Offset = AsteroidData.GetColliderOffset(currentSize);
        deathCollider.Radius = AsteroidData.GetDeathColliderRadius(currentSize);
    }

    // ---- shedding

    public bool CanBreak() => CanReduceSize();
    public bool IsParentAsteroid() => !isChild;
    /// <summary>
    /// Any size but medium gets the medium rock, so ask CanBreak first.
    /// </summary>
    public Template GetBreakPrefab() => currentSize == Size.MEDIUM ? smallAsteroidPrefab : mediumAsteroidPrefab;
    public ExplosionPart[] GetExplosionParts() => currentSize == Size.MEDIUM ? mediumParticles : bigParticles;

    /// <summary>The two part downwards, away from whoever has landed on them.</summary>
    private void SpawnChildAsteroid()
    {
        // This rock takes the left and the child the right. The parent keeps still until its break
        // ends, while the child is set moving straight away.
        currentDirection = new Vector2(-Diagonal, -Diagonal);
        var child = GetBreakPrefab().CopyInWorld(spawnedEnemies, childrenSpawnPoint.Position).Get<Asteroid>()!;
        child.InitSpawn(new Vector2(Diagonal, -Diagonal), tileMap);
        childrenAsteroid.Add(child);
        Scene.Tweens.After(this, spawnParticlesDelay, SpawnParticles).RestingInPause();
    }

    /// <summary>
    /// Call it right after the copy is made: isChild has to be set before Started, which would
    /// otherwise set the child up as a parent.
    /// </summary>
    public void InitSpawn(Vector2 direction, TileMap? chunk)
    {
        isChild = isPlayerChunkCloseEnough = true;
        GetTileMap = chunk;
        chunk?.AddOffspring(Object);
        animBase.shouldPlayAppear = false;
        // Skips INIT, since a shed rock does not appear with a puff.
        ChangeState(State.MOVE);
        ChangeSize(initialSize);
        currentDirection = direction;
    }

    private void SpawnParticles()
    {
        foreach (var piece in GetExplosionParts())
        {
            // Let go before they wake, so that they neither move with the rock nor vanish with it.
            // Each set can be used once: a big rock spends bigParticles first and mediumParticles
            // at its next break.
            piece.Object.SetParent(null, keepWorldPlace: true);
            piece.Object.Active = true;
            piece.Explode(deactivateLater: false);
            // Without a parent nothing else here removes them, so each is destroyed after 2
            // seconds.
            piece.After(DebrisLifeTime, piece.Object.Destroy);
        }
    }

    private void DestroyChildrenAsteroid()
    {
        foreach (var child in childrenAsteroid)
            if (child.Exists()) child.Object.Destroy();
    }
}
