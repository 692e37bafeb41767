/*
 * Runs one attempt to show an advert from the curtain's coming to its going. An attempt starts the
 * curtain and, two seconds later, a check either asks the service to show the advert or takes the
 * way for a failure. Events of the service, a timeout or the close button then lead to
 * ExitInterstitialAd or ExitRewardedAd, and both end in HideIntermissionScreen, which stops the
 * pending calls. A rewarded attempt also keeps a callback and three flags, since its reward and
 * its closing are reported apart. This state is static, so it serves one attempt at a time.
 */
namespace Plinder;

/// <summary>
/// Shows an advert: the curtain comes, the service is asked, the curtain goes. All waits take real time. No part of the game
/// begins this.
/// </summary>
public static partial class GameServices
{
    /// <summary>What a video is watched for.</summary>
    public enum REWARDED_PLACEMENT { NONE, UNLOCK_DAY, CHECKPOINT_CHEST, POWERUP_BOX }

    /// <summary>From the start of an attempt to the look whether an advert is there.</summary>
    public const float INTERMISSION_SCREEN_IN_TIME = 2;
    public const float INTERSTITIAL_AD_SHOW_TIMEOUT = 10, REWARDED_AD_SHOW_TIMEOUT = 20;
    public const float LOAD_ADS_DELAY_TIME = 1;

    /// <summary>An attempt takes the screen, and gives it back.</summary>
    public static event Action? onIntermissionStartEvent, onIntermissionEndEvent;
    public static bool isIntermissionScreenOpen;
    public static bool lastInterstitialClick, lastRewardedClick;

    /// <summary>What the video that runs has reported so far: opened, its reward, closed.</summary>
    public static bool canRewardedExit, isRewardedCompleted, isClosedEventFinish;
    /// <summary>
    /// Kept from the attempt, because the event that a video has opened does not say what it is
    /// for.
    /// </summary>
    private static REWARDED_PLACEMENT lastRewardedPlacement;
    private static Action<bool>? onRewardedEnd;
    private static Tween? pendingCheck, interstitialLoadingTimeoutTween, rewardedLoadingTimeoutTween;

    /// <summary>
    /// Null unless the curtain exists, so an attempt runs its course without one too.
    /// </summary>
    private static AdTransitionDisplay? Curtain => AdTransitionDisplay.instance.Exists() ? AdTransitionDisplay.instance : null;

    private static Tween Later(float seconds, Action call) => Scene.Current.Tweens.After(null, seconds, call);

    /// <summary>
    /// Keeps one call pending in each field. A second attempt 1.5 seconds after the first moves the
    /// check to 3.5 seconds, and it runs once.
    /// </summary>
    private static void Replace(ref Tween? pending, float seconds, Action call)
    {
        pending?.Kill();
        pending = Later(seconds, call);
    }

    public static void ShowIntermissionScreen()
    {
        onIntermissionStartEvent?.Invoke();
        // Set after the start event, as it is cleared after the end event: listeners still see the
        // old value in both.
        isIntermissionScreenOpen = true;
        DebugLogAds(">>> SHOW INTERMISSIONS SCREEN");
        // Without a curtain the pause on losing focus stays as it is. HideIntermissionScreen turns
        // it on in either case.
        if (Curtain is not { } curtain) return;
        curtain.startTransition(hideIn: true);
        AndroidBackButton.pauseOnFocus = false;
    }

    public static void HideIntermissionScreen()
    {
        // An attempt that has ended neither shows an advert over the climb nor ends a second time.
        pendingCheck?.Kill();
        interstitialLoadingTimeoutTween?.Kill();
        rewardedLoadingTimeoutTween?.Kill();

        AndroidBackButton.pauseOnFocus = true;
        onIntermissionEndEvent?.Invoke();
        isIntermissionScreenOpen = false;
        DebugLogAds("<<< HIDE INTERMISSIONS SCREEN");
        Curtain?.endTransition(_shouldResumeTimer: true);
    }

    // ---- an interstitial

    public static void AttemptShowInterstitialAd()
    {
        DebugLogAds("ATTEMPT SHOW Interstitial Ad");
        DebugLogAds($"isInterstitialReady: {isInterstitialAdReady}");
        ShowIntermissionScreen();
        Replace(ref pendingCheck, INTERMISSION_SCREEN_IN_TIME, CheckInterstitialAd);
    }

