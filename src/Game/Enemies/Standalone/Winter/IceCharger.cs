/*
 * Runs a pacing enemy as a state machine: LiveStep drives it once per physics step, and delayed
 * calls move it through its timed poses. The eye's ChargeWait starts a charge from the walk. It
 * ends at a ledge in Wobble and StopWobbling, or at a wall in UnstuckWait, Unstuck, Pullout and
 * EndSlide, and both ways lead back to the walk. A daze can cut in, and changeState then refuses
 * what the delayed calls ask until LiveStep sees the waking animation finished. LEFT or RIGHT,
 * Facing and the eye's direction must agree, so turns go through changeState.
 */
namespace Plinder;

/// <summary>
/// A horned beast that charges at whoever stands ahead, until a ledge stops it or its horn sticks in a wall. Nothing kills it;
/// a blow only dazes it.
/// </summary>
public sealed class IceCharger : StandaloneEnemy
{
    public enum STATE { LEFT, RIGHT, ALERT, CHARGING, STUCK, UNSTUCKING, UNSTUCK, WOBBLING, DIZZY, DIZZY_WAKEUP }

    /// <summary>Seconds.</summary>
    private const float alertTime = 0.8f, stuckTime = 1, pulloutTime = 0.5f;
    private const float wobbleTime = 0.96f, cooldown = 0.5f;
    private const float halfWidth = 8, groundDistance = 16.5f, slideEndSpeed = 5;
    /// <summary>The player can't lift it off its floor.</summary>
    private const float Mass = 100;
    private static readonly Vector2 dizzyStarsPoint = new(3, 11);

    public STATE state = STATE.LEFT;
    public float Speed = 20, MaxSpeed = 300, PulloutStartSpeed = 200;
    /// <summary>Speed gained and lost in each step.</summary>
    public float ChargeAcceleration = 25, PulloutDeceleration = 30;
    /// <summary>
    /// Taken by ChargeWait, and given back at the end of a wobble, of the cooldown or of a daze.
    /// </summary>
    public bool canCharge = true;
    public required PlayerTrigger eye;
    public required Collider thorns;

    private readonly FrameAnimation walkingAnimation = FrameAnimation.Of("charger.walk");
    private readonly FrameAnimation alertAnimation = FrameAnimation.Of("charger.alert");
    private readonly FrameAnimation chargeAnimation = FrameAnimation.Of("charger.charge");
    private readonly FrameAnimation hitAnimation = FrameAnimation.Of("charger.hit");
    private readonly FrameAnimation pulloutAnimation = FrameAnimation.Of("charger.pullout");
    private readonly FrameAnimation backwalkAnimation = FrameAnimation.Of("charger.backwalk");
    private readonly FrameAnimation wobbleAnimation = FrameAnimation.Of("charger.wobble");
    private readonly FrameAnimation dizzyAnimation = FrameAnimation.Of("charger.dizzy");
    private readonly FrameAnimation dizzyWakeUpAnimation = FrameAnimation.Of("charger.wake");
    private bool leftGrounded, rightGrounded;
    private string cachedTag = "";

    private static readonly Vector2 horn = new(15, -7);
    private static readonly Template puffObject = Spawning.OneShot("charger puff", "charger.chips");

    public static readonly Template Template = new("iceCharger", o =>
    {
        // The eye is built before charger is assigned, so its event is a lambda that looks charger
        // up when called; a method group here would bind null.
        IceCharger charger = null!;
        charger = new IceCharger
        {
            eye = new()
            {
                m_Event = () => charger.ChargeWait(),
                m_CastDirection = -Vector2.UnitX,
                m_CastOffset = new(0, -7),
                m_CastDistance = 160,
                m_CastWidth = 12,
            },
            thorns = new BoxCollider(24, 17, 0, -7) { IsTrigger = true },
        };
        // The trigger reaches 1 past the body on each side and 2.5 above it, but its lower edge
        // lies at -15.5 against the body's -16.
        var harm = new SceneObject("IceChargerCollisionFix").In(Layers.enemy).Harmful().Add(charger.thorns);
        o.LocalScale = new(-1, 1);
        o.In(Layers.enemy)
            .Add(new Body { Mass = Mass, Freeze = Freeze.Angle })
            .Add(new BoxCollider(22, 15, 0, -8.5f))
            .Add(new SpriteRenderer("charger.walk", EnemyParts.BodyOrder))
            .Add(new NewEnemyBase
            {
                invincibleKillable = false,
                muscleYolkKillable = false,
                robotFruitKillable = false,
                canDizzyMuscleYolk = true,
                passableEnemyTargets = [o, harm],
            })
            .AppearsInPuff(y: -5, large: true)
            .Add(harm)
            .Add(EnemyParts.WallFeeler(horn.X, horn.Y, charger.MeetWall))
            .Add(charger.eye)
            .Add(charger);
    });

