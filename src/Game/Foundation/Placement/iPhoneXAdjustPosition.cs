namespace Plinder;

/// <summary>On a notched screen, moves its object along the object's own axes.</summary>
public sealed class iPhoneXAdjustPosition(Vector2 adjustPos) : Component
{
    public bool ShouldAdjustPosition() => Globals.isIphoneX;

    protected override void Started()
    {
        if (ShouldAdjustPosition()) Position += HalvernUtils.RotateVec2(adjustPos, Object.Angle);
    }
}
