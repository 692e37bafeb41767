namespace Plinder;

/// <summary>One of his two heels: what he stands on learns of it here.</summary>
public sealed class Heels(Heels.Side side) : Component
{
    public enum Side { LEFT, RIGHT }

    public readonly Side side = side;

    protected override void TriggerStays(Collider other)
    {
        // Jumping or falling through a cloud he has a speed; standing on it he has none, even while it carries him.
        if (other.Object.Get<MovingCloud>() is { } cloud && Player.instance is { rb.Velocity.Y: 0 }) cloud.makePlatformFall();
        if (FlipperOf(other) is { } flipper) Player.instance!.EnterTouchFlipper(side, flipper);
    }

    protected override void TriggerLeft(Collider other)
    {
        if (FlipperOf(other) != null) Player.instance!.ExitTouchFlipper(side);
    }

    private static HorizontalFlipper? FlipperOf(Collider ground)
        => Player.instance?.AreFlipperOnThisLevel() == true ? ground.Object.GetInParents<HorizontalFlipper>() : null;
}
