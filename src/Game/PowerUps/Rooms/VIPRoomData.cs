/*
 * Keeps, for the last played day, a map from checkpoint number to whether its gift is taken,
 * mirrored in a saved string per day. Reads and writes go through CheckRefresh, which reloads the
 * map when the day has changed, so callers need no set-up call. Only SetVIPRoomIsUsed writes the
 * string; a day without one reads as the default, with nothing taken.
 */
using System.Globalization;

namespace Plinder;

/// <summary>
/// Beside which checkpoints the gift rooms lie, and which gifts of a day are taken: "15:0,14:0, ... 10:1, ...".
/// </summary>
public static class VIPRoomData
{
    public enum VIPRoomState { NOT_USED, ALREADY_USED }

    public const bool IS_ENABLED = true;
    public const string VIPROOM_STATE_PREFS_SUFIX = "_VIPROOM_STATE";
    public const string VIPROOM_STATE_DEFAULT_VALUE = "15:0,14:0,13:0,12:0,11:0,10:0,9:0,8:0,7:0,6:0,5:0,4:0,3:0,2:0,1:0,";
    private const string wrongNumber = ", probably this number is wrong (outside 1-15)";

    public static readonly List<int> CHECKPOINT_INDEXES = [5, 10];

    private static readonly Dictionary<int, bool> CHECKPOINT_VIPROOM_STATE = [];
    /// <summary>The day that the map is of.</summary>
    private static DateTime CURRENT_DAY;

    public static bool IsCheckpointIndexCorrect(int index) => CHECKPOINT_INDEXES.Contains(index);
    public static bool HaveVIPRoomValue(DateTime date) => Outside.Prefs.HasKey(KeyOf(date));
    public static string GetStr(VIPRoomState state) => ((int)state).ToString(CultureInfo.InvariantCulture);

    public static bool GetVIPRoomIsUsed(int checkpointNumber)
    {
        CheckRefresh();
        // The default text has numbers 1 to 15, so 7 answers false without a log line although no
        // room lies there; 16 is logged and also answers false.
        if (CHECKPOINT_VIPROOM_STATE.TryGetValue(checkpointNumber, out bool taken)) return taken;
        Outside.Log.Line($"GetVIPRoomIsUsed ERROR!Checkpoint number: {checkpointNumber}{wrongNumber}");
        return false;
    }

    public static void SetVIPRoomIsUsed(int checkpointNumber, bool isUsed)
    {
        CheckRefresh();
        if (!CHECKPOINT_VIPROOM_STATE.ContainsKey(checkpointNumber))
        {
            Outside.Log.Line($"SetVIPRoomState ERROR!! Checkpoint number: {checkpointNumber}{wrongNumber}");
            return;
        }
        CHECKPOINT_VIPROOM_STATE[checkpointNumber] = isUsed;
        // The whole map is written each time, under the day that CheckRefresh has just settled.
        // With gift 10 taken, its entry turns from "10:0," to "10:1,".
        Outside.Prefs.SetString(KeyOf(CURRENT_DAY), string.Concat(CHECKPOINT_VIPROOM_STATE.Select(Entry)));
        Outside.Prefs.Save();
    }

    /// <summary>The day's gifts are there again.</summary>
    public static void DeleteCurrentDayData(DateTime date)
    {
        Outside.Prefs.DeleteKey(KeyOf(date));
        Outside.Prefs.Save();
        // Without this the map would go on answering with the deleted day's gifts, and the next
        // write would save them again.
        CURRENT_DAY = DateTime.MinValue;
    }

    public static void PrintVIPRoomState()
    {
        CheckRefresh();
        foreach (var room in CHECKPOINT_VIPROOM_STATE) Outside.Log.Line(Entry(room));
    }

    private static string KeyOf(DateTime date) => Globals.DayKey(date) + VIPROOM_STATE_PREFS_SUFIX;

    private static string Entry(KeyValuePair<int, bool> room)
        => $"{room.Key}:{GetStr(room.Value ? VIPRoomState.ALREADY_USED : VIPRoomState.NOT_USED)},";

    private static void CheckRefresh()
    {
        // The count matters at the start: CURRENT_DAY begins as DateTime.MinValue, which an unset
        // last played day would equal while the map is still empty.
        if (CURRENT_DAY == Globals.lastPlayedDay && CHECKPOINT_VIPROOM_STATE.Count > 0) return;
        CURRENT_DAY = Globals.lastPlayedDay;
        CHECKPOINT_VIPROOM_STATE.Clear();
        // "10:1" becomes 10 and true. The comma at the end leaves an empty last piece, which has
        // no second part and is passed over, as is a number that can't be parsed. Of two entries
        // for one number the later holds.
        foreach (var entry in Outside.Prefs.GetString(KeyOf(CURRENT_DAY), VIPROOM_STATE_DEFAULT_VALUE).Split(','))
            if (entry.Split(':') is [var first, var flag, ..]
                && int.TryParse(first, CultureInfo.InvariantCulture, out int number))
                CHECKPOINT_VIPROOM_STATE[number] = flag == GetStr(VIPRoomState.ALREADY_USED);
    }
}
