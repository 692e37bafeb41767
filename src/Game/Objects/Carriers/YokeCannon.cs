namespace Plinder;

/// <summary>
/// A pot that swallows the player and, at his next tap, fires him the way its mouth points. Some spin, some stand fixed.
/// It turns about the upper left corner of its cell.
/// </summary>
public sealed partial class YokeCannon : Component, IHoldsPlayer
{
    private const float warmUpTime = 0.1f, coolDownTime = 0.5f, dustTime = 0.25f;
    /// <summary>Further from him than this it stands still.</summary>
    private const float wakingDistance = 300;
    private const float muzzleDistance = 22;
    private const float boost = 150;
    private const float volume = 0.8f;
    private static readonly Vector2 seat = new(0, -8);

    /// <summary>The ones that don't spin. Without an angle it stands as it was placed; 0 is up.</summary>
    private static readonly (string Name, float? Angle, bool Boosts)[] fixedKinds =
    [
        ("trap_yolk_cannon_3", null, false),
        ("trap_yolk_cannon_4", 270, true),
        ("trap_yolk_cannon_5", 90, true),
        ("trap_yolk_cannon_6", 180, false),
        ("trap_yolk_cannon_7", 45, false),
        ("trap_yolk_cannon_8", 305, true),
    ];

    private Player? _player;
    private bool _canSpin;
    /// <summary>1 is with the clock.</summary>
    private int _rotDir = 1;
    /// <summary>Degrees a step.</summary>
    public float _rotSpeed = 3;
    private bool _holdingPlayer, _releasingPlayer;
    public float _releaseVelocity = 400;
    private float _warmUp = warmUpTime, _coolDown = coolDownTime;
    /// <summary>Adds to the upward speed of its shot, the more while it rises.</summary>
    private bool _yBoost;
    /// <summary>Where it was when this step began.</summary>
    private Vector2 deltaPos;
    public required Template blastAnim;
    /// <summary>A tap waits here for the next step: not every frame has one.</summary>
    private bool tapped;

    private static readonly Template flash = Spawning.OneShot("yolk cannon flash", "yolkcannon.flash", order: 13);

    public static readonly Template[] Templates =
    [
        .. Enumerable.Range(1, 8).Select(number => Make("trap_yolk_cannon_" + number)),
    ];

    private static Template Make(string name) => new(name, o => o
        .In(Layers.IgnoreRaycast)
        .Add(new CircleCollider(13) { IsTrigger = true })
        .Add(new SpriteRenderer("yolkcannon.absorb", order: 11))
        .Add(new SceneObject("face")
            .Add(new SpriteRenderer("yolkcannon.face.absorb", order: 12))
            .Add(Peephole.Make(order: 11, new Mask(10, 7)).At(0, -1.5f).Off()))
        .Add(new OnPath())
        .Add(new YokeCannon { blastAnim = flash }));

    protected override void Started()
    {
        StartPictures();
        getPlayer();
        _canSpin = true;
        if (Object.Name.Contains("trap_yolk_cannon_2")) _rotDir = -1;
        foreach (var (name, angle, boosts) in fixedKinds)
        {
            if (!Object.Name.Contains(name)) continue;
            (_canSpin, _yBoost) = (false, boosts);
            Object.LocalAngle = angle ?? Object.LocalAngle;
            break;
        }
        deltaPos = Object.LocalPosition;
        KeepFaceUpright();
    }

    public void getPlayer() => _player = Player.instance;

    protected override void FrameStep() => tapped |= _holdingPlayer && _warmUp <= 0 && Scene.IsFreeingTap();

    protected override void PhysicsStep()
    {
        deltaPos = Object.LocalPosition;
        if (OnPath.PlaceOf(Object) is { } place)
        {
            Object.LetGoOfHook(HookRelease.Reach.MeAndChildren, "yolk cannon is on the move");
            Object.LocalPosition = place;
        }
        if (_animate) StepAnimation();
        if (_player == null)
        {
            getPlayer();
            return;
        }
        if (Vector2.Distance(Position, _player.Position) > wakingDistance) return;

        if (_releasingPlayer) CoolDown(_player);
        else
        {
            if (_canSpin) Object.LocalAngle = WithinOneTurn(Object.LocalAngle - _rotSpeed * _rotDir);
            if (_holdingPlayer) Hold(_player);
        }
        KeepFaceUpright();
    }

