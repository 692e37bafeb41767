/*
 * Builds the canvas that the rest of the class shows and hides. BuildCanvas makes the column and
 * hangs both sheets beneath the same object, so hiding that one hides them all. Press makes the
 * plain buttons, and Sheet makes a titled page with a cross that closes it. The sheets are kept in
 * PowerUpsParent and MoreButtonsParent, through which the handlers open and close them.
 */
namespace Plinder;

/// <summary>What the tester sees: a column of buttons at the left, and two sheets that it opens.</summary>
public sealed partial class DebugCanvas
{
    /// <summary>
    /// Sheets are drawn five above the column, and what lies on them one above that.
    /// </summary>
    private const int Layer = Ui.HUD + 20, SheetLayer = Layer + 5;
    private const int ColumnX = 16, ColumnTop = 110, Step = 24;
    private const int PowersHeight = 190, PowersInRow = 6, PowerStep = 28;
    private const int MoreHeight = 204;

    private SceneObject BuildCanvas()
    {
        var down = Press("ui.small", "icon.up", OnPressMoveChunkDownButton);
        // Relies on the icon being the last sprite of the button; flipped, the up arrow points
        // down.
        down.GetAll<SpriteRenderer>()[^1].FlipY = true;
        SceneObject[] column =
        [
            Press("ui.small.slate", "icon.cross", OnPressKillPlayerButton),
            Press("ui.small", "icon.again", OnPressReloadLevelButton),
            Press("ui.small", "icon.chest", OnPressInvinciblePlayerButton),
            Press("ui.small", "icon.up", OnPressMoveChunkUpButton),
            down,
            Press("ui.small", "icon.set", OnPressMoreButtonsButton),
        ];
        var all = new SceneObject("canvas");
        for (int i = 0; i < column.Length; i++) all.Add(column[i].At(Ui.At(ColumnX, ColumnTop + i * Step)));
        return all
            .Add(PowerUpsParent = BuildPowerUps())
            .Add(MoreButtonsParent = BuildMore());
    }

    private SceneObject BuildPowerUps()
    {
        var sheet = Sheet("POWER-UPS", PowersHeight);
        // Index comes after Where, so kinds without an icon leave no gap. The ninth kind shown, i
        // = 8, falls in row 1, column 2, and stands at (94, 184).
        foreach (var (i, kind) in Enum.GetValues<FruitMachineWheelItem.SelectionType>().Where(PowerUpIcons.Has).Index())
        {
            var power = EmptySlot.PowerOf(kind);
            var (row, column) = Math.DivRem(i, PowersInRow);
            var icon = PowerUpIcons.Still(kind);
            sheet.Add(new SceneObject(power.ToString())
                .At(Ui.At(38 + column * PowerStep, 156 + row * PowerStep))
                .Add(new SpriteRenderer(icon.Sprite, SheetLayer + 1))
                .Add(new Button { normalIcon = icon, pressedIcon = icon, myevent = () => TriggerPowerUp(power) }));
        }
        return sheet;
    }

    private SceneObject BuildMore()
    {
        (string Text, Action Clicked)[] rows =
        [
            ("Test notifications", PressedTestNotifications),
            ("Cancel notifications", PressedCancelNotifications),
            ("Try " + Cast.All[LickCharacter].Name, PressedTryNewLick),
            ("Try " + Cast.All[MagicYolkCharacter].Name, PressedTryMagicYolk),
            ("Try " + Cast.All[HelmetCharacter].Name, PressedTryHelmet),
            ("Grade: " + (Level.triedGrade?.ToString() ?? "by place"), PressedNextGrade),
        ];
        // The row texts were read once, just above, so a new grade shows only when a canvas is
        // built again.
        var sheet = Sheet("MORE", MoreHeight);
        foreach (var (i, (text, clicked)) in rows.Index())
        {
            int y = 154 + i * Step;
            sheet.Add(Ui.Piece(28, y, new Label(text, order: SheetLayer + 1) { Pivot = new(0, 0.5f) }))
                .Add(Press("ui.small", "icon.tick", clicked, SheetLayer + 1).At(Ui.At(178, y)));
        }
        return sheet;
    }

    private static SceneObject Sheet(string title, int height)
    {
        var sheet = DebugPage.Build(title, height, SheetLayer);
        var close = Press("ui.small.slate", "icon.cross", () => sheet.Active = false, SheetLayer + 1);
        return sheet.Add(close.At(DebugPage.Corner(height)));
    }

    private static SceneObject Press(string plate, string icon, Action clicked, int order = Layer)
        => Ui.Button(plate, icon, order, clicked).Add(new RaycastControllerUI { disableOnCalendar = true });
}
