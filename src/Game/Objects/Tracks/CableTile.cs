namespace Plinder;

public sealed partial class CableTile
{
    /// <summary>The shape of one piece of cable; the corners are named by the way in and the way out.</summary>
    public enum Orientation
    {
        HORIZONTAL, VERTICAL,
        CORNER_UP_LEFT, CORNER_UP_RIGHT, CORNER_DOWN_LEFT, CORNER_DOWN_RIGHT,
        CORNER_LEFT_UP, CORNER_RIGHT_UP, CORNER_LEFT_DOWN, CORNER_RIGHT_DOWN,
        NONE
    }
}
