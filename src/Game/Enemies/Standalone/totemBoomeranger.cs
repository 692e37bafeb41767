namespace Plinder;

/// <summary>
/// A carved pole that hops from wall to wall, and throws a boomerang at whoever it sees ahead. Only the boomerang hurts: the
/// pole is a wall and a step. It does not mind ledges, so it needs walls two cells high.
/// </summary>
public sealed class totemBoomeranger : StandaloneEnemy
{
    public enum STATE { WALKING, THROWING }

    private const float hopSpeed = 200, sightHeight = 130, throwRange = 100, spinPerStep = 37.5f;
    private const float frontDistance = 8, rayLength = 18;
    /// <summary>Seconds from the first sight to the aim and to the throw, then of each part of the flight.</summary>
    private const float aimTime = 0.4f, throwTime = 1, outTime = 1, hangTime = 1, backTime = 0.5f, catchTime = 0.48f;
    /// <summary>Physics steps.</summary>
    private const int hopSteps = 60, restSteps = 100;
    private static readonly Vector2 hand = new(25, 28.8f);

    public STATE state;
    public bool canThrow = true, seePlayer;
    /// <summary>A hop moves sideways at three times this.</summary>
    public float walkSpeed = 15;
    /// <summary>The boomerang.</summary>
    public required SceneObject axe;

    private readonly FrameAnimation hop1 = FrameAnimation.Of("boomeranger.hop1");
    private readonly FrameAnimation hop2 = FrameAnimation.Of("boomeranger.hop2");
    private readonly FrameAnimation throwing = FrameAnimation.Of("boomeranger.throw");
    private readonly FrameAnimation catching = FrameAnimation.Of("boomeranger.catch");
    private FrameAnimation shown = null!;
    private int jumpdelay;
    private bool hop = true, spin;
    /// <summary>A hop has begun, and it has not yet left the ground.</summary>
    private bool jumping;
    /// <summary>Where the boomerang turns, told as if it faced right.</summary>
    private Vector2 target;

    public static readonly Template Template = new("totemBoomeranger", o =>
    {
        var axe = new SceneObject("axe")
            .At(hand)
            .In(Layers.melee)
            .Harmful()
            .Add(new BoxCollider(9, 9) { IsTrigger = true, On = false })
            .Add(new SpriteRenderer("boomeranger.boomerang", EnemyParts.ShotOrder) { Visible = false });
        var totem = new totemBoomeranger { axe = axe };
        o.Tagged("Default").In(Layers.walkableEnemy)
            .Add(new Body { Mass = 100, Freeze = Freeze.Angle })
            .Add(new BoxCollider(18, 34, 0, 1) { Friction = 2.5f })
            .Add(new SpriteRenderer("boomeranger.hop1", EnemyParts.BodyOrder))
            .Add(NewEnemyBase.Untouchable())
            .Add(new IgnoreSquashedDeath())
            .AppearsInPuff(y: 1, large: true, friendly: true)
            .Add(EnemyParts.WallFeeler(11, -8, totem.switchDirection))
            .Add(axe)
            .Add(totem);
    });

    public bool goingRight => Facing > 0;
    protected override bool Paces => state == STATE.WALKING && !jumping;

    protected override void Started() => Show(hop1);

    protected override void LiveStep()
    {
        if (jumpdelay > 0) jumpdelay--;
        bool grounded = GroundBelow(frontDistance, rayLength) || GroundBelow(-frontDistance, rayLength);
        if (!grounded) jumping = false;
        if (state == STATE.THROWING)
        {
            if (spin) axe.LocalAngle += spinPerStep;
            rb.Velocity = rb.Velocity with { X = 0 };
        }
        else if (IsPresent)
        {
            if (grounded && jumpdelay == 0) Hop();
            Watch();
        }
        if (shown.PlayOn(sr) && shown == catching && state == STATE.WALKING) CanThrow();
    }

    private void Show(FrameAnimation frames) => (shown = frames).Restart(sr);

    // ---- hopping

    private void Hop()
    {
        jumping = true;
        Show(hop ? hop1 : hop2);
        hop = !hop;
        jumpdelay = hopSteps;
        SoundManager.instance.playSoundInRange("fire_skull", Position);
        SoundManager.instance.playSoundInRange("block_face", Position);
        rb.Velocity = new Vector2(Facing * 3 * walkSpeed, hopSpeed);
    }

    protected override void TurnRound()
    {
        base.TurnRound();
        rb.Velocity = rb.Velocity with { X = 0 };
    }

    // ---- the throw

    private void Watch()
    {
        if (Player.instance is not { } player) return;
        var way = player.Position - Position;
        if (printing && way.X * Facing > 0) Scene.Log.Line($"{way.Y}");
        seePlayer = way.X * Facing > 0 && MathF.Abs(way.Y) < sightHeight && Sees(player.Position);
        if (!seePlayer || !canThrow) return;
        state = STATE.THROWING;
        canThrow = false;
        After(aimTime, Target);
        After(throwTime, Throw);
    }

    /// <summary>Always ahead and never down, however the player stands by now.</summary>
    public void Target()
    {
        var way = Vector2.Abs((Player.instance?.Position ?? Position) - Position);
        target = axe.LocalPosition + throwRange * (way == default ? Vector2.UnitY : way.Normalized());
        Show(throwing);
    }

    public void Throw()
    {
        if (IsPresent) SoundManager.instance.playSoundInRange("boomerang_throw", Position);
        Release(flies: true);
        Scene.Tweens.MoveLocal(axe, target, outTime).Ease(Ease.OutCirc).InGameTime().Then(Hold);
    }

    public void Hold() => After(hangTime, Flyback);

    public void Flyback()
    {
        Scene.Tweens.MoveLocal(axe, hand, backTime).Ease(Ease.InCirc).InGameTime();
        After(catchTime, ReturnWalk);
    }

    public void ReturnWalk()
    {
        Release(flies: false);
        axe.LocalAngle = 0;
        Show(catching);
        jumpdelay = restSteps;
        state = STATE.WALKING;
    }

    public void CanThrow() => canThrow = true;

    private void Release(bool flies) => spin = axe.Get<SpriteRenderer>()!.Visible = axe.Get<BoxCollider>()!.On = flies;

    protected override void ShowBody(bool visible) => sr.Visible = axe.Active = visible;

    protected override void Touched(Player player, Collision collision) { }

    public override bool IsOpenTo(Attack attack) => false;
}
