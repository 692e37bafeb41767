namespace Plinder;

/// <summary>
/// A crab that sidles from one end of its floor to the other, and from each end lobs a fish back. The fish kills. The crab
/// only bounces the player, and can't be killed.
/// </summary>
public sealed class GiantCrab : StandaloneEnemy
{
    public enum State { walk_forward, walk_backward, fire, stunned, dizzy, dizzy_wakeup }

    private const int shotFrame = 13;
    private const float startLift = 16, halfWidthShare = 0.52f;
    /// <summary>How it measures its walk: how far it looks, how high its low ray is, and how it feels for the floor.</summary>
    private const float longestWalk = 200, lowRay = 8, probeDepth = 4, probeRadius = 4, groundedWithin = 4;
    private const float torquePerSpeed = -100, popVolume = 0.6f;
    private static readonly Vector2 bulletStart = new(4, 8), puffStart = new(6, 6), dizzyStarsPoint = new(0, 14);

    public float _walkSpeed = 30;
    public Vector2 fireForce = new(85, 230);
    public uint detectionMask = Layers.Ground;
    public State _state { get; private set; }

    /// <summary>In the order of the states.</summary>
    private readonly FrameAnimation[] animations =
    [
        FrameAnimation.Of("crab.walk"),
        FrameAnimation.Of("crab.walk", backwards: true),
        FrameAnimation.Of("crab.fire"),
        FrameAnimation.Of("crab.stunned"),
        FrameAnimation.Of("crab.dizzy"),
        FrameAnimation.Of("crab.wake"),
    ];

    private readonly List<Collider> floor = [];
    private BoxCollider _box = null!;
    private State _lastState;
    private int _walkDir = 1;
    private float _leftX, _rightX;
    /// <summary>How fast it rose or fell a step ago.</summary>
    private float oldSpeedY = 1;
    private bool measured, hasThrown;
    private string cachedTag = "";

    private static readonly Template FirePuffAnimPF = Spawning.OneShot("GiantCrabPuff", "crab.splash");

    public static readonly Template Template = new("GiantCrab", o => o
        .In(Layers.enemy)
        .Add(new Body { Freeze = Freeze.Angle })
        .Add(new BoxCollider(32, 21, 0, -5.5f))
        .Add(new SpriteRenderer("crab.walk", EnemyParts.BodyOrder))
        .Add(new NewEnemyBase { canDizzyMuscleYolk = true, invincibleKillable = false, canBeDisabled = false })
        .Add(new IgnoreSquashedDeath())
        .AppearsInPuff(y: -4, large: true, friendly: true)
        .Add(new GiantCrab()));

    private FrameAnimation Pictures => animations[(int)_state];
    private bool Walks => _state is State.walk_forward or State.walk_backward;

    protected override void Started()
    {
        _box = Get<BoxCollider>()!;
        Position += new Vector2(0, startLift);
    }

    protected override void LiveStep()
    {
        Animate();
        if (Walks || _state == State.fire)
        {
            if (!onGround()) measured = false;
            else if (!measured) setXprops();
        }
        if (Walks && measured) Walk();
        rb.Velocity = rb.Velocity with { X = Walks && measured ? _walkSpeed * _walkDir : 0 };
    }

    private void Animate()
    {
        bool over = Pictures.PlayOn(sr);
        if (_state == State.fire && !hasThrown && Pictures.index >= shotFrame) fireBullet();
        if (!over) return;
        if (_state == State.fire) measured = false;
        else if (_state == State.stunned) updateState(_lastState);
        else if (_state == State.dizzy_wakeup) EndMuscleYolkDizzy();
    }

    // ---- the walk

    /// <summary>From the middle on it goes backwards, so that it arrives facing the way of its throw.</summary>
    private void Walk()
    {
        float end = _walkDir > 0 ? _rightX : _leftX, _midX = (_leftX + _rightX) / 2;
        if (_state == State.walk_forward)
        {
            if ((Position.X - _midX) * _walkDir > 0) updateState(State.walk_backward);
        }
        else if ((end - Position.X) * _walkDir <= halfWidthShare * _box.Size.X) updateState(State.fire);
        setScaleX(faceForwards: _state != State.walk_backward);
    }

