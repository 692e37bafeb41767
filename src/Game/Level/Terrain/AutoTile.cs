/*
 * Holds one solid cell, whose skin is fixed by its template and whose shape comes from outside.
 * RefreshType receives the cell's rectangle and neighbours, derives the type and passes it to
 * RefreshSprite, which looks up the picture for the current theme. Until that call myRectangle is
 * null and IsTypeReady is false.
 */
namespace Plinder;

/// <summary>Solid ground and walls.</summary>
public sealed class AutoTile : AutoTileBase
{
    public AutotileData.Skin skin;
    /// <summary>The piece of terrain that it belongs to; none yet while its chunk is being built.</summary>
    public TileMap.AutotilePortion.Rectangle? myRectangle;

    public static readonly Template[] Templates =
    [
        Solid("Autotile_A", AutotileData.Skin.A),
        Solid("Autotile_B", AutotileData.Skin.B),
    ];

    private static Template Solid(string name, AutotileData.Skin skin) => new(name, o => o
        .Tagged("Default").In(Layers.scenery)
        .Add(new TerrainRenderer { Order = 2 })
        .Add(TileMap.CellBox())
        .Add(new AutoTile { skin = skin }));

    public bool IsTypeReady => myRectangle != null;

    public void RefreshType(in TileMap.AutotilePortion.Rectangle rectangle, bool up, bool right, bool down, bool left)
    {
        myRectangle = rectangle;
        (neighbourUp, neighbourRight, neighbourDown, neighbourLeft) = (up, right, down, left);
        // Neighbours above and to the right, for example, add up to 1 + 2 = 3, which is
        // EMPTY_DOWN_LEFT.
        type = AutotileData.GetTileType(up, right, down, left);
        RefreshSprite(type);
    }

    /// <summary>
    /// Changes the picture only: the parameter hides the field of the same name, which keeps its
    /// value.
    /// </summary>
    public override void RefreshSprite(AutotileData.Type type)
        => spriteRenderer?.Show(AutotileTextures.Shared.GetTileSprite(Level.currentTheme, skin, type));
}
