namespace Plinder;

public sealed partial class GameCamera : Component
{
    /// <summary>In a room beside the climbing column.</summary>
    public bool isOnOtherScreen => Position.X is < 0 or > 224;
}
