using System.Globalization;
using System.Text.RegularExpressions;

namespace Plinder;

/// <summary>
/// The roster in the saved data: five lists such as "0#17#4". They are read anew whenever the cloud is heard or written to.
/// After each reading, every character and every selfie stands in exactly one of them, whatever was saved.
/// </summary>
public sealed partial class CharacterManager
{
    public const string LOCKED_CHARACTERS_PREFS = "pl_lockedCharacters", UNLOCKED_CHARACTERS_PREFS = "pl_unlockedCharacters";
    public const string PREFS_LOCKED_SELFIES = "pl_lockedSelfies", PREFS_UNLOCKED_SELFIES = "pl_unlockedSelfies";
    private const string availableSelfiesKey = "pl_availableSelfies", versionKey = "version";
    private const string cupsKey = "currentCups", levelKey = "currentLevel", currentCharacterKey = "currentCharacter";
    private const string latestCharKey = "latestChar", latestSelfieKey = "latestSelfie";
    /// <summary>Type and position of each present in turn.</summary>
    private const string owedKey = "presentowed";
    /// <summary>Older saves know one present at most: its type + 1, and its position beside it.</summary>
    private const string owedIndexKey = "presentowedindex";
    private const int listsVersion = 22;

    // Those who joined the cast later, and are added to the lists of older saves.
    public const int FIRST_NEW_CHARACTER_ID = 46, HOODIE_CHARACTER_ID = 59, MAUL_CHARACTER_ID = 60, FIRST_NEW_SELFIE_ID = 137;
    public const string NEW_CHARACTERS_STRING = "#46#47#48#49#50#51#52#53#54#55", HOODIE_CHARACTERS_STRING = "#59#60";
    public const string NEW_SELFIE_STRING = "#137#138#139#140#141#142#143#144#145#146#147#148#149#150#151#152"
        + "#153#154#155#156#157#158#159#160#161#162#163#164#165#166#167";
    public const string HOODIE_SELFIE_STRING = "#168#169#170#171#172#173";
    public const string FIND_NEW_CHARACTERS_PATTERN = "#46.*", FIND_NEW_SELFIES_PATTERN = "#137.*";

    /// <summary>The lists have been read anew.</summary>
    public static event Action? onUpdateCharactersPrefs;

    private static Preferences Prefs => Outside.Prefs;

    public static int GetPlayerPrefsCharactersUnlocked() => Prefs.GetString(UNLOCKED_CHARACTERS_PREFS).Split('#').Length;
    public static int GetPlayerPrefsCurrentCups() => Prefs.GetInt(cupsKey, NOT_FOUND);

    // ---- reading

    private void Load()
    {
        reloadPrefs();
        currentCharacter = Prefs.GetInt(currentCharacterKey);
        PlayerPrefsUtil.SetInt(levelKey, currentLevel = currentCups / presentCost);
        PostRequest();
        saveCharactersAndSelfies();
        LoadOwed();
    }

    private void LoadOwed()
    {
        int only = Prefs.GetInt(owedKey) - 1;
        var saved = only < 0 ? Saved(owedKey) : [only, Prefs.GetInt(owedIndexKey)];
        foreach (var present in saved.Chunk(2))
            if (present is [(int)PresentType.CHARACTER, var character] && IsCharacter(character))
                owedPresents.Add(new(PresentType.CHARACTER, character));
            else if (present is [(int)PresentType.SELFIE, var selfie] && IsSelfie(selfie))
                owedPresents.Add(new(PresentType.SELFIE, selfie));
    }

    public void PostRequest()
    {
        CheckForNewCharacters();
        checkIfUpdated();
        SortCharacterLists();
    }

    /// <summary>The cloud may have brought more; the counters never go down.</summary>
    public void reloadPrefs()
    {
        currentCups = Math.Max(currentCups, Prefs.GetInt(cupsKey));
        currentLevel = Math.Max(currentLevel, Prefs.GetInt(levelKey));
        latestChar = Math.Max(latestChar, Prefs.GetInt(latestCharKey));
        latestSelfie = Math.Max(latestSelfie, Prefs.GetInt(latestSelfieKey, NOT_FOUND));
    }

    public void CheckForNewCharacters()
    {
        AddBatch(NEW_CHARACTERS_STRING, NEW_SELFIE_STRING);
        if (AddBatch(HOODIE_CHARACTERS_STRING, HOODIE_SELFIE_STRING))
            Outside.Log.Line("#### added magic yolk character and selfies");
    }

    private static bool AddBatch(string characters, string selfies)
    {
        var known = Saved(LOCKED_CHARACTERS_PREFS).Concat(Saved(UNLOCKED_CHARACTERS_PREFS));
        if (known.Intersect(Numbers(characters)).Any()) return false;
        Prefs.SetString(LOCKED_CHARACTERS_PREFS, Prefs.GetString(LOCKED_CHARACTERS_PREFS) + characters);
        Prefs.SetString(PREFS_LOCKED_SELFIES, Prefs.GetString(PREFS_LOCKED_SELFIES) + selfies);
        Prefs.Save();
        return true;
    }

