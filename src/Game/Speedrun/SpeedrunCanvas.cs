namespace Plinder;

public sealed partial class SpeedrunCanvas : Component
{
    public static SpeedrunCanvas? instance;
    public void InitProgressionBar() { }
    public void ToggleTimer() { }
}