    private void CoolDown(Player player)
    {
        _releasingPlayer = _coolDown > 0;
        if (!_releasingPlayer)
        {
            // He has it back as he leaves, but a wall may have kept him here.
            if (player is { CanBeHeld: true, IsHalted: false }) player.AllowInput = true;
            return;
        }
        _coolDown -= Clock.Step;
        float side = player.currentHorizontalVelocity >= 0 ? 1 : -1;
        if (_coolDown > coolDownTime - dustTime)
            player.EmitParticle(player.dust, count: 6, x: (2 * side, 4 * side), y: (-3, -2));
    }

    private void Hold(Player player)
    {
        if (_warmUp > 0) _warmUp -= Clock.Step;
        else jumpDetect();
        if (!_holdingPlayer) return;
        player.Position = Position + seat;
        player.rb.Type = BodyType.Kinematic;
        player.ClearVelocity();
    }

    protected override void TriggerEntered(Collider other)
    {
        if (other.Tag != "Player" || _holdingPlayer || _releasingPlayer || _player == null) return;
        _player.TemporaryPopInvincibleBubble();
        if (!_player.TryHold(this)) return;
        _holdingPlayer = true;
        tapped = false;
        _warmUp = warmUpTime;
        animateIn();
        _player.periodicFootDust.Play(false);
        _player.ClearVelocity();
        _player.AllowInput = false;
        _player.jumpAllowance = Player.maxJumpAllowance;
        _player.ToggleSpriteRendererVisible(false);
        SoundManager.instance.playSound("yolk_absorb", volume);
    }

    protected override void TriggerLeft(Collider other)
    {
        if (other.Tag == "Player" && _player is { IsHeld: false }) _player.AllowInput = true;
    }

    public void jumpDetect()
    {
        if (tapped) releasePlayer();
    }

    /// <summary>Fires him.</summary>
    public void releasePlayer()
    {
        if (!_holdingPlayer || _player is not { } player) return;
        player.EndHold(this);
        player.rb.Type = BodyType.Dynamic;
        // A floor below the pot would have him run, off the line of the shot.
        player.ClearVelocity();
        player.jumpedOutOfBubble = 2;
        player.AllowInput = false;      // a pause gives it back early, and this tap would be a jump too
        player.ToggleSpriteRendererVisible(true);
        player.periodicFootDust.Play(true);
        (_holdingPlayer, _releasingPlayer, _coolDown) = (false, true, coolDownTime);

        SoundManager.instance.playSound("yolk_fire", volume);
        Shake.Instance?.DoShakeRotation(duration: 0.2f, strength: 3, vibrato: 100);
        animateOut();
        addGunFlash();

        var velocity = LaunchVelocity();
        player.leftColliding = velocity.X > 0;
        player.rightColliding = !player.leftColliding;
        player.PlayRollingAnimation = true;
        player.rollingReset();
        StartRoutine(Launch(player, velocity));
    }

    /// <summary>The more it points up, the harder it throws; one that spins aims where it will point in the next step.</summary>
    private Vector2 LaunchVelocity()
    {
        float angle = WithinOneTurn(Object.Angle);
        float fromUp = angle > 180 ? 360 - angle : angle;
        float lift = roundToDecimalPlace(1.75f - fromUp / 360, 2);
        float aim = roundToDecimalPlace(angle + 90, 2) - (_canSpin ? _rotSpeed * _rotDir : 0);
        var velocity = vectorFromAngle(aim, _releaseVelocity, lift * _releaseVelocity);
        if (_yBoost) velocity.Y += (Object.LocalPosition.Y - deltaPos.Y) / Clock.Step + boost;
        return velocity;
    }

    private static IEnumerator<Wait> Launch(Player player, Vector2 velocity)
    {
        yield return Wait.Frame;
        if (player.CanBeHeld) player.rb.Velocity = velocity;
    }

    public void addGunFlash() => blastAnim.Copy(Object, new Vector2(0, muzzleDistance));

    void IHoldsPlayer.HoldBroken()
    {
        _holdingPlayer = false;
        ShowFrame();
    }
}
