namespace Plinder.Engine;

/// <summary>Shows one frame of a sprite, once or as a field of tiles.</summary>
public class SpriteRenderer : Renderer
{
    internal static readonly Rgba Alarm = new(255, 0, 255);
    private static readonly Sprite Missing = new() { Name = "", Width = 16, Height = 16, Pivot = new(8, 8) };
    private string? name;
    private Sprite? sprite;
    private bool flipX, flipY;
    private Vector2 tiles = Vector2.One;
    private Area? bounds;       // measured once, since every picture asks everybody

    public SpriteRenderer() { }
    public SpriteRenderer(string sprite, int order = 0) => (Name, Order) = (sprite, order);

    /// <summary>The sprite's name in the sheets; set it to show another.</summary>
    public string? Name
    {
        get => name;
        set
        {
            if (name != value) (name, sprite, bounds) = (value, null, null);
        }
    }
    /// <summary>Past the last one, the last one shows.</summary>
    public int Frame { get; set; }
    public bool FlipX { get => flipX; set => (flipX, bounds) = (value, null); }
    public bool FlipY { get => flipY; set => (flipY, bounds) = (value, null); }

    /// <summary>How often it repeats to the right and down, starting at its own place; half a tile is cut.</summary>
    public Vector2 Tiles { get => tiles; set => (tiles, bounds) = (value, null); }

    /// <summary>What the sheets say about it. A name that they lack gives a square in a colour that no drawing has.</summary>
    public Sprite? Sprite => sprite ??= name == null ? null : Find(name);

    private Sprite? Find(string name)
    {
        var scene = Object?.Scene;
        var found = (scene?.Drawing.Sheets ?? SpriteSheets.Shared).Find(name);
        if (found == null) scene?.Log.Warn($"No sprite is called '{name}'.");
        return found ?? (scene == null ? null : Missing);
    }

    public override string What => name ?? "";

    public override Area LocalBounds => bounds ?? Measure();

    private Area Measure()
    {
        if (Sprite is not { } s) return default;
        float left = flipX ? s.Pivot.X - s.Width : -s.Pivot.X, top = flipY ? s.Height - s.Pivot.Y : s.Pivot.Y;
        var area = new Area(left, top - s.Height * tiles.Y, left + s.Width * tiles.X, top);
        bounds = area;
        return area;
    }

    protected internal override void Draw(Pen pen)
    {
        if (Sprite is not { } s) return;
        if (s.Frames.Length == 0)
        {
            pen.Fill(LocalBounds, Alarm);
            return;
        }
        var frame = s.Frames[Math.Clamp(Frame, 0, s.Frames.Length - 1)];
        if (Tiles == Vector2.One) pen.Put(frame, LocalBounds, FlipX, FlipY);
        else pen.Tile(frame, LocalBounds, FlipX, FlipY);
    }
}
