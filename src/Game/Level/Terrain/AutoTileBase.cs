namespace Plinder;

/// <summary>A cell of terrain whose picture follows its neighbours. The shape is found once, when its chunk is built.</summary>
public abstract class AutoTileBase : Component, IPlacedByChunk
{
    public const int SPLIT_NUMBERS_SEED = 42;

    /// <summary>Column, and row counted from the chunk's lowest.</summary>
    public int coordX, coordY;
    public AutotileData.Type type;
    public bool neighbourUp, neighbourRight, neighbourDown, neighbourLeft;
    protected SpriteRenderer? spriteRenderer;

    protected override void Created() => spriteRenderer = Object.GetInChildren<SpriteRenderer>(alsoInactive: true);

    public void Placed(TileMap chunk)
    {
        if (TileMap.IsAutotile(Object)) chunk.AddAutotile(Object);
    }

    public void Init(int x, int y) => (coordX, coordY) = (x, y);

    public abstract void RefreshSprite(AutotileData.Type type);
}
