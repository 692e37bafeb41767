/*
 * Init restarts a particle at a place and starts its timed sequence; FrameStep pulls it along once
 * canMove is set, and EndMovement returns it to the pool that Init was given.
 */
namespace Plinder;

/// <summary>A pooled swirl of air that grows, waits, and is drawn into the robot's mouth.</summary>
public sealed class SuckParticle : Component
{
    private const string sprite = "toaster.suction";
    private const float scaleTime = 0.08f, targetScale = 1, delayTime = 0.02f, smoothMove = 0.12f, particleLifetime = 0.35f;

    public static readonly Template Template = new("suction particle", o => o
        .Add(new SpriteRenderer(sprite, Spawning.EffectOrder))
        .Add(new AnimatedElement(sprite) { looping = false })
        .Add(new SuckParticle()));

    private ObjectPool? parentPool;
    private Vector2 currentVelocity;
    private bool canMove;

    public void Init(ObjectPool pool, Vector2 place)
    {
        parentPool = pool;
        Position = place;
        // A reused particle would otherwise keep the speed and size of its last flight.
        currentVelocity = Object.LocalScale = default;
        Get<AnimatedElement>()!.start(0);
        // Growth 0.08 and wait 0.02 put the pull at 0.1; it ends 0.35 later, at 0.45.
        Scene.Tweens.Sequence(this)
            .Append(Scene.Tweens.Scale(Object, targetScale, scaleTime))
            .Wait(delayTime)
            .Append(() => canMove = true)
            .Wait(particleLifetime)
            .Then(EndMovement);
    }

    protected override void FrameStep()
    {
        if (canMove && Clock.Runs && Player.instance is { } player)
            Position = Ease.Follow(Position, player.suckParticleTargetPoint, ref currentVelocity, smoothMove, Clock.Delta);
    }

    private void EndMovement()
    {
        // Cleared before pooling, so the next use waits its turn again.
        canMove = false;
        parentPool!.AddObject(Object);
    }
}
