/*
 * Drifts a sprite along its start velocity, slowing by friction each step, and destroys its object
 * once the wisp animation has played through; init must run before the first step, since it
 * fetches the renderer.
 */
namespace Plinder;

/// <summary>A wisp that a <see cref="HomingCloud"/> sneezes out. It slows down and is gone.</summary>
public sealed class HomingCloudSneezeParticle : Component
{
    private const float _friction = 0.92f;

    private readonly FrameAnimation wisp = FrameAnimation.Of("storm.wisp");
    private SpriteRenderer _sr = null!;
    private Vector2 _vels;
    private float _startDelay;

    public static readonly Template Template = new("HomingCloudSneezeParticle", o => o
        .Add(new SpriteRenderer("storm.wisp", EnemyParts.BodyOrder - 1))
        .Add(new HomingCloudSneezeParticle()));

    /// <param name="startVel">Units a step.</param>
    public void init(Vector2 startVel, float startDelay)
    {
        _vels = startVel;
        _startDelay = startDelay;
        _sr = Get<SpriteRenderer>()!;
        _sr.Visible = startDelay <= 0;
        wisp.Restart(_sr);
    }

    protected override void PhysicsStep()
    {
        if (_startDelay > 0)
        {
            // Calling init again keeps the wisp hidden and on its first picture while the delay
            // shrinks. The step that ends the delay only shows it; movement starts on the next
            // one.
            init(_vels, _startDelay - Clock.Step);
            return;
        }
        frictionMovement();
        if (wisp.PlayOn(_sr)) Object.Destroy();
    }

    private void frictionMovement()
    {
        _vels *= _friction;
        Position += _vels;
    }
}
