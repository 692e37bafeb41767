namespace Plinder;

/// <summary>Counts the launches; a desktop shows no adverts. It comes with the title, so that the intro still knows the first launch.</summary>
public sealed partial class AdsManager : Component
{
    public const string SESSION_NUMBER = "sessionNumber";
    public static AdsManager? instance;

    /// <summary>Launches before this one.</summary>
    public int currentSession;

    protected override void Created()
    {
        if (instance.Exists())
        {
            Object.Destroy();
            return;
        }
        instance = this;
        currentSession = Outside.Prefs.GetInt(SESSION_NUMBER);
        Outside.Prefs.SetInt(SESSION_NUMBER, currentSession + 1);
        Outside.Prefs.Save();
    }

    /// <summary>Deaths between two requests for an advert.</summary>
    public static int REMOTE_AD_RATE = 4;

    /// <summary>A death is a moment to load an advert.</summary>
    public void EndOfGame() => GameServices.LoadRewardedAd();

    public static void LoadRemoteValue()
    {
        REMOTE_AD_RATE = Outside.Remote.GetInt("AD_RATE_ANDROID", 4);
        Outside.Log.Line($"--AdsManager REMOTE_AD_RATE: {REMOTE_AD_RATE}");
    }
}
