namespace Plinder.Engine;

/// <summary>A window of any size from one small picture, cut in nine: corners stay, edges repeat, the middle stretches.</summary>
public sealed class Panel : Renderer
{
    private readonly SpriteRenderer picture = new();

    public Panel(string sprite, float width, float height, int order = 0) => (Name, Size, Order) =
        (sprite, new(width, height), order);

    public string? Name { get => picture.Name; set => picture.Name = value; }
    public Vector2 Size { get; set; }
    /// <summary>The point that stands where the object is, in parts of the size from the bottom left.</summary>
    public Vector2 Pivot { get; set; } = new(0.5f, 0.5f);

    public override string What => picture.What;
    public override Area LocalBounds => Area.Around(Size * (new Vector2(0.5f) - Pivot), Size);

    protected internal override void Draw(Pen pen)
    {
        picture.Object = Object;
        if (picture.Sprite is not { Frames.Length: > 0 } sprite)
        {
            pen.Fill(LocalBounds, SpriteRenderer.Alarm);
            return;
        }
        var (frame, area) = (sprite.Frames[0], LocalBounds);
        int w = frame.Width / 3, h = frame.Height / 3;
        ReadOnlySpan<float> x = [area.Left, area.Left + w, area.Right - w, area.Right];
        ReadOnlySpan<float> y = [area.Top, area.Top - h, area.Bottom + h, area.Bottom];
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
            {
                var piece = new Frame(frame.X + column * w, frame.Y + row * h, w, h);
                var where = new Area(x[column], y[row + 1], x[column + 1], y[row]);
                if (row == 1 && column == 1) pen.Put(piece, where);
                else pen.Tile(piece, where);
            }
    }
}
