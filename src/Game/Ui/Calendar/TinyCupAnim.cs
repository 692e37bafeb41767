namespace Plinder;

/// <summary>
/// The little cup on the present bar that tells what a point is for. It comes with a sparkle and leaves with a spin.
/// </summary>
public sealed class TinyCupAnim : Component
{
    private const int order = 3;

    public required ScoringSystem.TrophyCup cup;
    public required AnimatedElement animatedOverlay, animatedCup;

    public static TinyCupAnim Build(ScoringSystem.TrophyCup cup)
    {
        var sprite = "cup.spin." + cup.ToString().ToLowerInvariant();
        var anim = new TinyCupAnim { cup = cup, animatedOverlay = Ui.Clip("fx.pop"), animatedCup = Ui.Clip(sprite) };
        anim.animatedCup.resetAtEnd = true;
        anim.animatedOverlay.disableOnFinish = anim.animatedOverlay.disableSpriteRenderererWhenNotActive = true;
        new SceneObject("cup")
            .Add(new SpriteRenderer(sprite, order))
            .Add(anim.animatedCup)
            .Add(anim)
            .Add(new SceneObject("sparkle").At(0, 4).Add(new SpriteRenderer("fx.pop", order + 2)).Add(anim.animatedOverlay));
        return anim;
    }

    public void startSequence() => animatedOverlay.start();

    public void startDisappearSequence(Action f)
    {
        animatedCup.cb = f;
        animatedCup.start();
    }
}