    /// <summary>Of what stands in two lists, the better one counts. Special characters are granted, not read.</summary>
    public void checkIfUpdated()
    {
        Fill(unlockedCharacters, Saved(UNLOCKED_CHARACTERS_PREFS).Where(IsRegular));
        Fill(lockedCharacters, Saved(LOCKED_CHARACTERS_PREFS).Where(IsRegular).Except(unlockedCharacters));
        Fill(unlockedSelfies, Saved(PREFS_UNLOCKED_SELFIES));
        Fill(availableSelfies, Saved(availableSelfiesKey).Except(unlockedSelfies));
        Fill(lockedSelfies, Saved(PREFS_LOCKED_SELFIES).Except(unlockedSelfies).Except(availableSelfies));
        bool hasLists = Prefs.GetInt(versionKey) == listsVersion, whole = hasLists && unlockedCharacters.Count > 0;
        if (hasLists) RecoverWon();
        if (whole) LockTheRest();
        else
        {
            Outside.Log.Line("########## incorrect version or mismatch with unlocked characters!");
            updateToNewSystem();
        }
        ListsUpdated();
    }

    /// <summary>Before there were lists, all were won in their order, and the save knew only how far that had come.</summary>
    public void updateToNewSystem()
    {
        bool noLists = Prefs.GetInt(versionKey) != listsVersion && unlockedCharacters.Count == 0;
        var characters = noLists ? Enumerable.Range(0, characterPacks.Length).Where(IsRegular) : UnlistedCharacters();
        var selfies = noLists ? Enumerable.Range(0, selfieShots.Length) : UnlistedSelfies();
        int lastSelfie = Prefs.GetInt(latestSelfieKey, NOT_FOUND);
        foreach (int won in characters.Where(index => index <= latestChar)) Move(won, to: unlockedCharacters, lockedCharacters);
        foreach (int won in selfies.Where(index => index <= lastSelfie))
            Move(won, to: unlockedSelfies, availableSelfies, lockedSelfies);
        LockTheRest();
        Prefs.SetInt(versionKey, listsVersion);
        currentLevel = currentCups / presentCost;
        saveCharactersAndSelfies();
    }

    /// <summary>
    /// A character in neither list has dropped out of a damaged one. It was won if the save says so elsewhere, or if more
    /// presents were opened than the lists account for.
    /// </summary>
    private void RecoverWon()
    {
        var unlisted = UnlistedCharacters();
        int accountedFor = unlockedCharacters.Count(index => !characterPacks[index].startsUnlocked) + unlockedSelfies.Count;
        bool allWon = unlisted.Count(index => !characterPacks[index].startsUnlocked) <= currentLevel - accountedFor;
        unlockedCharacters.AddRange(unlisted.Where(index => allWon || index == latestChar || index == currentCharacter));
    }

    /// <summary>What stands in no list can be won again.</summary>
    private void LockTheRest()
    {
        lockedCharacters.AddRange(UnlistedCharacters());
        lockedSelfies.AddRange(UnlistedSelfies());
        foreach (var pack in characterPacks.Where(pack => pack.startsUnlocked)) Admit(pack.characterID);
    }

    private List<int> UnlistedCharacters()
        => [.. Enumerable.Range(0, characterPacks.Length).Where(IsRegular).Except(unlockedCharacters).Except(lockedCharacters)];

    private List<int> UnlistedSelfies()
        => [.. Enumerable.Range(0, selfieShots.Length).Except(unlockedSelfies).Except(availableSelfies).Except(lockedSelfies)];

    public void SortCharacterLists()
    {
        unlockedCharacters.Sort();
        lockedCharacters.Sort();
    }

    private static void Fill(List<int> list, IEnumerable<int> values)
    {
        list.Clear();
        list.AddRange(values.Distinct());
    }

    private static IEnumerable<int> Saved(string key) => Numbers(Prefs.GetString(key));

    private static IEnumerable<int> Numbers(string list)
    {
        foreach (var piece in list.Split('#'))
            if (int.TryParse(piece, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number)) yield return number;
    }

    // ---- writing

    public string getLockedCharactersString() => Text(lockedCharacters);
    public string getUnlockedCharactersString() => Text(unlockedCharacters);
    public string getLockedSelfiesString() => Text(lockedSelfies);
    public string getUnlockedSelfiesString() => Text(unlockedSelfies);
    public string getAvailableSelfiesString() => Text(availableSelfies);

    private static string Text(List<int> list)
        => string.Join('#', list.Distinct().Select(n => n.ToString(CultureInfo.InvariantCulture)));

    public void saveCharactersAndSelfies()
    {
        Outside.Log.Line("saveCharactersAndSelfies() mehtod");
        Prefs.SetString(LOCKED_CHARACTERS_PREFS, getLockedCharactersString());
        Prefs.SetString(UNLOCKED_CHARACTERS_PREFS, getUnlockedCharactersString());
        Prefs.SetString(availableSelfiesKey, getAvailableSelfiesString());
        Prefs.SetString(PREFS_LOCKED_SELFIES, getLockedSelfiesString());
        Prefs.SetString(PREFS_UNLOCKED_SELFIES, getUnlockedSelfiesString());
        PlayerPrefsUtil.Save();
    }

    private void SaveOwed()
        => Prefs.SetString(owedKey, string.Join('#', owedPresents.Select(present => $"{(int)present.type}#{present.index}")));

    /// <summary>For developers: makes the save look as if it were from before the first batch.</summary>
    public void RemoveNewCharactersAndSelfies()
    {
        Prefs.SetString(
            LOCKED_CHARACTERS_PREFS, Regex.Replace(Prefs.GetString(LOCKED_CHARACTERS_PREFS), FIND_NEW_CHARACTERS_PATTERN, ""));
        Prefs.SetString(PREFS_LOCKED_SELFIES, Regex.Replace(Prefs.GetString(PREFS_LOCKED_SELFIES), FIND_NEW_SELFIES_PATTERN, ""));
        Prefs.Save();
    }
}