    protected override bool Paces => !Dead && (state is STATE.LEFT or STATE.RIGHT);
    private bool Dazed => state is STATE.DIZZY or STATE.DIZZY_WAKEUP;

    private FrameAnimation Frames => state switch
    {
        STATE.ALERT => alertAnimation,
        STATE.CHARGING => chargeAnimation,
        STATE.STUCK => hitAnimation,
        STATE.UNSTUCKING => pulloutAnimation,
        STATE.UNSTUCK => backwalkAnimation,
        STATE.WOBBLING => wobbleAnimation,
        STATE.DIZZY => dizzyAnimation,
        STATE.DIZZY_WAKEUP => dizzyWakeUpAnimation,
        _ => walkingAnimation,
    };

    public STATE GetCurrentDirectionState() => Heading(Facing);
    private static STATE Heading(int way) => way > 0 ? STATE.RIGHT : STATE.LEFT;

    /// <summary>
    /// Refuses while dazed, so that the delayed calls of an interrupted charge can't end the daze
    /// early. Only a walking state turns the body and the eye; the poses of a charge keep the
    /// facing they began with.
    /// </summary>
    public void changeState(STATE newState)
    {
        if (newState == state || Dazed) return;
        Enter(newState);
        if (!Paces) return;
        Facing = state == STATE.RIGHT ? 1 : -1;
        eye.m_CastDirection = new Vector2(Facing, 0);
    }

    private void Enter(STATE newState)
    {
        // The state comes first, because Frames picks the animation by it.
        state = newState;
        Frames.Restart(sr);
    }

    protected override void LiveStep()
    {
        rightGrounded = GroundBelow(halfWidth, groundDistance);
        leftGrounded = GroundBelow(-halfWidth, groundDistance);
        bool groundAhead = Facing > 0 ? rightGrounded : leftGrounded;
        float forward = rb.Velocity.X * Facing;
        switch (state)
        {
            case STATE.LEFT or STATE.RIGHT:
                rb.Velocity = rb.Velocity with { X = Pace(Speed) };
                if (!groundAhead && (leftGrounded || rightGrounded)) switchDirection();     // in the air it keeps its way
                break;
            case STATE.ALERT or STATE.STUCK or STATE.UNSTUCKING:
                Go(0);
                break;
            case STATE.CHARGING:
                // Charge leaves it at -20, so the steps give 5, 30, 55 and so on, and the 13th is
                // capped at 300 if nothing slows it.
                Go(MathF.Min(forward + ChargeAcceleration, MaxSpeed));
                if (!groundAhead) Wobble();
                break;
            case STATE.UNSTUCK:
                // From -200 the steps give -170, -140 and so on to -20; the seventh gives 10,
                // which is above -5, and EndSlide stops it.
                rb.Velocity = rb.Velocity with { X = (forward + PulloutDeceleration) * Facing };
                if (forward + PulloutDeceleration > -slideEndSpeed) EndSlide();
                break;
            case STATE.DIZZY_WAKEUP when dizzyWakeUpAnimation.IsFinished():
                // Set directly, since changeState refuses while dazed. The daze has kept the
                // facing, so only the state needs setting.
                state = GetCurrentDirectionState();
                EndMuscleYolkDizzy();
                break;
        }
        if (!Stands) Frames.UpdateAnimation(sr);
    }

    private void Go(float forward) => rb.Velocity = new Vector2(forward * Facing, 0);

    // ---- pacing

    private void MeetWall()
    {
        // At most one of the two acts: a charge gets stuck and then no longer paces, a walk is
        // turned, and in the other states nothing happens.
        UnstuckWait();
        switchDirection();
    }

    /// <summary>
    /// Through changeState, so that state, facing and eye turn together; the base would flip the
    /// facing alone.
    /// </summary>
    protected override void TurnRound() => changeState(Heading(-Facing));

    // ---- the charge

    public void ChargeWait()
    {
        // Both sides need ground, or a charge could begin with its front over a ledge and end at
        // once in a wobble.
        if (!Paces || !canCharge || !leftGrounded || !rightGrounded || !IsPresent) return;
        canCharge = false;
        changeState(STATE.ALERT);
        Go(0);
        After(alertTime, Charge);
    }

