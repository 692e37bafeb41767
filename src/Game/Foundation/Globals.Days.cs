using System.Globalization;

namespace Plinder;

/// <summary>Calendar days. Today is the player's own, never before the game's first; each day has a key and a seed.</summary>
public static partial class Globals
{
    /// <summary>Both start from the day's seed. One draws its chunks, the other its enemies and traps.</summary>
    public static CustomRNG levelRNG = new(), enemyRNG = new();

    /// <summary>The first day that the calendar offers.</summary>
    public static DateTime firstDay;
    /// <summary>The day whose level is played and whose records are written.</summary>
    public static DateTime lastPlayedDay = Outside.Clock.GetLocalNow().DateTime;
    /// <summary>The day last chosen in the calendar.</summary>
    public static DateTime lastClickedDay = lastPlayedDay;

    /// <summary>So far the game's today is ahead of the player's.</summary>
    private static int daysAhead;

    /// <summary>The game's today, with the time of day. The debug switch "DFPL" looks three weeks ahead.</summary>
    public static DateTime getCurrentTime()
    {
        var now = Outside.Clock.GetLocalNow().DateTime.AddDays(daysAhead);
        if (FuturePlay.IsActive()) now = now.AddDays(21);
        return now < FIRST_DAY ? FIRST_DAY : now;
    }

    /// <summary>2016-05-11 is "160511", whatever calendar and digits the player's system prefers.</summary>
    public static string DayKey(DateTime date) => date.ToString("yyMMdd", CultureInfo.InvariantCulture);

    public static int getSeed(DateTime date) => date.Year * 10000 + date.Month * 100 + date.Day;

    public static string getLastPlayedDayStr() => DayKey(lastPlayedDay);
    public static string GetCurrentDayStr() => DayKey(getCurrentTime());
    public static DateTime GetLastPlayerDay() => lastPlayedDay;

    /// <summary>
    /// The tower to begin with, or else today's. A day that has not come yet becomes the game's today: calendars end there.
    /// </summary>
    public static void StartOn(DateTime? day)
    {
        daysAhead = 0;
        lastPlayedDay = lastClickedDay = day ?? getCurrentTime();
        daysAhead = Math.Max(0, (lastPlayedDay.Date - getCurrentTime().Date).Days);
        RefreshSeed(lastPlayedDay);
    }

    /// <summary>Today becomes the played and the chosen day.</summary>
    public static void UpdateDate()
    {
        dayToPlayTrophyAchieved = lastPlayedDay = lastClickedDay = getCurrentTime();
        RefreshSeed(lastClickedDay);
        UpdateDateSave(lastPlayedDay);
        firstDay = FIRST_DAY;
    }

    /// <summary>Marks a day as opened, unless it has a result already.</summary>
    public static void UpdateDateSave(DateTime date)
    {
        if (Outside.Prefs.HasKey(DayKey(date))) return;
        PlayerPrefsUtil.SetInt(DayKey(date), 0);
        PlayerPrefsUtil.Save();
    }

    public static void RefreshSeed(DateTime date) => RefreshSeed(getSeed(date));

    public static void RefreshSeed(int seed)
    {
        enemyRNG.initSeed(seed);
        levelRNG.initSeed(seed);
    }

    public static void ForceReloadLevel()
    {
        RefreshSeed(lastPlayedDay);
        ChangeDayToPlayTrophyAchieved(lastPlayedDay);
        playTrophyAchievedAnim = 0;
        FORCE_LEVEL_RELOAD = false;
    }

    public static void ChangeDayToPlayTrophyAchieved(DateTime date)
    {
        dayToPlayTrophyAchieved = date;
        dayStringToPlayTrophyAchieved = DayKey(date);
    }

    public static bool IsThisDateTodays(DateTime date) => date.Date == getCurrentTime().Date;
    public static bool IsDate1SameOrAfterDate2(DateTime date1, DateTime date2) => date1.Date >= date2.Date;
    public static bool IsCurrentDateWithingInclusiveRange(DateTime start, DateTime end) =>
        start.Date <= lastPlayedDay.Date && lastPlayedDay.Date <= end.Date;
    public static bool IsCurrentDateEqual(DateTime date) => lastPlayedDay.Date == date.Date;
    public static bool IsCurrentDateOnPlinderEvent() => lastPlayedDay.Date == PLINDER_DATE;
    public static bool IsCurrentDateBeforePlinderEvent() => lastPlayedDay.Date < PLINDER_DATE;
    public static bool IsCurrentDateAfterPlinderEvent() => lastPlayedDay.Date > PLINDER_DATE;

    /// <summary>Gold or better.</summary>
    public static bool IsThisDateCompleted(DateTime date) => Outside.Prefs.GetInt(DayKey(date), -1) > 2;

    /// <summary>
    /// The content update of the played day. The evening before an update counts as its day, unlike in all other tests.
    /// </summary>
    public static int getUpdateNumber() =>
        Reached(UPDATE_VALENTINES_DAY_DATE) ? 9
        : Reached(UPDATE8_CHRISTMAS_DATE) ? 8
        : Reached(UPDATE7_DATE) ? 7
        : Reached(UPDATE6_DATE) ? 6
        : Reached(UPDATE5_DATE) ? 5
        : Reached(UPDATE4_DATE) ? 4
        : Reached(UPDATE3_DATE) ? 3
        : Reached(UPDATE2_DATE) ? 2
        : 0;

    private static bool Reached(DateTime date) => (lastPlayedDay - date).Days >= 0;
}
