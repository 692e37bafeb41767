namespace Plinder;

/// <summary>The roster: who is unlocked, who is on the way, who plays.</summary>
public sealed partial class CharacterManager
{
    private const int presentCost = 8;

    public static CharacterManager instance = new();

    /// <summary>Points of all cups, and presents had for them.</summary>
    public int currentCups => PlayerPrefsUtil.GetInt("currentCups");
    public int currentLevel => PlayerPrefsUtil.GetInt("currentLevel");

    /// <summary>The first cup ever fills a whole bar. Says whether a present was given.</summary>
    public bool AddCups(int amount)
    {
        int cups = currentCups + (currentCups == 0 && currentLevel == 0 ? presentCost : amount), level = currentLevel;
        bool full = cups >= presentCost * (level + 1);
        if (full) PlayerPrefsUtil.SetInt("currentLevel", level + 1);
        PlayerPrefsUtil.SetInt("currentCups", Math.Min(cups, CloudKeys.MaxCount));
        return full;
    }

    public void checkIfUpdated() { }
    public void reloadPrefs() { }

    public string getUnlockedCharactersString() => Outside.Prefs.GetString("pl_unlockedCharacters");
    public string getLockedCharactersString() => Outside.Prefs.GetString("pl_lockedCharacters");
    public string getLockedSelfiesString() => Outside.Prefs.GetString("pl_lockedSelfies");
    public string getUnlockedSelfiesString() => Outside.Prefs.GetString("pl_unlockedSelfies");
    public string getAvailableSelfiesString() => Outside.Prefs.GetString("pl_availableSelfies");
}
