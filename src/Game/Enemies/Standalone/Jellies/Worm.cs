namespace Plinder;

/// <summary>
/// A maggot that crawls under a ceiling and drops when the player passes below. On the floor it swells and bursts into three
/// flies, unless he stomps it first. Its origin stays at the height of its tail, 43 above the floor that it lands on.
/// </summary>
public sealed class Worm : StandaloneEnemy
{
    public enum STATE { IDLE, DANGLE, FALL, EXPLODE }

    private const float CrawlSpeed = 40, FlySpeed = 200;
    private const float CeilingAhead = 14, Feel = 2;
    private const float FallMass = 10, FallGravity = 75;
    private const float StretchTime = 0.5f, SwellTime = 0.685f, BetweenFlies = 0.1f;
    private const int FPS = 15, BirthFPS = 30;
    /// <summary>Each fly starts and aims up to so much off its place.</summary>
    private const int Scatter = 4;
    private static readonly Vector2 headBack = new(-15, -42), headFront = new(-5, -42);
    private static readonly Vector2 firstFly = new(0, 6), laterFly = new(10, -4);

    public STATE state;
    /// <summary>The flies are out: there is nothing left to stomp.</summary>
    public bool Unkillable;
    /// <summary>It has seen him die, and hatches nothing.</summary>
    public bool playerDied;
    public required Template fly;
    public required AnimatedElement puff;
    public required Look[] dangleSprites, fallingSprites, recoverSprites, birthSprites;

    public static readonly Template Template = new("worm", o =>
    {
        var dust = new AnimatedElement("worm.dust")
        {
            started = false,
            disableSpriteRenderererWhenNotActive = true,
            disableOnFinish = true,
        };
        var worm = new Worm
        {
            fly = Fly.Template,
            puff = dust,
            dangleSprites = Look.All("worm.dangle"),
            fallingSprites = Look.All("worm.fall"),
            recoverSprites = Look.All("worm.land"),
            birthSprites = Look.All("worm.birth"),
            deadSprite = new("worm.dead"),
        };
        o.In(Layers.enemy)
            .Add(new Body { GravityScale = 0, Freeze = Freeze.Angle })
            .Add(new BoxCollider(24, 8, 0, -5))
            .Add(new SpriteRenderer("worm.crawl", EnemyParts.BodyOrder))
            .Add(new AnimatedElement("worm.crawl"))
            .Add(new NewEnemyBase { passableEnemyTargets = [o] })
            .AppearsInPuff(y: -6)
            .Add(EnemyParts.WallFeeler(20, -6, worm.switchDirection))
            .Add(new SceneObject("dust").At(-10, -43).Add(new SpriteRenderer("worm.dust", EnemyParts.ShotOrder)).Add(dust))
            .Add(new PlayerTrigger
            {
                m_Event = worm.Dangle,
                m_CastMask = PlayerTrigger.NotThroughClouds,
                m_CastOffset = new(0, -12),
                m_CastDistance = 160,
            })
            .Add(worm);
    });

    public bool goingRight => Facing > 0;
    protected override bool Paces => state == STATE.IDLE && !Dead;
    private BoxCollider Box => Get<BoxCollider>()!;

    protected override void LiveStep()
    {
        playerDied |= Player.instance is { dying: true };
        if (state == STATE.IDLE) Crawl();
        else if (state == STATE.DANGLE) rb.Velocity = default;
        else if (state == STATE.FALL && (FeelsFloor(headBack) || FeelsFloor(headFront))) Land();
    }

    // ---- under the ceiling

    private void Crawl()
    {
        if (!Scene.Physics.Ray(Ahead(new(CeilingAhead, 0)), Vector2.UnitY, Feel, Layers.Mask(Layers.scenery))) switchDirection();
        rb.Velocity = new Vector2(Pace(CrawlSpeed), 0);
    }

