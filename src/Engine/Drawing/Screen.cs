namespace Plinder.Engine;

/// <summary>Pictures without a window.</summary>
public static class Screen
{
    /// <summary>What the scene shows now. Three pixels a unit are 640 wide.</summary>
    public static Picture Paint(Scene scene, float scale = 3)
    {
        var drawing = scene.Drawing;
        drawing.DescribeNow();
        return Paint(drawing.Quads, new(Camera.Width, drawing.HalfHeight * 2), drawing.Sheets, scale);
    }

    /// <summary>What a second camera saw.</summary>
    public static Picture Paint(Scene scene, Exposure exposure, float scale)
        => Paint(exposure.Quads, exposure.Size, scene.Drawing.Sheets, scale);

    private static Picture Paint(ReadOnlySpan<Quad> quads, Vector2 size, SpriteSheets sheets, float scale)
    {
        var picture = new Picture((int)MathF.Round(size.X * scale), (int)MathF.Round(size.Y * scale));
        picture.Clear(Rgba.Black);
        picture.Paint(quads, sheets.Atlas, sheets.Palette, scale);
        return picture;
    }

    public static void Save(Scene scene, string file, float scale = 3) => Paint(scene, scale).Save(file);
}
