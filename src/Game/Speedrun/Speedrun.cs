namespace Plinder;

public static partial class Speedrun
{
    public const string unlockStr = "SpeedrunUnlocked";

    public static bool IsEnabled() => Outside.Prefs.GetInt(unlockStr) == 1;

    /// <summary>On for everybody, from the first launch.</summary>
    public static void Enable() => Outside.Prefs.SetInt(unlockStr, 1);
}
