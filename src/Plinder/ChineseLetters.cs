using System.Buffers.Binary;
using System.Text;
using Raylib_cs;

namespace Plinder.Desktop;

/// <summary>
/// The game has no Chinese letters of its own: thousands would be needed. It borrows those of its texts from a font of the
/// player's system and draws them as small as its own, for running text and, in ink, for signs. Without such a font it
/// speaks English.
/// </summary>
internal static unsafe class ChineseLetters
{
    private const int Height = 12;
    private static readonly string[] names =
        ["simsun", "simhei", "msyh", "PingFang", "STHeiti", "Hiragino Sans GB", "wqy-", "NotoSansCJK", "NotoSansSC", "SourceHanSans", "DroidSansFallback"];

    /// <summary>A sheet of them, or none.</summary>
    public static string[] Draw()
    {
        var letters = Texts.In(Languages.Language.CHINESE).Values.SelectMany(text => text).Where(c => c > '\u2e80').Distinct().ToArray();
        foreach (var file in Fonts())
            if (Draw(file, letters) is { } sheet) return sheet;
        return [];
    }

    private static IEnumerable<string> Fonts()
    {
        string[] folders =
        [
            Environment.GetFolderPath(Environment.SpecialFolder.Fonts), "/System/Library/Fonts", "/usr/share/fonts", "/usr/local/share/fonts",
            Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".fonts"),
        ];
        var options = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true };
        var files = folders.Where(Directory.Exists).SelectMany(folder => Directory.EnumerateFiles(folder, "*.*", options))
            .Where(file => Path.GetExtension(file).ToLowerInvariant() is ".ttf" or ".ttc" or ".otf").ToArray();
        return names.SelectMany(name => files.Where(file => Path.GetFileName(file).StartsWith(name, StringComparison.OrdinalIgnoreCase)));
    }

    private static string[]? Draw(string file, char[] letters)
    {
        byte[] font;
        try { font = First(File.ReadAllBytes(file)); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException) { return null; }

        int[] codes = [.. letters.Select(c => (int)c)];
        fixed (byte* data = font)
        fixed (int* points = codes)
        {
            // Fonts leave more or less room above and below: the largest size at which the signs still fit.
            for (int size = Height * 2; size >= Height; size--)
            {
                var glyphs = Raylib.LoadFontData(data, font.Length, size, points, codes.Length, FontType.Bitmap);
                if (glyphs == null) return null;
                var drawn = new ReadOnlySpan<GlyphInfo>(glyphs, codes.Length);
                int top = int.MaxValue, bottom = 0, missing = 0;
                foreach (ref readonly var glyph in drawn)
                {
                    if (glyph.Image.Data == null) missing++;
                    else (top, bottom) = (Math.Min(top, glyph.OffsetY), Math.Max(bottom, glyph.OffsetY + glyph.Image.Height));
                }
                string[]? sheet = missing == 0 && bottom - top <= Height ? Sheet(letters, drawn, top) : null;
                Raylib.UnloadFontData(glyphs, codes.Length);
                if (sheet != null || missing > 0) return sheet;
            }
        }
        return null;
    }

    /// <summary>Of a collection the first font: its table of contents moves to the front, where a single font has its own.</summary>
    private static byte[] First(byte[] file)
    {
        if (!file.AsSpan().StartsWith("ttcf"u8)) return file;
        int at = BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(12));
        int tables = BinaryPrimitives.ReadInt16BigEndian(file.AsSpan(at + 4));
        file.AsSpan(at, 12 + tables * 16).CopyTo(file);
        return file;
    }

    private static string[] Sheet(char[] letters, ReadOnlySpan<GlyphInfo> drawn, int top)
    {
        var sheet = new List<string>();
        for (int i = 0; i < letters.Length; i++)
        {
            var glyph = drawn[i];
            int wide = glyph.Image.Width, high = glyph.Image.Height, shift = glyph.OffsetY - top;
            var pixels = (byte*)glyph.Image.Data;
            bool Inked(int x, int y) => x >= 0 && x < wide && y >= shift && y < shift + high && pixels[(y - shift) * wide + x] > 127;

            Add("text", wide, Height, (x, y) => Inked(x, y) ? '0' : '.');
            Add("letter", wide + 2, Height + 2, (x, y) =>
                Inked(x - 1, y - 1) ? y <= Height * 3 / 4 ? '8' : '6'
                : Inked(x, y - 1) || Inked(x - 2, y - 1) || Inked(x - 1, y) || Inked(x - 1, y - 2) ? '0' : '.');

            void Add(string kind, int width, int height, Func<int, int, char> colour)
            {
                sheet.Add($"@ {kind}.{letters[i]} {width}x{height} pivot=0,0");
                for (int y = 0; y < height; y++)
                {
                    var row = new StringBuilder(width);
                    for (int x = 0; x < width; x++) row.Append(colour(x, y));
                    sheet.Add(row.ToString());
                }
            }
        }
        return [.. sheet];
    }
}
