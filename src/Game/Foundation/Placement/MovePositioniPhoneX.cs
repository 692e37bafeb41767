namespace Plinder;

/// <summary>On a notched screen, moves its object by an offset of its own, or else clear of the notch.</summary>
public sealed class MovePositioniPhoneX(Vector2 localOffset = default) : Component
{
    protected override void Started()
    {
        if (Globals.isIphoneX) Position += localOffset == Vector2.Zero ? Globals.iPhoneXOffset : localOffset;
    }
}
