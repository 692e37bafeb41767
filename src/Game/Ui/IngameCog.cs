namespace Plinder;

/// <summary>Stops the climb and opens the calendar.</summary>
public sealed partial class IngameCog : Component
{
    public static IngameCog? instance;
    public void PressCog() { }
}
