namespace Plinder;

/// <summary>Whether the notification box and its chunk show. Nobody can subscribe on a desktop, so they always do.</summary>
public static class ComingSoonHelper
{
    public static readonly DateTime UPDATE_DATE = Globals.UPDATE18_DATE;

    public static bool ShouldDisplayComingSoonChunk() => true;
    public static bool ShouldComingSoonBoxBeTurnedOn() => !PushNotificationHelper.IsSubscribedToPushNotification();
    public static bool ShouldAlwaysDisplayComingSoonBanner() => true;
    public static bool IsDateBeforeUpdateDay(DateTime date) => date.Date < UPDATE_DATE.Date;
}
