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

/// <summary>Solid ground and walls.</summary>
public sealed class AutoTile : AutoTileBase
{
    public AutotileData.Skin skin;
    /// <summary>The piece of terrain that it belongs to; none yet while its chunk is being built.</summary>
    public TileMap.AutotilePortion.Rectangle? myRectangle;

    public static readonly Template[] Templates = [Solid("Autotile_A", AutotileData.Skin.A), Solid("Autotile_B", AutotileData.Skin.B)];

    private static Template Solid(string name, AutotileData.Skin skin) => new(name, o => o
        .Tagged("Default").In(Layers.scenery)
        .Add(new TerrainRenderer { Order = 2 })
        .Add(new BoxCollider(16, 16, 8, -8))
        .Add(new AutoTile { skin = skin }));

    public bool IsTypeReady => myRectangle != null;

    public void RefreshType(in TileMap.AutotilePortion.Rectangle rectangle, bool up, bool right, bool down, bool left)
    {
        myRectangle = rectangle;
        (neighbourUp, neighbourRight, neighbourDown, neighbourLeft) = (up, right, down, left);
        type = AutotileData.GetTileType(up, right, down, left);
        RefreshSprite(type);
    }

    public override void RefreshSprite(AutotileData.Type type)
        => spriteRenderer?.Show(AutotileTextures.Shared.GetTileSprite(Level.currentTheme, skin, type));
}

/// <summary>A cloud to stand on: one can jump through it from below. It looks to its sides only.</summary>
public sealed class AutoTileCloudPlat : AutoTileBase
{
    public static readonly Template Template = new("Autotile_cloud", o => o
        .Tagged("Cloud").In(Layers.CloudPlatform)
        .Add(new TerrainRenderer { Order = 2 })
        .Add(new BoxCollider(16, 8, 8, -4) { OneWay = true })
        .Add(new AutoTileCloudPlat()));

    public void RefreshType(bool right, bool left)
    {
        (neighbourRight, neighbourLeft) = (right, left);
        type = AutotileData.GetCloudPlatType(right, left);
        RefreshSprite(type);
    }

    public override void RefreshSprite(AutotileData.Type type) => spriteRenderer?.Show(AutotileTextures.Shared.GetCloudPlatSprite(type));
}
