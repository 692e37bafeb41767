namespace Plinder;

/// <summary>A flipper that hangs at a wall. It throws whoever is at its face up and across the shaft.</summary>
public sealed class VerticalFlipper : Flipper
{
    public enum VerticalDirection { LEFT, RIGHT }

    public const float SPRITE_HEIGHT = 50, SPRITE_HEIGHT_OFFSET = 16;

    /// <summary>The way it throws.</summary>
    public VerticalDirection flipDirection;

    private float Facing => flipDirection == VerticalDirection.RIGHT ? 1 : -1;

    public override float GetTopPosition() => pivotPoint.Position.Y + SPRITE_HEIGHT_OFFSET;
    public float GetBottomPosition() => pivotPoint.Position.Y - SPRITE_HEIGHT - SPRITE_HEIGHT_OFFSET;

    public override bool IsPlayerOnFlipper()
        => Player.instance?.Position is { } place && (place.X - Position.X) * Facing >= 0
            && place.Y <= GetTopPosition() && place.Y >= GetBottomPosition();

    public override float GetHorizontalFlipForce() => Facing * flipForce.X;
}
