namespace Plinder;

/// <summary>A toy that could be had for three weeks, where there is a shop for it.</summary>
public sealed class PlushToyAd : CalendarPopUpCheck
{
    public static readonly DateTime AdStartDate = new(2022, 2, 11), AdEndDate = new(2022, 3, 4);

    public static readonly Template Template = Window<PlushToyAd>("check.toy", "hero.proud",
        _ => Texts.Get("check.toy.text", (AdEndDate - Today).Days + 1),
        ("icon.info", w => BrowserManager.Open(BrowserManager.SHOP_ADDRESS)), ("icon.tick", w => w.ButtonContinue()));

    private static DateTime Today => Outside.Clock.GetLocalNow().Date;

    /// <summary>True is a reason to show it, unlike with all others.</summary>
    public override bool IsConditionMeet()
        => BrowserManager.Has(BrowserManager.SHOP_ADDRESS) && Today >= AdStartDate && Today <= AdEndDate;
}
