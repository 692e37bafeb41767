/*
 * Runs a flying enemy through a cycle: patrol, stare, fall, rest in the floor, and climb back to
 * the patrol. LiveStep moves it by its state; the eye calls FallWait and the tip AscendWait to
 * start the changes, and delayed calls end the timed waits. The body has no gravity, so its speeds
 * are set here, and the changes of state freeze or free its axes as they need. Arrive closes the
 * cycle and sets the patrol height anew.
 */
namespace Plinder;

/// <summary>
/// An icicle with wings. It patrols at one height, drops on whoever passes below, sticks in the floor and flies back up.
/// </summary>
public sealed class IceDropper : StandaloneEnemy
{
    public enum STATE { LEFT, RIGHT, FALLING, ASCENDING, PREFALLING, PREASCENDING, NONE }

    /// <summary>Seconds.</summary>
    private const float shinePeriod = 4, stareTime = 1, stillTime = 0.5f, struggleTime = 2.5f;
    /// <summary>
    /// The tip's box is 2 high, so it spans -9.5 to -7.5 and reaches 1.5 below the body, whose edge
    /// is at -8.
    /// </summary>
    private const float tipHeight = -8.5f;
    private const int flyingFPS = 10, ascendingFPS = 24;

    public STATE state = STATE.LEFT;
    public float HorizontalSpeed = 50, TerminalVelocity = 300, AscentStartSpeed = 300, AscentMinSpeed = 50;
    /// <summary>Speed gained and lost in each step.</summary>
    public float FallAcceleration = 20, AscentDeceleration = 12, VerticalDrift = 0.1f;
    /// <summary>The height of its patrol, and how far it bobs from it.</summary>
    public float StartingY, DriftDistance = 0.5f;
    public required AnimatedElement shineObject;
    public required Collider thorns;

    private readonly FrameAnimation flyingAnimation = FrameAnimation.Of("dropper.fly");
    private readonly FrameAnimation alertAnimation = FrameAnimation.Of("dropper.alert");
    private readonly FrameAnimation droppingAnimation = FrameAnimation.Of("dropper.drop");
    private readonly FrameAnimation stuckAnimation = FrameAnimation.Of("dropper.stuck");
    private bool animateStuck;

    private static readonly Template puffObject = Spawning.OneShot("dropper puff", "dropper.chips");

    public static readonly Template Template = new("iceDropper", o =>
    {
        var dropper = new IceDropper
        {
            shineObject = new("dropper.shine") { started = false },
            thorns = new BoxCollider(11, 19) { IsTrigger = true },
            deadSprite = new("dropper.dead"),
        };
        var harm = new SceneObject("thorns").In(Layers.enemy).Harmful().Add(dropper.thorns);
        // As wide as the body: else it could come to rest on a corner that the tip has missed.
        var tip = new SceneObject("tip")
            .In(Layers.passableEnemy)
            .Add(new BoxCollider(10, 2, 0, tipHeight) { IsTrigger = true })
            .Add(new GroundedStomper { m_Event = dropper.AscendWait, keepsCalling = true });
        // Wider than the body by 5.5 on each side, so a wall meets the wings before it meets the
        // body.
        var wings = new SceneObject("wings")
            .In(Layers.passableEnemy)
            .Add(new BoxCollider(20, 4) { IsTrigger = true })
            .Add(new WallBounce());
        var eye = new PlayerTrigger
        {
            m_Event = dropper.FallWait,
            m_CastMask = PlayerTrigger.NotThroughClouds,
            m_CastDistance = 176,
            m_CastWidth = 12,
        };
        o.In(Layers.enemy)
            .Add(new Body { GravityScale = 0, Mass = 100, Freeze = Freeze.Angle })
            .Add(new BoxCollider(9, 16))
            .Add(new SpriteRenderer("dropper.fly", EnemyParts.BodyOrder))
            .Add(new NewEnemyBase { passableEnemyTargets = [o, harm] })
            .AppearsInPuff(y: 0)
            .Add(new SceneObject("shine").Add(new SpriteRenderer { Order = EnemyParts.ShotOrder }).Add(dropper.shineObject))
            .Add(harm)
            .Add(tip)
            .Add(wings)
            .Add(eye)
            .Add(dropper);
    });

    protected override bool Paces => Patrols;
    public bool Patrols => !Dead && (state is STATE.LEFT or STATE.RIGHT);

    protected override void Started()
    {
        // Its cell lies below its origin, and it would begin half in a ceiling.
        var size = Get<BoxCollider>()!.Size;
        // With a body 16 high, the cast starts 8 below the origin and sweeps up to it. A ceiling
        // on that way changes the position, so StartingY must be read afterwards.
        var cell = Position - new Vector2(0, size.Y / 2);
        if (Scene.Physics.BoxCast(cell, size, Vector2.UnitY, size.Y / 2, Layers.Mask(Layers.scenery)) is { Any: true } ceiling)
            Position = ceiling.Point;
        StartingY = Position.Y;
        After(shinePeriod, Shine);
    }

    /// <summary>
    /// Plans itself again every 4 seconds, also when it skips the shine because it isn't patrolling
    /// or its puff isn't finished; death ends the chain.
    /// </summary>
    public void Shine()
    {
        if (Dead) return;
        if (Patrols && ad?.state == AppearDisappear.EFFECT_STATE.FINISHED) shineObject.start();
        After(shinePeriod, Shine);
    }

