/*
 * Describes two scenes, one of moving pictures and one of lettering, and is also the component
 * that drives the hero in the first. Describe gives Scene a name and a function that makes the
 * objects for each. On the hero, FrameStep runs him across the screen and answers a press with a
 * count, a jump and a sound. It relies on that scene: a SpriteRenderer on its own object, and a
 * Label on one called "presses".
 */
namespace Plinder;

/// <summary>A bit of everything that the engine offers, to look at and to measure; no part of the game.</summary>
public sealed class Playground : Component
{
    public const string Name = "playground", Letters = "letters";

    public static void Describe()
    {
        Scene.Describe(Name, () =>
        [
            new SceneObject("camera").Add(new Camera { Ground = Rgba.Black }),
            new SceneObject("sky").At(-108, 192).Add(new SpriteRenderer("castle.sky", -10)),
            new SceneObject("left wall").At(-108, 192).Add(new SpriteRenderer("castle.wall", 1) { Tiles = new(1, 12) }),
            new SceneObject("right wall").At(108, 192).Add(new SpriteRenderer("castle.wall", 1) { Tiles = new(1, 12), FlipX = true }),
            new SceneObject("ground").At(-92, -150).In(Layers.scenery)
                .Add(new SpriteRenderer("castle.A", 2) { Tiles = new(5.75f, 1) }).Add(new BoxCollider(184, 32, 92, -16)),
            new SceneObject("ball").At(30, 100).Add(new SpriteRenderer("fruit.orange", 5))
                .Add(new Body { Velocity = new(0, 50) }).Add(new CircleCollider(6) { Bounce = 0.8f }),
            new SceneObject("hero").At(0, -142).Add(new SpriteRenderer("hero.run", 10)).Add(new Playground()),
            Fruit(-60, new SpriteRenderer("fruit.apple", 5) { Shift = (0.4f, -0.2f, 0.1f) }),
            Fruit(-40, new SpriteRenderer("fruit.apple", 5) { Flash = new(255, 220, 80) }),
            Fruit(-20, new SpriteRenderer("fruit.apple", 5) { Alpha = 0.5f }),
            Fruit(0, new SpriteRenderer("fruit.apple", 5) { Masking = Masking.Inside }).Add(new Mask(8, 8)),
            Fruit(20, new SpriteRenderer("fruit.apple", 5) { FlipX = true }, angle: 30),
            new SceneObject("presses").At(0, 150).Add(new Label("0", Face.Title, order: 20)),
        ]);
        // The first card takes its words from Texts; the other three carry their own, so accents
        // and Cyrillic can be seen whatever the language is.
        Scene.Describe(Letters, () =>
        [
            new SceneObject("camera").Add(new Camera { Ground = SpriteSheets.Shared.Palette['S'] }),
            Day(150, Texts.Get("weekday.3"), Texts.Get("about.game")),
            Day(87, "MIÉRCOLES", "Cada día una torre nueva, la misma para todos."),
            Day(24, "Français", "Chaque jour une nouvelle tour, la même pour tous. Ça va ?"),
            Day(-39, "ПОНЕДЕЛЬНИК", "Каждый день новая башня, для всех одна и та же."),
            new SceneObject().At(0, -138).Add(new Label("LEVEL 07  5/8  82%", Face.Sign)),
            new SceneObject("field").At(0, -102).Add(new Panel("ui.panel.yolk", 96, 32)).Add(new TextField(14))
                .Add(new SceneObject().At(0, 5).Add(new Label("", order: 1))),
            Button(-60, "ui.round.blue", "icon.again", false),
            Button(0, "ui.go", "icon.play", false),
            Button(60, "ui.round.blue", "icon.again", true),
        ]);
    }

    /// <summary>
    /// The fruits share a height and a scale and differ in picture settings, so the effects can be
    /// compared side by side.
    /// </summary>
    private static SceneObject Fruit(float x, SpriteRenderer picture, float angle = 0)
        => new SceneObject("fruit") { LocalAngle = angle, LocalScale = new(1.5f) }.At(x, 0).Add(picture);

    /// <summary>
    /// A card is 58 high and the calls above place them 63 apart, which leaves a gap of 5. The wrap
    /// of 150 keeps the text 13 away from either side of the panel.
    /// </summary>
    private static SceneObject Day(float y, string title, string text) => new SceneObject(title).At(0, y)
        .Add(new Panel("ui.panel", 176, 58))
        .Add(new SceneObject().At(0, 15).Add(new Label(title, Face.Title, Ink.Yolk, 1)))
        .Add(new SceneObject().At(0, -8).Add(new Label(text, order: 1) { Wrap = 150 }));

    /// <summary>
    /// The icon sits on a child with order 1, above the plate.
    /// </summary>
    private static SceneObject Button(float x, string look, string icon, bool grey) => new SceneObject(look).At(x, -173)
        .Add(new SpriteRenderer(look)).Add(new UiButton { Grey = grey })
        .Add(new SceneObject().Add(new SpriteRenderer(icon, 1)));

    private int frame, presses;

    protected override void FrameStep()
    {
        // Each picture stays for three frames and six make a round of 18: frame 7 shows picture 2,
        // frame 17 picture 5, and frame 18 picture 0 again.
        Get<SpriteRenderer>()!.Frame = ++frame / 3 % 6;
        // X runs from -80 to 79 and then starts over. Y is kept as it is, since the jump below
        // moves it.
        Position = Position with { X = frame % 160 - 80 };
        if (!Scene.Pointer.Pressed) return;
        Scene.Find("presses")!.Get<Label>()!.Text = $"{++presses}";
        // A jump still under way is ended first, or its moves would pull at the same height as the
        // new ones.
        Scene.Tweens.Kill(Object);
        // The fall starts when the rise is done and ends at -142, the height at which the hero was
        // placed.
        Scene.Tweens.MoveY(Object, -100, 0.2f).Then(() => Scene.Tweens.MoveY(Object, -142, 0.2f).Ease(Ease.InQuad));
        // The presses take the eight effect players in turn, so a quick second jump does not use
        // the player of the first; press 8 comes to player 0.
        if (Outside.Sounds.Effect("jump") is { } jump) Scene.Mixer.Effects[presses % 8].Play(jump);
    }
}
