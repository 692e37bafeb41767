using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace Plinder;

/// <summary>
/// Counts the launches, and reads the document that says when interstitials would be shown; none ever is. It comes with
/// the title, so that the intro still knows the first launch.
/// </summary>
public sealed class AdsManager : Component
{
    public enum AdsMode { TimeBased, GameBased }
    public enum AdsDisplayMode { OnRestart, OnEndScreen }

    public const string SESSION_NUMBER = "sessionNumber";
    /// <summary>A setting: where the document lies. Blank asks nobody.</summary>
    public const string ADS_CONFIG_ADDRESS = "ADS_CONFIG_ADDRESS";
    public const string ANDROID_AD_RATE_STR = "AD_RATE_ANDROID";
    public const int DEFAULT_AD_RATE = 4;

    public static AdsManager? instance;
    /// <summary>Deaths between two adverts.</summary>
    public static int REMOTE_AD_RATE = DEFAULT_AD_RATE;

    /// <summary>Launches before this one.</summary>
    public int currentSession;
    public AdsMode mode = AdsMode.GameBased;
    public AdsDisplayMode displayMode = AdsDisplayMode.OnEndScreen;
    public bool isEnabled = true;
    public int frequency = 4, startThreshold = 2;
    public float delayBeforeDisplayingAd;
    public string platformFilter = "android";

    /// <summary>The time as the makers' documents count it: seconds since eight in the morning of 1 January 1970.</summary>
    public static int Timestamp => (int)(Outside.Clock.GetUtcNow().AddHours(-8).ToUnixTimeSeconds());

    public static string GetRemoveAdRateString() => ANDROID_AD_RATE_STR;

    public static void LoadRemoteValue()
    {
        REMOTE_AD_RATE = Outside.Remote.GetInt(ANDROID_AD_RATE_STR, DEFAULT_AD_RATE);
        Outside.Log.Line($"--AdsManager REMOTE_AD_RATE: {REMOTE_AD_RATE}");
    }

    protected override void Created()
    {
        if (instance.Exists())
        {
            Object.Destroy();
            return;
        }
        Init();
        instance = this;
    }

    private void Init()
    {
        currentSession = Outside.Prefs.GetInt(SESSION_NUMBER);
        Outside.Prefs.SetInt(SESSION_NUMBER, currentSession + 1);
        Outside.Prefs.Save();
        var adsConfigURL = Outside.Remote.GetString(ADS_CONFIG_ADDRESS, "");
        if (adsConfigURL == "") return;
        // The time keeps caches from answering.
        StartRoutine(
            WaitForXMLFileRequest(Downloads.Text($"{adsConfigURL}{(adsConfigURL.Contains('?') ? '&' : '?')}t={Timestamp}")));
    }

    /// <summary>A death is a moment to load adverts.</summary>
    public void EndOfGame()
    {
        GameServices.AttemptLoadInterstitialAd();
        GameServices.LoadRewardedAd();
    }

    // ---- the document

    public IEnumerator<Wait> WaitForXMLFileRequest(Task<string> request) => Downloads.ReadWhenValid(request, SetAdsParameters);

    /// <summary>What stands before a mistake holds; frequency and start are chosen only from a whole document.</summary>
    public void SetAdsParameters(string data)
    {
        SortedList<int, int> starts = [], frequencies = [];
        try
        {
            var ads = Downloads.ParseXml(data).Descendants("ads").FirstOrDefault() ?? throw new XmlException();
            foreach (var entry in ads.Elements("config").Where(Applies).Elements()) Apply(entry, starts, frequencies);
            frequency = OfThisSession(frequencies, frequency);
            startThreshold = OfThisSession(starts, startThreshold);
        }
        catch (Exception e) when (e is XmlException or FormatException or OverflowException or ArgumentException)
        {
            Scene.Log.Line("Exception parsing admob_config.xml");
        }
    }

    private bool Applies(XElement config) => config.Attribute("platform") is not { } platform || platform.Value == platformFilter;

    private void Apply(XElement entry, SortedList<int, int> starts, SortedList<int, int> frequencies)
    {
        switch (entry.Name.LocalName)
        {
            case "mode":
                mode = entry.Value == "time" ? AdsMode.TimeBased : AdsMode.GameBased;
                break;
            case "display":
                displayMode = entry.Value == "onRestart" ? AdsDisplayMode.OnRestart : AdsDisplayMode.OnEndScreen;
                if (entry.Attribute("delay") is { } delay)
                    delayBeforeDisplayingAd = float.Parse(delay.Value, CultureInfo.InvariantCulture);
                break;
            case "enabled":
                isEnabled = entry.Value == "true";
                break;
            case "start":
                starts.Add((int?)entry.Attribute("session") ?? 0, (int)entry);
                break;
            case "frequency":
                frequencies.Add((int?)entry.Attribute("session") ?? 0, (int)entry);
                break;
        }
    }

    /// <summary>Each entry holds from its launch on.</summary>
    private int OfThisSession(SortedList<int, int> table, int otherwise)
        => table.Where(entry => entry.Key <= currentSession).Select(entry => entry.Value).LastOrDefault(otherwise);
}
