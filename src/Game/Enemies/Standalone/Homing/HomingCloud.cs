namespace Plinder;

/// <summary>
/// A thundercloud with a cold. It sneezes itself to where it has seen the player, within the heights of its path, and lets
/// its lightning out there. Only the lightning hurts.
/// </summary>
public sealed class HomingCloud : StandaloneEnemy
{
    public enum HomingCloudState { idle, sneeze, chase, hit, rage }

    /// <summary>The window in which it sees him: heights from its own, sides in the tower.</summary>
    private const float seesBelow = 190, seesAbove = 208, seesFromX = 18, seesToX = 210;
    private const float timeBetweenLooks = 0.5f, arrivesWithin = 3, wobble = 6;
    /// <summary>Where its dash ends it lets the lightning out at once, if he is this near.</summary>
    private const float ragesWithin = 160;
    /// <summary>Seconds for which it is only pale, and the lightning glows: he may be running right there.</summary>
    private const float glowLasts = 0.5f;
    private const float glowAlpha = 0.45f;
    private const float afterglowLasts = 0.6f;
    /// <summary>Without its lightning one falls through it, and sees that.</summary>
    private const float vapourAlpha = 0.85f;
    /// <summary>The share of the way that a step of the dash covers, and the least that it covers.</summary>
    private const float dashShare = 0.095f, slowestDash = 0.6f;
    /// <summary>The dash's pictures before this one show only once.</summary>
    private const int blowLoopsFrom = 2;
    private const float dropletSpread = 15, dropletGap = 0.05f;
    private static readonly Vector2 nose = new(0, -6);

    /// <summary>Units a step.</summary>
    public float maxSpeed = 5, accel = 0.3f, _friction = 0.85f;
    public required SceneObject electrictyAnim;
    public HomingCloudState _state { get; private set; }

    private readonly FrameAnimation idleAnimation = FrameAnimation.Of("storm.idle");
    private readonly FrameAnimation sneezeAnimation = FrameAnimation.Of("storm.sneeze");
    private readonly FrameAnimation blowAnimation = FrameAnimation.Of("storm.blow");
    private readonly FrameAnimation rageAnimation = FrameAnimation.Of("storm.rage");
    private Vector2 _vels, _lastPos, _startPos;
    /// <summary>None until it has hovered for a step.</summary>
    private Vector2? _targetPos;
    private float _lastTargetDist, _detectCooldown = 1, _upperLimitY, _lowerLimitY, ragedFor;

    private static readonly Template SneezeAnimPF = Spawning.OneShot("HomingCloudSneeze", "storm.puff", EnemyParts.BodyOrder - 1);

    /// <summary>It lets its lightning go as he dies; the picture stays with him, for him to see what it was.</summary>
    private static readonly Template afterglow = new("HomingCloudAfterglow", o => o
        .Add(new SpriteRenderer("storm.lightning", EnemyParts.ShotOrder))
        .Add(new AnimatedElement("storm.lightning"))
        .Add(new DestroyAfterTime { time = afterglowLasts }));

    public static readonly Template Template = new("HomingCloud", o =>
    {
        var lightning = new SceneObject("electricity")
            .In(Layers.melee)
            .Harmful()
            .Add(new CircleCollider(17) { IsTrigger = true })
            .Add(new SpriteRenderer("storm.lightning", EnemyParts.ShotOrder))
            .Add(new AnimatedElement("storm.lightning"))
            .Off();
        o.In(Layers.enemy)
            .Add(new Body { Type = BodyType.Kinematic })
            .Add(new BoxCollider(24, 16) { IsTrigger = true })
            .Add(new SpriteRenderer("storm.idle", EnemyParts.BodyOrder))
            .Add(new OnPath())
            .Add(new NewEnemyBase())
            .AppearsInPuff(y: 0, large: true)
            .Add(lightning)
            .Add(new HomingCloud { electrictyAnim = lightning, deadSprite = new("storm.dead") });
    });

    private FrameAnimation Pictures => _state switch
    {
        HomingCloudState.sneeze => sneezeAnimation,
        HomingCloudState.chase => blowAnimation,
        HomingCloudState.rage => rageAnimation,
        _ => idleAnimation,
    };

    protected override void Enabled() => CalmDown();

    protected override void Started()
    {
        _startPos = _lastPos = Position;
        if (Get<OnPath>()?.path?.points is not [var first, ..] points)
        {
            Scene.Log.Line("HOMING CLOUD ISSUE: cloud has not got a points list - therefore has no movement limits"
                + " - add a path to the level");
            return;
        }
        _upperLimitY = _startPos.Y + points.Max(point => point.Y) - first.Y;
        _lowerLimitY = _startPos.Y + points.Min(point => point.Y) - first.Y;
    }

    private void CalmDown()
    {
        _vels = default;
        updateState(HomingCloudState.idle);
    }

    protected override void LiveStep()
    {
        if (Player.instance is not { } player) return;
        if (player.dying)
        {
            if (Strikes) afterglow.CopyInWorld(null, Position);
            updateState(HomingCloudState.hit);
        }
        else if (!IsPresent || _state == HomingCloudState.hit) CalmDown();
        else if (!IsStopped) Move(player);
        if (_state == HomingCloudState.rage) Charge(ragedFor + Clock.Step);
        Animate();
        sr.Alpha = _state == HomingCloudState.rage ? 1 : vapourAlpha;
    }

