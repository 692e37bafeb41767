namespace Plinder;

/// <summary>
/// Counts the taps of those who know the intro: one shortens it, two lead straight into the tower. It outlasts the intro,
/// because the look at the network and the date that it starts may take longer.
/// </summary>
public sealed class IntroSkipButton : Component
{
    private const float overlayComes = 0.25f;

    public static IntroSkipButton? instance;
    public int numberOfPresses;
    /// <summary>Taps count, and still nobody goes straight to the tower.</summary>
    public bool ignoreSkipIntro;
    private bool skipIntroActive;
    /// <summary>The hand that says "press", without a word.</summary>
    public required SceneObject overlayToTurnOff;

    public Animator Prompt => overlayToTurnOff.Get<Animator>()!;

    public static SceneObject Build()
    {
        var prompt = new Animator()
            .Clip("hidden", 1).Track((o, _) => o.Get<Renderer>()!.Visible = false)
            .Clip("blinks", 0.5f, loops: true).Track((o, part) =>
            {
                o.Get<Renderer>()!.Visible = true;
                o.LocalPosition = Ui.At(198, part < 0.5f ? 362 : 364);
            })
            .Go("hidden", "blinks", "BlinkA").Go("hidden", "blinks", "BlinkB").Go("*", "hidden", "Stop");
        var hand = new SceneObject("hand").Add(new SpriteRenderer("ui.hand", Ui.HUD)).Add(prompt);
        return new SceneObject("skip") { Kept = true }.Add(hand).Add(new IntroSkipButton { overlayToTurnOff = hand });
    }

    protected override void Created() => instance ??= this;

    protected override void Started()
    {
        Prompt.Trigger(
            Languages.GetCurrentLanguage() is Languages.Language.CHINESE or Languages.Language.RUSSIAN ? "BlinkB" : "BlinkA");
        StartRoutine(GameServices.CheckInternetConnection(PostInternetCheckPopUps));
    }

    protected override void Destroyed()
    {
        if (instance == this) instance = null;
    }

    public void PostInternetCheckPopUps(bool internetConnected)
        => (TitleScreen.isInternetConnected, TitleScreen.isInternetChecked) =
        (internetConnected, true);

    protected override void FrameStep()
    {
        if (Scene.Pointer is { Pressed: true, Swallowed: false }) Pressed();
    }

    public void Pressed()
    {
        if (Intro.IsFirstLaunch) return;
        if (numberOfPresses++ == 0) (Intro.shouldAutoLoad, Intro.doDelayedStart) = (false, true);
    }

    /// <summary>Only that: the look at the network, which may still run, ends with a switched-off object.</summary>
    public void StopCounting() => overlayToTurnOff.Active = On = false;

    public bool IsSkipIntroActive() => skipIntroActive && !ignoreSkipIntro;

    /// <summary>Two taps in the intro cover the title at once, and bring the tower once nothing needs to be said.</summary>
    public void CheckAndActivateSkipIntro()
    {
        if (!skipIntroActive && numberOfPresses > 1 && !ignoreSkipIntro) ActivateSkipIntro();
    }

    public void ActivateSkipIntro()
    {
        skipIntroActive = true;
        if (TitleScreen.instance is not { } title) return;
        var spriteOverlay =
            new Plate(Camera.Width + 16, 640, SpriteSheets.Shared.Palette['S'].WithAlpha(0), TweenAnimatedElement.Front - 1);
        title.Object.Add(new SceneObject("overlay").Add(spriteOverlay));
        Scene.Tweens.Fade(spriteOverlay, 1, overlayComes);
        title.transition.Play(forward: true, genTiles: true);
    }
}
