namespace Plinder;

/// <summary>
/// One cell of terrain, put together from the quarters of a drawing that shows a whole platform. The frame is the
/// <see cref="AutotileData.Type"/>. Drawings of one row, as clouds are, only have columns.
/// </summary>
public sealed class TerrainRenderer : SpriteRenderer
{
    private const int cell = AutotileData.TILE_SIZE, half = cell / 2;

    /// <summary>Which of its drawings shows, round and round: belts run.</summary>
    public int Drawing { get; set; }

    public override Area LocalBounds => new(0, -cell, cell, 0);
    protected override bool KeepsItsSize => true;

    protected override void Draw(Pen pen)
    {
        if (Sprite is not { Frames: { Length: > 0 } drawings }) return;
        var drawing = drawings[Drawing % drawings.Length];
        var (up, right, down, left) = AutotileData.Joins((AutotileData.Type)Frame);
        if (drawing.Height == cell)
        {
            pen.Put(Terrain.Part(drawing, false, false, left, false) with { Height = cell }, new Area(0, -cell, half, 0));
            pen.Put(Terrain.Part(drawing, true, false, right, false) with { Height = cell }, new Area(half, -cell, cell, 0));
            return;
        }
        DrawCell(pen, drawing, LocalBounds, up, right, down, left);
    }

    /// <summary>The four quarters of a cell, by the sides on which its neighbours join it.</summary>
    public static void DrawCell(Pen pen, in Frame drawing, Area area, bool up, bool right, bool down, bool left)
    {
        var (x, y) = (area.Left + half, area.Bottom + half);
        pen.Put(Terrain.Part(drawing, false, false, left, up), area with { Right = x, Bottom = y });
        pen.Put(Terrain.Part(drawing, true, false, right, up), area with { Left = x, Bottom = y });
        pen.Put(Terrain.Part(drawing, false, true, left, down), area with { Right = x, Top = y });
        pen.Put(Terrain.Part(drawing, true, true, right, down), area with { Left = x, Top = y });
    }
}
