/*
 * Runs a balloon as a body that is empty, boarded (moving) or under way (rising), with PhysicsStep
 * redoing layer, tag, freeze and velocity each step. Contact from above leads to Board, which
 * holds the player and lights the candle if need be; then flameBurst, Balloon and Flame follow by
 * callback and timer until Rise lets him jump. Carry sets his place throughout, and GoOut ends the
 * ride, whether he jumps or the hold is broken. Without a rider, a soldier's candle decides
 * whether it rises. The step counters keep him from boarding again at once and space out the hops.
 */
namespace Plinder;

/// <summary>
/// A balloon that rises with whoever lands in its basket, until he jumps out. Empty, it sinks, hops at a touch and shies from
/// walls. One with a <see cref="CandleSoldier"/> aboard rises while his candle burns.
/// </summary>
[Order(50)]     // after the player, so that it has the last word on where its rider is
public sealed class HotAirBalloon : Component, IHoldsPlayer
{
    private const float riseSpeed = 70, sinkLimit = 50, inflateDelay = 0.05f;
    /// <summary>Half widths: where he boards, where he counts as on top, and where he lifts it from below.</summary>
    private const float boardRange = 14, layerRange = 27, liftRange = 29;
    private const float liftDepth = 23, basketHeight = -12, envelopeTop = 105;
    /// <summary>How far it feels for each thing.</summary>
    private const float shyReach = 40, shyHeight = 24, pinReach = 25, playerReach = 30, groundReach = 20, ceilingReach = 5;
    /// <summary>Physics steps.</summary>
    private const int passableSteps = 30, hopSteps = 30, oneJumpSteps = 6, boardingSteps = 5;
    private const int basketOrder = 11;
    private const uint sceneryMask = 1u << Layers.scenery, playerMask = 1u << Layers.player;
    private static readonly Vector2 hopForce = new(0, 40000), shyForce = new(2000, 3000);
    /// <summary>A little above the basket's floor, which would else have to push him.</summary>
    private static readonly Vector2 playerPos = new(0, 4);

    public bool printing;
    /// <summary>He has boarded, and the burner is being lit.</summary>
    public bool moving;
    /// <summary>The burner is lit, and he may jump out.</summary>
    public bool rising;
    /// <summary>It is pinned between a wall and the player.</summary>
    public bool wall;
    public CandleSoldier? soldier;
    public required AnimatedElement candle, flame;
    /// <summary>The envelope, and the rag that it is without heat.</summary>
    public required SpriteRenderer balloon, slack;
    /// <summary>The envelope's bulk, which only a ridden balloon has, and its crown, on which one can stand.</summary>
    public required Collider box, crown;
    /// <summary>All that is seen of it.</summary>
    public required SceneObject rigging;

    private readonly Look[] candleFlamesSprites = Look.All("balloon.flame.burn");
    private readonly Look[] candleBurstSprites = Look.All("balloon.flame.burst");
    private readonly Look[] candleOutSprites = Look.All("balloon.flame.out");
    private Body rb = null!;
    private NewEnemyBase neb = null!;
    private AppearDisappear? ad;
    /// <summary>
    /// Counted down in PhysicsStep or Carry: steps until he can board again, until the next hop, of
    /// the pinned jump allowance, and of his slide into the basket.
    /// </summary>
    private int delay, floatdelay, jumpdelay, boarding;
    /// <summary>
    /// candleDown means that the candle need not be lit any more, so boarding goes straight to the
    /// burst. emptyrespawn remembers a death of the player until he is back.
    /// </summary>
    private bool candleDown, emptyrespawn;
    private Vector2 boardedAt;

    public static readonly Template Template = new("balloon", o => Build(o, null));

    public static readonly Template WithSoldier = new("balloonWithSoldier", o =>
    {
        var pilot = CandleSoldier.Pilot().At(0, 10);
        Build(o.AppearsInPuff(y: 4, large: true, friendly: true), pilot.Get<CandleSoldier>());
        o.Add(pilot);
    });

