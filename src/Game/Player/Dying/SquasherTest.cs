namespace Plinder;

/// <summary>
/// A small trigger well inside the player: when something solid reaches it, he is crushed. A solid sensor would miss that,
/// since no face holds inside a wall.
/// </summary>
public sealed class SquasherTest : Component
{
    /// <summary>Frames during which nothing crushes him: he has just been let go inside a wall, perhaps.</summary>
    public static int squasherFrameDelay;

    protected override void FrameStep()
    {
        if (squasherFrameDelay > 0) squasherFrameDelay--;
    }

    protected override void TriggerEntered(Collider other) => Reached(other);
    protected override void TriggerStays(Collider other) => Reached(other);

    private static void Reached(Collider collider)
    {
        // A player who is carried by something passes through walls.
        if (collider.IsTrigger || collider.OneWay || Player.instance is not { rb.Type: BodyType.Dynamic } player) return;
        var other = collider.Body?.Object ?? collider.Object;     // a thing is known by its body, whichever part of it comes
        if (squasherFrameDelay > 0 || collider.Object.Layer == Layers.CloudPlatform || other.Get<IgnoreSquashedDeath>() != null
            || other.Name.StartsWith("bumper", StringComparison.OrdinalIgnoreCase)
            || other.Name.StartsWith("flipper", StringComparison.OrdinalIgnoreCase)) return;
        if (player.IsVelocityAscending() && other.GetInParents<CuckooClock>() != null) return;      // he is jumping clear of it
        player.StartDeathBy(other, forceDeath: true);
    }
}
