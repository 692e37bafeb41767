namespace Plinder;

/// <summary>
/// The week in February 2019 whose days each have a leaderboard at the games service. Off unless a setting says so.
/// </summary>
public static class SpeedrunLeaderboard
{
    public const string prefsLeaderboard = "SpeedrunLeaderboard";
    public const string BUILTIN_LEADERBOARD_REMOTE_STRING = "BUILTIN_LEADERBOARD_ACTIVE";
    public const bool DEFAULT_BUILTIN_LEADERBOARD_VALUE = false;
    public const int MillisecondsASecond = 1000;

    public static bool IS_ENABLED = true;
    public static bool BUILTIN_LEADERBOARD_REMOTE_VALUE;

    public static readonly string[] EVENTS_DAYS = ["190211", "190212", "190213", "190214", "190215", "190216", "190217"];
    /// <summary>What the service calls each day's leaderboard. The local profile knows it by its day.</summary>
    public static readonly string[] ANDROID_DAY_ID = EVENTS_DAYS, IOS_DAY_ID = EVENTS_DAYS;

    public static bool IsEnabled() => IS_ENABLED && BUILTIN_LEADERBOARD_REMOTE_VALUE;

    public static void LoadRemoteValue()
        => BUILTIN_LEADERBOARD_REMOTE_VALUE =
            Outside.Remote.GetBool(BUILTIN_LEADERBOARD_REMOTE_STRING, DEFAULT_BUILTIN_LEADERBOARD_VALUE);

    // ---- the days

    public static int GetDayEventIndex(string dateString) => Array.IndexOf(EVENTS_DAYS, dateString);
    public static bool IsDayEvent(string dateString) => GetDayEventIndex(dateString) >= 0;
    public static string GetLeaderboardID(string dateString) => ANDROID_DAY_ID[GetDayEventIndex(dateString)];
    public static string GetDefaultDateString() => EVENTS_DAYS[0];

    /// <summary>Of the day that is chosen in the calendar.</summary>
    public static bool DoesCurrentDayHaveLeaderboard() => IsEnabled() && IsDayEvent(Globals.DayKey(Globals.lastClickedDay));

    // ---- the service

    public static bool IsSignIn() => GameServices.IsPlayerSignedIn();
    public static void SignIn() => GameServices.GooglePlayServicesUserSignIn();

    /// <summary>The score is in whole seconds.</summary>
    public static void SubmitScore(string dateString, long score)
    {
        SignInIfNeeded();
        if (IsDayEvent(dateString)) GameServices.SubmitScore(GetLeaderboardID(dateString), score * MillisecondsASecond);
    }

    public static void ShowLeaderboard() => ShowLeaderboard(GetDefaultDateString());

    public static void ShowLeaderboard(string dateString)
    {
        SignInIfNeeded();
        if (IsDayEvent(dateString)) GameServices.ShowLeaderboardAllTimePublic(GetLeaderboardID(dateString));
    }

    public static void ProcessAuthentication(bool success)
        => Outside.Log.Line(success ? "Authenticated, checking achievements" : "Failed to authenticate");

    private static void SignInIfNeeded()
    {
        if (IsSignIn()) return;
        Outside.Log.Line("Local user not yet authenticated, authenticating now...");
        SignIn();
    }

    // ---- a debug switch that is saved, but switches nothing

    public static bool IsPrefsActive() => GetLeaderboardPrefs() == (int)Enums.Value.ENABLED;
    public static float GetLeaderboardPrefs() => Outside.Prefs.GetInt(prefsLeaderboard, (int)Enums.Value.DEFAULT);
    public static bool HaveLeaderboardPrefs() => Outside.Prefs.HasKey(prefsLeaderboard);
    public static void SetLeaderboardPrefs(bool activate) => Outside.Prefs.SetInt(prefsLeaderboard, Enums.GetInt(activate));
    public static void DeleteLeaderboardPrefs() => Outside.Prefs.DeleteAndSave(prefsLeaderboard);
}
