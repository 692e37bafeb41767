/*
 * Keeps the checkpoint mode in CURRENT_MODE and in the saved preferences, and names the chunk that
 * goes with it. Init, Activate and the toggle all pass through ChangeCheckpointMode, which checks
 * the value, tells the listeners and saves. A separate saved number, 1 or 0, says whether the
 * first-time question is enabled.
 */
namespace Plinder;

/// <summary>How the player wants his checkpoints to open. A change takes effect when the next level is built.</summary>
public static class PremiumCheckpoint
{
    public enum MODE { NONE = -1, FREE, AUTO, FRUIT }

    public const string CHECKPOINT_MODE_KEY = "auto_checkpoint", CHECK_FIRST_PREMIUM_KEY = "setup_checkpoint_mode";
    public const MODE INITIAL_PREMIUM_MODE = MODE.FREE;
    /// <summary>Those that the toggle goes through.</summary>
    private static readonly MODE[] availableModes = [MODE.FREE, MODE.AUTO];

    public static event Action<MODE>? onModeChangeEvent;
    /// <summary>
    /// NONE until a mode is applied, so the first real mode always counts as a change and reaches
    /// the listeners.
    /// </summary>
    public static MODE CURRENT_MODE = MODE.NONE;

    public static string GetChunkName(MODE m) => m switch
    {
        MODE.FREE or MODE.AUTO => "Levels/checkpoint_premium",
        MODE.FRUIT => "Levels/checkpoint_premium_fruit",
        _ => "Levels/checkpoint",
    };
    public static string GetCurrentChunkName() => GetChunkName(CURRENT_MODE);

    /// <summary>Each flag saves itself when he passes, and its room stays closed.</summary>
    public static bool IsAutomatic => GetPlayerPrefsMode() == (int)MODE.AUTO;

    public static int GetPlayerPrefsMode() => Outside.Prefs.GetInt(CHECKPOINT_MODE_KEY);
    public static void Init() => ChangeCheckpointMode((MODE)GetPlayerPrefsMode());
    public static void Activate() => ChangeCheckpointMode(INITIAL_PREMIUM_MODE);

    public static void ApplySavedOrInitialMode()
    {
        if (Outside.Prefs.HasKey(CHECKPOINT_MODE_KEY)) Init();
        else Activate();
    }

    public static void ChangeCheckpointMode(MODE m)
    {
        // NONE is declared and passes this test; a saved 7 becomes FREE.
        if (!Enum.IsDefined(m)) m = INITIAL_PREMIUM_MODE;       // a saved number that means nothing
        // The same mode again neither calls the listeners nor saves.
        if (m == CURRENT_MODE)
        {
            Outside.Log.Line("Can't change checkpoint mode, new mode is the same as the current one");
            return;
        }
        CURRENT_MODE = m;
        Outside.Log.Line("NEW CURRENT CHECKPOINT MODE: " + m);
        // Listeners run before the save: CURRENT_MODE is already new for them, while
        // GetPlayerPrefsMode and IsAutomatic still read the old number.
        onModeChangeEvent?.Invoke(m);
        Outside.Prefs.SetInt(CHECKPOINT_MODE_KEY, (int)m);
    }

    public static void ToggleCheckpointMode()
    {
        // Before a mode has been applied there is nothing to toggle, and nothing is saved.
        if (CURRENT_MODE != MODE.NONE) ChangeCheckpointMode(GetNextMode());
    }

    public static MODE GetDefaultMode() => availableModes[0];

    public static MODE GetNextMode()
    {
        int place = Array.IndexOf(availableModes, CURRENT_MODE);
        // FREE stands at 0 and gives (0 + 1) % 2 = 1, AUTO; AUTO gives 2 % 2 = 0, FREE again.
        // FRUIT isn't in the list, so its place is -1 and the default, FREE, follows.
        if (place >= 0) return availableModes[(place + 1) % availableModes.Length];
        Outside.Log.Line("Can't find next checkpoint mode, the current mode is not in the Toggleable Modes list");
        Outside.Log.Line("Returning first element in the Toggleable Modes list...");
        return GetDefaultMode();
    }

    // ---- whether the calendar still has to ask once

    public static bool DoesFirstCheckpointModeExists() => Outside.Prefs.HasKey(CHECK_FIRST_PREMIUM_KEY);
    public static bool IsFirstCheckpointModeEnabled() => Outside.Prefs.GetInt(CHECK_FIRST_PREMIUM_KEY) == 1;
    public static void EnableFirstCheckpointMode() => Outside.Prefs.SetInt(CHECK_FIRST_PREMIUM_KEY, 1);
    public static void DisableFirstCheckpointMode() => Outside.Prefs.SetInt(CHECK_FIRST_PREMIUM_KEY, 0);
}
