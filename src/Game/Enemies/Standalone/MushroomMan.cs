namespace Plinder;

/// <summary>
/// A thorny mushroom who paces his floor. When the player jumps he whirls up, hovers, and stabs down on the same spot.
/// Nobody can land on him; the way past leads underneath.
/// </summary>
[Order(-1)]     // before the player, who forgets in his own step that he has jumped
public sealed class MushroomMan : StandaloneEnemy
{
    public enum STATE { WALKING, UP, HOVER, DOWN, PULLOUT, DEAD, NONE }

    private const float Fps = 15, Mass = 100;
    /// <summary>With the usual gravity he would never leave the ground.</summary>
    private const float LightGravity = 10;
    private const float BounceTime = 0.5f, PullOutTime = 0.3f, BobHeight = 0.5f;
    private static readonly Vector2 nextFoothold = new(16, -20), footholdSize = new(2, 10);

    public STATE state;
    /// <summary>How far from his middle, and how far down, he feels for the floor.</summary>
    public required float halfWidth, groundDistance;
    public float walkSpeed = 30;
    /// <summary>Speed gained in each step: rising, stabbing, bobbing.</summary>
    public float flyingAcceleration = 10, descentAcceleration = 25, driftSpeed = 1;
    public float flyTime = 0.5f, hoverTime = 1.5f;
    public required AnimatedElement puffObject;
    public required Look[] walkingSprites, flyingSprites, stabTransitionSprites, stabSprites, bounceSprites, pulloutSprites;

    public bool rightGrounded, leftGrounded;
    /// <summary>The height that he bobs round.</summary>
    public float hoverY;
    public bool driftUp = true;

    public bool goingRight => Facing > 0;
    private bool Grounded => rightGrounded || leftGrounded;
    /// <summary>He turns his spike down, and will stab.</summary>
    private bool Aims => ae!.anim.sprites == stabTransitionSprites;
    protected override bool Paces => state == STATE.WALKING && Grounded && !Dead;

    public static readonly Template Template = new("mushroomMan", o =>
    {
        var man = new MushroomMan
        {
            halfWidth = 7,
            groundDistance = 17,
            puffObject = o.AddImpactDust(),
            walkingSprites = Look.All("mushroomman.walk"),
            flyingSprites = Look.All("mushroomman.fly"),
            stabTransitionSprites = Look.All("mushroomman.aim"),
            stabSprites = Look.All("mushroomman.stab"),
            bounceSprites = Look.All("mushroomman.bounce"),
            pulloutSprites = Look.All("mushroomman.pull"),
            deadSprite = new("mushroomman.dead"),
        };
        o.In(Layers.enemy)
            .Add(new Body { Freeze = Freeze.Angle, GravityScale = LightGravity })
            .Add(new BoxCollider(14, 23, 0, -4.5f))
            .Add(new SpriteRenderer("mushroomman.walk", EnemyParts.BodyOrder))
            .Add(new AnimatedElement { ignoreInitStart = true })
            .Add(new NewEnemyBase { passableEnemyTargets = [o] })
            .AppearsInPuff(y: -3, large: true)
            .Add(EnemyParts.WallFeeler(14, -8, man.switchDirection))
            .Add(man);
    });

    protected override void Started() => startWalking();

    protected override void LiveStep()
    {
        rightGrounded = GroundBelow(halfWidth, groundDistance);
        leftGrounded = GroundBelow(-halfWidth, groundDistance);
        if (Player.instance is { jumped: true } && IsPresent) startFlying();

        float rise = rb.Velocity.Y;
        var velocity = state switch
        {
            STATE.WALKING => new Vector2(Walk(), rise),
            STATE.UP => new Vector2(0, rise + flyingAcceleration),
            STATE.HOVER => new Vector2(0, rise + Bob()),
            STATE.DOWN => new Vector2(0, rise - descentAcceleration),
            _ => rb.Velocity,
        };
        if (state == STATE.DOWN && Grounded) Land();
        if (IsPresent) rb.Velocity = velocity;
        Object.Tremble(Aims);
    }

    // ---- pacing

    public void startWalking()
    {
        if (Dead) return;
        rb.Mass = Mass;
        state = STATE.WALKING;
        ae!.SwitchTo(walkingSprites, Fps, looping: true);
    }

    /// <returns>His speed to the right. In his puff he is held, and must not take that for a wall.</returns>
    private float Walk()
    {
        if (!Grounded) return 0;
        if (!GroundIn(nextFoothold, footholdSize)) switchDirection();
        return IsPresent ? Pace(walkSpeed) : 0;
    }

    // ---- the flight

    public void startFlying()
    {
        if (Dead || state != STATE.WALKING || !rightGrounded || !leftGrounded) return;
        rb.Mass = Mass;
        state = STATE.UP;
        ae!.SwitchTo(flyingSprites, Fps, looping: true);
        After(flyTime, hover);
    }

    public void hover()
    {
        if (Dead) return;
        state = STATE.HOVER;
        rb.Velocity = default;
        rb.GravityScale = 0;
        hoverY = Position.Y;
        After(hoverTime, flyTransition);
    }

    /// <returns>The change of his upward speed.</returns>
    private float Bob()
    {
        if (printing) Scene.Log.Line($"{rb.Velocity.Y}");
        float change = driftUp ? driftSpeed : -driftSpeed;
        if (MathF.Abs(Position.Y - hoverY) > BobHeight) driftUp = Position.Y < hoverY;
        return change;
    }

    public void flyTransition()
    {
        if (!Dead) ae!.SwitchTo(stabTransitionSprites, Fps, then: stopFlying);
    }

    public void stopFlying()
    {
        if (Dead) return;
        rb.GravityScale = LightGravity;
        state = STATE.DOWN;
        ae!.SwitchTo(stabSprites, Fps, looping: true);
    }

    private void Land()
    {
        pullOutWait();
        puffObject.start();
        SoundManager.instance.playSoundInRange("blade_impact", Position);
        EnemyEffects.ShakeCamera();
    }

    public void pullOutWait()
    {
        if (Dead) return;
        state = STATE.PULLOUT;
        ae!.SwitchTo(bounceSprites, Fps);
        After(BounceTime, pullOut);
    }

    public void pullOut()
    {
        if (Dead) return;
        ae!.SwitchTo(pulloutSprites, Fps);
        After(PullOutTime, startWalking);
    }

    // ---- being hit

    public override bool IsStomp(Player player, Vector2 normal) => false;

    /// <summary>Of the pets only the one that bites gets at him.</summary>
    public override bool IsOpenTo(Attack attack) => attack != Attack.Pet && base.IsOpenTo(attack);

    public override void MuscleYolkStop()
    {
        state = STATE.NONE;
        base.MuscleYolkStop();
    }

    protected override void EndLife()
    {
        base.EndLife();
        SwitchOffAllColliders();
    }
}
