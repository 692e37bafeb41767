namespace Plinder;

/// <summary>
/// What all classic enemies share: a state, health, a facing, and the counters that hold them still while they are stomped,
/// attack or are about to explode. Subclasses add a way to move; an <see cref="EnemyAnimBase"/> on the same object draws them.
/// </summary>
/// <remarks>
/// This file has the step, facing and chunk. Beside it: <c>.Contact</c> (stomp, touch, death, bomb), <c>.Reactions</c>
/// (power-ups and special characters), <c>.Attacks</c> (shots, melee), <c>.Spawning</c> and <c>.Backup</c>.
/// </remarks>
public partial class EnemyBase : Component, IChunkEnemy
{
    public enum STATE { WALKING, STOMPED, ATTACKING, SHOOTING, DYING, JUMPING, TURNING, IDLE, DIZZY, DIZZY_WAKEUP }

    public const float MIN_FLOOR_RAY_DISTANCE = 0.75f;
    /// <summary>The rotation target that means "go on round until upright"; 0 would turn all the way back.</summary>
    protected const float FullTurn = 360;
    protected const float NormalGravity = 100;
    private const float DegreesPerStep = 10;
    private const float LeftBehind = Level.chunkMaxSize + 10;

    public static SceneObject? spawnedEnemies => Level.spawnedEnemies;

    // ---- found on its object at the start

    public EnemyAnimBase animBase = null!;
    public SpriteRenderer? sprite;
    public OnPath? onPath;
    public Body? rb;
    public Animator? anim;

    // ---- its state

    public STATE state;
    public bool goingRight;
    public bool dead;
    /// <summary>It has turned round in this physics step.</summary>
    public bool directionChanged;
    /// <summary>The angle that <see cref="updateRotation"/> turns towards.</summary>
    public float targetRotation;
    /// <summary>The angle that <see cref="updateRotation"/> saw last.</summary>
    public float t;
    public bool DEBUG, mudDebug;

    // ---- its chunk

    /// <summary>Where its chunk stands; paths are told from there.</summary>
    public Vector2 originalPosition;
    public SceneObject? parentChunkObject;
    public int randSeed;
    public TileMap? tileMap;
    public int enemyChunkIndex;
    public bool checkPlayerChunkDistance;
    public int playerChunkRange = 1;
    public bool isPlayerChunkCloseEnough;

    /// <summary>Its body. One that has none gets it now, so ask <see cref="rb"/> to learn whether there is one.</summary>
    public Body RigidBody
    {
        get
        {
            rb ??= Get<Body>();
            if (rb == null) Object.Add(rb = new Body());
            return rb;
        }
    }

    protected override void Started()
    {
        dead = false;
        animBase = Get<EnemyAnimBase>()!;
        sprite = Get<SpriteRenderer>();
        onPath = Get<OnPath>();
        rb = Get<Body>();
        anim = Get<Animator>();
        lastSpawn = windupStart = Clock.Process + FirstSpawnDelay;
        backup();
    }

    protected override void PhysicsStep() => BaseStep();

    protected override void Destroyed() => RemoveDizzyStars();

    /// <summary>The step without any movement, for a species that skips the step of the class in between.</summary>
    protected void BaseStep()
    {
        directionChanged = false;
        var scale = Object.LocalScale;
        if (stompedCnt >= 1) state = STATE.STOMPED;
        else Object.LocalScale = scale with { Y = 1 };

        if (spawning != SPAWNING.NOTHING && !dead) StepSpawning();
        if (explodingCnt > 0) StepBomb(scale);
        if (shooting) StepShooting();
        if (melee) StepMelee();
        if (!dead) return;

        state = STATE.DYING;
        if (Player.instance is { } player && player.Position.Y - Position.Y > LeftBehind) Object.Active = false;
    }

    // ---- may it move?

    /// <summary>It has no room to walk, and rests in mid-stride.</summary>
    public virtual bool Stands => false;

    /// <summary>Alive, and neither stomped nor attacking nor about to explode.</summary>
    public bool canUpdatePosition() => explodingCnt <= 0 && attackingCnt <= 0 && stompedCnt <= 0 && !dead;

    public bool CanChangeDirection() => state != STATE.IDLE && !IsDizzy();
    public bool CanStateBeWalking() => state != STATE.TURNING && CanChangeDirection();
    public bool IsVerticallyStatic() => MathF.Abs(rb?.Velocity.Y ?? 0) < 8 * float.Epsilon;

