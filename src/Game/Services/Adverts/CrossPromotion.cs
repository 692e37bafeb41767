/*
 * Counts the launches in the stored preferences, reads a list of games from XML and settles on one
 * of them. Created raises the launch number; WaitForXMLFileRequest passes the downloaded text to
 * LoadCrossPromotionParameters, which fills units and then calls SelectCurrentSlot. On a launch
 * that is due, Roll moves a stored counter on and turns it into an index into units, so the list
 * has to be filled before the choice. PopupController draws the image of popupAd.
 */
using System.Xml;

namespace Plinder;

/// <summary>
/// Chooses one of the makers' other games to recommend, another at each launch. No scene holds it, and nobody asks for its list.
/// </summary>
public sealed class CrossPromotion : Component
{
    private const string sessionKey = "crossPromotionSessionNumber";
    private const string lastTimeKey = "crossPromotionLastSessionTime", counterKey = "crossPromotionRollingCounter";
    private const string packages = "com.halvern.";
    /// <summary>Each game costs a request, and the list comes from outside.</summary>
    public const int MostUnits = 16;

    public static CrossPromotion? instance;

    public string gameIdentifier = "plinder";
    /// <summary>A game is recommended at every so manieth launch, from the threshold on.</summary>
    public int frequency = 1, startSessionThreshold = 1;
    /// <summary>After so many hours the round begins again with the first game.</summary>
    public int resetPeriod = 24;
    public int currentSlotId = -1;
    public int currentSession, rollingCounter;
    public bool crossPromotionCurrentlyDisplayed;
    public readonly List<AdUnit> units = [];
    /// <summary>The chosen game.</summary>
    public AdUnit? popupAd;
    private bool crossPromotionDisplayed;

    protected override void Created()
    {
        if (instance.Exists())
        {
            // A second copy goes before it touches the preferences, so one launch is not counted
            // twice.
            Object.Destroy();
            return;
        }
        // This launch keeps the number from before the raise: with 0 stored, currentSession is 0,
        // below the usual threshold of 1, and nothing is recommended.
        currentSession = Outside.Prefs.GetInt(sessionKey);
        Outside.Prefs.SetInt(sessionKey, currentSession + 1);
        Outside.Prefs.Save();
        (instance, Object.Kept) = (this, true);
    }

    public void SetCrossPromotionDisplayed(bool displayed) => crossPromotionDisplayed = displayed;
    public bool GetCrossPromotionDisplayed() => crossPromotionDisplayed;
    public void OpenMoreHalvern() => BrowserManager.Open(BrowserManager.STORE_ADDRESS);

    public bool IsGameInstalled(string? urlScheme, string? packageName)
        => (packageName ?? urlScheme) is { } name && GameServices.IsAppInstalled(name);

    public IEnumerator<Wait> WaitForXMLFileRequest(Task<string> request)
        => Downloads.ReadWhenValid(request, LoadCrossPromotionParameters);

    public void LoadCrossPromotionParameters(string data)
    {
        var document = Downloads.ParseXml(data);
        var head = document.Descendants("crossPromotion").FirstOrDefault()
            ?? throw new XmlException("The list has no crossPromotion.");
        // A missing attribute reads as null and keeps the present value; text that is no number
        // throws.
        frequency = (int?)head.Attribute("frequency") ?? frequency;
        startSessionThreshold = (int?)head.Attribute("start") ?? startSessionThreshold;
        resetPeriod = (int?)head.Attribute("reset") ?? resetPeriod;
        // The count is looked at anew before each slot, so slots that are skipped below do not use
        // up the limit.
        foreach (var slot in document.Descendants("slot").TakeWhile(_ => units.Count < MostUnits))
        {
            if (slot.Attribute("image") is not { } image || slot.Attribute("url") is not { } url) continue;
            var unit = new AdUnit
            {
                urlScheme = slot.Attribute("urlScheme")?.Value,
                packageName = slot.Attribute("packageName")?.Value,
            };
            // Leaves out games the player has, and this game itself, whose package is the common
            // prefix with gameIdentifier behind it.
            if (IsGameInstalled(unit.urlScheme, unit.packageName) || unit.packageName == packages + gameIdentifier) continue;
            Object.Add(unit);
            unit.Init(url.Value, image.Value);
            unit.Load();
            units.Add(unit);
        }
        SelectCurrentSlot();
    }

    public void SelectCurrentSlot()
    {
        // With a threshold of 1 and a frequency of 3, launches 1, 4 and 7 are due. The test for a
        // positive frequency comes first, since a remainder by zero would throw.
        if (frequency > 0 && currentSession >= startSessionThreshold && (currentSession - startSessionThreshold) % frequency == 0)
            Roll();
        if (currentSlotId >= 0)
        {
            popupAd = units[currentSlotId];
            popupAd.Load();
        }
        Outside.Prefs.Save();
    }

    private void Roll()
    {
        int now = AdsManager.Timestamp;
        // The time is stored only when a round begins, so the period runs from the round's start
        // and not from the last launch. The long keeps the subtraction from overflowing.
        bool sameRound = (long)now - Outside.Prefs.GetInt(lastTimeKey) < resetPeriod * TimeSpan.SecondsPerHour;
        if (!sameRound) Outside.Prefs.SetInt(lastTimeKey, now);
        // Where no counter is stored, -1 makes the first value 0.
        rollingCounter = sameRound ? Outside.Prefs.GetInt(counterKey, -1) + 1 : 0;
        Outside.Prefs.SetInt(counterKey, rollingCounter);
        // A counter of 5 with three games gives slot 2. An empty list leaves the slot at -1, and
        // SelectCurrentSlot then chooses nothing.
        if (units.Count > 0) currentSlotId = rollingCounter % units.Count;
    }
}
