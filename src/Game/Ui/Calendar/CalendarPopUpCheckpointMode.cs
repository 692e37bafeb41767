/*
 * Builds a window with one button for each checkpoint mode. Every button leads through its own
 * method to Choose, which flags a level reload, changes the mode and hides the window. The plates
 * get their look while the template is being built, from the mode in force at that moment.
 */
namespace Plinder;

/// <summary>Three ways to save a checkpoint. The one in force is the yolk; choosing closes the window.</summary>
public sealed class CalendarPopUpCheckpointMode : CalendarPopUpCheck
{
    private const int height = 172, titleY = 20, firstRow = 52, row = 36, buttonX = -62, textX = -40, wrap = 112;

    public static readonly Template Template = new("checkpoint modes", o =>
    {
        var window = new CalendarPopUpCheckpointMode();
        o.Add(new Panel("ui.panel", 176, height, Ui.WINDOW)).Add(new Shield()).Add(window)
            .Add(new SceneObject("title").At(0, height / 2 - titleY).Add(new Label(Texts.Get("checkpoints.title"), Face.Sign, Ink.Yolk, Ui.WINDOW + 1)));
        (string Icon, string Text, Action Clicked)[] modes =
        [
            ("icon.chest", Texts.Get("checkpoints.free"), window.ButtonFreeMode),
            ("icon.flag", Texts.Get("checkpoints.auto"), window.ButtonAutoMode),
            ("fruit.cherry", Texts.Get("checkpoints.fruit", Globals.CHECKPOINT_FRUIT_COST), window.ButtonFruitMode),
        ];
        for (int i = 0; i < modes.Length; i++)
        {
            // Rows go down from the upper edge: 172 / 2 - 52 puts the first at 34, the next at -2
            // and the last at -38.
            int y = height / 2 - firstRow - i * row;
            // The index is compared with the mode's number, so the rows must stay in the order of
            // PremiumCheckpoint.MODE.
            var plate = (int)PremiumCheckpoint.CURRENT_MODE == i ? "ui.round" : "ui.round.blue";
            o.Add(Ui.Button(plate, modes[i].Icon, Ui.WINDOW + 1, modes[i].Clicked).At(buttonX, y))
                .Add(new SceneObject("text").At(textX, y).Add(new Label(modes[i].Text, order: Ui.WINDOW + 1) { Wrap = wrap, Pivot = new(0, 0.5f) }));
        }
    });

    public void ButtonFreeMode() => Choose(PremiumCheckpoint.MODE.FREE);
    public void ButtonAutoMode() => Choose(PremiumCheckpoint.MODE.AUTO);
    public void ButtonFruitMode() => Choose(PremiumCheckpoint.MODE.FRUIT);

    private void Choose(PremiumCheckpoint.MODE mode)
    {
        // A press that arrives when the window is not active must not change the mode.
        if (!IsActive()) return;
        Globals.FORCE_LEVEL_RELOAD = true;
        PremiumCheckpoint.ChangeCheckpointMode(mode);
        Hide();
    }
}
