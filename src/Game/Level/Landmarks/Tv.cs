namespace Plinder;

/// <summary>The television of the lobby: shows the theme of the day after the one that is played.</summary>
public sealed class Tv : Component
{
    public readonly record struct Channel(string name, Look image);

    private const int CHANNEL_FRAMES = 20, TOMORROW_FRAMES = 12, ORDER = 4;

    /// <summary>By tile prefix. The first one is also for themes that have none.</summary>
    public List<Channel> channels = [.. from t in Enum.GetValues<Level.Theme>() where t < Level.Theme.MAX
                                        let prefix = Level.GetThemePrefix(t) select new Channel(prefix,
                                            new Look("tv." + prefix))];
    public Look tomorrowSprite = new("tv.tomorrow");
    public required AnimatedElement anim;
    public required SpriteRenderer playerRenderer;
    private bool initialised;

    public static readonly Template Template = new("tv", o =>
    {
        // The screen's top left corner; its picture lies behind the set, which has a hole there.
        var screen = new SceneObject("screen").At(-2, 4);
        var anim = new AnimatedElement { animationFPS = 8, started = false };
        var runner = new SpriteRenderer("hero.run", ORDER + 1);
        screen.Add(new SpriteRenderer("tv.castle", ORDER))
            .Add(anim)
            .Add(new SceneObject("runner").At(12, -11).Add(runner).Add(new AnimatedElement("hero.run") { started = false }))
            .Add(new SceneObject("glass").Add(new SpriteRenderer("tv.glass", ORDER + 2)));
        // In the middle of the shaft, half a cell beside its own.
        o.Add(screen)
            .Add(new SceneObject("set").At(16, -8).Add(new SpriteRenderer("tv", ORDER + 3)))
            .Add(new Tv { anim = anim, playerRenderer = runner });
    });

    protected override void FrameStep()
    {
        if (initialised) return;
        initialised = true;
        var prefix = Level.GetThemePrefix(Level.instance!.CalculateTheme(Globals.lastClickedDay.AddDays(1)));
        int i = Math.Max(0, channels.FindIndex(c => c.name == prefix));
        anim.animationSprites =
        [
            .. Enumerable.Repeat(channels[i].image, CHANNEL_FRAMES),
            .. Enumerable.Repeat(tomorrowSprite, TOMORROW_FRAMES),
        ];
        anim.init();
        anim.start();
        playerRenderer.Get<AnimatedElement>()?.start();
    }
}
