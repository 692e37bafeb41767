namespace Plinder;

/// <summary>Drops in at checkpoints and tells how long it is to the next tower.</summary>
public sealed partial class NewLevelClock : Component
{
    public static NewLevelClock? instance;
    public bool Down { get; private set; }
    public void Show(bool down) => Down = down;
    public void ShowSharing(bool show, string cup) { }
}
