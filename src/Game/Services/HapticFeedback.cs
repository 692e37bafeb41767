namespace Plinder;

/// <summary>The calls stay; a desktop has no motor to shake.</summary>
public static class HapticFeedback
{
    public enum Kind { ImpactLight, Failure }
    public static void Trigger(Kind kind) { }
    public static void PressButton() { }
}
