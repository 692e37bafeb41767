namespace Plinder;

/// <summary>The title's window for a clock that shows another day than the web's.</summary>
public sealed class CalendarPopUpCheckDate : CalendarPopUpCheck
{
    public static readonly Template Template = Window<CalendarPopUpCheckDate>("check.date", "date.ask",
        ("icon.again", w => w.ButtonRetry()), ("icon.tick", w => w.ButtonContinue()));

    public override bool IsConditionMeet() => InternetConnection.IsConnected() && DateCheck.IsDevicesDateCorrect();
}