    /// <summary>
    /// The colliders box and crown sit on child objects, not on the balloon's own. CollisionStays
    /// and Reenable rely on that to tell them from the basket.
    /// </summary>
    private static void Build(SceneObject o, CandleSoldier? soldier)
    {
        var it = new HotAirBalloon
        {
            soldier = soldier,
            candle = new("balloon.candle") { started = false },
            flame = new("balloon.flame.out") { started = false, ignoreInitStart = true },
            balloon = new("balloon.envelope", EnemyParts.BodyOrder) { Visible = false },
            slack = new("balloon.slack", EnemyParts.BodyOrder),
            box = new BoxCollider(48, 50, 0, 78) { On = false },
            crown = new BoxCollider(36, 4, 0, 102) { OneWay = true, On = false },
            rigging = new("rigging"),
        };
        it.rigging
            .Add(new SceneObject("frame").Add(new SpriteRenderer("balloon.frame", EnemyParts.BodyOrder - 1)))
            .Add(new SceneObject("basket").Add(new SpriteRenderer("balloon.basket", basketOrder)))
            .Add(new SceneObject("slack").Add(it.slack).Add(new AnimatedElement("balloon.slack")))
            .Add(new SceneObject("envelope").Add(it.balloon).Add(new AnimatedElement("balloon.envelope")))
            .Add(new SceneObject("candle").Add(new SpriteRenderer { Order = EnemyParts.BodyOrder }).Add(it.candle))
            .Add(new SceneObject("flame").At(0, 24).Add(new SpriteRenderer { Order = EnemyParts.ShotOrder }).Add(it.flame));
        o.In(Layers.walkableEnemy)
            .Add(new Body { Mass = 10, GravityScale = 17, Freeze = Freeze.Angle })
            .Add(new BoxCollider(48, 13, 0, -12.5f) { Friction = 1 })
            .Add(new BoxCollider(49, 4, 0, basketHeight) { IsTrigger = true })
            .Add(new SceneObject("bulk").In(Layers.walkableEnemy).Add(it.box))
            .Add(new SceneObject("crown").Tagged("Cloud").In(Layers.walkableEnemy).Add(it.crown))
            .Add(it.rigging)
            .Add(NewEnemyBase.Untouchable())
            .Add(new IgnoreSquashedDeath())
            .Add(it);
    }

    /// <summary>
    /// True from boarding to GoOut. Callbacks of the lighting sequence ask it, because he may be
    /// gone before they come.
    /// </summary>
    private bool Ridden => rising || moving;
    bool IHoldsPlayer.LetsHimJump => rising;

    protected override void Started()
    {
        (rb, neb, ad) = (Get<Body>()!, Get<NewEnemyBase>()!, Get<AppearDisappear>());
        neb.originalPosition = Position;
        // Without a soldier the candle counts as used up and shows its last picture. With one, it
        // is still to be lit on the first boarding.
        candleDown = soldier == null;
        if (candleDown) candle.sr!.Show(candle.animationSprites[^1]);
        soldier?.ad?.appear();
        soldier?.CandleOut();
    }

    // ---- each step

    protected override void PhysicsStep()
    {
        if (delay > 0) delay--;
        if (floatdelay > 0) floatdelay--;
        if (jumpdelay > 0) jumpdelay--;
        ShyFromWall(1);
        ShyFromWall(-1);
        FeelPin();
        // Skipped while pinned, since SetAloft would overwrite the tag that FeelPin has just set.
        if (!wall) SetAloft(rising && !GroundWithin(groundReach));
        var player = Player.instance;
        ReturnHome(player is { dying: true });

        if (printing) Scene.Log.Line($"{rb.Velocity.Y}");
        // Caps only the fall: -80 becomes -50, and upward speed is left alone.
        if (rb.Velocity.Y < -sinkLimit) rb.Velocity = rb.Velocity with { Y = -sinkLimit };
        // GoOut sets delay to 30, so the passable layer lasts until the 30th step after it, when
        // this line makes the balloon solid again.
        if (delay == 0) Object.Layer = Layers.walkableEnemy;
        else Object.Tag = "Untagged";
        // GoOut's caller sets 6, but the countdown above runs first, so the allowance is pinned at
        // 1 for five steps.
        if (jumpdelay != 0 && player != null) player.jumpAllowance = 1;

        if (Ridden) Carry(player!);
        else if (soldier != null) FollowCandle(soldier is { candleBurning: true, Dead: false });
        // Comes after Carry and FollowCandle, which set the upward speed anew each step; a stop
        // made before them would be lost. Spikes do not stop it.
        var ceiling = Scene.Physics.Ray(Position + new Vector2(0, envelopeTop), Vector2.UnitY, ceilingReach, Layers.Ground);
        // It must still be able to sink from there.
        if (ceiling.Object is { Tag: not "Spike" } && rb.Velocity.Y > 0) rb.Velocity = default;
        if (ad != null) ShowBody(ad.isVisible());
    }

