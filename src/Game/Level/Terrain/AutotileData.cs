namespace Plinder;

/// <summary>How terrain names its shapes: by the sides on which a cell goes on, or where its block ends.</summary>
public static class AutotileData
{
    /// <summary>
    /// SOLID: strips of one cell's width, named after the sides with a neighbour. EMPTY: blocks, after the sides without.
    /// </summary>
    public enum Type
    {
        SOLID_NONE, SOLID_RIGHT, SOLID_DOWN, SOLID_LEFT, SOLID_UP, SOLID_VERTICAL, SOLID_HORIZONTAL,
        EMPTY_UP_LEFT, EMPTY_UP, EMPTY_UP_RIGHT, EMPTY_LEFT, EMPTY_NONE,
        EMPTY_RIGHT, EMPTY_DOWN_LEFT, EMPTY_DOWN, EMPTY_DOWN_RIGHT,
    }

    /// <summary>Two looks in each theme. They meet without joining.</summary>
    public enum Skin { NONE, A, B }

    public const int TILE_SIZE = 16;
    public const string GENERIC_SKIN_NAME = "Autotile";
    public const Type TILE_FALLBACK_TYPE = Type.SOLID_NONE, CLOUDPLAT_FALLBACK_TYPE = Type.SOLID_HORIZONTAL;
    private static readonly string[] names = ["", "Autotile_A", "Autotile_B"];

    /// <summary>By the neighbours of the same piece: 1 above, 2 right, 4 below, 8 left.</summary>
    private static readonly Type[] shapes =
    [
        Type.SOLID_NONE, Type.SOLID_UP, Type.SOLID_RIGHT, Type.EMPTY_DOWN_LEFT,
        Type.SOLID_DOWN, Type.SOLID_VERTICAL, Type.EMPTY_UP_LEFT, Type.EMPTY_LEFT,
        Type.SOLID_LEFT, Type.EMPTY_DOWN_RIGHT, Type.SOLID_HORIZONTAL, Type.EMPTY_DOWN,
        Type.EMPTY_UP_RIGHT, Type.EMPTY_RIGHT, Type.EMPTY_UP, Type.EMPTY_NONE,
    ];

    public static string GetSkinName(Skin skin) => names[(int)skin];

    public static Type GetTileType(bool up, bool right, bool down, bool left)
        => shapes[(up ? 1 : 0) + (right ? 2 : 0) + (down ? 4 : 0) + (left ? 8 : 0)];

    public static Type GetCloudPlatType(bool right, bool left) => GetTileType(false, right, false, left);

    /// <summary>The way back: on which sides a shape goes on.</summary>
    public static (bool Up, bool Right, bool Down, bool Left) Joins(Type type)
    {
        int sides = Array.IndexOf(shapes, type);
        return ((sides & 1) != 0, (sides & 2) != 0, (sides & 4) != 0, (sides & 8) != 0);
    }
}
