namespace Plinder;

/// <summary>Today's cups on their way to the present bar: "bb", "sb", "gb", "fb" are 0 not won, 1 won, 2 counted.</summary>
public static class Prizes
{
    public const string AVAILABLE_ON_ANY_DATE_REMOTE_STRING = "PRIZES_AVAILABLE_ON_ANY_DATE";
    public const bool AVAILABLE_ON_ANY_DATE_DEFAULT_VALUE = true;
    private static readonly string[] flags = ["bb", "sb", "gb", "fb"];

    /// <summary>Cups count whichever day is played, not only today's.</summary>
    public static bool AVAILABLE_ON_ANY_DATE_REMOTE_VALUE = AVAILABLE_ON_ANY_DATE_DEFAULT_VALUE;

    public static bool AvailableOnAnyDate() => AVAILABLE_ON_ANY_DATE_REMOTE_VALUE;

    public static void LoadRemoteValue()
    {
        AVAILABLE_ON_ANY_DATE_REMOTE_VALUE =
            Outside.Remote.GetBool(AVAILABLE_ON_ANY_DATE_REMOTE_STRING, AVAILABLE_ON_ANY_DATE_DEFAULT_VALUE);
        Outside.Log.Line($"--PRIZES AVAILABLE_ON_ANY_DATE_REMOTE_VALUE: {AVAILABLE_ON_ANY_DATE_REMOTE_VALUE}");
    }

    /// <summary>The flags hold for one date. Says whether that was today already.</summary>
    public static bool ResetBankOnNewDay()
    {
        var today = Globals.GetCurrentDayStr();
        if (Outside.Prefs.GetString("bankedday") == today) return true;
        foreach (var flag in flags) Outside.Prefs.SetInt(flag, 0);
        Outside.Prefs.SetString("bankedday", today);
        return false;
    }

    public static void Win(string flag)
    {
        if (Outside.Prefs.GetInt(flag) != 2) Outside.Prefs.SetInt(flag, 1);
    }

    /// <summary>A debug switch: the calendar celebrates all four cups of today.</summary>
    public static void WinAll()
    {
        foreach (var flag in flags) Outside.Prefs.SetInt(flag, 1);
        Outside.Prefs.SetString("bankedday", Globals.GetCurrentDayStr());
        Outside.Prefs.Save();
    }

    /// <summary>A day that is started brings its old cups, all counted. Only what is won from now on reaches the bar.</summary>
    public static void LoadTrophies(DateTime date) => Load(date, keepNew: false);

    /// <summary>Today's, at the start of the program. Cups that the calendar has not seen yet are still to be counted.</summary>
    public static void LoadTodaysTrophies()
    {
        if (AvailableOnAnyDate()) Load(Globals.getCurrentTime(), keepNew: true);
    }

    private static void Load(DateTime date, bool keepNew)
    {
        int result = PlayerPrefsUtil.GetInt(Globals.DayKey(date), 0);
        if (result is >= 0 and <= 4)
            for (int i = 0; i < flags.Length; i++)
                if (!keepNew || Outside.Prefs.GetInt(flags[i]) != 1) Outside.Prefs.SetInt(flags[i], i < result ? 2 : 0);
        // Else the first new cup of the date would take them for yesterday's, and count the old ones again.
        if (!keepNew) Outside.Prefs.SetString("bankedday", Globals.GetCurrentDayStr());
        Outside.Prefs.Save();
    }
}
