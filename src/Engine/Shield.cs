namespace Plinder.Engine;

/// <summary>An element of the user interface that does nothing but keep presses from what lies below it.</summary>
public sealed class Shield : Component
{
    protected override void PointerPressed() { }
}
