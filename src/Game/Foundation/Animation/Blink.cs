/*
 * Loops one tween over both times.
 */
namespace Plinder;

/// <summary>Shown and hidden in turn, in real time.</summary>
public sealed class Blink(float onTime, float offTime, bool playOnStart = true) : Component
{
    protected override void Started()
    {
        if (playOnStart) StartBlink();
    }

    public void StartBlink()
    {
        if (Get<SpriteRenderer>() is not { } picture) return;
        picture.Visible = false;
        // Linear easing makes part a clock: with 1 s off and 3 s on, the picture shows from part
        // 0.25.
        Scene.Tweens.Run(picture, offTime + onTime, part => picture.Visible = part * (offTime + onTime) >= offTime)
            .Ease(Ease.Linear)
            .Loop();
    }
}
