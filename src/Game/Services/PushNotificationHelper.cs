namespace Plinder;

/// <summary>Messages to a sleeping phone. No service stands behind it here, so nobody can subscribe.</summary>
public static class PushNotificationHelper
{
    public enum REWARD_TYPE { NONE, REGULAR_CHARACTER, SPECIAL_CHARACTER }

    /// <summary>What the notification that started the game has brought along.</summary>
    public static REWARD_TYPE displayRewardType;

    public static void CheckAndReportDayPlayed() { }
    public static void PromptForNotifications() { }
    public static void RemoveSubscription() { }
    public static void PushPromptResponse(bool accepted) { }
    public static void PauseInAppMessages(bool shouldPause) { }
    public static void SendDataTag(string key, string val) { }
    public static void RemovePopUpTrigger() { }
    public static void TestScheduleNotification() { }
    public static void CancelScheduleNotifications() { }

    public static bool IsPushServiceEnabled() => true;
    public static bool IsSubscribedToPushNotification() => false;
    public static string GetUserId() => "";
}
