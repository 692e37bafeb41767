/*
 * Runs a thrown fish from launch to removal. Physics callbacks note ground contact and settle what
 * a touch does to the player, while FrameStep watches for a fish that has come to rest or dropped
 * too far below him. GiantCrabFish reads onGround to time its flops. Stomps, timeouts and blows
 * end in removeMe, which acts only once.
 */
namespace Plinder;

/// <summary>
/// The fish that a <see cref="GiantCrab"/> throws. It kills unless it is stomped, and is gone soon after it lies still.
/// </summary>
public sealed class GiantCrabBullet : StandaloneEnemy
{
    private const int stillFrames = 30;
    private const float fliesOffTime = 3;
    private static readonly Vector2 puffOffset = new(0, 4);

    public float bounceForce = StompBounce;
    /// <summary>It has touched something in this step.</summary>
    public bool onGround;
    /// <summary>Held in the air for a blow.</summary>
    public bool dead;

    private Vector2 _lastPos;
    private int _counter;
    private bool removed;

    private static readonly Template DissappearAnimPF = Spawning.OneShot("GiantCrabBulletPuff", "crab.splash");

    /// <summary>
    /// The trigger circle feels ground and player, while the slightly smaller belly does the
    /// bouncing. The picture sits on a child, so sr is handed over here.
    /// </summary>
    public static readonly Template Template = new("GiantCrabBullet", o =>
    {
        var picture = new SpriteRenderer("crab.fish", EnemyParts.ShotOrder);
        o.In(Layers.enemy)
            .Add(new Body { GravityScale = 50, SpinDrag = 3 })
            .Add(new CircleCollider(5.5f) { IsTrigger = true })
            .Add(new SceneObject("belly").In(Layers.debris).Add(new CircleCollider(5) { Bounce = 0.45f, Friction = 0.6f }))
            .Add(new SceneObject("fish").Add(picture).Add(new GiantCrabFish { _sr = picture, sprites = Look.All("crab.fish") }))
            .Add(new NewEnemyBase())
            .Add(new GiantCrabBullet { sr = picture });
    });

    protected override void Started() => sr.FlipX = rb.Velocity.X < 0;

    /// <summary>
    /// Wipes the last step's contact; TriggerStays must report it anew before GiantCrabFish looks
    /// in LateStep.
    /// </summary>
    protected override void LiveStep() => onGround = false;

    protected override void FrameStep()
    {
        if (!Clock.Runs || Dead) return;
        // Counts successive frames that each moved it less than 1 unit; one longer move starts
        // again from 0. At 30 it stays, at 31 it goes.
        _counter = Vector2.Distance(Position, _lastPos) < 1 ? _counter + 1 : 0;
        _lastPos = Position;
        // Where the tower sleeps there is no floor on which it could come to rest.
        if (Player.instance is not { dying: false } player || player.Position.Y - Position.Y > Level.chunkMaxSize)
            removeMe(forceDeath: true);
        else if (_counter > stillFrames) removeMe(forceDeath: false);
    }

    protected override void TriggerStays(Collider other) => onGround |= other.Object.IsIn(Layers.Ground);

    protected override void TriggerEntered(Collider other)
    {
        TriggerStays(other);
        FeelInvincibleTouch(other);
        // The touch just felt may already have removed it, and then it must not kill.
        if (removed) return;
        if (other.Object.Layer == Layers.deadly) removeMe(forceDeath: false);
        if (other.Object.Layer != Layers.death || Player.instance is not { } player || !player.ShouldNewEnemyKillPlayer()) return;
        // A stomp needs the player level with the fish or higher, and coming down; any other touch
        // kills him.
        if (player.Position.Y >= Position.Y && ComesDown(player))
        {
            EnemyEffects.HitSound();
            player.Stomp(bounceForce, enemyStompFreeze: false);
            removeMe(forceDeath: false);
        }
        else player.StartDeathBy(Object);
    }

    public void removeMe(bool forceDeath)
    {
        // Once dead is set, only a forced call gets through, so lying still can't cut the blow
        // short.
        if (removed || dead && !forceDeath) return;
        removed = neb.dead = true;
        DissappearAnimPF.CopyInWorld(null, Position + puffOffset);
        Object.Destroy();
    }

    // ---- attacks

    public override void petAttack()
    {
        EnemyEffects.HitSound();
        Player.instance?.ReplenishJumpCount();
        removeMe(forceDeath: false);
    }

    public override void MuscleYolkStop()
    {
        base.MuscleYolkStop();
        // Stops the flopping, and with it the reset of the picture's angle to 0.
        sr.Get<GiantCrabFish>()!.Dead();
        dead = true;
    }

    public void NewHelmetStop() => MuscleYolkStop();

    public override void DieByMuscleYolkAttack(Vector2 hitVector)
    {
        base.DieByMuscleYolkAttack(hitVector);
        SwitchOffAllColliders();
        // Forced, because dead may be set by now.
        Scene.Tweens.After(this, fliesOffTime, () => removeMe(forceDeath: true)).RestingInPause();
    }
}