    public void Charge()
    {
        Go(-Speed);
        changeState(STATE.CHARGING);
    }

    private void Wobble()
    {
        changeState(STATE.WOBBLING);
        Go(0);
        After(wobbleTime, StopWobbling);
    }

    /// <summary>
    /// Walks away from the ledge and may charge again at once; only the slide from a wall adds a
    /// cooldown.
    /// </summary>
    public void StopWobbling()
    {
        canCharge = true;
        changeState(Heading(-Facing));
    }

    public void UnstuckWait()
    {
        if (state != STATE.CHARGING) return;
        SoundManager.instance.playSoundInRange("stomp", Position);
        Go(0);
        changeState(STATE.STUCK);
        puffObject.CopyInWorld(null, Ahead(horn)).LocalScale = Object.LocalScale;
        EnemyEffects.ShakeCamera();
        After(stuckTime, Unstuck);
    }

    public void Unstuck()
    {
        changeState(STATE.UNSTUCKING);
        SoundManager.instance.playSoundInRange("charger_retract1", Position);
        After(pulloutTime, Pullout);
    }

    public void Pullout()
    {
        SoundManager.instance.playSoundInRange("charger_retract2", Position);
        if (Live) EnemyEffects.ShakeCamera();
        Go(-PulloutStartSpeed);
        changeState(STATE.UNSTUCK);
    }

    /// <summary>
    /// Keeps its facing, so it walks towards the same wall again until the feeler turns it, and the
    /// cooldown delays the next charge.
    /// </summary>
    private void EndSlide()
    {
        changeState(GetCurrentDirectionState());
        Go(0);
        canCharge = false;
        After(cooldown, ChargeCooldown);
    }

    public void ChargeCooldown() => canCharge = true;

    // ---- blows

    public override bool IsOpenTo(Attack attack)
        => attack is Attack.MuscleStop or Attack.MuscleHit or Attack.WeaponStop or Attack.Weapon;

    /// <summary>
    /// A hit or a weapon dazes it, where the base would kill. The two stops still go to the base,
    /// which freezes the body and sets its mass to 1.
    /// </summary>
    public override void React(Attack attack, Vector2 hitVector = default)
    {
        if (attack is Attack.MuscleHit or Attack.Weapon) MuscleYolkDizzy();
        else base.React(attack, hitVector);
    }

    /// <summary>
    /// Undoes a stop from before or during the daze, which left the body frozen with a mass of 1.
    /// </summary>
    public void ResumeMovement() => (rb.Freeze, rb.Mass) = (Freeze.Angle, Mass);

    /// <summary>One daze at a time: a second would keep the harmless tag for good.</summary>
    public void MuscleYolkDizzy()
    {
        if (Dazed) return;
        EnemyEffects.Blow();
        neb.isDizzy = true;
        Enter(STATE.DIZZY);
        (cachedTag, Object.Tag) = (Object.Tag, "Default");
        CreateDizzyStars();
        neb.TurnCollisionsPassable();
        Scene.Tweens.After(this, EnemyBase.DIZZY_TIME, MuscleYolkDizzyWakeUp).RestingInPause();
    }

    public void CreateDizzyStars()
        => DizzyStars.Template.Copy(Object, dizzyStarsPoint).Get<DizzyStars>()!.Init(EnemyBase.DIZZY_TIME);

    public void MuscleYolkDizzyWakeUp() => Enter(STATE.DIZZY_WAKEUP);

    public void EndMuscleYolkDizzy()
    {
        Object.Tag = cachedTag;
        neb.isDizzy = false;
        // A charge that the daze cut short may never reach its own step that sets this, and the
        // eye could then start no other.
        canCharge = true;
        ResumeMovement();
        neb.EndCollisionsPassable();
    }

    /// <summary>
    /// The thorns go with the picture, so they can't hurt while the puff hides it.
    /// </summary>
    protected override void ShowBody(bool visible) => sr.Visible = thorns.On = visible;

    /// <summary>Its thorns reach round it, but not below its feet.</summary>
    protected override void Touched(Player player, Collision collision)
    {
        // The normal points from the player to it, so (0, 1) is a player below, and goes on. The
        // base wants a Y of 0 or less for a stomp, so this call never ends in one; touches from
        // the side or above are dropped here.
        if (collision.Normal.Y > 0) base.Touched(player, collision);
    }
}
