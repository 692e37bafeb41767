namespace Plinder.Engine;

/// <summary>An element of the user interface that keeps presses from what lies below it.</summary>
public sealed class Shield : Component
{
    public Action? Clicked;

    protected override void PointerPressed() { }
    protected override void Tapped() => Clicked?.Invoke();
}
