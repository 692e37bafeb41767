namespace Plinder;

/// <summary>Runs the clocks by which requests for adverts wait.</summary>
public sealed class AdHelper : Component
{
    protected override void FrameStep()
    {
        GameServices.RefreshInterstitialWaitTime();
        GameServices.RefreshRewardedWaitTime();
    }
}
