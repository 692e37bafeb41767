/*
 * Looks up advert unit ids for two platforms and two kinds, each through an AdIds that knows its
 * settings key. DEFAULT and TEST are read from the settings at each call, while REMOTE is a copy
 * that stays blank until LoadRemoteValue has run. ChangeAdIDMode stores the mode, asks for both
 * kinds of advert and tells its listeners last.
 */
namespace Plinder;

/// <summary>The ids of the advert units, in three sets. All are settings and blank; no request carries one, and no log.</summary>
public static partial class GameServices
{
    public enum AdIDMode { DEFAULT, TEST, REMOTE }

    public static event Action<AdIDMode>? onChangeAdIdMode;
    public static AdIDMode currentAdIDMode;

    private static readonly AdIds androidInterstitial = new("ANDROID_INTERSTITIAL_ID");
    private static readonly AdIds androidRewarded = new("ANDROID_REWARDED_ID");
    private static readonly AdIds iosInterstitial = new("IOS_INTERSTITIAL_ID"), iosRewarded = new("IOS_REWARDED_ID");

    public static string[] GetAndroidInterstitialAdIDS() => androidInterstitial.All();
    public static string[] GetAndroidRewardedAdIDS() => androidRewarded.All();
    public static string[] GetiOSInterstitialAdIDS() => iosInterstitial.All();
    public static string[] GetiOSRewardedAdIDS() => iosRewarded.All();
    public static string GetModesAndroidInterstitialAdIDS(AdIDMode mode) => androidInterstitial.Of(mode);
    public static string GetModesAndroidRewardedAdIDS(AdIDMode mode) => androidRewarded.Of(mode);
    public static string GetModesiOSInterstitialAdIDS(AdIDMode mode) => iosInterstitial.Of(mode);
    public static string GetModesiOSRewardedAdIDS(AdIDMode mode) => iosRewarded.Of(mode);

    public static void LoadRemoteValue()
    {
        androidInterstitial.LoadRemote();
        androidRewarded.LoadRemote();
        iosInterstitial.LoadRemote();
        iosRewarded.LoadRemote();
    }

    /// <summary>For testers. Both kinds are asked for at once.</summary>
    public static void ChangeAdIDMode(AdIDMode newAdIDMode)
    {
        // The mode is stored before the requests and the event, so whatever they set off already
        // reads the new one.
        currentAdIDMode = newAdIDMode;
        Outside.Log.Line($"ChangeAdIDMode: {newAdIDMode}");
        LoadInterstitialAd();
        // Goes round LoadRewardedAd, whose checks for a loaded video and for the wait could hold
        // the request back.
        ExecuteLoadRewarded();
        onChangeAdIdMode?.Invoke(newAdIDMode);
    }

    /// <summary>Those of one platform and kind: the settings KEY, KEY_TEST and REMOTE_KEY.</summary>
    private sealed class AdIds(string key)
    {
        private string remote = "";

        /// <summary>
        /// The order is that of the enum, so the mode's number is also the index: 0 DEFAULT, 1
        /// TEST, 2 REMOTE.
        /// </summary>
        public string[] All() => Array.ConvertAll(Enum.GetValues<AdIDMode>(), Of);

        public string Of(AdIDMode mode) => mode switch
        {
            AdIDMode.TEST => Outside.Remote.GetString(key + "_TEST", ""),
            AdIDMode.REMOTE => remote,
            _ => Outside.Remote.GetString(key, ""),
        };

        public void LoadRemote()
        {
            // Falls back to the default id: IOS_REWARDED_ID looks for REMOTE_IOS_REWARDED_ID
            // first, then for IOS_REWARDED_ID. Later changes to the settings show only after
            // another call.
            remote = Outside.Remote.GetString("REMOTE_" + key, Of(AdIDMode.DEFAULT));
            Outside.Log.Line($"{key}_REMOTE: {(remote == "" ? "blank" : "set")}");
        }
    }
}
