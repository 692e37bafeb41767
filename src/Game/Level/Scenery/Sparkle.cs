/*
 * Waits in FrameStep until delay has passed since lastTime, then starts the animation and moves to
 * a random spot around the starting place.
 */
namespace Plinder;

/// <summary>A spark that shows here and there on its patch.</summary>
public sealed class Sparkle : Component
{
    public float delay = 3, timeOffset, width = 1, height = 1;
    private Vector2 originalPos;
    private float lastTime;

    protected override void Started()
    {
        originalPos = Object.LocalPosition;
        // Staggers the first spark: with delay 3 and no offset it comes after 4 to 7 seconds.
        lastTime = Clock.Process + Chance.Range(delay - 2, delay + 1) + timeOffset;
    }

    protected override void FrameStep()
    {
        if (Clock.Process - lastTime <= delay) return;
        Get<AnimatedElement>()?.start();
        // Varies the wait by up to half a second either way: 2.5 to 3.5 seconds with delay 3.
        lastTime = Clock.Process + Chance.Range(-0.5f, 0.5f);
        Object.LocalPosition = originalPos + new Vector2(Chance.Range(-width, width), Chance.Range(-height, height));
    }
}
