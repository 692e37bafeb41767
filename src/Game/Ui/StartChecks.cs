/*
 * Defines the small windows around the start of a climb, all built on CalendarPopUpCheck. Each has
 * a static Template with its name, picture and buttons, and most override IsConditionMeet to say
 * whether the matter is in order, so that the window is not needed. PlushToyAd turns that answer
 * round, and ExitPopUp does without it, showing itself as soon as it starts. Link is a helper that
 * gives the consent window its tappable words.
 */
namespace Plinder;

// The windows that the title may show before the first climb. None of them keeps anybody from playing.

public sealed class CalendarPopUpCheckInternet : CalendarPopUpCheck
{
    public static readonly Template Template = Window<CalendarPopUpCheckInternet>("check.internet", "ui.cloud.off",
        ("icon.again", w => w.ButtonRetry()), ("icon.play", w => w.ButtonContinue()));

    /// <summary>
    /// Only a definite NO_INTERNET fails; any other state passes.
    /// </summary>
    public override bool IsConditionMeet() => InternetConnection.currentState != InternetConnection.STATE.NO_INTERNET;
}

public sealed class CalendarPopUpCheckDate : CalendarPopUpCheck
{
    public static readonly Template Template = Window<CalendarPopUpCheckDate>("check.date", "date.ask",
        ("icon.again", w => w.ButtonRetry()), ("icon.play", w => w.ButtonContinue()));

    /// <summary>
    /// The date is judged only with a connection; without one the second question is not asked and
    /// the condition is not met.
    /// </summary>
    public override bool IsConditionMeet() => InternetConnection.IsConnected() && DateCheck.IsDevicesDateCorrect();
}

/// <summary>Asked once, before anything else.</summary>
public sealed class CalendarPopUpCheckGDPR : CalendarPopUpCheck
{
    /// <summary>
    /// The breaks and the hard space keep an empty last line in the text, where Created lays the
    /// links.
    /// </summary>
    public static readonly Template Template = Window<CalendarPopUpCheckGDPR>("check.consent", "hero.joy",
        _ => Texts.Get("check.consent.text") + "\n\n\u00a0", ("icon.tick", w => w.ButtonOK()));

    private static readonly (string Key, string Address, int X)[] links =
        [("check.consent.privacy", BrowserManager.PRIVACY_ADDRESS, -40), ("check.consent.terms", BrowserManager.TERMS_ADDRESS, 40)];

    public override bool IsConditionMeet() => GDPR.IsAccepted();

    protected override void Created()
    {
        base.Created();
        // Needs a child named "text" with a Label on it, and fails without one.
        var text = Object.Child("text")!;
        // The middle of the text's last line, counted down from its top. With the top at 40, a
        // height of 60 and lines of 12, that is 40 - 60 + 6 = -14.
        float below = text.LocalPosition.Y - text.Get<Label>()!.Size.Y + textLine / 2;
        foreach (var (key, address, x) in links) Object.Add(new SceneObject(key).At(x, below).Add(new Link(Texts.Get(key), address)));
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
    /// <summary>
    /// The clear plate widens the target for a finger by 6 on each side of the words. The underline
    /// is a plate one pixel high, as wide as the words.
    /// </summary>
    protected override void Created()
    {
        var words = new Label(text, order: Ui.WINDOW + 2) { Colour = SpriteSheets.Shared.Palette['r'] };
        Object.Add(new Plate(words.Size.X + 12, 20, Rgba.White.WithAlpha(0), Ui.WINDOW + 1)).Add(new SceneObject("words").Add(words))
            .Add(new SceneObject("line").At(0, -6).Add(new Plate(words.Size.X, 1, SpriteSheets.Shared.Palette['s'], Ui.WINDOW + 2)));
    }

    protected override void Tapped() => BrowserManager.Open(address);
}

public sealed class CalendarPopUpCheckOS : CalendarPopUpCheck
{
    public static readonly Template Template = Window<CalendarPopUpCheckOS>("check.system", "tv.old",
        _ => Texts.Get("check.system.text") + "\n" + Texts.Get("check.system.version"), ("icon.play", w => w.ButtonContinue()));

    public override bool IsConditionMeet() => !CheckOS.IsOldVersion();
}

public sealed class CalendarPopUpCheckVersion : CalendarPopUpCheck
{
    public static readonly Template Template = Window<CalendarPopUpCheckVersion>("check.version", "present.gift",
        ("icon.cross", w => w.Cancel()), ("icon.up", w => w.GoToUpdatePage()));

    public override bool IsConditionMeet() => UpdateChecker.instance != null && NewUpdateChecker.IsVersionRecentEnough();

    /// <summary>The window stays: who comes back from the page may still want to play.</summary>
    public void GoToUpdatePage()
    {
        SoundManager.instance.playSound("menu_close", 0.8f);
        BrowserManager.Open(BrowserManager.STORE_ADDRESS);
    }

    public void Cancel()
    {
        // These flags are put back before the window hides, so that the back button and the cog
        // are usable again. GoToUpdatePage leaves them alone, as its window stays open.
        AndroidBackButton.showingPauseOverlay = inGamePopupDisplayed = false;
        Globals.canPressCOG = true;
        if (UpdateChecker.instance != null) UpdateChecker.instance.showingPopupOnStart = false;
        Hide();
    }
}

/// <summary>A toy that could be had for three weeks.</summary>
public sealed class PlushToyAd : CalendarPopUpCheck
{
    public static readonly DateTime AdStartDate = new(2022, 2, 11), AdEndDate = new(2022, 3, 4);

    /// <summary>
    /// The days left include today, hence the 1 added: the text gets 22 on the first day and 1 on
    /// the last.
    /// </summary>
    public static readonly Template Template = Window<PlushToyAd>("check.toy", "hero.proud",
        _ => Texts.Get("check.toy.text", (AdEndDate - Today).Days + 1),
        ("icon.info", w => BrowserManager.Open(BrowserManager.SHOP_ADDRESS)), ("icon.play", w => w.ButtonContinue()));

    /// <summary>
    /// Only the date, without the hour. The end date stands for midnight, so with the hour kept the
    /// last day would drop out.
    /// </summary>
    private static DateTime Today => Outside.Clock.GetLocalNow().Date;

    /// <summary>True is a reason to show it, unlike with all others.</summary>
    public override bool IsConditionMeet() => Today >= AdStartDate && Today <= AdEndDate;
}

/// <summary>The back key before the climb. The world waits for the answer.</summary>
public sealed class ExitPopUp : CalendarPopUpCheck
{
    public static readonly Template Template = Window<ExitPopUp>("exit", "hero.proud", ("icon.cross", _ => Outside.Quit()), ("icon.play", w => w.ButtonContinue()));

    protected override void Started()
    {
        // Held under this window's own name, and let go in Destroyed, so that the world moves
        // again however the window goes. Without that it would stay still.
        Clock.Hold(this);
        Show();
    }

    protected override void Destroyed() => Clock.LetGo(this);
}
