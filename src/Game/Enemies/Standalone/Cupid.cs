namespace Plinder;

/// <summary>
/// A winged archer who drifts along his path, and stops to shoot whenever nothing stands between him and the player.
/// </summary>
public sealed class Cupid : StandaloneEnemy
{
    public enum STATE { IDLE, ALERT, AIMING, FIRING, RELOADING }

    /// <summary>Seconds before he reaches for an arrow: at first sight, and right after a shot.</summary>
    private const float firstLook = 0.5f, secondLook = 0.1f;
    /// <summary>Seconds from reaching for it: it lies on the string, the aim is fixed, it flies.</summary>
    private const float nockTime = 0.6f, fixTime = 0.8f, shotTime = 1;
    private const float recoilTime = 0.2f, reloadTime = 0.4f, arrowLife = 5;
    /// <summary>Physics steps.</summary>
    private const int alertSteps = 120, restSteps = 30;
    /// <summary>Degrees a step, and the slant at which an arrow leaves the quiver.</summary>
    private const float aimRate = 5, lowerRate = 7, quiverAngle = -45;
    private static readonly Vector2 heartFrom = new(15, 15);
    /// <summary>Where the hand comes from and where it flies to, when he aims level or down, and when he aims up.</summary>
    private static readonly Vector2 quiver = new(-24, 7), lowQuiver = new(-16, -2);
    private static readonly Vector2 recoil = new(-9.5f, -8), highRecoil = new(-6, 3);

    public STATE state;
    public float arrowSpeed = 200;
    public bool seePlayer;
    /// <summary>Its own angle is the aim: 0 is straight ahead, 90 is up, whichever way he faces.</summary>
    public required SpriteRenderer Bow;
    public required SpriteRenderer hand;

    private readonly FrameAnimation flying = FrameAnimation.Of("cupid.fly");
    private readonly FrameAnimation alert = FrameAnimation.Of("cupid.alert");
    private readonly FrameAnimation noArms = FrameAnimation.Of("cupid.aim");
    private readonly FrameAnimation reloading = FrameAnimation.Of("cupid.reload");
    private readonly FrameAnimation pulling = FrameAnimation.Of("cupid.hand.pull");
    private FrameAnimation shown = null!;
    private EnemyPlayerHelper eph = null!;
    private int alertDelay, idleTime, heartTimer;
    private bool alerted, shouldWait, justIdled, pulls;
    /// <summary>The path's clock when he stopped.</summary>
    private float pauseTime;
    private Vector2 oldPosition;

    public static readonly Template Template = new("valentinesCupid", o =>
    {
        var cupid = new Cupid
        {
            Bow = new("cupid.bow", EnemyParts.ShotOrder),
            hand = new("cupid.hand.arrow", EnemyParts.ShotOrder + 1) { Visible = false },
            deadSprite = new("cupid.dead"),
        };
        var shoulder = new SceneObject("shoulder")
            .At(1, -4)
            .Add(new SceneObject("Bow").Add(cupid.Bow))
            .Add(new SceneObject("hand").At(quiver).Add(cupid.hand));
        o.LocalScale = new(-1, 1);
        o.In(Layers.enemy)
            .Add(new Body { Type = BodyType.Kinematic })
            .Add(new BoxCollider(13, 16))
            .Add(new SpriteRenderer("cupid.fly", EnemyParts.BodyOrder))
            .Add(new NewEnemyBase { passableEnemyTargets = [o] })
            .AppearsInPuff(y: 0)
            .Add(new OnPath())
            .Add(new EnemyPlayerHelper { maxHorizontalDiff = 224, maxVerticalDiff = 150 })
            .Add(shoulder)
            .Add(cupid);
    });

    private HalvernPath? Path => Get<OnPath>()?.path;
    private bool AimsUp => Bow.Object.LocalAngle > 0;

    protected override void Started() => (eph, shown) = (Get<EnemyPlayerHelper>()!, flying);

    protected override void LiveStep()
    {
        if (alertDelay > 0) alertDelay--;
        if (heartTimer > 0) heartTimer--;
        if (idleTime > 0) idleTime--;
        if (state == STATE.IDLE && !IsStopped) Drift();

        var player = Player.instance;
        seePlayer = player != null && IsPresent && Sees(player.Position);
        if (state == STATE.AIMING && !seePlayer) Idle();
        else if (state == STATE.IDLE) Watch();
        if (state != STATE.IDLE || idleTime > 0) GiveOffHeart();

        if (state != STATE.FIRING) TurnBow(player);
        if (state != STATE.IDLE) TurnTowards(hand.Object, Bow.Object.LocalAngle, aimRate);
        if (pulls) pulling.UpdateAnimation(hand);
        if (shown.PlayOn(sr) && shown == alert) DoneAlerting();
    }

