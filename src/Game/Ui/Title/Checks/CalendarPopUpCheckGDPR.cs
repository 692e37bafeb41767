/*
 * Holds the title back until GDPR reports consent, which the window's one button records before
 * hiding it. Page links are laid over the blank end of the text.
 */
namespace Plinder;

/// <summary>Asked once, before anything else. It speaks of terms only where there are pages to read them.</summary>
public sealed class CalendarPopUpCheckGDPR : CalendarPopUpCheck
{
    /// <summary>
    /// The two line breaks and the no-break space keep an empty last line for the links.
    /// </summary>
    public static readonly Template Template = Window<CalendarPopUpCheckGDPR>("check.consent", "hero.joy",
        _ => Texts.Get("check.consent.text")
            + (Pages.Length == 0 ? "" : "\n" + Texts.Get("check.consent.agree") + "\n\n\u00a0"),
                ("icon.tick", w => w.ButtonOK()));

    /// <summary>
    /// Static fields initialise in textual order, so Template's text function can read this only
    /// when called later.
    /// </summary>
    private static readonly (string Key, string Address)[] all =
        [("check.consent.privacy", BrowserManager.PRIVACY_ADDRESS), ("check.consent.terms", BrowserManager.TERMS_ADDRESS)];

    private static (string Key, string Address)[] Pages => Array.FindAll(all, page => BrowserManager.Has(page.Address));

    public override bool IsConditionMeet() => GDPR.IsAccepted();

    protected override void Created()
    {
        base.Created();
        var text = Object.Child("text")!;
        // Measured up from the text's lower edge, into that empty line.
        float lastLine = text.LocalPosition.Y - text.Get<Label>()!.Size.Y + 5;
        var pages = Pages;
        // Centred 80 apart: two pages stand at -40 and 40, a single one at 0.
        for (int i = 0; i < pages.Length; i++)
            Object.Add(new SceneObject(pages[i].Key).At(80 * i - 40 * (pages.Length - 1), lastLine)
                .Add(new Link(Texts.Get(pages[i].Key), pages[i].Address)));
    }

    public void ButtonOK()
    {
        GDPR.Accept();
        Hide();
    }
}
