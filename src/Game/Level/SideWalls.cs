/*
 * Draws one cell of wall and supplies the templates that build such cells with their colliders.
 * Draw picks the half of the drawing from the cell's own height, so stacked cells match without
 * knowing of each other.
 */
namespace Plinder;

/// <summary>The walls of the shaft. Their drawing is two rows high and runs on through the whole level.</summary>
public sealed class SideWalls : SpriteRenderer
{
    private const int cell = 16;

    public static readonly Template[] Templates = [Wall("tile11", false), Wall("tile12", true), Wall("tile13", false)];

    public SideWalls() => Order = 4;

    public override Area LocalBounds => new(0, -cell, cell, 0);

    protected override void Draw(Pen pen)
    {
        if (Sprite is not { Frames: [var drawing, ..] }) return;
        // Rounding absorbs small errors in the position: 32 gives row 2 and the upper half, 48
        // gives row 3 and the lower. Comparing with 0 also holds below zero, where odd rows leave
        // -1.
        bool upper = (int)MathF.Round(Position.Y / cell) % 2 == 0;
        pen.Put(drawing with { Y = drawing.Y + (upper ? 0 : cell), Height = cell }, LocalBounds, FlipX);
    }

    /// <summary>
    /// The theme is read when the builder runs, not when the static array is filled.
    /// </summary>
    private static Template Wall(string name, bool right) => new(name, o => o
        .Tagged("Default").In(Layers.scenery)
        .Add(new BoxCollider(cell, cell, cell / 2, -cell / 2))
        .Add(new SideWalls { Name = Level.GetThemePrefix(Level.currentTheme) + ".wall", FlipX = right }));
}
