namespace Plinder.Engine;

/// <summary>
/// More room for a button: what this object shows takes presses for it, and the button sinks as if it were hit.
/// </summary>
public sealed class ButtonArea(Component button) : Component
{
    protected override void PointerPressed() => button.RunPointerPressed();
    protected override void PointerLeft() => button.RunPointerLeft();
    protected override void PointerReleased() => button.RunPointerReleased();
    protected override void Tapped() => button.RunTapped();
}
