using System.Buffers.Binary;
using System.Text;
using Raylib_cs;

namespace Plinder.Desktop;

/// <summary>
/// The game has no Chinese letters of its own: thousands would be needed. It borrows those of its texts from a font of the
/// player's system and draws them three times: finely for running text, in ink for signs, and larger for titles.
/// Without such a font it speaks English.
/// </summary>
internal static unsafe class ChineseLetters
{
    private const int Height = 12, FineHeight = Height * Typeface.ChineseGrain, TitleHeight = 20, TitleFoot = 2;
    /// <summary>How much of a pixel a stroke must cover, of 255.</summary>
    private const int FullCover = 150, ThinCover = 70;
    private static readonly string[] names =
        ["simsun", "simhei", "msyh", "PingFang", "STHeiti", "Hiragino Sans GB", "wqy-",
            "NotoSansCJK", "NotoSansSC", "SourceHanSans", "DroidSansFallback"];

    /// <summary>A sheet of them, or none.</summary>
    public static string[] Draw()
    {
        var letters = Texts.ChineseSigns();
        var fonts = Fonts().ToArray();
        // Small and bold, the strokes run together; fine or large and light, they are hairs beside the game's own letters.
        if (Shapes(fonts, "Regular", letters, Height) is not { } small) return [];
        if (Shapes(fonts, "Bold", letters, TitleHeight) is not { } large) return [];
        if (Shapes(fonts, "Bold", letters, FineHeight) is not { } fine) return [];
        var sheet = new List<string>();
        for (int i = 0; i < letters.Length; i++)
        {
            // In running text each sign stands in a square, be it ever so narrow.
            var shape = fine[i];
            Add(sheet, $"text.{letters[i]}", FineHeight, FineHeight, (x, y) => shape.Has(x - shape.Left, y) ? '0' : '.');
            AddInked(sheet, $"letter.{letters[i]}", small[i], foot: 0);
            AddInked(sheet, $"large.letter.{letters[i]}", large[i], foot: TitleFoot);
        }
        return [.. sheet];
    }

