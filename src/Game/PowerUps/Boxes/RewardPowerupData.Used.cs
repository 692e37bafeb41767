/*
 * Keeps the slots of the opened boxes in a list in memory, backed by one saved string for each
 * day. Reads and additions first go through CheckRefresh, which loads the string again when the
 * played day has changed or the list is empty. Each addition rewrites and saves the whole string.
 */
using System.Globalization;

namespace Plinder;

/// <summary>Which boxes of a day are empty: their slots in the order of opening, "7,25".</summary>
public static partial class RewardPowerupData
{
    public const string REWARD_POWERUPS_PREFS_SUFIX = "_REWARDPOWERUP_STATE", REWARD_POWERUPS_DEFAULT_VALUE = "";

    private static readonly List<string> USED_REWARD_POWERUPS_CHUNKS = [];
    /// <summary>The day that the list is of.</summary>
    private static DateTime CURRENT_DAY;

    public static string GeRewardPowerupsKeyDate(DateTime date) => Globals.DayKey(date) + REWARD_POWERUPS_PREFS_SUFIX;
    public static string GetRewardPowerupsCurrentKey() => GeRewardPowerupsKeyDate(CURRENT_DAY);
    public static bool HaveRewardPowerupsValue(DateTime date) => Outside.Prefs.HasKey(GeRewardPowerupsKeyDate(date));

    public static bool GetRewardPowerupIsUsed(int chunkNumber)
    {
        CheckRefresh();
        return USED_REWARD_POWERUPS_CHUNKS.Contains(chunkNumber.ToString(CultureInfo.InvariantCulture));
    }

    public static void SetRewardPowerupIsUsed(int chunkNumber)
    {
        // The check also refreshes the list, so the key below is that of the day now played. With
        // 7 in the list, opening 25 saves "7,25".
        if (!GetRewardPowerupIsUsed(chunkNumber))
            USED_REWARD_POWERUPS_CHUNKS.Add(chunkNumber.ToString(CultureInfo.InvariantCulture));
        Outside.Prefs.SetString(GetRewardPowerupsCurrentKey(), string.Join(',', USED_REWARD_POWERUPS_CHUNKS));
        Outside.Prefs.Save();
    }

    /// <summary>The day's boxes are full again.</summary>
    public static void DeleteCurrentDayData(DateTime date)
    {
        Outside.Prefs.DeleteKey(GeRewardPowerupsKeyDate(date));
        Outside.Prefs.Save();
        // This date makes the next check load again, although the old list is still in memory.
        CURRENT_DAY = DateTime.MinValue;
    }

    private static void CheckRefresh()
    {
        if (CURRENT_DAY == Globals.lastPlayedDay && USED_REWARD_POWERUPS_CHUNKS.Count > 0) return;
        CURRENT_DAY = Globals.lastPlayedDay;
        var saved = Outside.Prefs.GetString(GetRewardPowerupsCurrentKey(), REWARD_POWERUPS_DEFAULT_VALUE);
        USED_REWARD_POWERUPS_CHUNKS.Clear();
        USED_REWARD_POWERUPS_CHUNKS.AddRange(saved.Split(',', StringSplitOptions.RemoveEmptyEntries));
    }
}
