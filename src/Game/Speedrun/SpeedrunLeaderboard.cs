namespace Plinder;

public static partial class SpeedrunLeaderboard
{
    public static bool BUILTIN_LEADERBOARD_REMOTE_VALUE;

    public static void LoadRemoteValue() => BUILTIN_LEADERBOARD_REMOTE_VALUE = Outside.Remote.GetBool("BUILTIN_LEADERBOARD_ACTIVE", false);

    /// <summary>The chosen day has a table at the games service. Here there is none.</summary>
    public static bool DoesCurrentDayHaveLeaderboard() => false;
}
