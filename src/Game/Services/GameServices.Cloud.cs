namespace Plinder;

/// <summary>
/// The two cloud slots of the player's account: two text files beside the saved data. A player who loses that, or brings the
/// files along from another machine, finds his progress again.
/// </summary>
public static partial class GameServices
{
    private const string logRule = "################################";

    /// <summary>Writes the text to the slot <see cref="PlayerPrefsUtil.usingSlot"/>.</summary>
    public static void saveData(string s)
    {
        LogBetweenRules(s);
        if (Outside.CloudSlots.ElementAtOrDefault(PlayerPrefsUtil.usingSlot - 1) is not { } slot)
        {
            Outside.Log.Line("aborting cloud save - still waiting for slot decision");
            return;
        }
        try
        {
            // In two steps, so that a slot is never half a text.
            File.WriteAllText(slot + ".new", s);
            File.Move(slot + ".new", slot, overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Outside.Log.Warn($"Cloud slot not written: {e.Message}");
        }
    }

    /// <summary>Asks for both slots. The answers come a moment later; a slot that was never written is an empty text.</summary>
    public static void loadData()
    {
        LogBetweenRules("loading the cloud slots");
        Scene.Current.Tweens.After(null, 0, DeliverSlots);
    }

    private static void LogBetweenRules(string text)
    {
        if (Outside.Log.Loud) Outside.Log.Line($"{logRule}\n{text}\n{logRule}");
    }

    private static void DeliverSlots()
    {
        if (ReadSlots() is not [var first, var second]) return;
        PlayerPrefsUtil.ProcessLoaded1(first);
        PlayerPrefsUtil.ProcessLoaded2(second);
    }

    private static string[] ReadSlots()
    {
        try { return Array.ConvertAll(Outside.CloudSlots, slot => File.Exists(slot) ? File.ReadAllText(slot) : ""); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Outside.Log.Warn($"Cloud slots not read: {e.Message}");
            return [];
        }
    }
}
