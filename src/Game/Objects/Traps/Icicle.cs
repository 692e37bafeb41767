/*
 * Cycles an icicle through IDLE, FALLING and RESPAWNING. The template wires two sensors to it: a
 * PlayerTrigger that looks down and calls Fall, and a stomper at the tip that calls Explode.
 * PhysicsStep drives the fall itself, as the body has no gravity. After the shatter, timed calls
 * to RespawnWait and Respawn bring it back to IDLE, and the state check at the head of Fall and
 * Explode turns away calls that come at the wrong time.
 */
namespace Plinder;

/// <summary>Hangs from a ceiling, lets go when the player passes below, shatters on the ground and grows again.</summary>
public sealed class Icicle : Component
{
    public enum STATE { IDLE, FALLING, RESPAWNING }

    private const float gainPerStep = 5, growTime = 0.5f;
    /// <summary>The icicle shivers until it falls this fast.</summary>
    private const float shiverSpeed = 60;
    private const float length = 22, sight = 12 * TileMap.tileHeight;

    public STATE state;
    public float terminalVelocity = 300;
    public float respawnTime = 3.5f;
    public Template IcicleParticle1 = shards[0], IcicleParticle2 = shards[1], IcicleParticle3 = shards[2];
    public Template HitEffect = burst;
    private float startY;
    private Body rb = null!;
    private SpriteRenderer sr = null!;

    private static readonly Template[] shards = [Shard(1), Shard(2), Shard(3)];
    private static readonly Template burst = Spawning.OneShot("icicle_hit", "icicle.burst");
    private static readonly Template crack = Spawning.OneShot("icicle_crack", "icicle.crack");

    public static readonly Template Template = new("icicle", o =>
    {
        // Made before the parts around it, because the tip and the trigger take its methods as
        // their events.
        var icicle = new Icicle();
        // The last picture of the growth is the full icicle, so a new one hangs ready while its
        // animation waits for RespawnWait.
        var grown = Look.All("icicle.grow")[^1];
        var tip = new SceneObject("tip").At(8, -length + 2).In(Layers.debris)
            .Add(new BoxCollider(2, 2) { IsTrigger = true })
            .Add(new GroundedStomper { m_Event = icicle.Explode, keepsCalling = true });
        o.Tagged("Spike").In(Layers.deadly)
            .Add(new Body { GravityScale = 0, Freeze = Freeze.Y | Freeze.Angle })
            .Add(new PolygonCollider(new(8, -length + 2), new(13, -2), new(3, -2)) { IsTrigger = true })
            .Add(new SpriteRenderer(grown.Sprite, order: 1) { Frame = grown.Frame })
            .Add(new AnimatedElement(grown.Sprite) { started = false })
            .Add(new PlayerTrigger
            {
                m_Event = icicle.Fall,
                m_CastMask = PlayerTrigger.NotThroughClouds,
                m_CastOffset = new(8, -16),
                m_CastWidth = 14,
                m_CastDistance = sight,
            })
            .Add(tip)
            .Add(icicle);
    });

    private static Template Shard(int number) => new("icicle_piece_" + number, o => o
        .Add(new Body())
        .Add(new SpriteRenderer("icicle.shard" + number, Spawning.EffectOrder))
        .Add(new AnimatedElement("icicle.shard" + number))
        .Add(new DestroyAfterTime { time = 0.7f }));

    protected override void Started()
    {
        rb = Get<Body>()!;
        sr = Get<SpriteRenderer>()!;
        startY = Position.Y;
    }

    protected override void PhysicsStep()
    {
        if (state != STATE.FALLING) return;
        // Falling is negative, so Max caps the speed. From rest it gains 5 a step: it shivers for
        // 11 steps, stops at the 12th with -60, and reaches -300 at the 60th.
        rb.Velocity = new Vector2(0, MathF.Max(rb.Velocity.Y - gainPerStep, -terminalVelocity));
        Object.Tremble(rb.Velocity.Y > -shiverSpeed);
    }

    public void Fall()
    {
        if (state != STATE.IDLE) return;
        state = STATE.FALLING;
        // Lets go of Y, which was frozen to keep it on the ceiling; the angle stays locked so that
        // it falls upright.
        rb.Freeze = Freeze.Angle;
        crack.CopyInWorld(null, Position + new Vector2(8, 0));
    }

    public void Explode()
    {
        if (state != STATE.FALLING) return;
        state = STATE.RESPAWNING;
        rb.Freeze = Freeze.Y | Freeze.Angle;
        // The next fall builds on the velocity found here, so it has to start from zero.
        rb.Velocity = Object.Sway = default;
        Show(false);

        var at = Position;
        SoundManager.instance.playPitchedSoundInRangeWithoutCooldown("icicle_break", at, Chance.Range(-0.5f, 1.5f));
        // One throw of the dice serves the three shards, which get the whole, half and a quarter
        // of it: 200 gives 200, 100 and 50.
        float up = Chance.Range(100f, 300f);
        IcicleParticle3.Launch(at + new Vector2(4, 6), new Vector2(100 + Scatter(), up));
        IcicleParticle2.Launch(at, new Vector2(Chance.Range(-100f, 100f) + Scatter(), up / 2));
        IcicleParticle1.Launch(at + new Vector2(-4, -6), new Vector2(Chance.Range(-100f, 100f), up / 4));
        HitEffect.Copy(null, at + new Vector2(8, 9));

        // Goes home only after the shards and the burst have used the place of impact, which is
        // kept in at.
        Position = at with { Y = startY };
        Object.SkipBlending();
        After(respawnTime, RespawnWait);

        static float Scatter() => Chance.Range(-100f, 100f);
    }

    /// <summary>
    /// Shows the icicle and its deadly collider at once, but the state stays RESPAWNING for another
    /// 0.5 seconds, so it cannot fall while it grows. By default it is ready 3.5 + 0.5 = 4 seconds
    /// after the shatter.
    /// </summary>
    public void RespawnWait()
    {
        Show(true);
        var growth = Get<AnimatedElement>()!;
        growth.start();
        growth.setFrame(sr, 0);
        After(growTime, Respawn);
    }

    public void Respawn() => state = STATE.IDLE;

    /// <summary>
    /// Picture and collider change together, so an icicle that is not seen does not kill either.
    /// </summary>
    private void Show(bool there) => sr.Visible = Get<PolygonCollider>()!.On = there;
}
