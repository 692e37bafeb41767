/*
 * Decides whether the system is too old by comparing a fixed version number with a minimum from
 * the remote settings. Until LoadRemoteValue has run, the check is off and the built-in minimums
 * stand.
 */
namespace Plinder;

/// <summary>Which systems are too old for the game; no desktop is.</summary>
public static partial class CheckOS
{
    public static bool IS_ACTIVE_CHECK_MIN_OS_VERSION;
    public static int ACTIVE_MIN_IOS_OS_VERSION = 11, ACTIVE_MIN_ANDROID_OS_VERSION = 23;

    public static void LoadRemoteValue()
    {
        // The fallbacks repeat the field initialisers, so a missing setting leaves the check off.
        IS_ACTIVE_CHECK_MIN_OS_VERSION = Outside.Remote.GetBool("CHECK_MINIMUM_OS_VERSION", false);
        ACTIVE_MIN_IOS_OS_VERSION = Outside.Remote.GetInt("MIN_IOS_OS_VERSION", 11);
        ACTIVE_MIN_ANDROID_OS_VERSION = Outside.Remote.GetInt("MIN_ANDROID_OS_VERSION", 23);
        Outside.Log.Line($"--IS_ACTIVE_CHECK_MIN_OS_VERSION: {IS_ACTIVE_CHECK_MIN_OS_VERSION}");
        Outside.Log.Line($"--ACTIVE_MIN_IOS_OS_VERSION: {ACTIVE_MIN_IOS_OS_VERSION}");
        Outside.Log.Line($"--ACTIVE_MIN_ANDROID_OS_VERSION: {ACTIVE_MIN_ANDROID_OS_VERSION}");
    }

    private const int DESKTOP = 34;

    /// <summary>As phones count their systems.</summary>
    public static int GetOperativeSystemVersion() => DESKTOP;
    public static bool IsCheckOSVersionActive() => IS_ACTIVE_CHECK_MIN_OS_VERSION;
    /// <summary>
    /// Reads the Android minimum only. An equal version passes: 34 &lt; 23 is false, while a
    /// minimum of 35 would make it true.
    /// </summary>
    public static bool IsOldVersion() => IsCheckOSVersionActive() && GetOperativeSystemVersion() < ACTIVE_MIN_ANDROID_OS_VERSION;
}
