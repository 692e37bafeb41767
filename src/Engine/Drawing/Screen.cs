namespace Plinder.Engine;

/// <summary>Pictures without a window.</summary>
public static class Screen
{
    /// <summary>What the scene shows now. Three pixels a unit are 640 wide.</summary>
    public static Picture Paint(Scene scene, float scale = 3)
    {
        var drawing = scene.Drawing;
        drawing.DescribeNow();
        var picture = new Picture((int)MathF.Round(Camera.Width * scale), (int)MathF.Round(drawing.HalfHeight * 2 * scale));
        picture.Clear(Rgba.Black);
        picture.Paint(drawing.Quads, drawing.Sheets.Atlas, drawing.Sheets.Palette, scale);
        return picture;
    }

    public static void Save(Scene scene, string file, float scale = 3) => Paint(scene, scale).Save(file);
}