    protected override void LiveStep()
    {
        if (printing) Scene.Log.Line(state == STATE.ASCENDING ? $"{state} {rb.Velocity}" : $"{state}");
        float vy = rb.Velocity.Y;
        switch (state)
        {
            case STATE.LEFT or STATE.RIGHT:
                Patrol(vy);
                break;
            case STATE.PREFALLING:
                alertAnimation.UpdateAnimation(sr);
                break;
            case STATE.FALLING:
                droppingAnimation.UpdateAnimation(sr);
                rb.Velocity = new Vector2(0, MathF.Max(vy - FallAcceleration, -TerminalVelocity));
                break;
            case STATE.PREASCENDING when animateStuck:
                stuckAnimation.UpdateAnimation(sr);
                break;
            case STATE.ASCENDING:
                flyingAnimation.UpdateAnimation(sr);
                // From 300 each step takes 12, until the 21st would give 48 and the minimum of 50
                // holds, so it can't stall below its height.
                rb.Velocity = new Vector2(0, MathF.Max(vy - AscentDeceleration, AscentMinSpeed));
                if (Position.Y >= StartingY) Arrive(StartingY);
                break;
        }
    }

    private void Patrol(float vy)
    {
        // Pace may turn the state later in this step; the facing then follows in the next one.
        Facing = state == STATE.RIGHT ? 1 : -1;
        rb.Velocity = new Vector2(Pace(HorizontalSpeed), vy + VerticalDrift);
        flyingAnimation.UpdateAnimation(sr);
        // The drift changes the speed, not the height, so it coasts on after a flip. The sign
        // makes the test look only at the side it drifts to: 0.6 above with +0.1 gives 0.6 and
        // flips, and the next step gives -0.6 and doesn't flip it back.
        if ((Position.Y - StartingY) * MathF.Sign(VerticalDrift) > DriftDistance) VerticalDrift = -VerticalDrift;
    }

    /// <summary>Flies away from this place.</summary>
    public void ChangeDirection(Vector2 pos)
    {
        // Turns only from a place that lies ahead. At X 100, a wall at 80 turns it when it flies
        // left and one at 120 when it flies right; an equal X counts as right.
        if (pos.X < Position.X == (state == STATE.LEFT)) switchDirection();
    }

    protected override void TurnRound() => state = state == STATE.LEFT ? STATE.RIGHT : STATE.LEFT;

    // ---- down and up again

    public void FallWait()
    {
        if (!Patrols || !IsPresent) return;
        // X stays locked through the stare and the fall, so it drops straight.
        rb.Freeze = Freeze.X | Freeze.Angle;
        rb.Velocity = default;
        alertAnimation.Restart(sr);
        EndShine();
        state = STATE.PREFALLING;
        After(stareTime, Fall);
    }

    public void Fall()
    {
        droppingAnimation.Restart(sr);
        state = STATE.FALLING;
        SoundManager.instance.playSoundInRange("dropper_fall", Position);
    }

    public void AscendWait()
    {
        // The tip can meet ground in other states too; only a fall ends in it.
        if (state != STATE.FALLING) return;
        puffObject.CopyInWorld(null, Position + new Vector2(0, tipHeight));
        SoundManager.instance.playSoundInRange("blade_impact", Position);
        EnemyEffects.ShakeCamera();
        state = STATE.PREASCENDING;
        rb.Freeze = Freeze.All;
        stuckAnimation.Restart(sr);
        After(stillTime, AscendAnimationWait);
    }

    public void AscendAnimationWait()
    {
        stuckAnimation.Restart(sr);
        animateStuck = true;
        After(struggleTime, Ascend);
    }

    public void Ascend()
    {
        animateStuck = false;
        flyingAnimation.setFramerate(ascendingFPS);
        // Y must be free again before the speed can lift it; X stays locked until Arrive.
        rb.Freeze = Freeze.X | Freeze.Angle;
        rb.Velocity = new Vector2(0, AscentStartSpeed);
        SoundManager.instance.playSoundInRange("charger_retract2", Position);
        state = STATE.ASCENDING;
    }

    protected override void CollisionStays(Collision collision)
    {
        // A ceiling below the old height ends the climb, and that lower place becomes the new
        // patrol height.
        if (state == STATE.ASCENDING && collision.Stops(Vector2.UnitY)) Arrive(Position.Y);
    }

    private void Arrive(float height)
    {
        rb.Freeze = Freeze.Angle;
        StartingY = height;
        // A step of the climb can carry it past the height, so it is set back exactly and bobs
        // around the right middle.
        Position = Position with { Y = height };
        flyingAnimation.setFramerate(flyingFPS);
        rb.Velocity = default;
        state = Chance.Range(0, 2) == 0 ? STATE.LEFT : STATE.RIGHT;
    }

    private void EndShine()
    {
        shineObject.stop();
        shineObject.sr!.Name = null;
    }

    // ---- blows

    public override bool IsOpenTo(Attack attack) => attack != Attack.Pet && base.IsOpenTo(attack);

    public override void InvincibilityContact()
    {
        EnemyEffects.ShakeAndFlash();
        Die();
    }

    public override void MuscleYolkStop()
    {
        // NONE has no case in LiveStep and is no patrol, so no step gives it speed, and walls and
        // the eye get no answer.
        state = STATE.NONE;
        StopMovementCompletely();
    }

    protected override void EndLife()
    {
        CancelCalls();      // else one that dies in the floor would fly up again
        EndShine();
        // The base switches off only the colliders on its own object, while thorns, tip and wings
        // sit on children. They stay off, since ShowBody is not called for the dead.
        SwitchOffAllColliders();
        base.EndLife();
    }

    protected override void ShowBody(bool visible) => sr.Visible = thorns.On = visible;

    /// <summary>
    /// Left empty, a landing player doesn't stomp it either, because the stomp is tested in the
    /// base method; the thorns do the harm.
    /// </summary>
    protected override void Touched(Player player, Collision collision) { }
}
