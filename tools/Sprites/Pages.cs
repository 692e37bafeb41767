namespace Plinder.Sprites;

/// <summary>Many pictures on one page.</summary>
public static class Pages
{
    /// <summary>Sprites in lines by family, which is the first part of their name, each over its name.</summary>
    public static Canvas Sheet(SpriteSheets sheets, string family, char ground)
    {
        const int Width = 640, Gap = 6, Caption = 12;
        var shown = sheets.All.Where(s => s.Name.StartsWith(family)).ToArray();
        if (shown.Length == 0) throw new KeyNotFoundException($"No sprite starts with '{family}'.");

        // Twice: first to learn how high the page becomes.
        var canvas = new Canvas(sheets, Width, 1);
        canvas = new(sheets, Width, Fill(canvas));
        canvas.Fill(ground, 0, 0, Width, canvas.Height);
        Fill(canvas);
        return canvas;

        int Fill(Canvas page)
        {
            var (x, y, high, last) = (Gap, Gap, 0, "");
            foreach (var sprite in shown)
            {
                var wide = Math.Max(sprite.Width, page.Write(sprite.Name, 0, -99));
                var first = sprite.Name.Split('.')[0];
                if (x + wide > Width || first != last && x > Gap) (x, y, high) = (Gap, y + high + Caption + Gap, 0);
                page.Put(sprite.Frames[0], x, y + Caption);
                page.Write(sprite.Name, x, y);
                (x, high, last) = (x + wide + Gap, Math.Max(high, sprite.Height), first);
            }
            return y + high + Caption + Gap;
        }
    }

    public static Canvas Strip(SpriteSheets sheets, string name, char ground)
    {
        const int Gap = 3;
        var sprite = sheets[name];
        var canvas = new Canvas(sheets, Gap + (sprite.Width + Gap) * sprite.Frames.Length, sprite.Height + 2 * Gap);
        canvas.Fill(ground, 0, 0, canvas.Width, canvas.Height);
        for (var i = 0; i < sprite.Frames.Length; i++) canvas.Put(sprite.Frames[i], Gap + i * (sprite.Width + Gap), Gap);
        return canvas;
    }

    public static Canvas Themes(SpriteSheets sheets)
    {
        const int Columns = 10, Gap = 4, Caption = 14;
        var themes = sheets.All.Where(s => s.Name.EndsWith(".wall")).Select(s => s.Name[..^5]).ToArray();
        var lines = (themes.Length + Columns - 1) / Columns;
        var canvas = new Canvas(sheets, Gap + Columns * (216 + Gap), lines * (384 + Caption + Gap));
        for (var i = 0; i < themes.Length; i++)
        {
            int left = Gap + i % Columns * (216 + Gap), top = i / Columns * (384 + Caption + Gap);
            canvas.Write(themes[i], left, top + 2);
            canvas.Add(Stage.WholeScreen(sheets, themes[i], 0), left, top + Caption);
        }
        return canvas;
    }
}
