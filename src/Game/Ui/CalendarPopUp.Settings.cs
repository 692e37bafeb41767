/*
 * Describes two windows as templates: one whose height follows its list of rows, and one of fixed
 * height in which the thanks scroll behind a mask. Each makes its CalendarPopUp, hands it to Open
 * and then lays its pieces on top. A row keeps its control as a function of the window, because
 * the list is written before the window exists. PressCheckpointMode leads from the settings to the
 * next window through closedCallback.
 */
namespace Plinder;

/// <summary>The windows behind the calendar's blue buttons: what can be set, and who made all this.</summary>
public partial class CalendarPopUp
{
    private const int rowHeight = 24, aboveRows = 44, belowRows = 18;

    /// <summary>A sign, its words, and what can be pressed.</summary>
    private sealed record Row(string Icon, string Text, Func<CalendarPopUp, SceneObject> Control);

    public static readonly Template Settings = new("settings window", o =>
    {
        List<Row> rows =
        [
            new("icon.music", "settings.music", w => Switch("music enabled", w.toggleMusic)),
            new("icon.sound", "settings.sound", w => Switch("sfx enabled", w.toggleSounds)),
            new("icon.flag", "checkpoints.title", w => Button.Make("ui.small", "icon.set", layer, w.PressCheckpointMode)),
        ];
        // Place 2 lies between the sounds and the checkpoints. Rows must be added before the
        // height is reckoned below.
        if (SpeedrunCanvas.instance != null) rows.Insert(2, new("run.watch", "settings.timer", w => Switch("ShowTimer", ToggleTimer)));
        if (BrowserManager.Has(BrowserManager.PRIVACY_ADDRESS))
            rows.Add(new("icon.lock", "check.consent.privacy", w => Button.Make("ui.small", "icon.info", layer, BrowserManager.OpenPrivacyPolicy)));

        var window = new CalendarPopUp();
        // The window stays centred on 192 however many rows it has. With three, the height is 44 +
        // 72 + 18 = 134 and y, its upper edge, 192 - 67 = 125.
        float height = aboveRows + rows.Count * rowHeight + belowRows, y = 192 - height / 2;
        Open(o, window, 108, 192, height);
        o.Add(Ui.Piece(108, y + 24, new Label(Texts.Get("settings.title"), Face.Title, Ink.Yolk, layer)));
        // Rows are placed by their middle, hence the half row: with three of them the first lies
        // at 125 + 44 + 12 = 181.
        y += aboveRows + rowHeight / 2;
        foreach (var row in rows)
        {
            o.Add(Ui.Piece(44, y, new SpriteRenderer(row.Icon, layer)))
                .Add(Ui.Piece(60, y, new Label(Texts.Get(row.Text), order: layer) { Pivot = new(0, 0.5f) }))
                .Add(row.Control(window).At(Ui.At(168, y)));
            y += rowHeight;
        }
    });

    private const int creditsWidth = 146, creditsHeight = 84;

    public static readonly Template Info = new("about window", o =>
    {
        var window = new CalendarPopUp();
        // The pivot is the upper edge, and the scroll limits count on it. At -42 the text is just
        // below the mask; at 42 plus its own height its last line has left at the top. A text 200
        // high thus runs from -42 to 242.
        var thanks = new Label(Texts.Get("about.thanks"), order: layer) { Wrap = creditsWidth, Pivot = new(0.5f, 1), Masking = Masking.Inside };
        Open(o, window, 108, 192, 208);
        o.Add(Ui.Piece(108, 118, new SpriteRenderer("hero.proud", layer)))
            .Add(Ui.Piece(108, 144, new Label(Texts.Get("about.game"), order: layer) { Wrap = creditsWidth, Colour = SpriteSheets.Shared.Palette['0'] }))
            .Add(Ui.Piece(108, 208, new Mask(creditsWidth + 8, creditsHeight))
                .Add(new SceneObject("thanks").At(0, creditsHeight / 2).Add(thanks)
                    .Add(new ScrollCredits { scrollMinLimitY = -creditsHeight / 2, scrollMaxLimitY = creditsHeight / 2 + thanks.Size.Y })))
            .Add(Ui.Piece(108, 268, new Label(Globals.GetAppVersionWithSufix(), order: layer)));
    });

    /// <summary>
    /// The key tells TogglePrefs which setting to show, while the action changes it, so both must
    /// mean the same setting.
    /// </summary>
    private static SceneObject Switch(string saved, Action turn)
        => new SceneObject(saved).Add(new SpriteRenderer("ui.switch", layer))
            .Add(new Button { normalIcon = new("ui.switch"), pressedIcon = new("ui.switch", 1), toggleIcon = new("ui.switch.off"), toggle = true, myevent = turn })
            .Add(new TogglePrefs { pref_name = saved });

    public void toggleMusic()
    {
        SoundManager.instance.playSound("menu_back", 0.8f);
        SoundManager.instance.toggleMusic();
    }

    public void toggleSounds()
    {
        // Played before the toggle, so the press that turns the sounds off is asked for while they
        // are still on.
        SoundManager.instance.playSound("menu_back", 0.8f);
        SoundManager.instance.toggleSound();
    }

    private static void ToggleTimer() => SpeedrunCanvas.instance?.ToggleTimer();

    /// <summary>One window after the other.</summary>
    public void PressCheckpointMode()
    {
        // While the window is closing, another press would create a second popup.
        if (closing) return;
        // The next window is created now but shown only by the callback, which has to be in place
        // before the closing begins.
        closedCallback = CalendarController.instance!.CreateCheckpointModePopup().Show;
        doSequenceDisappear(kill: true, fade: false);
    }
}
