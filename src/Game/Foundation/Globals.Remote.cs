using System.Globalization;

namespace Plinder;

public static partial class Globals
{
    /// <summary>From this day on the generator applies its newer rule for elements.</summary>
    public static DateTime ENEMY_CHUNKS_FIX_DATE = new(2019, 7, 1);

    private const string ADD_ENEMY_CHUNKS_FIX_DATE_DEFAULT_VALUE = "190701";
    private const string ADD_ENEMY_CHUNKS_FIX_DATE_REMOTE_STRING = "ADD_ENEMY_CHUNKS_FIX_DATE";

    /// <summary>As it was received, also when it is no date.</summary>
    public static string ADD_ENEMY_CHUNKS_FIX_DATE_REMOTE_VALUE = ADD_ENEMY_CHUNKS_FIX_DATE_DEFAULT_VALUE;

    /// <summary>A date that is none leaves the old one in force.</summary>
    public static void LoadRemoteValue()
    {
        var remote = ADD_ENEMY_CHUNKS_FIX_DATE_REMOTE_VALUE = Outside.Remote.GetString(
            ADD_ENEMY_CHUNKS_FIX_DATE_REMOTE_STRING, ADD_ENEMY_CHUNKS_FIX_DATE_DEFAULT_VALUE);
        Outside.Log.Line($"--ADD_ENEMY_CHUNKS_FIX_DATE_REMOTE_VALUE: {remote}");
        if (DateTime.TryParseExact("20" + remote, "yyyyMMdd", CultureInfo.InvariantCulture, DateTimeStyles.None, out var date))
            ENEMY_CHUNKS_FIX_DATE = date;
    }
}