    private static void CheckInterstitialAd()
    {
        DebugLogAds($"-isInterstitialReady: {isInterstitialAdReady}");
        if (isInterstitialAdReady) ShowInterstitialAd();
        else FailedInterstitialAd();
    }

    private static void ShowInterstitialAd()
    {
        DebugLogAds("--Interstitial Ad ACTUAL SHOW");
        lastInterstitialClick = false;
        // Begun before the service is asked, so that an answer within the call finds the timeout
        // and stops it. Begun after, it would run on and end a later attempt.
        Replace(ref interstitialLoadingTimeoutTween, INTERSTITIAL_AD_SHOW_TIMEOUT, TimeoutInterstitialAd);
        Outside.Adverts.ShowInterstitial();
    }

    private static void FailedInterstitialAd()
    {
        DebugLogAds("Interstitial EVENT: AD NOT LOADED");
        AnalyticsWrapper.TrackEventWithMessage("interstitial_failed_to_load", "INTERSTITIAL NOT LOADED");
        // No advert was asked for, so no event will come; the attempt has to be ended here.
        ExitInterstitialAd();
    }

    private static void TimeoutInterstitialAd()
    {
        DebugLogAds("TIMEOUT Interstitial Ad");
        AttemptLoadInterstitialAd();
        ExitInterstitialAd();
        AnalyticsWrapper.TrackEvent("interstitial_timeout");
    }

    public static void ExitInterstitialAd()
    {
        DebugLogAds("EXIT Interstitial Ad");
        HideIntermissionScreen();
    }

    private static void InterstitialAdShowSucceededEvent()
    {
        DebugLogAds("Interstitial EVENT: shown");
        SetInterstitialNotLoaded();     // it is spent, and no other is loaded while one counts as ready
        AnalyticsWrapper.TrackEvent("interstitial_shown");
        // Not kept in a field, so the exit on the next line, which stops the pending calls, leaves
        // this one alone.
        Later(LOAD_ADS_DELAY_TIME, AttemptLoadInterstitialAd);
        ExitInterstitialAd();
    }

    private static void InterstitialAdShowFailedEvent(AdvertService.Error error)
    {
        DebugLogAds($"Interstitial EVENT: show failed, {error}");
        // An advert that could not be shown counts as gone, which lets the next
        // AttemptLoadInterstitialAd ask for another.
        SetInterstitialNotLoaded();
        ExitInterstitialAd();
        AnalyticsWrapper.TrackEvent("interstitial_show_failed");
    }

    private static void InterstitialAdClickedEvent()
    {
        DebugLogAds("Interstitial EVENT: clicked");
        AnalyticsWrapper.TrackEvent("interstitial_clicked");
        lastInterstitialClick = true;
    }

    private static void InterstitialAdOpenedEvent() => DebugLogAds("Interstitial EVENT: opened");
    private static void InterstitialAdClosedEvent() => DebugLogAds("Interstitial EVENT: closed");

    // ---- a rewarded video

    /// <summary>
    /// The callback hears whether it was watched. Where no video opens, the curtain waits for its close button.
    /// </summary>
    public static void AttemptShowRewardedAd(REWARDED_PLACEMENT rewardedPlacement, Action<bool>? callback)
    {
        lastRewardedPlacement = rewardedPlacement;
        // A null callback keeps one that is still waiting from before.
        onRewardedEnd = callback ?? onRewardedEnd;
        Curtain?.startTransition(hideIn: false);
        Replace(ref pendingCheck, INTERMISSION_SCREEN_IN_TIME, CheckRewardedAd);
    }

    private static void CheckRewardedAd()
    {
        bool ready = IsRewardedReady();
        DebugLogAds($"-IsRewardedAdReady: {ready}");
        if (ready) ShowRewardedAd();
        else FailedRewardedAd();
    }

