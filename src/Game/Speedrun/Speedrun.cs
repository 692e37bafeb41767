namespace Plinder;

/// <summary>What the stopwatch keeps in the saved data, and how a time is written. None of it travels to other devices.</summary>
public static class Speedrun
{
    /// <summary>What a death does to the time: only before the first flag it is turned back, or always.</summary>
    public enum DebugMode { NORMAL, RESTORE, LENGTH }
    public enum TimeFormat { MINUTES_AND_SECONDS, INCLUDE_FRACTION, INCLUDE_FRACTION_THREE_DIGITS, MINUTES_AND_SECONDS_SPACE }

    public const string prefsCurrentTimeSufix = "currenttime", prefsRecordSufix = "time";
    public const string unlockStr = "SpeedrunUnlocked", restoreStr = "SpeedrunRestoreTime";
    /// <summary>Characters that any time fits into.</summary>
    public const int LongestText = 16;

    public static bool IS_ENABLED = true;

    // ---- on and off

    public static void Lock() => Outside.Prefs.SetInt(unlockStr, 0);
    public static void Unlock() => Outside.Prefs.SetInt(unlockStr, 1);
    public static bool HaveLockPrefs() => Outside.Prefs.HasKey(unlockStr);
    public static bool IsUnlock() => Outside.Prefs.GetInt(unlockStr) == 1;
    public static bool IsEnabled() => IS_ENABLED && IsUnlock();

    /// <summary>On for everybody, from the first launch.</summary>
    public static void Enable()
    {
        if (!IsEnabled()) Unlock();
    }

    // ---- the time at which a day goes on from its flag, in seconds

    public static string GetCurrentTimeKey(DateTime date) => Globals.DayKey(date) + prefsCurrentTimeSufix;
    public static bool HaveCurrentTime(DateTime date) => Outside.Prefs.HasKey(GetCurrentTimeKey(date));
    public static float GetCurrentTime(DateTime date) => Outside.Prefs.GetFloat(GetCurrentTimeKey(date));
    public static void SetCurrentTime(DateTime date, float newCurrentTime)
        => Outside.Prefs.SetFloat(GetCurrentTimeKey(date), newCurrentTime);
    public static void DeleteCurrentTime(DateTime date) => Outside.Prefs.DeleteAndSave(GetCurrentTimeKey(date));

    /// <summary>
    /// A number has come from another device. If it is a day's flag, the time saved here belongs to a lower one: going on
    /// with it would leave a stretch of the tower untimed.
    /// </summary>
    public static void ForgetTimeOfReplacedFlag(string key)
    {
        if (key is [_, _, _, _, _, _, 'c']) Outside.Prefs.DeleteKey(key[..^1] + prefsCurrentTimeSufix);
    }

    // ---- the best time of a day, in seconds

    public static string GetRecordKey(DateTime date) => Globals.DayKey(date) + prefsRecordSufix;
    public static bool HaveRecord(DateTime date) => Outside.Prefs.HasKey(GetRecordKey(date));
    public static float GetRecord(DateTime date) => Outside.Prefs.GetFloat(GetRecordKey(date), -1);
    public static void SetRecord(DateTime date, float newRecord) => Outside.Prefs.SetFloat(GetRecordKey(date), newRecord);
    public static void DeleteRecord(DateTime date) => Outside.Prefs.DeleteAndSave(GetRecordKey(date));

    // ---- for developers

    public static bool HaveDebugMode() => Outside.Prefs.HasKey(restoreStr);
    public static void SetRestoreDebugMode() => ChangeDebugMode(DebugMode.RESTORE);

    public static DebugMode GetDebugMode()
        => Outside.Prefs.GetInt(restoreStr) == (int)DebugMode.RESTORE ? DebugMode.RESTORE : DebugMode.NORMAL;

    public static void ChangeDebugMode(DebugMode mode)
    {
        if (mode is DebugMode.NORMAL or DebugMode.RESTORE) Outside.Prefs.SetInt(restoreStr, (int)mode);
    }

    // ---- as text

    /// <summary>Fractions are cut, not rounded. There are no hours.</summary>
    public static string GetTextTimeFormat(float time, TimeFormat format)
        => new(Write(time, format, stackalloc char[LongestText]));

    /// <summary>The same without a string, for a clock that changes in every frame. The text is the end of the room.</summary>
    public static ReadOnlySpan<char> Write(float time, TimeFormat format, Span<char> room)
    {
        time = time > 0 ? time : 0;
        int start = room.Length;
        if (format == TimeFormat.INCLUDE_FRACTION) Prepend(room, ref start, ':', (int)(time * 100) % 100, 2);
        if (format == TimeFormat.INCLUDE_FRACTION_THREE_DIGITS) Prepend(room, ref start, ':', (int)(time * 1000) % 1000, 3);
        Prepend(room, ref start, format == TimeFormat.MINUTES_AND_SECONDS_SPACE ? ' ' : ':', (int)time % 60, 2);
        Prepend(room, ref start, null, (int)time / 60, 2);
        return room[start..];
    }

    private static void Prepend(Span<char> room, ref int start, char? separator, int number, int digits)
    {
        for (; digits > 0 || number > 0; digits--, number /= 10) room[--start] = (char)('0' + number % 10);
        if (separator is { } sign) room[--start] = sign;
    }
}
