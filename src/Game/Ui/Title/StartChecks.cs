/*
 * Defines the windows that the title holds ready, each as a template with its texts and buttons
 * and a test, IsConditionMeet. TitleScreen copies the templates, runs the tests and shows a window
 * whose test fails; PlushToyAd alone is shown when its test holds. Texts and buttons that depend
 * on a known address or on the day are given as functions.
 */
namespace Plinder;

// The windows that the title may show before the first climb. None of them keeps anybody from playing.

public sealed class CalendarPopUpCheckInternet : CalendarPopUpCheck
{
    public static readonly Template Template = Window<CalendarPopUpCheckInternet>("check.internet", "ui.cloud.off",
        ("icon.again", w => w.ButtonRetry()), ("icon.tick", w => w.ButtonContinue()));

    /// <summary>
    /// Only a certain NO_INTERNET fails; a state of NOT_CHECKED passes.
    /// </summary>
    public override bool IsConditionMeet() => InternetConnection.currentState != InternetConnection.STATE.NO_INTERNET;
}

public sealed class CalendarPopUpCheckDate : CalendarPopUpCheck
{
    public static readonly Template Template = Window<CalendarPopUpCheckDate>("check.date", "date.ask",
        ("icon.again", w => w.ButtonRetry()), ("icon.tick", w => w.ButtonContinue()));

    /// <summary>
    /// Without a connection this fails before the date is looked at. The title tests the internet
    /// window first, so NO_INTERNET brings up that one and not this.
    /// </summary>
    public override bool IsConditionMeet() => InternetConnection.IsConnected() && DateCheck.IsDevicesDateCorrect();
}

/// <summary>Asked once, before anything else. It speaks of terms only where there are pages to read them.</summary>
public sealed class CalendarPopUpCheckGDPR : CalendarPopUpCheck
{
    /// <summary>
    /// Static fields are set from top to bottom, so "all" is still null while this line runs. The
    /// text is therefore a function, to be called only once the type is ready. With pages to show,
    /// it ends in an empty line that the links are laid on.
    /// </summary>
    public static readonly Template Template = Window<CalendarPopUpCheckGDPR>("check.consent", "hero.joy", _ => Texts.Get("check.consent.text")
        + (Pages.Length == 0 ? "" : "\n" + Texts.Get("check.consent.agree") + "\n\n\u00a0"), ("icon.tick", w => w.ButtonOK()));

    private static readonly (string Key, string Address)[] all =
        [("check.consent.privacy", BrowserManager.PRIVACY_ADDRESS), ("check.consent.terms", BrowserManager.TERMS_ADDRESS)];

    /// <summary>
    /// Found anew at each read, in the order of "all"; an address that BrowserManager does not have
    /// drops out, and the list may be empty.
    /// </summary>
    private static (string Key, string Address)[] Pages => Array.FindAll(all, page => BrowserManager.Has(page.Address));

    public override bool IsConditionMeet() => GDPR.IsAccepted();

    protected override void Created()
    {
        base.Created();
        var text = Object.Child("text")!;
        // Y grows upwards, so the text's place less its height is its lower edge, and 5 above that
        // is the line left free for the links.
        float lastLine = text.LocalPosition.Y - text.Get<Label>()!.Size.Y + 5;
        var pages = Pages;
        // Links stand 80 apart around the middle: one page lies at 0, two at -40 and 40, and with
        // none the loop does nothing.
        for (int i = 0; i < pages.Length; i++)
            Object.Add(new SceneObject(pages[i].Key).At(80 * i - 40 * (pages.Length - 1), lastLine).Add(new Link(Texts.Get(pages[i].Key), pages[i].Address)));
    }

    public void ButtonOK()
    {
        GDPR.Accept();
        Hide();
    }
}

