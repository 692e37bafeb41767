namespace Plinder;

public static class PushNotificationHelper
{
    public static void CheckAndReportDayPlayed() { }
}
