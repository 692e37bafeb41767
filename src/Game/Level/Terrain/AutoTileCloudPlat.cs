namespace Plinder;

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

    public override void RefreshSprite(AutotileData.Type type)
        => spriteRenderer?.Show(AutotileTextures.Shared.GetCloudPlatSprite(type));
}
