namespace Plinder;

/// <summary>Greys the button beside it while a dialog or a scene has the player's attention.</summary>
public sealed class ControlButtonState : Component
{
    protected override void FrameStep() => Get<UiButton>()!.Grey = Globals.ignoreRegularButtons;
}
