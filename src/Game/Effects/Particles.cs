/*
 * Copies its templates once in Started and then reuses the copies, so nothing is created while
 * particles fly. A lifeTime of 0 or less marks a copy as free: Add takes a free one and sets it
 * up, FrameStep moves it and counts its life down, and Stop frees them all. Clear destroys the
 * copies for good, after which Add finds none.
 */
namespace Plinder;

/// <summary>A fixed pool of small pictures moved by simple physics: dust, puffs, splashes, sparks.</summary>
public sealed class Particles : Component
{
    /// <summary>How a particle fades: over so many seconds, by a curve from 0 to 1. A time of 0 means not at all.</summary>
    public record struct FadeOutData
    {
        public float time, delay;
        public Func<float, float>? curve;
        public readonly bool IsEnable => time > 0;
    }

    private sealed class Particle(SceneObject obj, SpriteRenderer renderer)
    {
        public readonly SceneObject obj = obj;
        public readonly SpriteRenderer spriteRenderer = renderer;
        /// <summary>
        /// Kept because fading overwrites the tint, and each reuse must start from the full colour.
        /// </summary>
        public readonly Rgba initialColor = renderer.Tint;
        public Vector2 velocity, acc;
        public float friction, lifeTime, alphaTimer;
        public FadeOutData fadeOutData;
    }

    public Template[] particleList = [];
    public bool randomiseOrder;
    public int capacity;
    private readonly List<Particle> particles = [];

    protected override void Started()
    {
        var container = Scene.Find("ParticlesContainer");
        // Each template gets an equal share, rounded down: a capacity of 32 with 3 templates makes
        // 10 of each, 30 in all.
        foreach (var template in particleList)
            for (int i = 0; i < capacity / particleList.Length; i++)
            {
                var copy = template.Copy(container, default);
                copy.Active = false;
                particles.Add(new Particle(copy, copy.Get<SpriteRenderer>()!));
            }
        if (randomiseOrder) HalvernUtils.shuffle(particles);
    }

    /// <summary>
    /// The copies are placed under the container, not this object, so they have to be ended here.
    /// </summary>
    protected override void Destroyed() => Clear();

    public void Add(Vector2 position, Vector2 velocity, float friction, float scale,
        float deltaScale, float lifeTime, float accy, float depth = 0)
        => Add(default, position, velocity, friction, scale, deltaScale, lifeTime, accy, depth);

    /// <summary>
    /// Starts a free particle; when all are flying, nothing happens. One with an animation of its own lives as long as that.
    /// </summary>
    public void Add(FadeOutData fade, Vector2 position, Vector2 velocity, float friction, float scale, float deltaScale,
        float lifeTime, float accy, float depth = 0)
    {
        // The search below takes the first free one, so without a shuffle the copies of the first
        // template would be used up before the others.
        if (randomiseOrder) HalvernUtils.shuffle(particles);
        if (particles.Find(static p => p.lifeTime <= 0) is not { } particle) return;
        particle.obj.Position = position;
        // It was just moved from where it last ended, and must not be seen gliding across.
        particle.obj.SkipBlending();
        particle.obj.Depth = depth;
        particle.obj.LocalScale = new Vector2(scale, 1);
        particle.acc = new Vector2(0, accy);
        particle.velocity = velocity;
        particle.friction = friction;
        // Must be above 0 for a picture without animation, or FrameStep would take it for free and
        // neither move nor hide it.
        particle.lifeTime = lifeTime;
        particle.fadeOutData = fade;
        particle.alphaTimer = 0;
        particle.spriteRenderer.Tint = particle.initialColor;
        particle.spriteRenderer.Visible = true;
        particle.obj.Active = true;
        if (particle.obj.Get<AnimatedElement>() is not { } animation) return;
        // Replaces the caller's value: 6 pictures at 12 a second live for half a second.
        particle.lifeTime = 1f / animation.animationFPS * animation.animationSprites.Count;
        animation.init();
        animation.start();
        particle.spriteRenderer.Show(animation.animationSprites[0]);
    }

    public void Burst(int count, Vector2 position, (float, float) x, (float, float) y,
        (float, float) xSpeed, (float, float) ySpeed, float scale, float lifeTime)
    {
        // Each pass needs a free particle, so a count above what is free loses the rest.
        for (int i = 0; i < count; i++)
            Add(position + new Vector2(In(x), In(y)), new Vector2(In(xSpeed), In(ySpeed)),
                friction: 1, scale, deltaScale: 1, lifeTime, accy: 0, depth: 1);

        static float In((float From, float To) range) => Chance.Range(range.From, range.To);
    }

    protected override void FrameStep()
    {
        float passed = Clock.Delta;
        if (passed == 0) return;
        foreach (var p in particles)
        {
            // The container may be gone before this component, and its copies with it.
            if (p.lifeTime <= 0 || !p.obj.Exists()) continue;
            p.velocity += p.acc * passed;
            p.obj.Position += p.velocity * passed;
            p.lifeTime -= passed;
            if (p.lifeTime <= 0) p.obj.Active = false;
            if (p.fadeOutData.IsEnable && p.alphaTimer < p.fadeOutData.time)
            {
                p.alphaTimer += passed;
                float gone = Math.Clamp(p.alphaTimer / p.fadeOutData.time, 0, 1);
                gone = Math.Clamp(p.fadeOutData.curve?.Invoke(gone) ?? gone, 0, 1);
                // The stored alpha runs to 255 and WithAlpha takes 0 to 1. Halfway through a fade
                // without a curve, half of the first alpha is left.
                p.spriteRenderer.Tint = p.initialColor.WithAlpha(p.initialColor.A / 255f * (1 - gone));
            }
            // Applied once a step, whatever time has passed: 0.9 leaves 0.81 of the speed after
            // two steps, and 1 keeps it.
            p.velocity *= p.friction;
        }
    }

    public void Stop()
    {
        foreach (var p in particles)
        {
            p.lifeTime = 0;
            if (p.obj.Exists()) p.obj.Active = false;
        }
    }

    public void Clear()
    {
        Stop();
        foreach (var p in particles)
            if (p.obj.Exists()) p.obj.Destroy();
        particles.Clear();
    }
}
