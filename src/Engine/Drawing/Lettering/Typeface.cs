using System.Globalization;

namespace Plinder.Engine;

/// <summary>Where each character's picture stands and how it is set.</summary>
public sealed class Typeface
{
    /// <summary>A picture without its clear right edge, and the rows where its ink begins and ends.</summary>
    /// <param name="Grain">Pixels of the picture a unit.</param>
    internal readonly record struct Glyph(Frame Frame, int Top, int Bottom, int Grain = 1);

    /// <summary>Chinese running text is so much finer than all else: twelve rows can't hold a dense sign.</summary>
    public const int ChineseGrain = 2;

    private const string More = "¿¡ßœŒ«»„“”’…–ı", Marks = "\u0300\u0301\u0302\u0303\u0306\u0308\u0327";
    private const string ChineseClosers = "，。！？：；、）》”";
    public const char LastBeforeChinese = '\u2e80';
    private const char Cedilla = '\u0327';
    private readonly Dictionary<char, Glyph> glyphs = [];
    private readonly Face face;

    internal Typeface(SpriteSheets sheets, Face face, Ink ink)
    {
        this.face = face;
        (Blank, Line) = face switch { Face.Text => (3, 11), Face.Sign => (5, 12), _ => (10, 22) };
        if (face == Face.Text)
        {
            Take("text.latin", '!');
            Take("text.russian", 'А');
            if (sheets.Find("text.more") is { } more)
                for (int i = 0; i < more.Frames.Length; i++) glyphs[More[i]] = Measured(sheets, more.Frames[i]);
            if (sheets.Find("text.marks") is { } marks)
                for (int i = 0; i < marks.Frames.Length; i++) glyphs[Marks[i]] = Measured(sheets, marks.Frames[i]);
            foreach (var sprite in sheets.All)
                if (sprite.Name.StartsWith("text.", StringComparison.Ordinal) && sprite.Name.Length == 6)
                    (glyphs[sprite.Name[5]], Line) = (Whole(sprite.Frames[0]) with { Grain = ChineseGrain }, 14);
        }
        else
        {
            foreach (var sprite in sheets.All)
                if (sprite.Name.StartsWith("letter.", StringComparison.Ordinal) && sprite.Name.Length == 8)
                    Name(sprite.Name[7], sprite.Name[7..]);
            foreach (var (its, latin) in "АВЕКМНОРСТХ".Zip("ABEKMHOPCTX")) Name(its, latin.ToString());
            Name('.', "dot"); Name(',', "comma"); Name('-', "dash"); Name(':', "colon"); Name('!', "bang"); Name('?', "ask");
            Name('¡', "bang.turned"); Name('¿', "ask.turned"); Name('’', "apostrophe");
            Name('%', "percent"); Name('/', "slash"); Name('+', "plus"); Name('#', "hash"); Name('_', "underscore");
            Name('$', "dollar"); Name('€', "euro"); Name('£', "pound"); Name('¥', "yen");
            string[] marks = ["grave", "acute", "circumflex", "tilde", "breve", "diaeresis", "cedilla"];
            for (int i = 0; i < marks.Length; i++) Name(Marks[i], "mark." + marks[i]);
            if (sheets.Find(SpriteSheets.LetterName("digits", face, ink)) is { } digits)
                for (int i = 0; i < digits.Frames.Length; i++) glyphs[(char)('0' + i)] = Whole(digits.Frames[i]);
        }

        void Take(string name, char first)
        {
            if (sheets.Find(name) is not { } sprite) return;
            foreach (var frame in sprite.Frames) glyphs[first++] = Measured(sheets, frame);
        }

        void Name(char c, string name)
        {
            if (sheets.Find(SpriteSheets.LetterName("letter." + name, face, ink)) is { } sprite)
                glyphs[c] = Whole(sprite.Frames[0]);
        }
    }

    /// <summary>Width of a blank and height of a line.</summary>
    internal int Blank { get; }
    internal int Line { get; }

    /// <summary>Running text has its own colour; signs bring theirs.</summary>
    internal bool OneColour => face == Face.Text;

    internal Glyph? Find(char c)
        => glyphs.TryGetValue(face == Face.Text ? c : char.ToUpper(c, CultureInfo.InvariantCulture), out var glyph)
            ? glyph
            : null;

    /// <summary>Signs share their outline with the neighbour, text keeps a clear column; Chinese brings its own.</summary>
    internal int Advance(in Glyph glyph)
        => glyph.Grain > 1 ? glyph.Frame.Width / glyph.Grain : glyph.Frame.Width + (face == Face.Text ? 1 : -1);

    /// <summary>
    /// How far a letter reaches above its line. Chinese signs are taller than the capitals, and share their middle.
    /// </summary>
    internal int Rise(char c, in Glyph glyph)
        => face != Face.Text && c > LastBeforeChinese ? (glyph.Frame.Height - glyphs['H'].Frame.Height + 1) / 2 : 0;

    /// <summary>Chinese has no blanks: a line may break before any sign but those that close something.</summary>
    internal static bool MayBegin(char c) => c > LastBeforeChinese && !ChineseClosers.Contains(c);

    internal static bool IsMark(char c) => CharUnicodeInfo.GetUnicodeCategory(c) == UnicodeCategory.NonSpacingMark;

    /// <summary>How far right and down from its letter a mark stands.</summary>
    internal (int X, int Y) Place(char mark, in Glyph its, in Glyph letter)
    {
        int x = (letter.Frame.Width - its.Frame.Width) / 2;
        if (face == Face.Text) return (x, mark == Cedilla ? letter.Bottom : letter.Top - 1 - its.Bottom);
        // The foot of a mark lies on the letter's upper edge.
        int edge = face == Face.Sign ? 1 : 2;
        return (x, mark == Cedilla ? letter.Frame.Height - edge * 2 + 1 : edge - its.Frame.Height);
    }

    private static Glyph Whole(Frame frame) => new(frame, 0, frame.Height);

    private static Glyph Measured(SpriteSheets sheets, Frame frame)
    {
        int width = 0, top = frame.Height, bottom = 0;
        for (int y = 0; y < frame.Height; y++)
            for (int x = 0; x < frame.Width; x++)
            {
                if (sheets.Atlas.Pixels[(frame.Y + y) * sheets.Atlas.Width + frame.X + x] == 0) continue;
                (width, top, bottom) = (Math.Max(width, x + 1), Math.Min(top, y), y + 1);
            }
        return new(frame with { Width = width }, top, bottom);
    }
}