/// <summary>Words that open a page.</summary>
public sealed class Link(string text, string address) : Component
{
    protected override void Created()
    {
        var words = new Label(text, order: Ui.WINDOW + 2) { Colour = SpriteSheets.Shared.Palette['r'] };
        // The clear plate cannot be seen but makes the link 12 wider than its words and 20 high.
        // The label is made first because plate and underline take their width from it.
        Object.Add(new Plate(words.Size.X + 12, 20, Rgba.White.WithAlpha(0), Ui.WINDOW + 1)).Add(new SceneObject("words").Add(words))
            .Add(new SceneObject("line").At(0, -6).Add(new Plate(words.Size.X, 1, SpriteSheets.Shared.Palette['s'], Ui.WINDOW + 2)));
    }

    protected override void Tapped() => BrowserManager.Open(address);
}

public sealed class CalendarPopUpCheckOS : CalendarPopUpCheck
{
    public static readonly Template Template = Window<CalendarPopUpCheckOS>("check.system", "tv.old",
        _ => Texts.Get("check.system.text") + "\n" + Texts.Get("check.system.version"), ("icon.tick", w => w.ButtonContinue()));

    public override bool IsConditionMeet() => !CheckOS.IsOldVersion();
}

public sealed class CalendarPopUpCheckVersion : CalendarPopUpCheck
{
    /// <summary>
    /// Text and buttons both ask CanFetch and have to agree: without a store address the sentence
    /// about fetching and the button that leads there are both left out, and a tick closes the
    /// window.
    /// </summary>
    public static readonly Template Template = Window<CalendarPopUpCheckVersion>("check.version", "present.gift",
        _ => Texts.Get("check.version.text") + (CanFetch ? "\n" + Texts.Get("check.version.fetch") : ""),
        () => CanFetch ? [("icon.cross", w => w.Cancel()), ("icon.up", w => w.GoToUpdatePage())] : [("icon.tick", w => w.Cancel())]);

    private static bool CanFetch => BrowserManager.Has(BrowserManager.STORE_ADDRESS);

    public override bool IsConditionMeet() => UpdateChecker.instance != null && NewUpdateChecker.IsVersionRecentEnough();

    /// <summary>The window stays: who comes back from the page may still want to play.</summary>
    public void GoToUpdatePage()
    {
        SoundManager.instance.playSound("menu_close", 0.8f);
        BrowserManager.Open(BrowserManager.STORE_ADDRESS);
    }

    /// <summary>
    /// The way out of this window, for the cross and the tick alike. GoToUpdatePage does not come
    /// through here, so these flags stay as they are until one of those is pressed.
    /// </summary>
    public void Cancel()
    {
        AndroidBackButton.showingPauseOverlay = inGamePopupDisplayed = false;
        Globals.canPressCOG = true;
        if (UpdateChecker.instance != null) UpdateChecker.instance.showingPopupOnStart = false;
        Hide();
    }
}

/// <summary>A toy that could be had for three weeks, where there is a shop for it.</summary>
public sealed class PlushToyAd : CalendarPopUpCheck
{
    public static readonly DateTime AdStartDate = new(2022, 2, 11), AdEndDate = new(2022, 3, 4);

    /// <summary>
    /// The last day counts too, hence the 1: on 11 February the text gets 22, on 4 March it gets 1.
    /// Outside those days the number means nothing, but then the test keeps the window shut.
    /// </summary>
    public static readonly Template Template = Window<PlushToyAd>("check.toy", "hero.proud",
        _ => Texts.Get("check.toy.text", (AdEndDate - Today).Days + 1),
        ("icon.info", w => BrowserManager.Open(BrowserManager.SHOP_ADDRESS)), ("icon.tick", w => w.ButtonContinue()));

    /// <summary>
    /// Cut to the date, since with the hour left in, the last day would be over just after
    /// midnight.
    /// </summary>
    private static DateTime Today => Outside.Clock.GetLocalNow().Date;

    /// <summary>True is a reason to show it, unlike with all others.</summary>
    public override bool IsConditionMeet() => BrowserManager.Has(BrowserManager.SHOP_ADDRESS) && Today >= AdStartDate && Today <= AdEndDate;
}
