namespace Plinder;

/// <summary>The bronze or silver cup that turns up on a checkpoint's rosette.</summary>
[Order(1)]      // after the animation that it waits for
public sealed class TrophyAppear : Component
{
    /// <summary>Behind the floors, also while it comes: he jumps up past it then, and it would hide their gaps.</summary>
    private const int ORDER = 1;

    /// <summary>So many seconds after it was won it stands there.</summary>
    private const float comes = 0.8f;

    public static readonly Template Bronze = Cup("bronze"), Silver = Cup("silver");

    private static Template Cup(string metal) => new($"{metal} cup appears", o =>
    {
        static SceneObject Part(string name, Component component) => new SceneObject(name).Add(component);

        var a = Part("ray", new SpriteRenderer("cup.rays", ORDER) { Alpha = 0 });
        var b = Part("ray", new SpriteRenderer("cup.rays.more", ORDER) { Alpha = 0 });
        var rotate = new SceneObject("rays").At(0, 14).Add(a).Add(b);
        var anim = Part("comes", new SpriteRenderer("cup.appear." + metal, ORDER))
            .Add(new BasicAnim
            {
                sprites = [.. Look.All("cup.appear." + metal)],
                manualStart = true,
                oneShot = true,
                destroyAtEnd = false,
                ignoreDeath = true,
            });
        var animStatic = Part("stays", new SpriteRenderer("trophy." + metal, ORDER)).Off();
        var overlay = Part("flash", new SpriteRenderer("trophy." + metal, ORDER) { Flash = Rgba.White, Alpha = 0 });
        o.Add(rotate)
            .Add(anim)
            .Add(animStatic)
            .Add(overlay)
            .Add(new TrophyAppear { a = a, b = b, rotate = rotate, overlay = overlay, anim = anim, animStatic = animStatic });
    });

    /// <summary>Two rays of light, the holder that turns them, and a white shape of the cup.</summary>
    public required SceneObject a, b, rotate, overlay;
    /// <summary>The cup as it comes, and as it stays.</summary>
    public required SceneObject anim, animStatic;

    protected override void Started()
    {
        foreach (var light in new[] { a, b, overlay }) Fade(light, 0, 0.01f);
    }

    public void startSequence()
    {
        anim.Get<BasicAnim>()!.play(30);
        StartRoutine(Flash(), restsWhileOff: true);
    }

    /// <summary>Who has run on into a room, or died, sees it when he is back.</summary>
    private IEnumerator<Wait> Flash()
    {
        yield return Wait.Seconds(comes);
        yield return Wait.Until(() => Scene.Drawing.MainCamera!.View.Holds(Position));
        foreach (var ray in new[] { a, b }) Fade(ray, 1, 0.1f);
        Scene.Tweens.TurnLocal(rotate, 120, 0.25f).Then(() =>
        {
            foreach (var ray in new[] { a, b }) Fade(ray, 0, 0.05f);
        });
        Fade(overlay, 1, 0.05f).Then(() => Fade(overlay, 0, 0.05f).Delay(0.1f));
        SoundManager.instance.playSound("calendar_cup", 0.8f);
    }

    private Tween Fade(SceneObject light, float alpha, float seconds)
        => Scene.Tweens.Fade(light.Get<SpriteRenderer>()!, alpha, seconds);

    protected override void FrameStep()
    {
        if (anim.Active && anim.Get<BasicAnim>()!.animComplete) ShowStill();
    }

    /// <summary>Shows a cup that was won before, without flash and sound.</summary>
    public void gotoLastFrame()
    {
        anim.Get<BasicAnim>()!.gotoLastFrame();
        ShowStill();
    }

    private void ShowStill() => (anim.Active, animStatic.Active) = (false, true);
}
