namespace Plinder;

/// <summary>A small collider well inside the player: when something solid reaches it, he is crushed.</summary>
public sealed class SquasherTest : Component
{
    /// <summary>Frames during which nothing crushes him: he has just been let go inside a wall, perhaps.</summary>
    public static int squasherFrameDelay;

    protected override void FrameStep()
    {
        if (squasherFrameDelay > 0) squasherFrameDelay--;
    }

    protected override void CollisionBegan(Collision collision)
    {
        var other = collision.Other.Object;
        if (squasherFrameDelay > 0 || other.Layer == Layers.CloudPlatform || other.Get<IgnoreSquashedDeath>() != null
            || other.Name.StartsWith("bumper", StringComparison.OrdinalIgnoreCase)
            || other.Name.StartsWith("flipper", StringComparison.OrdinalIgnoreCase)) return;
        Player.instance?.StartDeath(true);
    }
}

/// <summary>On things that may pass through the player without crushing him.</summary>
public sealed class IgnoreSquashedDeath : Component;
