using System.Globalization;

namespace Plinder;

public static partial class Speedrun
{
    public enum TimeFormat { MINUTES_AND_SECONDS, INCLUDE_FRACTION, INCLUDE_FRACTION_THREE_DIGITS, MINUTES_AND_SECONDS_SPACE }

    public const string prefsRecordSufix = "time";
    public const string unlockStr = "SpeedrunUnlocked";

    public static bool IsEnabled() => Outside.Prefs.GetInt(unlockStr) == 1;

    /// <summary>On for everybody, from the first launch.</summary>
    public static void Enable() => Outside.Prefs.SetInt(unlockStr, 1);

    // ---- the best time of a day, in seconds

    public static string GetRecordKey(DateTime date) => Globals.DayKey(date) + prefsRecordSufix;
    public static bool HaveRecord(DateTime date) => Outside.Prefs.HasKey(GetRecordKey(date));
    public static float GetRecord(DateTime date) => Outside.Prefs.GetFloat(GetRecordKey(date), -1);

    /// <summary>Fractions are cut, not rounded: a time never looks better than it was. There are no hours.</summary>
    public static string GetTextTimeFormat(float time, TimeFormat format)
    {
        time = time > 0 ? time : 0;
        var (minutes, seconds) = Math.DivRem((int)time, 60);
        return string.Format(CultureInfo.InvariantCulture, format switch
        {
            TimeFormat.INCLUDE_FRACTION => "{0:00}:{1:00}:{2:00}",
            TimeFormat.INCLUDE_FRACTION_THREE_DIGITS => "{0:00}:{1:00}:{3:000}",
            TimeFormat.MINUTES_AND_SECONDS_SPACE => "{0:00} {1:00}",
            _ => "{0:00}:{1:00}",
        }, minutes, seconds, (int)(time * 100) % 100, (int)(time * 1000) % 1000);
    }
}