    private void Drift()
    {
        if (OnPath.PlaceOf(Object) is not { } place) return;
        Position = neb.originalPosition + place + TileMap.CellMiddle;
        if (place.X != oldPosition.X) Facing = place.X > oldPosition.X ? 1 : -1;
        oldPosition = place;
    }

    private void Watch()
    {
        if (!seePlayer) alerted = false;
        if (!seePlayer || idleTime > 0) return;
        if (!alerted && alertDelay == 0)
        {
            alerted = true;
            Show(alert);
        }
        pauseTime = Path?.pathTimer ?? 0;
        state = STATE.AIMING;
        After(justIdled ? secondLook : firstLook, StartShooting);
        justIdled = false;
        alertDelay = alertSteps;
    }

    private void GiveOffHeart()
    {
        if (heartTimer != 0 || !IsPresent) return;
        LoveHeart.RiseNear(Ahead(heartFrom));
        heartTimer = LoveHeart.StepsBetween;
    }

    private void TurnBow(Player? player)
    {
        bool right = eph.isPlayerInFront(facingRight: true);
        if (!seePlayer || !right && !eph.isPlayerInFront(facingRight: false))
        {
            TurnTowards(Bow.Object, 0, lowerRate);
            return;
        }
        Facing = right ? 1 : -1;
        var way = player!.Position - Bow.Position;
        float aim = Steering.degrees(way with { X = way.X * Facing });
        if (printing) Scene.Log.Line($"{aim}");
        TurnTowards(Bow.Object, aim, aimRate);
    }

    private static void TurnTowards(SceneObject limb, float angle, float rate)
        => limb.LocalAngle = HalvernUtils.slideAngleDegrees(limb.LocalAngle, angle, rate);

    private void Show(FrameAnimation frames) => (shown = frames).Restart(sr);

    // ---- the shot

    public void DoneAlerting() => Show(flying);

    public void StartShooting()
    {
        state = STATE.AIMING;
        Show(noArms);
        hand.Visible = true;
        hand.Show(new Look("cupid.hand.arrow"));
        hand.Object.LocalAngle = quiverAngle;
        if (AimsUp) hand.Object.LocalPosition = lowQuiver;
        Scene.Tweens.MoveLocal(hand.Object, default, nockTime).InGameTime().Then(PullBack);
        After(fixTime, FiringState);
        After(shotTime, Shoot);
    }

    public void PullBack()
    {
        pulls = true;
        pulling.Restart(hand);
    }

    public void FiringState() => state = STATE.FIRING;

    public void Shoot()
    {
        state = STATE.FIRING;
        pulls = false;
        hand.Show(new Look("cupid.hand.empty"));
        if (IsPresent) LooseArrow();
        Scene.Tweens.MoveLocal(hand.Object, AimsUp ? highRecoil : recoil, recoilTime).InGameTime();
        After(recoilTime, Reload);
    }

    private void LooseArrow()
    {
        SoundManager.instance.playSoundInRange("arrow_fire", Position);
        float aim = Bow.Object.LocalAngle;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(aim));
        var arrow = Arrow.Template.Launch(Bow.Position, new Vector2(Facing * cos, sin) * arrowSpeed);
        arrow.LocalScale = new(Facing, 1);
        arrow.LocalAngle = Facing * aim;
        arrow.Harmful().Add(new DestroyAfterTime { time = arrowLife });     // where the tower sleeps, no wall ends it
    }

    public void Reload()
    {
        PutHandAway();
        Show(reloading);
        shouldWait = true;
        After(reloadTime, Idle);
        alertDelay = alertSteps;
    }

    public void Idle()
    {
        CancelCalls();
        PutHandAway();
        if (state == STATE.IDLE) return;
        if (shown != alert) Show(flying);
        if (Path is { } path) path.addToStartTime(path.pathTimer - pauseTime);
        if (shouldWait) (shouldWait, justIdled, idleTime) = (false, true, restSteps);
        state = STATE.IDLE;
    }

    public void HideHand()
    {
        hand.Visible = false;
        if (state != STATE.IDLE && shown != alert) Show(flying);
    }

    private void PutHandAway()
    {
        Scene.Tweens.Kill(hand.Object);
        hand.Visible = pulls = false;
        hand.Object.LocalPosition = quiver;
    }

    protected override void ShowBody(bool visible)
    {
        sr.Visible = Bow.Visible = visible;
        if (!visible) hand.Visible = false;
    }

    protected override void EndLife()
    {
        CancelCalls();
        PutHandAway();
        Bow.Visible = false;
        base.EndLife();
    }
}
