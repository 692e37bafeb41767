using System.Globalization;

namespace Plinder;

/// <summary>Whether this machine's calendar shows the day of the rest of the world. The time of day may be off.</summary>
public static class DateCheck
{
    public enum STATE { NOT_CHECKED, WRONG_DATE, CORRECT_DATE }

    private static readonly string[] statusString = ["NotChecked", "No", "Yes"];
    public static STATE currentState;
    public static DateTime? serverDate;

    public static void SetServerDate(DateTime date)
    {
        serverDate = date.Date;
        currentState = serverDate == Outside.Clock.GetLocalNow().Date ? STATE.CORRECT_DATE : STATE.WRONG_DATE;
    }

    /// <summary>As servers write it, "Sun, 06 Nov 1994 08:49:37 GMT"; the day that counts is the player's own.</summary>
    public static void Read(string header)
    {
        const string form = "ddd, dd MMM yyyy HH:mm:ss 'GMT'";
        if (DateTimeOffset.TryParseExact(
            header, form, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var time))
            SetServerDate(TimeZoneInfo.ConvertTime(time, Outside.Clock.LocalTimeZone).DateTime);
        else Outside.Log.Line($"ERROR when trying to get the date: \"{header}\" is none");
    }

    public static bool IsDevicesDateCorrect() => currentState == STATE.CORRECT_DATE;
    public static string GetStatusString() => statusString[(int)currentState];
}
