/*
 * Flies a skull at the player with limited speed, and bursts it when it feels ground or a deadly
 * thing, when he stops taking orders, or when it is hit. The cannon calls setUp right after
 * copying the template, which gives the missile its owner, collider and first speed. LiveStep
 * steers until the state becomes hit; from then on BlastStep plays the burst, and removeMe leaves
 * a husk and has the cannon destroy the object. Smoke puffs are lent out by addTrail and come back
 * through removeTrail.
 */
namespace Plinder;

/// <summary>A flying skull that steers after the player, and bursts near him or at whatever he leads it into.</summary>
public sealed class HomingMissile : StandaloneEnemy
{
    public enum MissileState { norm, hit }

    private const float muzzleDistance = 25, turnShare = 0.5f;
    private const float skullRadius = 5, blastRadius = 10;
    /// <summary>The first picture of the blast that is only smoke.</summary>
    private const int smokeFrame = 3;
    private const int stepsBetweenPuffs = 4;

    /// <summary>Units a step.</summary>
    public float maxSpeed = 2, accel = 0.1f, _friction = 0.98f;
    /// <summary>
    /// The player is not named in this mask; he only draws the missile on and can end its flight by
    /// taking no orders.
    /// </summary>
    public uint detectionMask = Layers.Ground | Layers.Mask(Layers.death);
    public float _detectionRadius = 8;
    /// <summary>Flies through everything, until its time is over.</summary>
    public bool isGhost;
    public float _lifeTime = 10;
    /// <summary>Seconds until it is armed.</summary>
    public float _coolDown = 0.2f;
    public MissileState _state { get; private set; }

    private readonly FrameAnimation normAnimation = FrameAnimation.Of("skullshot.fly");
    private readonly FrameAnimation hitAnimation = FrameAnimation.Of("skullshot.burst");
    private readonly Stack<SceneObject> _trailCache = [];
    private readonly List<Collider> near = [];
    private HomingMissileCannon _hmc = null!;
    private CircleCollider hurt = null!;
    private Vector2 _vels;
    private int _counter;

    public static readonly Template Template = new("HomingMissile", o => o
        .In(Layers.enemy)
        .Harmful()
        .Add(new Body { Type = BodyType.Kinematic })
        .Add(new CircleCollider(skullRadius) { IsTrigger = true })
        .Add(new SpriteRenderer("skullshot.fly", EnemyParts.ShotOrder))
        .Add(new NewEnemyBase())
        .Add(new HomingMissile()));

    public void setUp(HomingMissileCannon hmc, Vector2 dir)
    {
        _hmc = hmc;
        hurt = Get<CircleCollider>()!;
        _vels = dir * maxSpeed;
        Position += dir * muzzleDistance;
        Object.LocalAngle = Steering.Heading(dir);
        Object.SkipBlending();
    }

    protected override void LiveStep()
    {
        if (Player.instance is not { } player) return;
        // Asked again each step while he takes no orders; updateState ignores the repeats, else
        // the blast would restart and not end.
        if (!player.TakesOrders) updateState(MissileState.hit);
        if (_state == MissileState.hit)
        {
            BlastStep();
            return;
        }
        moveManager(player);
        normAnimation.UpdateAnimation(sr);
        if (isGhost)
        {
            // A ghost returns before detection and trail, so it lays no smoke, and only its time,
            // the player or a hit can end it.
            _lifeTime -= Clock.Step;
            if (_lifeTime <= 0) removeMe();
            return;
        }
        // Until the cooldown is over nothing is felt for, which lets the missile leave the wall
        // that its cannon stands at.
        if (_coolDown > 0) _coolDown -= Clock.Step;
        else detectionManager();
        // Counting from 0, the first puff comes on the first step and then one on every fourth.
        if (_counter++ % stepsBetweenPuffs == 0) addTrail();
    }

    protected override void DeadStep() => BlastStep();

    private void moveManager(Player player)
    {
        // Friction takes 2% after the push is added. Flying straight at full speed, (2 + 0.1) *
        // 0.98 = 2.058 is cut back to 2; in a turn the old course fades and the new one builds up.
        _vels = ((_vels + (player.Position - Position).Normalized() * accel) * _friction).Between(0, maxSpeed);
        Position += _vels;
        Object.TurnTowards(_vels, turnShare);
    }

    // ---- the blast

    private void detectionManager()
    {
        if (Scene.Physics.Circle(Position, _detectionRadius, near, detectionMask) > 0) updateState(MissileState.hit);
    }

    public void updateState(MissileState newState)
    {
        if (newState == _state) return;
        _state = newState;
        bool bursts = newState == MissileState.hit;
        (bursts ? hitAnimation : normAnimation).Restart(sr);
        // It bursts before it touches him, so the blast must reach further.
        hurt.Radius = bursts && !Dead ? blastRadius : skullRadius;
    }

    private void BlastStep()
    {
        // The last picture ends the missile. Before that, the collider goes off at picture 3, so
        // the smoke hurts nobody.
        if (hitAnimation.PlayOn(sr)) removeMe();
        else if (hitAnimation.index >= smokeFrame) hurt.On = false;
    }

    public void removeMe()
    {
        EnemyEffects.LastSound();
        // The husk inherits the last velocity, so it must be made before the cannon destroys this
        // object.
        HomingSkullParticle.Template.CopyInWorld(null, Position, Object.LocalAngle).Get<HomingSkullParticle>()!.setUp(_vels);
        _hmc.removeMissile(Object);
    }

    // ---- the trail

    private SceneObject createTrail()
        => _trailCache.TryPop(out var used) ? used : HomingMissileTrail.Template.CopyInWorld(null, Position);

    private void addTrail()
    {
        // A used puff still stands where it last blew away. It is moved first and blending is
        // skipped after, or it would be seen sliding to its new place.
        var puff = createTrail();
        puff.Position = Position;
        puff.LocalAngle = Object.LocalAngle;
        puff.Active = true;
        puff.SkipBlending();
        puff.Get<HomingMissileTrail>()!.init(this);
    }

    /// <summary>
    /// Called by the puff itself when its smoke has played out. It waits here, inactive, for the
    /// next addTrail.
    /// </summary>
    public void removeTrail(SceneObject puff)
    {
        puff.Active = false;
        _trailCache.Push(puff);
    }

    /// <summary>
    /// Only resting puffs are in the cache. Those still blowing find their missile gone when they
    /// finish and destroy themselves.
    /// </summary>
    protected override void Destroyed()
    {
        while (_trailCache.TryPop(out var puff))
            if (puff.Exists()) puff.Destroy();
    }

    // ---- attacks

    public override bool IsOpenTo(Attack attack) => attack is Attack.MuscleStop or Attack.WeaponStop or Attack.Weapon;

    public override void React(Attack attack, Vector2 hitVector = default)
    {
        // A weapon bursts it just as a muscle yolk does; other attacks take the base's course.
        if (attack == Attack.Weapon) NewHelmetStop();
        else base.React(attack, hitVector);
    }

    public override void MuscleYolkStop()
    {
        // Marked dead before the state changes, because updateState looks at Dead to choose the
        // small radius over the blast's.
        neb.dead = true;
        StopMovementCompletely();
        updateState(MissileState.hit);
    }

    /// <summary>The helmet's spike has burst it.</summary>
    public void NewHelmetStop() => MuscleYolkStop();
}
