/*
 * Takes the switch for sending logs from the remote settings; it is false until LoadRemoteValue
 * runs, and without a setting.
 */
namespace Plinder;

public sealed partial class SettingsButtonUI : Component
{
    /// <summary>Players may send their log.</summary>
    public static bool SEND_SYSTEM_LOG_REMOTE_VALUE;

    public static void LoadRemoteValue()
    {
        SEND_SYSTEM_LOG_REMOTE_VALUE = Outside.Remote.GetBool("SEND_SYSTEM_LOG", false);
        Outside.Log.Line($"--SEND_SYSTEM_LOG_REMOTE_VALUE: {SEND_SYSTEM_LOG_REMOTE_VALUE}");
    }
}
