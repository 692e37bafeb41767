/*
 * Shows the current theme as a row that folds and unfolds a list with a row for each theme.
 * Picking another one stores it as the enforced theme, asks for a level reload and leaves the
 * calendar for the level.
 */
namespace Plinder;

/// <summary>For those who test levels: the day's theme in the calendar's head. A press unfolds the list of all.</summary>
public sealed class ThemePicker : Component
{
    private const int width = 80, rowHeight = 16, order = Ui.HUD + 20;

    private readonly SceneObject list = new SceneObject("themes").Off();

    public bool IsOpen => list.Active;

    public static readonly Template Template = new("theme picker", o =>
    {
        var picker = new ThemePicker();
        // The added 1 keeps the list clear of the head row at 0: theme 0 sits at -16, theme 1 at
        // -32.
        foreach (var theme in Level.AllThemes)
            picker.list.Add(Row(theme, () => picker.Pick(theme)).At(0, -rowHeight * ((int)theme + 1)));
        o.Add(picker)
            .Add(picker.list)
            .Add(Row(Level.currentTheme, () => picker.list.Active = !picker.IsOpen));
    });

    private static SceneObject Row(Level.Theme theme, Action pressed) => new SceneObject($"{theme}")
        .Add(new Plate(width, rowHeight, SpriteSheets.Shared.Palette['7'], order))
        .Add(new Button { myevent = pressed })
        .Add(new SceneObject("name").Add(new Label($"{theme}", order: order + 1)));

    private void Pick(Level.Theme theme)
    {
        list.Active = false;
        // Picking the theme already in play only folds the list, without a reload.
        if (theme == Level.currentTheme) return;
        Level.DEBUG_ENFORCE_THEME = (int)theme;
        Globals.FORCE_LEVEL_RELOAD = true;
        CalendarController.instance!.goBackToLevel(cog: false);
    }
}
