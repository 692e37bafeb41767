/*
 * Builds two of the calendar's windows, the settings and the about page, and holds the handlers
 * behind their buttons. Both builders reckon the height from the contents before they call Open,
 * which adds the window, its panel and its cross. The handlers flip a setting or open a page in
 * the browser. The one for checkpoints instead closes the window and lets the next one follow.
 * Positions given to Ui.At and Ui.Piece grow downwards, while plain At offsets grow upwards.
 */
namespace Plinder;

/// <summary>The windows behind the calendar's blue buttons: what can be set, how it is played and who made all this.</summary>
public partial class CalendarPopUp
{
    private const int rowHeight = 24, rowWidth = 152, aboveRows = 44, belowRows = 18;

    public static readonly Template Settings = new("settings window", o =>
    {
        // Made before the rows, because their buttons are tied to its methods; Open puts it into
        // the scene later.
        var window = new CalendarPopUp();
        List<(string Icon, string Text, SceneObject Control)> rows =
        [
            ("icon.music", "settings.music", Switch("music enabled", window.toggleMusic)),
            ("icon.sound", "settings.sound", Switch("sfx enabled", window.toggleSounds)),
            ("icon.flag", "checkpoints.title",
                Button.Make("ui.small.yolk", CalendarPopUpCheckpointMode.CurrentSign, layer, window.PressCheckpointMode)),
        ];
        if (SpeedrunCanvas.HasTimer)
            rows.Add(("run.watch", "settings.timer", Switch(SpeedrunCanvas.SHOW_TIMER_KEY, ToggleTimer)));
        if (BrowserManager.Has(BrowserManager.PRIVACY_ADDRESS))
            rows.Add(("icon.lock", "check.consent.privacy", Button.Make("ui.small", "icon.info", layer, openPrivacyPolicy)));
        // Must come before the height is reckoned: it adds rows and also drops those whose
        // SettingsButtonUI says they should not be seen.
        AddServiceRows(rows);

        // Here y is the window's upper edge. With three rows the height is 44 + 72 + 18 = 134 and
        // y is 192 - 67 = 125. The rows then stand at 181, 205 and 229, and the last ends at 241,
        // 18 above the lower edge at 259.
        float height = aboveRows + rows.Count * rowHeight + belowRows, y = 192 - height / 2;
        Open(o, window, 108, 192, height);
        o.Add(Ui.Piece(108, y + 24, Ui.Title(Texts.Get("settings.title"))).Add(DebugMenus.HoldArea(o)));
        y += aboveRows + rowHeight / 2;
        foreach (var (icon, text, control) in rows)
        {
            // A control must hold a Button or a UiButton, since the row's unseen plate passes it
            // on to its ButtonArea.
            var button = control.Get<Button>() ?? (Component)control.Get<UiButton>()!;
            o.Add(Ui.Piece(108, y, new Plate(rowWidth, rowHeight, Rgba.White.WithAlpha(0), layer)).Add(new ButtonArea(button)))
                .Add(Ui.Piece(44, y, new SpriteRenderer(icon, layer)))
                .Add(Ui.Piece(60, y, new Label(Texts.Get(text), order: layer) { Pivot = new(0, 0.5f) }))
                .Add(control.At(Ui.At(168, y)));
            y += rowHeight;
        }
    });

    private const int creditsWidth = 146, creditsHeight = 84, belowPicture = 8;

