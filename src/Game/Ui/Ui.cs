namespace Plinder;

/// <summary>
/// What all screens share. Their places are told from the top left of a view of 216 x 384; its middle is the camera.
/// </summary>
public static class Ui
{
    /// <summary>
    /// Drawing orders: signs over the climb, talks; over the wall of eggs too, a sheet that dims all, and what lies on it.
    /// </summary>
    public const int HUD = 70, DIALOG = 200, DIM = TweenAnimatedElement.Front + 100, WINDOW = DIM + 10;

    /// <summary>What a window of the usual width leaves for its title.</summary>
    private const int titleRoom = 160;

    public static Vector2 At(float x, float y) => new(x - 108, 192 - y);

    /// <summary>For signs that keep to the upper edge whatever the window's shape. Whole pixels, as all of them.</summary>
    public static Vector2 FromTop(float x, float y) => new(x - 108, MathF.Floor(Scene.Current.Drawing.HalfHeight) - y);

    /// <summary>From a picture's top left corner to the point that it hangs by.</summary>
    public static Vector2 Middle(string sprite) => SpriteSheets.Shared[sprite].Pivot * new Vector2(1, -1);

    public static SceneObject Piece(float x, float y, Component what) => new SceneObject().At(At(x, y)).Add(what);

    /// <summary>A sprite's frames, played once when started, also while the game stands still.</summary>
    public static AnimatedElement Clip(string sprite)
        => new(sprite) { looping = false, started = false, useRealTime = true, useNormalUpdateWhenTimeScaleZero = true };

    /// <summary>A window's title: in doubled capitals, or in plain ones where those would not fit.</summary>
    public static Label Title(string text)
    {
        var title = new Label(text, Face.Title, Ink.Yolk, WINDOW + 1);
        if (title.Size.X > titleRoom) title.Face = Face.Sign;
        return title;
    }

    /// <summary>What lies on a plate lies in the middle of its top, above the rim that it sinks by.</summary>
    public static SceneObject Sign(string icon, string plate, int order)
        => new SceneObject("icon").At(0, SpriteSheets.Shared[plate].Height > 25 ? 2 : 1).Add(new SpriteRenderer(icon, order));

    /// <summary>
    /// A sign on a plate; both sink when pressed. It works whenever it is seen; one of <see cref="Plinder.Button.Make"/> rests
    /// while a talk or a scene has the player's attention.
    /// </summary>
    public static SceneObject Button(string plate, string icon, int order, Action clicked)
    {
        var button = new UiButton();
        button.Clicked += clicked;
        return new SceneObject(icon)
            .Add(new SpriteRenderer(plate, order))
            .Add(button)
            .Add(new HapticButton())
            .Add(Sign(icon, plate, order + 1));
    }
}