    private static IEnumerable<string> Fonts()
    {
        string[] folders =
        [
            Environment.GetFolderPath(Environment.SpecialFolder.Fonts),
            "/System/Library/Fonts", "/usr/share/fonts", "/usr/local/share/fonts",
            Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".fonts"),
        ];
        var options = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true };
        var files = folders.Where(Directory.Exists).SelectMany(folder => Directory.EnumerateFiles(folder, "*.*", options))
            .Where(file => Path.GetExtension(file).ToLowerInvariant() is ".ttf" or ".ttc" or ".otf").ToArray();
        return names.SelectMany(
            name => files.Where(file => Path.GetFileName(file).StartsWith(name, StringComparison.OrdinalIgnoreCase)));
    }

    /// <summary>From the first font that has all signs; those of the wanted weight are tried first.</summary>
    private static Shape[]? Shapes(string[] fonts, string weight, char[] letters, int height)
    {
        foreach (var file in fonts.OrderByDescending(file => Path.GetFileName(file).Contains(weight)))
        {
            byte[] font;
            try { font = Simplified(File.ReadAllBytes(file)); }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException) { continue; }
            if (Shapes(font, letters, height) is { } shapes) return shapes;
        }
        return null;
    }

    /// <summary>Fonts leave more or less room above and below: the largest size at which all signs fit the height.</summary>
    private static Shape[]? Shapes(byte[] font, char[] letters, int height)
    {
        int[] codes = [.. letters.Select(c => (int)c)];
        fixed (byte* data = font)
        fixed (int* points = codes)
            for (int size = height * 2; size >= height; size--)
            {
                var glyphs = Raylib.LoadFontData(data, font.Length, size, points, codes.Length, FontType.Default);
                if (glyphs == null) return null;
                try
                {
                    var drawn = new ReadOnlySpan<GlyphInfo>(glyphs, codes.Length).ToArray();
                    if (drawn.Any(glyph => glyph.Image.Data == null)) return null;
                    int top = drawn.Min(glyph => glyph.OffsetY), bottom = drawn.Max(glyph => glyph.OffsetY + glyph.Image.Height);
                    if (bottom - top <= height) return Array.ConvertAll(drawn, glyph => ShapeOf(glyph, top, height));
                    size = Math.Min(size, size * height / (bottom - top - 2) + 2);      // past sizes that can't fit either
                }
                finally { Raylib.UnloadFontData(glyphs, codes.Length); }
            }
        return null;
    }

    /// <summary>
    /// A pixel belongs to a stroke when that covers most of it. A thin stroke may lie between two pixels and cover most of
    /// neither: then it goes to the one that has more of it.
    /// </summary>
    private static Shape ShapeOf(GlyphInfo glyph, int top, int height)
    {
        var image = glyph.Image;
        var shape = new Shape(glyph.OffsetX, image.Width, height, new bool[image.Width * height]);
        for (int y = 0; y < image.Height; y++)
            for (int x = 0; x < image.Width; x++)
            {
                int cover = Cover(x, y);
                bool ridge = cover > Cover(x - 1, y) && cover >= Cover(x + 1, y)
                    || cover > Cover(x, y - 1) && cover >= Cover(x, y + 1);
                shape.Pixels[(glyph.OffsetY - top + y) * image.Width + x] = cover >= (ridge ? ThinCover : FullCover);
            }
        return shape;

        int Cover(int x, int y)
            => x < 0 || y < 0 || x >= image.Width || y >= image.Height ? 0 : ((byte*)image.Data)[y * image.Width + x];
    }

    /// <summary>
    /// Of a collection the font for simplified Chinese, else the first, which may have the Japanese forms of the same signs.
    /// The chosen font's table of contents moves to the front, where a single font has its own.
    /// </summary>
    private static byte[] Simplified(byte[] file)
    {
        if (!file.AsSpan().StartsWith("ttcf"u8)) return file;
        const int head = 12, entry = 16;
        var fonts = Enumerable.Range(0, Number(8)).Select(font => Number(head + font * 4));
        int at = fonts.FirstOrDefault(IsSimplified, Number(head));
        file.AsSpan(at, head + Tables(at) * entry).CopyTo(file);
        return file;

        int Number(int place) => BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(place));
        int Tables(int font) => BinaryPrimitives.ReadUInt16BigEndian(file.AsSpan(font + 4));

        bool IsSimplified(int font) => Enumerable.Range(0, Tables(font))
            .Select(table => font + head + table * entry)
            .Where(table => file.AsSpan(table).StartsWith("name"u8))
            .Any(table => file.AsSpan(Number(table + 8), Number(table + 12)).IndexOf("\0 \0S\0C"u8) >= 0);     // " SC" in UTF-16
    }

    /// <summary>
    /// Like the game's capitals: light above, shaded in the lowest quarter, ink all round and a foot of ink below.
    /// </summary>
    private static void AddInked(List<string> sheet, string name, Shape shape, int foot)
    {
        Add(sheet, name, shape.Width + 2, shape.Height + 2 + foot, (x, y) => Colour(x - 1, y - 1));

        char Colour(int x, int y)
        {
            if (shape.Has(x, y)) return y < shape.Height * 3 / 4 ? '8' : '6';
            for (int row = y - 1 - foot; row <= y + 1; row++)
                if (shape.Has(x - 1, row) || shape.Has(x, row) || shape.Has(x + 1, row)) return '0';
            return '.';
        }
    }

    private static void Add(List<string> sheet, string name, int width, int height, Func<int, int, char> colour)
    {
        sheet.Add($"@ {name} {width}x{height} pivot=0,0");
        for (int y = 0; y < height; y++)
        {
            var row = new StringBuilder(width);
            for (int x = 0; x < width; x++) row.Append(colour(x, y));
            sheet.Add(row.ToString());
        }
    }

    /// <summary>The strokes of one sign, row by row.</summary>
    /// <param name="Left">The room that the font leaves before them.</param>
    private readonly record struct Shape(int Left, int Width, int Height, bool[] Pixels)
    {
        public bool Has(int x, int y) => x >= 0 && y >= 0 && x < Width && y < Height && Pixels[y * Width + x];
    }
}
