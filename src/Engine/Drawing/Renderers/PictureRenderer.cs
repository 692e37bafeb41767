namespace Plinder.Engine;

/// <summary>
/// Shows a picture that is in no sheet, a pixel a unit, around its middle. The atlas knows only the palette's colours, so
/// each run of equal pixels is a filled rectangle: good for small pictures.
/// </summary>
public sealed class PictureRenderer : Renderer
{
    public Picture? Picture { get; set; }

    public override string What => "picture";

    public override Area LocalBounds => Picture is { Width: var width, Height: var height }
        ? new(-width / 2, height / 2 - height, width - width / 2, height / 2)
        : default;

    protected internal override void Draw(Pen pen)
    {
        if (Picture is not { } picture) return;
        var area = LocalBounds;
        for (int y = 0; y < picture.Height; y++)
            for (int x = 0, end; x < picture.Width; x = end)
            {
                var colour = picture[x, y];
                end = x + 1;
                while (end < picture.Width && picture[end, y] == colour) end++;
                if (colour.A > 0) pen.Fill(new(area.Left + x, area.Top - y - 1, area.Left + end, area.Top - y), colour);
            }
    }
}
