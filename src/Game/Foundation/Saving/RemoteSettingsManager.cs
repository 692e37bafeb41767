namespace Plinder;

/// <summary>
/// Hands the remote settings round. Until they come, and where they say nothing, everybody works with his defaults.
/// </summary>
public static class RemoteSettingsManager
{
    private static readonly Action[] owners =
    [
        Globals.LoadRemoteValue, CheckOS.LoadRemoteValue, SpeedrunLeaderboard.LoadRemoteValue, AnalyticsWrapper.LoadRemoteValue,
        AdsManager.LoadRemoteValue, Prizes.LoadRemoteValue, RewardPowerupData.LoadRemoteValue, GameServices.LoadRemoteValue,
        SettingsButtonUI.LoadRemoteValue, NewUpdateChecker.LoadRemoteValue,
        () => LoadAndStoreRemoteTexture.instance?.LoadTexture()
    ];

    /// <summary>The settings have arrived. One owner's trouble is not the others'.</summary>
    public static void HandleRemoteValues()
    {
        foreach (var owner in owners)
        {
            try { owner(); }
            catch (Exception e) { Outside.Log.Warn($"Remote settings: {e.Message}"); }
        }
    }
}
