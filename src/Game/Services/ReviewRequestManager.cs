namespace Plinder;

/// <summary>
/// Counts finished days, and notes when it is time to ask for a review: the first, the fourth, and after most of a year.
/// </summary>
public static class ReviewRequestManager
{
    private const string completed = "rrm_completedcount", required = "rrm_reqdays";

    /// <summary>A desktop has no store that would ask.</summary>
    public static bool reviewRequestAvail;

    public static void dayCompleted()
    {
        int days = Outside.Prefs.GetInt(completed) + 1, enough = Outside.Prefs.GetInt(required);
        Outside.Prefs.SetInt(completed, days);
        if (days <= enough) return;
        reviewRequestAvail = true;
        Outside.Prefs.SetInt(required, enough <= 0 ? 3 : 362);
    }

    public static void requestReview()
    {
        reviewRequestAvail = false;
        GameServices.requestInAppReview();
    }

    public static void resetData()
    {
        Outside.Prefs.SetInt(completed, 0);
        Outside.Prefs.SetInt(required, 0);
    }
}
