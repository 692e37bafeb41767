namespace Plinder;

/// <summary>Messages to a sleeping phone. No service stands behind it here, so nobody can subscribe.</summary>
public static class PushNotificationHelper
{
    public enum RewardType { NONE, REGULAR_CHARACTER, SPECIAL_CHARACTER }

    /// <summary>What the notification that started the game has brought along.</summary>
    public static RewardType displayRewardType;

    public static void CheckAndReportDayPlayed() { }
    public static void PromptForNotifications() { }
    public static void RemoveSubscription() { }
    public static bool IsSubscribedToPushNotification() => false;
}
