namespace Plinder;

/// <summary>The switch of the built-in leaderboard. Off until the debug switch turns it on.</summary>
public static class CustomLeaderboard
{
    public const string prefsCustomLeaderboard = "CustomLeaderboard";

    public static bool IS_ENABLED = true;

    /// <summary>The fastest, for those who show him; none while the board is off or empty.</summary>
    public static LeaderboardEntryData? Leader => IsEnabled() ? LeaderboardManager.instance?.GetFirstPosition() : null;

    public static bool IsEnabled() => IS_ENABLED && IsPrefsActive();
    public static bool IsPrefsActive() => GetLeaderboardPrefs() == (int)Enums.Value.ENABLED;
    public static float GetLeaderboardPrefs() => Outside.Prefs.GetInt(prefsCustomLeaderboard, (int)Enums.Value.DEFAULT);
    public static bool HaveLeaderboardPrefs() => Outside.Prefs.HasKey(prefsCustomLeaderboard);
    public static void SetLeaderboardPrefs(bool activate) => Outside.Prefs.SetInt(prefsCustomLeaderboard, Enums.GetInt(activate));
    public static void DeleteLeaderboardPrefs() => Outside.Prefs.DeleteAndSave(prefsCustomLeaderboard);
}
