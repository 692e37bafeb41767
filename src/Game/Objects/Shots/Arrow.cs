/*
 * Ends an arrow's flight at its first hit. TriggerEntered sorts the hit by layer: scenery and
 * cloud platforms stop the arrow, which trembles until a timer calls Snap, while the player makes
 * it snap at once. Both ways go through Strike, which sets the touched flag, so later contacts do
 * nothing. Snap replaces the arrow with two flying halves.
 */
namespace Plinder;

/// <summary>
/// Sticks in what it hits and trembles, then snaps; at the player it snaps at once. Faces right; its scale mirrors it.
/// </summary>
public sealed class Arrow : Component
{
    private const float stuckTime = 0.5f, halfSpeed = 50;
    private const int trembles = 25;

    public required Look[] hitSprites;
    public required Template particle1, particle2, hitEffect;
    public required SceneObject tip;
    private AnimatedElement ae = null!;
    private bool touched;

    private static readonly Template hit = Spawning.OneShot("arrow_hit", "fx.hit");

    public static readonly Template Template = new("arrow", o =>
    {
        var tip = new SceneObject("tip").At(8, 0);
        o.Tagged("Spike").In(Layers.missile)
            .Add(new Body { GravityScale = 0, Freeze = Freeze.Angle })
            .Add(new BoxCollider(14, 3) { IsTrigger = true })
            .Add(new SpriteRenderer("arrow", order: 6))
            .Add(new AnimatedElement("arrow") { animationSprites = [new Look("arrow")] })
            .Add(tip)
            .Add(new Arrow
            {
                hitSprites = Look.All("arrow"),
                tip = tip,
                hitEffect = hit,
                particle1 = Half("arrow.back"),
                particle2 = Half("arrow.front"),
            });
    });

    /// <summary>
    /// Each half has a body of its own and its own end after 2 seconds, as the arrow is gone by
    /// then.
    /// </summary>
    private static Template Half(string sprite) => new(sprite, o => o
        .Add(new Body { Spin = 360 })
        .Add(new SpriteRenderer(sprite, order: 6))
        .Add(new DestroyAfterTime { time = 2 }));

    protected override void Started() => ae = Get<AnimatedElement>()!;

    protected override void TriggerEntered(Collider other)
    {
        if (touched) return;
        if (other.Object.Layer is Layers.scenery or Layers.CloudPlatform)
        {
            Get<Body>()!.Velocity = default;
            // With the box off, the stuck arrow touches nobody during its last half second.
            Get<BoxCollider>()!.On = false;
            Strike();
            ae.init(hitSprites, trembles, looping: true);
            After(stuckTime, Snap);
        }
        else if (other.Object.Layer == Layers.player)
        {
            Strike();
            Snap();
        }
    }

    private void Strike()
    {
        touched = true;
        // The effect belongs at the point, 8 ahead of the middle, not at the arrow's own position.
        hitEffect.CopyInWorld(null, tip.Position).Get<AnimatedElement>()!.start();
        SoundManager.instance.playSoundInRange("helmet_bounce", Position);
    }

    private void Snap()
    {
        // Mirrored, facing is -1: the back half flies off at 50 and the front half at -50, still
        // away from each other.
        float facing = Object.LocalScale.X;
        Throw(particle1, -halfSpeed * facing);
        Throw(particle2, halfSpeed * facing);
        Object.Destroy();

        void Throw(Template half, float speed)
        {
            var piece = half.Launch(Position, new(speed, 0));
            piece.LocalAngle = Object.Angle;
            piece.LocalScale = Object.LocalScale;
        }
    }
}
