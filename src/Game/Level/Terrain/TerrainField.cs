namespace Plinder;

/// <summary>A rectangle of joined cells that moves as one, hanging at its upper left corner: a pool, a cloud of gas.</summary>
public sealed class TerrainField(string drawing, int columns, int rows, int order, float alpha, int pace) : Component
{
    protected override void Started()
    {
        for (int x = 0; x < columns; x++)
            for (int y = 0; y < rows; y++)
                Object.Add(new SceneObject(drawing).At(16 * x, -16 * y).Add(new TerrainRenderer
                {
                    Name = drawing,
                    Order = order,
                    Alpha = alpha,
                    Frame = (int)AutotileData.GetTileType(up: y > 0, right: x < columns - 1, down: y < rows - 1, left: x > 0),
                }));
    }

    protected override void FrameStep()
    {
        foreach (var cell in Object.Children) cell.Get<TerrainRenderer>()!.Drawing = (int)(Clock.Game * pace);
    }
}
