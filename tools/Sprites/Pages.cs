/*
 * Arranges sprites on canvases of four kinds: an overview of all, the drawings of one family, the
 * frames of one animation, and the screens of all themes. Contact and Family only choose captions
 * and frames and leave the placing to Flow, which breaks lines and finds the page height. Strip
 * and Themes know their sizes beforehand and compute a fixed grid. The canvases come back
 * unpainted, so the caller still chooses the scale.
 */
namespace Plinder.Sprites;

/// <summary>Many pictures on one page.</summary>
public static class Pages
{
    private const int Gap = 6, Caption = 12, Tall = 100;

    /// <summary>Every sprite, half-way through its animation, under the name of its family; backgrounds stand last.</summary>
    public static Canvas Contact(SpriteSheets sheets, char ground)
    {
        static string FamilyOf(Sprite s) => s.Name.Split('.')[0];
        // Changed by the lambda below while it is enumerated, so the sequence gives the right
        // captions only on its first pass; Flow copies it to an array for that reason.
        var last = "";
        // False sorts before true, which puts sprites taller than 100 last. A family with sprites
        // on both sides of that limit can therefore be captioned twice.
        var sorted = sheets.All.OrderBy(s => s.Height > Tall).ThenBy(FamilyOf, StringComparer.Ordinal);
        return Flow(sheets, ground, 1600, sorted.Select(s =>
            (FamilyOf(s) == last ? "" : last = FamilyOf(s), new[] { s.Frames[s.Frames.Length / 2] })));
    }

    /// <summary>All drawings of the sprites whose names start so, each animation in a strip.</summary>
    public static Canvas Family(SpriteSheets sheets, string family, char ground)
    {
        var shown = sheets.All.Where(s => s.Name.StartsWith(family)).ToArray();
        if (shown.Length == 0) throw new KeyNotFoundException($"No sprite starts with '{family}'.");
        // Distinct drops drawings that an animation shows more than once; Strip keeps them.
        return Flow(sheets, ground, 480, shown.Select(s => (s.Name, s.Frames.Distinct().ToArray())));
    }

    /// <summary>Strips from left to right, line by line; one that is too long goes on below.</summary>
    private static Canvas Flow(SpriteSheets sheets, char ground, int width, IEnumerable<(string Caption, Frame[] Frames)> shown)
    {
        var strips = shown.ToArray();
        // Twice: first to learn how high the page becomes.
        var page = new Canvas(sheets, width, Fill(new(sheets, width, 1)));
        // The ground has to be laid before the second Fill, or it would cover the drawings.
        page.Fill(ground, 0, 0, width, page.Height);
        Fill(page);
        return page;

        int Fill(Canvas canvas)
        {
            var (x, y, high) = (Gap, Gap, 0);
            foreach (var (caption, frames) in strips)
            {
                // With width 480 and frames 32 wide, step is 35 and 474 / 35 = 13 fit, so 20
                // frames take two rows of 13 and 7. The lower limit of 1 lets a frame wider than
                // the page still be placed.
                int step = frames[0].Width + Gap / 2, inLine = Math.Clamp((width - Gap) / step, 1, frames.Length);
                var wide = Math.Max(inLine * step, canvas.Write(caption, 0, -99));
                // The test x > Gap keeps a strip too wide for the page from leaving an empty line
                // before it.
                if (x + wide > width && x > Gap) (x, y, high) = (Gap, y + high + Gap, 0);
                canvas.Write(caption, x, y);
                for (var i = 0; i < frames.Length; i++)
                    canvas.Put(frames[i], x + i % inLine * step, y + Caption + i / inLine * (frames[i].Height + Gap / 2));
                (x, high) = (x + wide + Gap / 2,
                    Math.Max(high, Caption + (frames.Length + inLine - 1) / inLine * (frames[0].Height + Gap / 2)));
            }
            return y + high + Gap;
        }
    }

    /// <summary>
    /// Frames stand in playing order, repeats included. The local Gap hides the class's: four
    /// frames 16 wide need 3 + 4 * 19 = 79.
    /// </summary>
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
        // A theme's own wall, and not that of its backing.
        var themes = sheets.All.Select(s => s.Name.Split('.')).Where(parts => parts is [_, "wall"]).Select(parts => parts[0])
            .ToArray();
        var lines = (themes.Length + Columns - 1) / Columns;
        var canvas = new Canvas(sheets, Gap + Columns * (216 + Gap), lines * (384 + Caption + Gap));
        for (var i = 0; i < themes.Length; i++)
        {
            // Each cell holds a 216 x 384 screen plus caption and gap. Index 12 falls in column 2
            // of row 1, at left 4 + 2 * 220 = 444 and top 402.
            int left = Gap + i % Columns * (216 + Gap), top = i / Columns * (384 + Caption + Gap);
            canvas.Write(themes[i], left, top + 2);
            canvas.Add(ThemeSample.WholeScreen(sheets, themes[i], 0), left, top + Caption);
        }
        return canvas;
    }
}
