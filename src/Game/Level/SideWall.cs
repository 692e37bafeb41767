namespace Plinder;

/// <summary>A cell of the walls that hold the column. Solid, endless, and dressed in the day's theme.</summary>
public sealed class SideWall : Component
{
    private const int ORDER = 2;
    private readonly WallRenderer picture = new() { Order = ORDER };

    public static readonly Template
        Left = Wall("tile11", flip: false), Right = Wall("tile12", flip: true),
        // Every tenth row of the level: something to count by on the way up.
        Marked = new("tile13", o =>
        {
            Build(o, flip: false);
            o.Add(new SceneObject("mark").At(11, -8).Add(new SpriteRenderer("wall.mark", ORDER + 1)));
        });

    private static Template Wall(string name, bool flip) => new(name, o => Build(o, flip));

    private static void Build(SceneObject o, bool flip)
    {
        var wall = new SideWall();
        wall.picture.FlipX = flip;
        o.Tagged("Default").In(Layers.scenery).Add(new BoxCollider(16, 16, 8, -8)).Add(wall.picture).Add(wall);
    }

    protected override void Created()
    {
        picture.Name = Level.GetThemePrefix(Level.currentTheme) + ".wall";
        picture.Lower = (int)MathF.Round(Position.Y / AutotileData.TILE_SIZE) % 2 != 0;
    }

    /// <summary>One half of a drawing that is two cells high.</summary>
    private sealed class WallRenderer : SpriteRenderer
    {
        private const int cell = AutotileData.TILE_SIZE;
        public bool Lower;

        public override Area LocalBounds => new(0, -cell, cell, 0);

        protected override void Draw(Pen pen)
        {
            if (Sprite is { Frames: [var drawing, ..] })
                pen.Put(drawing with { Y = drawing.Y + (Lower ? cell : 0), Height = cell }, LocalBounds, FlipX);
        }
    }
}
