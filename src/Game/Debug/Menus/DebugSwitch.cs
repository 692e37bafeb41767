/*
 * Translates the type of a button into a name, a way to read the state and a way to change it, so
 * that the button need not know what it switches. Of makes a new record at each call, and the
 * record keeps no state: IsOn asks the globals, preferences or systems anew. A button calls Turn
 * with the opposite of IsOn, then asks IsOn again to choose its picture. The helpers below put the
 * delegates together.
 */
using static Plinder.SwitchDebugButtonCanvas;

namespace Plinder;

/// <summary>One of the makers' switches: what it is called, how it stands, and how it is turned on or off.</summary>
public sealed record DebugSwitch(string Name, Func<bool> IsOn, Action<bool> Turn)
{
    private const int LickCharacter = 1;

    /// <summary>None for the buttons that close or turn a page.</summary>
    public static DebugSwitch? Of(TYPE type) => type switch
    {
        TYPE.FUTURE_PLAY => Number("Three weeks ahead", FuturePlay.Key),
        TYPE.DISPLAY_LEVEL_NAMES => Saved("Chunk names", () => Globals.debugON, ShowLevelNames),
        TYPE.AUTO_SCORE => Number("Auto score", "DAS"),
        TYPE.BONUS_ROOM_ON => Number("Fruit machines", "DBRO"),
        TYPE.SPEEDRUN_UNLOCKED => Saved("Stopwatch", Speedrun.IsUnlock, Either(Speedrun.Unlock, Speedrun.Lock)),
        TYPE.HAPTIC_FEEDBACK => new("Haptics", HapticFeedback.IsFlagEnabled, _ => HapticFeedback.ToggleFlag()),
        TYPE.SPEEDRUN_DEBUG_MODE => Saved("Restore the time", RestoresTime, RestoreTime),
        TYPE.CUSTOM_LEADERBOARD => Saved("Own leaderboard", CustomLeaderboard.IsEnabled, CustomLeaderboard.SetLeaderboardPrefs),
        TYPE.BUILTIN_LEADERBOARD => Saved(
            "Event leaderboards", SpeedrunLeaderboard.IsEnabled, SpeedrunLeaderboard.SetLeaderboardPrefs),
        TYPE.FORCE_DIALOG => new("Boxes always ask", DialogPrefs.IsBypassDialogFlagActive, DialogPrefs.ToggleBypassDialogFlag),
        TYPE.FORCE_POWERUP_BOX => new(
            "Force boxes", () => RewardPowerupData.FORCE_POWERUP_BOX, RewardPowerupData.ToggleForcePowerupBox),
        TYPE.DEBUG_BUTTONS => new("Debug buttons", DebugCanvas.IsActive, Either(DebugCanvas.Activate, DebugCanvas.Deactivate)),
        TYPE.SHOW_DAY_THEME => new("Themes of the days", Calendar.GetDebugThemeDayPrefs, ShowThemes),
        _ => null,
    };

    /// <summary>
    /// The two delegates are joined and run in order, so the change is made before the preferences
    /// are written; if turn throws, nothing is saved.
    /// </summary>
    private static DebugSwitch Saved(string name, Func<bool> isOn, Action<bool> turn)
        => new(name, isOn, turn + (_ => Outside.Prefs.Save()));

    /// <summary>
    /// The switch counts as on for the number 1 alone, and turning it writes what Enums.GetInt
    /// makes of the bool.
    /// </summary>
    private static DebugSwitch Number(string name, string key)
        => Saved(name, () => Outside.Prefs.GetInt(key) == 1, on => Outside.Prefs.SetInt(key, Enums.GetInt(on)));

    /// <summary>
    /// Folds a pair of methods without arguments into one setter; the choice is made at each call,
    /// not when the switch is built.
    /// </summary>
    private static Action<bool> Either(Action turnOn, Action turnOff) => on => (on ? turnOn : turnOff)();

    private static bool RestoresTime() => Speedrun.GetDebugMode() == Speedrun.DebugMode.RESTORE;
    private static void RestoreTime(bool on)
        => Speedrun.ChangeDebugMode(on ? Speedrun.DebugMode.RESTORE : Speedrun.DebugMode.NORMAL);

    private static void ShowThemes(bool on) => Calendar.SetDebugThemeDayPrefs(on ? Enums.Value.ENABLED : Enums.Value.DISABLED);

    /// <summary>This switch also brings the character with the tongue, who stays when the names go.</summary>
    private static void ShowLevelNames(bool on)
    {
        Outside.Prefs.SetInt("DDLN", Enums.GetInt(on));
        if (!on) return;
        CharacterManager.Get().SetCurrentCharacter(LickCharacter, save: true);
        // The character is chosen and saved even where there is no player; one who is present gets
        // the new animations at once.
        if (Player.instance is { } player) CharacterManager.Get().SetupAnims(player);
    }
}
