namespace Plinder;

/// <summary>Counts finished days. There is no store to send a review to.</summary>
public static class ReviewRequestManager
{
    public static void DayCompleted() => Outside.Prefs.SetInt("daysCompleted", Outside.Prefs.GetInt("daysCompleted") + 1);
}