    public static readonly Template Info = new("about window", o =>
    {
        var window = new CalendarPopUp();
        string[] told = ["about.keys", "about.cups", "about.thanks"];
        var words = new Label(string.Join("\n\n", told.Select(text => Texts.Get(text))), order: layer)
        {
            Wrap = creditsWidth,
            Balanced = true,
            Pivot = new(0.5f, 1),
            Masking = Masking.Inside,
        };
        // May be null, or a sprite whose Picture is still null; in both cases the window keeps its
        // height of 208.
        var picture = LoadAndStoreRemoteTexture.instance?.MakeSprite(layer);
        // A picture stands first; the window grows by it, half up and half down.
        int grows = picture?.Picture is { } shown ? (shown.Height + belowPicture) / 2 : 0;
        Open(o, window, 108, 192, 208 + 2 * grows);
        if (picture != null) o.Add(Ui.Piece(108, 98, picture));
        // Moves the page down by as much as the upper edge moves up. A picture 40 high gives grows
        // = 24, a window of 256 and a page 24 lower.
        var page = new SceneObject("page").At(0, -grows);
        var about = new Label(Texts.Get("about.game"), order: layer)
        {
            Wrap = creditsWidth,
            Balanced = true,
            Colour = SpriteSheets.Shared.Palette['0'],
        };
        o.Add(page);
        // The words hang from their upper edge, which starts 10 above the middle of the mask. The
        // scroll limits are where they have just left the view: at -42 their top is at the lower
        // edge, at 42 plus their height their end is at the upper one.
        page.Add(Ui.Piece(108, 114, new SpriteRenderer("hero.proud", layer)).Add(DebugMenus.Logo(o)))
            .Add(Ui.Piece(108, 144, about))
            .Add(Ui.Piece(108, 208, new Mask(creditsWidth + 8, creditsHeight))
                .Add(new SceneObject("words").At(0, creditsHeight / 8)      // to be read at once
                    .Add(words)
                    .Add(new ScrollCredits
                    {
                        scrollMinLimitY = -creditsHeight / 2,
                        scrollMaxLimitY = creditsHeight / 2 + words.Size.Y,
                    })))
            .Add(Ui.Piece(108, 268, new Label(Globals.GetAppVersionWithSufix(), order: layer)).Add(DebugMenus.Keyboard(o)));
        // The words fade towards both edges: there a line would else stand cut in half.
        var paper = SpriteSheets.Shared.Palette['7'];
        // Four strips of 3 at each edge, drawn over the words in the paper's colour. From the edge
        // inwards their centres lie 40.5, 37.5, 34.5 and 31.5 from the middle, with alpha 0.8,
        // 0.6, 0.4 and 0.2. The counter is a float so that strip / 5 keeps its fraction.
        for (float strip = 1; strip < 5; strip++)
            foreach (int side in new[] { -1, 1 })
                page.Add(Ui.Piece(108, 208 + side * (creditsHeight / 2 + 1.5f - 3 * strip),
                    new Plate(creditsWidth, 3, paper.WithAlpha(1 - strip / 5), layer + 1)));
        if (BrowserManager.Has(BrowserManager.STORE_ADDRESS))
            page.Add(Button.Make("ui.small", "icon.up", layer, openHALVERN).At(Ui.At(44, 268)));
        if (EmailButton.Letter != null)
            page.Add(Ui.Piece(172, 268, new SpriteRenderer("icon.mail", layer)).Add(new EmailButton()));
    });

    public static void openHALVERN()
    {
        staticOpenHalvern();
        SoundManager.instance.playSound("menu_back", 0.8f);
    }

    public static void staticOpenHalvern()
    {
        Outside.Log.Line("open HALVERN");
        BrowserManager.Open(BrowserManager.STORE_ADDRESS);
    }

    public static void openPrivacyPolicy() => BrowserManager.OpenPrivacyPolicy();
    /// <summary>
    /// Does nothing while there is no SpeedrunCanvas.
    /// </summary>
    public static void ToggleTimer() => SpeedrunCanvas.instance?.ToggleTimer();

    /// <summary>
    /// The key names the object and also goes to TogglePrefs as its pref_name, so it must be the
    /// key under which the setting is kept. The action only does the turning.
    /// </summary>
    private static SceneObject Switch(string saved, Action turn)
        => new SceneObject(saved)
            .Add(new SpriteRenderer("ui.switch", layer))
            .Add(new Button
            {
                normalIcon = new("ui.switch"),
                pressedIcon = new("ui.switch", 1),
                toggleIcon = new("ui.switch.off"),
                toggle = true,
                myevent = turn,
            })
            .Add(new TogglePrefs { pref_name = saved });

    public void toggleMusic()
    {
        SoundManager.instance.playSound("menu_back", 0.8f);
        SoundManager.instance.toggleMusic();
    }

    /// <summary>
    /// The click is asked for before the flip, while the old setting still holds.
    /// </summary>
    public void toggleSounds()
    {
        SoundManager.instance.playSound("menu_back", 0.8f);
        SoundManager.instance.toggleSound();
    }

    /// <summary>One window after the other.</summary>
    public void PressCheckpointMode()
    {
        // A second press during the squash would make a second question.
        if (closing) return;
        var question = CalendarController.instance!.CreateCheckpointModePopup();
        // Runs from killObject, after popupBeingDisplayed was cleared, so the flag that the next
        // window sets is not wiped by this one.
        closedCallback = question.Show;
        doSequenceDisappear(kill: true, fade: false);
    }
}