    private void setScaleX(bool faceForwards) => Facing = faceForwards ? _walkDir : -_walkDir;

    private void setXprops()
    {
        _leftX = getX(-1);
        _rightX = getX(1);
        measured = true;
        _walkDir = Position.X < (_leftX + _rightX) / 2 ? 1 : -1;
        updateState(State.walk_forward);
    }

    /// <summary>The end of its walk on one side: a wall or a gap. Where no wall is in sight it has no room at all.</summary>
    private float getX(int xDir)
    {
        float x = Position.X, foot = _box.Min.Y;
        float WallAt(float y) => Scene.Physics.Ray(new Vector2(x, y), new Vector2(xDir, 0), longestWalk, detectionMask).Distance;
        bool HasFloor(float reach)
            => Scene.Physics.Circle(new Vector2(x + reach * xDir, foot - probeDepth), probeRadius, floor, detectionMask) > 0;

        float wall = MathF.Min(WallAt(_box.Max.Y - 1), WallAt(foot + lowRay));
        float gap = TileMap.tileWidth;
        while (gap < wall && HasFloor(gap)) gap += TileMap.tileWidth;
        return x + xDir * MathF.Min(gap, wall);
    }

    /// <summary>
    /// By its whole width, since at a gap its middle may stand over the edge. If it has been pushed out there and rests, a hair
    /// of floor is enough; while it falls, that hair may be of the wall beside it.
    /// </summary>
    private bool onGround()
    {
        bool rests = rb.Velocity.Y == 0 && oldSpeedY == 0;
        oldSpeedY = rb.Velocity.Y;
        var sole = new Vector2(_box.Size.X + (rests ? 1 : -2), 2 * groundedWithin);
        return Scene.Physics.Box(Position with { Y = _box.Min.Y }, sole, floor, detectionMask) > 0;
    }

    public void updateState(State newState)
    {
        if (newState == _state || neb.isDizzy) return;
        if (newState == State.fire && _state != State.stunned) _walkDir = -_walkDir;
        _lastState = _state;
        hasThrown = false;
        Enter(newState);
    }

    private void Enter(State state)
    {
        _state = state;
        Pictures.Restart(sr);
    }

    public void fireBullet()
    {
        hasThrown = true;
        if (!IsPresent) return;
        var fish = GiantCrabBullet.Template.Launch(Ahead(bulletStart), fireForce with { X = fireForce.X * _walkDir });
        fish.Get<Body>()!.Twist(_walkSpeed * torquePerSpeed * Chance.Value);
        FirePuffAnimPF.CopyInWorld(null, Ahead(puffStart));
        SoundManager.instance.playSoundInRange("trunky_shot", Position, 1);
        SoundManager.instance.playSoundInRange("yolk_fire", Position, popVolume);
    }

    protected override void Touched(Player player, Collision collision)
    {
        EnemyEffects.HitSound();
        player.Stomp(StompBounce, enemyStompFreeze: false);
        updateState(State.stunned);
    }

    // ---- the daze

    public override bool IsOpenTo(Attack attack)
        => attack is Attack.MuscleStop or Attack.MuscleHit or Attack.WeaponStop or Attack.Weapon;

    public override void React(Attack attack, Vector2 hitVector = default)
    {
        if (attack is Attack.MuscleHit or Attack.Weapon) MuscleYolkDizzy();
        else base.React(attack, hitVector);
    }

    public void MuscleYolkDizzy()
    {
        if (neb.isDizzy) return;
        EnemyEffects.Blow();
        neb.isDizzy = true;
        Enter(State.dizzy);
        cachedTag = Tag;
        Object.Tag = "Default";
        DizzyStars.Template.Copy(Object, dizzyStarsPoint).Get<DizzyStars>()!.Init(EnemyBase.DIZZY_TIME);
        Scene.Tweens.After(this, EnemyBase.DIZZY_TIME, MuscleYolkDizzyWakeUp).RestingInPause();
    }

    public void MuscleYolkDizzyWakeUp() => Enter(State.dizzy_wakeup);

    public void EndMuscleYolkDizzy()
    {
        Enter(State.walk_forward);
        Object.Tag = cachedTag;
        neb.isDizzy = false;
        ResumeMovement();
    }

    public void ResumeMovement() => rb.Freeze = Freeze.Angle;
}
