/*
 * Switches a tester's tools on and off and carries out what their buttons and keys ask. Activate
 * and Deactivate store the setting and raise onActivate, which ToggleVisible answers; Started
 * reads the stored state for a component that comes later. The canvas is built at the first
 * showing and only hidden afterwards. FrameStep calls the same handlers as the column's buttons,
 * and these check IsActive again for themselves.
 */
namespace Plinder;

/// <summary>A tester's buttons and keys in the tower. They are there only while their switch is on.</summary>
public sealed partial class DebugCanvas : Component
{
    public const string DEBUG_CANVAS_ACTIVE_PREFS_KEY = "DEBUG_CANVAS_ACTIVE";

    /// <summary>
    /// Each number is both an index into Cast.All, for the row's name, and the character given to
    /// CharacterManager, so the two must count alike.
    /// </summary>
    private const int LickCharacter = 1, MagicYolkCharacter = 59, HelmetCharacter = 60;

    public static event Action<bool>? onActivate;

    public static readonly Template Template = new("debug canvas", o => o.Add(new DebugCanvas()));

    public string killPlayerKeyCode = "K", reloadLevelKeyCode = "R", invinciblePlayerKeyCode = "I";
    public string moveChunkUpKeyCode = "Up", moveChunkDownKeyCode = "Down";

    /// <summary>Built when first shown: a player's level carries none of it.</summary>
    public SceneObject? canvas, PowerUpsParent, MoreButtonsParent;

    public bool IsVisible => canvas is { Active: true };

    public static bool IsActive() => Testing.IsLevelAppActive || GetPrefsUserSubscription() == Enums.Value.ENABLED;

    public static Enums.Value GetPrefsUserSubscription() => Enums.GetValue(Outside.Prefs.GetInt(DEBUG_CANVAS_ACTIVE_PREFS_KEY));

    public static void Activate() => Switch(true);
    public static void Deactivate() => Switch(false);

    private static void Switch(bool on)
    {
        // The setting is written first, so that a listener which calls IsActive gets the new
        // state.
        Outside.Prefs.SetInt(DEBUG_CANVAS_ACTIVE_PREFS_KEY, Enums.GetInt(on));
        onActivate?.Invoke(on);
    }

    /// <summary>
    /// onActivate is static and would hold on to this component, so what is added here must be
    /// taken off in Disabled.
    /// </summary>
    protected override void Enabled() => onActivate += ToggleVisible;
    protected override void Disabled() => onActivate -= ToggleVisible;
    protected override void Started() => ToggleVisible(IsActive());

    public void ToggleVisible(bool visible)
    {
        // Hiding before the first showing builds nothing, and canvas stays null.
        if (visible && canvas == null) Object.Add(canvas = BuildCanvas());
        canvas?.Active = visible;
        IngameUI.instance?.shareScreenButton?.debugCanvas = canvas;
    }

    protected override void FrameStep()
    {
        var keys = Scene.Keys;
        if (keys.Taken || !IsActive()) return;      // who types a word means no hot key
        if (keys.Pressed(killPlayerKeyCode)) OnPressKillPlayerButton();
        if (keys.Pressed(reloadLevelKeyCode)) OnPressReloadLevelButton();
        if (keys.Pressed(invinciblePlayerKeyCode)) OnPressInvinciblePlayerButton();
        if (keys.Pressed(moveChunkUpKeyCode))
        {
            Scene.Log.Line("chunk up");
            OnPressMoveChunkUpButton();
        }
        if (keys.Pressed(moveChunkDownKeyCode))
        {
            Scene.Log.Line("chunk down");
            OnPressMoveChunkDownButton();
        }
    }

    public void OnPressKillPlayerButton()
    {
        if (!IsActive()) return;
        if (Player.instance is { } player) player.StartDeath(forceDeath: true);
        else Scene.Log.Line("ERROR! No player instance found...");
    }

    /// <summary>The key also works over the calendar, whose window goes with the scene.</summary>
    public void OnPressReloadLevelButton()
    {
        if (!IsActive()) return;
        // Drops a day that was clicked on the calendar but not played.
        Globals.lastClickedDay = Globals.lastPlayedDay;
        Level.Restart();
    }

    /// <summary>
    /// Despite its name this makes nobody invincible: it opens the sheet of powers, and
    /// TriggerPowerUp does the rest. Before the canvas is built there is no sheet and nothing
    /// happens.
    /// </summary>
    public void OnPressInvinciblePlayerButton()
    {
        if (IsActive()) PowerUpsParent?.Active = true;
    }

    public void OnPressMoveChunkUpButton()
    {
        if (IsActive()) Player.instance?.FastTravelToNextChunk();
    }

    public void OnPressMoveChunkDownButton()
    {
        if (IsActive()) Player.instance?.FastTravelToPreviousChunk();
    }

    public void OnPressMoreButtonsButton()
    {
        if (IsActive()) MoreButtonsParent?.Active = !MoreButtonsParent.ActiveInTree;
    }

    public void PressedTestNotifications()
    {
        Scene.Log.Line("test notifications");
        PushNotificationHelper.TestScheduleNotification();
    }

    public void PressedCancelNotifications()
    {
        Scene.Log.Line("cancel notifications");
        PushNotificationHelper.CancelScheduleNotifications();
    }

    public void PressedTryNewLick() => TryCharacter(LickCharacter);
    public void PressedTryMagicYolk() => TryCharacter(MagicYolkCharacter);
    public void PressedTryHelmet() => TryCharacter(HelmetCharacter);

    /// <summary>The whole tower mild, then middle, then sharp, then again as its places ask.</summary>
    public void PressedNextGrade()
    {
        // Grades step up in the order of their enum, and Sharp leads back to null.
        // Level.triedGrade is static, so it outlasts the restart that follows.
        Level.triedGrade = Level.triedGrade switch { null => Grade.Mild, Grade.Sharp => null, var grade => grade + 1 };
        OnPressReloadLevelButton();
    }

    private void TryCharacter(int character)
    {
        // The choice comes before SetupAnims, which is given only the player. Without a player the
        // choice still stands.
        CharacterManager.Get().SetCurrentCharacter(character, save: false);
        if (Player.instance is { } player) CharacterManager.Get().SetupAnims(player);
        MoreButtonsParent?.Active = false;
    }

    public void TriggerPowerUp(Player.Power power)
    {
        PowerUpsParent?.Active = false;
        if (!IsActive() || Player.instance is not { } player) return;
        // Ending comes first; the other way round the new power would be ended as well.
        player.EndAllPowerups();
        player.triggerPowerUp(power);
    }
}
