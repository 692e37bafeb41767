/*
 * Lets the player choose how checkpoints are saved and marks the way in force. The template lays
 * out one row per mode and keeps each button's plate, which MarkCurrent then colours. A press goes
 * through Choose, which changes the mode, decides whether the level must be built anew and closes
 * by Hide. The cross and cancel go straight to ButtonContinue and so leave mode and level alone.
 */
namespace Plinder;

/// <summary>
/// Three ways to save a checkpoint. The one in force is the yolk; choosing closes the window, and leaving it changes nothing.
/// </summary>
public sealed class CalendarPopUpCheckpointMode : CalendarPopUpCheck
{
    private const int width = 176, titleY = 24, flagsY = 40, aboveRows = 26, row = 36, belowRows = 24, belowNote = 20;
    private const int buttonX = -62, textX = -40, wrap = 112, wideWrap = 150, rowWidth = 160, order = Ui.WINDOW + 1;

    /// <summary>
    /// Indexed by the number of the mode. The rows in the template and the plates follow the same
    /// order, so a change to one must be made in all. CurrentSign takes the first sign when the
    /// mode is negative.
    /// </summary>
    private static readonly string[] signs = ["icon.chest", "icon.flag", "fruit.cherry"];
    /// <summary>Of the way in force.</summary>
    public static string CurrentSign => signs[Math.Max(0, (int)PremiumCheckpoint.CURRENT_MODE)];

    private readonly List<SpriteRenderer> plates = [];

    public static readonly Template Template = new("checkpoint modes", o =>
    {
        var window = new CalendarPopUpCheckpointMode();
        var flags = Wide(Introduction() + Texts.Get("checkpoints.flags"));
        var note = Wide(Warning());
        note.Colour = SpriteSheets.Shared.Palette['3'];
        // Both are measured down from the upper edge to the middle of the first row and to the top
        // of the note; 2 * row reaches the third row. With flags 30 high and a note of 20,
        // firstRow is 96, noteY 192 and the height 232, so the rows stand at 20, -16 and -52.
        int firstRow = flagsY + (int)flags.Size.Y + aboveRows, noteY = firstRow + 2 * row + belowRows;
        int height = noteY + (int)note.Size.Y + belowNote, top = height / 2;
        o.Add(new Panel("ui.panel", width, height, Ui.WINDOW))
            .Add(new Shield())
            .Add(window)
            .Add(new SceneObject("title").At(0, top - titleY).Add(Ui.Title(Texts.Get("checkpoints.title"))))
            .Add(new SceneObject("flags").At(0, top - flagsY).Add(flags))
            .Add(new SceneObject("note").At(0, top - noteY).Add(note))
            .Add(Ui.Button("ui.small.slate", "icon.cross", order + 1, window.ButtonContinue).At(width / 2 - 8, top - 8));
        (string Text, Action Clicked)[] modes =
        [
            (Texts.Get("checkpoints.free"), window.ButtonFreeMode),
            (Texts.Get("checkpoints.auto"), window.ButtonAutoMode),
            (Texts.Get("checkpoints.fruit", Globals.CHECKPOINT_FRUIT_COST), window.ButtonFruitMode),
        ];
        for (int i = 0; i < modes.Length; i++)
        {
            int y = top - firstRow - i * row;
            var button = Ui.Button("ui.round.blue", signs[i], order + 1, modes[i].Clicked);
            // Kept in row order, since MarkCurrent finds the mode by its place in the list.
            window.plates.Add(button.Get<SpriteRenderer>()!);
            var words = new Label(modes[i].Text, order: order) { Wrap = wrap, Balanced = true, Pivot = new(0, 0.5f) };
            o.Add(button.At(buttonX, y))
                .Add(new SceneObject("text").At(textX, y).Add(words))
                .Add(new SceneObject("row").At(0, y)
                    .Add(new Plate(rowWidth, row, Rgba.White.WithAlpha(0), order))
                    .Add(new ButtonArea(button.Get<UiButton>()!)));
        }
        // Only after the loop: before it there are no plates to mark.
        window.MarkCurrent();
    });

    private void MarkCurrent()
    {
        // The name picks the plate's picture and is also what FindYolk looks for, so the key
        // presses the mode in force. A mode that matches no row leaves them all blue.
        for (int i = 0; i < plates.Count; i++)
            plates[i].Name = (int)PremiumCheckpoint.CURRENT_MODE == i ? "ui.round" : "ui.round.blue";
    }

    /// <summary>
    /// Pivot at the top, so flagsY and noteY mean the upper edge of the words.
    /// </summary>
    private static Label Wide(string text)
        => new(text, order: order) { Wrap = wideWrap, Balanced = true, Pivot = new(0.5f, 1) };

    /// <summary>Whoever opens his first calendar is there for something else, such as a present.</summary>
    private static string Introduction()
        => PremiumCheckpoint.IsFirstCheckpointModeEnabled() ? Texts.Get("checkpoints.first") + "\n" : "";

    /// <summary>Who has not begun to climb has nothing to lose.</summary>
    private static string Warning()
        => !Level.IsStartingFromBeginning() ? Texts.Get("checkpoints.back.flag")
            : Player.instance is { firstJump: true } ? Texts.Get("checkpoints.back.ground")
            : "";

    /// <summary>
    /// The inherited cancel would close without setting ACCEPTED, and a mode could still be chosen
    /// during the squash.
    /// </summary>
    public override void pressedCANCEL() => ButtonContinue();

    public void ButtonFreeMode() => Choose(PremiumCheckpoint.MODE.FREE);
    public void ButtonAutoMode() => Choose(PremiumCheckpoint.MODE.AUTO);
    public void ButtonFruitMode() => Choose(PremiumCheckpoint.MODE.FRUIT);

    private void Choose(PremiumCheckpoint.MODE mode)
    {
        // Drops a second choice while the window squashes away.
        if (!IsActive()) return;
        PremiumCheckpoint.ChangeCheckpointMode(mode);
        MarkCurrent();
        // A new tower costs the climb since the last flag. Only chests that cost fruit stand in rooms of another kind.
        var others = PremiumCheckpoint.GetChunkName(
            mode == PremiumCheckpoint.MODE.FRUIT ? PremiumCheckpoint.MODE.FREE : PremiumCheckpoint.MODE.FRUIT);
        // Needs a running level. The flag is set either way: a choice that fits the rooms now
        // standing takes back a reload asked for earlier. For FRUIT it looks for the room of FREE,
        // for the other two for that of FRUIT.
        Globals.FORCE_LEVEL_RELOAD = Level.instance!.levelChunks.Exists(chunk => chunk.name == others);
        Hide();
    }
}
