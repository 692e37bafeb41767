namespace Plinder;

/// <summary>
/// The round little fellow. He runs by himself, turns at walls, jumps when the screen is pressed, collects fruit, dies
/// and comes back. There is one in the level scene, and everybody reaches him through <see cref="instance"/>.
/// </summary>
public sealed partial class Player : Component
{
    public enum Direction { LEFT, RIGHT, NONE }
    public enum GroundedCollisionCheck { NORMAL, LENIENT }

    public const float DEFAULT_GRAVITY_SCALE = 100;
    /// <summary>Where his feet count for the question which piece he is in; the real ones are 8 below his middle.</summary>
    public const int OFFSET_Y_AT_FEET = -23;

    public static Player? instance;

    // ---- how he moves; units and units a second

    public float _jumpVelocity = 370;
    private const float horizontalVelocity = 115;
    private const float mudVelocity = 50;
    public float stickyVelocity = 0.5f;
    private const float cappedVelocity = 400;
    public float halfWidth = 8, halfHeight = 8;
    public const int maxJumpAllowance = 2;

    // ---- what he is made of

    public required Body rb;
    public required BoxCollider deathCollider;
    public required Collider[] collidersToDisable;
    public required SpriteRenderer playerRenderer;
    public required SceneObject bottomPoint;
    public uint collidingLeftRightMask = Layers.Mask(Layers.scenery, Layers.CloudPlatform, Layers.walkableEnemy, Layers.enemy);
    public GameCamera? gameCamera;
    private Vector2 originalSize;

    // ---- what he is up to

    public float currentHorizontalVelocity, cachedHorizontalVel;
    /// <summary>His speed at the end of his last step, before the solver spent it: what a stomp is judged by.</summary>
    public Vector2 deltaVelocity;
    /// <summary>Where he was before the solver moved him.</summary>
    private Vector2 stepBegan;
    public bool topColliding, bottomColliding, leftColliding, rightColliding;
    private bool oldLeftColliding, oldRightColliding, oldBottomColliding;
    /// <summary>A jump came since his last movement step.</summary>
    public bool jumped;
    public bool stuck, pipeStuck, mudStuck, inBubble, usingGrapplingHook, isOnTornado;
    /// <summary>Nothing kills him while this is set: flights, cables, tests.</summary>
    public bool invulnerable;
    public bool dying, respawning, beaming;
    /// <summary>Set by conveyor belts.</summary>
    public bool slowed, quickened;
    public int jumpAllowance = maxJumpAllowance;
    private int frameCount;

    public float HorizontalVelocity => mudStuck ? mudVelocity : horizontalVelocity;
    public float CachedHorizontalVel => cachedHorizontalVel;
    public float CurrentHorizontalVel { get => currentHorizontalVelocity; set => currentHorizontalVelocity = value; }
    public Vector2 DeltaVelocity => deltaVelocity;
    public bool Stuck { get => stuck; set => stuck = value; }
    public bool Slowed { get => slowed; set => slowed = value; }
    public bool Quickened { get => quickened; set => quickened = value; }
    public int MaxJumpAllowance => maxJumpAllowance;
    public int JumpAllowance { get => jumpAllowance; set => jumpAllowance = value; }
    public bool AllowInput { get => allowInput; set => allowInput = value; }

    /// <summary>The speed of a jump. Mud is heard when it is asked for.</summary>
    public float jumpVelocity
    {
        get
        {
            if (!mudStuck) return _jumpVelocity;
            SoundManager.instance.playSound("mud_jump", -0.3f * Chance.Value, 0.4f);
            return 370;
        }
    }

    protected override void Created()
    {
        instance = this;
        InitPlayerAnimator();
    }

    protected override void Started()
    {
        gameCamera = Scene.Find<GameCamera>();
        CharacterManager.instance?.SetupAnims(this);
        RefreshCharacter();
        fruitCounter = Scene.FindTagged("FruitCount");
        MakeFruitEffects();
        cachedHorizontalVel = currentHorizontalVelocity = HorizontalVelocity;
        rb.Velocity = new Vector2(HorizontalVelocity, 0);
        dying = respawning = beaming = mudStuck = false;
        deltaVelocity = rb.Velocity;
        enableColliders();
        originalSize = deathCollider.Size;
        if (Globals.invincible) invulnerable = true;
        TestPowerUp();
        if (forceRespawnGraphics) ExecuteRespawnGraphics();
    }

    protected override void Destroyed()
    {
        if (instance == this) instance = null;
    }

    protected override void FrameStep()
    {
        if (fastTravelActive || pipeStuck) return;
        if (IsAnyPowerupActive()) UpdatePowerupTimers();
        if (AreFlipperOnThisLevel()) FlipperChecks();
        TrackTouch();
        UpdateDraining();
        Breathe();
        if (robotMagnet && !beaming) RobotMagnet();
        if (IsMuscleYolkTransforSmallGrounded()) MuscleYolkTransformSmallGrounded();
    }

    protected override void PhysicsStep()
    {
        stepBegan = Position;
        CheckHolder();
        CheckHalt();
        if (fastTravelActive)
        {
            TravelFast();
            return;
        }
        if (FLY_UP)
        {
            FlyUp();
            return;
        }
        if (jumped && Globals.debugFlyUp) StartFlyUp();
        InvincibilityEnemyRadiusCheck();
        ShieldEnemyRadiusCheck();
        ShieldInvulnerableTimer();
        if (IsPowerupActive(Power.ironsuit)) StepFlight();
        else
        {
            if (!IsCarried) UpdatePhysics();
            UpdateControls();
            RideAlong();
            UpdateGraphics();
        }
        currentPlayerAnimator.CheckHead();
        CheckChunkComplete();
        frameCount++;
        deltaVelocity = rb.Velocity;
    }

    private static float SignOf(float speed) => speed >= 0 ? 1 : -1;
}
