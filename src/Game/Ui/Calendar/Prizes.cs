namespace Plinder;

/// <summary>Today's cups on their way to the present bar: a saved flag for each tells how far it has come.</summary>
public static class Prizes
{
    public const string AVAILABLE_ON_ANY_DATE_REMOTE_STRING = "PRIZES_AVAILABLE_ON_ANY_DATE";
    public const bool AVAILABLE_ON_ANY_DATE_DEFAULT_VALUE = true;

    /// <summary>The keys of the flags in the saved data.</summary>
    public const string Bronze = "bb", Silver = "sb", Gold = "gb", Fruit = "fb";
    private const string DayOfFlags = "bankedday";
    private const int NotWon = 0, Won = 1, Counted = 2;
    private static readonly string[] flags = [Bronze, Silver, Gold, Fruit];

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
        string banked = Outside.Prefs.GetString(DayOfFlags), today = Globals.GetCurrentDayStr();
        Outside.Log.Line($"bankedday: {banked}\nGlobals.getCurrentTime() yyMMdd: {today}");
        if (banked == today) return true;
        foreach (var flag in flags) Outside.Prefs.SetInt(flag, NotWon);
        Outside.Prefs.SetString(DayOfFlags, today);
        return false;
    }

    /// <summary>False for a cup that the bar has counted already: it is not won twice.</summary>
    public static bool Win(string flag)
    {
        if (Outside.Prefs.GetInt(flag) == Counted) return false;
        Outside.Prefs.SetInt(flag, Won);
        return true;
    }

    /// <summary>The bar takes a cup. False unless it was won and is still to be counted.</summary>
    public static bool Count(string flag)
    {
        if (Outside.Prefs.GetInt(flag) != Won) return false;
        Outside.Prefs.SetInt(flag, Counted);
        return true;
    }

    /// <summary>A debug switch: the calendar celebrates all four cups of today.</summary>
    public static void WinAll()
    {
        foreach (var flag in flags) Outside.Prefs.SetInt(flag, Won);
        Outside.Prefs.SetString(DayOfFlags, Globals.GetCurrentDayStr());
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
                if (!keepNew || Outside.Prefs.GetInt(flags[i]) != Won)
                    Outside.Prefs.SetInt(flags[i], i < result ? Counted : NotWon);
        // Else the first new cup of the date would take them for yesterday's, and count the old ones again.
        if (!keepNew) Outside.Prefs.SetString(DayOfFlags, Globals.GetCurrentDayStr());
        Outside.Prefs.Save();
    }
}
