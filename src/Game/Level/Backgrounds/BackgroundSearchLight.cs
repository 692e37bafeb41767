/*
 * Turns the light to and fro without end while its alpha changes between two values; each finished
 * turn starts the next Sweep.
 */
namespace Plinder;

/// <summary>A cone of light that sweeps the sky.</summary>
public sealed class BackgroundSearchLight : Component
{
    private const float ROTATION_AMOUNT = 10, ROTATION_TIME = 2.8f;
    public float lightsMinAlpha = 0.4f, lightsMaxAlpha = 0.401f, lightsRotationPeriod = 2.6f;
    private SpriteRenderer? sr;
    private float rotTarget;

    protected override void Started()
    {
        sr = Get<SpriteRenderer>();
        // A flipped beam starts the other way, so a pair can mirror each other.
        rotTarget = sr is { FlipX: true } ? -ROTATION_AMOUNT : ROTATION_AMOUNT;
        Sweep(rotTarget, lightsMinAlpha);
    }

    private void Sweep(float angle, float alpha)
    {
        // The fade takes 2.6 seconds by default, so it is over before the turn of 2.8 starts
        // another.
        Scene.Tweens.Turn(Object, angle, ROTATION_TIME).Ease(Ease.InOutQuad)
            .Then(() => Sweep(-angle, alpha == lightsMinAlpha ? lightsMaxAlpha : lightsMinAlpha));
        if (sr != null) Scene.Tweens.Fade(sr, alpha, lightsRotationPeriod).Ease(Ease.Linear);
    }
}
