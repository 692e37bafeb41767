namespace Plinder;

/// <summary>A heap of wool that paces its floor, and blows a snowball at whoever stands ahead.</summary>
public class WoolyTrunky : StandaloneEnemy, ISparesHelmet
{
    public enum STATE { LEFT, RIGHT, SHOOTING, SHOOTWAIT, DEAD }

    /// <summary>Seconds: the shot's pose, and the rest after it.</summary>
    private const float shootTime = 1, pauseTime = 0.25f;

    public STATE state = STATE.RIGHT;
    public float Speed = 20;
    public float SnowballSpeed = 200;
    /// <summary>How far from its middle, and how far down, it feels for the floor.</summary>
    public required float halfWidth, groundDistance;
    public required Template Snowball;
    /// <summary>The end of its trunk, when it faces right.</summary>
    public required Vector2 SnowballSpawn;
    public required FrameAnimation walkingAnimation, shootingAnimation;

    private static readonly Template burst = Spawning.OneShot("SnowballBurst", "snowball.burst");

    private static readonly Template snowball = new("Snowball", o => o
        .Harmful()
        .FliesStraight("snowball", radius: 4, EnemyParts.BodyOrder)
        .Add(new EnemyShot { burst = burst, sound = "snowball_small" }));

    public static readonly Template Template = new("woolyTrunky", o =>
    {
        var trunky = new WoolyTrunky
        {
            halfWidth = 8,
            groundDistance = 20,
            Snowball = snowball,
            SnowballSpawn = new(20, -8),
            walkingAnimation = FrameAnimation.Of("wooly.walk"),
            shootingAnimation = FrameAnimation.Of("wooly.shoot"),
            deadSprite = new("wooly.dead"),
        };
        var eye = new PlayerTrigger
        {
            m_Event = trunky.ShootWait,
            m_CastDirection = Vector2.UnitX,
            m_CastOffset = new(8, 0),
            m_CastDistance = 160,
            m_CastWidth = 12,
        };
        o.In(Layers.enemy)
            .Add(new Body { Freeze = Freeze.Angle })
            .Add(new BoxCollider(16, 17, 0, -7.5f))
            .Add(new SpriteRenderer("wooly.walk", EnemyParts.BodyOrder))
            .Add(new NewEnemyBase { passableEnemyTargets = [o] })
            .AppearsInPuff(y: -7)
            .Add(EnemyParts.WallFeeler(14, -8, trunky.switchDirection))
            .Add(eye)
            .Add(trunky);
    });

    /// <summary>Seconds from the first breath to the ball.</summary>
    protected virtual float WindUp => 0.725f;
    protected override bool Paces => !Dead && (state is STATE.LEFT or STATE.RIGHT);

    protected override void LiveStep()
    {
        if (printing && Scene.Keys.Pressed("J"))
        {
            Die();
            return;
        }
        rb.Velocity = new Vector2(Paces ? Pace(Speed) : 0, 0);
        if (!Stands) (Paces ? walkingAnimation : shootingAnimation).UpdateAnimation(sr);
        if (!GroundBelow(Facing * halfWidth, groundDistance)) switchDirection();
    }

    // ---- pacing

    private void Walk(int way)
    {
        state = way > 0 ? STATE.RIGHT : STATE.LEFT;
        Facing = way;
        if (Get<PlayerTrigger>() is not { } eye) return;
        eye.m_CastDirection = new Vector2(way, 0);
        eye.m_CastOffset = new Vector2(way * MathF.Abs(eye.m_CastOffset.X), 0);
    }

    protected override void TurnRound() => Walk(-Facing);

    // ---- the shot: delayed calls, which go on while its chunk sleeps, so that it never wakes in a pose that has no end

    public virtual void ShootWait()
    {
        if (!Paces) return;
        state = STATE.SHOOTING;
        shootingAnimation.Restart(sr);
        After(WindUp, Shoot);
        After(shootTime, ShootComplete);
    }

    public void Shoot()
    {
        if (Dead || !IsPresent) return;
        var ball = Snowball.Launch(Ahead(SnowballSpawn), new Vector2(Facing * SnowballSpeed, 0));
        ball.Depth = Object.Depth + 1;      // it comes out from behind the trunk
        Fired(ball);
    }

    protected virtual void Fired(SceneObject ball) => SoundManager.instance.playSoundInRange("trunky_shot", Position);

    public void ShootComplete() => After(pauseTime, ShootPause);

    public virtual void ShootPause()
    {
        if (!Dead) Walk(Facing);
    }

    /// <summary>The helmet's spike gets to it first, when he jumps up into it.</summary>
    public virtual bool SparesHelmet(Player player, SceneObject part) => player.IsVelocityAscending();
}