    private void Move(Player player)
    {
        var lastStep = Position - _lastPos;
        _lastPos = Position;
        if (_state is HomingCloudState.idle or HomingCloudState.sneeze) LookOut(player.Position);
        var way = (_targetPos ??= Position) - Position;
        if (_state == HomingCloudState.sneeze) sneezeMovement(way, lastStep);
        else if (_state == HomingCloudState.chase) moveToTarget(way, player);
        else floatyLightMovement(way);
    }

    private void LookOut(Vector2 player)
    {
        if (_detectCooldown > 0)
        {
            _detectCooldown -= Clock.Step;
            return;
        }
        _detectCooldown = timeBetweenLooks;
        bool sees = Position.Y - player.Y is < seesBelow and > -seesAbove && player.X is > seesFromX and < seesToX;
        if (!sees && _targetPos == _startPos) return;

        var target = sees ? player : _startPos;
        if (_upperLimitY != _lowerLimitY) target.Y = Math.Clamp(target.Y, _lowerLimitY, _upperLimitY);
        _targetPos = target;
        Facing = target.X > Position.X ? 1 : -1;
        updateState(HomingCloudState.sneeze);
    }

    private void floatyLightMovement(Vector2 way)
    {
        var wish = way + new Vector2(Chance.Range(-wobble, wobble), Chance.Range(-wobble, wobble));
        _vels = ((_vels + wish.Normalized() * accel) * _friction).Between(0, maxSpeed);
        Position += _vels;
    }

    /// <summary>It only drifts on. The speed that it gathers goes into the droplets.</summary>
    private void sneezeMovement(Vector2 way, Vector2 lastStep)
    {
        _vels += way.Normalized() * accel;
        Position += lastStep * _friction;
    }

    private void moveToTarget(Vector2 way, Player player)
    {
        float distance = way.Length();
        if (distance < arrivesWithin || _lastTargetDist != 0 && distance > _lastTargetDist)
            updateState(Vector2.Distance(player.Position, Position) < ragesWithin
                ? HomingCloudState.rage : HomingCloudState.idle);
        _lastTargetDist = distance;
        _vels = (way * dashShare).Between(slowestDash, maxSpeed);
        Position += _vels;
    }

    private bool Strikes => ragedFor >= glowLasts;

    private void Charge(float seconds)
    {
        ragedFor = seconds;
        electrictyAnim.Get<CircleCollider>()!.On = Strikes;
        electrictyAnim.Get<SpriteRenderer>()!.Alpha = Strikes ? 1 : glowAlpha;
    }

    public void updateState(HomingCloudState newState)
    {
        if (Dead || newState == _state) return;
        _state = newState;
        electrictyAnim.Active = newState == HomingCloudState.rage;
        Charge(0);
        Pictures.Restart(sr);
        if (newState == HomingCloudState.sneeze)
        {
            _lastTargetDist = 0;
            SoundManager.instance.playSoundInRange("cloud_woosh", Position);
        }
        else if (newState == HomingCloudState.rage)
            SoundManager.instance.playPitchedSoundInRange("cloud_electric", Position, Chance.Range(0.9f, 1.1f));
    }

    private void Animate()
    {
        if (!Pictures.PlayOn(sr)) return;
        if (_state == HomingCloudState.chase) blowAnimation.setAnimationToFrame(blowLoopsFrom);
        else if (_state == HomingCloudState.rage) updateState(HomingCloudState.idle);
        else if (_state == HomingCloudState.sneeze)
        {
            updateState(HomingCloudState.chase);
            addSneezAnim();
            sneezeParticleManager();
        }
    }

    private void addSneezAnim() => SneezeAnimPF.CopyInWorld(null, Position + nose);

    /// <summary>Four droplets fly backwards in a fan, from places along the dash.</summary>
    private void sneezeParticleManager()
    {
        ReadOnlySpan<float> turns = [0, dropletSpread, -dropletSpread, 0];
        for (int i = 0; i < turns.Length; i++)
        {
            var speed = Vector2.Transform(-_vels / 2, System.Numerics.Matrix3x2.CreateRotation(float.DegreesToRadians(turns[i])));
            addSneezeParticles(speed, Position + nose + _vels * (i + 1), i * dropletGap);
        }
    }

    private static void addSneezeParticles(Vector2 vels, Vector2 pos, float startDelay)
        => HomingCloudSneezeParticle.Template.CopyInWorld(null, pos).Get<HomingCloudSneezeParticle>()!.init(vels, startDelay);

    public void removeMe()
    {
        EnemyEffects.LastSound();
        Object.Destroy();
    }

    // ---- attacks

    protected override void TriggerEntered(Collider other) => FeelInvincibleTouch(other);

    public override bool IsOpenTo(Attack attack) => attack != Attack.Pet;

    protected override void EndLife()
    {
        base.EndLife();
        electrictyAnim.Active = false;
        sr.Alpha = 1;
    }
}
