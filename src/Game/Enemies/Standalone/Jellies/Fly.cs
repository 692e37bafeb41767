namespace Plinder;

/// <summary>
/// What a burst <see cref="Worm"/> lets loose: it darts to where the player was, curves away upwards from there, and flies on
/// until he dies.
/// </summary>
public sealed class Fly : Component
{
    /// <summary>It is harmless beyond this, and left of 0.</summary>
    public const float ShaftRight = 222;
    private const float Arrived = 5;
    private const float Bend = 1.02f, Lift = 20, FastestRise = 300;
    private const float OutlivesPlayer = 1;

    /// <summary>Its maker sets this, and its velocity, before it starts.</summary>
    public Vector2 playerPos;
    public bool curving, dead;
    private Vector2 initialVelocity;
    private Body rb = null!;

    public static readonly Template Template = new("Fly", o => o
        .Harmful()
        .FliesStraight("fly", radius: 3)
        .Add(new Fly()));

    protected override void Started()
    {
        rb = Get<Body>()!;
        initialVelocity = rb.Velocity;
    }

    protected override void PhysicsStep()
    {
        if (Position.X is < 0 or > ShaftRight) Object.Tag = "Default";
        if (!dead && Player.instance is { dying: true })
        {
            dead = true;
            After(OutlivesPlayer, Die);
        }
        var off = Vector2.Abs(Vector2.Round(Position) - Vector2.Round(playerPos));
        curving |= off is { X: < Arrived, Y: < Arrived };
        if (!curving) return;

        bool cameSideways = MathF.Abs(initialVelocity.X) > MathF.Abs(initialVelocity.Y);
        rb.Velocity = new Vector2(
            cameSideways ? rb.Velocity.X / Bend : rb.Velocity.X * Bend, MathF.Min(rb.Velocity.Y + Lift, FastestRise));
    }

    public void Die() => Object.Destroy();
}
