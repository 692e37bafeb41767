namespace Plinder;

/// <summary>Saved switches that show buttons whatever else is asked of them.</summary>
public static class ForceShow
{
    public enum Mode { NONE, SPEEDRUN_UNLOCK }

    public const int ACTIVE_NUMBER = 1;
    public static readonly string[] PrefsStr = ["", Speedrun.unlockStr];

    public static string GetStr(Mode mode) => PrefsStr[(int)mode];
    public static bool IsActive(Mode mode) => Outside.Prefs.GetInt(GetStr(mode), -1) == ACTIVE_NUMBER;
}
