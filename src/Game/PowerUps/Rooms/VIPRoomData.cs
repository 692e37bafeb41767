namespace Plinder;

/// <summary>The gift rooms beside two checkpoints of each day.</summary>
public static partial class VIPRoomData
{
    public const bool IS_ENABLED = true;
    public static readonly List<int> CHECKPOINT_INDEXES = [5, 10];
    public static bool IsCheckpointIndexCorrect(int index) => CHECKPOINT_INDEXES.Contains(index);

    /// <summary>The day's gifts are there again.</summary>
    public static void DeleteCurrentDayData(DateTime date)
    {
        Outside.Prefs.DeleteKey(Globals.DayKey(date) + "_VIPROOM_STATE");
        Outside.Prefs.Save();
    }
}
