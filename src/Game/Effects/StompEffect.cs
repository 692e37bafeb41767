/*
 * Steps a one-time frame animation on its own object's renderer and destroys that object when it
 * ends; effectSprites and effectFPS are read only in Started.
 */
namespace Plinder;

/// <summary>A puff that plays once and is gone.</summary>
public sealed class StompEffect : Component
{
    public Look[] effectSprites = [];
    public float effectFPS = 15;
    private readonly FrameAnimation effect = new();
    private SpriteRenderer? sr;

    protected override void Started()
    {
        sr = Get<SpriteRenderer>();
        effect.Init(effectSprites, effectFPS, loop: false);
    }

    protected override void FrameStep()
    {
        if (sr != null) effect.UpdateAnimation(sr);
        if (effect.IsFinished()) Object.Destroy();
    }
}
