/*
 * Subscribes to the advert service and asks it for an interstitial and a rewarded video.
 * InitializeAds starts both kinds; each subscribes once and sends its first request, and the
 * service's events then report back. An AdBackOff for each kind spaces the requests: a request
 * activates it and a loaded advert resets it. Whether an interstitial is ready is a flag kept
 * here, while for a rewarded video the service is asked each time. The code that shows adverts
 * shares these flags and calls the Attempt and Load methods to fill the gap afterwards.
 */
namespace Plinder;

/// <summary>
/// Keeps an advert of each kind loaded: an interstitial and a rewarded video. Nothing in the game shows one, and no play
/// waits for one.
/// </summary>
public static partial class GameServices
{
    /// <summary>A setting: by which key the advert service knows this game.</summary>
    public const string ADS_APP_KEY = "ADS_APP_KEY";
    public const string DEFAULT_NO_INTERNET_ERROR_MESSAGE = "The Internet connection appears to be offline.";
    private const string usualAppKey = "5d07ac3e";

    /// <summary>
    /// Compared letter for letter, so a text that differs by a full stop passes through
    /// untranslated.
    /// </summary>
    private static readonly string[] possibleNoInternetErrorMessages =
    [
        "A conexão à Internet talvez esteja inativa.",
        "La conexión a Internet parece estar desactivada.",
        "La connexion Internet semble interrompue.",
        "Es besteht anscheinend keine Verbindung zum Internet.",
        "Вероятно, соединение с Интернетом прервано.",
    ];

    /// <summary>
    /// Switches only the lines that go through DebugLogAds; the events for the statistics are sent
    /// either way.
    /// </summary>
    public static bool ADS_DEBUG_ENABLE = true;
    private static bool areInterstitialAdsInitialized, areRewardedAdsInitialized, isInterstitialAdReady;
    /// <summary>
    /// One for each kind, so that a wait for interstitials does not hold back a video.
    /// </summary>
    private static readonly AdBackOff interstitialWait = new(), rewardedWait = new();

    public static void InitializeAds()
    {
        DebugLogAds("Adverts start");
        // The service gets its key before the calls below subscribe to it and send the first
        // requests.
        Outside.Adverts.Initialize(Outside.Remote.GetString(ADS_APP_KEY, usualAppKey));
        SetInterstitialNotLoaded();
        InitializeInterstitialAds();
        InitializeRewardedAds();
    }

    public static bool IsAdDisplayed() => false;

    public static void DebugLogAds(string str)
    {
        if (ADS_DEBUG_ENABLE) Outside.Log.Line(str);
    }

    /// <summary>So that one cause is counted as one, whatever the device speaks.</summary>
    public static string TranslateNoInternetErrorMessage(string errorMessage)
        => possibleNoInternetErrorMessages.Contains(errorMessage) ? DEFAULT_NO_INTERNET_ERROR_MESSAGE : errorMessage;

    // ---- interstitials

    public static bool IsInterstitialReady() => isInterstitialAdReady;
    public static void SetInterstitialLoaded() => isInterstitialAdReady = true;
    public static void SetInterstitialNotLoaded() => isInterstitialAdReady = false;
    /// <summary>
    /// Both must hold: nothing is loaded, and the wait since the last request lets another one go.
    /// </summary>
    public static bool ShouldLoadNewInterstitial() => !isInterstitialAdReady && interstitialWait.AllowsRequest;
    public static void ActivateInterstitialWaitTime() => interstitialWait.Activate();
    public static void ResetInterstitialWaitTime() => interstitialWait.Reset();
    public static void RefreshInterstitialWaitTime() => interstitialWait.Refresh(Scene.Current.Clock.Delta);

    public static void InitializeInterstitialAds()
    {
        // Subscribing twice would run each handler twice and count each event double.
        if (areInterstitialAdsInitialized) return;
        areInterstitialAdsInitialized = true;
        DebugLogAds("---Interstitial INIT");
        var service = Outside.Adverts;
        service.InterstitialReady += InterstitialAdReadyEvent;
        service.InterstitialLoadFailed += InterstitialAdLoadFailedEvent;
        service.InterstitialShowSucceeded += InterstitialAdShowSucceededEvent;
        service.InterstitialShowFailed += InterstitialAdShowFailedEvent;
        service.InterstitialClicked += InterstitialAdClickedEvent;
        service.InterstitialOpened += InterstitialAdOpenedEvent;
        service.InterstitialClosed += InterstitialAdClosedEvent;
        LoadInterstitialAd();
    }

    public static void AttemptLoadInterstitialAd()
    {
        if (!areInterstitialAdsInitialized)
        {
            DebugLogAds("Interstitial Ads NOT INITIALIZED! Initializing...");
            // This sends a first request itself. The check below then sees the wait which that
            // request began, and that wait decides whether a second one follows.
            InitializeInterstitialAds();
        }
        DebugLogAds("Interstitial Ad Attempt Loading");
        // Asked once and kept, so the line in the log and the decision cannot differ.
        bool should = ShouldLoadNewInterstitial();
        DebugLogAds($"Interstitial Ad; IsInterstitialAdReady: {isInterstitialAdReady}");
        DebugLogAds($"Interstitial Ad; shouldLoadNewInterstitial: {should}");
        if (should) LoadInterstitialAd();
    }

