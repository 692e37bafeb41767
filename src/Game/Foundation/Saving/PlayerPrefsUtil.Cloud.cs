using System.Globalization;

namespace Plinder;

/// <summary>
/// The cloud text "device*seconds|key#value#...|key@list@..." and its merge. An account has two slots; a device writes
/// one and reads both. Merging only ever adds, so devices that share an account end up with the best of all records.
/// </summary>
public static partial class PlayerPrefsUtil
{
    private static readonly DateTime CloudEpoch = new(2016, 5, 1);

    /// <summary>-1 nothing heard yet, 0 another device's, 1 settled.</summary>
    public static int slot1 = -1, slot2 = -1;
    /// <summary>When the slot was written, as its text says.</summary>
    public static long slot1secs, slot2secs;
    /// <summary>The slot this device writes, 0 until that is known.</summary>
    public static int usingSlot;

    public static void LoadSave()
    {
        GameServices.loadData();
        reloadSave();
    }

    public static void reloadSave() => CharacterManager.instance?.reloadPrefs();

    /// <summary>The saved data of this machine, as the cloud would get it.</summary>
    public static string GetLocalDataStr() => implode();

    public static string implode()
    {
        CharacterManager.instance?.checkIfUpdated();
        var seconds = (long)(Outside.Clock.GetLocalNow().DateTime - CloudEpoch).TotalSeconds;
        var integers = string.Join(
            '#', pp.Select(entry => string.Create(CultureInfo.InvariantCulture, $"{entry.Key}#{entry.Value}")));
        return string.Create(CultureInfo.InvariantCulture, $"{GUIDHelper.guid}*{seconds}|{integers}|")
            + List("pl_unlockedCharacters", roster => roster.getUnlockedCharactersString())
            + List("pl_lockedCharacters", roster => roster.getLockedCharactersString())
            + List("pl_lockedSelfies", roster => roster.getLockedSelfiesString())
            + List("pl_unlockedSelfies", roster => roster.getUnlockedSelfiesString())
            + List("pl_availableSelfies", roster => roster.getAvailableSelfiesString());

        // Without a roster the saved list goes out: an empty one would take the characters away from the cloud.
        static string List(string key, Func<CharacterManager, string> current) =>
            $"{key}@{(CharacterManager.instance is { } roster ? current(roster) : Outside.Prefs.GetString(key))}@";
    }

    /// <summary>The text of slot 1 or 2 has come in; either may be first.</summary>
    public static void ProcessLoaded1(string s) => ProcessLoaded(s, 1, ref slot1, ref slot1secs, slot2);
    public static void ProcessLoaded2(string s) => ProcessLoaded(s, 2, ref slot2, ref slot2secs, slot1);

    private static void ProcessLoaded(string s, int number, ref int slot, ref long savedAt, int otherSlot)
    {
        var pieces = s.Split('|');
        var decided = usingSlot != 0;
        if (number == 2 && pieces.Length > 1)
        {
            Outside.Log.Line("HAS |");
            Outside.Log.Line(decided ? "A2" : "A1");
            if (pieces.Length <= 3) Outside.Log.Line(pieces.Length == 3 ? "B2" : "B1");
        }
        if (!decided && pieces.Length <= 3)
        {
            slot = 0;
            var header = pieces.Length == 1 ? [] : pieces[0].Split('*');
            if (header.Length > 0 && header[0] == GUIDHelper.guid)
            {
                usingSlot = number;
                slot = 1;
            }
            else
            {
                if (header.Length == 2
                    && long.TryParse(header[1], NumberStyles.Integer, CultureInfo.InvariantCulture, out var seconds))
                    savedAt = seconds;
                if (otherSlot == 0) TakeOverTheOlderSlot();
            }
        }
        if (pieces.Length == 1) updatePrefs(s);
        else if (decided || pieces.Length <= 3) updatePrefs(pieces[1]);
        if (pieces.Length == 3) updatePrefsNewCharacters(pieces[2]);
        Outside.Prefs.Save();
        reloadSave();
    }

    private static void TakeOverTheOlderSlot()
    {
        usingSlot = slot1secs < slot2secs ? 1 : 2;
        slot1 = slot2 = 1;
    }

    /// <summary>
    /// Merges "key#value#key#value": the larger value stays. One slip in the text, and nothing of it counts; a pair that no
    /// game can have sent is passed over.
    /// </summary>
    public static void updatePrefs(string text)
    {
        var loaded = new Dictionary<string, int>();
        explode(text, loaded);
        foreach (var (key, value) in loaded)
        {
            if (!CloudKeys.IsPossible(key, value)) continue;
            // Characters are chosen or announced, not collected: a higher number is no better.
            var keepsOwn = key is "latestChar" or "currentCharacter";
            if (Stored(key) is { } own && (keepsOwn || own >= value)) continue;
            SetInt(key, value);
            Speedrun.ForgetTimeOfReplacedFlag(key);
        }
    }

    public static void explode(string text, Dictionary<string, int> into)
    {
        var pieces = text.Split('#');
        if (pieces.Length % 2 != 0) return;
        var values = new int[pieces.Length / 2];
        for (var i = 0; i < values.Length; i++)
            if (!int.TryParse(pieces[2 * i + 1], NumberStyles.Integer, CultureInfo.InvariantCulture, out values[i])) return;
        for (var i = 0; i < values.Length; i++) into[pieces[2 * i]] = values[i];
    }

    /// <summary>Merges "key@1#2#3@key@...": unlocked is unlocked for good, on every device.</summary>
    public static void updatePrefsNewCharacters(string text)
    {
        var loaded = new Dictionary<string, string>();
        explodeCharacters(text, loaded);
        if (loaded.Count == 0) return;

        var characters = Merge("pl_unlockedCharacters");
        Merge("pl_lockedCharacters", characters);
        var selfies = Merge("pl_unlockedSelfies");
        var available = Merge("pl_availableSelfies", selfies);
        Merge("pl_lockedSelfies", selfies, available);
        CharacterManager.instance?.checkIfUpdated();

        string Merge(string key, params string[] without)
        {
            var stored = Outside.Prefs.GetString(key);
            if (!loaded.TryGetValue(key, out var cloud)) return stored;
            var merged = without.Aggregate(mergeTwoLists(stored, cloud), substractTwoLists);
            if (merged != stored) Outside.Prefs.SetString(key, merged);
            return merged;
        }
    }

    public static void explodeCharacters(string text, Dictionary<string, string> into)
    {
        var pieces = text.Split('@');
        var count = pieces[^1] == "" ? pieces.Length - 1 : pieces.Length;
        if (count % 2 != 0) return;
        for (var i = 0; i < count; i += 2) into[pieces[i]] = pieces[i + 1];
    }

    public static string mergeTwoLists(string l1, string l2) =>
        string.Join('#', Entries(l1).Concat(Entries(l2).Except(Entries(l1))));

    public static string substractTwoLists(string l1, string l2)
    {
        var taken = Entries(l2);
        return string.Join('#', Entries(l1).Where(entry => !taken.Contains(entry)));
    }

    private static string[] Entries(string list) => list.Split('#', StringSplitOptions.RemoveEmptyEntries);
}
