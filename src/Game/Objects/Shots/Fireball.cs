/*
 * Bursts a fireball on the layers in burstsAt and removes it. Started notes where it began, and
 * Meet measures from there to let a nearby cannon pass. The launch message only turns the fireball
 * and changes no velocity.
 */
namespace Plinder;

/// <summary>Bursts at whatever it meets, but not at the cannon that has just fired it.</summary>
public sealed class Fireball : Component
{
    private const float clearOfCannon = 40;
    private static readonly uint burstsAt = Layers.Mask(Layers.scenery, Layers.player, Layers.CloudPlatform, Layers.deadly);

    public required Template ExplodeEffect;
    private Vector2 originalPosition;

    private static readonly Template burst = Spawning.OneShot("fireball_burst", "fx.burst");

    public static readonly Template Template = new("fireball", o => o
        .Tagged("Spike")
        .FliesStraight("fireball", radius: 5)
        .Add(new Fireball { ExplodeEffect = burst }));

    protected override void Started() => originalPosition = Position;

    /// <summary>Turns the fireball the way it is fired: its sparks trail behind.</summary>
    protected override void Received(string message, object? value)
    {
        // A way of (0, 1) gives 90 degrees; a value of another type is ignored.
        if (message == "SetLaunchDir" && value is Vector2 way)
            Object.LocalAngle = float.RadiansToDegrees(MathF.Atan2(way.Y, way.X));
    }

    protected override void TriggerEntered(Collider other) => Meet(other);
    /// <summary>
    /// A cannon ignored on entering is tested again here, and is no longer excused once the
    /// fireball is 40 from its start.
    /// </summary>
    protected override void TriggerStays(Collider other) => Meet(other);

    private void Meet(Collider other)
    {
        if (other.Object.Name == "Cannon" && Vector2.Distance(Position, originalPosition) < clearOfCannon) return;
        if (!other.Object.IsIn(burstsAt)) return;
        ExplodeEffect.CopyInWorld(null, Position);
        Object.Destroy();
    }
}
