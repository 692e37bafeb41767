namespace Plinder;

/// <summary>
/// A picture behind the tower. A window can be taller than it: then its last row goes on below and, if it fills the view,
/// its first row above.
/// </summary>
public sealed class BackgroundLayer(string sprite, int order) : SpriteRenderer(sprite, order)
{
    public const float FULL_HEIGHT = 384;
    private const float BEYOND = 200;

    public override Area LocalBounds
    {
        get
        {
            var area = base.LocalBounds;
            return area with { Bottom = area.Bottom - BEYOND, Top = area.Top + BEYOND };
        }
    }

    protected override void Draw(Pen pen)
    {
        if (Sprite is not { Frames: [var picture, ..] }) return;
        var area = base.LocalBounds;
        pen.Put(picture, area);
        pen.Put(picture with { Y = picture.Y + picture.Height - 1, Height = 1 }, area with
        {
            Bottom = area.Bottom - BEYOND,
            Top = area.Bottom,
        });
        if (picture.Height >= FULL_HEIGHT)
            pen.Put(picture with { Height = 1 }, area with { Bottom = area.Top, Top = area.Top + BEYOND });
    }
}
