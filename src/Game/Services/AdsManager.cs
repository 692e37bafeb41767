namespace Plinder;

public sealed partial class AdsManager
{
    /// <summary>Deaths between two requests for an advert.</summary>
    public static int REMOTE_AD_RATE = 4;

    public static void LoadRemoteValue()
    {
        REMOTE_AD_RATE = Outside.Remote.GetInt("AD_RATE_ANDROID", 4);
        Outside.Log.Line($"--AdsManager REMOTE_AD_RATE: {REMOTE_AD_RATE}");
    }
}