    private static void ShowRewardedAd()
    {
        // Turned on again by HideIntermissionScreen, or by IcentivizedAdListener when the video's
        // end is handled there.
        AndroidBackButton.pauseOnFocus = false;
        DebugLogAds("--- Rewarded Ad SHOW");
        lastRewardedClick = false;
        Replace(ref rewardedLoadingTimeoutTween, REWARDED_AD_SHOW_TIMEOUT, TimeoutRewardedAd);
        Outside.Adverts.ShowRewarded();
    }

    private static void FailedRewardedAd()
    {
        DebugLogAds("Rewarded EVENT: AD NOT LOADED");
        AnalyticsWrapper.TrackEventWithMessage("rewarded_failed_to_load", "REWARDED NOT LOADED");
        // Until a video has opened, canRewardedExit is false and this call stops at the guard.
        // Curtain and callback then wait for the close button, which forces the exit.
        ExitRewardedAd(completed: false, forceExit: false);
    }

    private static void TimeoutRewardedAd()
    {
        DebugLogAds("TIMEOUT Rewarded Ad");
        // Asks for another video without the usual checks. The attempt itself is not ended here.
        ExecuteLoadRewarded();
        AnalyticsWrapper.TrackEvent("rewarded_timeout");
    }

    public static void ExitRewardedAd(bool completed, bool forceExit)
    {
        // Lets an exit pass when a video has opened or when it is forced. A refused call changes
        // nothing, and the callback is kept.
        if (!canRewardedExit && !forceExit)
        {
            DebugLogAds("canRewardedExit flag is set to FALSE, aborting ExitRewardedAd call...");
            return;
        }
        DebugLogAds($"-Rewarded Ad EXIT !START, completed: {completed}");
        Curtain?.action = completed ? AdTransitionDisplay.ACTION.VIDEO_WATCHED : AdTransitionDisplay.ACTION.VIDE_NOT_WATCHED;
        var ended = onRewardedEnd;
        // Emptied before the call, so that a callback which leads back here is not run a second
        // time.
        onRewardedEnd = null;
        ended?.Invoke(completed);
        HideIntermissionScreen();
        DebugLogAds("-Rewarded Ad EXIT !END");
        // Cleared for the next video. A reward left standing would let the next one count as
        // watched as soon as it closed.
        canRewardedExit = isRewardedCompleted = isClosedEventFinish = false;
    }

    private static void RewardedVideoAdOpenedEvent()
    {
        DebugLogAds("Rewarded EVENT: opened");
        // From now on a failed show may end the attempt by itself.
        canRewardedExit = true;
        AnalyticsWrapper.TrackRewardedVideoShown(lastRewardedPlacement.ToString());
        // Waits in no field, so leaving the attempt within that second does not cancel the new
        // request.
        Later(LOAD_ADS_DELAY_TIME, LoadRewardedAd);
    }

    // Reward and end come in either order; the later one leads out.
    private static void RewardedVideoAdRewardedEvent(string placement)
    {
        DebugLogAds($"Rewarded EVENT: rewarded, {placement}");
        AnalyticsWrapper.TrackEvent("rewarded_received_reward");
        isRewardedCompleted = true;
        if (isClosedEventFinish) ExitRewardedAd(completed: true, forceExit: false);
    }

    private static void RewardedVideoAdClosedEvent()
    {
        DebugLogAds("Rewarded EVENT: closed");
        AnalyticsWrapper.TrackEvent("rewarded_closed");
        isClosedEventFinish = true;
        // Closed without a reward, the attempt stays open, as the reward may still be on its way.
        // The close button ends it otherwise, and reports the video as watched.
        if (isRewardedCompleted) ExitRewardedAd(completed: true, forceExit: false);
    }

    private static void RewardedVideoAdShowFailedEvent(AdvertService.Error error)
    {
        DebugLogAds($"Rewarded EVENT: show failed, {error}");
        // Before the video has opened, the guard in ExitRewardedAd refuses this, and the curtain
        // stays for its close button.
        ExitRewardedAd(completed: false, forceExit: false);
        AnalyticsWrapper.TrackEventWithMessage("rewarded_failed_to_play", error.Description);
    }

    private static void RewardedVideoAdClickedEvent(string placement)
    {
        DebugLogAds($"Rewarded EVENT: clicked, {placement}");
        AnalyticsWrapper.TrackEvent("rewarded_clicked");
        lastRewardedClick = true;
    }
}
