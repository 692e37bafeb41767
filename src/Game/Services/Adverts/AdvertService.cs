namespace Plinder;

/// <summary>
/// A supplier of adverts. This one, the desktop's, takes every request and never answers. One that does makes its calls
/// between the game's frames, on the game's thread.
/// </summary>
public class AdvertService
{
    public readonly record struct Error(int Code, string Description);

    public Action? InterstitialReady, InterstitialShowSucceeded, InterstitialClicked, InterstitialOpened, InterstitialClosed;
    public Action<Error>? InterstitialLoadFailed, InterstitialShowFailed;

    public Action? RewardedOpened, RewardedClosed;
    /// <summary>With the service's name for the place of the video.</summary>
    public Action<string>? RewardedEarned, RewardedClicked;
    public Action<Error>? RewardedShowFailed;
    public Action<bool>? RewardedAvailabilityChanged;

    public virtual bool IsRewardedAvailable => false;

    public virtual void Initialize(string applicationKey) { }
    public virtual void LoadInterstitial() { }
    public virtual void ShowInterstitial() { }
    public virtual void LoadRewarded() { }
    public virtual void ShowRewarded() { }
}
