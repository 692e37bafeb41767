namespace Plinder;

/// <summary>The leaderboard on this machine. Off until the debug switch turns it on.</summary>
public static partial class CustomLeaderboard
{
    public static bool IsEnabled() => Outside.Prefs.GetInt("CustomLeaderboard", (int)Enums.Value.DEFAULT) == (int)Enums.Value.ENABLED;
}
