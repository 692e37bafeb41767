namespace Plinder;

/// <summary>The egg on the cover of the night. It is larger in a taller window.</summary>
public sealed class scaleSplashScreen : Component
{
    private const float seconds = 0.75f, top = 400, overshoot = 1.3f, shapeOfPicture = 1.5f;

    public required SceneObject cart;
    public required Renderer bkg;
    public required Intro clipObject;

    protected override void Started()
    {
        cart.LocalScale = new(2 * Scene.Drawing.HalfHeight / Camera.Width / shapeOfPicture);
        Scene.Tweens.Move(cart, new Vector2(0, top), seconds).Ease(Ease.InBackBy(overshoot)).Then(() =>
        {
            Scene.Tweens.Fade(cart.Get<Renderer>()!, 0, 0.1f);
            Scene.Tweens.Fade(bkg, 0, 0.5f);
            clipObject.startAnim();
        });
    }
}
