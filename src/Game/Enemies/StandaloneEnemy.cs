namespace Plinder;

/// <summary>
/// What the enemies with a state machine of their own have in common: they hide while they appear, are stomped or kill, answer
/// attacks, and fall out of the tower. A species writes its <see cref="LiveStep"/> and overrides what it does differently;
/// <see cref="WoolyTrunky"/> is the example. Its object carries a <see cref="NewEnemyBase"/> too.
/// </summary>
public abstract class StandaloneEnemy : Component
{
    protected const float StompBounce = 300;
    /// <summary>How much of the player's way must point down for a stomp.</summary>
    private const float stompSteepness = 0.2f;
    private const float leftBehind = Level.chunkMaxSize + 10;
    /// <summary>Steps: a pig crosses a pen of three cells in twice as many.</summary>
    private const int shortestWay = 10;
    private const float deadGravityScale = 100;
    private static readonly Vector2 deathHop = new(0, 200), belowFeet = new(0, -10);

    /// <summary>Without one, the picture of its last moment stays.</summary>
    public Look? deadSprite;
    public Template stompEffectPrefab = EnemyEffects.Stomp;
    /// <summary>Logs what it meets.</summary>
    public bool printing;

    public NewEnemyBase neb { get; private set; } = null!;
    public AppearDisappear? ad { get; private set; }
    /// <summary>The picture of its body: the one on its own object, unless the template names another.</summary>
    public SpriteRenderer sr { get; set; } = null!;
    /// <summary>What plays <see cref="sr"/>, for a species that does not step its frames itself.</summary>
    public AnimatedElement? ae { get; set; }
    /// <summary>A species without a body gets one when it is stopped or dies.</summary>
    public Body rb { get; private set; } = null!;

    private Pacing pacing;

    public bool Dead => neb.dead;
    /// <summary>Awake, and not hidden by its puff. Delayed calls come also when it is not: ask before they shoot.</summary>
    protected bool IsPresent => Live && ad?.isVisible() != false;

    /// <summary>Held for a blow. A species that writes its own position asks this; a body holds still by itself.</summary>
    protected bool IsStopped => rb?.Freeze == Freeze.All;

    /// <summary>1 is right, -1 left. Picture, colliders and children turn with it.</summary>
    public int Facing
    {
        get => Object.LocalScale.X < 0 ? -1 : 1;
        set => Object.LocalScale = Object.LocalScale with { X = value * MathF.Abs(Object.LocalScale.X) };
    }

    /// <summary>A place in the world, told as if it faced right.</summary>
    protected Vector2 Ahead(Vector2 offset) => Position + offset with { X = offset.X * Facing };

    /// <summary>Whether there is a floor under the point so far to the right of its origin.</summary>
    protected bool GroundBelow(float x, float distance)
        => Scene.Physics.Ray(Position + new Vector2(x, 0), -Vector2.UnitY, distance, Layers.Ground);

    /// <summary>Whether there is ground in this box, told as if it faced right.</summary>
    protected bool GroundIn(Vector2 middle, Vector2 size)
        => Scene.Physics.BoxCast(Ahead(middle), size, Vector2.UnitY, 0, Layers.Ground);

    /// <summary>Whether it looks at a wall from this point, told as if it faced right.</summary>
    protected bool WallAhead(Vector2 from, float reach)
        => Scene.Physics.Ray(Ahead(from), new Vector2(Facing, 0), reach, Layers.Ground);

    /// <summary>Whether no wall, floor or cloud lies between its origin and this place.</summary>
    protected bool Sees(Vector2 place)
        => !Scene.Physics.Ray(Position, place - Position, Vector2.Distance(Position, place), Layers.Ground);

    /// <summary>A line for the log, of an enemy that is being watched.</summary>
    protected void Print(string line)
    {
        if (printing) Scene.Log.Line(line);
    }

    // ---- pacing

    /// <summary>Whether walls and ledges turn it now.</summary>
    protected virtual bool Paces => !Dead;

    /// <summary>In this step it rests on its beat.</summary>
    protected bool Stands { get; private set; }

    /// <summary>The speed to the right at which it goes on along its beat. Whatever stops its body turns it too.</summary>
    protected float Pace(float speed)
    {
        if (!IsStopped && pacing.IsHeld(rb.Velocity.X * Facing, speed)) switchDirection();
        return Rests() ? 0 : Facing * speed;
    }

    /// <summary>Whether it has no room to go on now. Its picture stops with it.</summary>
    protected bool Rests() => Stands = pacing.Stands;

    /// <summary>Its way ends here.</summary>
    public void switchDirection()
    {
        if (Paces && pacing.Turns(shortestWay)) TurnRound();
    }

    protected virtual void TurnRound() => Facing = -Facing;

    // ---- each step

    protected override void Created()
    {
        neb = Get<NewEnemyBase>() ?? throw new InvalidOperationException($"{Object.Name} has no {nameof(NewEnemyBase)}");
        ad = Get<AppearDisappear>();
        sr ??= Get<SpriteRenderer>()!;
        ae ??= Get<AnimatedElement>();
        rb = Get<Body>()!;
    }

    protected sealed override void PhysicsStep()
    {
        if (Dead)
        {
            DeadStep();
            return;
        }
        Stands = false;
        LiveStep();
        if (ad != null && !Dead) ShowBody(ad.isVisible());
        if (Stands && ae != null && sr.Name != null) ae.On = false;      // in mid-stride
    }

    /// <summary>The physics step of the living, also while its puff still hides it.</summary>
    protected abstract void LiveStep();

