/*
 * Builds the pages of switches and the command line, hangs them hidden in a given window, and
 * returns the component that brings them up. HoldArea and Logo both go through AddPages, which
 * makes one page for each list of types and returns the first; they differ in the class of button,
 * the length of the lists and the time to hold. Keyboard builds a single page around a text field.
 * The returned component is not yet on an object: the caller has to add it to the piece that is to
 * be held or tapped.
 */
using static Plinder.SwitchDebugButtonCanvas;

namespace Plinder;

/// <summary>
/// The hidden ways in, each on a piece of one of the calendar's windows, and the pages that they open over that window.
/// </summary>
public static class DebugMenus
{
    /// <summary>
    /// The sheet is drawn at this order, the dimming plate one below it, names and button plates
    /// one above, and icons two above.
    /// </summary>
    private const int Layer = Ui.WINDOW + 20;
    private const int RowHeight = 22, AboveRows = 38, BelowRows = 42, RowLeft = -80;
    private const int SwitchX = 64, TurnerX = 16, TurnerAboveBottom = 24;
    private const float LogoHoldSeconds = 5;

    private static readonly TYPE[] tower = [TYPE.FUTURE_PLAY, TYPE.DISPLAY_LEVEL_NAMES, TYPE.AUTO_SCORE, TYPE.BONUS_ROOM_ON];
    private static readonly TYPE[] timing = [TYPE.SPEEDRUN_UNLOCKED, TYPE.SPEEDRUN_DEBUG_MODE, TYPE.HAPTIC_FEEDBACK];
    /// <summary>
    /// Logo appends these to the lists above, so its pages hold seven and six rows where those of
    /// HoldArea hold four and three.
    /// </summary>
    private static readonly TYPE[] moreTower = [TYPE.DEBUG_BUTTONS, TYPE.SHOW_DAY_THEME, TYPE.FORCE_POWERUP_BOX];
    private static readonly TYPE[] moreTiming = [TYPE.CUSTOM_LEADERBOARD, TYPE.BUILTIN_LEADERBOARD, TYPE.FORCE_DIALOG];

    /// <summary>A long hold opens the short menu.</summary>
    public static DebugOnOff HoldArea(SceneObject window) => new(AddPages<SwitchDebugButton>(window, tower, timing));

    /// <summary>A long hold opens all switches.</summary>
    public static HalvernLogoDebug Logo(SceneObject window)
        => new(AddPages<SwitchDebugButtonCanvas>(window, [.. tower, .. moreTower], [.. timing, .. moreTiming]), LogoHoldSeconds);

    /// <summary>Ten taps open a line to type a command in.</summary>
    public static KeyboardPopup Keyboard(SceneObject window)
    {
        const int Height = 80, FieldWidth = 164, FieldHeight = 20;
        var field = new TextField(KeyboardPopup.LongestCommand);
        // The text starts at 6 - 82 = -76, six inside the left edge of the field, and grows to the
        // right because its pivot is at the left.
        var page = DebugPage.Build("COMMAND", Height, Layer).Add(new SceneObject("line")
            .At(0, -8)
            .Add(new Panel("ui.field", FieldWidth, FieldHeight, Layer + 1))
            .Add(new SceneObject("text").At(6 - FieldWidth / 2, 0).Add(new Label("", order: Layer + 2) { Pivot = new(0, 0.5f) }))
            .Add(field));
        window.Add(page);
        return new(page, field);
    }

    /// <summary>Returns the first. All are as high as the longest, so that their buttons stay under the pointer.</summary>
    private static SceneObject AddPages<T>(SceneObject window, params TYPE[][] rows) where T : SwitchDebugButtonCanvas, new()
    {
        // With lists of four and three rows the height is 38 + 4 * 22 + 42 = 168, and the turners
        // stand at 24 - 84 = -60, in the strip below the rows.
        int height = AboveRows + rows.Max(page => page.Length) * RowHeight + BelowRows, turners = TurnerAboveBottom - height / 2;
        // The pages all exist before the first is filled, because a turner needs the object of the
        // page after it.
        SceneObject[] pages = [.. rows.Select((_, i) => DebugPage.Build($"DEBUG {i + 1}/{rows.Length}", height, Layer))];
        foreach (var (i, page) in pages.Index())
        {
            foreach (var (row, type) in rows[i].Index())
            {
                // The middle of the row, measured from the middle of the sheet: at height 168, row
                // 0 lies at 84 - 38 - 11 = 35 and row 3 at -31.
                int y = height / 2 - AboveRows - row * RowHeight - RowHeight / 2;
                // A type in the lists must have a switch in DebugSwitch.Of; one without would fail
                // here on null.
                var name = new Label(DebugSwitch.Of(type)!.Name, order: Layer + 1) { Pivot = new(0, 0.5f) };
                page.Add(new SceneObject("name").At(RowLeft, y).Add(name))
                    .Add(Press(type, "ui.switch").At(SwitchX, y));
            }
            page.Add(Press(TYPE.CLOSE_BUTTON, "ui.small.slate", "icon.cross").At(DebugPage.Corner(height)));
            // The first page gets no button back and the last none forward, so the pages do not
            // run round.
            if (i > 0) page.Add(Press(TYPE.PREVIOUS_BUTTON, "ui.small", "icon.back", pages[i - 1]).At(-TurnerX, turners));
            if (i < pages.Length - 1)
                page.Add(Press(TYPE.NEXT_BUTTON, "ui.small", "icon.play", pages[i + 1]).At(TurnerX, turners));
            window.Add(page);

            SceneObject Press(TYPE type, string plate, string? icon = null, SceneObject? target = null)
            {
                var button = new SceneObject(type.ToString())
                    .Add(new SpriteRenderer(plate, Layer + 1))
                    .Add(new T { buttonType = type, popup = page, targetDirectionalButton = target });
                return icon == null ? button : button.Add(Ui.Sign(icon, plate, Layer + 2));
            }
        }
        return pages[0];
    }
}
