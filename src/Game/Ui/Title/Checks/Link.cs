/*
 * Builds underlined words from a text and opens the address when they are tapped.
 */
namespace Plinder;

/// <summary>Words that open a page.</summary>
public sealed class Link(string text, string address) : Component
{
    protected override void Created()
    {
        // Made first, because the widths of the plate and the underline follow the measured words,
        // whatever the language.
        var words = new Label(text, order: Ui.WINDOW + 2) { Colour = SpriteSheets.Shared.Palette['r'] };
        Object.Add(new Plate(words.Size.X + 12, 20, Rgba.White.WithAlpha(0), Ui.WINDOW + 1))
            .Add(new SceneObject("words").Add(words))
            .Add(new SceneObject("line").At(0, -6)
                .Add(new Plate(words.Size.X, 1, SpriteSheets.Shared.Palette['s'], Ui.WINDOW + 2)));
    }

    protected override void Tapped() => BrowserManager.Open(address);
}
