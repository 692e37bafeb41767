namespace Plinder;

public sealed partial class AndroidBackButton : Component
{
    public static bool showingCalendar;
}
