namespace Plinder;

/// <summary>Lets the <see cref="UiButton"/> beside it be felt.</summary>
public sealed class HapticButton : Component
{
    protected override void Created()
    {
        if (Get<UiButton>() is { } button) button.Clicked += HapticFeedback.PressButton;
    }
}