    public virtual bool CanStartWalking() => true;
    public virtual void doJump() { }
    public virtual void orientate() { }

    // ---- facing and rotation

    /// <summary>1 while it goes right, else -1.</summary>
    public int Facing => goingRight ? 1 : -1;

    /// <summary>Its angle, from 0 to below 360.</summary>
    public float PositiveAngle => (Object.Angle % FullTurn + FullTurn) % FullTurn;

    /// <summary>A direction of the world, turned as the enemy is; never mirrored.</summary>
    public Vector2 Turned(Vector2 direction) => PositiveAngle switch
    {
        // Exact, so that a ray along a wall never grazes it.
        0 => direction,
        90 => new(-direction.Y, direction.X),
        180 => -direction,
        270 => new(direction.Y, -direction.X),
        var angle => HalvernUtils.RotateVec2(direction, angle),
    };

    public void changeDirection()
    {
        if (DEBUG) Scene.Log.Line("DIR CHANGE!");
        if (!canUpdatePosition()) return;
        if (CanChangeDirection())
        {
            directionChanged = true;
            goingRight = !goingRight;
        }
        if (animBase is EnemyAnimSkullSoldier { headOnly: true })
            SoundManager.instance.playSoundInRange("helmet_bounce", Position, 0.5f);
    }

    public void setDirection(bool right) => goingRight = right;
    public void setTargetRotation(float target) => targetRotation = target;
    public void ResetAutoRotate() => targetRotation = FullTurn;

    /// <summary>
    /// One step towards <see cref="targetRotation"/>. It takes no short cut over 0: a target below 0 starts it clockwise.
    /// </summary>
    public void updateRotation()
    {
        t = PositiveAngle;
        if (targetRotation == FullTurn && t < 1) targetRotation = 0;
        Object.Angle = HalvernUtils.slide(t, targetRotation, DegreesPerStep);
        if (targetRotation < 0) targetRotation += FullTurn;
    }

    // ---- its chunk

    public bool MayWake => !dead;
    public bool IsAlive => !dead;

    public int RandSeed { get => randSeed; set => randSeed = value; }

    public TileMap? GetTileMap
    {
        get => tileMap;
        set
        {
            tileMap = value;
            enemyChunkIndex = value == null ? 0 : IndexInStack(value.Object);
        }
    }

    public void SetChunk(TileMap chunk, Vector2 originalPosition, int randSeed)
    {
        setOriginalPosition(originalPosition);
        setParentChunkObject(chunk.Object);
        RandSeed = randSeed;
        GetTileMap = chunk;
    }

    public void setOriginalPosition(Vector2 p) => originalPosition = p;
    public void fixOriginalPosition(Vector2 p) => originalPosition += p;
    public void setParentChunkObject(SceneObject g) => parentChunkObject = g;

    public bool IsChunkWithinRange(int targetChunkIndex, int range) => Math.Abs(enemyChunkIndex - targetChunkIndex) <= range;

    /// <summary>For species that listen for the player's entering a chunk.</summary>
    public virtual void CheckPlayerChunkDistance(int playerChunkIndex)
    {
        if (checkPlayerChunkDistance) isPlayerChunkCloseEnough = IsChunkWithinRange(playerChunkIndex, playerChunkRange);
    }

    /// <summary>One that is made or woken in the chunk where he already stands would hear nothing of him.</summary>
    protected void AskPlayerChunk()
    {
        if (Player.instance is { } player) CheckPlayerChunkDistance(player.GetCurrentChunkIndex());
    }

    /// <summary>All classic enemies that this chunk has placed, the dead and the sleeping too.</summary>
    public List<SceneObject> GetEnemiesInSameChunk(SceneObject myChunk)
    {
        var all = spawnedEnemies?.GetAll<EnemyBase>(alsoInactive: true) ?? [];
        return [.. all.Where(enemy => enemy.parentChunkObject == myChunk).Select(enemy => enemy.Object)];
    }

    private static int IndexInStack(SceneObject chunk)
    {
        var siblings = chunk.Parent?.Children ?? [];
        for (int i = 0; i < siblings.Count; i++)
            if (siblings[i] == chunk) return i;
        return 0;
    }
}
