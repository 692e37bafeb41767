namespace Plinder;

/// <summary>The knob on the post. It flashes with it, never by itself.</summary>
public sealed class BouncePin : FlashingTile
{
    public void AnimatePin()
    {
        Scene.Log.Line("ANIMATE");
        Rewind();
        _animating = true;
    }

    protected override void FrameStep()
    {
        if (_animating) animateSprites();
    }
}