    /// <summary>The dead fall until the player has left them far below.</summary>
    protected virtual void DeadStep()
    {
        if (Player.instance is { } player && player.Position.Y - Position.Y > leftBehind) Object.Active = false;
    }

    /// <summary>Called in each live step. A species with more pictures, a bow or a candle, hides those too.</summary>
    protected virtual void ShowBody(bool visible)
    {
        if (ae == null) sr.Visible = visible;
        else
        {
            ae.On = visible;
            if (!visible) sr.Name = null;
        }
    }

    // ---- the player's touch

    protected override void CollisionBegan(Collision collision)
    {
        Print(collision.Object.Name);
        if (!Dead && collision.Object.Tag.Contains("Player") && Player.instance is { } player) Touched(player, collision);
    }

    /// <summary>One of the two dies. A species that hurts only by its harmful parts leaves this empty.</summary>
    protected virtual void Touched(Player player, Collision collision)
    {
        if (IsStomp(player, collision.Normal)) Stomped();
        else if (player.ShouldNewEnemyKillPlayer(this is ISparesHelmet ? Object : null))
            player.StartDeathBy(Object, bumped: true);
    }

    /// <summary>He is on his way down, and does not come from below.</summary>
    /// <param name="normal">From him towards it.</param>
    public virtual bool IsStomp(Player player, Vector2 normal) => normal.Y <= 0 && ComesDown(player);

    protected static bool ComesDown(Player player) => -player.deltaVelocity.Normalized().Y > stompSteepness;

    /// <summary>The player never bumps into an enemy that is all trigger, so it tells the invincible touch by itself.</summary>
    protected void FeelInvincibleTouch(Collider other)
    {
        if (other.Object.Layer == Layers.death && Player.instance is { } player && player.IsInvincible())
            player.CheckInvincibilityNewEnemyBase(Object);
    }

    protected virtual void Stomped()
    {
        EnemyEffects.HitSound();
        PlayerStomp();
        EnemyEffects.ShakeAndFlash();
        Die();
    }

    /// <summary>Throws the player up again.</summary>
    public virtual void PlayerStomp() => BouncePlayer(stompFreeze: true);

    /// <param name="stompFreeze">The game holds its breath when it is the big muscle yolk who has landed.</param>
    protected void BouncePlayer(bool stompFreeze)
    {
        Object.Layer = Layers.passableEnemy;
        if (Player.instance is not { } player) return;
        stompEffectPrefab.CopyInWorld(null, player.Position + belowFeet);
        player.Stomp(StompBounce, stompFreeze);
    }

    // ---- attacks

    /// <summary>
    /// Whether an attack that its companion allows does anything to it. A species that differs takes out its own cases and
    /// leaves the others to this.
    /// </summary>
    public virtual bool IsOpenTo(Attack attack) => attack != Attack.WeaponStop;

    /// <summary>Its answer to an attack that reaches it. As it stands here, every blow kills.</summary>
    public virtual void React(Attack attack, Vector2 hitVector = default)
    {
        switch (attack)
        {
            case Attack.Invincible: InvincibilityContact(); break;
            case Attack.Pet or Attack.Bite or Attack.Weapon: petAttack(); break;
            case Attack.FireFruit: RobotFruitContact(); break;
            case Attack.MuscleStop or Attack.WeaponStop: MuscleYolkStop(); break;
            case Attack.MuscleHit: MuscleYolkContact(hitVector); break;
        }
    }

    public virtual void petAttack()
    {
        DeathEffects();
        Die();
    }

    public void PetAttack() => petAttack();
    public virtual void InvincibilityContact() => petAttack();
    public virtual void RobotFruitContact() => petAttack();
    public virtual void MuscleYolkStop() => StopMovementCompletely();

    public virtual void MuscleYolkContact(Vector2 hitVector)
    {
        DeathEffects();
        DieByMuscleYolkAttack(hitVector);
    }

    /// <summary>Holds it where it is, whatever speed its steps go on to give it.</summary>
    public virtual void StopMovementCompletely()
    {
        NeedBody();
        rb.Freeze = Freeze.All;
        rb.Mass = 1;
        rb.Velocity = default;
        rb.Spin = 0;
    }

    // ---- the end

    public virtual void DeathEffects()
    {
        Object.Layer = Layers.passableEnemy;
        EnemyEffects.Blow();
    }

    /// <summary>It hops, and falls through the tower.</summary>
    public virtual void Die()
    {
        EndLife();
        rb.GravityScale = deadGravityScale;
        rb.Velocity = deathHop;
    }

    /// <summary>It flies off along the blow, in a straight line.</summary>
    public virtual void DieByMuscleYolkAttack(Vector2 hitVector)
    {
        EndLife();
        rb.GravityScale = 0;
        rb.Velocity = default;
        rb.Kick(hitVector);
    }

    /// <summary>What both deaths share, and the place for a species to let go of what it holds or has planned.</summary>
    protected virtual void EndLife()
    {
        neb.dead = true;
        if (ae != null) ae.On = false;
        if (deadSprite is { } look) sr.Show(look);
        foreach (var part in Object.Components)
            if (part is Collider) part.On = false;
        NeedBody();
        rb.Type = BodyType.Dynamic;
        rb.Freeze = Freeze.Angle;
        rb.Mass = 1;
        rb.Spin = 0;
    }

    /// <summary>For a species whose children must not hurt once it is dead.</summary>
    protected void SwitchOffAllColliders()
    {
        foreach (var collider in Object.GetAll<Collider>(alsoInactive: true)) collider.On = false;
    }

    private void NeedBody()
    {
        if (rb == null) Object.Add(rb = new Body());
    }
}
