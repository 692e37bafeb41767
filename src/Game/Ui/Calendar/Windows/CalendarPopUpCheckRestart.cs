namespace Plinder;

/// <summary>
/// Asks before a saved flag is given up, in place of the day's window. Every answer but the blue button leads back there.
/// </summary>
public sealed class CalendarPopUpCheckRestart : CalendarPopUpCheck
{
    public static readonly Template Template = Window<CalendarPopUpCheckRestart>("restart", "icon.unsaved",
        ("icon.again", w => w.ButtonRestart()), ("icon.flag", w => w.ButtonContinue()));

    public override void pressedCANCEL() => ButtonContinue();

    public void ButtonRestart()
    {
        if (!IsActive()) return;
        currentPopupState = PopUpState.ACCEPTED;
        closedCallback = null;
        pressedRESET();
    }
}
