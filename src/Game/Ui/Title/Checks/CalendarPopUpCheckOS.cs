namespace Plinder;

/// <summary>The title's window for a system that is too old.</summary>
public sealed class CalendarPopUpCheckOS : CalendarPopUpCheck
{
    public static readonly Template Template = Window<CalendarPopUpCheckOS>("check.system", "tv.old",
        _ => Texts.Get("check.system.text") + "\n" + Texts.Get("check.system.version"), ("icon.tick", w => w.ButtonContinue()));

    public override bool IsConditionMeet() => !CheckOS.IsOldVersion();
}
