namespace Plinder.Engine;

/// <summary>
/// The capitals of the sheets in other colours, and all of them doubled for titles. A sign too fine to be doubled brings a
/// picture of its own for titles: "letter.X" has "large.letter.X".
/// </summary>
public sealed partial class SpriteSheets
{
    /// <summary>What becomes of the light and the lower colour of a letter, in the order of <see cref="Ink"/>.</summary>
    private static readonly string[] inks = ["86", "dc", "sr", "hg"];
    private readonly Typeface?[] typefaces = new Typeface?[12];

    public Typeface Typeface(Face face, Ink ink = Ink.White)
        => typefaces[(int)face * 4 + (int)ink] ??= new Typeface(this, face, ink);

    internal static string LetterName(string name, Face face, Ink ink)
        => (face, ink) == (Face.Sign, Ink.White) ? name : $"{name}.{face}.{ink}";

    private List<Sprite> MakeLettering()
    {
        var made = new List<Sprite>();
        foreach (var sprite in All.Where(s => s.Name.StartsWith("letter.", StringComparison.Ordinal) || s.Name == "digits"))
        {
            var large = Find("large." + sprite.Name) ?? new Sprite
            {
                Name = sprite.Name,
                Width = sprite.Width * 2 - 2,
                Height = sprite.Height * 2,
                Drawings = sprite.Drawings.ConvertAll(drawing => Doubled(drawing, sprite.Width, sprite.Height)),
            };
            for (var ink = Ink.White; ink <= Ink.Red; ink++)
            {
                if (ink != Ink.White) Add(Face.Sign, ink, sprite.Width, sprite.Height, sprite.Drawings);
                Add(Face.Title, ink, large.Width, large.Height, large.Drawings);
            }

            void Add(Face face, Ink ink, int width, int height, List<byte[]> drawings)
            {
                string colours = inks[(int)ink];
                var letter = new Sprite
                {
                    Name = LetterName(sprite.Name, face, ink),
                    Width = width,
                    Height = height,
                    Play = sprite.Play,
                    Drawings = drawings.ConvertAll(
                        d => Array.ConvertAll(d, p => p == '8' ? (byte)colours[0] : p == '6' ? (byte)colours[1] : p)),
                };
                byName[letter.Name] = letter;
                made.Add(letter);
            }
        }
        return made;
    }

    /// <summary>
    /// The shape without its ink, doubled with its corners kept round (Scale2x), inked again with a foot of 2. The upper
    /// three quarters are light.
    /// </summary>
    private static byte[] Doubled(byte[] letter, int width, int height)
    {
        int w = (width - 2) * 2, h = (height - 2) * 2, wide = w + 2, high = h + 4;
        var to = new byte[wide * high];
        var shape = new bool[w * h];
        for (int y = 0; y < h; y++)
            for (int x = 0; x < w; x++)
            {
                int sx = x / 2 + 1, sy = y / 2 + 1, dx = x % 2 * 2 - 1, dy = y % 2 * 2 - 1;
                bool beside = Full(sx + dx, sy), level = Full(sx, sy + dy);
                bool corner = beside == level && beside != Full(sx - dx, sy) && level != Full(sx, sy - dy);
                if (!(shape[y * w + x] = corner ? beside : Full(sx, sy))) continue;
                for (int iy = y; iy < y + 5; iy++) to.AsSpan(iy * wide + x, 3).Fill((byte)'0');
            }
        for (int y = 0; y < h; y++)
            for (int x = 0; x < w; x++)
                if (shape[y * w + x]) to[(y + 1) * wide + x + 1] = y < h * 3 / 4 ? (byte)'8' : (byte)'6';
        return to;

        bool Full(int x, int y)
            => x > 0 && y > 0 && x < width - 1 && y < height - 1 && letter[y * width + x] is not (0 or (byte)'0');
    }
}