    public void Dangle()
    {
        if (state != STATE.IDLE || Dead || !IsPresent) return;
        state = STATE.DANGLE;
        After(StretchTime, updateBoxToDangle);
        Play(dangleSprites, FPS, then: Drop);
    }

    public void updateBoxToDangle() => (Box.Offset, Box.Size) = (new(-10, -25), new(10, 36));

    private void Drop()
    {
        Play(fallingSprites, FPS);
        SoundManager.instance.playSoundInRange("wooly_trunky_birth", Position);
        state = STATE.FALL;
        (rb.Freeze, rb.Mass, rb.GravityScale) = (Freeze.Angle, FallMass, FallGravity);
    }

    // ---- on the floor

    private bool FeelsFloor(Vector2 at) => Scene.Physics.Ray(Ahead(at), -Vector2.UnitY, Feel, Layers.Ground);

    private void Land()
    {
        puff.start();
        rb.Freeze = Freeze.All;
        state = STATE.EXPLODE;
        Play(recoverSprites, FPS, then: Explode);
        SoundManager.instance.playSoundInRange("splat", Position);
    }

    /// <summary>It may come to lie with the middle or the very edge of its head on something, where it feels no floor.</summary>
    protected override void CollisionStays(Collision collision)
    {
        if (state == STATE.FALL && !Dead && collision.Stops(-Vector2.UnitY)) Land();
    }

    private void Explode()
    {
        Play(birthSprites, BirthFPS);
        (Box.Offset, Box.Size) = (new(-4, -27), new(32, 32));
        After(SwellTime, SpawnFlies);
    }

    private void Play(Look[] frames, int fps, Action? then = null)
    {
        ae!.init(frames, fps, looping: false);
        ae.anim.Restart(sr);
        ae.cb = then;
    }

    public override bool IsStomp(Player player, Vector2 normal)
        => !Unkillable && state is STATE.FALL or STATE.EXPLODE && base.IsStomp(player, normal);

    // ---- the flies

    public void SpawnFlies()
    {
        if (Dead) return;
        Unkillable = true;
        Box.On = false;
        if (!IsPresent) playerDied = true;      // out of the game it bursts unseen, and sends nobody after him
        else
        {
            EnemyEffects.ShakeAndFlash();
            SoundManager.instance.playSoundInRange("wooly_trunky_fire_big", Position);
        }
        Hatch(firstFly - new Vector2(Chance.Range(-Scatter, Scatter), Chance.Range(0, Scatter)), aimsIntoShaft: true);
        After(BetweenFlies, Fly1);
        After(2 * BetweenFlies, Fly2);
    }

    public void Fly1() => HatchBeside(1);

    public void Fly2()
    {
        HatchBeside(-1);
        if (!playerDied) SoundManager.instance.playSoundInRange("sawblade", Position);
        neb.dead = true;
    }

    private void HatchBeside(int side)
        => Hatch(new Vector2(side * (laterFly.X + Chance.Range(0, Scatter)), laterFly.Y - Chance.Range(0, Scatter)),
            aimsIntoShaft: false);

    /// <summary>The three fly side by side: each aims as far off the player as it starts off the worm.</summary>
    private void Hatch(Vector2 offset, bool aimsIntoShaft)
    {
        if (playerDied || Player.instance is not { } player) return;
        var young = fly.Launch(Position + offset, (player.Position - Position).Normalized() * FlySpeed);
        var aim = player.Position + offset;
        young.Get<Fly>()!.playerPos = aimsIntoShaft ? aim with { X = Math.Clamp(aim.X, 0, Fly.ShaftRight) } : aim;
        if (player.Position.X > Position.X) young.LocalScale = new Vector2(-1, 1);
    }

    /// <summary>Its picture of death is drawn where it crawls, so one that dies lower down takes its origin there.</summary>
    protected override void EndLife()
    {
        if (!Dead && state != STATE.IDLE) Position = Ahead(Box.Offset);
        base.EndLife();
    }
}