    private bool Beside(int side, float reach, uint layers)
        => Scene.Physics.Ray(Position + new Vector2(0, basketHeight), new Vector2(side, 0), reach, layers);

    private bool GroundWithin(float reach) => Scene.Physics.Ray(Position, -Vector2.UnitY, reach, Layers.Ground);

    private void ShyFromWall(int side)
    {
        // Only an empty balloon near the ground shies. With a wall on the right, side is 1 and the
        // push is (-2000, 3000), away from it and up.
        if (!Ridden && Beside(side, shyReach, sceneryMask) && GroundWithin(shyHeight))
            rb.Push(shyForce with { X = -side * shyForce.X });
    }

    /// <summary>Pushed against a wall, it becomes a wall itself, so that he turns round at it.</summary>
    private void FeelPin()
    {
        // There are three outcomes. No wall near frees it; a wall and the player near pin it; a
        // wall without him changes nothing, so a pinned balloon stays pinned until it is clear of
        // the wall.
        if (!Beside(-1, pinReach, sceneryMask) && !Beside(1, pinReach, sceneryMask)) (wall, Object.Tag) = (false, "Untagged");
        else if (Beside(-1, playerReach, playerMask) || Beside(1, playerReach, playerMask))
            (wall, Object.Tag, rb.Velocity) = (true, "Default", default);
    }

    private void SetAloft(bool aloft)
    {
        // Aloft, it cannot drift sideways and its bulk is solid. The tag given here lasts only
        // until Carry, later in the same step, takes it back.
        rb.Freeze = aloft ? Freeze.X | Freeze.Angle : Freeze.Angle;
        box.On = aloft;
        Object.Tag = aloft ? "Default" : "Untagged";
    }

    private void ReturnHome(bool playerIsDying)
    {
        // Set while he is dying, used once on the first step after. A balloon with a soldier stays
        // where it is.
        if (playerIsDying) emptyrespawn = soldier == null;
        else if (emptyrespawn)
        {
            emptyrespawn = false;
            Position = neb.originalPosition;
            Object.SkipBlending();
            rb.Velocity = default;
        }
    }

    private void FollowCandle(bool burning)
    {
        // With the candle out, only the envelope changes here, and gravity brings the balloon
        // down.
        Inflate(burning);
        if (burning) rb.Velocity = new Vector2(0, riseSpeed);
    }

    private void Inflate(bool full)
    {
        // FollowCandle calls this each step, so an unchanged state must return early or the
        // envelope's animation would keep restarting. The envelope's visibility serves as the
        // record of the state, and crown and rag must change along with it.
        if (full == balloon.Visible) return;
        (balloon.Visible, crown.On, slack.Visible) = (full, full, !full);
        if (full) balloon.Get<AnimatedElement>()!.anim.Restart(balloon);
    }

    private void ShowBody(bool visible)
    {
        rigging.Active = visible;
        // A dead soldier is left alone, so that showing the balloon does not bring him back.
        if (soldier is { Dead: false }) soldier.Object.Active = visible;
    }

    /// <summary>Switches the basket's colliders on again.</summary>
    public void Reenable()
    {
        // Reaches the basket's solid collider and its trigger. The bulk and the crown belong to
        // child objects and keep following SetAloft and Inflate.
        foreach (var part in Object.Components)
            if (part is Collider) part.On = true;
    }

    // ---- contacts

