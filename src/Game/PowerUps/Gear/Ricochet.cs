namespace Plinder;

/// <summary>
/// What he sends off up and ahead to bounce about, and what gathers the fruit on its way: the pea and the bubble.
/// </summary>
public abstract class Ricochet(float magnetiseRadius) : Component
{
    private const float launchSpeed = 180;
    /// <summary>So light that it neither shoves an enemy nor loses its speed to one.</summary>
    private const float mass = 0.01f;

    protected readonly List<Collider> found = [];
    protected Player player = null!;
    protected Body rb = null!;

    protected static SceneObject WithBody(SceneObject o, float radius) => o
        .Add(new Body { GravityScale = 0, Mass = mass, Freeze = Freeze.Angle })
        .Add(new CircleCollider(radius) { Bounce = 1 });

    protected override void Created()
    {
        player = Player.instance!;
        rb = Get<Body>()!;
    }

    public virtual void Fire()
        => rb.Velocity = new Vector2(
            player.GetPlayerDirection() == Player.Direction.LEFT ? -launchSpeed : launchSpeed, launchSpeed);

    protected override void FrameStep()
    {
        Scene.Physics.Circle(Position, magnetiseRadius, found, Layers.Mask(Layers.fruit));
        foreach (var fruit in found) player.CollideWithFruit(fruit);
    }

    /// <summary>The shot stays where it is, and touches nothing more.</summary>
    protected void Halt()
    {
        rb.Velocity = default;
        rb.Type = BodyType.Kinematic;
        Get<Collider>()!.On = false;
    }
}
