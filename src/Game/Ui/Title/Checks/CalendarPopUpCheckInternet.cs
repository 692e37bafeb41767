namespace Plinder;

/// <summary>The title's window for a date check that got no answer.</summary>
public sealed class CalendarPopUpCheckInternet : CalendarPopUpCheck
{
    public static readonly Template Template = Window<CalendarPopUpCheckInternet>("check.internet", "ui.cloud.off",
        ("icon.again", w => w.ButtonRetry()), ("icon.tick", w => w.ButtonContinue()));

    public override bool IsConditionMeet() => InternetConnection.currentState != InternetConnection.STATE.NO_INTERNET;
}