    protected override void CollisionStays(Collision collision)
    {
        // Contacts of the bulk and the crown are dropped, so standing on the crown does not board
        // him.
        if (collision.Mine.Object != Object || !collision.Object.Tag.Contains("Player")) return;
        if (Player.instance is not { dying: false } player) return;
        var him = player.Position - Position;
        float aside = MathF.Abs(him.X);
        if (delay == 0 && him.Y > 0 && aside < layerRange)
        {
            // Measured from the balloon's middle: at 10 aside he boards, at 20 he only counts as
            // on top, and at 28 neither, though from below he could still lift it.
            if (aside < boardRange && !rising) Board(player);
            else Object.Tag = "Default";
        }
        else if (delay == 0 && !wall) Object.Tag = "Untagged";
        if (him.Y < -liftDepth && aside < liftRange) rb.Push(hopForce);
    }

    protected override void TriggerStays(Collider other)
    {
        // The basket's trigger gives one hop in 30 steps at most. Without the counter, a lasting
        // touch would push it anew each step.
        if (other.Tag is not ("Player" or "Cloud" or "Default") || floatdelay != 0 || rising) return;
        rb.Push(hopForce);
        if (printing) Scene.Log.Line("hop");
        floatdelay = hopSteps;
    }

    // ---- the ride

    private void Board(Player player)
    {
        // A balloon with no AppearDisappear counts as visible. TryHold comes last, so he is not
        // held by one that he cannot board.
        if (ad?.isVisible() == false || !player.TryHold(this)) return;
        player.stuck = moving = true;
        player.periodicFootDust.Play(false);
        (boardedAt, boarding) = (player.Position - Position, boardingSteps);
        rb.Freeze = Freeze.X | Freeze.Angle;
        Object.Tag = "Untagged";
        if (candleDown)
        {
            flameBurst();
            return;
        }
        // Set before the candle has burnt, so that a later boarding goes straight to the burst.
        // The candle calls flameBurst when its animation is over.
        candleDown = true;
        candle.cb = flameBurst;
        candle.start();
    }

    public void flameBurst()
    {
        if (!Ridden) return;
        // Two things follow on their own clocks: the envelope fills after 0.05 seconds, and Flame
        // comes when the burst has played out.
        ShowFlame(candleBurstSprites, looping: false, then: Flame);
        After(inflateDelay, Balloon);
    }

    public void Balloon()
    {
        if (Ridden) Inflate(true);
    }

    public void Flame()
    {
        if (!Ridden) return;
        Rise();
        ShowFlame(candleFlamesSprites, looping: true);
    }

    public void Rise()
    {
        (rising, moving) = (true, false);
        // He may jump out from now on, so he is given his jumps back.
        Player.instance?.ReplenishJumpCount();
    }

    private void ShowFlame(Look[] frames, bool looping, Action? then = null)
    {
        // The flame is built unstarted, so it has to be marked as started after the switch.
        flame.SwitchTo(frames, flame.animationFPS, looping, then);
        flame.started = true;
    }

    private void Carry(Player player)
    {
        // Counted down before use, so the share of the way left runs 0.8, 0.6, 0.4, 0.2, 0 and he
        // slides into the basket in five steps.
        if (boarding > 0) boarding--;
        player.Position = Position + Vector2.Lerp(playerPos, boardedAt, (float)boarding / boardingSteps);
        player.ClearVelocity();
        // Runs for moving as well as rising, so it lifts from the first step after boarding. Only
        // the way out below waits for rising.
        rb.Velocity = new Vector2(0, riseSpeed);
        Object.Tag = "Untagged";
        if (!rising || !player.jumped) return;

        player.EndHold(this);
        player.stuck = false;
        player.jumpAllowance = 0;
        player.doSilentJump(decreaseJumpAllowance: true);      // the basket has just swallowed the speed of his own jump
        player.PlayRollingAnimation = true;
        jumpdelay = oneJumpSteps;
        GoOut();
    }

    /// <summary>
    /// Clearing both flags also disarms any flameBurst, Balloon or Flame still to come. The delay
    /// keeps CollisionStays from boarding him again while he leaves.
    /// </summary>
    private void GoOut()
    {
        rising = moving = false;
        Inflate(false);
        ShowFlame(candleOutSprites, looping: false);
        SetAloft(false);
        Object.Layer = Layers.passableEnemy;
        delay = passableSteps;
    }

    void IHoldsPlayer.HoldBroken()
    {
        // The hold can break because the balloon itself is gone, and then there is nothing left to
        // reset.
        if (this.Exists()) GoOut();
    }
}
