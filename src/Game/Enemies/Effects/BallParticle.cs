namespace Plinder;

/// <summary>
/// A blob that an enemy throws out of itself. Its spawner takes it from a pool, places and turns it, and calls
/// <see cref="Spawn"/>; it falls, and goes back to the pool when its time is over.
/// </summary>
public class BallParticle : Component
{
    public enum ParticleSize { BIG, MEDIUM, SMALL, MEGA_BIG }

    /// <param name="force">One push, in the ball's own axes.</param>
    /// <param name="offset">From where the spawner emits; the spawner adds it himself.</param>
    public readonly record struct Data(
        Vector2 force, bool goBehind = false, Vector2 offset = default, ParticleSize size = ParticleSize.BIG);

    public const int SPRITE_ORDER_LAYER_FOREGROUND = 12, SPRITE_ORDER_LAYER_BACKGROUND = -2;

    /// <summary>Seconds that it stays out.</summary>
    public float disableTime;
    /// <summary>A picture for each <see cref="ParticleSize"/>. The last stands for those that lack one.</summary>
    public Look[] particleSizes = [];
    private ObjectPool? parentPool;
    private bool isActive;
    private float activeTimer;
    private Body rb2d = null!;
    private SpriteRenderer spriteRenderer = null!;

    protected override void Created()
    {
        rb2d = Get<Body>()!;
        spriteRenderer = Object.GetInChildren<SpriteRenderer>(alsoInactive: true)!;
    }

    public void Spawn(Data spawnData, ObjectPool pool)
    {
        parentPool = pool;
        isActive = true;
        spriteRenderer.Order = spawnData.goBehind ? SPRITE_ORDER_LAYER_BACKGROUND : SPRITE_ORDER_LAYER_FOREGROUND;
        spriteRenderer.Show(GetParticleSize(spawnData.size));
        rb2d.PushAlong(spawnData.force);
    }

    public Look GetParticleSize(ParticleSize particleSize) => particleSizes.Length == 0
        ? new Look(spriteRenderer.Name!, spriteRenderer.Frame)
        : particleSizes[Math.Min((int)particleSize, particleSizes.Length - 1)];

    protected override void FrameStep()
    {
        if (!isActive) return;
        activeTimer += Clock.Delta;
        if (activeTimer > disableTime) End();
    }

    public void End()
    {
        activeTimer = 0;
        isActive = false;
        parentPool?.AddObject(Object);
    }

    /// <summary>Else its next flight would begin with the speed of its last fall.</summary>
    protected override void Disabled() => (rb2d.Velocity, rb2d.Spin) = (default, 0);
}
