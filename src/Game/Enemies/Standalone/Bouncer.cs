namespace Plinder;

/// <summary>
/// A rubber ball that floats along its path and flings away whoever comes near. It hurts nobody, and nothing hurts it.
/// </summary>
public sealed class Bouncer : Component
{
    private const float Reach = 30;
    private const float Fling = 10, TiredFling = 4;
    /// <summary>Bounces in one burst after which it tires, and after which it lets him go.</summary>
    private const int HitsUntilTired = 15, MostHits = 20;
    /// <summary>Steps without a bounce that end a burst.</summary>
    private const int BurstGap = 30;
    private const float IdleFps = 10, BounceFps = 40;

    public readonly Look[] idleSprites = Look.All("bouncer.idle"), bounceSprites = Look.All("bouncer.bounce");
    /// <summary>It wobbles, and its path rests meanwhile.</summary>
    public bool hit;
    public int numHits;
    private int hitdelay;
    private readonly NewEnemyBase neb = NewEnemyBase.Untouchable();
    private readonly OnPath op = new() { speed = 30 };
    private readonly SpriteRenderer sr = new() { Order = EnemyParts.BodyOrder };
    private readonly AnimatedElement ae = new("bouncer.idle");
    /// <summary>The solid middle, for a player who gets past the bouncer's reach.</summary>
    private readonly CircleCollider core = new(12);
    private AppearDisappear ad = null!;

    public static readonly Template Template = new("bouncer", o =>
    {
        var bouncer = new Bouncer();
        o.In(Layers.enemy)
            .Add(bouncer.core)
            .Add(bouncer.sr)
            .Add(bouncer.ae)
            .Add(bouncer.op)
            .Add(bouncer.neb)
            .AppearsInPuff(y: 0, large: true, friendly: true)
            .Add(bouncer);
        bouncer.ad = o.Get<AppearDisappear>()!;
        bouncer.ad.restartsPath = true;
    });

    protected override void PhysicsStep()
    {
        if (hitdelay > 0) hitdelay--;
        if (hitdelay == 0) numHits = 0;
        if (OnPath.PlaceOf(Object) is { } place) Position = neb.originalPosition + place + TileMap.CellMiddle;

        bool visible = ad.isVisible();
        ae.On = core.On = visible;
        if (visible) updatePlayerCollision();
        else sr.Name = null;
    }

    public void updatePlayerCollision()
    {
        // The dead, and whom a cable, a pipe, a bubble or the suit carries past, are not its to throw.
        if (Player.instance is not { CanBeHeld: true } player) return;
        var away = player.Position - Position;
        if (away.Length() >= Reach || numHits >= MostHits) return;
        away.Y *= away.Y > 0 ? 2 : 0.5f;
        Throw(player, away * (numHits > HitsUntilTired ? TiredFling : Fling));
        SoundManager.instance.playSoundInRange("rubber", Position);
        SoundManager.instance.playSoundInRange("beast_trigger", Position);
        numHits++;
        hitdelay = BurstGap;
    }

    protected override void CollisionBegan(Collision collision)
    {
        if (collision.Other.Tag != "Player" || Player.instance is not { } player) return;
        var away = collision.Other.Position - Position;
        if (away.Y > 0) away.Y *= 1.5f;
        Scene.Log.Line("BOUNCER Collision HIT!");
        Scene.Log.Line(away.ToString());
        Throw(player, away * Fling);
    }

    private void Throw(Player player, Vector2 velocity)
    {
        player.rb.Velocity = velocity;
        player.jumped = true;
        player.jumpAllowance = Player.maxJumpAllowance - 1;
        ae.SwitchTo(bounceSprites, BounceFps, then: bounceFinished);
        hit = true;
        op.Stop();
    }

    public void bounceFinished()
    {
        ae.init(idleSprites, IdleFps, looping: true);
        hit = false;
        op.Resume();
    }
}
