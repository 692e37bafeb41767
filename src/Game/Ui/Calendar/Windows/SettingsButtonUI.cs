namespace Plinder;

/// <summary>
/// Lies on the button of a row of the settings, and says whether that row is there at all. The window asks once, when it
/// is built. On and off are shown by <see cref="TogglePrefs"/>.
/// </summary>
public sealed class SettingsButtonUI : Component
{
    public const string SEND_SYSTEM_LOG_REMOTE_STRING = "SEND_SYSTEM_LOG";
    public const bool SEND_SYSTEM_LOG_DEFAULT_VALUE = false;

    /// <summary>Players may send their log.</summary>
    public static bool SEND_SYSTEM_LOG_REMOTE_VALUE;

    /// <summary>Belongs to another platform: never shown.</summary>
    public bool onlyIOS;
    public bool onlyFuturePlay, onlyIfRemoteSendSystemLog;

    public static void LoadRemoteValue()
    {
        SEND_SYSTEM_LOG_REMOTE_VALUE = Outside.Remote.GetBool(SEND_SYSTEM_LOG_REMOTE_STRING, SEND_SYSTEM_LOG_DEFAULT_VALUE);
        Outside.Log.Line($"--SEND_SYSTEM_LOG_REMOTE_VALUE: {SEND_SYSTEM_LOG_REMOTE_VALUE}");
    }

    public bool ShouldBeVisible()
        => !onlyIOS
        && (!onlyFuturePlay || FuturePlay.IsActive())
        && (!onlyIfRemoteSendSystemLog || SEND_SYSTEM_LOG_REMOTE_VALUE);
}
