namespace Plinder;

/// <summary>
/// The sheet that the makers' menus are written on. Their words are English and stand in the code: no player reads them.
/// </summary>
public static class DebugPage
{
    private const int Width = 192, TitleBelowTop = 20;

    /// <summary>Hidden until somebody shows it; then nothing below it takes a press.</summary>
    public static SceneObject Build(string title, int height, int order) => new SceneObject(title)
        .Off()
        .Add(new Plate(Camera.Width * 2, Camera.Width * 4, SpriteSheets.Shared.Palette['0'].WithAlpha(0.55f), order - 1))
        .Add(new Shield())
        .Add(new SceneObject("sheet").Add(new Panel("ui.panel", Width, height, order)))
        .Add(new SceneObject("title").At(0, height / 2 - TitleBelowTop).Add(new Label(title, Face.Sign, Ink.Yolk, order + 1)));

    /// <summary>Where its cross stands.</summary>
    public static Vector2 Corner(int height) => new(Width / 2 - 8, height / 2 - 8);
}
