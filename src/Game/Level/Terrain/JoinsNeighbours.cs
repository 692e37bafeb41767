namespace Plinder;

/// <summary>
/// Lets cells of one kind melt into one piece, as terrain does: the picture follows the neighbours of the same name.
/// </summary>
public sealed class JoinsNeighbours : Component
{
    protected override void Started()
        => Get<TerrainRenderer>()!.Frame =
            (int)AutotileData.GetTileType(up: Has(0, 1), right: Has(1, 0), down: Has(0, -1), left: Has(-1, 0));

    private bool Has(int right, int up)
        => Scene.Physics.At(Position + new Vector2(8 + 16 * right, -8 + 16 * up)) is { } other
            && other.Object.Name == Object.Name;
}
