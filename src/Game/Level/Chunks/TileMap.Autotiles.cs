namespace Plinder;

/// <summary>Terrain that joins: which shape each of the chunk's autotiles has.</summary>
public sealed partial class TileMap
{
    public readonly List<AutoTileBase> autotiles = [];
    /// <summary>Shapes that the file brings along; then nothing is worked out.</summary>
    private List<StoredAutotile>? deserializedAutotiles;

    public bool useAutoTiles => autotiles.Count > 0;
    public bool isAutotileDataSerialize => deserializedAutotiles != null;

    public static bool IsAutotile(SceneObject item)
        => item.Name.Contains(AutotileData.GENERIC_SKIN_NAME) && item.Get<AutoTileBase>() != null;

    public void AddAutotile(SceneObject item)
    {
        var tile = item.Get<AutoTileBase>()!;
        tile.Init((int)MathF.Round(item.LocalPosition.X / tileWidth), (int)MathF.Round(item.LocalPosition.Y / tileHeight) - 1);
        autotiles.Add(tile);
    }

    private void CheckAutotiling()
    {
        if (!useAutoTiles) return;
        if (isAutotileDataSerialize) ProcessAutotileData();
        else
        {
            new AutotilePortion(Matrix<AutoTile>()).DivideRectangles();
            RefreshAutoTileCloudPlat();
            Decorate();
        }
    }

    /// <summary>By column and row from the bottom. Of two on one cell, the later counts.</summary>
    private T?[,] Matrix<T>() where T : AutoTileBase
    {
        var matrix = new T?[width, height];
        foreach (var tile in autotiles)
            if (tile is T wanted && IsInside(tile.coordX, tile.coordY)) matrix[tile.coordX, tile.coordY] = wanted;
        return matrix;
    }

    private bool IsInside(int x, int y) => x >= 0 && x < width && y >= 0 && y < height;

    private void ProcessAutotileData()
    {
        var matrix = Matrix<AutoTileBase>();
        foreach (var (x, y, type) in deserializedAutotiles!)
        {
            if (!IsInside(x, y)) continue;
            if (matrix[x, y] is not { } tile) break;       // the file belongs to another state of the chunk
            tile.RefreshSprite((AutotileData.Type)type);
        }
    }

    private void RefreshAutoTileCloudPlat()
    {
        var matrix = Matrix<AutoTileCloudPlat>();
        foreach (var tile in matrix)
            tile?.RefreshType(right: Has(tile.coordX + 1, tile.coordY), left: Has(tile.coordX - 1, tile.coordY));

        bool Has(int x, int y) => IsInside(x, y) && matrix[x, y] != null;
    }
}
