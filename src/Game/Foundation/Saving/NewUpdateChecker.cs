using System.Globalization;

namespace Plinder;

/// <summary>Whether this build is new enough for the levels of today. What counts is the second number of the version.</summary>
public static class NewUpdateChecker
{
    public const int DEFAULT_CURRENT_APP_VERSION = 16, DEFAULT_REMOTE_APP_VERSION = 16;
    public const string REMOTE_APP_VERSION_STRING = "MIN_APP_VERSION_UPDATE";

    public static int CURRENT_APP_VERSION, REMOTE_APP_VERSION;

    public static void Init() => CURRENT_APP_VERSION = GetCurrentAppVersion();

    public static int GetCurrentAppVersion() =>
        Outside.AppVersion.Split('.') is [_, var second, ..]
            && int.TryParse(second, NumberStyles.None, CultureInfo.InvariantCulture, out var version)
            ? version : DEFAULT_CURRENT_APP_VERSION;

    public static void LoadRemoteValue()
    {
        REMOTE_APP_VERSION = Outside.Remote.GetInt(REMOTE_APP_VERSION_STRING, DEFAULT_REMOTE_APP_VERSION);
        Outside.Log.Line($"--REMOTE_APP_VERSION: {REMOTE_APP_VERSION}");
    }

    /// <summary>An equal number is not new enough.</summary>
    public static bool IsVersionRecentEnough()
    {
        Outside.Log.Line($"CURRENT_APP_VERSION: {CURRENT_APP_VERSION}");
        Outside.Log.Line($"REMOTE_APP_VERSION: {REMOTE_APP_VERSION}");
        return REMOTE_APP_VERSION < CURRENT_APP_VERSION;
    }
}
