namespace Plinder;

/// <summary>
/// The progress that travels between a player's devices. Ints set here are tracked: they go into the cloud text that
/// every <see cref="Save"/> sends, beside the store of this machine.
/// </summary>
/// <remarks>
/// A day's records stand under its key: "160511" is the result (0 opened, 1 bronze, 2 silver, 3 gold, 4 gold with all
/// fruit), "160511c" the saved checkpoint, "f" and "g" the fruit carried and picked up by then.
/// </remarks>
public static partial class PlayerPrefsUtil
{
    /// <summary>The tracked keys with their last known values, in the order in which they came in.</summary>
    public static readonly OrderedDictionary<string, int> pp = new(StringComparer.Ordinal);

    /// <summary>The four keys of each day since the first. Every save looks for all of them.</summary>
    private static readonly List<string> dayKeys = [];

    public static void SetInt(string key, int value)
    {
        Outside.Prefs.SetInt(key, value);
        pp[key] = value;
    }

    public static int GetInt(string key, int otherwise = 0) =>
        pp.TryGetValue(key, out var value) ? value : Outside.Prefs.GetInt(key, otherwise);

    public static void DeleteKey(string key)
    {
        Outside.Prefs.DeleteKey(key);
        pp.Remove(key);
    }

    /// <summary>At the start of the program: what is saved here, then what the cloud knows.</summary>
    public static void Begin()
    {
        GUIDHelper.Load();
        copyPrefs();
        LoadSave();
    }

    /// <summary>To the disk, and to the cloud once this device has a slot there.</summary>
    public static void Save()
    {
        Outside.Prefs.Save();
        copyPrefs();
        if (GUIDHelper.guid != "" && usingSlot > 0) GameServices.saveData(implode());
    }

    /// <summary>Brings the tracked keys up to what others wrote straight into the store.</summary>
    public static void copyPrefs()
    {
        var today = Globals.getCurrentTime().Date;
        for (var day = Globals.FIRST_DAY.AddDays(dayKeys.Count / 4); day <= today; day = day.AddDays(1))
        {
            var key = Globals.DayKey(day);
            dayKeys.AddRange([key, key + "c", key + "g", key + "f"]);
        }
        foreach (var key in dayKeys.Concat(CloudKeys.Progress))
        {
            if (Stored(key) is { } value) pp[key] = value;
            else Outside.Prefs.DeleteKey(key);      // many read the store itself, and nonsense must be absent for them too
        }
    }

    /// <summary>The store's value of a key that travels; none when it is missing, impossible or no whole number.</summary>
    private static int? Stored(string key)
    {
        const int none = int.MinValue;
        int value = Outside.Prefs.GetInt(key, none);
        return value != none && CloudKeys.IsPossible(key, value) ? value : null;
    }
}
