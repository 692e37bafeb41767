namespace Plinder;

/// <summary>A button on a page of the makers' switches: it turns one over, turns the page, or closes it.</summary>
public class SwitchDebugButtonCanvas : Component
{
    public enum TYPE
    {
        FUTURE_PLAY = 0, DISPLAY_LEVEL_NAMES = 2, AUTO_SCORE, BONUS_ROOM_ON, CLOSE_BUTTON, PREVIOUS_BUTTON, NEXT_BUTTON,
        SPEEDRUN_UNLOCKED, HAPTIC_FEEDBACK, SPEEDRUN_DEBUG_MODE, CUSTOM_LEADERBOARD, BUILTIN_LEADERBOARD,
        FORCE_DIALOG = 15, FORCE_POWERUP_BOX, DEBUG_BUTTONS, SHOW_DAY_THEME,
    }

    public TYPE buttonType;
    public Look buttonOn = new("ui.switch"), buttonOff = new("ui.switch.off");
    /// <summary>The page that it sits on, and the one that it turns to.</summary>
    public SceneObject? popup, targetDirectionalButton;

    protected override void Enabled() => SetButtonVisualState();
    protected override void Tapped() => OnPressButton();

    public bool IsButtonDirectional() => buttonType is TYPE.PREVIOUS_BUTTON or TYPE.NEXT_BUTTON;

    public void OnPressButton()
    {
        if (DebugSwitch.Of(buttonType) is { } turned) turned.Turn(!turned.IsOn());
        if (buttonType == TYPE.CLOSE_BUTTON && popup != null) Globals.ignoreRegularButtons = popup.Active = false;
        if (IsButtonDirectional())
        {
            targetDirectionalButton?.Active = true;
            popup?.Active = false;
        }
        SetButtonVisualState();
    }

    /// <summary>A page that goes with its window, by the back key say, must not leave all other buttons deaf.</summary>
    protected override void Destroyed()
    {
        if (buttonType == TYPE.CLOSE_BUTTON && popup is { Active: true }) Globals.ignoreRegularButtons = false;
    }

    public void SetButtonVisualState()
    {
        if (DebugSwitch.Of(buttonType) is { } shown) Get<SpriteRenderer>()!.Show(shown.IsOn() ? buttonOn : buttonOff);
    }
}