    /// <summary>Whatever is loaded, and however short the last request is ago.</summary>
    public static void LoadInterstitialAd()
    {
        DebugLogAds("-Interstitial Ad LOAD");
        // The wait and the flag are set before the service is asked. Were they set after, an
        // answer that came within the call would have its reset wait and its ready flag
        // overwritten.
        ActivateInterstitialWaitTime();
        SetInterstitialNotLoaded();
        ExecuteLoadInterstitial();
        AnalyticsWrapper.TrackEvent("interstitial_request_load");
    }

    private static void ExecuteLoadInterstitial()
    {
        DebugLogAds("--- ExecuteLoadInterstitial");
        Outside.Adverts.LoadInterstitial();
    }

    private static void InterstitialAdReadyEvent()
    {
        // From here ShouldLoadNewInterstitial refuses until the advert is shown, fails, or is
        // replaced by LoadInterstitialAd.
        SetInterstitialLoaded();
        ResetInterstitialWaitTime();
        DebugLogAds("Interstitial EVENT: ready");
        AnalyticsWrapper.TrackEvent("interstitial_loaded");
    }

    private static void InterstitialAdLoadFailedEvent(AdvertService.Error error)
    {
        // The wait is left running, so a failure does not lead straight to the next request.
        // Nothing is asked for here; that is left to a later AttemptLoadInterstitialAd.
        SetInterstitialNotLoaded();
        DebugLogAds($"Interstitial EVENT: load failed, {error}");
        // The log line above keeps the service's own words, while the statistics get the common
        // text for a lost connection.
        AnalyticsWrapper.TrackEventWithMessage("interstitial_failed_to_load", TranslateNoInternetErrorMessage(error.Description));
    }

    // ---- rewarded videos

    public static void ActivateRewardedWaitTime() => rewardedWait.Activate();
    public static void ResetRewardedWaitTime() => rewardedWait.Reset();
    public static void RefreshRewardedWaitTime() => rewardedWait.Refresh(Scene.Current.Clock.Delta);

    public static bool IsRewardedReady()
    {
        bool ready = Outside.Adverts.IsRewardedAvailable;
        DebugLogAds(ready ? "--- IsRewardedReady: True" : "--- IsRewardedReady: False");
        return ready;
    }

    public static bool ShouldLoadNewRewarded()
    {
        // A video that is there rules out a request whatever the wait says; only without one does
        // the wait decide.
        if (!IsRewardedReady()) return rewardedWait.AllowsRequest;
        DebugLogAds("Rewarded Ads ALREADY AVAILABLE! Aborting...");
        return false;
    }

    public static void InitializeRewardedAds()
    {
        if (areRewardedAdsInitialized) return;
        // Set before LoadRewardedAd is called at the end. That method initializes when the flag is
        // false, so the two would otherwise call each other without end.
        areRewardedAdsInitialized = true;
        DebugLogAds("---Rewarded INIT");
        var service = Outside.Adverts;
        service.RewardedOpened += RewardedVideoAdOpenedEvent;
        service.RewardedClosed += RewardedVideoAdClosedEvent;
        service.RewardedEarned += RewardedVideoAdRewardedEvent;
        service.RewardedShowFailed += RewardedVideoAdShowFailedEvent;
        service.RewardedClicked += RewardedVideoAdClickedEvent;
        service.RewardedAvailabilityChanged += RewardedVideoAvailabilityChangedEvent;
        LoadRewardedAd();
    }

    public static void LoadRewardedAd()
    {
        if (!areRewardedAdsInitialized)
        {
            DebugLogAds("Rewarded Ads NOT INITIALIZED! Initializing...");
            InitializeRewardedAds();
        }
        // After an initialization just above, the first request is already out, and this check
        // decides about another.
        if (!ShouldLoadNewRewarded()) return;
        DebugLogAds("-Rewarded Ad LOAD");
        // Begun before the request, so that a video reported at once can still reset it.
        ActivateRewardedWaitTime();
        ExecuteLoadRewarded();
        AnalyticsWrapper.TrackEvent("rewarded_request_load");
    }

    private static void ExecuteLoadRewarded()
    {
        DebugLogAds("--- ExecuteLoadRewarded");
        Outside.Adverts.LoadRewarded();
    }

    private static void RewardedVideoAvailabilityChangedEvent(bool available)
    {
        DebugLogAds($"Rewarded EVENT: available {available}");
        if (!available)
        {
            rewardedLoadingTimeoutTween?.Kill();        // a video that has begun is available no more
            return;
        }
        // Only a video that has become available ends the wait; the news that one is gone leaves
        // it as it was.
        ResetRewardedWaitTime();
        AnalyticsWrapper.TrackEvent("rewarded_loaded");
    }
}
