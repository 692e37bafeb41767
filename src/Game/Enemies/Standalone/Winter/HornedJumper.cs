namespace Plinder;

/// <summary>
/// A woolly ram that leaps at a player ahead, turns over and dives horns first. Only while it sticks in the floor, belly up,
/// can he land on it.
/// </summary>
public sealed class HornedJumper : StandaloneEnemy
{
    public enum STATE { WALKING, PREPARING, GOING_UP, ROTATE, GOING_DOWN, STUCK, RECOVERING, DYING }

    private const float WalkSpeed = 20, GravityScale = 150;
    /// <summary>What gravity takes in a step: with this it hangs in the air while it turns over.</summary>
    private const float Hang = 29.43f;
    /// <summary>A leap that a ceiling keeps lower than this leaves no room to dive.</summary>
    private const float LeastDiveHeight = 40;
    private const float DiveGain = 1.2f, FastestDive = 500;
    private const float StuckTime = 2, PullOutHop = 150, HornDepth = 3.5f;
    private const float WalkingMass = 100, StuckMass = 10000;
    private const float PrepareFps = 15, FlipFps = 20, StuckFps = 10;
    private const float ImpactVolume = 0.8f;
    private static readonly Vector2 leap = new(90, 400), nextFoothold = new(14, -20), footholdSize = new(2, 10);

    public STATE state;
    /// <summary>Corners of the area that must hold ground for it to leap, when it faces right.</summary>
    public required Vector2 leftBottomPoint, rightTopPoint;
    public EnemyPlayerHelper? eph;
    public required AnimatedElement puffAnimatedElement;
    public required Look[] walkingSprites, prepareSprites, upsideSprites, stuckSprites, recoverySprites;
    public required int walkingFPS;

    /// <summary>The height from which it leapt.</summary>
    public float startingY;

    public bool goingRight => Facing > 0;
    protected override bool Paces => state == STATE.WALKING && !Dead;

    public static readonly Template Template = new("woolyJumper", o =>
    {
        var ram = new HornedJumper
        {
            leftBottomPoint = new(26, -25),
            rightTopPoint = new(30, -17),
            eph = new EnemyPlayerHelper { maxHorizontalDiff = 100, maxVerticalDiff = 28 },
            puffAnimatedElement = o.AddImpactDust(),
            walkingFPS = 8,
            walkingSprites = Look.All("ram.walk"),
            prepareSprites = Look.All("ram.prepare"),
            upsideSprites = Look.All("ram.flip"),
            stuckSprites = Look.All("ram.stuck"),
            recoverySprites = Look.All("ram.recover"),
            deadSprite = new("ram.dead"),
        };
        o.In(Layers.enemy)
            .Add(new Body { Freeze = Freeze.Angle, GravityScale = GravityScale })
            .Add(new BoxCollider(18, 18, 0, -7))
            .Add(new SpriteRenderer("ram.walk", EnemyParts.BodyOrder))
            .Add(new AnimatedElement { ignoreInitStart = true })
            .Add(new NewEnemyBase { passableEnemyTargets = [o] })
            .AppearsInPuff(y: -5, large: true)
            .Add(EnemyParts.WallFeeler(13, -8, ram.switchDirection))
            .Add(ram.eph)
            .Add(ram);
    });

    protected override void Started() => startWalking();

    protected override void LiveStep()
    {
        if (IsPresent) updateMovement();
    }

    public void updateMovement()
    {
        var velocity = rb.Velocity;
        switch (state)
        {
            case STATE.WALKING:
                if (!GroundIn(nextFoothold, footholdSize)) switchDirection();
                velocity.X = Pace(WalkSpeed);
                if (eph != null && eph.isPlayerInFront(goingRight) && HasGroundToLandOn) Prepare();
                break;
            case STATE.PREPARING or STATE.STUCK or STATE.RECOVERING:
                velocity.X = 0;
                break;
            case STATE.GOING_UP when velocity.Y < 0:
                velocity.X = 0;
                if (Position.Y - startingY > LeastDiveHeight) TurnOver();
                else startWalking();
                break;
        }
        if (state == STATE.ROTATE) velocity.Y = Hang;
        else if (state == STATE.GOING_DOWN) velocity.Y = Math.Clamp(DiveGain * velocity.Y, -FastestDive, FastestDive);
        rb.Velocity = velocity;
    }

    private bool HasGroundToLandOn => GroundIn((leftBottomPoint + rightTopPoint) / 2, rightTopPoint - leftBottomPoint);

    // ---- pacing

    public void startWalking()
    {
        rb.Mass = WalkingMass;
        state = STATE.WALKING;
        ae!.SwitchTo(walkingSprites, walkingFPS, looping: true);
    }

    // ---- leap and dive

    private void Prepare()
    {
        state = STATE.PREPARING;
        startingY = Position.Y;
        ae!.SwitchTo(prepareSprites, PrepareFps, then: jump);
    }

    public void jump()
    {
        rb.Velocity = leap with { X = Facing * leap.X };
        state = STATE.GOING_UP;
        ae!.SwitchTo(upsideSprites[..1], FlipFps);      // it rises in the pose from which it turns over
    }

    private void TurnOver()
    {
        state = STATE.ROTATE;
        ae!.SwitchTo(upsideSprites, FlipFps, then: finishedRotating);
    }

    public void finishedRotating()
    {
        state = STATE.GOING_DOWN;
        ShiftBox(HornDepth);
    }

    protected override void CollisionBegan(Collision collision)
    {
        base.CollisionBegan(collision);
        if (state == STATE.GOING_DOWN && HalvernUtils.IsLayerInMask((int)Layers.Ground, collision.Object.Layer)) Stick();
    }

    private void Stick()
    {
        state = STATE.STUCK;
        rb.Mass = StuckMass;
        ae!.SwitchTo(stuckSprites, StuckFps, looping: true);
        puffAnimatedElement.start();
        SoundManager.instance.playSound("wooly_beast_impact", ImpactVolume);
        EnemyEffects.Thud();
        After(StuckTime, recover);
    }

    public void recover()
    {
        ShiftBox(-HornDepth);
        ae!.SwitchTo(recoverySprites, FlipFps, then: startWalking);
        rb.Velocity = rb.Velocity with { Y = PullOutHop };
    }

    /// <summary>With its box higher, the picture sinks into the floor.</summary>
    private void ShiftBox(float up) => Get<BoxCollider>()!.Offset += new Vector2(0, up);

    // ---- the end

    public override bool IsStomp(Player player, Vector2 normal) => state == STATE.STUCK && player.Position.Y > Position.Y;

    public void die()
    {
        if (!Dead) Die();
    }

    protected override void EndLife()
    {
        base.EndLife();
        state = STATE.DYING;
        CancelCalls();      // it must not pull itself out in mid-fall
    }
}
