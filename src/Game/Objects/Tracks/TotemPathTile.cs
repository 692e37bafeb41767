namespace Plinder;

public sealed partial class TotemPathTile
{
    /// <summary>The same shapes and numbers as <see cref="CableTile.Orientation"/>.</summary>
    public enum Orientation
    {
        HORIZONTAL, VERTICAL,
        CORNER_UP_LEFT, CORNER_UP_RIGHT, CORNER_DOWN_LEFT, CORNER_DOWN_RIGHT,
        CORNER_LEFT_UP, CORNER_RIGHT_UP, CORNER_LEFT_DOWN, CORNER_RIGHT_DOWN,
        NONE
    }
}
