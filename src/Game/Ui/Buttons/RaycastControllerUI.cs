namespace Plinder;

/// <summary>The button beside it is deaf while the calendar is open.</summary>
public sealed class RaycastControllerUI : Component
{
    public bool disableOnCalendar;

    protected override void FrameStep() => Get<UiButton>()!.On = !disableOnCalendar || CalendarController.instance == null;
}
