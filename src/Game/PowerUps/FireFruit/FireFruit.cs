/*
 * Flies a fired fruit from its launch to its burst. Shot gives the body one push, and from then on
 * trigger contacts decide. Each contact is tried as something solid first and as an enemy second,
 * and both ways end in Burst. Burst sets isColliding, which closes CanCollide, so a fruit bursts
 * once although its object stays until the animation has run. The jam on thorns is left by the
 * FireFruitSpike on the same object, which gets the same contacts.
 */
namespace Plinder;

/// <summary>A fruit that the robot has fired. It flies level, and bursts on the first wall, hazard or enemy.</summary>
public sealed class FireFruit : Component
{
    public const float FIRE_FRUIT_COLLIDE_ANIM_TIME = 0.3f;
    /// <summary>The shot is an impulse: this makes it 250 a second.</summary>
    private const float mass = 0.2f;
    private const float radius = 4, volume = 0.8f;
    /// <summary>
    /// Ground is already a mask, while deadly is a layer number and has to be shifted into one; the
    /// shift binds tighter than the bar.
    /// </summary>
    private const uint solid = Layers.Ground | 1u << Layers.deadly;

    /// <summary>By kind of fruit.</summary>
    public static readonly Template[] Templates = [.. FruitBase.Kinds.Select(Make)];

    public float fireSpeed = 50;
    public required Body rb2d;
    public required SceneObject flame;
    private bool isColliding;

    private static Template Make(string kind) => new("fire fruit " + kind, o =>
    {
        var body = new Body { GravityScale = 0, Mass = mass, Freeze = Freeze.Angle };
        var flame = new SceneObject("flame")
            .Add(new SpriteRenderer("firefruit.flame", Spawning.EffectOrder - 1))
            .Add(new AnimatedElement("firefruit.flame"));
        o.In(Layers.IgnoreRaycast)
            .Add(body)
            .Add(new CircleCollider(radius, 0, 0) { IsTrigger = true })
            .Add(new SpriteRenderer("fruit." + kind, Spawning.EffectOrder))
            .Add(new FireFruit { rb2d = body, flame = flame })
            .Add(new FireFruitSpike())
            .Add(flame);
    });

    /// <summary>
    /// The direction is an index into the table of FireFruitData: 0 flies left, 1 right, 2 gets no
    /// push, and other numbers throw.
    /// </summary>
    public void Shot(int shotDirection)
    {
        rb2d.Kick(fireSpeed * FireFruitData.GetVector(shotDirection));
        Object.LocalScale = FireFruitData.GetScale(shotDirection);
        SoundManager.instance.playSound("trunky_shot", volume);
    }

    public bool CanCollide() => !isColliding;

    protected override void TriggerEntered(Collider other)
    {
        SolidCollision(other);
        EnemyCollision(other.Object);
    }

    public void SolidCollision(Collider other)
    {
        if (CanCollide() && other.Object.IsIn(solid) && other.Object.Get<IgnoreFireFruit>() == null) Burst();
    }

    private void EnemyCollision(SceneObject thing)
    {
        // The && binds before the ||: it leaves if the fruit has burst already, or if the thing
        // has neither kind of enemy component.
        if (!CanCollide() || thing.Get<EnemyBase>() == null && thing.Get<NewEnemyBase>() == null) return;
        Burst();
        FireFruitSpike.Splash.Copy(null, Position);
        thing.Strike(Attack.FireFruit);
    }

    private void Burst()
    {
        isColliding = true;
        // The object lives on for 0.3 seconds, and without this the burst would go on flying.
        rb2d.Freeze = Freeze.All;
        Get<SpriteRenderer>()!.Visible = false;
        var burst = FrameAnimation.Of("firefruit.burst");
        flame.Get<AnimatedElement>()!.init(burst.sprites, burst.framesPerSecond, looping: false);
        flame.Get<SpriteRenderer>()!.Show(burst.sprites[0]);
        After(FIRE_FRUIT_COLLIDE_ANIM_TIME, Object.Destroy);
    }
}
