namespace Plinder;

/// <summary>Whether a reward box asks before it opens, and whether the player has ever answered.</summary>
public static class DialogPrefs
{
    public const string SEEN_POWERUPBOX_DIALOG_KEY = "SeenPowerupBoxDialogKey";
    public const int UNKNOWN_VALUE = -1, FALSE_VALUE = 0, TRUE_VALUE = 1;

    /// <summary>A debug switch: only with it do the boxes ask, and then each time.</summary>
    public static bool BYPASS_DIALOG_FLAG;

    public static bool CanShowPowerupDialog() => BYPASS_DIALOG_FLAG;
    public static bool IsBypassDialogFlagActive() => BYPASS_DIALOG_FLAG;
    public static void ToggleBypassDialogFlag(bool value) => BYPASS_DIALOG_FLAG = value;

    public static int GetSeenPowerupDialogValue() => Outside.Prefs.GetInt(SEEN_POWERUPBOX_DIALOG_KEY, UNKNOWN_VALUE);
    public static bool HaveSeenPowerupDialog() => GetSeenPowerupDialogValue() == TRUE_VALUE;
    public static void SetSeenPowerupDialogValue(int value) => Outside.Prefs.SetInt(SEEN_POWERUPBOX_DIALOG_KEY, value);
    public static void ActivateSeenPowerupDialog() => SetSeenPowerupDialogValue(TRUE_VALUE);
}
