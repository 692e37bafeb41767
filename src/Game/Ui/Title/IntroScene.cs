/*
 * Registers under Intro.Name the function that lists the intro's objects: camera, stars, clip,
 * splash and skip button. The splash is handed the same cover, egg and clip instances that stand
 * in the scene.
 */
namespace Plinder;

/// <summary>What the scene "Intro" is made of. Its middle is (0, 0).</summary>
public static class IntroScene
{
    private static readonly (int X, int Y)[] stars =
    [
        (151, 21), (21, 31), (185, 53), (25, 121), (197, 151), (17, 215), (193, 263), (101, 301),
    ];

    public static void Describe() => Scene.Describe(Intro.Name, () =>
    {
        var night = SpriteSheets.Shared.Palette['S'];
        // Order 10 above the HUD hides the clip's hero at 5 and its puffs at 4; the egg at 11
        // stays visible on it.
        var cover = new Plate(220, 500, night, Ui.HUD + 10);
        var egg = new SceneObject("egg").Add(new SpriteRenderer("egg.big", Ui.HUD + 11));
        var intro = new Intro();
        return
        [
            new SceneObject("Main Camera").Add(new Camera { Ground = night }).Add(new Shake()),
            .. stars.Select(star => new SceneObject("star").At(Ui.At(star.X, star.Y)).Add(new SpriteRenderer("intro.star"))),
            new SceneObject("clip").Add(intro),
            new SceneObject("splash").Add(cover).Add(new scaleSplashScreen { cart = egg, bkg = cover, clipObject = intro }),
            egg,
            IntroSkipButton.Build(),
        ];
    });
}
