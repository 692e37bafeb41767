namespace Plinder;

/// <summary>The walls of the shaft. Their drawing is two rows high and runs on through the whole level.</summary>
public sealed class SideWalls : SpriteRenderer
{
    private const int cell = 16;

    internal const int cellOrder = 4;

    // The third stands on every tenth row: something to count by on the way up.
    public static readonly Template[] Templates =
    [
        new("tile11", o => Build(o, false)), new("tile12", o => Build(o, true)),
        new("tile13", o =>
        {
            Build(o, false);
            o.Add(new SceneObject("mark").At(11, -8).Add(new SpriteRenderer("wall.mark", cellOrder + 1)));
        }),
    ];

    public SideWalls() => Order = cellOrder;

    public override Area LocalBounds => new(0, -cell, cell, 0);
    protected override bool KeepsItsSize => true;

    protected override void Draw(Pen pen)
    {
        if (Sprite is not { Frames: [var drawing, ..] }) return;
        bool upper = (int)MathF.Round(Position.Y / cell) % 2 == 0;
        pen.Put(drawing with { Y = drawing.Y + (upper ? 0 : cell), Height = cell }, LocalBounds, FlipX);
    }

    internal static void Build(SceneObject o, bool right) => o
        .Tagged("Default").In(Layers.scenery)
        .Add(TileMap.CellBox())
        .Add(Picture(right));

    /// <summary>One cell that stops nobody.</summary>
    internal static SideWalls Picture(bool right)
        => new() { Name = Level.GetThemePrefix(Level.currentTheme) + ".wall", FlipX = right };
}
