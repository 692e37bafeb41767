namespace Plinder;

/// <summary>A flipper to stand on. It throws him up, and the nearer he is to one of its ends, the more to that side.</summary>
public sealed class HorizontalFlipper : Flipper
{
    public const float SPRITE_WIDTH = 50, SPRITE_HEIGHT_OFFSET = 10;

    public float GetLeftPosition() => pivotPoint.Position.X;
    public float GetRightPosition() => GetLeftPosition() + SPRITE_WIDTH;
    public override float GetTopPosition() => Position.Y + SPRITE_HEIGHT_OFFSET;

    public override bool IsPlayerOnFlipper() => Player.instance?.Position.Y > GetTopPosition();

    public float GetPlayerHorizontalPercentage()
        => (Player.instance!.Position.X - GetLeftPosition()) / (GetRightPosition() - GetLeftPosition());

    public override float GetHorizontalFlipForce()
        => Player.instance!.rb.Velocity.X
            + float.Lerp(-flipForce.X, flipForce.X, Math.Clamp(GetPlayerHorizontalPercentage(), 0, 1));
}
