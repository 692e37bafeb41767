/*
 * Describes a scene to be judged by eye: two mirrored walls, a panel with a label on it, and two
 * rows of the same sprite. The first sprite is plain, and the others each change how it is drawn,
 * by colour, transparency, mask or flip and turn, so that a wrong one stands out beside it.
 */
namespace Plinder.Desktop;

/// <summary>
/// Each way to draw once, to see whether a machine's graphics card shows what it should: <c>--scene TestCard</c>.
/// </summary>
internal static class TestCard
{
    /// <summary>
    /// The objects are made inside the lambda, so each run of it gives new ones.
    /// </summary>
    public static void Describe() => Scene.Describe("TestCard", () =>
    [
        new SceneObject().Add(new Camera { Ground = SpriteSheets.Shared.Palette['S'] }),
        new SceneObject().At(-108, 192).Add(new SpriteRenderer("castle.wall", 1) { Tiles = new(1, 12) }),
        new SceneObject().At(108, 192).Add(new SpriteRenderer("castle.wall", 1) { Tiles = new(1, 12), FlipX = true }),
        new SceneObject().At(0, 120).Add(new Panel("ui.panel", 144, 48)),
        new SceneObject().At(0, 120).Add(new Label("Plinder", Face.Title, Ink.Yolk, 1)),
        Yolk(-60, 40, new()),
        Yolk(-20, 40, new() { Shift = (0.4f, -0.2f, 0.1f) }),
        Yolk(20, 40, new() { Flash = new(255, 220, 80) }),
        Yolk(60, 40, new() { Alpha = 0.5f }),
        Yolk(-60, -20, new() { Tint = new(120, 200, 255) }),
        Yolk(-20, -20, new() { Masking = Masking.Inside }).Add(new Mask(10, 10)),
        Yolk(20, -20, new() { Masking = Masking.Outside }).Add(new Mask(10, 10)),
        Yolk(60, -20, new() { FlipX = true }, angle: 30),
    ]);

    private static SceneObject Yolk(float x, float y, SpriteRenderer picture, float angle = 0)
    {
        // Writes into the renderer it is given, so each call needs one of its own.
        picture.Name = "hero.idle";
        return new SceneObject { LocalAngle = angle, LocalScale = new(1.5f) }.At(x, y).Add(picture);
    }
}
