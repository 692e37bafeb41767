namespace Plinder;

/// <summary>The rows of the settings that are there only where a service stands behind them.</summary>
public partial class CalendarPopUp
{
    private static void AddServiceRows(List<(string Icon, string Text, SceneObject Control)> rows)
    {
        if (Outside.Analytics.HasDataPage) rows.Add(("egg.tiny", "settings.data", DataPrivacyButton.Make(layer)));

        if (Mail.IsPossible)
        {
            var button = Button.Make("ui.small", "icon.up", layer, SendSystemLog.PressSendButton)
                .Add(new SettingsButtonUI { onlyIfRemoteSendSystemLog = true });
            rows.Add(("icon.mail", "settings.log", button));
        }
        rows.RemoveAll(row => row.Control.Get<SettingsButtonUI>()?.ShouldBeVisible() == false);
    }

    /// <summary>Between chests that the player opens and flags that save themselves.</summary>
    public static void toggleAutoCheckpoints()
    {
        SoundManager.instance.playSound("menu_back", 0.8f);
        PremiumCheckpoint.ToggleCheckpointMode();
        Outside.Prefs.Save();
    }

    public static void ToggleHaptic() => HapticFeedback.ToggleFlag();
}
