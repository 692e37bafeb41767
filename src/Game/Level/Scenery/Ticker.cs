namespace Plinder;

/// <summary>A strip that runs on for ever, also while the game stands still.</summary>
public sealed class Ticker : Component
{
    public float maxPos, resetPos, speed;
    public bool vertical, right;

    protected override void FrameStep()
    {
        var place = Object.LocalPosition;
        float p = vertical ? place.Y : place.X;
        if (right ? p > maxPos : p < maxPos) p = resetPos + (p - maxPos);      // without a jump in its pace
        p += (right ? speed : -speed) * Clock.Frame;
        Object.LocalPosition = vertical ? place with { Y = p } : place with { X = p };
    }
}
