namespace Plinder;

/// <summary>The television of the lobby: shows the day after the one that is played: its theme, with him in it, and its egg on top.</summary>
public sealed class Tv : Component
{
    public readonly record struct Channel(string name, Look image);

    /// <summary>Even the words on the ribbon lie behind the player.</summary>
    private const int ORDER = 2;
    private const int CHANNEL_FRAMES = 20, TOMORROW_FRAMES = 12;

    /// <summary>By tile prefix. The first one is also for themes that have none.</summary>
    public List<Channel> channels = [.. Level.AllThemes.Select(Level.GetThemePrefix)
        .Select(prefix => new Channel(prefix, new Look("tv." + prefix)))];
    public Look tomorrowSprite = new("tv.tomorrow");
    public required AnimatedElement anim;
    public required SpriteRenderer playerRenderer;
    public required NumberComponent number;
    private CharacterManager.CharacterPack? runner;
    private bool initialised;

    public static readonly Template Template = new("tv", o =>
    {
        // The screen's top left corner; its picture lies behind the set, which has a hole there.
        var screen = new SceneObject("screen").At(-2, 1);
        var anim = new AnimatedElement { animationFPS = 8, started = false };
        var runner = new SpriteRenderer("hero.run", ORDER + 1);
        screen.Add(new SpriteRenderer("tv.castle", ORDER))
            .Add(anim)
            .Add(new SceneObject("runner").At(12, -11).Add(runner).Add(new AnimatedElement("hero.run") { started = false }))
            .Add(new SceneObject("glass").Add(new SpriteRenderer("tv.glass", ORDER + 2)));
        var number = new NumberComponent { digits = "day.digits", order = ORDER + 5 };
        // Half a cell beside its own, as the middle of the shaft is. Its feet are on the floor two cells below.
        o.Add(screen)
            .Add(new SceneObject("set").At(16, -11).Add(new SpriteRenderer("tv", ORDER + 3)))
            .Add(new SceneObject("egg").At(22, 10)
                .Add(new SpriteRenderer("tv.egg", ORDER + 4))
                .Add(Ribbon(ORDER + 6, isTomorrow: Globals.IsThisDateTodays(Globals.lastClickedDay)).At(0, -3))
                .Add(new SceneObject("day").At(0, 14).Add(number)))
            .Add(new Tv { anim = anim, playerRenderer = runner, number = number });
    });

    /// <summary>It says that the egg beside it is tomorrow's, or only the next one.</summary>
    public static SceneObject Ribbon(int order, bool isTomorrow = true) => new SceneObject("ribbon")
        .Add(new SpriteRenderer("tv.ribbon", order))
        .Add(new SceneObject("words").Add(new Label(
            $"<color=#ffffff>{Texts.Get(isTomorrow ? "tv.tomorrow" : "tv.next").ToUpperInvariant()}", order: order + 1)));

    protected override void FrameStep()
    {
        ShowRunner();
        if (initialised) return;
        initialised = true;
        var tomorrow = Globals.lastClickedDay.AddDays(1);
        number.Init(tomorrow.Day, SpriteSheets.Shared.Palette['2']);
        var prefix = Level.GetThemePrefix(Level.instance!.CalculateTheme(tomorrow));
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

    /// <summary>Through the tower on the screen runs who is chosen now.</summary>
    private void ShowRunner()
    {
        var chosen = CharacterManager.Get().GetCurrentCharacter();
        if (chosen == runner) return;
        runner = chosen;
        playerRenderer.Get<AnimatedElement>()!.ReplaceFrames(chosen.PicturedRun);
    }
}
