namespace Plinder;

/// <summary>
/// The cross on the curtain. It ends any attempt, and counts as a video watched: no reward fails for want of one.
/// </summary>
public sealed class CloseIntermissionScreen : Component
{
    public void ToggleActive(bool activate) => Object.Active = activate;

    public static void Close()
    {
        bool completed = GameServices.isRewardedCompleted;
        GameServices.ExitRewardedAd(completed: true, forceExit: true);
        if (!completed) GameServices.ExitInterstitialAd();
    }
}
